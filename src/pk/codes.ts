import { card_make, type PkCard, RANK_CH, SUIT_CH } from "./card.ts"

/** The cards of a text such as "As Th". */
export const cardsOf = (codes: string): PkCard[] =>
  codes
    .split(" ")
    .filter(Boolean)
    .map(([rank, suit]) => card_make(RANK_CH.indexOf(rank), SUIT_CH.indexOf(suit)))
