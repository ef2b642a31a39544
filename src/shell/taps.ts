const TWICE_MS = 400
const SAME_SPOT = 30

let steps = 0

/** What a tap there would do, as far as it can be seen: the screen or sheet, whose turn it is, and the button. */
function lookAt(x: number, y: number) {
  const under = document.elementFromPoint(x, y)
  const layer = under?.closest(".overlay, .screen")
  const button = under?.closest("button, [role=button]") ?? under?.closest("[aria-label]")
  const name = button?.getAttribute("aria-label") ?? button?.textContent ?? ""
  // a move after the other may be taken back, whoever made it
  const turn = button?.matches("[id$=Undo]") ? null : layer?.querySelector("div.mturn:not([role=timer])")
  // the green button goes on and a hint costs, so each press is another step
  const step = name.includes("💡") || button?.matches(".start, .mbtn.go, [data-tool=hint]")
  const meaning = [
    layer?.id,
    layer?.getAttribute("aria-label"),
    turn?.textContent,
    // a mark that changes with each tap is quickly tapped through
    name.replace(/[^\p{L}\p{N}]+/gu, " "),
    button?.getAttribute("aria-pressed"),
    !!under?.closest(".sel, .wrong") || !!button?.querySelector(".sel"),
    step && ++steps,
  ].join("|")
  return { x, y, button, meaning }
}

/** The last tap that counted, and what was under the finger then. */
let last: ReturnType<typeof lookAt> & { at: number } = {
  x: 0,
  y: 0,
  button: null,
  meaning: "",
  at: Number.NEGATIVE_INFINITY,
}

/** Is a tap there meant for what the spot was before the last one? */
function isSecond(x: number, y: number): boolean {
  if (Math.hypot(x - last.x, y - last.y) >= SAME_SPOT) return false
  const { button, meaning } = lookAt(last.x, last.y)
  const besideIt = !!button && button === last.button && lookAt(x, y).button !== button
  return meaning !== last.meaning && !besideIt
}

/** When the finger moved: a busy phone tells of it late. The page's clock may run faster than that of events. */
const timeOf = (event: Event): number => performance.now() - (new Event("now").timeStamp - event.timeStamp)

/**
 * Small children tap twice. The second tap counts only if it would do what the finger saw: when the spot has
 * changed its meaning since the first one, it is dropped. Keys and `click()` always count. A dropped tap doesn't begin
 * the time anew: who taps on and on gets on.
 */
export function dropSecondTaps(): void {
  let dropped = false
  const drop = (event: Event) => event.stopImmediatePropagation()
  addEventListener(
    "pointerdown",
    event => {
      const { clientX: x, clientY: y } = event
      const at = timeOf(event)
      dropped = at - last.at < TWICE_MS && isSecond(x, y)
      if (dropped) drop(event)
      else last = { ...lookAt(x, y), at }
    },
    true,
  )
  addEventListener(
    "click",
    event => {
      if (event.detail === 0) return
      if (!dropped) {
        last.at = timeOf(event)
        return
      }
      drop(event)
      event.preventDefault()
    },
    true,
  )
}

/** A finger that lay longer than this was resting. */
const TAP_MS = 400

/**
 * While two fingers are on the glass, a browser sends no click for either. So a tap presses the button on which
 * it went down and up, beside a resting finger and when two thumbs type faster than they lift.
 */
export function tapWithTwoFingers(): void {
  const down = new Map<number, { button: Element | null; at: number; alone: boolean }>()
  document.addEventListener("pointerdown", event => {
    for (const finger of down.values()) finger.alone = false
    const button = (event.target as Element).closest?.("button") ?? null
    down.set(event.pointerId, { button, at: event.timeStamp, alone: event.isPrimary })
  })
  document.addEventListener("pointerup", event => {
    const finger = down.get(event.pointerId)
    down.delete(event.pointerId)
    if (!finger?.button || finger.alone || event.pointerType !== "touch") return
    if (event.isPrimary && event.timeStamp - finger.at > TAP_MS) return
    const under = document.elementFromPoint(event.clientX, event.clientY)
    if (under?.closest("button") === finger.button) (finger.button as HTMLButtonElement).click()
  })
  document.addEventListener("pointercancel", event => down.delete(event.pointerId))
}
