import { Timers } from "../kit/timers.ts"
import type { SdHint } from "./rules.ts"
import type { SdGame } from "./saved.ts"

/** What every game begins with. */
export const sdBlank = () => ({
  /** The selected square, or -1. */
  sel: -1,
  /** The colour that a tap on a square gives it, or 0. */
  brush: 0,
  /** Colours are noted, not placed. */
  notes: false,
  undo: [] as Pick<SdGame, "grid" | "notes">[],
  /** Milliseconds played before `t0`, which is 0 while the clock stands. */
  acc: 0,
  t0: 0,
  /** The hint on show; every move forgets it. */
  hint: null as SdHint | null,
  over: false,
  msg: "",
})

export const SD = { g: null as SdGame | null, ...sdBlank(), timers: new Timers() }

/** The game on the screen, until it is solved. */
export const sdPlaying = (): SdGame | null => (SD.over ? null : SD.g)

/** In whole milliseconds: a saved game with others isn't taken. */
export const sdElapsed = (): number => SD.acc + (SD.t0 && Math.round(performance.now() - SD.t0))

/** Stops the clock's redraw, and a win card that is still to come. */
export const sdClearTick = (): void => SD.timers.stop()
