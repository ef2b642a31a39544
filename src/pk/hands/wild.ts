import { maxOf } from "../../kit/tuples.ts"
import type { PkCard } from "../card.ts"
import { type Cards, evaluate, type HighValue, tally } from "./high.ts"
import { ranksOf, sizeOf, topRank, withLowAce } from "./masks.ts"

/** How many of the five ranks from `top` down are missing. */
export const windowMissing = (mask: number, top: number): number =>
  5 - sizeOf(withLowAce(mask) & (31 << (top - 4)))

function highestRank(fits: (rank: number) => boolean, least = 2): number {
  for (let rank = 14; rank >= least; rank--) if (fits(rank)) return rank
  return 0
}

/** Every wild card becomes the highest rank that the suit lacks. */
function wildFlush(suit: number, wilds: number): HighValue {
  for (let i = 0; i < Math.min(wilds, 5) && suit !== 0x7ffc; i++) suit |= 1 << topRank(~suit & 0x7ffc)
  return [5, ...ranksOf(suit).slice(0, 5)]
}

/** The best five when the cards of `wild` may stand for any card; five of a kind is category 9. */
export function evaluateWild(cards: Cards, wild: ReadonlySet<PkCard>): HighValue {
  const natural = cards.filter(card => !wild.has(card))
  const n = cards.length
  const w = n - natural.length
  if (w === 0) return evaluate(cards)
  const { counts, suits, mask } = tally(natural)
  const lacks = (rank: number, size: number) => Math.max(0, size - counts[rank])
  const setOf = (size: number) => highestRank(rank => lacks(rank, size) <= w)
  const kickers = (rank: number, aces: number, count: number) =>
    [...Array<number>(aces).fill(14), ...ranksOf(mask & ~(1 << rank))].slice(0, count)
  const flushSuits = suits.filter(suit => sizeOf(suit) + w >= 5)

  const five = setOf(5)
  if (five) return [9, five]
  const straightFlush = highestRank(top => flushSuits.some(suit => windowMissing(suit, top) <= w), 5)
  if (straightFlush) return [8, straightFlush]
  const four = setOf(4)
  if (four) return [7, four, kickers(four, w - lacks(four, 4), 1)[0] ?? 0]
  const three = setOf(3)
  for (let rank = three; n >= 5 && rank >= 2; rank--) {
    const pair = highestRank(other => other !== rank && lacks(rank, 3) + lacks(other, 2) <= w)
    if (pair) return [6, rank, pair]
  }
  if (flushSuits.length) return maxOf(flushSuits.map(suit => wildFlush(suit, w)))
  const straight = highestRank(top => windowMissing(mask, top) <= w, 5)
  if (straight) return [4, straight]
  if (three) return [3, three, ...kickers(three, w - lacks(three, 3), 2)]
  const top = mask ? topRank(mask) : 14
  return [1, top, ...kickers(top, w - 1, 3)]
}
