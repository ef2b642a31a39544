import { sharpCanvas } from "../kit/canvas.ts"

export type Point = [number, number]

interface Stroke {
  line?: string | null
  /** Outline width at the reference size. */
  w?: number
}

/** One shape in unit coordinates, y downward. */
export type Shape = Stroke &
  (
    | { kind: "poly"; pts: Point[]; smooth?: boolean; fill?: string | null }
    | { kind: "line"; pts: Point[]; smooth?: boolean }
    | { kind: "oval"; box: [number, number, number, number]; fill?: string | null }
    | { kind: "arc"; box: [number, number, number, number]; start: number; extent: number }
  )

/** A picture: its shapes, drawn back to front. */
export type Prims = Shape[]

export const PRIM_INK = "#3e2723"

/** A Catmull-Rom curve through the points, with `steps` points for each stretch. */
export function smoothPts(pts: Point[], closed: boolean, steps = 6): Point[] {
  const n = pts.length
  if (n < 3) return pts.map(([x, y]) => [x, y])
  steps ||= 6
  const all = closed ? [pts[n - 1], ...pts, pts[0], pts[1]] : [pts[0], ...pts, pts[n - 1]]
  const curve: Point[] = []
  for (let i = 0; i + 3 < all.length; i++) {
    const [a, b, c, d] = all.slice(i, i + 4)
    for (let s = 0; s < steps; s++) {
      const t = s / steps
      const at = (k: 0 | 1) =>
        0.5 *
        (2 * b[k] +
          (c[k] - a[k]) * t +
          (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * t * t +
          (3 * b[k] - a[k] - 3 * c[k] + d[k]) * t * t * t)
      curve.push([at(0), at(1)])
    }
  }
  if (!closed) curve.push([pts[n - 1][0], pts[n - 1][1]])
  return curve
}

/** The points along which a shape is drawn, measured and hit. */
export function primPoints(shape: { kind: string; pts: Point[]; smooth?: boolean }): Point[] {
  return shape.smooth && shape.pts.length >= 3 ? smoothPts(shape.pts, shape.kind === "poly", 6) : shape.pts
}

export interface PrimOptions {
  /** The size at which a shape's `w` is meant. */
  wref?: number
  /** A colour in place of every fill. */
  over?: string
  /** The least outline width in pixels. */
  minw?: number
}

const RAD = Math.PI / 180

export function drawPrims(
  ctx: CanvasRenderingContext2D,
  prims: Prims,
  x0: number,
  y0: number,
  size: number,
  flip = false,
  opt: PrimOptions = {},
): void {
  ctx.lineCap = "round"
  ctx.lineJoin = "round"
  for (const shape of prims) {
    try {
      drawShape(ctx, shape, x0, y0, size, flip, opt)
    } catch {
      // packs come from strangers: a broken shape is passed over like an unknown one
    }
  }
}

function drawShape(
  ctx: CanvasRenderingContext2D,
  shape: Shape,
  x0: number,
  y0: number,
  size: number,
  flip: boolean,
  { wref = 150, over, minw = 0 }: PrimOptions,
): void {
  const px = (x: number) => x0 + (flip ? 1 - x : x) * size
  const py = (y: number) => y0 + y * size
  const w = shape.w ?? 2
  const scaled = Math.floor((w * size) / wref + 0.5)
  const width = minw ? Math.max(minw, scaled) : w <= 0 ? 0 : Math.max(1, scaled)
  const colour = shape.line === undefined ? PRIM_INK : shape.line
  const finish = (fill?: string | null) => {
    if (fill) {
      ctx.fillStyle = fill
      ctx.fill()
    }
    if (width > 0 && colour) {
      ctx.strokeStyle = colour
      ctx.lineWidth = width
      ctx.stroke()
    }
  }
  const ellipse = (box: [number, number, number, number]) => {
    const [ax, ay, bx, by] = [px(box[0]), py(box[1]), px(box[2]), py(box[3])]
    return [(ax + bx) / 2, (ay + by) / 2, Math.abs(bx - ax) / 2, Math.abs(by - ay) / 2] as const
  }
  switch (shape.kind) {
    case "poly":
    case "line": {
      const pts = primPoints(shape)
      if (pts.length < 2) return
      ctx.beginPath()
      for (const [x, y] of pts) ctx.lineTo(px(x), py(y))
      if (shape.kind === "poly") {
        ctx.closePath()
        finish(over || shape.fill)
      } else finish()
      break
    }
    case "oval": {
      ctx.beginPath()
      ctx.ellipse(...ellipse(shape.box), 0, 0, 2 * Math.PI)
      finish(over || shape.fill)
      break
    }
    case "arc": {
      // the angles run counter-clockwise on the screen, the canvas's clockwise
      const start = flip ? 180 - shape.start : shape.start
      const extent = flip ? -shape.extent : shape.extent
      ctx.beginPath()
      if (Math.abs(extent) >= 360) ctx.ellipse(...ellipse(shape.box), 0, 0, 2 * Math.PI)
      else ctx.ellipse(...ellipse(shape.box), 0, -start * RAD, -(start + extent) * RAD, extent > 0)
      ctx.strokeStyle = shape.line || PRIM_INK
      ctx.lineWidth = Math.max(1, width)
      ctx.stroke()
    }
  }
}

/** A sharp canvas with the picture centred in it. */
export function pictureCanvas(prims: Prims, w: number, h: number): HTMLCanvasElement {
  const { canvas, pen } = sharpCanvas(w, h)
  const size = Math.min(w, h)
  drawPrims(pen, prims, (w - size) / 2, (h - size) / 2, size)
  return canvas
}

const DOT_COLOURS = ["#e05c4a", "#4aa3e0", "#5fb84a", "#f2913c", "#b36ad6"]

/** A sharp canvas with n dots in neat rows, every five in a colour of their own. */
export function dotsCanvas(n: number, w: number, h: number): HTMLCanvasElement {
  const { canvas, pen } = sharpCanvas(w, h)
  const columns = n <= 4 ? 2 : n <= 9 ? 3 : n <= 12 ? 4 : 5
  const rows = Math.ceil(n / columns)
  const cell = Math.min(w / columns, h / rows)
  const left = (w - columns * cell) / 2
  const top = (h - rows * cell) / 2
  for (let i = 0; i < n; i++) {
    const row = Math.floor(i / columns)
    const onRow = row === rows - 1 ? n - row * columns : columns
    const shift = ((columns - onRow) * cell) / 2
    pen.beginPath()
    pen.arc(
      left + shift + ((i % columns) + 0.5) * cell,
      top + (row + 0.5) * cell,
      0.36 * cell,
      0,
      2 * Math.PI,
    )
    pen.fillStyle = DOT_COLOURS[Math.floor(i / 5) % DOT_COLOURS.length]
    pen.fill()
    pen.strokeStyle = PRIM_INK
    pen.lineWidth = Math.max(1, 0.05 * cell)
    pen.stroke()
  }
  return canvas
}
