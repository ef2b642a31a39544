import { type Card, type CardSet, cidx } from "../cards.ts"
import type { CardRound } from "../round.ts"

export type MeldSource = "stock" | "pile"

/** What the meld window needs of every deal. A turn is a "draw", then "act" until the discard. */
export interface MeldRound extends CardRound {
  /** Drawn from its front. */
  stock: Card[]
  /** The last card is the top. */
  pile: Card[]
  frozen?: boolean
  /** One of these must be melded before the seat may discard. */
  forced: CardSet | null
  canTakePile(seat: number): boolean
  resolveDraw(seat: number, source: MeldSource, cards?: readonly Card[]): void
  layMeld(seat: number, cards: readonly Card[], rank?: number): void
  discardCard(seat: number, card: Card): void
  /** A copy to try a move on. */
  cloneSim(): unknown
}

export interface TableMeld {
  cards: Card[]
  /** The seat that put each card there. */
  owners: number[]
}

/** Melds that every seat may add to. A game with another arrangement replaces the steps that use these. */
export interface SharedMelds {
  melds: TableMeld[]
  extend(seat: number, index: number, card: Card): void
  mayDiscard(): boolean
}

/** The hand's own cards for those named; none when one is missing or named twice. */
export function fromHand(hand: readonly Card[], cards: readonly Card[]): Card[] | null {
  const places = cards.map(card => cidx(hand, card))
  return places.includes(-1) || new Set(places).size < places.length ? null : places.map(i => hand[i])
}
