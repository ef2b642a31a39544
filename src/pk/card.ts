/**
 * Poker's card: a whole number from 0 (two of clubs) to 51 (ace of spades), growing with the rank first and
 * the suit second. Stored answers name cards by it.
 */
export type PkCard = number

export const RANK_CH = "..23456789TJQKA"
export const SUIT_CH = "cdhs"
export const SUIT_SYM = ["♣", "♦", "♥", "♠"]
export const ALL_CARDS: readonly PkCard[] = Array.from({ length: 52 }, (_, card) => card)

/** 2 to 14, the ace highest. */
export const card_rank = (card: PkCard): number => Math.floor(card / 4) + 2

/** 0 to 3: clubs, diamonds, hearts, spades. */
export const card_suit = (card: PkCard): number => card % 4

export const card_make = (rank: number, suit: number): PkCard => (rank - 2) * 4 + suit

/** Two letters, such as "Th". */
export const card_code = (card: PkCard): string => RANK_CH[card_rank(card)] + SUIT_CH[card_suit(card)]

export const rank_text = (rank: number): string => (rank > 10 ? RANK_CH[rank] : String(rank))

/** As people read it, such as "10♥". */
export const card_text = (card: PkCard): string => rank_text(card_rank(card)) + SUIT_SYM[card_suit(card)]
