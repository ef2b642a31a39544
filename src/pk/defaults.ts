export const PK_UNITS = [2, 10, 20, 50, 100]
export const PK_STACKS = [500, 1000, 2000, 5000, 10000]
export const PK_STRUCTURES = ["limit", "pot", "nolimit"]
export const PK_LEVELS = ["normal", "hard"]

export const PK_DEFAULTS = {
  variant: "texas",
  family: "holdem",
  n: 5,
  seats: ["human", "ai", "ai", "ai", "ai", "ai", "ai", "ai"],
  names: ["", "", "", "", "", "", "", ""],
  structure: "limit",
  unit: 20,
  chips: 1000,
  hilo: false,
  rebuy: true,
  low_straights: true,
  difficulty: "hard",
  /** 0 fast, 1 normal, 2 slow. */
  speed: 1,
  /** 0 fast, 1 normal, 2 precise. */
  accuracy: 1,
  show_win: true,
  show_outs: true,
  show_reads: true,
  /** Wait for a tap after each computer's bet. */
  pause_ai: false,
  show_feed: false,
}

declare module "../shell/settings.ts" {
  interface Settings {
    pk: typeof PK_DEFAULTS
  }
}
