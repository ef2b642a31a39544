import { clamp } from "../../kit/numbers.ts"
import type { Rect } from "./photo.ts"
import type { Box, Grab } from "./state.ts"

/** The shortest side of a box, as a part of the picture. */
export const XVM_CROP_MIN = 0.08

/** How near an edge a finger grabs it, in pixels. */
const REACH = 26

export const WHOLE: Box = { x0: 0, y0: 0, x1: 1, y1: 1 }

/** What a touch grabs of a box that lies there on the screen. */
export function xvmCropHit({ x: x0, y: y0, w, h }: Rect, x: number, y: number): Grab | null {
  const near = (a: number, b: number) => Math.abs(a - b) < REACH
  const within = (value: number, from: number, length: number, margin: number) =>
    value > from - margin && value < from + length + margin
  const [alongX, alongY] = [within(x, x0, w, REACH), within(y, y0, h, REACH)]
  const left = alongY && near(x, x0)
  const top = alongX && near(y, y0)
  const right = alongY && !left && near(x, x0 + w)
  const bottom = alongX && !top && near(y, y0 + h)
  if (left || right || top || bottom) return { left, right, top, bottom }
  return within(x, x0, w, 0) && within(y, y0, h, 0) ? "move" : null
}

function sized(x: number, y: number, w: number, h: number): Box {
  const [x0, y0] = [clamp(x, 0, 1 - w), clamp(y, 0, 1 - h)]
  return { x0, y0, x1: x0 + w, y1: y0 + h }
}

export function dragged({ x0, y0, x1, y1 }: Box, what: Grab, dx: number, dy: number): Box {
  if (what === "move") return sized(x0 + dx, y0 + dy, x1 - x0, y1 - y0)
  return {
    x0: what.left ? clamp(x0 + dx, 0, x1 - XVM_CROP_MIN) : x0,
    y0: what.top ? clamp(y0 + dy, 0, y1 - XVM_CROP_MIN) : y0,
    x1: what.right ? clamp(x1 + dx, x0 + XVM_CROP_MIN, 1) : x1,
    y1: what.bottom ? clamp(y1 + dy, y0 + XVM_CROP_MIN, 1) : y1,
  }
}

/** The largest square of the picture, as near the box's middle as it gets. */
export function squareAround({ x0, y0, x1, y1 }: Box, width: number, height: number): Box {
  const side = Math.min(width, height)
  const [w, h] = [side / width, side / height]
  return sized((x0 + x1 - w) / 2, (y0 + y1 - h) / 2, w, h)
}

/** In whole pixels, none of them outside the picture. */
export function boxPixels({ x0, y0, x1, y1 }: Box, width: number, height: number): Rect {
  const [x, y] = [Math.round(x0 * width), Math.round(y0 * height)]
  const w = Math.max(1, Math.min(width - x, Math.round((x1 - x0) * width)))
  const h = Math.max(1, Math.min(height - y, Math.round((y1 - y0) * height)))
  return { x, y, w, h }
}
