import { crCanvas, ink, type Pen, traceOval } from "../canvas.ts"
import { crHex } from "../geometry.ts"
import { CR_GROUND } from "../pictures.ts"
import { type BeadBoardSpec, pegKey } from "./rules.ts"
import { crBeadHex } from "./table.ts"

export const BC = {
  board: "#d6ecfa",
  edge: "#6fa8d0",
  peg: "#a9cde6",
  tray: "#f3e6c8",
  bowl: "#d9b98a",
  bowlIn: "#c4a070",
  sel: "#1e88e5",
}

/** The colour moved towards white by f, or towards black when f is below 0. */
export const crShade = (hex: string, f: number): string =>
  `rgb(${crHex(hex).map(x => Math.round(f >= 0 ? x + (255 - x) * f : x * (1 + f)))})`

/** A ghost is a pale bead round a dot of its true colour: pale alone, black would pass for grey and red for pink. */
export function crDrawBead(
  ctx: Pen,
  cx: number,
  cy: number,
  r: number,
  letter: string,
  ghost = false,
  hole = BC.peg,
): void {
  const col = crBeadHex(letter)
  const rim = crShade(col, ghost ? 0.3 : -0.38)
  traceOval(ctx, cx, cy, r)
  ink(ctx, ghost ? crShade(col, 0.7) : col, rim, Math.max(1, 0.1 * r))
  traceOval(ctx, cx, cy, (ghost ? 0.5 : 0.34) * r)
  ink(ctx, ghost ? col : hole, ghost ? undefined : rim)
  if (ghost) return
  ctx.beginPath()
  ctx.arc(cx, cy, 0.72 * r, -0.93 * Math.PI, -0.6 * Math.PI)
  ink(ctx, null, crShade(col, 0.62), Math.max(1, 0.13 * r))
}

export function crDrawFused(ctx: Pen, cx: number, cy: number, half: number, letter: string): void {
  const col = crBeadHex(letter)
  ctx.beginPath()
  ctx.rect(cx - half, cy - half, 2 * half, 2 * half)
  ink(ctx, col, crShade(col, -0.14))
  traceOval(ctx, cx, cy, 0.24 * half)
  ink(ctx, crShade(col, -0.45))
  ctx.beginPath()
  ctx.moveTo(cx - 0.8 * half, cy - 0.8 * half)
  ctx.lineTo(cx + 0.3 * half, cy - 0.8 * half)
  ink(ctx, null, crShade(col, 0.35), Math.max(1, 0.14 * half))
}

/** Draws many beads of one size: each look is painted once, then copied onto whole device pixels. */
export function stamper(ctx: Pen, reach: number) {
  const ratio = ctx.getTransform().a
  const side = 2 * Math.ceil((1.1 * reach + 1) * ratio)
  const stamps = new Map<string, HTMLCanvasElement>()
  return (look: string, x: number, y: number, paint: (pen: Pen) => void): void => {
    let stamp = stamps.get(look)
    if (!stamp) {
      stamp = Object.assign(document.createElement("canvas"), { width: side, height: side })
      const pen = stamp.getContext("2d")!
      pen.setTransform(ratio, 0, 0, ratio, side / 2, side / 2)
      paint(pen)
      stamps.set(look, stamp)
    }
    const corner = (centre: number) => (Math.round(centre * ratio) - side / 2) / ratio
    ctx.drawImage(stamp, corner(x), corner(y), side / ratio, side / ratio)
  }
}

export function crBeadPreview(spec: BeadBoardSpec, w: number, h: number): HTMLCanvasElement {
  const { cv, ctx } = crCanvas(w, h)
  const pitch = Math.min(w / spec.w, h / spec.h)
  const step = spec.w > 20 ? Math.round(spec.w / 18) : 1
  const radius = 0.46 * pitch * step
  const stamp = stamper(ctx, radius)
  for (const [c, r] of spec.pegs) {
    if (c % step || r % step) continue
    const letter = spec.guide?.get(pegKey(c, r))
    stamp(letter ?? "", w / 2 + (c + 0.5 - spec.w / 2) * pitch, h / 2 + (r + 0.5 - spec.h / 2) * pitch, pen =>
      crDrawBead(pen, 0, 0, radius, letter ?? "B", !letter, CR_GROUND),
    )
  }
  return cv
}
