export interface Drag {
  /** Returns false to leave the touch alone. */
  start(event: PointerEvent): boolean | undefined
  move(event: PointerEvent): void
  /** `dropped` is false when the platform took the touch away. */
  end(event: PointerEvent, dropped: boolean): void
}

/** Follows one pointer at a time, also outside the element; a resting second finger changes nothing. */
export function onDrag(area: HTMLElement | SVGElement, drag: Drag): void {
  let held: number | null = null
  const down = (event: PointerEvent) => {
    if (held !== null || (event.pointerType === "mouse" && event.button !== 0)) return
    if (drag.start(event) === false) return
    held = event.pointerId
    try {
      area.setPointerCapture(event.pointerId)
    } catch {
      // without the capture the drag still works inside the area
    }
  }
  const end = (dropped: boolean) => (event: PointerEvent) => {
    if (event.pointerId !== held) return
    held = null
    drag.end(event, dropped)
  }
  area.addEventListener("pointerdown", down as EventListener)
  area.addEventListener("pointermove", (event => {
    if ((event as PointerEvent).pointerId === held) drag.move(event as PointerEvent)
  }) as EventListener)
  area.addEventListener("pointerup", end(true) as EventListener)
  area.addEventListener("pointercancel", end(false) as EventListener)
}
