import { describe, expect, it } from "vitest"
import { range } from "../../kit/lists.ts"
import { PkRng } from "../../kit/rng.ts"
import { combos, maxOf, minOf, sortBy } from "../../kit/tuples.ts"
import { ALL_CARDS, card_rank, card_suit } from "../card.ts"
import { cardsOf } from "../codes.ts"
import { bestAtmost, bestExact, type Cards, evaluate, evaluateCanadian, evaluateShort } from "./high.ts"
import { badugiValue, type LowMode, low8Of, lowballKey, lowOf, lowValueNeg } from "./low.ts"
import { cowpieBestSplit, hutchison } from "./special.ts"
import { heurStrength } from "./strength.ts"
import { handValue, lowValue, type Rule } from "./value.ts"
import { evaluateWild } from "./wild.ts"

const hands = (count: number, size: number, deck = ALL_CARDS) => {
  const rng = new PkRng(size)
  return range(0, count).map(() => rng.sample(deck, size))
}
/** Few ranks and suits, so that the rare hands come up. */
const CROWDED = ALL_CARDS.filter(card => lowOf(card) <= 6)
const TWO_SUITS = ALL_CARDS.filter(card => card_suit(card) % 3 === 0)
const SHORT = ALL_CARDS.filter(card => card_rank(card) >= 6)

/** Five ranks as one ranks them at a table: by groups, then by straight and flush. */
function plainly(ranks: number[], flush: boolean, wheel = ""): number[] {
  const count = (rank: number) => ranks.filter(other => other === rank).length
  const groups = sortBy([...new Set(ranks)], rank => [count(rank), rank], true)
  const shape = groups.map(count).join("")
  if (shape !== "11111") return [{ 2111: 1, 221: 2, 311: 3, 32: 6, 41: 7, 5: 9 }[shape]!, ...groups]
  const top = groups.join() === wheel ? groups[1] : groups[0] - groups[4] === 4 ? groups[0] : 0
  return top ? [flush ? 8 : 4, top] : [flush ? 5 : 0, ...groups]
}
const oneSuit = (cards: Cards) => new Set(cards.map(card_suit)).size <= 1
const high5 = (five: Cards) => plainly(five.map(card_rank), oneSuit(five), "14,5,4,3,2")
function short5(five: Cards) {
  const [category, ...ranks] = plainly(five.map(card_rank), oneSuit(five), "14,9,8,7,6")
  return [category === 5 || category === 6 ? 11 - category : category, ...ranks]
}
function low5(five: Cards, ls: boolean): number[][] {
  const ranks = sortBy(five.map(lowOf), undefined, true)
  const sound = ranks[0] <= 8 && new Set(ranks).size === 5 && !(ls && plainly(ranks, oneSuit(five))[0])
  return sound ? [ranks] : []
}
const mixed = (own: Cards, board: Cards, ks: number[]) =>
  ks.flatMap(k => combos(own, k).flatMap(mine => combos(board, 5 - k).map(shared => [...mine, ...shared])))
const lowest = (fives: Cards[], ls: boolean) => {
  const lows = fives.flatMap(five => low5(five, ls))
  return lows.length ? minOf(lows) : null
}

describe("against a plain ranking of every five cards", () => {
  it("high hands", () => {
    for (const cards of [...hands(1000, 7), ...hands(600, 7, CROWDED), ...hands(30, 10, TWO_SUITS)])
      expect(evaluate(cards)).toEqual(maxOf(combos(cards, 5).map(high5)))
    for (const cards of hands(600, 7, SHORT))
      expect(evaluateShort(cards)).toEqual(maxOf(combos(cards, 5).map(short5)))
  })

  it("hands of own cards and the board, high and low", () => {
    for (const [i, cards] of [...hands(100, 9), ...hands(100, 9, CROWDED)].entries()) {
      const [own, board, ls] = [cards.slice(0, 4), cards.slice(4), i % 2 === 0]
      expect(bestExact(own, board)).toEqual(maxOf(mixed(own, board, [2]).map(high5)))
      expect(bestAtmost(own, board)).toEqual(maxOf(mixed(own, board, [0, 1, 2]).map(high5)))
      expect(lowValue("exact2", own, [], board, ls)).toEqual(lowest(mixed(own, board, [2]), ls))
      expect(lowValue("atmost2", own, [], board, ls)).toEqual(lowest(mixed(own, board, [0, 1, 2]), ls))
    }
  })

  it("lows of eight or better", () => {
    const lowCards = TWO_SUITS.filter(card => lowOf(card) <= 9)
    for (const [i, cards] of [...hands(500, 7), ...hands(500, 7, lowCards)].entries())
      expect(low8Of(cards, i % 2 === 0)).toEqual(lowest(combos(cards, 5), i % 2 === 0))
  })

  it("wild cards, tried as every rank", () => {
    const tried = (ranks: number[], flush: boolean): number[] =>
      ranks.length === 5
        ? plainly(ranks, flush, "14,5,4,3,2")
        : maxOf(range(2, 15).map(rank => tried([...ranks, rank], flush)))
    for (const [i, cards] of [
      ...hands(150, 6),
      ...hands(100, 6, TWO_SUITS),
      ...hands(50, 6, CROWDED),
    ].entries()) {
      const wild = new Set(cards.slice(0, i % 5 ? 1 : 2))
      const naturals = combos(cards, 5).map(five => five.filter(card => !wild.has(card)))
      expect(evaluateWild(cards, wild)).toEqual(
        maxOf(naturals.map(own => tried(own.map(card_rank), oneSuit(own)))),
      )
    }
  })
})

it.each([
  [evaluate, "", [0]],
  [evaluate, "As Ah Ad Ac", [7, 14, 0]],
  [evaluate, "9s 2h", [0, 9, 2]],
  [evaluate, "5s 6s 7s 8s", [0, 8, 7, 6, 5]],
  [evaluateCanadian, "Kh 9h 5h 2h 9s", [18, 13, 9, 5, 2, 9]],
  [evaluateCanadian, "Ah 2s 3d 4c Ks", [15, 4]],
  [evaluateCanadian, "Ah 2s 3d 7c Ks", [0, 14, 13, 7, 3, 2]],
  [evaluateCanadian, "Kh Ks 5h 5d 9s", [20, 13, 5, 9]],
  [badugiValue, "9h 4h Kh 7h", [1, [-4]]],
  [badugiValue, "As 2h 2d 3h 4c", [4, [-4, -3, -2, -1]]],
  [hutchison, "As Ah 2s 3h", ["points", 45]],
  [hutchison, "Ks Kh Qd Qc", ["high", null]],
  [hutchison, "As Ah Ad 9c", ["points", 4]],
] as [(cards: Cards) => unknown, string, unknown][])("%o of %s", (ranked, codes, value) => {
  expect(ranked(cardsOf(codes))).toEqual(value)
})

it.each([
  ["2s", "", [1, 14]],
  ["2s 2h", "9d", [3, 9]],
  ["2s 2h 2d 2c", "9d", [9, 9]],
  ["2s", "Kh 9h 7h 4h 3h", [5, 14, 13, 9, 7, 4]],
])("wild %s with %s", (wild, natural, value) => {
  expect(evaluateWild(cardsOf(`${wild} ${natural}`), new Set(cardsOf(wild)))).toEqual(value)
})

it.each([
  ["a5", "As 2s 3s 4s 5s", [0, [5, 4, 3, 2, 1]]],
  ["a6", "As 2h 3s 4s 5s", [4, [5, 4, 3, 2, 1]]],
  ["27", "As 2h 3s 4s 5s", [0, [14, 5, 4, 3, 2]]],
  ["27", "7s 2s 3s 4s 5s", [5, [7, 5, 4, 3, 2]]],
  ["a5", "Ks Kh 3s 2s As", [1, [13, 3, 2, 1]]],
  ["ml", "Ks Kh 5s 3s 2s", [0, [5, 3, 2, 0, 0]]],
  ["a5", "3s 3h 3d 9s 9h", [4, [3, 9]]],
  ["a6", "3s 3h 3d 3c 9h", [7, [3, 9]]],
  ["a6", "As 2h 3s 4s 5s 5h 9d", [0, [9, 4, 3, 2, 1]]],
] as [LowMode, string, unknown][])("lowball %s of %s", (mode, codes, key) => {
  const cards = cardsOf(codes)
  expect(lowballKey(cards, mode)).toEqual(key)
  expect(handValue(`low_${mode}`, cards, [], [], null, false)).toEqual(lowValueNeg(cards, mode))
})

it.each([
  ["buffalo", "As Ah Ad Ac", "2s 5h 9d", "", [3, 14, 9, 5]],
  ["buffalo", "As Ah Ad", "2s 5h 9d", "", [3, 14, 9, 5]],
  ["exact2", "Ks Kh Kd 9c", "", "4d Qs", [1, 13, 12, 4]],
  ["atmost2", "Ks Kh Kd", "", "", [1, 13]],
  ["2or5", "2h 5h 9h Jh Kh", "", "As Ad 3c", [5, 13, 11, 9, 5, 2]],
  ["short_exact2", "As 6h Kd Kc", "", "7s 8d 9c", [4, 9]],
  ["low_a5", "As 2h 3s 4s 5s", "", "", [-4, [-5, -4, -3, -2, -1]]],
] as [Rule, string, string, string, unknown][])("the rule %s", (rule, hole, up, board, value) => {
  expect(handValue(rule, cardsOf(hole), cardsOf(up), cardsOf(board), null, true)).toEqual(value)
})

it("Cowpie keeps the pair and the best side cards in the five", () => {
  expect(cowpieBestSplit(cardsOf("2s 9h 9d Kc Js 4d 7h"))).toEqual([
    cardsOf("9h 9d Kc Js 7h"),
    cardsOf("2s 4d"),
  ])
})

it.each([
  ["As Ah", "", 5, 0.95],
  ["As Ks", "", 5, 0.6],
  ["7s 2h", "", 5, 0.2417],
  ["Ah 2h", "7h Jh 9c", 2, 0.41],
  ["Ah 2h", "7h Jh 9h", 2, 0.9],
  // what lies on the board counts for nobody
  ["8h 3d", "2s 2c Kh 9d 5s", 0, 0.17],
  ["9h 9d", "2s 2c Kh Td 5s", 0, 0.5167],
  ["8h 3d", "Ts Jc Qh Kd As", 0, 0.5],
  ["Ah 3d", "7c 8c 9c Kc", 1, 0.28],
])("the strength of %s on %s", (own, board, more, strength) => {
  expect(heurStrength(cardsOf(own), cardsOf(board), more)).toBeCloseTo(strength, 3)
})
