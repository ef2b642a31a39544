import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { RkGame } from "./game.ts"
import type { RkJournal } from "./journal.ts"
import type { RkRng } from "./shuffles.ts"

/** The running game. */
export const RK = {
  g: null as RkGame | null,
  journal: null as RkJournal | null,
  rng: null as RkRng | null,
  /** Hides the table while several people share the phone: before a person's turn, and during a computer's. */
  cover: "" as "" | "pass" | "ai",
  /** The seat that the cover names; a computer's stays up for a moment after its turn. */
  coverSeat: 0,
  thinking: false,
  /** The game has finished; its journal is no longer written. */
  ended: false,
  /** The round's sheet is due or open. */
  dlgOpen: false,
  last: null as ReplayEntry | null,
  timers: new Timers(),
}

export const rkSolo = (g: RkGame): boolean => g.humanCount() <= 1

/** The game, while it waits for the person who holds the phone. */
export function rkPersonsGame(): RkGame | null {
  const { g, cover, thinking, dlgOpen } = RK
  return g && !cover && !thinking && !dlgOpen && !g.roundScores && !g.isAi(g.current) ? g : null
}

/** The same, while that person has yet to take a card. */
export function rkDrawingGame(): RkGame | null {
  const g = rkPersonsGame()
  return g && g.drawnCard === null && !g.actedThisTurn ? g : null
}
