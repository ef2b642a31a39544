import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { WuMarks } from "./draw.ts"
import { WU_TOKENS, type WuToken } from "./pieces.ts"
import { WU_DEFAULTS, type WuRecord } from "./record.ts"
import type { WuEvent, WuGame } from "./rules.ts"

export const WU = {
  game: null as WuGame | null,
  /** A part slides in, or a computer plays. */
  busy: false,
  /** The token that a person is laying. */
  pick: null as WuToken | null,
  /** The game and the number of its events, at each moment that can be gone back to. */
  undo: [] as { g: WuRecord; ev: number }[],
  events: [] as WuEvent[],
  timers: new Timers(),
  anim: null as WuMarks["anim"],
  /** A slide is over in a blink, so the die shows its colour a little longer. */
  lastRoll: null as string | null,
  recorded: false,
  /** The number of events when a replay was last saved, and that entry's `when`. */
  savedAt: 0,
  savedAs: "",
  settings: WU_DEFAULTS,
  last: null as ReplayEntry | null,
}

/** The game, while it waits for a person. */
export function waiting(): WuGame | null {
  const { game } = WU
  return game && !game.finished && !WU.busy && !game.isComputer(game.turn) ? game : null
}

export function wuForcedToken(): WuToken | null {
  const game = waiting()
  return WU_TOKENS.find(token => game?.mustLay(game.turn, token)) ?? null
}

export const wuForced = (): boolean => wuForcedToken() !== null

export const mayRoll = (): boolean => waiting()?.pushed_this_turn === false && !WU.pick && !wuForced()
