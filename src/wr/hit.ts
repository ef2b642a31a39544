import { clamp } from "../kit/numbers.ts"
import type { Point } from "../shell/prims.ts"
import type { WrPrim } from "./data.ts"
import type { StageView } from "./draw.ts"
import type { Outfit } from "./outfit.ts"
import { ellipseOf, pointsOf } from "./place.ts"

/** In screen pixels. */
const FINGER = 8

type Edge = [Point, Point]

const crosses = ([[ax, ay], [bx, by]]: Edge, x: number, y: number): boolean =>
  ay > y !== by > y && x < ax + ((bx - ax) * (y - ay)) / (by - ay)

function distance([[ax, ay], [bx, by]]: Edge, x: number, y: number): number {
  const [dx, dy] = [bx - ax, by - ay]
  const along = clamp(((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1), 0, 1)
  return Math.hypot(ax + along * dx - x, ay + along * dy - y)
}

export function wrHitPrim(prim: WrPrim, x: number, y: number, tol: number): boolean {
  if (prim.kind === "oval") {
    const [cx, cy, rx, ry] = ellipseOf(prim.box)
    return !!prim.fill && Math.hypot((x - cx) / (rx + 0.3 * tol), (y - cy) / (ry + 0.3 * tol)) <= 1
  }
  const pts = pointsOf(prim)
  const edges = pts.map((point, i): Edge => [pts.at(i - 1)!, point]).slice(prim.kind === "poly" ? 0 : 1)
  if (prim.kind === "poly" && prim.fill && edges.filter(edge => crosses(edge, x, y)).length % 2) return true
  const reach = Math.max(prim.w ?? 0, tol) / 2
  return edges.some(edge => distance(edge, x, y) <= reach)
}

/** The slot of the topmost worn thing under a pixel, or "". The animal itself never blocks a tap. */
export function wrWornAt(view: StageView | null, outfit: Outfit, px: number, py: number): string {
  if (!view) return ""
  const { k, ox, oy, layers } = view
  const touched = (prim: WrPrim) => wrHitPrim(prim, (px - ox) / k, (py - oy) / k, FINGER / k)
  return layers.filter(([name, prims]) => name in outfit && prims.some(touched)).at(-1)?.[0] ?? ""
}
