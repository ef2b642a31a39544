import type { Dino, SlItem, Theme, WorldShape } from "./kinds.ts"

/** The grid is never stored: it is made anew from theme, seed and shape. */
export interface StoredWorld {
  theme: Theme
  seed: number
  shape: WorldShape
  dinos: SlItem[]
}

export interface SlSavedWorld extends StoredWorld {
  name: string
  when: number
  /** A JPEG as a data address, or empty. */
  thumb: string
}

export type Chip = Theme | "random"

export const SL_PUT_MODES = ["dino", "rocket", "rocketdino", "fw"] as const
export type PutMode = (typeof SL_PUT_MODES)[number]

export const MOST_SAVED = 30

export const SL_DEFAULTS = {
  theme: "random" as Chip,
  /** The world on screen. */
  cur: null as StoredWorld | null,
  /** The chosen dinosaur, which is also a rocket's rider. */
  type: "trex" as Dino,
  put: "dino" as PutMode,
  dir: 1,
  /** Newest first. */
  saved: [] as SlSavedWorld[],
  /** The number in the last saved world's name. */
  n: 0,
}

declare module "../shell/settings.ts" {
  interface Settings {
    sl: typeof SL_DEFAULTS
  }
}
