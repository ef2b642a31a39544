import type { Level } from "../table/seats.ts"

export const NT_SCORINGS = ["official", "simple"] as const
export type NtScoring = (typeof NT_SCORINGS)[number]

/** One finished game, as the statistics keep it. */
export interface NtRecord {
  ts: string
  players: number
  humans: number
  /** The computers' level, or "-". */
  diff: string
  scoring: string
  rounds: number
  results: { name: string; human: boolean; total: number }[]
  winner: string
  humanWon: boolean
  bestPile: number
}

export const NT_DEFAULTS = {
  players: 4,
  humans: 1,
  diff: "normal" satisfies Level as Level,
  rounds: 4,
  scoring: "official" satisfies NtScoring as NtScoring,
  log: true,
  /** Oldest first. */
  games: [] as NtRecord[],
}

declare module "../shell/settings.ts" {
  interface Settings {
    nt: typeof NT_DEFAULTS
  }
}
