import type { Point } from "../../shell/prims.ts"
import { block, crCanvas, ink, type Pen, trace, traceOval } from "../canvas.ts"
import { CR_GROUND } from "../pictures.ts"
import { BC, crDrawBead, crDrawFused, stamper } from "./bead.ts"
import { type BeadLayout, pegCentre } from "./layout.ts"
import { type BeadBoardSpec, type Beads, crBeadAreas, type Peg, pegKey, pegOf } from "./rules.ts"

export const CR_AREA_TONES = ["#d5dde3", "#bccad4", "#e2d9cb", "#c8d3c2"]

export const BEAD_HEAP: Point[] = [
  [0, 0],
  [-0.46, -0.1],
  [0.46, -0.1],
  [-0.24, 0.42],
  [0.26, 0.42],
  [-0.22, -0.48],
  [0.24, -0.48],
]

export interface BeadDrawState {
  spec: BeadBoardSpec
  beads: Beads
  ironed: boolean
  guide?: boolean
  areas?: boolean
  mirror?: boolean
  cur?: string
  carry?: { letter: string; x: number; y: number } | null
  carryTarget?: Peg | null
  ironFront?: number | null
  tray?: boolean
}

function drawPegboard(ctx: Pen, st: BeadDrawState, L: BeadLayout): void {
  const { spec } = st
  const { ox, oy, cell } = L
  const fillCells = (pegs: Peg[], colour: string) => {
    ctx.beginPath()
    for (const [c, r] of pegs) ctx.rect(ox + c * cell, oy + r * cell, cell + 0.5, cell + 0.5)
    ink(ctx, colour)
  }
  /** Draws every side of a cell for which `parts` holds of the keys on its two sides. */
  const borders = (parts: (here: string, there: string) => boolean, colour: string, width: number) => {
    ctx.beginPath()
    for (let r = 0; r <= spec.h; r++)
      for (let c = 0; c <= spec.w; c++)
        for (const across of [0, 1]) {
          if (!parts(pegKey(c, r), pegKey(c - 1 + across, r - across))) continue
          ctx.moveTo(ox + c * cell, oy + r * cell)
          ctx.lineTo(ox + (c + across) * cell, oy + (r + 1 - across) * cell)
        }
    ink(ctx, null, colour, width)
  }

  fillCells(spec.pegs, BC.board)
  if (st.areas && spec.guide) {
    const { regions, regionOf } = crBeadAreas(spec)
    for (const { cells, tone, letter } of regions) {
      fillCells(cells.map(pegOf), CR_AREA_TONES[tone])
      if (letter === st.cur) fillCells(cells.map(pegOf), "rgba(30,136,229,0.30)")
    }
    borders((a, b) => regionOf.has(a) && regionOf.has(b) && regionOf.get(a) !== regionOf.get(b), "#78909c", 2)
  }
  borders((a, b) => spec.pegSet.has(a) !== spec.pegSet.has(b), BC.edge, 3)
  const radius = Math.max(1.5, 0.12 * cell)
  const stamp = stamper(ctx, radius)
  for (const peg of spec.pegs)
    stamp("peg", ...pegCentre(L, peg), pen => {
      traceOval(pen, 0, 0, radius)
      ink(pen, BC.peg, "#8fb8d6")
    })
  if (st.mirror && spec.w > 1) {
    const x = ox + (spec.w * cell) / 2
    for (let y = oy - 8; y < oy + spec.h * cell + 8; y += 9) block(ctx, BC.edge, x - 1, y, 2, 5)
  }
}

function drawTray(ctx: Pen, { tray, bowls }: BeadLayout, cur?: string): void {
  if (!tray) return
  const [x, y, w, h] = tray
  block(ctx, BC.tray, x, y, w + 2, h + 2)
  if (w > h) block(ctx, "#e0cfa8", x, y - 1.5, w, 3)
  else block(ctx, "#e0cfa8", x - 1.5, y, 3, h)
  for (const [letter, [bx, by, rad]] of bowls) {
    if (letter === cur) {
      traceOval(ctx, bx, by, 1.16 * rad, rad)
      ink(ctx, null, BC.sel, 4)
    }
    traceOval(ctx, bx, by, rad, 0.86 * rad)
    ink(ctx, BC.bowl, "#8d6e63", 2)
    traceOval(ctx, bx, by + 0.04 * rad, 0.84 * rad, 0.7 * rad)
    ink(ctx, BC.bowlIn)
    for (const [dx, dy] of BEAD_HEAP)
      crDrawBead(
        ctx,
        bx + dx * 0.62 * rad,
        by + (dy * 0.5 - 0.04) * rad,
        0.26 * rad,
        letter,
        false,
        BC.bowlIn,
      )
  }
}

function drawIron(ctx: Pen, x: number, y: number, s: number): void {
  const sole = [
    [-0.9, 0.5],
    [0.3, 0.5],
    [0.5, 0.05],
    [0.2, -0.25],
    [-0.9, -0.25],
  ].map(([dx, dy]): Point => [x + dx * s, y + dy * s])
  trace(ctx, sole)
  ctx.closePath()
  ink(ctx, "#90a4ae", "#455a64", 3)
  ctx.beginPath()
  ctx.rect(x - 0.62 * s, y - 0.52 * s, 0.67 * s, 0.27 * s)
  ink(ctx, "#ef5350", "#b71c1c", 3)
}

/** What no bead changes, kept for each surface: the pegboard with the tray, and the beads' looks. */
const kept = new WeakMap<
  Pen,
  { spec: BeadBoardSpec; look: string; ground: HTMLCanvasElement; stamp: ReturnType<typeof stamper> }
>()

function keptFor(ctx: Pen, W: number, H: number, st: BeadDrawState, L: BeadLayout) {
  const look = [W, H, L.cell, st.areas, st.mirror, st.cur, st.tray].join()
  let found = kept.get(ctx)
  if (found?.spec !== st.spec || found.look !== look) {
    const ground = crCanvas(W, H)
    block(ground.ctx, CR_GROUND, 0, 0, W + 1, H + 1)
    drawPegboard(ground.ctx, st, L)
    if (st.tray) drawTray(ground.ctx, L, st.cur)
    found = { spec: st.spec, look, ground: ground.cv, stamp: stamper(ctx, L.cell / 2 + 0.5) }
    kept.set(ctx, found)
  }
  return found
}

export function crBeadDraw(ctx: Pen, W: number, H: number, st: BeadDrawState, L: BeadLayout): void {
  const { spec, carry, carryTarget, ironFront = null } = st
  const { cell } = L
  const { ground, stamp } = keptFor(ctx, W, H, st, L)
  ctx.save()
  ctx.resetTransform()
  ctx.drawImage(ground, 0, 0)
  ctx.restore()
  for (const peg of spec.pegs) {
    const [x, y] = pegCentre(L, peg)
    const key = pegKey(...peg)
    const letter = st.beads.get(key)
    const ghost = st.guide && spec.guide?.get(key)
    if (letter && (st.ironed || (ironFront !== null && x <= ironFront)))
      stamp(`fused ${letter}`, x, y, pen => crDrawFused(pen, 0, 0, cell / 2 + 0.5, letter))
    else if (letter) stamp(`bead ${letter}`, x, y, pen => crDrawBead(pen, 0, 0, 0.46 * cell, letter))
    else if (ghost) stamp(`ghost ${ghost}`, x, y, pen => crDrawBead(pen, 0, 0, 0.46 * cell, ghost, true))
  }
  if (carry) {
    const radius = 0.56 * cell + 4
    if (carryTarget) {
      traceOval(ctx, ...pegCentre(L, carryTarget), 0.55 * cell)
      ink(ctx, null, "#fbc02d", 4)
    }
    traceOval(ctx, carry.x + 4, carry.y + 7, radius)
    ink(ctx, "#cfc6b3")
    crDrawBead(ctx, carry.x, carry.y, radius, carry.letter, false, CR_GROUND)
  }
  if (ironFront !== null) drawIron(ctx, ironFront, L.oy + (spec.h * cell) / 2, Math.max(40, 3 * cell))
}
