import { range } from "../kit/lists.ts"
import type { PkRng } from "../kit/rng.ts"
import { type Card, makeDeck, newRng } from "./cards.ts"
import type { CgSettings } from "./defaults.ts"
import type { CardRound } from "./round.ts"

/** A match deals the rounds and keeps the scores, one for each name that the window shows. */
export interface CardMatch<R extends CardRound = CardRound> {
  startRound(): R
  finishRound(round: R): void
  isOver(): boolean
  /** Places in the list of scores. */
  winners(): number[]
  readonly scores: number[]
  /** The seats behind each score, in a game that has partnerships. */
  readonly teams?: readonly (readonly number[])[]
}

/** The hands of a deal and the cards left over, in their order. */
export interface Dealt {
  hands: Card[][]
  rest: Card[]
}

/** Seat 0 takes the first n cards, seat 1 the next n; without n, as many as there are for all. */
export function dealBlocks(deck: readonly Card[], P: number, n = Math.floor(deck.length / P)): Dealt {
  return { hands: range(0, P).map(seat => deck.slice(seat * n, (seat + 1) * n)), rest: deck.slice(P * n) }
}

/** One card at a time, round the table from seat 0. */
export function dealByTurns(deck: readonly Card[], P: number, n = Math.floor(deck.length / P)): Dealt {
  return { hands: range(0, P).map(seat => range(0, n).map(i => deck[i * P + seat])), rest: deck.slice(P * n) }
}

/** The places of the highest score, or of the lowest. */
export function bestSeats(scores: readonly number[], wanted: "highest" | "lowest" = "highest"): number[] {
  const best = wanted === "highest" ? Math.max(...scores) : Math.min(...scores)
  return range(0, scores.length).filter(i => scores[i] === best)
}

/** Two partnerships that sit crosswise, or everybody alone. */
export const teamsOf = (P: number, partners: boolean): number[][] =>
  partners ? [0, 1].map(seat => [seat, seat + 2]) : range(0, P).map(seat => [seat])

/** A match in which the deal goes round. The first dealer is the generator's first draw. */
export abstract class MatchBase<R extends CardRound> implements CardMatch<R> {
  P: number
  settings: CgSettings
  rng: PkRng
  dealer: number
  /** Deals finished. */
  round_index = 0
  abstract readonly scores: number[]

  constructor(P: number, settings: CgSettings, rng: PkRng = newRng()) {
    this.P = P
    this.settings = settings
    this.rng = rng
    this.dealer = rng.randrange(P)
  }

  abstract startRound(): R
  abstract finishRound(round: R): void
  abstract isOver(): boolean

  winners(): number[] {
    return bestSeats(this.scores)
  }

  /** Shuffles the pack in place with the match's generator. */
  shuffled(deck: Card[] = makeDeck()): Card[] {
    this.rng.shuffle(deck)
    return deck
  }

  /** Counts the finished deal and moves the dealer on. */
  nextDeal(): void {
    this.round_index++
    this.dealer = (this.dealer + 1) % this.P
  }
}

/** A match whose deals give points that add up. */
export abstract class PointsMatch<R extends CardRound> extends MatchBase<R> {
  scores: number[]

  /** `sides` is the number of scores, where it isn't one for each seat. */
  constructor(P: number, settings: CgSettings, rng?: PkRng, sides = P) {
    super(P, settings, rng)
    this.scores = range(0, sides).map(() => 0)
  }

  /** Adds a finished deal's points and moves on to the next deal. */
  book(points: readonly number[]): void {
    for (let i = 0; i < points.length; i++) this.scores[i] += points[i]
    this.nextDeal()
  }

  reached(target: number): boolean {
    return Math.max(...this.scores) >= target
  }
}
