import { between, eachOf, isRecord } from "../kit/records.ts"
import { SD_DIFFS, SD_SIZES } from "./defaults.ts"
import type { SdLevel } from "./levels.ts"
import { type SdGrid, sdConflicts, sdSolved } from "./rules.ts"

export interface SdGame extends Omit<SdLevel, "clues"> {
  random: boolean
  /** The colours on the board, the given ones too. */
  grid: SdGrid
  /** For each square, the set of its noted colours. */
  notes: number[]
  mistakes: number
  hints: number
  moves: number
}

const isCount = between(0, Number.MAX_SAFE_INTEGER)

function isGame(value: unknown): value is SdGame {
  const g = value as SdGame
  if (!isRecord(value) || !SD_SIZES.includes(g.size) || !SD_DIFFS.includes(g.diff)) return false
  const squares = (least: number, most: number) => eachOf(between(least, most), g.size ** 2)
  return (
    [g.level, g.mistakes, g.hints, g.moves ?? 1].every(isCount) &&
    [g.puzzle, g.grid].every(squares(0, g.size)) &&
    squares(1, g.size)(g.solution) &&
    squares(0, (1 << g.size) - 1)(g.notes) &&
    g.puzzle.every((given, i) => !given || (given === g.solution[i] && given === g.grid[i])) &&
    !sdConflicts(g.solution, g.size).size &&
    !sdSolved(g.grid, g.solution)
  )
}

/** A copy of the saved game and its play time; null when it is none that can be played to its end. */
export function sdCheckedSave(saved: unknown): { g: SdGame; acc: number } | null {
  if (!isRecord(saved) || !isGame(saved.g) || !isCount(saved.acc)) return null
  return { g: { ...structuredClone(saved.g), moves: saved.g.moves || 1 }, acc: saved.acc as number }
}
