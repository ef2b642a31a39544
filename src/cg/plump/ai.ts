/*
 * Chooses bids and cards for the computer players of Plump. The easy and normal levels bid from a
 * count of honours and trumps with some random error, and play by the rules of `heuristicPlay`.
 * The hard level tries its bids and cards in sampled worlds, playing each to the end with
 * `plPolicy` and scoring it with `plEvalFor`. A blind deal, where a seat bids without seeing its
 * card, is judged by the chance to win its only trick.
 */
import { range } from "../../kit/lists.ts"
import { clamp } from "../../kit/numbers.ts"
import type { PkRng } from "../../kit/rng.ts"
import { pyRound } from "../../kit/tuples.ts"
import {
  argmaxBy,
  argminBy,
  type Card,
  cdiff,
  makeDeck,
  nowMs,
  type Play,
  type Suit,
  sumOf,
  trickWinner,
} from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { copyInWorld, playOut, rolloutChoose, sampleHands, trickPrior } from "../playout.ts"
import { TUNING } from "../tuning.ts"
import { heuristicPlay, plPolicy, plumpRoundState, plWant } from "./policy.ts"
import { type PlumpRound, plumpCardScore } from "./rules.ts"

/** What the others' points count against a seat in a playout. */
const PL_REL = 0.2
// The card prior's weight for taking the trick, and whether playouts halve their candidates.
const PL_WIN = 0
const PL_HALVE = false
/**
 * Upper limits only; the time budgets may end the sampling sooner.
 */
const PL_BID_SAMPLES = 250
const PL_PLAY_SAMPLES = 150
const BID_MS = 800

/**
 * Added to the estimate by a random pick: half of the easy entries miss by one, two in five of the
 * normal ones.
 */
const BID_WOBBLE = { easy: [-1, 0, 0, 1], normal: [-1, 0, 0, 0, 1] }
const BLIND_NOISE = { easy: 0.3, normal: 0.12 }

/** In hundredths of a trick, so that a half is exactly a half. */
const HONOURS: Record<number, number> = { 14: 95, 13: 75, 12: 45, 11: 20 }

/**
 * With spades as trump, AS 5S 3S KH gives 95 + 25 + 25 + 75, and 25 more for the third trump: 2.45
 * tricks.
 */
export function estimateTricks(hand: readonly Card[], trump: Suit | null): number {
  const trumps = hand.filter(card => card[1] === trump).length
  const cards = sumOf(hand.map(([rank, suit]) => HONOURS[rank] ?? (suit === trump ? 25 : 0)))
  return (cards + 25 * Math.max(0, trumps - 2)) / 100
}

/** The chance that the seat's unseen card takes the only trick, with that leader or with any. */
export function blindWinChance(round: PlumpRound, seat: number, leader?: number): number {
  const { P, hands, trump } = round
  // The seat's own card stays among the possible ones, so its real value never shows in the
  // result.
  const possible = cdiff(makeDeck(), hands.filter((_, other) => other !== seat).flat())
  const leaders = leader === undefined ? range(0, P) : [leader]
  let wins = 0
  for (const own of possible) {
    const plays = hands.map((hand, other): Play => [other, other === seat ? own : hand[0]])
    // The leader's card sets the suit to follow, so the same cards can have another winner under
    // another leader.
    for (const first of leaders) if (trickWinner(plays, plays[first][1][1], trump) === seat) wins++
  }
  return wins / (possible.length * leaders.length)
}

function blindBid(round: PlumpRound, seat: number, difficulty: Difficulty, rng: PkRng): number {
  const [zero, one] = [0, 1].map(tricks => plumpCardScore(tricks, round.settings.zero_worth_5))
  if (difficulty === "hard") {
    // The bid can change who leads, so each bid gets its own chance.
    const [p0, p1] = [0, 1].map(bid => blindWinChance(round, seat, round.leadIf(seat, bid)))
    // Compares the expected points of bidding one and zero. The small margin lets a tie go to one
    // despite rounding.
    return one * p1 >= zero * (1 - p0) - 1e-9 ? 1 : 0
  }
  const noise = BLIND_NOISE[difficulty]
  // Bidding one pays when p * one >= (1 - p) * zero, which is this bound solved for p.
  return blindWinChance(round, seat) + rng.uniform(-noise, noise) >= zero / (one + zero) ? 1 : 0
}

/**
 * Own points less a share of the others' average: with weight 0.2 and points 10, 5 and 15, the
 * first seat gets 10 - 0.2 * 10 = 8.
 */
export const plEvalFor =
  (weight: number) =>
  ({ round_points, P }: PlumpRound, seat: number) =>
    round_points[seat] - (weight * (sumOf(round_points) - round_points[seat])) / (P - 1)

/** Plays every legal bid out in the same sampled worlds. */
export function simBid(round: PlumpRound, seat: number, rng: PkRng): number {
  const tried = round.legalBids(seat).map(bid => ({ bid, total: 0 }))
  if (tried.length === 1) return tried[0].bid
  const evaluate = plEvalFor(PL_REL)
  const start = nowMs()
  for (let done = 1; done <= PL_BID_SAMPLES; done++) {
    const world = copyInWorld(round, sampleHands(round, seat, rng))
    for (const one of tried) {
      const copy = world.cloneSim()
      copy.resolveBid(seat, one.bid)
      // The seats after this one bid at the normal level, since the hard level would start a
      // simulation inside each playout.
      for (const later of copy.bid_order.slice(copy.bid_ptr))
        copy.resolveBid(later, plumpAiBid(copy, later, "normal", rng))
      one.total += evaluate(playOut(copy, plPolicy, rng), seat)
    }
    // Checked only after all bids have had this world, so their totals stay comparable without
    // averaging.
    if (done >= 4 && nowMs() - start >= BID_MS * TUNING.ROLLOUT_BUDGET_SCALE) break
  }
  return argmaxBy(tried, one => one.total)!.bid
}

export function plumpAiBid(round: PlumpRound, seat: number, difficulty: Difficulty, rng: PkRng): number {
  let wanted: number
  if (round.blind) wanted = blindBid(round, seat, difficulty, rng)
  else if (difficulty === "hard") return simBid(round, seat, rng)
  else {
    const guess = pyRound(estimateTricks(round.hands[seat], round.trump)) + rng.choice(BID_WOBBLE[difficulty])
    wanted = clamp(guess, 0, round.cards)
  }
  // The wanted bid may not be legal, so the nearest legal one is taken.
  return argminBy(round.legalBids(seat), bid => Math.abs(bid - wanted))!
}

export function plumpAiPlay(round: PlumpRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  // A lost bid needs no search; the rules can then turn to spoiling the others' bids.
  if (difficulty !== "hard" || plumpRoundState(round, seat) === "lost")
    return heuristicPlay(round, seat, difficulty, rng)
  // With `PL_WIN` at 0 and no weight on sparing good cards, the prior adds nothing and the
  // playouts alone decide.
  const [evaluate, prior] = [plEvalFor(PL_REL), trickPrior(plWant, PL_WIN)]
  return rolloutChoose(
    round,
    seat,
    rng,
    legal,
    plPolicy,
    evaluate,
    PL_PLAY_SAMPLES,
    0.6,
    null,
    null,
    prior,
    PL_HALVE,
  )
}
