export const AZ_DEFAULTS = {
  n: 2,
  names: ["", "", "", ""],
  types: ["human", "computer", "computer", "computer"],
  skills: ["normal", "normal", "normal", "normal"],
  /** The seat that starts, or "random". */
  starter: "0",
  mode: "base",
  special: false,
  look: "azul",
  show_legal: true,
  show_preview: true,
  show_projection: true,
  round_wait: true,
  warn_last: true,
  show_log: false,
  /** Milliseconds before a computer acts. */
  delay: 600,
  /** Seconds that a hard computer thinks. */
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
