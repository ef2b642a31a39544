/** The card play by rule, which all levels use and which plays every seat of a playout. */

import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import { argmaxBy, argminBy, beats, type Card, highest, type Suit, sumOf } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import type { PlumpRound } from "./rules.ts"

const missing = (round: PlumpRound, seat: number) => (round.bids[seat] ?? 0) - round.tricks_won[seat]

const tricksLeft = (round: PlumpRound) => round.cards - round.tricks_played

/** Does the seat still need tricks, has it got just enough, or can its bid no longer be made? */
export function plumpRoundState(round: PlumpRound, seat: number): "chasing" | "full" | "lost" {
  if (round.bids[seat] === null) return "chasing"
  const need = missing(round, seat)
  return need < 0 || need > tricksLeft(round) ? "lost" : need === 0 ? "full" : "chasing"
}

export const plWant = (round: PlumpRound, seat: number): number => (missing(round, seat) > 0 ? 1 : -1)

/** Above 0 the table is overbid. */
export const bidsVsTricks = (round: PlumpRound): number => round.bidSum() - round.cards

const strength = (card: Card, trump: Suit | null) => card[0] + (card[1] === trump ? 20 : 0)

/** The lowest card, a trump only when there is no other. */
const cheapest = (cards: readonly Card[], trump: Suit | null) =>
  argminBy(cards, card => strength(card, trump))

/** The highest card, a trump only when there is no other. */
const toDump = (cards: readonly Card[], trump: Suit | null) =>
  argmaxBy(cards, card => card[0] + (card[1] === trump ? 0 : 20))

/** Would the card take the trick so far? */
export const winsTrick = (round: PlumpRound, _seat: number, card: Card): boolean =>
  round.trick_plays.every(([, other]) => !beats(other, card, round.trump)) &&
  (round.led_suit === null || card[1] === round.led_suit || card[1] === round.trump)

function byOutcome(
  round: PlumpRound,
  seat: number,
  legal: readonly Card[],
): [winners: Card[], losers: Card[]] {
  const winners: Card[] = []
  const losers: Card[] = []
  for (const card of legal) (winsTrick(round, seat, card) ? winners : losers).push(card)
  return [winners, losers]
}

const playsLast = (round: PlumpRound) => round.trick_plays.length === round.P - 1

/**
 * The card of a seat whose own bid is lost. With tricks to spare it ducks, so that they land on those who have
 * enough; otherwise it grabs what the others still need. None when there is nothing to spoil.
 */
export function plumpEvilPlay(round: PlumpRound, seat: number, legal: readonly Card[]): Card | null {
  const { trump } = round
  const others = range(0, round.P).filter(other => other !== seat)
  const chasing = others.filter(other => plumpRoundState(round, other) === "chasing")
  const full = others.filter(other => plumpRoundState(round, other) === "full")
  const demand = sumOf(chasing.map(other => missing(round, other)))
  if (demand === 0 && full.length === 0) return null
  const ducks = demand < tricksLeft(round)

  if (round.trick_plays.length === 0) {
    const mayHold = (other: number, suit: Suit | null) => suit !== null && !round.void[other].has(suit)
    return argminBy(legal, ([rank, suit]) => {
      const following = (seats: number[]) => seats.filter(other => mayHold(other, suit)).length
      if (ducks) return [rank > 10 ? 1 : 0, following(chasing) - following(full), rank]
      const blockers = chasing.filter(other => mayHold(other, suit) || mayHold(other, trump)).length
      return [blockers, blockers === 0 ? rank : -rank]
    })!
  }

  const [winners, losers] = byOutcome(round, seat, legal)
  const last = playsLast(round)
  if (ducks) return toDump(losers, trump) ?? cheapest(legal, trump)!
  if (last && losers.length > 0 && full.includes(round.pickWinner())) return toDump(losers, trump)!
  const winner = last ? cheapest(winners, trump) : argmaxBy(winners, card => strength(card, trump))
  return winner ?? cheapest(legal, trump)!
}

export function heuristicPlay(round: PlumpRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < 0.35) return rng.choice(legal)
  if (round.settings.evil_ai && plumpRoundState(round, seat) === "lost") {
    const spoiler = plumpEvilPlay(round, seat, legal)
    if (spoiler) {
      round.evil_noted.add(seat)
      return spoiler
    }
  }
  const { trump } = round
  const need = missing(round, seat)
  const hard = difficulty === "hard"

  if (round.trick_plays.length === 0) {
    if (need <= 0) return cheapest(legal, trump)!
    const plain = legal.filter(card => card[1] !== trump)
    const pool = plain.length > 0 ? plain : legal
    // at an underbid table the tricks come by themselves
    const waits = hard && round.hands[seat].length >= need + 2 && bidsVsTricks(round) < 0
    return waits ? sortBy(pool, card => card[0])[pool.length >> 1] : highest(pool)!
  }

  const [winners, losers] = byOutcome(round, seat, legal)
  if (need <= 0) return toDump(losers, trump) ?? cheapest(legal, trump)!
  const contested = hard && !playsLast(round) && bidsVsTricks(round) > 0
  const high = contested ? highest(winners.filter(card => card[1] !== trump)) : undefined
  return high ?? cheapest(winners, trump) ?? cheapest(legal, trump)!
}

export const plPolicy = (round: PlumpRound, seat: number, rng: PkRng): Card =>
  heuristicPlay(round, seat, "hard", rng)
