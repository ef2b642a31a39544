/** Where apples and baskets stand on a stage of any size, in pixels. */

import { clamp } from "../../kit/numbers.ts"

export interface Point {
  x: number
  y: number
}

/** A basket's body, from the left end of its rim to its right bottom corner. */
export interface Box {
  x1: number
  y1: number
  x2: number
  y2: number
}

/** Texts and margins grow on a tablet. */
export const suScale = (W: number, H: number): number => clamp(Math.min(W, H) / 400, 1, 1.8)

/** How far a basket's handle rises above its rim. */
export const suPeak = (h: number): number => clamp(0.22 * h, 8, 90)

export const suCountY = (box: Box, k: number): number => box.y1 - suPeak(box.y2 - box.y1) - 8 - 17 * k

/** A basket's size in apple radii. */
export const basketWidth = (perRow: number): number => 2.1 * perRow + 0.7
export const basketHeight = (rows: number): number => 1.95 * rows + 0.9

/** Apples fill rows from the bottom up, left to right. */
export const suGridSlot = (i: number, perRow: number, r: number, xLeft: number, yBottom: number): Point => ({
  x: xLeft + 1.15 * r + 2.1 * r * (i % perRow),
  y: yBottom - 1.1 * r - 1.95 * r * Math.floor(i / perRow),
})

export const suBasketBox = (
  _cap: number,
  perRow: number,
  rows: number,
  r: number,
  xLeft: number,
  yBottom: number,
): Box => ({
  x1: xLeft,
  y1: yBottom - r * basketHeight(rows),
  x2: xLeft + r * basketWidth(perRow),
  y2: yBottom,
})

export function suGridFit(cap: number, maxW: number, maxH: number, wished = cap <= 10 ? 5 : 10, rmax = 26) {
  const perRow = Math.max(1, Math.min(cap, wished))
  const rows = Math.ceil(cap / perRow)
  const r = Math.min(maxW / (2.1 * perRow + 0.6), maxH / (1.95 * rows + 0.8), rmax)
  return { perRow, rows, r }
}

const ROW_WIDTHS = [2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 14, 16, 20, 25]

/** The one basket of + and −, as large as can be. Full rows and rows of five, ten or twenty are easier to count. */
export function suAppleLayout(cap: number, W: number, H: number) {
  const k = suScale(W, H)
  const body = Math.max(40, (H - 8 - 84 * k) / 1.22)
  const rmax = Math.min(90, 0.2 * Math.min(W, H))
  const score = ({ perRow, r }: { perRow: number; r: number }) =>
    r * (cap % perRow ? 1 : 1.2) * ([5, 10, 20].includes(perRow) ? 1.1 : 1)
  const best = ROW_WIDTHS.map(width => suGridFit(cap, 0.94 * W, body, width, rmax)).reduce((kept, fit) =>
    score(fit) > score(kept) + 0.001 ? fit : kept,
  )
  return { ...best, xLeft: (W - best.r * basketWidth(best.perRow)) / 2, yBot: H - 34 * k }
}

/** The baskets of × and ÷: a column's width, the tallest body, and each one's left edge and bottom. */
export function suBasketRows(n: number, W: number, H: number, zoneTop: number, zoneBot: number, k: number) {
  const rows = n > 3 && H > 0.75 * W ? 2 : 1
  const columns = Math.ceil(n / rows)
  const band = (zoneBot - zoneTop) / rows
  const bw = (0.94 * W) / columns
  const places = Array.from({ length: n }, (_, i) => ({
    left: 0.03 * W + bw * (i % columns),
    bottom: zoneTop + band * (Math.floor(i / columns) + 1) - 30 * k,
  }))
  // below each basket stands its figure, and above its rim the handle (`suPeak`)
  const room = band - 30 * k
  return { bw, tallest: Math.min(room / 1.22, room - 8), places }
}
