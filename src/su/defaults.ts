import type { Language } from "../kit/texts.ts"

export const CLOCK_MODES = ["both", "hour", "minute"] as const
export type ClockMode = (typeof CLOCK_MODES)[number]

export const SU_DEFAULTS = {
  /** The language of the numbers, apart from that of the menus. */
  nlang: "sv" as Language,
  pace: "normal",
  /** Count's range; it counts down when `to` is the smaller. */
  from: 1,
  to: 20,
  step: 1,
  loop: false,
  blocks: true,
  /** Between two values, in ms. */
  pause: 700,
  /** The upper bound of Say it's random numbers. */
  sayRange: 100,
  clockMode: "both" as ClockMode,
  zones: true,
  level: "fives",
  /** Whose basket it is in the apple stories. */
  name: "",
  apples100: false,
}

export const LARGEST_TYPED = 999_999_999_999_999

declare module "../shell/settings.ts" {
  interface Settings {
    su: typeof SU_DEFAULTS & { touched?: boolean }
  }
}
