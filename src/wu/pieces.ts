/** The body parts in the order of the die's faces: key, centimetres, fill and rim. */
export const WU_SEGMENTS = [
  ["blue", 1, "#4aa3e0", "#b5dcf7"],
  ["yellow", 2, "#ffd45e", "#fff0c2"],
  ["purple", 3, "#b36ad6", "#e4c4f5"],
  ["green", 4, "#5fb84a", "#bfe8b2"],
  ["orange", 5, "#f2913c", "#ffd6ae"],
  ["red", 6, "#e05c4a", "#ffbfb4"],
] as const

const byColour = <T>(value: (row: (typeof WU_SEGMENTS)[number]) => T): Record<string, T> =>
  Object.fromEntries(WU_SEGMENTS.map(row => [row[0], value(row)]))

export const WU_KEYS: string[] = WU_SEGMENTS.map(row => row[0])
export const WU_CM = byColour<number>(row => row[1])
export const WU_FILL = byColour<string>(row => row[2])
export const WU_RIM = byColour<string>(row => row[3])

export const WU_PER_COLOUR = 10
export const WU_HEAD_CM = 3
export const WU_DAISY = "daisy"
export const WU_STRAW = "straw"
export const WU_STEP = "step"

export const WU_TOKENS = [WU_DAISY, WU_STRAW] as const
export type WuToken = (typeof WU_TOKENS)[number]

/** By seat: id, the name's text key, fill, rim and face. */
export const WU_WORMS = [
  ["rudi", "worm_rudi", "#f26d64", "#ffc4bd", "happy"],
  ["sandy", "worm_sandy", "#e6bd72", "#fbe8c0", "grumpy"],
  ["silver", "worm_silver", "#b9c0cc", "#eef1f6", "sleepy"],
  ["tony", "worm_tony", "#5fa8ee", "#c4e1ff", "moustache"],
] as const

export type WuFace = (typeof WU_WORMS)[number][4]
