/** A level is its three numbers. The order of the draws below is therefore a format: never tidy it. */
import { seeded, shuffle } from "../kit/random.ts"
import { SD_DIFFS, type SdDiff, type SdSize } from "./defaults.ts"
import { type SdGrid, sdBit, sdColoursOf, sdCount, sdSingles, sdUnits } from "./rules.ts"

/** How many squares are given, if the level can spare all others. */
export const SD_CLUES: Record<SdSize, Record<SdDiff, number>> = {
  4: { easy: 11, medium: 9, hard: 6 },
  6: { easy: 24, medium: 18, hard: 12 },
  9: { easy: 42, medium: 34, hard: 24 },
}

export interface SdLevel {
  size: SdSize
  diff: SdDiff
  level: number
  puzzle: SdGrid
  solution: SdGrid
  clues: number
}

type Source = () => number

export const sdRng = (seed: number): Source => seeded(seed).next

export const sdSeed = (size: SdSize, diff: SdDiff, level: number): number =>
  (Math.imul(level + 1, 0x9e3779b1) ^ Math.imul(size * 31 + SD_DIFFS.indexOf(diff) + 1, 0x9e37)) >>> 0

export const sdShuffle = <T>(list: T[], rng: Source): T[] => shuffle(list, { next: rng })

export function sdFullGrid(n: SdSize, rng: Source): SdGrid {
  const { peers } = sdUnits(n)
  const grid: SdGrid = Array(n * n).fill(0)
  function fillFrom(i: number): boolean {
    if (i === grid.length) return true
    const free = peers[i].reduce((mask, other) => mask & ~sdBit(grid[other]), (1 << n) - 1)
    for (const colour of sdShuffle(sdColoursOf(free), rng)) {
      grid[i] = colour
      if (fillFrom(i + 1)) return true
    }
    grid[i] = 0
    return false
  }
  fillFrom(0)
  return grid
}

export function sdMake(size: SdSize, diff: SdDiff, level: number): SdLevel {
  const rng = sdRng(sdSeed(size, diff, level))
  const solution = sdFullGrid(size, rng)
  const puzzle = [...solution]
  let clues = puzzle.length
  for (const i of sdShuffle([...puzzle.keys()], rng)) {
    if (clues <= SD_CLUES[size][diff]) break
    puzzle[i] = 0
    if (sdCount(puzzle, size, 2).count === 1 && (diff === "hard" || sdSingles(puzzle, size).solved)) clues--
    else puzzle[i] = solution[i]
  }
  return { size, diff, level, puzzle, solution, clues }
}
