export const M_PATTERNS = ["lblue", "orange", "waves", "fish", "yellow"] as const
export type Pattern = (typeof M_PATTERNS)[number]

/** Three patterns, from top to bottom. */
export type Tile = readonly Pattern[]

export const M_TRACK: Record<Pattern, number[]> = {
  lblue: [3, 4, 5, 6, 11, 12, 13, 14, 15, 20, 21, 22, 23, 24, 29],
  orange: [3, 4, 5, 6, 10, 11, 12, 13, 14, 18, 19, 20, 21, 22, 26],
  waves: [3, 4, 5, 6, 9, 10, 11, 12, 13, 16, 17, 18, 19, 20, 23],
  fish: [3, 4, 5, 6, 8, 9, 10, 11, 12, 14, 15, 16, 17, 18, 20],
  yellow: [3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17],
}
export const M_TRACK_BASE_LEN = 10
export const M_TRACK_EXT_LEN = 15

export const mTrackPoints = (pattern: Pattern, position: number): number =>
  position ? M_TRACK[pattern][position - 1] : 0

/** The framed spaces and the towel tokens that they hold. */
export const M_FRAMES: Partial<Record<Pattern, { space: number; token: Pattern }>> = {
  yellow: { space: 5, token: "lblue" },
  fish: { space: 5, token: "orange" },
}
export const TOKEN_PATTERNS: readonly Pattern[] = ["lblue", "orange"]

export const M_ROWS = 7
export const M_ROW_VALUE = [3, 2, 1, 1, 1, 2, 3]
export const M_COLS = 12
export const M_START_TOP = 2
export const M_TILES_TO_END = 12

export const inPlay = (row: number): boolean => row >= 0 && row < M_ROWS

export const M_UMBRELLA_SPOTS = [
  [8, 0],
  [3, 2],
  [7, 2],
  [9, 2],
  [4, 4],
  [6, 4],
  [10, 4],
  [5, 6],
]
export const M_UMBRELLA_TOKENS = [
  "pearl_p",
  "pearl_p",
  "pearl_p",
  "pearl_g",
  "pearl_g",
  "pearl_g",
  "bonus_wy",
  "bonus_wf",
]
export const M_BONUS_TRACKS: Record<string, Pattern[] | undefined> = {
  bonus_wy: ["waves", "yellow"],
  bonus_wf: ["waves", "fish"],
}

export const M_CRAB_SPOTS = [
  [5, 1],
  [9, 1],
  [3, 3],
  [7, 3],
  [11, 3],
  [5, 5],
  [9, 5],
]
export const M_CRAB_VALUES = [-2, -2, -3, -3, -3, -4, -4]
export const M_CRAB_BONUS_SPOTS = { bonus_wf: [8, 2], bonus_wy: [6, 4] }
export const M_CRAB_EXPECTED = -3

export const isCrab = (space?: string): boolean => !!space?.startsWith("crab:")
export const isPearl = (space?: string): boolean => !!space?.startsWith("pearl_")

export const M_PEARL_POINTS = [0, 2, 5, 9]
export const M_MARKET_COST = [0, 1, 2]
export const M_SEAT_COLOURS = ["coral", "teal", "ivory", "plum"]

export const mKey = (col: number, row: number): string => `${col},${row}`

export const mAllTiles = (): Tile[] =>
  M_PATTERNS.flatMap(top =>
    M_PATTERNS.flatMap(middle => M_PATTERNS.map(bottom => [top, middle, bottom])),
  ).filter(tile => new Set(tile).size === 3)

export { shuffle as mShuffle } from "../kit/random.ts"
