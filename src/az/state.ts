import type { LoggedRng } from "../journal/source.ts"
import type { AzJournal } from "./journal.ts"
import type { AzGame } from "./rules.ts"

/** The running game. */
export const AZ = {
  g: null as AzGame | null,
  journal: null as AzJournal | null,
  rng: null as LoggedRng | null,
  ended: false,
}
