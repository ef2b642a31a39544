import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { type Card, cdiff, highest, SUITS } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { bossCards, copyInWorld, playOut, rolloutChoose, sampleHands } from "../playout.ts"
import { wwPolicy } from "../policy.ts"
import { CH_HAND, type ChicagoRound, chClassName } from "./rules.ts"

const EASY_SLIPS = 0.3
const CALL_TRIALS = 40
const CALL_SHARE = 0.66

export const chPolicy = (round: ChicagoRound, seat: number, rng: PkRng): Card => wwPolicy(round, seat, rng)

export const chEvalPlay = (round: ChicagoRound, seat: number): number =>
  round.result ? round.delta[seat] + 0.2 * round.tricks_won[seat] : 0

/** Keeps what is made, else four cards to a flush or a straight, else the highest card. */
export function chChooseDiscards(hand: readonly Card[]): Card[] {
  const singles = hand.filter(card => hand.every(other => other === card || other[0] !== card[0]))
  if (chClassName(hand) !== "high") return singles.length === CH_HAND ? [] : singles
  const draws = [
    ...SUITS.map(suit => hand.filter(card => card[1] === suit)),
    ...range(2, 11).map(low => hand.filter(([rank]) => rank >= low && rank < low + 5)),
  ]
  return cdiff(hand, draws.find(cards => cards.length === 4) ?? [highest(hand)!])
}

export function chAiPlay(round: ChicagoRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < EASY_SLIPS) return rng.choice(legal)
  if (difficulty !== "hard") return chPolicy(round, seat, rng)
  return rolloutChoose(round, seat, rng, legal, chPolicy, chEvalPlay, 50, 0.5)
}

export function chAiCall(round: ChicagoRound, seat: number, difficulty: Difficulty, rng: PkRng): boolean {
  if (difficulty === "easy") return false
  if (difficulty === "normal") return bossCards(round, round.hands[seat]).length === CH_HAND
  let made = 0
  for (let trial = 0; trial < CALL_TRIALS; trial++) {
    const copy = copyInWorld(round, sampleHands(round, seat, rng))
    copy.caller = seat
    copy.stage = "play"
    copy.startPlay(seat)
    if (playOut(copy, chPolicy, rng, 60).tricks_won[seat] === CH_HAND) made++
  }
  return made >= CALL_SHARE * CALL_TRIALS
}

/** Makes the seat's exchange or call. */
export function chAiDecide(round: ChicagoRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  if (round.need?.[0] === "call") {
    round.resolveCall(seat, chAiCall(round, seat, difficulty, rng))
    return
  }
  const hand = round.hands[seat]
  const careless = difficulty === "easy" && rng.random() < EASY_SLIPS
  round.resolveExchange(seat, careless ? hand.filter(() => rng.random() < 0.5) : chChooseDiscards(hand))
}
