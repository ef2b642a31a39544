import { element, html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { withDrawings } from "../shell/emoji.ts"
import { onPress } from "../shell/widgets.ts"
import { ldt } from "./texts.ts"

/** A button of that class; a text's emoji are drawn. */
export function button(classes: string, inner: Markup | string, action: () => void): HTMLElement {
  const made = element(
    html`<button type="button" class="${classes}">${typeof inner === "string" ? withDrawings(inner) : inner}</button>`,
  )
  onPress(made, action)
  return made
}

export function box(classes: string, ...children: HTMLElement[]): HTMLElement {
  const made = element(html`<div class="${classes}"></div>`)
  made.append(...children)
  return made
}

/** A row of chips with drawn emoji, the current one lit. */
export const switchRow = <T>(items: [T, string][], current: T, pick: (value: T) => void): HTMLElement =>
  box(
    "chips ldlevel",
    ...items.map(([value, label]) => {
      const chip = button(value === current ? "chip on" : "chip", label, () => pick(value))
      chip.setAttribute("aria-pressed", String(value === current))
      return chip
    }),
  )

/** Names a button that shows only a picture. */
export function nameButton(which: HTMLElement | string, key: string): void {
  const named = typeof which === "string" ? $(which) : which
  named.title = ldt(key)
  named.setAttribute("aria-label", named.title)
}
