import { expect, test } from "vitest"
import { samplePack } from "../fixture.testing.ts"
import { crMerge } from "../packs.ts"
import { crMazeBars, crMazeDims, crMazeLayout } from "./layout.ts"
import { crThemeOk, extend, MazePuzzle, type Square } from "./rules.ts"

crMerge("sample", samplePack())
crMerge("more", {
  stories: { calm: { hero: "cat", goal: "milk", decoys: [] }, lost: { hero: "fox", goal: "milk" } },
})
const p = new MazePuzzle("easy", "walk", 1)

test("a seed gives the maze that saved games count on", () => {
  expect(p.maze.cells.map(row => row.join(" "))).toEqual([
    "2 12 6 10 10 8 6 8 4",
    "4 5 5 6 8 6 15 14 13",
    "3 15 11 15 12 5 1 5 1",
    "6 15 12 1 7 11 8 3 8",
    "5 5 3 8 7 14 10 10 8",
    "5 7 10 12 1 5 4 4 4",
    "1 3 8 3 8 3 11 11 9",
  ])
  expect([p.start, p.goal, p.solution.length]).toEqual([[8, 5], [0, 6], 18])
  expect([...p.decoys.keys()].map(key => p.maze.square(key))).toEqual([
    [6, 5],
    [8, 3],
    [4, 6],
  ])
})

test("the story changes nothing of the maze; a surprise is one that can be played", () => {
  const calm = new MazePuzzle("easy", "calm", 1)
  expect([calm.solution, calm.decoys.size]).toEqual([p.solution, 0])
  const drawn = new Set(Array.from({ length: 30 }, (_, seed) => new MazePuzzle("hard", "*", seed).themeKey))
  expect([[...drawn].sort(), crThemeOk("lost")]).toEqual([["calm", "walk"], false])
})

test("a line keeps to the corridors, steps back, and counts every step astray", () => {
  const path: Square[] = [p.start]
  const steps: Square[] = [
    [7, 5],
    [8, 6],
    [7, 6],
    [7, 5],
    [7, 6],
    [7, 5],
    [0, 0],
  ]
  expect(steps.map(c => extend(p, path, c))).toEqual([false, false, false, true, false, true, false])
  expect(path).toEqual([
    [8, 5],
    [8, 6],
    [7, 6],
    [7, 5],
  ])
  expect([p.hintFor(path), p.hintFor(path.slice(0, 3))]).toEqual([
    p.solution.slice(0, 6),
    p.solution.slice(2, 8),
  ])
  expect([path, [...p.solution].reverse()].map(line => p.isSolved(line))).toEqual([false, true])
  expect([2, 3, 10, 11].map(wrong => p.starsFor(wrong, false))).toEqual([3, 2, 2, 1])
})

test.each([
  ["easy", 352, 500, [7, 9]],
  ["easy", 1000, 600, [10, 6]],
  ["hard", 352, 500, [15, 21]],
  ["easy", 900, 700, null],
])("the %s maze on %d × %d", (diff, w, h, dims) => expect(crMazeDims(diff, w, h)).toEqual(dims))

test("zoomed into a corner, the maze leaves no gap and the thumbs stand at their ends", () => {
  const L = crMazeLayout(368, 400, p, { z: 2, cx: 1, cy: 0 })
  const { h, v } = crMazeBars(368, 400, p, L)
  expect([L.ox + 9 * L.cell, L.oy]).toEqual([4 + L.aw, 58])
  expect([h!.t0 + h!.tl, v!.t0]).toEqual([4 + L.aw, 58])
  expect(crMazeBars(368, 400, p, crMazeLayout(368, 400, p))).toEqual({})
})
