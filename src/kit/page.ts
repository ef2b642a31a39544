/** The page element with that id. Typed as present: most callers own the markup they ask for. */
export const $ = <T extends HTMLElement = HTMLElement>(id: string): T => document.getElementById(id) as T

export function show(id: string, visible = true): void {
  $(id)?.classList.toggle("hidden", !visible)
}

/** Shows a button as chosen or not, also to those who have the page read to them. */
export function light(button: Element, on: boolean): void {
  button.classList.toggle("on", on)
  button.setAttribute("aria-pressed", String(on))
}

/** Runs the action on a click of the element, if it is there. */
export function onClick(id: string, action: (event: MouseEvent) => void): void {
  $(id)?.addEventListener("click", action)
}

/** Runs when the page goes out of sight, the last moment that is sure to come before an app is killed. */
export function onHidden(action: () => void): void {
  document.addEventListener("visibilitychange", () => document.hidden && action())
  addEventListener("pagehide", action)
}
