import { sortBy } from "../../kit/tuples.ts"
import { card_rank, card_suit, type PkCard } from "../card.ts"
import { without } from "../engine/answers.ts"
import { type Cards, evaluate, tally } from "../hands/high.ts"
import { type LowMode, lowballKey, lowOf } from "../hands/low.ts"
import { heurStrength } from "../hands/strength.ts"

// Choices that need nothing but the cards.

export function firstBest<T>(list: readonly T[], worth: (item: T) => number): T {
  let best = list[0]
  let top = Number.NEGATIVE_INFINITY
  for (const item of list) {
    const value = worth(item)
    if (value > top) {
      top = value
      best = item
    }
  }
  return best
}

function worthKeeping(cards: Cards, k: number): Cards {
  const [category] = evaluate(cards)
  if (category >= 4) return cards
  const { counts, suitCounts } = tally(cards)
  const highest = sortBy(cards, card_rank, true)
  if (category === 0) {
    const suit = suitCounts.indexOf(4)
    return suit < 0
      ? highest.slice(0, Math.max(2, cards.length - k))
      : cards.filter(card => card_suit(card) === suit)
  }
  const sets = cards.filter(card => counts[card_rank(card)] > 1)
  const others = without(highest, sets)
  return category === 1 && others.length > k && card_rank(others[0]) >= 13 ? [...sets, others[0]] : sets
}

/** What to exchange when drawing to a high hand. */
export const psychoDiscards = (cards: Cards, k: number): PkCard[] =>
  sortBy(without(cards, worthKeeping(cards, k)), card_rank).slice(0, k)

/** What to exchange when drawing to a low hand: all but one card of each value up to seven. */
export function lowDrawDiscards(cards: Cards, k: number, mode: LowMode): PkCard[] {
  const worth = mode === "27" ? card_rank : lowOf
  const values = cards.map(worth)
  const spare = cards.filter((_, i) => values[i] > 7 || values.indexOf(values[i]) < i)
  // five such cards can still be a straight or a flush
  if (!spare.length && lowballKey(cards, mode)[0]) return [firstBest(cards, worth)]
  return sortBy(spare, worth, true).slice(0, k)
}

export function passCards(cards: Cards, n: number): PkCard[] {
  const passed: PkCard[] = []
  while (passed.length < n) {
    const rest = without(cards, passed)
    passed.push(firstBest(rest, card => heurStrength(without(rest, [card]))))
  }
  return passed
}
