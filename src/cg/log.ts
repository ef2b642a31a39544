import { draw, element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"

export const LOG_KEPT = 600
const LOG_SHOWN = 80

/** The dash that ends a deal's heading never stands alone on the last line. */
const heading = (line: string) => line.replace(/ —$/, "\u00a0—")

/** Only what is new is added, since this happens with every card. The style sheet keeps the end in sight. */
export function addToLog(lines: readonly string[]): void {
  const box = $("cgLogBox").firstElementChild!
  box.append(...lines.slice(-LOG_SHOWN).map(line => element(html`<p>${heading(line)}</p>`)))
  while (box.childElementCount > LOG_SHOWN) box.firstElementChild!.remove()
}

export function drawLog(lines: readonly string[]): void {
  draw($("cgLogBox"), html`<div></div>`)
  addToLog(lines)
}
