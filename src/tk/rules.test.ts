import { expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import {
  TK_SIDES,
  type TkRow,
  type TkSide,
  tkApply,
  tkBest,
  tkCheckSide,
  tkNewHoles,
  tkNextEmpty,
  tkRoll,
  tkScore,
  tkSideText,
} from "./rules.ts"

test.each<[TkSide, TkRow, boolean]>([
  ["top", [2, 3, 8, 2], true],
  ["top", [2, 3, 4, 2], true],
  ["top", [2, 3, 2, 8], false],
  ["top", [3, 4, 12, null], false],
  ["right", [7, 5, 2], true],
  ["right", [5, 7, 2], false],
  ["bottom", [12, 4, 2, 1], true],
  ["bottom", [7, 2, 4, 1], false],
  ["left", [6, 9, 15], true],
])("%s %j is solved: %s", (side, row, ok) => {
  expect(tkCheckSide(side, row)).toEqual({ ok, complete: !row.includes(null) })
})

test("a die in a wrong equation costs as much as one in the pool", () => {
  const holes = { ...tkNewHoles(), left: [1, 2, 3] }
  expect(tkScore(holes, [2, 5, 7])).toBe(-8)
  expect(tkScore({ ...holes, right: [5, 7, 2] }, [])).toBe(-8)
})

test.each([
  [tkRoll(() => 0), 23, ["2 × 2 = 1 ± 3", "2 − 1 = 1", "1 ÷ 1 = 2 ± 1", "1 + 2 = 3"]],
  [
    [4, 6, 9, 11, 12, 12, 12, 13, 13, 14, 14, 14, 15, 15],
    66,
    ["? × ? = ? ± ?", "15 − 4 = 11", "14 ÷ 14 = 14 ± 13", "6 + 9 = 15"],
  ],
  [[14, 14, 14, 14], -56, ["? × ? = ? ± ?", "? − ? = ?", "? ÷ ? = ? ± ?", "? + ? = ?"]],
])("the best board of %j is the first among its equals", (pool, score, sides) => {
  const best = tkBest(pool)
  expect(best.score).toBe(score)
  expect(TK_SIDES.map(side => tkSideText(side, best.holes[side]))).toEqual(sides)
})

test("the best board can be laid with the rolled dice, and scores what it promises", () => {
  for (let seed = 1; seed <= 30; seed++) {
    const board = { holes: tkNewHoles(), pool: tkRoll(seeded(seed).next) }
    const best = tkBest(board.pool)
    for (const s of best.sides)
      for (const [i, v] of best.holes[s].entries())
        expect(tkApply(board, { t: "p", s, i, v: v!, old: null })).toBe(true)
    expect(tkScore(board.holes, board.pool)).toBe(best.score)
  }
})

test("the selection goes round its side, then clockwise, and ends on a full board", () => {
  const full = { top: [1, 1, 1, 1], right: [1, 1, 1], bottom: [1, 1, 1, 1], left: [1, 1, 1] }
  const holes = { ...full, top: [null, 1, 1, null], bottom: [1, null, 1, 1] }
  expect(tkNextEmpty(holes, { side: "top", idx: 1 })).toEqual({ side: "top", idx: 3 })
  expect(tkNextEmpty(holes, { side: "bottom", idx: 3 })).toEqual({ side: "bottom", idx: 1 })
  expect(tkNextEmpty(holes, { side: "left", idx: 0 })).toEqual({ side: "top", idx: 0 })
  expect(tkNextEmpty(full, { side: "left", idx: 0 })).toBeNull()
})
