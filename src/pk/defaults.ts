export const PK_UNITS = [2, 10, 20, 50, 100]
export const PK_STACKS = [500, 1000, 2000, 5000, 10000]

export const PK_STRUCTURES = ["limit", "pot", "nolimit"] as const
type PkStructure = (typeof PK_STRUCTURES)[number]

export const PK_LEVELS = ["normal", "hard"] as const
export type PkLevel = (typeof PK_LEVELS)[number]

export const PK_SEATS = ["human", "ai"] as const
type PkSeat = (typeof PK_SEATS)[number]

export const FAMILIES = ["holdem", "stud5", "stud7", "special"] as const
export const EXTRA_FAMILY = "extra" as const
export type Family = (typeof FAMILIES)[number] | typeof EXTRA_FAMILY

export const PK_DEFAULTS = {
  variant: "texas",
  family: "holdem" satisfies Family as Family,
  n: 5,
  seats: ["human", "ai", "ai", "ai", "ai", "ai", "ai", "ai"] satisfies PkSeat[] as PkSeat[],
  names: ["", "", "", "", "", "", "", ""],
  structure: "limit" satisfies PkStructure as PkStructure,
  unit: 20,
  chips: 1000,
  hilo: false,
  rebuy: true,
  low_straights: true,
  difficulty: "hard" satisfies PkLevel as PkLevel,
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
