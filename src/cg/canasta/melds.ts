import { range } from "../../kit/lists.ts"
import { type Card, makeDeck, sumOf } from "../cards.ts"

const JOKER = 15
export const CANASTA_SIZE = 7

export const cnDeck = (): Card[] => [
  ...[0, 1].flatMap(pack => makeDeck().map(([rank, suit]): Card => [rank, suit, pack])),
  ...range(0, 4).map((k): Card => [JOKER, "X", k]),
]

export const cnWild = (card: Card): boolean => card[0] === 2 || card[0] === JOKER

export const cnRed3 = (card: Card): boolean => card[0] === 3 && (card[1] === "H" || card[1] === "D")

export const cnBlack3 = (card: Card): boolean => card[0] === 3 && !cnRed3(card)

export const cnNaturals = (cards: readonly Card[]): Card[] => cards.filter(card => !cnWild(card))

export function cnValue([rank]: Card): number {
  if (rank === JOKER) return 50
  if (rank === 2 || rank === 14) return 20
  return rank >= 8 ? 10 : 5
}

export const cnPoints = (cards: readonly Card[]): number => sumOf(cards.map(cnValue))

/** What a side's first melds must be worth, by its score. */
export const cnMinOpen = (score: number): number =>
  score < 0 ? 15 : score < 1500 ? 50 : score < 3000 ? 90 : 120

export function cnMeldOk(cards: readonly Card[]): boolean {
  const naturals = cnNaturals(cards)
  const wild = cards.length - naturals.length
  if (cards.length < 3 || wild > 3 || wild >= naturals.length) return false
  return naturals.every(([rank]) => rank === naturals[0][0] && rank !== 3)
}

export function cnCanastaKind(meld: readonly Card[]): "natural" | "mixed" | null {
  if (meld.length < CANASTA_SIZE) return null
  return meld.some(cnWild) ? "mixed" : "natural"
}

/** A natural canasta stays natural. */
export const cnCanAdd = (meld: readonly Card[] | undefined, cards: readonly Card[]): boolean =>
  cnCanastaKind(meld ?? []) !== "natural" || !cards.some(cnWild)
