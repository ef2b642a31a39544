import type { Level } from "../table/seats.ts"

export const HR_DEFAULTS = {
  n: 3,
  diff: "hard" satisfies Level as Level,
  apprentice: false,
  /** Games in a championship. */
  series: 1,
  /** Milliseconds before a computer plays; the pawns hop four times as fast. */
  speed: 500,
  arrows: true,
  projection: true,
  feed: true,
  /** Games that the person won alone. */
  wins: 0,
  games: 0,
}

declare module "../shell/settings.ts" {
  interface Settings {
    hr: typeof HR_DEFAULTS
  }
}
