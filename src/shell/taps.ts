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
