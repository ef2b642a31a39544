import { pyRound } from "../../kit/tuples.ts"
import { card_rank, type PkCard } from "../card.ts"
import { type Cards, highScore, tally } from "./high.ts"
import { lowOf } from "./low.ts"
import { positions, topRank } from "./masks.ts"

export type TwoHands = [PkCard[], PkCard[]]

/** Cowpie: the best five cards that outrank the other two, and those two. */
export function cowpieBestSplit(cards7: Cards): TwoHands | null {
  let best: TwoHands | null = null
  let top = -1
  for (const [a, b] of positions(cards7.length, 2)) {
    const hands: TwoHands = [cards7.filter((_, i) => i !== a && i !== b), [cards7[a], cards7[b]]]
    const five = highScore(hands[0])
    const two = highScore(hands[1])
    const both = five * 2 ** 24 + two
    if (five > two && both > top) {
      top = both
      best = hands
    }
  }
  return best
}

type Points = Record<string, number>
const LOWEST_TWO: Points = {
  "1,2": 20,
  "1,3": 17,
  "1,4": 13,
  "1,5": 10,
  "2,3": 15,
  "2,4": 12,
  "3,4": 11,
  "4,5": 8,
}
const KICKER: Points = { 3: 9, 4: 6, 5: 4, 11: 2, 12: 2, 13: 2, 6: 1, 10: 1 }
const PAIR: Points = { 14: 8, 13: 6, 12: 5, 11: 2, 10: 1, 4: 1, 3: 1, 2: 3 }
const SUITED: Points = { 14: 4, 13: 3, 12: 2, 11: 2, 10: 1, 9: 1, 8: 1 }

/** Hutchison's point count of four hole cards in Omaha high-low. */
export function hutchison(cards4: Cards): ["high", null] | ["points", number] {
  if (cards4.length !== 4) return ["points", 0]
  const { counts, suits, suitCounts } = tally(cards4)
  const paired = counts.flatMap((count, rank) => (count >= 2 ? [rank] : []))
  const trips = counts.some(count => count >= 3)
  const suited = suitCounts.filter(count => count >= 2).length
  if (!trips && cards4.every(card => card_rank(card) >= 10) && paired.length + suited >= 2)
    return ["high", null]

  const ranks = [...new Set(cards4.map(lowOf))].sort((a, b) => a - b)
  let points = LOWEST_TWO[ranks.slice(0, 2).join()] ?? 0
  for (const rank of ranks.slice(ranks.length < 2 ? 0 : 2)) points += KICKER[rank] ?? 0
  for (const rank of paired) points += (PAIR[rank] ?? 0) / (trips ? 2 : 1)
  suitCounts.forEach((count, suit) => {
    if (count === 2 || count === 3) points += (SUITED[topRank(suits[suit])] ?? 0) / (count - 1)
  })
  return ["points", pyRound(points)]
}
