export interface Drag {
  /** Tells whether the press began something that its finger goes on with. */
  start(press: PointerEvent): boolean
  move(event: PointerEvent): void
  /** `lift` is missing when another finger took over, or the platform took the touch away. */
  end(lift?: PointerEvent): void
}

/** A finger that rests on the glass stays within so many pixels. */
const RESTS = 8

/**
 * One finger at a time works in the area, also outside it. A finger that has moved keeps its gesture. One that only
 * rests gives way to a new press, as soon as that one moves or lifts, and what it had begun is ended as it stands; if
 * it moves after all, before any other, its press begins anew.
 */
export function onDrag(area: HTMLElement | SVGElement, drag: Drag): void {
  const resting = new Map<number, { press: PointerEvent; begun: boolean }>()
  let held: PointerEvent | null = null
  let moved = false

  const end = (lift?: PointerEvent) => {
    held = null
    moved = false
    drag.end(lift)
  }
  const begin = (press: PointerEvent) => {
    if (held) end()
    if (!drag.start(press)) {
      resting.delete(press.pointerId)
      return
    }
    held = press
    try {
      area.setPointerCapture(press.pointerId)
    } catch {
      // without the capture the drag still works inside the area
    }
  }
  const listen = (type: string, react: (event: PointerEvent) => void) =>
    area.addEventListener(type, react as EventListener)

  listen("pointerdown", event => {
    event.preventDefault()
    // the only finger on the glass: any other was lifted unseen
    if (event.isPrimary) {
      resting.clear()
      moved = false
    }
    if (moved) return
    const begun = event.isPrimary || !held
    resting.set(event.pointerId, { press: event, begun })
    if (begun) begin(event)
  })
  listen("pointermove", event => {
    const press = resting.get(event.pointerId)?.press
    if (press && Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) > RESTS) {
      if (press !== held) begin(press)
      if (press === held) {
        moved = true
        resting.clear()
      }
    }
    if (event.pointerId === held?.pointerId) drag.move(event)
  })
  listen("pointerup", event => {
    const finger = resting.get(event.pointerId)
    resting.delete(event.pointerId)
    if (finger && !finger.begun) begin(finger.press)
    if (event.pointerId === held?.pointerId) end(event)
  })
  listen("pointercancel", event => {
    resting.delete(event.pointerId)
    if (event.pointerId === held?.pointerId) end()
  })
  // a quick stroke would count as a fling, and the browser would swallow the next tap to stop it
  area.addEventListener("touchstart", event => event.preventDefault(), { passive: false })
}
