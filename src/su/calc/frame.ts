import type { Box, Point } from "./layout.ts"

export const SU_APPLE_RED = "#e53935"
/** The apples that are added. */
export const SU_APPLE_GREEN = "#9ccc3a"
export const SU_WOOD = "#b9803a"
export const SU_WOOD_D = "#8a5a22"
export const SU_INK = "#2d2a3e"

interface Placed extends Point {
  /** The same through a whole story, so that the stage moves what it has drawn. */
  id: string
  /** Before it moves, in ms. */
  delay?: number
}

export interface Apple extends Placed {
  t: "apple"
  r: number
  color: string
  /** Where it enters. */
  from?: Point
}

export interface Basket extends Placed, Box {
  t: "basket"
}

export interface Label extends Placed {
  t: "text"
  text: string
  size: number
  color: string
  bold: boolean
  /** The values it counts through, `seqMs` for each. */
  seq?: string[]
  seqMs?: number
  /** Fades in after so many ms. */
  appear?: number
}

export type Sprite = Apple | Basket | Label

/** The picture at the end of one stage of a story, and its caption. */
export interface Frame {
  /** `n` is the counted number, which picks the singular. */
  cap?: { key: string; vars: Record<string, unknown>; n: number }
  /** The caption of a step without a picture. */
  capText?: string
  prefix?: string
  suffix?: string
  sprites: Sprite[]
  /** Where the sprites go that leave, and how they are staggered. */
  exits?: Record<string, Point>
  exitDelay?: number
  /** Every apple hops, or these. */
  hop?: boolean
  hopIds?: string[]
  /** A story begins, on an empty stage. */
  fresh?: boolean
}
