import layers from "tile:wr"
import { crCanvas } from "../cr/canvas.ts"
import { isRoomy } from "../shell/device.ts"
import { wrPaintLayers } from "./draw.ts"
import type { Layer } from "./place.ts"

export function drawTile(box: HTMLElement): void {
  const [w, h] = isRoomy() ? [105, 147] : [70, 98]
  const { cv, ctx } = crCanvas(w, h)
  wrPaintLayers(ctx, w, h, layers as Layer[])
  // the stage's margin is cut off, and its pale ground gives way to the tile's tint
  cv.style.cssText += "zoom: 1.2; mix-blend-mode: darken"
  box.replaceChildren(cv)
}
