import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { writeText } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"

export interface BarButton {
  label: string
  act(): void
  /** The green one. */
  go?: boolean
  off?: boolean
  taps?: "once"
}

/** Fills a bar of buttons. Those already there are reused, so a redraw takes none from under a finger. */
export function drawBar(id: string, buttons: readonly BarButton[]): void {
  const bar = $(id)
  while (bar.children.length > buttons.length) bar.lastElementChild!.remove()
  while (bar.children.length < buttons.length)
    bar.append(element(html`<button type="button" class="mbtn"></button>`))
  for (const [i, { label, act, go = false, off = false, taps = "" }] of buttons.entries()) {
    const button = bar.children[i] as HTMLButtonElement
    writeText(button, label)
    button.classList.toggle("go", go)
    button.disabled = off
    button.dataset.taps = taps
    button.onclick = () => {
      SFX.click()
      act()
    }
  }
}
