import { clamp } from "../kit/numbers.ts"
import { cameAt } from "./layers.ts"

const TWICE_MS = 400
const SAME_SPOT = 30
/** Who has won, or how a round ended: whatever tells it is marked. */
const RESULT = ".overlay:has([data-result])"
/** What takes something away for good asks first, and a finger that taps on hasn't seen the question. */
const GONE = ".overlay .bigbtn.no"
/** So long it is looked at before it is answered. A finger that taps on without such a rest hasn't looked. */
const SEEN_MS = 800

const BUTTON = "button, [role=button]"
/** Green buttons go on. */
const ONCE = ".start, .mbtn.go, [data-taps=once]"

let steps = 0

/** Without its signs: a mark that changes with each tap is quickly tapped through. */
const nameOf = (button?: Element | null) =>
  (button?.getAttribute("aria-label") ?? button?.textContent ?? "").replace(/[^\p{L}\p{N}]+/gu, " ")

/** What a tap there would do, as far as it can be seen. */
function lookAt(x: number, y: number) {
  const under = document.elementFromPoint(x, y)
  const layer = under?.closest(".overlay, .screen")
  const button = under?.closest(BUTTON) ?? under?.closest("[aria-label]")
  if (button?.matches("[data-taps=each]")) return { layer, button, meaning: button.id }
  const meaning = [
    layer?.id,
    layer?.getAttribute("aria-label"),
    layer?.querySelector("[data-taps=turn]")?.textContent,
    nameOf(button),
    button?.getAttribute("aria-pressed"),
    under?.closest(ONCE) && ++steps,
  ].join("|")
  return { layer, button, meaning }
}

/** May a finger that tapped there reach the button with its next tap? */
function inReach(x: number, y: number, { left, right, top, bottom }: DOMRect): boolean {
  return Math.hypot(x - clamp(x, left, right), y - clamp(y, top, bottom)) < SAME_SPOT
}

/** The other buttons in reach of a tap there, by name and place. */
function neighbours(x: number, y: number, { layer, button }: ReturnType<typeof lookAt>) {
  return [...(layer?.querySelectorAll(BUTTON) ?? [])].flatMap(one => {
    const place = one.getBoundingClientRect()
    return one !== button && inReach(x, y, place) ? { name: nameOf(one), place } : []
  })
}

const titleOf = (layer?: Element | null) => layer?.querySelector("h2")?.textContent

/** What was under the finger, and beside it, at the last tap that counted. */
function remember(x: number, y: number, at: number) {
  const seen = lookAt(x, y)
  return { x, y, at, ...seen, title: titleOf(seen.layer), beside: neighbours(x, y, seen) }
}

let last: ReturnType<typeof remember> | null = null

/** Where and when a finger last went down, also for a tap that was dropped, and was it heard only after a move? */
let finger = { x: 0, y: 0, at: 0, late: false }

/** Is a tap there meant for what the spot was before the last one? */
function isSecond(x: number, y: number, at: number): boolean {
  if (!last || at - last.at >= TWICE_MS || Math.hypot(x - last.x, y - last.y) >= SAME_SPOT) return false
  const { button, meaning } = lookAt(last.x, last.y)
  if (meaning === last.meaning) return false
  const touched = lookAt(x, y).button
  const wasThere = last.beside.some(
    ({ name, place: { left, right, top, bottom } }) =>
      name === nameOf(touched) && x >= left && x <= right && y >= top && y <= bottom,
  )
  return touched === button || !wasThere
}

/** Is a tap there still meant for the game, whose result has only just come? */
function isTooSoon(x: number, y: number, at: number): boolean {
  const result = document.elementFromPoint(x, y)?.closest(RESULT)
  // a result may take the place of the question or the round's result that was answered
  if (!result || !last?.layer || (last.layer === result && last.title === titleOf(result))) return false
  const tapsOn = Math.hypot(x - finger.x, y - finger.y) < SAME_SPOT && at - finger.at < SEEN_MS
  return at - cameAt(result) < (tapsOn ? 2 : 1) * SEEN_MS
}

/**
 * Would this tap take something away, by a finger that has tapped there all along? A browser also gives a button what
 * falls just beside it.
 */
function isUnseen(touched: Element, at: number): boolean {
  const loses = touched.closest?.(GONE)
  if (!loses || !inReach(finger.x, finger.y, loses.getBoundingClientRect())) return false
  return at - Math.max(finger.at, cameAt(loses.closest(".overlay")!)) < SEEN_MS
}

/** When the finger moved: a busy phone tells of it late. The page's clock may run faster than that of events. */
const timeOf = (event: Event): number => performance.now() - (new Event("now").timeStamp - event.timeStamp)

/** When a computer player last moved, on the clock of events. */
let movedAt = 0

/** What was touched while it thought is heard only after its move, which nobody had seen. */
export const computerMoved = (): void => {
  movedAt = new Event("now").timeStamp
}

/** These count all the same: they lead elsewhere, or take a step back. A game's own question seldom has a Close. */
const NO_MOVE = ".iconbtn, [data-taps=each], [data-taps=late], .overlay:has([data-closes])"

/** Was it made before that move, while the page stood still? */
const isLate = (event: Event): boolean => event.timeStamp < movedAt

const isMove = (touched: EventTarget | null): boolean => !(touched as Element).closest?.(NO_MOVE)

/**
 * Small children tap twice. The second tap is dropped where the first has changed what it would do: the screen, the
 * button's name or its `aria-pressed`. What these don't tell, a room says by `data-taps`:
 * - "once" on what takes another step, or costs, with each press; green buttons need no mark
 * - "each" on a button whose step is taken back as easily, so that each tap counts
 * - "turn" on the line that tells whose turn it is
 *
 * Keys and `click()` are never second taps. The time runs from finger down to finger down, and a dropped tap doesn't
 * begin it anew: who taps on and on gets on, but not past a result before it is seen.
 *
 * Dropped is also what was tapped or pressed while a computer thought, but for icon buttons, sheets that can be closed
 * and what is marked by "each", or by "late": that only shows something, or leads elsewhere.
 */
export function dropBlindTaps(): void {
  let dropped = false
  const drop = (event: Event) => event.stopImmediatePropagation()
  addEventListener(
    "pointerdown",
    event => {
      // two fingers on a trackpad ask for the browser's menu
      if (event.pointerType === "mouse" && event.button) return drop(event)
      const { clientX: x, clientY: y, target } = event
      const at = timeOf(event)
      dropped = isSecond(x, y, at) || isTooSoon(x, y, at) || isUnseen(target as Element, at)
      finger = { x, y, at, late: isLate(event) }
      if (dropped) drop(event)
      else last = remember(x, y, at)
    },
    true,
  )
  addEventListener(
    "click",
    event => {
      const byFinger = event.detail > 0
      // an iPad gives a late click the time of its hearing
      const late = isLate(event) || (byFinger && finger.late)
      if (!(byFinger && dropped) && !(late && isMove(event.target))) return
      if (import.meta.env.DEV) console.info("Dropped: tapped before the last change was seen", event.target)
      drop(event)
      event.preventDefault()
    },
    true,
  )
  addEventListener(
    "keydown",
    event => {
      if (event.key !== "Escape" && isLate(event) && isMove(event.target)) drop(event)
      // held down, Enter would press a button again and again, also for the next seat
      const held = event.repeat && event.key === "Enter"
      const again = held && (event.target as Element).matches?.("button:not(.stepbtn)")
      if (again && isMove(event.target)) event.preventDefault()
    },
    true,
  )
}

/** What it gives back is called once the layer is drawn anew: the focus goes to the button that took the old one's place. */
export function heldFocus(layer: Element): () => void {
  const focused = document.activeElement as HTMLButtonElement
  const name = nameOf(focused)
  const alike = () => [...layer.querySelectorAll("button")].filter(one => nameOf(one) === name)
  const at = alike().indexOf(focused)
  return () => {
    if (!focused.isConnected && document.activeElement === document.body)
      alike()[at]?.focus({ preventScroll: true })
  }
}

/** Whoever uses keys goes on from the button that was pressed, also when the press has drawn it anew. */
export function keepFocus(): void {
  let goOn = () => {}
  addEventListener(
    "click",
    event => {
      const byKey = event.detail === 0 && event.isTrusted
      const layer = byKey && document.activeElement!.closest(".overlay, .screen")
      goOn = layer ? heldFocus(layer) : () => {}
    },
    true,
  )
  addEventListener("click", () => goOn())
}

/** Enter and Space press the focused part of a drawing where a finger would. */
export function pressDrawings(): void {
  document.addEventListener("keydown", event => {
    const part = event.target
    if (!(part instanceof SVGElement) || !["Enter", " "].includes(event.key)) return
    event.preventDefault()
    if (event.repeat) return
    const { x, y, width, height } = part.getBoundingClientRect()
    const middle = { bubbles: true, clientX: x + width / 2, clientY: y + height / 2 }
    part.dispatchEvent(new PointerEvent("pointerdown", middle))
    part.dispatchEvent(new MouseEvent("click", middle))
  })
}

/** A finger that lay longer than this was resting; one that came beside another may be a small child's slow tap. */
const TAP_MS = 400

/** What a finger presses there: a button, or a drawing, which tells its parts apart itself. */
const pressedAt = (part: Element | null) => part?.closest?.("button") ?? part?.closest?.("svg") ?? null

/**
 * While two fingers are on the glass, a browser sends no click for either. So a tap presses the button on which
 * it went down and up, beside a resting finger and when two thumbs type faster than they lift.
 */
export function tapWithTwoFingers(): void {
  const down = new Map<
    number,
    { press: PointerEvent; button: Element | null; alone: boolean; late: boolean }
  >()
  document.addEventListener("pointerdown", event => {
    for (const finger of down.values()) finger.alone = false
    const button = pressedAt(event.target as Element)
    down.set(event.pointerId, { press: event, button, alone: event.isPrimary, late: isLate(event) })
  })
  document.addEventListener("pointerup", event => {
    const finger = down.get(event.pointerId)
    down.delete(event.pointerId)
    if (!finger?.button || finger.alone || event.pointerType !== "touch") return
    const { clientX, clientY, timeStamp } = finger.press
    if (event.timeStamp - timeStamp > (event.isPrimary ? 1 : 2) * TAP_MS) return
    // beside a resting finger, no browser takes a swipe for its own
    if (Math.hypot(event.clientX - clientX, event.clientY - clientY) >= SAME_SPOT) return
    if ((finger.late || isLate(event)) && isMove(finger.button)) return
    const under = document.elementFromPoint(event.clientX, event.clientY)
    if (pressedAt(under) !== finger.button) return
    if (finger.button instanceof HTMLElement) finger.button.click()
    else under!.dispatchEvent(new MouseEvent("click", { bubbles: true }))
  })
  document.addEventListener("pointercancel", event => down.delete(event.pointerId))
}
