import { clamp } from "../kit/numbers.ts"
import { type Point, type Prims, primPoints, type Shape } from "../shell/prims.ts"

export type Box = [x0: number, y0: number, x1: number, y1: number]

/** A shape as a finger meets it. It carries its box, which turns most points away at once. */
export type HitShape = { box: Box } & (
  | { kind: "poly"; pts: Point[] }
  | { kind: "line"; pts: Point[]; w: number }
  | { kind: "oval"; cx: number; cy: number; rx: number; ry: number }
)

export type Occluder = [Box, HitShape]

export const emptyBox = (): Box => [Infinity, Infinity, -Infinity, -Infinity]

export const crUnion = (a: Box, b: Box): Box => [
  Math.min(a[0], b[0]),
  Math.min(a[1], b[1]),
  Math.max(a[2], b[2]),
  Math.max(a[3], b[3]),
]

export const centreOf = (box: Box): Point => [(box[0] + box[2]) / 2, (box[1] + box[3]) / 2]

export function boxOf(pts: readonly Point[]): Box {
  const box = emptyBox()
  for (const [x, y] of pts) {
    if (x < box[0]) box[0] = x
    if (y < box[1]) box[1] = y
    if (x > box[2]) box[2] = x
    if (y > box[3]) box[3] = y
  }
  return box
}

function hitShape(shape: Shape): HitShape {
  if (shape.kind === "poly" || shape.kind === "line") {
    const pts = primPoints(shape)
    const box = boxOf(pts)
    return shape.kind === "poly"
      ? { kind: "poly", pts, box }
      : { kind: "line", pts, box, w: Math.max(2, shape.w ?? 2) }
  }
  const [x0, y0, x1, y1] = shape.box
  const box: Box = [Math.min(x0, x1), Math.min(y0, y1), Math.max(x0, x1), Math.max(y0, y1)]
  const [cx, cy] = centreOf(box)
  return { kind: "oval", cx, cy, rx: (box[2] - box[0]) / 2, ry: (box[3] - box[1]) / 2, box }
}

/** Smoothing is the costly step, and shapes never change: each is measured once. */
const measured = new WeakMap<Shape, HitShape>()

function measure(shape: Shape): HitShape {
  let hit = measured.get(shape)
  if (!hit) measured.set(shape, (hit = hitShape(shape)))
  return hit
}

export const crShapes = (prims: Prims): HitShape[] => prims.map(measure)

export const crShapeBBox = (shape: HitShape): Box => shape.box

export const crPrimBBox = (shape: Shape): Box => measure(shape).box

export const crPrimsBBox = (prims: Prims): Box => prims.map(crPrimBBox).reduce(crUnion, emptyBox())

export function crMapPrims(prims: Prims, map: (point: Point) => Point): Prims {
  return prims.map(shape => {
    if (shape.kind === "poly" || shape.kind === "line") return { ...shape, pts: shape.pts.map(map) }
    const [x0, y0, x1, y1] = shape.box
    return { ...shape, box: [...map([x0, y0]), ...map([x1, y1])] }
  })
}

export const crShift = (prims: Prims, dx: number, dy: number): Prims =>
  crMapPrims(prims, ([x, y]) => [x + dx, y + dy])

export const crScale = (prims: Prims, factor: number, cx: number, cy: number): Prims =>
  crMapPrims(prims, ([x, y]) => [cx + (x - cx) * factor, cy + (y - cy) * factor])

export function crInPoly(pts: readonly Point[], x: number, y: number): boolean {
  let inside = false
  for (let i = 0, j = pts.length - 1; i < pts.length; j = i++) {
    const a = pts[i]
    const b = pts[j]
    if (a[1] > y !== b[1] > y && x < ((b[0] - a[0]) * (y - a[1])) / (b[1] - a[1]) + a[0]) inside = !inside
  }
  return inside
}

export function crSegDist(px: number, py: number, ax: number, ay: number, bx: number, by: number): number {
  const dx = bx - ax
  const dy = by - ay
  const length = dx * dx + dy * dy
  const t = length <= 0 ? 0 : clamp(((px - ax) * dx + (py - ay) * dy) / length, 0, 1)
  return Math.sqrt((px - ax - t * dx) ** 2 + (py - ay - t * dy) ** 2)
}

const within = (box: Box, x: number, y: number, margin = 0): boolean =>
  x >= box[0] - margin && x <= box[2] + margin && y >= box[1] - margin && y <= box[3] + margin

export function crShapeHit(shape: HitShape, x: number, y: number, margin = 0): boolean {
  if (shape.kind === "oval") {
    const rx = shape.rx + margin
    const ry = shape.ry + margin
    return rx > 0 && ry > 0 && ((x - shape.cx) / rx) ** 2 + ((y - shape.cy) / ry) ** 2 <= 1
  }
  const { pts } = shape
  const reach = shape.kind === "line" ? margin + shape.w / 2 : margin
  if (!within(shape.box, x, y, Math.max(0, reach))) return false
  if (shape.kind === "poly" && pts.length >= 3 && crInPoly(pts, x, y)) return true
  if (reach <= 0) return false
  const segments = shape.kind === "poly" ? pts.length : pts.length - 1
  for (let i = 0; i < segments; i++) {
    const a = pts[i]
    const b = pts[(i + 1) % pts.length]
    if (crSegDist(x, y, a[0], a[1], b[0], b[1]) <= reach) return true
  }
  return false
}

export const crCovered = (occluders: readonly Occluder[], x: number, y: number): boolean =>
  occluders.some(one => within(one[0], x, y) && crShapeHit(one[1], x, y))

export const crHex = (colour: string): number[] =>
  [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16))

export function crColourGap(a: string, b: string): number {
  const other = crHex(b)
  return Math.hypot(...crHex(a).map((channel, i) => channel - other[i]))
}
