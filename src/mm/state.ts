import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { MM_DEFAULTS } from "./defaults.ts"
import type { MmGuess } from "./rules.ts"

export type MmConfig = Omit<typeof MM_DEFAULTS, "wins" | "losses">

/** The player's own notes. */
export interface MmPad {
  /** By colour: 0 unknown, 1 in the code, 2 not in it. */
  col: number[]
  /** By position and colour: crossed out. */
  pos: boolean[][]
}

export const mmNewPad = (len: number, colors: number): MmPad => ({
  col: Array(colors).fill(0),
  pos: Array.from({ length: len }, () => Array(colors).fill(false)),
})

/** What every game begins with. */
export const mmBlank = () => ({
  /** Null while no game is on the screen. */
  cfg: null as MmConfig | null,
  secret: [] as number[],
  guesses: [] as MmGuess[],
  /** The guess that is being built. */
  cur: [] as number[],
  over: false,
  won: false,
  startMs: 0,
  /** How long it took, once it is over. */
  secs: 0,
  pad: mmNewPad(0, 0),
  last: null as ReplayEntry | null,
})

export const MM = { ...mmBlank(), timers: new Timers() }
