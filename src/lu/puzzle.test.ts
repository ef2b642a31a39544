import { expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { LuPuzzle } from "./puzzle.ts"

const POOL = [..."ABCDEFGHIJ"]

const letters = (tiles: { l: string }[]) =>
  tiles
    .map(({ l }) => l)
    .sort()
    .join("")

/** Picks the first free tile with each letter. */
function play(puzzle: LuPuzzle, picks: string): string[] {
  return [...picks].map(letter => puzzle.pick(puzzle.tray.findIndex(({ l, used }) => l === letter && !used)))
}

test("the tray holds the word's letters, doubled ones twice, among decoys that the word hasn't got", () => {
  const { tray } = new LuPuzzle("ADDA", "sv", 3, POOL, seeded(1))
  expect(letters(tray.filter(tile => !tile.d))).toBe("AADD")
  const decoys = tray.filter(tile => tile.d)
  expect(new Set(decoys.map(({ l }) => l)).size).toBe(3)
  expect(letters(decoys)).toMatch(/^[BCE-J]+$/)
  expect(tray.map(tile => tile.d)).not.toEqual([false, false, false, false, true, true, true])
  expect(new LuPuzzle("ABCDEF", "sv", 6, POOL).tray).toHaveLength(10)
})

test("either tile of a doubled letter is right, and a used or missing one is nothing", () => {
  const puzzle = new LuPuzzle("ADDA", "sv", 0, POOL, seeded(2))
  const [first, second] = [0, 1, 2, 3].filter(i => puzzle.tray[i].l === "A")
  expect(puzzle.pick(second)).toBe("right")
  expect([puzzle.pick(second), puzzle.pick(99)]).toEqual(["nothing", "nothing"])
  expect(play(puzzle, "DD")).toEqual(["right", "right"])
  expect([puzzle.next(), puzzle.hintIndex()]).toEqual(["A", first])
  expect(puzzle.pick(first)).toBe("done")
  expect([puzzle.next(), puzzle.hintIndex(), puzzle.pick(first)]).toEqual(["", -1, "nothing"])
  expect([puzzle.mistakes, puzzle.stars()]).toEqual([0, 3])
})

test.each([
  ["without a wrong pick", "ABC", 3],
  ["after two wrong picks", "BCABC", 2],
  ["after three wrong picks", "BCACBC", 1],
])("stars of a word %s", (_, picks, stars) => {
  const puzzle = new LuPuzzle("ABC", "en", 0, POOL)
  play(puzzle, picks)
  expect([puzzle.done, puzzle.stars()]).toEqual([true, stars])
})

test("being shown leaves one star, whatever else was right", () => {
  const puzzle = new LuPuzzle("AB", "en", 0, POOL)
  puzzle.hints++
  play(puzzle, "AB")
  expect(puzzle.stars()).toBe(1)
})

test("a letter taken back is free again, and wrong picks stay counted", () => {
  const puzzle = new LuPuzzle("ABC", "en", 0, POOL)
  expect(puzzle.undo()).toBe(false)
  play(puzzle, "CAB")
  const last = puzzle.picked[1]
  expect(puzzle.undo()).toBe(true)
  expect([puzzle.pos, puzzle.tray[last].used, puzzle.next()]).toEqual([1, false, "B"])
  play(puzzle, "BC")
  expect([puzzle.done, puzzle.mistakes, puzzle.stars()]).toEqual([true, 1, 2])
})

test("only a right pick ends a row of wrong ones", () => {
  const puzzle = new LuPuzzle("ABC", "en", 0, POOL)
  const streaks = [..."BCACB"].map(pick => {
    play(puzzle, pick)
    return puzzle.streak
  })
  expect(streaks).toEqual([1, 2, 0, 1, 0])
})
