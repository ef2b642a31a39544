import { expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { analyseMoves, bestGrid, buildDeck, type MemorySpec, starsFor } from "./rules.ts"

const spec: MemorySpec = { mode: "pic", lang: "sv", theme: "*", pairs: 4, numMax: 10, numSet: "dots" }
const keys = ["cat", "dog", "sun", "hat", "car"]

test.each([
  ["pictures", {}, ["pic", "pic"], ["sv", "sv"]],
  ["a picture and its word", { mode: "picword", lang: "both" }, ["pic", "word"], ["sv+ru", "sv+ru"]],
  ["the Swedish and the Russian word", { mode: "word", lang: "both" }, ["word", "word"], ["ru", "sv"]],
  ["a number and its dots", { mode: "num" }, ["digit", "dots"], ["sv", "sv"]],
  ["a number twice", { mode: "num", numSet: "one" }, ["digit", "digit"], ["sv", "sv"]],
] as const)("a pair is %s", (_, change, kinds, langs) => {
  const deck = buildDeck({ ...spec, ...change }, keys, seeded(3))
  expect(deck).toHaveLength(8)
  for (let pair = 0; pair < 4; pair++) {
    const both = deck.filter(card => card.pair === pair)
    expect(both.map(card => card.kind).sort()).toEqual([...kinds].sort())
    expect(both.map(card => card.langs.join("+")).sort()).toEqual(langs)
    expect(both[0].key).toBe(both[1].key)
  }
  expect(new Set(deck.map(card => card.key)).size).toBe(4)
})

test("more pairs than cards or numbers give as many as there are", () => {
  expect(buildDeck({ ...spec, pairs: 12 }, keys)).toHaveLength(10)
  const numbers = buildDeck({ ...spec, mode: "num", pairs: 8, numMax: 5 }, []).map(({ num }) => num)
  expect(numbers.sort()).toEqual([1, 1, 2, 2, 3, 3, 4, 4, 5, 5])
})

test("tries are judged by what had been seen", () => {
  const deck = [0, 1, 2, 0, 1, 2].map(pair => ({ pair }))
  const kinds = (moves: number[]) => analyseMoves(deck, moves).map(one => one.kind)
  expect(kinds([0, 1, 3, 0, 4, 1, 2, 5])).toEqual(["explore", "memory", "memory", "lucky"])
  expect(kinds([0, 1, 2, 4, 5])).toEqual(["explore", "explore"])
  expect(kinds([0, 1, 3, 2])).toEqual(["explore", "tip"])
  expect(kinds([0, 1, 2, 4, 5, 0])).toEqual(["explore", "explore", "tip"])
  expect(kinds([0, 1, 1, 0, 0, 2])).toEqual(["explore", "again", "explore"])
})

test("stars go by the number of tries", () => {
  expect([7, 8, 12, 13].map(tries => starsFor(tries, 6))).toEqual([3, 2, 2, 1])
})

test("the cards fill the board", () => {
  expect(bestGrid(8, 360, 560, 9)).toEqual({ cols: 3, rows: 3, w: 108, h: 135 })
  expect(bestGrid(8, 1000, 600, 15)).toMatchObject({ cols: 4, rows: 2, w: 222 })
})
