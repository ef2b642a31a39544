import { between, eachOf, isRecord, isText } from "../kit/records.ts"
import { readStored, writeStored } from "../kit/stored.ts"
import { TK_MODES, type TkMode } from "./defaults.ts"
import { TK_FACES, TK_HIGHEST, TK_HOLES, TK_SIDES, type TkBoard } from "./rules.ts"

export const TK_HOF_KEY = "pn_tk_hof"
const PLACES = 10

export interface TkResult extends TkBoard {
  score: number
  /** Whole seconds; null without a clock. */
  time: number | null
  date: string
}

const isDie = between(1, TK_HIGHEST)

function isResult(value: unknown): value is TkResult {
  if (!isRecord(value)) return false
  const { score, time, date, holes, pool } = value
  return (
    between(-999, 999)(score) &&
    (time === null || between(0, 1e9)(time)) &&
    isText(date) &&
    isRecord(holes) &&
    TK_SIDES.every(side => eachOf(die => die === null || isDie(die), TK_HOLES[side])(holes[side])) &&
    eachOf(isDie)(pool) &&
    (pool as number[]).length <= TK_FACES.length
  )
}

const best = (results: TkResult[]) => results.sort((a, b) => b.score - a.score).slice(0, PLACES)

/** The best results of each mode; what is of a wrong shape is left out. */
export function tkHofLoad(): Record<TkMode, TkResult[]> {
  const stored = readStored(TK_HOF_KEY)
  const results = (mode: TkMode) => {
    const list = isRecord(stored) && stored[mode]
    return Array.isArray(list) ? best(list.filter(isResult)) : []
  }
  return Object.fromEntries(TK_MODES.map(mode => [mode, results(mode)])) as Record<TkMode, TkResult[]>
}

/** Enters a result after its equals and gives its place, or 0 when it isn't among the best. */
export function tkHofRecord(mode: TkMode, result: TkResult): number {
  const hall = tkHofLoad()
  hall[mode] = best([...hall[mode], result])
  writeStored(TK_HOF_KEY, hall)
  return hall[mode].indexOf(result) + 1
}
