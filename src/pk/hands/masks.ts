import { range } from "../../kit/lists.ts"
import { combos } from "../../kit/tuples.ts"

// A set of ranks is a mask with bit r for rank r. The evaluators run for every seat of every sampled deal,
// so they rank by whole numbers made from masks and build a tuple only for the winner.

export const topRank = (mask: number): number => 31 - Math.clz32(mask)

export function sizeOf(mask: number): number {
  mask -= (mask >> 1) & 0x5555
  mask = (mask & 0x3333) + ((mask >> 2) & 0x3333)
  mask = (mask + (mask >> 4)) & 0x0f0f
  return (mask + (mask >> 8)) & 31
}

/** Highest first. */
export function ranksOf(mask: number): number[] {
  const ranks: number[] = []
  for (; mask; mask ^= 1 << topRank(mask)) ranks.push(topRank(mask))
  return ranks
}

/** The ace also stands at bit 1. */
export const withLowAce = (mask: number): number => mask | ((mask >> 13) & 2)

const choices: number[][][][] = []

/** Every choice of k positions out of n, in the order of `combos`. Shared: never change it. */
export const positions = (n: number, k: number): number[][] =>
  ((choices[n] ??= [])[k] ??= combos(range(0, n), k))

/** For every choice of k cards, their bits together. */
export function unions(cards: readonly number[], k: number, bits: ArrayLike<number>): number[] {
  const found: number[] = []
  for (const chosen of positions(cards.length, k)) {
    let union = 0
    for (let i = 0; i < k; i++) union |= bits[cards[chosen[i]]]
    found.push(union)
  }
  return found
}
