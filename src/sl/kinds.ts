/* What there is in Saurland: worlds, dinosaurs and things. Sizes are in cells, speeds in cells a second. */

export const SL_THEMES = ["castle", "nature", "island", "volcano", "desert"] as const
export type Theme = (typeof SL_THEMES)[number]

/** Columns and rows. */
export const SL_SHAPES = { P: [12, 18], L: [18, 12] } as const
export type WorldShape = keyof typeof SL_SHAPES

export const SL_TYPES = {
  trex: { kind: "walk", size: 2.0, speed: 1.5 },
  trike: { kind: "walk", size: 1.9, speed: 1.0 },
  stego: { kind: "walk", size: 2.0, speed: 0.75 },
  bronto: { kind: "walk", size: 2.6, speed: 0.65 },
  anky: { kind: "walk", size: 1.7, speed: 0.6 },
  raptor: { kind: "walk", size: 1.5, speed: 2.6 },
  para: { kind: "walk", size: 1.9, speed: 1.2 },
  ptero: { kind: "fly", size: 2.0, speed: 2.2 },
  plesio: { kind: "swim", size: 1.9, speed: 1.1 },
  baby: { kind: "walk", size: 1.1, speed: 1.7 },
} as const
export type Dino = keyof typeof SL_TYPES

export const SL_TYPE_ORDER = Object.keys(SL_TYPES) as Dino[]

export const SL_THINGS = {
  rocket: { kind: "rocket", size: 1.4, hh: 2.7 },
  fireworks: { kind: "fw", size: 1.0, hh: 1.0 },
} as const

export const SL_ALL = { ...SL_TYPES, ...SL_THINGS }
export type ItemKey = keyof typeof SL_ALL

export const SL_MAX_DINOS = 16

export const isDino = (key: unknown): key is Dino => typeof key === "string" && Object.hasOwn(SL_TYPES, key)

export const flies = (key: ItemKey): boolean => SL_ALL[key].kind === "fly"

/** What the child puts out, and what is stored with a world. */
export interface SlItem {
  t: ItemKey
  x: number
  y: number
  /** 1 faces right, -1 left. */
  d: number
  /** A rocket's rider. */
  r?: Dino | ""
}
