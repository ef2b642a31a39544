import { html, type Markup } from "../kit/markup.ts"
import { type Rack, rkCountingRun } from "./rack.ts"

/** A name as it stands in markup. */
export const rkEsc = (text: string): Markup => html`${text}`

/** A card, with a bar that tells how high it is; or an empty slot. */
export function rkCardHtml(card: number | null, deckMax: number, style = ""): Markup {
  if (card === null) return html`<span class="rkcard none ${style}">·</span>`
  return html`<span class="rkcard ${style}" style="--fill:${Math.round((100 * card) / deckMax)}%">${card}</span>`
}

/** A rack in one row, the cards that count marked and the one in slot `mark` outlined. */
export function rkMiniRack(rack: Rack, deckMax: number, mark: number | null = null): Markup {
  const counted = rkCountingRun(rack)
  const style = (slot: number) => `${slot < counted ? "counted" : ""}${slot === mark ? " mark" : ""}`
  return html`<div class="rkmini">${rack.map((card, slot) => rkCardHtml(card, deckMax, style(slot)))}</div>`
}
