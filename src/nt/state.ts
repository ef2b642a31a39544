import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { Level } from "../table/seats.ts"
import type { NtScoring } from "./defaults.ts"
import type { NtGame } from "./rules.ts"

/** A game as it is stored: what was dealt and what was done. */
export interface NtJournal {
  players: { name: string; ai: boolean; diff: Level }[]
  rounds: number
  scoring: NtScoring
  /** For each round dealt: its cards, and "t" for every take and "p" for every pass. */
  rd: { order: number[]; moves: string }[]
  /** The most tokens that a person took with one card. */
  bestPile?: number
}

/** The running game. */
export const NT = {
  g: null as NtGame | null,
  journal: null as NtJournal | null,
  timers: new Timers(),
  log: [] as string[],
  last: null as ReplayEntry | null,
  ended: false,
}

export const ntLater = (work: () => void, ms: number): (() => void) => NT.timers.later(ms, work)

export const ntHumanTurn = (): boolean => !!NT.g && !NT.g.roundOver && !NT.g.current().isAi
