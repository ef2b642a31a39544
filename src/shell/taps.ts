const TWICE_MS = 400
const SAME_SPOT = 30

/** The last tap, and what was under the finger then. */
let last = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY, meaning: "" }
let steps = 0

/** What a tap there would do, as far as it can be seen: the screen or sheet, whose turn it is, and the button. */
function meaningAt(x: number, y: number): string {
  const under = document.elementFromPoint(x, y)
  const layer = under?.closest(".overlay, .screen")
  const button = under?.closest("button, [role=button]") ?? under?.closest("[aria-label]")
  const name = button?.getAttribute("aria-label") ?? button?.textContent ?? ""
  // a move after the other may be taken back, whoever made it
  const turn = button?.matches("[id$=Undo]") ? null : layer?.querySelector("div.mturn:not([role=timer])")
  // the green button goes on and a hint costs, so each press is another step
  const step = name.includes("💡") || button?.matches(".start, .mbtn.go, [data-tool=hint]")
  return [
    layer?.id,
    layer?.getAttribute("aria-label"),
    turn?.textContent,
    // a mark that changes with each tap is quickly tapped through
    name.replace(/[^\p{L}\p{N}]+/gu, " "),
    button?.getAttribute("aria-pressed"),
    !!under?.closest(".sel, .wrong") || !!button?.querySelector(".sel"),
    step && ++steps,
  ].join("|")
}

/** When the finger moved: a busy phone tells of it late. The page's clock may run faster than that of events. */
const timeOf = (event: Event): number => performance.now() - (new Event("now").timeStamp - event.timeStamp)

/**
 * Small children tap twice. The second tap counts only if it would do what the finger saw: when the spot has
 * changed its meaning since the first one, it is dropped. Keys and `click()` always count.
 */
export function dropSecondTaps(): void {
  let dropped = false
  const drop = (event: Event) => event.stopImmediatePropagation()
  addEventListener(
    "pointerdown",
    event => {
      const { clientX: x, clientY: y } = event
      const at = timeOf(event)
      const again = at - last.at < TWICE_MS && Math.hypot(x - last.x, y - last.y) < SAME_SPOT
      dropped = again && meaningAt(last.x, last.y) !== last.meaning
      if (dropped) drop(event)
      else last = { x, y, at, meaning: meaningAt(x, y) }
      last.at = at
    },
    true,
  )
  addEventListener(
    "click",
    event => {
      if (event.detail === 0) return
      last.at = timeOf(event)
      if (!dropped) return
      drop(event)
      event.preventDefault()
    },
    true,
  )
}

/**
 * While one finger rests on the glass, a browser sends no click for a second one. So a tap of another finger
 * presses the button on which it went down and up.
 */
export function tapWithRestingFinger(): void {
  const down = new Map<number, Element>()
  const buttonAt = (event: PointerEvent) => (event.target as Element).closest?.("button")
  document.addEventListener("pointerdown", event => {
    const button = event.isPrimary ? null : buttonAt(event)
    if (button) down.set(event.pointerId, button)
  })
  document.addEventListener("pointerup", event => {
    const button = down.get(event.pointerId)
    down.delete(event.pointerId)
    if (!button || event.pointerType !== "touch") return
    const under = document.elementFromPoint(event.clientX, event.clientY)
    if (under?.closest("button") === button) (button as HTMLButtonElement).click()
  })
  document.addEventListener("pointercancel", event => down.delete(event.pointerId))
}
