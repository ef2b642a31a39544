import { expect, test } from "vitest"
import { SD_DIFFS, SD_SIZES } from "./defaults.ts"
import { SD_CLUES, sdMake } from "./levels.ts"
import { sdConflicts, sdCount, sdHint, sdSingles, sdUnitKind, sdUnits } from "./rules.ts"
import { sdCheckedSave } from "./saved.ts"

const grid = (digits: string) => [...digits.replaceAll(" ", "")].map(Number)
const SOLUTION = grid("1234 3412 2143 4321")

test("boxes are numbered across, after rows and columns", () => {
  expect(sdUnits(6).units.slice(13, 15)).toEqual([
    [3, 4, 5, 9, 10, 11],
    [12, 13, 14, 18, 19, 20],
  ])
  expect([3, 4, 7, 8].map(unit => sdUnitKind(4, unit))).toEqual(["row", "col", "col", "box"])
})

test.each([
  [4, "easy", 1, "1320020324013140"],
  [6, "medium", 12, "000362600010200400304120002001146035"],
  [9, "medium", 99999, "041003000930000072068190500002305400050000020407620300600030780000706230000284000"],
  [9, "hard", 1, "900060005000000123403020000005000087090650000700000000300500006500090400000102500"],
] as const)("%i %s level %i is the same for ever", (size, diff, level, puzzle) => {
  expect(sdMake(size, diff, level).puzzle.join("")).toBe(puzzle)
})

test("every level has one solution, and singles solve all but the hard ones", () => {
  for (const size of SD_SIZES)
    for (const diff of SD_DIFFS)
      for (const level of [1, 2, 99999]) {
        const { puzzle, solution, clues } = sdMake(size, diff, level)
        expect(sdConflicts(solution, size).size).toBe(0)
        expect(sdCount(puzzle, size, 2)).toEqual({ count: 1, first: solution })
        expect(puzzle.filter(Boolean)).toHaveLength(clues)
        expect(clues).toBeGreaterThanOrEqual(SD_CLUES[size][diff])
        if (diff !== "hard") expect(sdSingles(puzzle, size).grid).toEqual(solution)
      }
})

test("solutions are counted up to the limit", () => {
  expect([2, 1000].map(limit => sdCount(Array(16).fill(0), 4, limit).count)).toEqual([2, 288])
  expect(sdCount(grid("1230 0004 0000 0000"), 4, 2)).toEqual({ count: 0, first: null })
})

test("only colours that share a unit are repeated", () => {
  expect([...sdConflicts(grid("1001 0200 0000 0020"), 4)]).toEqual([0, 3])
})

test.each([
  ["0234 3412 2143 4322", { type: "wrong", cell: 15, val: 1 }],
  ["1234 3412 2103 4321", { type: "single", cell: 10, val: 4, kind: "naked" }],
  ["0000 0010 0100 0000", { type: "single", cell: 0, val: 1, kind: "hidden", unit: 0 }],
  ["0000 0000 0000 0001", { type: "guess", cell: 3, val: 4 }],
  ["1234 3412 2143 4321", null],
])("the hint for %s", (board, hint) => {
  expect(sdHint(grid(board), SOLUTION, 4)).toEqual(hint)
})

test("a saved game that can't be played to its end counts as none", () => {
  const { puzzle, solution } = sdMake(4, "easy", 1)
  const g = {
    size: 4,
    diff: "easy",
    level: 1,
    puzzle,
    solution,
    grid: puzzle,
    notes: Array(16).fill(0),
    mistakes: 0,
    hints: 0,
  }
  expect(sdCheckedSave({ acc: 7, g })).toEqual({ acc: 7, g: { ...g, moves: 1 } })
  const fullButWrong = puzzle.map(given => given || 1)
  expect(sdCheckedSave({ acc: 7, g: { ...g, grid: fullButWrong } })).not.toBeNull()
  expect(sdCheckedSave({ acc: "7", g })).toBeNull()
  const faults = [
    { size: 9 },
    { level: "<b>" },
    { notes: [] },
    { grid: solution },
    { grid: g.notes },
    { puzzle: g.notes, solution: Array(16).fill(1) },
  ]
  for (const fault of faults) expect(sdCheckedSave({ acc: 7, g: { ...g, ...fault } })).toBeNull()
})
