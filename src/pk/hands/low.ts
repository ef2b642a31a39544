import { range } from "../../kit/lists.ts"
import { ALL_CARDS, card_rank, card_suit, type PkCard } from "../card.ts"
import type { Cards } from "./high.ts"
import { positions, ranksOf, sizeOf, topRank, unions } from "./masks.ts"

/** Ace to five, ace to six, deuce to seven, and More or Less, where court cards count 0 and never pair. */
export type LowMode = "a5" | "a6" | "27" | "ml"

/** A class or a count, and a list of ranks. */
export type RankedValue = [number, number[]]

export const lowOf = (card: PkCard): number => (card_rank(card) === 14 ? 1 : card_rank(card))

export const lowRanks = (cards: Cards): Set<number> => new Set(cards.map(lowOf).filter(rank => rank <= 8))

// The cards from ace to eight are one number with a byte for each suit.
const LOW_BITS = Int32Array.from(ALL_CARDS, card =>
  lowOf(card) <= 8 ? 1 << (lowOf(card) - 1 + 8 * card_suit(card)) : 0,
)
const NO_LOW = 256
const allSuits = (set: number) => (set | (set >>> 8) | (set >>> 16) | (set >>> 24)) & 255
const inARow = (mask: number) => mask === 31 * (mask & -mask)

/** For every set of ranks its choices of five, the best low first. */
const FIVES = (() => {
  const fives = range(0, 256).filter(mask => sizeOf(mask) === 5)
  return range(0, 256).map(ranks => fives.filter(five => (five & ranks) === five))
})()

function lowestFive(set: number, ls: boolean): number {
  for (const five of FIVES[allSuits(set)]) {
    if (!ls) return five
    // one card of another suit among these ranks is enough to break a flush
    const cards = set & Math.imul(five, 0x01010101)
    const flush = cards === five || cards === five << 8 || cards === five << 16 || cards === five << 24
    if (!flush && !inARow(five)) return five
  }
  return NO_LOW
}

const lowKey = (five: number) => (five === NO_LOW ? null : ranksOf(five << 1))

/** The five ranks of the eight-or-better low, highest first; with `ls`, straights and flushes don't count. */
export function low8Of(cards: Cards, ls: boolean): number[] | null {
  let set = 0
  for (const card of cards) set |= LOW_BITS[card]
  return lowKey(lowestFive(set, ls))
}

/** The same from `least` to `most` own cards and the rest from the board. */
export function low8Mixed(
  own: Cards,
  board: Cards,
  least: number,
  most: number,
  ls: boolean,
): number[] | null {
  const lowOwn = own.filter(card => LOW_BITS[card])
  const lowBoard = board.filter(card => LOW_BITS[card])
  let best = NO_LOW
  for (let k = least; k <= most; k++) {
    const shared = unions(lowBoard, 5 - k, LOW_BITS)
    for (const mine of unions(lowOwn, k, LOW_BITS))
      for (const theirs of shared) best = Math.min(best, lowestFive(mine | theirs, ls))
  }
  return lowKey(best)
}

/** The lowball key of the chosen cards as one number: a digit for the class, and one for each group's value + 1. */
function lowScore(cards: Cards, chosen: readonly number[], mode: LowMode): number {
  let once = 0
  let twice = 0
  let thrice = 0
  let fourTimes = 0
  let suits = 0
  let courts = 0
  for (const place of chosen) {
    const value = mode === "27" ? card_rank(cards[place]) : lowOf(cards[place])
    suits |= 1 << card_suit(cards[place])
    if (mode === "ml" && value > 10) courts++
    else {
      const bit = 1 << value
      fourTimes |= thrice & bit
      thrice |= twice & bit
      twice |= once & bit
      once |= bit
    }
  }
  const pairs = twice ^ thrice
  let kind = fourTimes ? 5 : thrice ? (pairs ? 4 : 3) : sizeOf(pairs)
  if (mode === "a6" || mode === "27") {
    const flush = sizeOf(suits) === 1
    if (kind > 3) kind += 2
    else if (sizeOf(once) === 5) kind = inARow(once) ? (flush ? 8 : 4) : flush ? 5 : 0
  }
  let packed = kind << 20
  let shift = 16
  // five cards hold at most one group of three or four
  for (let size = 3; size > 0; size--)
    for (let mask = size === 3 ? thrice : size === 2 ? pairs : once ^ twice; mask; shift -= 4) {
      const value = topRank(mask)
      packed |= (value + 1) << shift
      mask ^= 1 << value
    }
  for (; courts > 0; courts--, shift -= 4) packed |= 1 << shift
  return packed
}

/** [class, values by group] of the lowest five of the cards; smaller is better. */
export function lowballKey(cards: Cards, mode: LowMode = "a5"): RankedValue {
  let best = Number.POSITIVE_INFINITY
  for (const chosen of positions(cards.length, Math.min(5, cards.length)))
    best = Math.min(best, lowScore(cards, chosen, mode))
  const values: number[] = []
  for (let shift = 16; shift >= 0 && (best >> shift) & 15; shift -= 4) values.push(((best >> shift) & 15) - 1)
  return [best >> 20, values]
}

/** The lowball key negated, so that it can stand where bigger is better. */
export function lowValueNeg(cards: Cards, mode: LowMode): RankedValue {
  const [kind, values] = lowballKey(cards, mode)
  return [0 - kind, values.map(value => 0 - value)]
}

/** The most cards that differ in both suit and rank, and of those the lowest. */
export function badugiBest(cards: Cards): [RankedValue, PkCard[]] {
  for (let k = Math.min(4, cards.length); k > 0; k--) {
    let best: number[] | null = null
    let lowest = Number.POSITIVE_INFINITY
    for (const chosen of positions(cards.length, k)) {
      let ranks = 0
      let suits = 0
      for (const place of chosen) {
        ranks |= 1 << lowOf(cards[place])
        suits |= 1 << card_suit(cards[place])
      }
      if (ranks < lowest && sizeOf(ranks) === k && sizeOf(suits) === k) {
        lowest = ranks
        best = chosen
      }
    }
    if (best) return [[k, ranksOf(lowest).map(rank => -rank)], best.map(place => cards[place])]
  }
  return [[0, []], []]
}

export const badugiValue = (cards: Cards): RankedValue => badugiBest(cards)[0]

export const badugiBestCards = (cards: Cards): PkCard[] => badugiBest(cards)[1]
