import { clamp } from "../kit/numbers.ts"
import { drawPrims, type Prims } from "../shell/prims.ts"
import { block, crCanvas, type Pen } from "./canvas.ts"
import { crShadow } from "./shadow.ts"
import { CR, CR_SHADOWS, type ScenePicture } from "./store.ts"

export const CR_RING = "#e53935"
/** The ground of mazes and bead boards. */
export const CR_GROUND = "#fffdf6"

interface Part {
  prims: Prims
  fillable: boolean
  hint?: string
}

/** A picture as it is meant to look. */
const ownColour = (part: Part): string | undefined => (part.fillable ? part.hint : undefined)

/** Draws the parts in order; `colourOf` may give a part one colour in place of its own fills. */
export function crParts<T extends Part>(
  ctx: Pen,
  parts: readonly T[],
  ox: number,
  oy: number,
  scale: number,
  colourOf: (part: T) => string | undefined,
): void {
  for (const part of parts)
    drawPrims(ctx, part.prims, ox, oy, scale, false, { wref: 1, minw: 1, over: colourOf(part) })
}

/** Parts in their own colours on a white surface. */
export function scene(parts: readonly Part[], w: number, h: number, scale: number) {
  const surface = crCanvas(w, h)
  block(surface.ctx, "#ffffff", 0, 0, w, h)
  crParts(surface.ctx, parts, 0, 0, scale, ownColour)
  return surface
}

export const crThumb = (pic: ScenePicture, w: number): HTMLCanvasElement =>
  scene(pic.parts, w, clamp(Math.round((w * pic.h) / pic.w), 1, 4096), w / pic.w).cv

export function crArtPrims(key: string, shadow = false): Prims | undefined {
  const prims = CR.art.get(key)
  if (!prims || !shadow) return prims
  if (!CR_SHADOWS.has(key)) CR_SHADOWS.set(key, crShadow(prims))
  return CR_SHADOWS.get(key)
}

export function crArt(
  ctx: Pen,
  key: string,
  x: number,
  y: number,
  size: number,
  flip = false,
  shadow = false,
) {
  const prims = crArtPrims(key, shadow)
  if (prims && size > 0) drawPrims(ctx, prims, x, y, size, flip, { wref: 40 })
}
