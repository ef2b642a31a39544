import type { ReplayEntry } from "../shell/activity.ts"
import type { YzEvent, YzGame, YzSettings } from "./rules.ts"

/** The running game. */
export const YZ = {
  g: null as YzGame | null,
  settings: null as YzSettings | null,
  events: [] as YzEvent[],
  /** The finished game is among the replays. */
  recorded: false,
  /** The number of events at the last save, and the date by which the history knows it. */
  savedAt: 0,
  savedAs: "",
  last: null as ReplayEntry | null,
}
