import type { Level, SeatType } from "../table/seats.ts"

export const AZ_MODE_ORDER = ["base", "grey", "crystal1", "crystal2"] as const
export type AzMode = (typeof AZ_MODE_ORDER)[number]

export const AZ_LOOKS = ["azul", "chocolate"] as const
export type AzLook = (typeof AZ_LOOKS)[number]

/** The seat that starts, or chance. */
export const AZ_STARTERS = ["0", "1", "2", "3", "random"] as const
type AzStarter = (typeof AZ_STARTERS)[number]

/** Seconds that a hard computer thinks. */
export const AZ_THINKING = [0.5, 1, 2]

export const AZ_DEFAULTS = {
  n: 2,
  names: ["", "", "", ""],
  types: ["human", "computer", "computer", "computer"] satisfies SeatType[] as SeatType[],
  skills: ["normal", "normal", "normal", "normal"] satisfies Level[] as Level[],
  starter: "0" satisfies AzStarter as AzStarter,
  mode: "base" satisfies AzMode as AzMode,
  special: false,
  look: "azul" satisfies AzLook as AzLook,
  show_legal: true,
  show_preview: true,
  show_projection: true,
  round_wait: true,
  warn_last: true,
  show_log: false,
  /** Milliseconds before a computer acts. */
  delay: 600,
  think: 1,
  stats: {
    games: 0,
    wins: {} as Record<string, number>,
    best_score: null as number | null,
    best_name: "",
  },
}

declare module "../shell/settings.ts" {
  interface Settings {
    az: typeof AZ_DEFAULTS
  }
}
