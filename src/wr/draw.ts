import { block, crCanvas, ink, type Pen, trace, traceOval } from "../cr/canvas.ts"
import type { Point } from "../shell/prims.ts"
import { animalOf, itemOf, type WrPrims } from "./data.ts"
import { type Outfit, wrOccupied } from "./outfit.ts"
import {
  ellipseOf,
  type Layer,
  pointsOf,
  WR_H,
  WR_W,
  wrAnchor,
  wrBBox,
  wrLayers,
  wrThumbPrims,
} from "./place.ts"

/** The stage as it was painted: pixels per stage pixel, where its corner lies, and its layers. */
export interface StageView {
  k: number
  ox: number
  oy: number
  layers: Layer[]
}

const FLOOR: WrPrims = [{ kind: "oval", box: [110, 800, 490, 838], fill: "#efe0c4" }]

const scaled =
  (k: number, ox: number, oy: number) =>
  ([x, y]: Point): Point => [ox + x * k, oy + y * k]

export function wrDrawPrims(ctx: Pen, prims: WrPrims, map: (point: Point) => Point, k: number): void {
  for (const prim of prims) {
    const pts = pointsOf(prim).map(map)
    if (pts.length < 2) continue
    if (prim.kind === "oval") traceOval(ctx, ...ellipseOf([...pts[0], ...pts[1]]))
    else trace(ctx, pts)
    if (prim.kind === "poly") ctx.closePath()
    const w = prim.w ?? 3
    const fill = prim.kind === "line" ? null : (prim.fill ?? null)
    ink(ctx, fill, (w > 0 && prim.line) || undefined, Math.max(1, Math.round(w * k)))
  }
}

export function wrFitCanvas(prims: WrPrims, w: number, h: number, margin = 3): HTMLCanvasElement {
  const { cv, ctx } = crCanvas(w, h)
  const [x0, y0, x1, y1] = wrBBox(prims)
  const k = Math.min((w - 2 * margin) / Math.max(1e-6, x1 - x0), (h - 2 * margin) / Math.max(1e-6, y1 - y0))
  wrDrawPrims(ctx, prims, scaled(k, (w - (x0 + x1) * k) / 2, (h - (y0 + y1) * k) / 2), k)
  return cv
}

export const wrItemCanvas = (item: string, w: number, h: number): HTMLCanvasElement =>
  wrFitCanvas(wrThumbPrims(item), w, h, 4)

export function wrAnimalCanvas(key: string, w: number, h: number): HTMLCanvasElement {
  const animal = animalOf(key)
  return wrFitCanvas(animal ? [...animal.behind, ...animal.body] : [], w, h)
}

export function wrPaintLayers(ctx: Pen, W: number, H: number, layers: Layer[]): StageView {
  block(ctx, "#fff8ec", 0, 0, W, H)
  const k = Math.max(0, Math.min((W - 16) / WR_W, (H - 8) / WR_H))
  const [ox, oy] = [(W - WR_W * k) / 2, (H - WR_H * k) / 2]
  for (const prims of [FLOOR, ...layers.map(layer => layer[1])]) wrDrawPrims(ctx, prims, scaled(k, ox, oy), k)
  return { k, ox, oy, layers }
}

/** `spots` get a dashed ring while they are free, `ring` a solid one. */
export function wrPaintStage(
  ctx: Pen,
  W: number,
  H: number,
  animal: string,
  outfit: Outfit,
  { spots = [], ring = [] }: { spots?: string[]; ring?: string[] } = {},
): StageView {
  const view = wrPaintLayers(ctx, W, H, wrLayers(animal, outfit))
  const { k, ox, oy } = view
  const map = scaled(k, ox, oy)

  const drawRing = (slot: string, width: number, dashes: number[]) => {
    const anchor = wrAnchor(animalOf(animal), slot)
    if (!anchor) return
    traceOval(ctx, ...map([anchor[0], anchor[1]]), Math.min(0.55 * anchor[2], 44) * k)
    ctx.setLineDash(dashes)
    ink(ctx, null, "#e0803a", width)
    ctx.setLineDash([])
  }
  const taken = Object.entries(outfit).flatMap(([slot, item]) => wrOccupied(slot, itemOf(item)))
  for (const slot of spots) if (!taken.includes(slot)) drawRing(slot, 2, [5, 4])
  for (const slot of ring) drawRing(slot, 4, [])
  return view
}

export type Surface = ReturnType<typeof crCanvas> & { w: number; h: number }

/** A surface that fills the box as its first child: the old one while it still does. */
export function surfaceIn(box: HTMLElement, old: Surface | null): Surface {
  const [w, h] = [box.clientWidth, box.clientHeight]
  if (old?.w === w && old.h === h && old.cv.parentNode === box) return old
  box.querySelector("canvas")?.remove()
  const fresh = { ...crCanvas(w, h), w, h }
  box.prepend(fresh.cv)
  return fresh
}
