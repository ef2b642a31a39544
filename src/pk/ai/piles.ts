import { range } from "../../kit/lists.ts"
import { sortBy } from "../../kit/tuples.ts"
import { card_rank } from "../card.ts"
import { type Cards, scorer } from "../hands/high.ts"
import { positions } from "../hands/masks.ts"
import type { TwoHands } from "../hands/special.ts"
import { madeHand } from "../hands/strength.ts"
import { firstBest } from "./choosers.ts"

// Fast 10: ten cards are arranged as a high pile and a low pile, which are turned card by card.

/** How many cards of a low hand repeat a value, by the category that it has as a high hand. */
const REPEATS = [0, 1, 2, 3, 0, 0, 4, 5, 0]

/** How good five cards are as a low pile, from 0 to 1, by their score as a high hand. */
function lowness(score: number, ls: boolean): number {
  const category = score >> 20
  const top = (score >> 16) & 15
  // when all of them count, they rank as among high hands; but the ace is low, so ten to ace is no straight
  const flaw = !ls ? REPEATS[category] : category === 4 && top === 14 ? 0 : category
  let sum = 0
  if (category === 4 || category === 8) sum = top === 14 ? 47 : 5 * top - 10
  else for (let digits = score & 0xfffff; digits; digits >>= 4) sum += (digits & 15) === 14 ? 1 : digits & 15
  return Math.max(0, 1 - (0.22 * flaw + (sum - 15) / 55))
}

/** The ways to choose the high pile, in an order in which the last choice is the rest of the first, and so on. */
const FIVES = positions(10, 5)
const restOf = (i: number) => FIVES[FIVES.length - 1 - i]

/** Rates each way to make two piles of ten cards. With `ls`, straights and flushes count against the low one. */
function pileRater(cards: Cards, ls: boolean): (i: number) => number {
  const scoreOf = scorer(cards)
  return i => {
    const high = scoreOf(FIVES[i])
    return madeHand(high >> 20, (high >> 16) & 15) + 0.85 * lowness(scoreOf(restOf(i)), ls)
  }
}

/** How good two piles are together. */
export const pilesWorth = ([high, low]: TwoHands, ls: boolean): number => pileRater([...high, ...low], ls)(0)

function pilesOf(cards: Cards, i: number): TwoHands {
  const [high, low] = [FIVES[i], restOf(i)].map(pile => pile.map(place => cards[place]))
  return [sortBy(high, card_rank), sortBy(low, card_rank, true)]
}

const bestPiles = (cards: Cards, ls: boolean) =>
  pilesOf(cards, firstBest([...FIVES.keys()], pileRater(cards, ls)))

/** The ways in which the first cards begin the high pile and as many next ones the low pile. */
const BEGUN = range(0, 5).map(turned =>
  [...FIVES.keys()].filter(i => {
    const starts = (pile: readonly number[], first: number) =>
      pile.slice(0, turned).every((place, k) => place === first + k)
    return starts(FIVES[i], 0) && starts(restOf(i), turned)
  }),
)

/**
 * The best piles that begin with those turned cards, and how much better piles the same ten cards could make;
 * null when that is `most` or more.
 */
export function pilesBegun(
  turned: TwoHands,
  hidden: Cards,
  most: number,
  ls: boolean,
): [TwoHands, number] | null {
  const cards = [...turned[0], ...turned[1], ...hidden]
  const rate = pileRater(cards, ls)
  const ranks = cards.map(card_rank)
  const count = turned[0].length
  const least = Math.max(0, ...ranks.slice(0, count))
  const highest = Math.min(14, ...ranks.slice(count, 2 * count))
  let best = -1
  let top = -1
  for (const i of BEGUN[count]) {
    const high = FIVES[i]
    const low = restOf(i)
    let fits = true
    for (let k = count; k < 5 && fits; k++) fits = ranks[high[k]] >= least && ranks[low[k]] <= highest
    const worth = fits ? rate(i) : -1
    if (worth > top) {
      top = worth
      best = i
    }
  }
  if (best < 0) return null
  let regret = 0
  for (let i = 0; i < FIVES.length; i++) {
    regret = Math.max(regret, rate(i) - top)
    if (regret >= most) return null
  }
  return [pilesOf(cards, best), regret]
}

// a seat is asked for its two piles in a row
let lastSplit: { hand: string; piles: TwoHands } | undefined

/** Ten cards as a high pile and a low pile, each with its weakest card first. */
export function fast10Split(cards: Cards, ls = false): TwoHands {
  const hand = [ls, ...cards].join()
  if (lastSplit?.hand !== hand) lastSplit = { hand, piles: bestPiles(cards, ls) }
  return [lastSplit.piles[0].slice(), lastSplit.piles[1].slice()]
}
