import { isRoomy } from "../../shell/device.ts"
import type { Point } from "../../shell/prims.ts"
import { block, crCanvas, ink, type Pen, polyline } from "../canvas.ts"
import { CR_GROUND, crArt } from "../pictures.ts"
import { artName, crCap, crt } from "../texts.ts"
import { type Bars, CR_HDR, crMazeBars, type MazeLayout } from "./layout.ts"
import type { MazePuzzle, Square } from "./rules.ts"

export interface MazeState {
  path: Square[]
  showRoute: boolean
  hintCells: Square[]
}

export const taskLine = ({ theme }: MazePuzzle): string =>
  crt("task.line", crCap(artName(theme.hero)), artName(theme.goal))

export const sizeWord = (p: MazePuzzle): string => crt(`diff.${p.difficulty}`).toLowerCase()

export const middleOf = ([x, y]: Square, L: MazeLayout): Point => [
  L.ox + (x + 0.5) * L.cell,
  L.oy + (y + 0.5) * L.cell,
]

function tracePill(ctx: Pen, x: number, y: number, w: number, h: number): void {
  const r = Math.max(0, Math.min(w, h) / 2)
  ctx.beginPath()
  ctx.moveTo(x + r, y)
  ctx.arcTo(x + w, y, x + w, y + h, r)
  ctx.arcTo(x + w, y + h, x, y + h, r)
  ctx.arcTo(x, y + h, x, y, r)
  ctx.arcTo(x, y, x + w, y, r)
  ctx.closePath()
}

export function crMazeDrawBars(ctx: Pen, bars: Bars): void {
  for (const bar of Object.values(bars)) {
    tracePill(ctx, bar.x, bar.y, bar.w, bar.h)
    ink(ctx, "#e3d6b4", "#b9a577")
    if (bar === bars.h) tracePill(ctx, bar.t0, bar.y, bar.tl, bar.h)
    else tracePill(ctx, bar.x, bar.t0, bar.w, bar.tl)
    ink(ctx, "#2b6fd6", "#ffffff", 2)
  }
}

function drawHeader(ctx: Pen, W: number, { theme }: MazePuzzle): void {
  crArt(ctx, theme.hero, 10, 6, 42)
  crArt(ctx, theme.goal, W - 52, 6, 42)
  ctx.beginPath()
  ctx.moveTo(64, 28)
  ctx.lineTo(W - 74, 28)
  ctx.moveTo(W - 84, 18)
  ctx.lineTo(W - 70, 28)
  ctx.lineTo(W - 84, 38)
  ink(ctx, null, "#8d6e63", 4)
}

/** Who wants to go where, for the full screen's bar. */
export function taskPicture(p: MazePuzzle): HTMLElement {
  const zoom = isRoomy() ? 1.25 : 1
  const { cv, ctx } = crCanvas(156 * zoom, CR_HDR * zoom)
  ctx.scale(zoom, zoom)
  drawHeader(ctx, 156, p)
  cv.role = "img"
  cv.ariaLabel = taskLine(p)
  return cv
}

function drawWalls(ctx: Pen, { maze, w, h }: MazePuzzle, { ox, oy, cell }: MazeLayout): void {
  const wall = (x: number, y: number, dx: number, dy: number) => {
    ctx.moveTo(ox + x * cell, oy + y * cell)
    ctx.lineTo(ox + (x + dx) * cell, oy + (y + dy) * cell)
  }
  ctx.beginPath()
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) {
      if (!maze.open([x, y], "N")) wall(x, y, 1, 0)
      if (!maze.open([x, y], "W")) wall(x, y, 0, 1)
    }
  wall(0, h, w, 0)
  wall(w, 0, 0, h)
  ink(ctx, null, "#5d4037", Math.max(2, 0.1 * cell))
}

export function crMazeDraw(
  ctx: Pen,
  W: number,
  H: number,
  p: MazePuzzle,
  st: MazeState,
  L: MazeLayout,
): void {
  const { cell } = L
  block(ctx, CR_GROUND, 0, 0, W + 1, H + 1)
  if (L.hdr > 0) drawHeader(ctx, W, p)
  ctx.save()
  if (cell > L.base) {
    ctx.beginPath()
    ctx.rect(0, L.hdr, L.aw + 5, L.ah + 5)
    ctx.clip()
  }
  for (const [squares, colour, width, opacity] of [
    [st.showRoute ? p.solution : [], "#43a047", 0.3, 0.55],
    [st.hintCells, "#1e88e5", 0.3, 0.7],
    [st.path, "#ef5350", 0.34, 0.85],
  ] as const) {
    const pts = squares.map(c => middleOf(c, L))
    ctx.globalAlpha = opacity
    if (pts.length >= 2) polyline(ctx, pts, colour, Math.max(4, width * cell))
  }
  ctx.globalAlpha = 1
  const stand = (key: string, [x, y]: Square, flip = false) =>
    crArt(ctx, key, L.ox + x * cell + 2, L.oy + y * cell + 2, cell - 4, flip)
  for (const [at, key] of p.decoys) stand(key, p.maze.square(at))
  stand(p.theme.hero, p.start)
  stand(p.theme.goal, p.goal, true)
  drawWalls(ctx, p, L)
  ctx.restore()
  crMazeDrawBars(ctx, crMazeBars(W, H, p, L))
}
