import { isRecord, own } from "../kit/records.ts"
import { readStored, writeStored } from "../kit/stored.ts"
import type { WordLanguage } from "../shell/content.ts"

export const LU_STATS_KEY = "pn_lu_stats"

const keyOf = (course: string, lang: WordLanguage) => `${course}|${lang}`

const figure = (value: unknown): number => (Number.isFinite(value) ? (value as number) : 0)

/** The finished runs of every course and language. */
export function luStats(): Record<string, unknown> {
  const stored = readStored(LU_STATS_KEY)
  return isRecord(stored) ? stored : {}
}

/** The most stars of a finished run, or nothing before the first one. */
export function bestOf(course: string, lang: WordLanguage): number | undefined {
  const record = own(luStats(), keyOf(course, lang))
  return isRecord(record) ? figure(record.best) : undefined
}

export function luBook(course: string, lang: WordLanguage, stars: number): void {
  const stats = luStats()
  const key = keyOf(course, lang)
  const before = own(stats, key)
  const { best, runs } = isRecord(before) ? before : { best: 0, runs: 0 }
  writeStored(LU_STATS_KEY, {
    ...stats,
    [key]: { best: Math.max(figure(best), stars), runs: figure(runs) + 1 },
  })
}
