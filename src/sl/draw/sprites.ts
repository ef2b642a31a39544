import { PRIM_INK, type Prims, primPoints } from "../../shell/prims.ts"

export type Pen = CanvasRenderingContext2D

/** A picture painted once, with a margin for what sticks out of its box. Sizes are in layout pixels. */
export interface Sprite {
  c: HTMLCanvasElement
  pad: number
  w: number
  h: number
}

export const SLR = { cache: new Map<string, Sprite>(), dpr: 1 }

export const slForgetSprites = (): void => SLR.cache.clear()

/** Unlike `drawPrims`, into a box of any shape, with line widths meant for 100 pixels on its smaller side. */
export function slDrawPrims(
  pen: Pen,
  prims: Prims | undefined,
  x0: number,
  y0: number,
  w: number,
  h: number,
  flip = false,
): void {
  const px = (x: number) => x0 + (flip ? 1 - x : x) * w
  const py = (y: number) => y0 + y * h
  pen.lineCap = "round"
  pen.lineJoin = "round"
  for (const shape of prims ?? []) {
    pen.beginPath()
    if (shape.kind === "oval") {
      const [ax, ay, bx, by] = shape.box.map((value, i) => (i % 2 ? py(value) : px(value)))
      pen.ellipse(
        (ax + bx) / 2,
        (ay + by) / 2,
        Math.abs(bx - ax) / 2,
        Math.abs(by - ay) / 2,
        0,
        0,
        2 * Math.PI,
      )
    } else if (shape.kind !== "arc" && shape.pts.length > 1) {
      for (const [x, y] of primPoints(shape)) pen.lineTo(px(x), py(y))
      if (shape.kind === "poly") pen.closePath()
    } else continue
    if (shape.kind !== "line" && shape.fill) {
      pen.fillStyle = shape.fill
      pen.fill()
    }
    const { w: width = 2, line = PRIM_INK } = shape
    if (width > 0 && line) {
      pen.strokeStyle = line
      pen.lineWidth = Math.max(1, Math.round((width * Math.min(w, h)) / 100))
      pen.stroke()
    }
  }
}

/** Gives a canvas room for that many layout pixels, in which its pen then draws. */
export function surface(w: number, h: number, canvas = document.createElement("canvas")): Pen {
  canvas.width = Math.max(1, Math.ceil(w * SLR.dpr))
  canvas.height = Math.max(1, Math.ceil(h * SLR.dpr))
  const pen = canvas.getContext("2d")!
  pen.setTransform(SLR.dpr, 0, 0, SLR.dpr, 0, 0)
  return pen
}

export const sizeKey = (w: number, h: number): string =>
  `${Math.round(w * SLR.dpr)}x${Math.round(h * SLR.dpr)}`

export function cached(key: string, w: number, h: number, paint: (pen: Pen, pad: number) => void): Sprite {
  const found = SLR.cache.get(key)
  if (found) return found
  const pad = Math.ceil(Math.max(w, h) * 0.14)
  const pen = surface(w + 2 * pad, h + 2 * pad)
  paint(pen, pad)
  const sprite = { c: pen.canvas, pad, w: pen.canvas.width / SLR.dpr, h: pen.canvas.height / SLR.dpr }
  SLR.cache.set(key, sprite)
  return sprite
}

export const slSprite = (key: string, prims: Prims | undefined, w: number, h: number, flip = false): Sprite =>
  cached(`${key}|${sizeKey(w, h)}${flip ? "f" : ""}`, w, h, (pen, pad) =>
    slDrawPrims(pen, prims, pad, pad, w, h, flip),
  )

/** `extra` stretches it sideways, so that neighbours meet without a seam. */
export function slBlit(pen: Pen, { c, pad, w, h }: Sprite, x: number, y: number, extra = 0): void {
  pen.drawImage(c, x - pad, y - pad, w + extra, h)
}

/** On a whole device pixel a sprite stays sharp and is copied much faster. */
export const snapped = (length: number): number => Math.round(length * SLR.dpr) / SLR.dpr
