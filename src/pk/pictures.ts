import type { Markup } from "../kit/markup.ts"
import { card_rank, card_suit, type PkCard } from "./card.ts"
import { type CardOptions, cdHtml } from "./card-face.ts"

export const pkCard = (card: PkCard, options?: CardOptions): Markup =>
  cdHtml(card_rank(card), "CDHS"[card_suit(card)], options)

export const pkBackHtml = (options?: CardOptions): Markup => cdHtml(0, "", { ...options, back: true })
