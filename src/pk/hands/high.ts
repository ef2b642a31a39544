import { combos, maxOf } from "../../kit/tuples.ts"
import { ALL_CARDS, card_rank, card_suit, type PkCard } from "../card.ts"
import { ranksOf, sizeOf, topRank, unions, withLowAce } from "./masks.ts"

export type Cards = readonly PkCard[]

/** The category, then the ranks that break ties; bigger is better. */
export type HighValue = number[]

// A set of cards is two numbers, each with the rank masks of two suits.
const bitsOfSuits = (first: number) =>
  Int32Array.from(ALL_CARDS, card => {
    const place = card_suit(card) - first
    return place === 0 || place === 1 ? 1 << (card_rank(card) + 15 * place) : 0
  })
const MINOR = bitsOfSuits(0)
const MAJOR = bitsOfSuits(2)

export function tally(cards: Cards) {
  const counts = Array<number>(15).fill(0)
  const suits = [0, 0, 0, 0]
  for (const card of cards) {
    counts[card_rank(card)]++
    suits[card_suit(card)] |= 1 << card_rank(card)
  }
  return { counts, suits, suitCounts: suits.map(sizeOf), mask: suits[0] | suits[1] | suits[2] | suits[3] }
}

/** The top rank of the best straight, the ace also playing low; 0 without one. */
export function straightHigh(mask: number): number {
  const all = withLowAce(mask)
  const tops = all & (all << 1) & (all << 2) & (all << 3) & (all << 4)
  return tops ? topRank(tops) : 0
}

const SHORT_WHEEL = (1 << 14) | (15 << 6)

export const straightHighShort = (mask: number): number =>
  straightHigh(mask & ~63) || ((mask & SHORT_WHEEL) === SHORT_WHEEL ? 9 : 0)

export function fourStraightHigh(mask: number): number {
  const all = withLowAce(mask)
  const tops = all & (all << 1) & (all << 2) & (all << 3)
  return tops ? topRank(tops) : 0
}

/** The highest ranks of a mask as hexadecimal digits, the first at the given digit. */
function digits(mask: number, count: number, first: number): number {
  let packed = 0
  for (let shift = 4 * first; mask && count > 0; count--, shift -= 4) {
    const rank = topRank(mask)
    packed |= rank << shift
    mask ^= 1 << rank
  }
  return packed
}

function flushScore(suit: number, short: boolean): number {
  if (sizeOf(suit) < 5) return 0
  const top = short ? straightHighShort(suit) : straightHigh(suit)
  return top ? 0x800000 | (top << 16) : (short ? 0x600000 : 0x500000) | digits(suit, 5, 4)
}

/** A high value as one number: a hexadecimal digit for the category and one for each rank. */
function score(minor: number, major: number, short: boolean): number {
  const c = minor & 0x7fff
  const d = minor >> 15
  const h = major & 0x7fff
  const s = major >> 15
  const all = c | d | h | s
  const pairs = (c & d) | (h & s) | ((c | d) & (h | s))
  const trips = (c & d & (h | s)) | (h & s & (c | d))
  const quads = c & d & h & s
  let run = 0
  if (sizeOf(all) >= 5) {
    run = Math.max(flushScore(c, short), flushScore(d, short), flushScore(h, short), flushScore(s, short))
    const top = run ? 0 : short ? straightHighShort(all) : straightHigh(all)
    if (top) run = 0x400000 | (top << 16)
  }
  if (!pairs) return run || digits(all, 5, 4)
  const rank = topRank(quads || trips || pairs)
  const others = all ^ (1 << rank)
  const morePairs = pairs ^ (1 << rank)
  let sets = rank << 16
  if (quads) sets |= 0x700000 | digits(others, 1, 3)
  else if (trips && morePairs) sets |= (short ? 0x500000 : 0x600000) | digits(morePairs, 1, 3)
  else if (trips) sets |= 0x300000 | digits(others, 2, 3)
  else if (morePairs) {
    const second = topRank(morePairs)
    sets |= 0x200000 | (second << 12) | digits(others ^ (1 << second), 1, 2)
  } else sets |= 0x100000 | digits(others, 3, 3)
  return Math.max(run, sets)
}

function unpacked(packed: number): HighValue {
  const value = [packed >> 20]
  for (let shift = 16; shift >= 0 && (packed >> shift) & 15; shift -= 4) value.push((packed >> shift) & 15)
  if (value[0] === 7 && value.length === 2) value.push(0)
  return value
}

/** A number that orders hands as their values do. */
export function highScore(cards: Cards, short = false): number {
  let minor = 0
  let major = 0
  for (const card of cards) {
    minor |= MINOR[card]
    major |= MAJOR[card]
  }
  return score(minor, major, short)
}

/** The same for chosen places of a list of cards. */
export function scorer(cards: Cards): (places: readonly number[]) => number {
  const minor = cards.map(card => MINOR[card])
  const major = cards.map(card => MAJOR[card])
  return places => {
    let a = 0
    let b = 0
    for (let i = 0; i < places.length; i++) {
      a |= minor[places[i]]
      b |= major[places[i]]
    }
    return score(a, b, false)
  }
}

/** The best five of any number of cards. */
export const evaluate = (cards: Cards): HighValue => unpacked(highScore(cards))

/** With 36 cards a flush beats a full house, and A-6-7-8-9 is the lowest straight. */
export const evaluateShort = (cards: Cards): HighValue => unpacked(highScore(cards, true))

/** Categories times ten, with the four-card straight (15) and flush (18) between one pair and two. */
export function evaluateCanadian(cards: Cards): HighValue {
  const [category, ...ranks] = evaluate(cards)
  if (category < 2) {
    const { suits, suitCounts, mask } = tally(cards)
    const suit = suitCounts.indexOf(4)
    if (suit >= 0) {
      const rest = suits.reduce((union, other, i) => (i === suit ? union : union | other), 0)
      return [18, ...ranksOf(suits[suit]), ...ranksOf(rest).slice(0, 1)]
    }
    const top = fourStraightHigh(mask)
    if (top) return [15, top]
  }
  return [category * 10, ...ranks]
}

function bestScore(hole: Cards, nh: number, board: Cards, nb: number, short: boolean): number {
  const holeMinor = unions(hole, nh, MINOR)
  const holeMajor = unions(hole, nh, MAJOR)
  const boardMinor = unions(board, nb, MINOR)
  const boardMajor = unions(board, nb, MAJOR)
  let best = -1
  for (let i = 0; i < holeMinor.length; i++)
    for (let j = 0; j < boardMinor.length; j++)
      best = Math.max(best, score(holeMinor[i] | boardMinor[j], holeMajor[i] | boardMajor[j], short))
  return best
}

/** Exactly nh hole cards with exactly nb board cards; while there are too few, all together. */
export function bestExact(hole: Cards, board: Cards, nh = 2, nb = 3, ev = evaluate): HighValue {
  if (hole.length < nh || board.length < nb) return ev(hole.concat(board))
  if (ev === evaluate || ev === evaluateShort)
    return unpacked(bestScore(hole, nh, board, nb, ev !== evaluate))
  return maxOf(combos(hole, nh).flatMap(own => combos(board, nb).map(shared => ev(own.concat(shared)))))
}

/** Five cards, of which at most kmax from the hole. */
export function bestAtmost(hole: Cards, board: Cards, kmax = 2): HighValue {
  let best = -1
  for (let k = 0; k <= kmax; k++) best = Math.max(best, bestScore(hole, k, board, 5 - k, false))
  return best < 0 ? evaluate(hole.concat(board)) : unpacked(best)
}
