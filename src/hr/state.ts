import type { GameJournal } from "../journal/journal.ts"
import type { LoggedRng } from "../journal/source.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { Level } from "../table/seats.ts"
import { type HrGame, hrRng } from "./rules.ts"
import type { HrAct, HrFlow } from "./steps.ts"

export interface HrSeries {
  len: number
  /** Counts past `len` while the championship is tied. */
  game: number
  totals: number[]
}

export interface HrSettings {
  n: number
  apprentice: boolean
  difficulties: Level[]
  /** Null when the game drew the First Player. */
  first: number | null
}

export type HrJournal = GameJournal<HrSettings, HrAct> & { series?: HrSeries | null }

/** The running game. */
export const HR = {
  g: null as HrGame | null,
  flow: null as HrFlow | null,
  journal: null as HrJournal | null,
  rng: null as LoggedRng | null,
  aiRng: hrRng,
  /** Places in the person's hand, in the order selected. */
  sel: [] as number[],
  mode: "busy" as "busy" | "bets" | "pick" | "ai" | "human" | "race" | "over",
  timers: new Timers(),
  /** Where the pawns are shown while they hop; the engine is already done by then. */
  disp: null as [pos: number[], podium: number[]] | null,
  feed: [] as string[],
  series: null as HrSeries | null,
  ended: false,
  last: null as ReplayEntry | null,
  /** Why the last card was not selected. */
  blocked: "",
  howlLogged: false,
}

export const hrLater = (work: () => void, ms: number): (() => void) => HR.timers.later(ms, work)
