/** What a computer player thinks of a hand. Sums are whole hundredths, since they meet thresholds exactly. */
import { sortBy } from "../../kit/tuples.ts"
import { argmaxBy, type Card, SUITS, type Suit, sumOf } from "../cards.ts"

export const PTS: Record<number, number> = { 14: 4, 13: 3, 12: 2, 11: 1.5, 10: 1 }

/** An honour by rank, in hundredths: with the cards its suit needs to guard it, and without. */
type Honours = Record<number, readonly [guarded: number, length: number, bare: number]>

const TRUMP_TRICKS: Honours = {
  14: [100, 1, 100],
  13: [90, 2, 50],
  12: [75, 3, 35],
  11: [55, 4, 15],
  10: [40, 5, 0],
}
const SIDE_TRICKS: Honours = { 14: [90, 1, 90], 13: [60, 2, 20], 12: [30, 3, 5] }
const KEEP: Honours = { 14: [900, 1, 900], 13: [700, 2, 450], 12: [500, 3, 250], 11: [300, 4, 150] }

function worth(honours: Honours, rank: number, held: number): number {
  const honour = honours[rank]
  return !honour ? 0 : held >= honour[1] ? honour[0] : honour[2]
}

/** From the lowest up. */
const ranksOf = (hand: readonly Card[], suit: Suit | null): number[] =>
  hand
    .filter(card => card[1] === suit)
    .map(card => card[0])
    .sort((a, b) => a - b)

export const hundredths = (n: number): number => Math.round(n * 100)

export const suitStrength = (hand: readonly Card[], suit: Suit): number =>
  sumOf(ranksOf(hand, suit).map(rank => 2 + (PTS[rank] ?? 0)))

export const pickTrump = (
  hand: readonly Card[],
  allowed: readonly Suit[],
  extra: readonly Card[] = [],
): Suit => argmaxBy(allowed, suit => [suitStrength([...hand, ...extra], suit), suit])!

export function estTricks(hand: readonly Card[], trump: Suit | null): number {
  const trumps = ranksOf(hand, trump)
  const ruffs = trumps.length >= 3
  let sum = sumOf(trumps.map(rank => worth(TRUMP_TRICKS, rank, trumps.length)))
  sum += 70 * Math.max(0, trumps.length - 3)
  for (const suit of SUITS) {
    if (suit === trump) continue
    const ranks = ranksOf(hand, suit)
    const top = ranks.at(-1) ?? 0
    sum += worth(SIDE_TRICKS, top, ranks.length)
    if (ranks.at(-2) === 13) sum += 60
    if (ruffs && top < 13) sum += [60, 35, 15][ranks.length] ?? 0
  }
  return sum / 100
}

/** The cards that may be forced to take a trick. */
export function miseryRisk(hand: readonly Card[]): number {
  let risk = 0
  for (const suit of SUITS) {
    const ranks = ranksOf(hand, suit)
    const first = ranks.findIndex((rank, i) => rank > 2 * (i + 1))
    if (first >= 0) risk += ranks.length - first
  }
  return risk
}

export function keepValue(hand: readonly Card[], [rank, suit]: Card, trump: Suit | null): number {
  if (suit === trump) return 10 + rank
  let held = 0
  for (const card of hand) if (card[1] === suit) held++
  const value = worth(KEEP, rank, held) || 60 + 5 * rank
  return (value - (trump && rank < 13 && held <= 2 ? 30 : 0)) / 100
}

/** To a misery's declarer. */
export function danger(hand: readonly Card[], [rank, suit]: Card): number {
  let lower = 0
  for (const card of hand) if (card[1] === suit && card[0] < rank) lower++
  return rank - 2 * Math.min(lower, Math.floor(rank / 2))
}

export function chooseDiscards(
  hand: readonly Card[],
  trump: Suit | null,
  k: number,
  misery: boolean,
): Card[] {
  if (k <= 0) return []
  return sortBy(hand, card => (misery ? -danger(hand, card) : keepValue(hand, card, trump))).slice(0, k)
}

export function buyCount(
  hand: readonly Card[],
  trump: Suit | null,
  least: number,
  most: number,
  misery: boolean,
  defender: boolean,
): number {
  if (most <= 0) return 0
  const poor = hand.filter(card =>
    misery ? danger(hand, card) > 6 : keepValue(hand, card, trump) < (defender ? 2.4 : 2.8),
  )
  return Math.max(least, Math.min(most, poor.length))
}
