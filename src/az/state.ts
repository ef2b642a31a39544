import type { LoggedRng } from "../journal/source.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { AzJournal } from "./journal.ts"
import type { AzGame, AzSides } from "./rules.ts"

/** The game before a decision, so that it can be taken back. */
interface Earlier {
  /** A person decided. */
  human: boolean
  g: AzGame
  /** Lengths of the journal's decisions and of its draws. */
  acts: number
  rngLen: number
}

/** The running game. */
export const AZ = {
  g: null as AzGame | null,
  journal: null as AzJournal | null,
  rng: null as LoggedRng | null,
  undo: [] as Earlier[],
  /** The picked tiles. */
  sel: null as [source: number, colour: number] | null,
  /** Where the colours of a divided rest go, as far as chosen. */
  splitPick: {} as AzSides,
  /** Why the last tap was refused: a text key and what fills it. */
  msg: null as [key: string, ...values: unknown[]] | null,
  /** The end has been handled. */
  resultShown: false,
  /** This game's replay is saved. */
  recorded: false,
  last: null as ReplayEntry | null,
  /** The person whose board stands large on a phone: the one asked now, or last. */
  front: 0,
  timers: new Timers(),
}
