import type { ReplayEntry } from "../shell/activity.ts"
import type { YzEvent, YzGame, YzSettings } from "./rules.ts"

/** The running game. */
export const YZ = {
  g: null as YzGame | null,
  settings: null as YzSettings | null,
  events: [] as YzEvent[],
  /** The number of events at the last save, and the date by which the history knows it. */
  savedAt: 0,
  savedAs: "",
  last: null as ReplayEntry | null,
}
