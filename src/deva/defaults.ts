import type { Level, SeatType } from "../table/seats.ts"

export const M_MODES = ["base", "crab", "both"] as const
export type DevaMode = (typeof M_MODES)[number]

export const DEVA_DEFAULTS = {
  players: 2,
  types: ["human", "computer", "computer", "computer"] satisfies SeatType[] as SeatType[],
  skills: ["normal", "normal", "normal", "normal"] satisfies Level[] as Level[],
  mode: "base" satisfies DevaMode as DevaMode,
  /** The rows that a towel may hang off the play area. */
  maxOut: 1,
}

declare module "../shell/settings.ts" {
  interface Settings {
    deva: typeof DEVA_DEFAULTS
  }
}
