import type { WorldCountry } from "./world.ts"

/** x points to 90° east on the equator, y to the north pole, z to longitude 0. */
export type Vector = [x: number, y: number, z: number]

export interface CountryGeo {
  i: number
  c: WorldCountry
  /** Unit vectors, so close together that straight lines between them pass for curves. */
  rings: Vector[][]
  main: Vector[]
  /** The middle of its main part, and the angle from there to its farthest point. */
  cv: Vector
  rad: number
  lon: number
  lat: number
}

export type Scope = "world" | "cont"

export const G = {
  ready: false,
  geo: [] as CountryGeo[],
  /** By country: its place by size, from 1, in the world and in its continent (none in the open ocean). */
  rank: [] as (number | undefined)[],
  contRank: [] as (number | undefined)[],
  contCount: {} as Record<string, number>,
  sweden: -1,

  canvas: null as HTMLCanvasElement | null,
  ctx: null as CanvasRenderingContext2D | null,
  w: 0,
  h: 0,
  R: 100,
  cx: 0,
  cy: 0,
  /** The outlines as they were drawn last, for picking. */
  paths: [] as { i: number; path: Path2D }[],

  /** The point in the middle of the view, and how many degrees it moves in a frame. */
  lon: 15,
  lat: 25,
  vlon: 0,
  vlat: 0,
  zoom: 1,
  /** It turns by itself until it is first touched. */
  auto: true,
  target: null as { lon: number; lat: number } | null,
  /** The press that turns it: where its finger is and began, and how far it has moved in all. */
  down: null as { x: number; y: number; sx: number; sy: number; moved: number } | null,
  started: false,
  running: false,
  raf: 0,
  dirty: true,

  sel: -1,
  scope: "world" as Scope,
  cmpOpen: false,
}
