/* The pictures of the rocket and the launcher. */
import type { Point, Prims, Shape } from "../../shell/prims.ts"
import { SL_ART } from "../pictures.ts"
import { slCircle } from "./shapes.ts"
import { cached, type Pen, type Sprite, sizeKey, slDrawPrims } from "./sprites.ts"

const points = (text: string) => text.split(", ").map(pair => pair.split(" ").map(Number) as Point)

const poly = (fill: string, w: number, text: string, smooth = false): Shape => ({
  kind: "poly",
  pts: points(text),
  fill,
  w,
  smooth,
})

const HULL =
  ".5 .02, .68 .1, .8 .26, .85 .46, .85 .7, .8 .82, .62 .86, .38 .86, .2 .82, .15 .7, .15 .46, .2 .26, .32 .1"

const WINDOW: [number, number, number, number] = [0.25, 0.265, 0.75, 0.535]

export const SL_ROCKET_BACK: Prims = [
  poly("#e53935", 3, ".18 .56, .02 .8, .02 .93, .2 .86"),
  poly("#e53935", 3, ".82 .56, .98 .8, .98 .93, .8 .86"),
  poly("#6d6d7a", 3, ".36 .85, .64 .85, .68 .93, .32 .93"),
  poly("#f4f6fb", 4, HULL, true),
  poly("#4a7fe0", 0, ".15 .6, .85 .6, .85 .67, .15 .67"),
  poly("#e53935", 4, ".5 .02, .68 .1, .79 .22, .5 .245, .21 .22, .32 .1", true),
  { kind: "oval", box: WINDOW, fill: "#8fd3ff", w: 0 },
]

export const SL_ROCKET_RIM: Prims = [{ kind: "oval", box: WINDOW, line: "#8a93a8", w: 6 }]

export const SL_FW_PRIMS: Prims = [
  poly("#8d6e63", 3, ".12 .8, .88 .8, .94 .95, .06 .95"),
  poly("#e53935", 3, ".36 .82, .64 .82, .7 .22, .3 .22"),
  poly("#ffd45e", 0, ".34 .5, .66 .5, .675 .62, .325 .62"),
  { kind: "oval", box: [0.27, 0.14, 0.73, 0.3], fill: "#8e1b1b", w: 3 },
  { kind: "line", pts: points(".5 .18, .58 .05"), line: "#5d4037", w: 4 },
]

/** Only the rider turns with `flip`. */
export function slPaintRocket(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  rider: string,
  flip = false,
) {
  slDrawPrims(pen, SL_ROCKET_BACK, x, y, w, h)
  if (rider) {
    const [cx, cy, side] = [x + 0.5 * w, y + 0.4 * h, 0.575 * w]
    pen.save()
    slCircle(pen, cx, cy, 0.235 * w)
    pen.clip()
    slDrawPrims(pen, SL_ART.dino[rider], cx - side / 2, cy - side / 2 + 0.015 * w, side, side, flip)
    pen.restore()
  }
  slDrawPrims(pen, SL_ROCKET_RIM, x, y, w, h)
}

export const slRocketSprite = (w: number, h: number, rider: string, flip: boolean): Sprite =>
  cached(`rocket|${sizeKey(w, h)}|${rider}${flip ? "f" : ""}`, w, h, (pen, pad) =>
    slPaintRocket(pen, pad, pad, w, h, rider, flip),
  )
