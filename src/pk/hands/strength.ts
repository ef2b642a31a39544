import { eq } from "../../kit/tuples.ts"
import { card_rank, card_suit, type PkCard } from "../card.ts"
import { bestAtmost, bestExact, type Cards, evaluate, evaluateCanadian, tally } from "./high.ts"
import { badugiValue, type LowMode, lowballKey } from "./low.ts"
import { positions, sizeOf, withLowAce } from "./masks.ts"
import { handClass, type Rule, type Wild } from "./value.ts"
import { evaluateWild } from "./wild.ts"

// A strength is a quick guess from 0 to 0.999 at how good a hand is, made without sampling.

/** By category. */
export const BASE = [0.1, 0.4, 0.68, 0.78, 0.86, 0.9, 0.95, 0.985, 0.995, 0.999]

const clamped = (strength: number) => Math.max(0, Math.min(0.999, strength))
const byRank = (weight: number, rank: number) => (weight * (rank - 2)) / 12
const mean = (list: readonly number[]) => (list.length ? list.reduce((a, b) => a + b) / list.length : 7)

/** Two starting cards, by their ranks. */
export function pre2(a: number, b: number, suited: boolean): number {
  const hi = Math.max(a, b)
  const lo = Math.min(a, b)
  if (hi === lo) return 0.5 + byRank(0.45, hi)
  const near = hi - lo === 1 ? 0.04 : hi - lo === 2 ? 0.02 : 0
  return Math.min(0.6, 0.1 + byRank(0.34, hi) + byRank(0.1, lo) + (suited ? 0.05 : 0) + near)
}

const twoCards = (a: PkCard, b: PkCard) => pre2(card_rank(a), card_rank(b), card_suit(a) === card_suit(b))

/** What flush and straight draws add while cards are to come. A draw that lies on the board is nobody's. */
export function drawBonus(cards: Cards, more: number, board: Cards = []): number {
  if (more <= 0) return 0
  const all = tally(cards)
  const shared = tally(board)
  const early = cards.length <= 4
  const suited = Math.max(...all.suitCounts.filter((count, suit) => count > shared.suitCounts[suit]), 0)
  let near = 0
  for (let low = 1; low <= 10; low++) {
    const ranks = withLowAce(all.mask) & (31 << low)
    if (ranks & ~withLowAce(shared.mask)) near = Math.max(near, sizeOf(ranks))
  }
  return (
    (suited === 4 ? 0.13 : suited === 3 && early ? 0.04 : 0) +
    (near >= 4 ? 0.09 : near === 3 && early ? 0.03 : 0)
  )
}

export function heurLow(cards: Cards, mode: LowMode): number {
  if (!cards.length) return 0
  const [kind, values] = lowballKey(cards, mode)
  return clamped(
    0.97 - (0.5 * (mean(values) - 1)) / 12 - 0.2 * Math.min(kind, 4) - (cards.length < 5 ? 0.05 : 0),
  )
}

function startingHand(own: Cards): number {
  const pairs = positions(own.length, 2).map(([a, b]) => twoCards(own[a], own[b]))
  return Math.min(0.62, 0.55 * Math.max(...pairs) + 0.45 * mean(pairs))
}

/** A hand with nothing to come, by its category and its first rank. */
export function madeHand(category: number, rank: number): number {
  if (category === 0) return 0.06 + byRank(0.22, rank)
  if (category === 1) return BASE[1] + byRank(0.2, rank)
  return BASE[category] + (category <= 3 ? byRank(0.08, rank) : 0)
}

/** The strength of a straight or better that lies on the board for all. */
const SHARED = 0.5

/** A made hand by what its seat adds to the board: what everybody has counts for nobody. */
function addedTo(board: Cards, own: Cards, value: number[]): number {
  const [category, first, second] = value
  const lies = (rank: number, count: number) => board.filter(card => card_rank(card) === rank).length >= count
  const highCard = madeHand(0, card_rank(Math.max(...own)))
  switch (category) {
    case 0:
      return highCard
    case 1:
    case 2: {
      const pairs = value.slice(1, category + 1).filter(rank => !lies(rank, 2))
      return pairs.length ? madeHand(pairs.length, pairs[0]) : highCard
    }
    case 3:
      return lies(first, 3) ? highCard : madeHand(3, first)
    case 6:
      if (lies(first, 3)) return lies(second, 2) ? SHARED : madeHand(1, second)
      return madeHand(6, first)
    default:
      return eq(value, evaluate(board)) ? SHARED : madeHand(category, first)
  }
}

/** `more` is how many cards are still to come to this hand. */
export function heurStrength(
  own: Cards,
  board: Cards = [],
  more = 0,
  rule: Rule = "any",
  wild: Wild = null,
): number {
  const all = board.length ? own.concat(board) : own
  if (!all.length) return 0
  if (rule === "badugi") {
    const [count, negated] = badugiValue(all)
    return clamped(0.22 * count + 0.12 * (1 - (-mean(negated) - 1) / 12))
  }
  if (rule.startsWith("low_")) return heurLow(all, rule.slice(4) as LowMode)
  if (!wild?.size && !board.length) {
    if (own.length === 2 && rule !== "canadian") return twoCards(own[0], own[1])
    const startsWide = rule === "exact2" || rule === "any" || rule === "atmost2"
    if (startsWide && own.length >= 3 && own.length <= 6 && more > 2) return startingHand(own)
  }

  const flop = board.length >= 3
  let value: number[]
  if (rule === "exact2" && flop) value = bestExact(own, board)
  else if (rule === "atmost2" && flop) value = bestAtmost(own, board)
  else if (rule === "canadian") value = evaluateCanadian(all)
  else value = wild?.size ? evaluateWild(all, wild) : evaluate(all)
  const category = handClass(value, rule === "canadian")
  if (category === 15) return 0.55
  if (category === 18) return 0.6

  const made = board.length && own.length ? addedTo(board, own, value) : madeHand(category, value[1])
  return clamped(made + drawBonus(all, more, board))
}
