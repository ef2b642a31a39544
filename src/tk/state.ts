import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { TkHole, TkHoles, TkMove } from "./rules.ts"

export const TK_SECONDS = 60

/** What every game begins with. */
export const tkBlank = () => ({
  /** Null while no game is on the screen. */
  holes: null as TkHoles | null,
  pool: [] as number[],
  /** The dice as they were rolled. */
  pool0: [] as number[],
  active: false,
  paused: false,
  over: false,
  /** Milliseconds played before `since`, which is 0 while the clock stands. */
  acc: 0,
  since: 0,
  sel: null as TkHole | null,
  /** Typed digits that wait to be placed. */
  buf: "",
  events: [] as TkMove[],
  last: null as ReplayEntry | null,
  flash: null as TkHole | null,
  msg: "",
})

export const TK = { ...tkBlank(), ticker: new Timers(), bufTimer: new Timers(), timers: new Timers() }

export const tkElapsed = (): number => TK.acc + (TK.since ? performance.now() - TK.since : 0)

export const tkLater = (fn: () => void, ms: number) => TK.timers.later(ms, fn)

export function tkClearTimers(): void {
  for (const timers of [TK.ticker, TK.bufTimer, TK.timers]) timers.stop()
}

export function tkCancelBuf(): void {
  TK.bufTimer.stop()
  TK.buf = ""
}
