import coin from "drawing:coin"
import { html, type Markup, ownMarkup } from "../kit/markup.ts"
import { card_text, type PkCard } from "./card.ts"
import type { CardOptions } from "./card-face.ts"
import type { Game } from "./engine/game.ts"
import type { Player } from "./engine/player.ts"
import type { Cards } from "./hands/high.ts"
import { pkBackHtml, pkCard } from "./pictures.ts"
import { money, pkt } from "./texts.ts"

// The pieces that the table, the result and the replay are drawn from.

type Size = CardOptions["size"]

/** A card's place in a row. Places give way when the row is tight, so that the cards overlap. */
export function placed(card: PkCard, options: CardOptions): Markup {
  if (options.back) return html`<span class="pkplace down">${pkBackHtml({ size: options.size })}</span>`
  if (!options.data) return html`<span class="pkplace">${pkCard(card, options)}</span>`
  return html`<button type="button" class="pkplace" aria-label="${card_text(card)}"
    aria-pressed="${String(!!options.sel)}">${pkCard(card, options)}</button>`
}

export const cardRow = (cards: Cards, size: Size, look?: (card: PkCard) => CardOptions): Markup =>
  html`<div class="pkcards ${size}">${cards.map(card => placed(card, { size, ...look?.(card) }))}</div>`

/** The two piles, or all cards in one row. */
export const rowsOf = (player: Player): Cards[] => player.piles ?? [player.ownCards()]

export function seatCards(player: Player, open: boolean): Markup {
  const shown = player.shownCards()
  return html`<div class="pkrows">${rowsOf(player).map(row =>
    cardRow(row, "sm", card => ({ back: !open && !shown.includes(card) })),
  )}</div>`
}

export const nameHtml = (g: Game, { idx, name }: Player): Markup =>
  html`${idx === g.button && html`<i class="pkbutton">D</i>`}<b class="pkname">${name}</b>`

export const potHtml = (g: Game): Markup =>
  html`<div class="pkpot"><span role="img" aria-label="🪙">${ownMarkup(coin)}</span> ${pkt("lbl_pot", { n: money(g.pot()) })}</div>`
