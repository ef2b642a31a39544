import { range } from "../../kit/lists.ts"
import { type Card, chas, SUITS, type Suit, sumOf } from "../cards.ts"

export type SkatKind = "suit" | "grand" | "null"

/** A game that can be announced; only a suit game has a suit. */
type SkatGame = readonly [kind: SkatKind, suit: Suit | null]

export type Matadors = readonly ["with" | "without", number]

export const JACK = 11
export const SK_RANKS = range(7, 15)
export const SK_POINTS: Record<number, number> = { 7: 0, 8: 0, 9: 0, 10: 10, 11: 2, 12: 3, 13: 4, 14: 11 }
export const SK_BASE: Record<string, number> = { D: 9, H: 10, S: 11, C: 12 }
export const SK_JACK_ORDER: readonly Suit[] = ["C", "S", "H", "D"]

const GRAND_BASE = 24
const POWER: Record<number, number> = { 7: 0, 8: 1, 9: 2, 12: 4, 13: 5, 10: 6, 14: 7 }

const products = [...Object.values(SK_BASE), GRAND_BASE].flatMap(base => range(2, 25).map(n => base * n))

export const SK_BID_VALUES = [...new Set([23, 35, 46, 59, ...products])].sort((a, b) => a - b)

export const skCandidates: readonly SkatGame[] = [
  ...SUITS.map((suit): SkatGame => ["suit", suit]),
  ["grand", null],
  ["null", null],
]

export const skDeck = (): Card[] => SUITS.flatMap(suit => SK_RANKS.map((rank): Card => [rank, suit]))

export const cardPoints = (cards: readonly Card[]): number => sumOf(cards.map(card => SK_POINTS[card[0]]))

export const skIsTrump = (card: Card, kind: SkatKind, suit: Suit | null): boolean =>
  kind !== "null" && (card[0] === JACK || (kind === "suit" && card[1] === suit))

/** A card's strength within the suit that it counts as. */
export function skPower(card: Card, kind: SkatKind, _suit?: Suit | null): number {
  if (kind === "null") return card[0]
  return card[0] === JACK ? 103 - SK_JACK_ORDER.indexOf(card[1]) : POWER[card[0]]
}

/** The unbroken run of top trumps that the cards hold, or lack. */
export function skMatadors(cards: readonly Card[], kind: SkatKind, suit: Suit | null): Matadors {
  const trumps = SK_JACK_ORDER.map((jack): Card => [JACK, jack])
  if (kind === "suit") trumps.push(...[14, 10, 13, 12, 9, 8, 7].map((rank): Card => [rank, suit!]))
  const held = chas(cards, trumps[0])
  const end = trumps.findIndex(card => chas(cards, card) !== held)
  return [held ? "with" : "without", end < 0 ? trumps.length : end]
}

export const baseOf = (kind: SkatKind, suit: Suit | null): number =>
  kind === "grand" ? GRAND_BASE : SK_BASE[suit!]

export function skGameValue(
  kind: SkatKind,
  suit: Suit | null,
  matadors: number,
  hand = false,
  schneider = false,
  schwarz = false,
): number {
  if (kind === "null") return hand ? 35 : 23
  return baseOf(kind, suit) * (matadors + 1 + Number(hand) + Number(schneider) + Number(schwarz))
}

/** What the game is worth with these cards, before schneider and schwarz. */
export const estValue = (cards: readonly Card[], kind: SkatKind, suit: Suit | null, hand = false): number =>
  skGameValue(kind, suit, skMatadors(cards, kind, suit)[1], hand)
