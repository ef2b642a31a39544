export const SD_SIZES = [4, 6, 9] as const
export const SD_DIFFS = ["easy", "medium", "hard"] as const
/** Which squares show as mistakes: none, repeated colours, or what differs from the solution. */
export const SD_CHECKS = ["off", "dupes", "sol"] as const

export type SdSize = (typeof SD_SIZES)[number]
export type SdDiff = (typeof SD_DIFFS)[number]

/** By `sdKey`. */
type ByKind = Record<string, number | undefined>

export const SD_DEFAULTS = {
  size: 4 as SdSize,
  diff: "easy" as SdDiff,
  check: "dupes" as (typeof SD_CHECKS)[number],
  /** Colours carry their numbers. */
  marks: false,
  /** The level that Start plays. */
  lvl: {} as ByKind,
  solved: {} as ByKind,
  /** Milliseconds, without hints. */
  best: {} as ByKind,
  /** The game under way; read it through `sdCheckedSave`. */
  saved: null as unknown,
}

export const sdKey = (size: SdSize, diff: SdDiff): string => `${size}_${diff}`

declare module "../shell/settings.ts" {
  interface Settings {
    sd: typeof SD_DEFAULTS
  }
}
