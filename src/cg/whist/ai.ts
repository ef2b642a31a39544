import type { PkRng } from "../../kit/rng.ts"
import { argmaxBy, beats, type Card, cdiff, lowest, SUITS } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { rolloutChoose, trickPrior } from "../playout.ts"
import { wwPolicy } from "../policy.ts"
import { type FourWhistRound, fwRed, type TwoWhistRound } from "./rules.ts"

// The weights of the card prior, and whether playouts halve their candidates.
const FW_WIN = 0
const FW_CHEAP = 0
const FW_HALVE = false
const TW_WIN = 0
const TW_CHEAP = 0
const TW_HALVE = false

const BUDGET = 0.6
const EASY_SLIPS = 0.3

/** An honour by rank, in hundredths of a trick: with the cards its suit needs to guard it, and without. */
const HONOURS: Record<number, readonly [guarded: number, length: number, bare: number]> = {
  14: [100, 1, 100],
  13: [80, 2, 30],
  12: [40, 3, 10],
  11: [15, 4, 0],
}

/** The tricks a hand should take without trump. Counted in hundredths, since sums meet the thresholds exactly. */
export function ntValue(hand: readonly Card[]): number {
  let sum = 0
  for (const suit of SUITS) {
    const cards = hand.filter(card => card[1] === suit)
    for (const [rank] of cards) {
      const [guarded, length, bare] = HONOURS[rank] ?? [0, 0, 0]
      sum += cards.length >= length ? guarded : bare
    }
    sum += 60 * Math.max(0, cards.length - 4)
  }
  return sum / 100
}

// Fyrmanswhist

const fwPolicy = (round: FourWhistRound, seat: number, rng: PkRng) => wwPolicy(round, seat, rng, round.black)

const fwWant = (round: FourWhistRound) => (round.black ? -1 : 1)

function fwEval({ result, team_of }: FourWhistRound, seat: number): number {
  if (!result) return 0
  const team = team_of[seat]
  const tricks = result.tricks[team]
  return result.points[team] - result.points[1 - team] + 0.03 * (result.black ? 7 - tricks : tricks)
}

export function fwAiColor(round: FourWhistRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const hand = round.hands[seat]
  const red = ntValue(hand) + (difficulty === "easy" ? rng.uniform(-1.2, 1.2) : 0) >= 3.4
  return lowest(hand.filter(card => fwRed(card) === red)) ?? lowest(hand)!
}

export function fwAiPlay(round: FourWhistRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < EASY_SLIPS) return rng.choice(legal)
  if (difficulty !== "hard") return fwPolicy(round, seat, rng)
  const worlds = round.total_tricks - round.tricks_played > 6 ? 18 : 40
  const known = round.knownFor(seat)
  const prior = trickPrior(fwWant, FW_WIN, FW_CHEAP)
  return rolloutChoose(
    round,
    seat,
    rng,
    legal,
    fwPolicy,
    fwEval,
    worlds,
    BUDGET,
    known,
    null,
    prior,
    FW_HALVE,
  )
}

// Tvåmanswhist

const twPolicy = (round: TwoWhistRound, seat: number, rng: PkRng) => wwPolicy(round, seat, rng)

const twWant = () => 1

const twEval = ({ tricks_won }: TwoWhistRound, seat: number) => tricks_won[seat] - tricks_won[1 - seat]

/** The card that the hand misses least, and what the hand is worth without it. */
export function twBestDrop(hand: readonly Card[], forbidden: Card): [value: number, card: Card] {
  const without = (card: Card) => ntValue(cdiff(hand, [card]))
  const card = argmaxBy(cdiff(hand, [forbidden]), without)!
  return [without(card), card]
}

/** Keep the stock's top card? */
export function twAiDraw(round: TwoWhistRound, seat: number, difficulty: Difficulty, rng: PkRng): boolean {
  if (!round.canReject()) return true
  if (difficulty === "easy") return rng.random() < 0.5
  const hand = round.hands[seat]
  const [top] = round.stock
  const gain = twBestDrop([...hand, top], top)[0] - ntValue(hand)
  return Math.round(100 * gain) >= (difficulty === "hard" ? 5 : 35)
}

export const twAiSwap = (round: TwoWhistRound, seat: number, _difficulty?: Difficulty, _rng?: PkRng): Card =>
  twBestDrop(round.hands[seat], round.drawn!)[1]

/** Of the cards that lose the trick only the lowest of each suit: playouts alone give aces away. */
function thrifty(round: TwoWhistRound, legal: readonly Card[]): readonly Card[] {
  const lead = round.trick_plays[0]?.[1]
  if (!lead) return legal
  return legal.filter(
    card => beats(card, lead) || !legal.some(other => other[1] === card[1] && other[0] < card[0]),
  )
}

export function twAiPlay(round: TwoWhistRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < EASY_SLIPS) return rng.choice(legal)
  if (difficulty !== "hard") return twPolicy(round, seat, rng)
  const worlds = round.total_tricks - round.tricks_played > 6 ? 30 : 60
  const prior = trickPrior<TwoWhistRound>(twWant, TW_WIN, TW_CHEAP)
  const cards = thrifty(round, legal)
  return rolloutChoose(round, seat, rng, cards, twPolicy, twEval, worlds, BUDGET, null, null, prior, TW_HALVE)
}
