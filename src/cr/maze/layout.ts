import { type Dims, difficultyOf, MZ_DIFFS } from "./rules.ts"

/** The room of the scroll bars, and the height of the strip with hero and goal. */
export const CR_SB = 18
export const CR_HDR = 54

/** The zoom, and the point of the maze in the middle of its area, in fractions of the maze. */
export interface MazeView {
  z: number
  cx: number
  cy: number
}

export interface MazeLayout {
  cell: number
  ox: number
  oy: number
  hdr: number
  /** A square's side at zoom 1. */
  base: number
  aw: number
  ah: number
}

/** A track, with the start and the length of its thumb. */
export interface MazeScrollBar {
  x: number
  y: number
  w: number
  h: number
  t0: number
  tl: number
}

export type Bars = { h?: MazeScrollBar; v?: MazeScrollBar }

type Size = { w: number; h: number }

/** About as many squares as the difficulty says, shaped like the area; null for the difficulty's own shape. */
export function crMazeDims(diff: unknown, aw: number, ah: number): Dims | null {
  const own = MZ_DIFFS[difficultyOf(diff)]
  const n = own.w * own.h
  const cell = (w: number, h: number) => Math.min(aw / w, ah / h)
  let best: Dims = [own.w, own.h]
  for (let w = 4; w <= 34; w++) {
    const h = Math.max(4, Math.round(n / w))
    if (w * h >= 0.88 * n && w * h <= 1.15 * n && cell(w, h) > 1.02 * cell(...best)) best = [w, h]
  }
  return best[0] === own.w && best[1] === own.h ? null : best
}

export function crMazeLayout(
  W: number,
  H: number,
  p: Size,
  v?: MazeView | null,
  res = 0,
  hdr = CR_HDR,
  resR = 0,
): MazeLayout {
  const { z, cx, cy } = v ?? { z: 1, cx: 0.5, cy: 0.5 }
  const [aw0, ah0] = [W - 8 - resR, H - hdr - 8 - res]
  const base = Math.max(1, Math.floor(Math.min(aw0 / p.w, ah0 / p.h)))
  const cell = base * z
  const [aw, ah] = z > 1 ? [aw0 - CR_SB, ah0 - CR_SB] : [aw0, ah0]
  const [cw, ch] = [cell * p.w, cell * p.h]
  const scrolled = (edge: number, area: number, whole: number, centre: number) =>
    Math.round(Math.max(edge + area - whole, Math.min(edge, edge + area / 2 - centre * whole)))
  const ox = cw <= aw ? Math.floor((W - resR - cw) / 2) : scrolled(4, aw, cw, cx)
  const oy = ch <= ah ? hdr + 4 : scrolled(hdr + 4, ah, ch, cy)
  return { cell, ox, oy, hdr, base, aw, ah }
}

export function crMazeBars(_W: number, _H: number, p: Size, { cell, ox, oy, hdr, aw, ah }: MazeLayout): Bars {
  const thumb = (edge: number, area: number, whole: number, at: number) => {
    const tl = Math.max(44, (area * area) / whole)
    return { tl, t0: edge + ((edge - at) / (whole - area)) * (area - tl) }
  }
  const [cw, ch] = [cell * p.w, cell * p.h]
  const bars: Bars = {}
  if (cw > aw + 1) bars.h = { x: 4, y: hdr + ah + 6, w: aw, h: CR_SB - 4, ...thumb(4, aw, cw, ox) }
  if (ch > ah + 1) bars.v = { x: aw + 6, y: hdr + 4, w: CR_SB - 4, h: ah, ...thumb(hdr + 4, ah, ch, oy) }
  return bars
}
