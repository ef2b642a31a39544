import { expect, test } from "vitest"
import { samplePack } from "../fixture.testing.ts"
import { crMerge } from "../packs.ts"
import { CR } from "../store.ts"
import { MatchRound } from "./rules.ts"

crMerge("sample", samplePack())
const set = CR.matches[0]

test.each([
  [1, [4, 2, 1], [1, 0, 2], [0, 2, 1]],
  [42, [0, 4, 2], [2, 1, 0], [0, 2, 1]],
])("seed %d deals its pairs and columns", (seed, dealt, left, right) => {
  expect(new MatchRound(set, 3, seed)).toMatchObject({ items: dealt.map(i => set.pairs[i]), left, right })
})

test("a small set deals what it has, and each pair counts once", () => {
  const round = new MatchRound({ ...set, pairs: set.pairs.slice(0, 2) }, 6, 7)
  const tries = [
    [0, 0, 0, 1],
    [0, 0, 1, 1],
    [1, 0, 0, 0],
    [0, 0, 1, 1],
    [0, 1, 1, 1],
  ] as const
  expect(tries.map(([a, b, c, d]) => round.tryPair(a, b, c, d))).toEqual([
    "ignore",
    "wrong",
    "right",
    "ignore",
    "right",
  ])
  expect(round.done).toBe(true)
})

test.each([
  [3, 1, 0, 3],
  [4, 1, 1, 2],
  [6, 3, 0, 3],
  [6, 8, 0, 2],
  [6, 9, 0, 1],
])("%d pairs, %d misses, %d hints: %d stars", (n, misses, hints, stars) =>
  expect(MatchRound.stars(n, misses, hints, false)).toBe(stars),
)
