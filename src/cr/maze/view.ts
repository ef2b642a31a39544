import { onDrag } from "../../kit/drag.ts"
import { clamp } from "../../kit/numbers.ts"
import { $ } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import type { Point } from "../../shell/prims.ts"
import { crCanvas, pointOn } from "../canvas.ts"
import { choose, crBoard, crBoardSize } from "../page.ts"
import { crMazeDraw, middleOf } from "./draw.ts"
import { type Bars, CR_HDR, crMazeBars, crMazeLayout, type MazeLayout } from "./layout.ts"
import type { Square } from "./rules.ts"
import { currentMaze, type MazeFrame } from "./state.ts"

/* The running maze on the board: its room, its zoom and its scrolling. */

const MOST_ZOOM = 5
/** The side in pixels that a finger needs of a square. */
const FINGER = 30

/** The zoom that shows such squares. */
export const fingerZoom = ({ base }: MazeLayout): number => clamp(FINGER / base, 1, MOST_ZOOM)

/** Puts the arrow pad where the screen has room, and notes what the maze must keep free. */
export function crMazePlacePad(frame: MazeFrame | null = currentMaze()): void {
  if (!frame) return
  const { full, pad } = frame
  const bar = $("crFsBar")
  const land = full && innerWidth > 1.1 * innerHeight
  const floats = !full && innerWidth <= innerHeight
  $("crgame").classList.toggle("crfull", full)
  $("crgame").toggleAttribute("data-full", full)
  $("crgame").classList.toggle("crland", land)
  $("crgame").classList.toggle("crside", !full)
  pad.classList.toggle("float", floats)
  const home = full ? bar : floats ? crBoard() : $("crTools")
  if (pad.parentElement !== home) home.append(pad)
  frame.hdr = full ? 0 : CR_HDR
  frame.res = floats ? pad.offsetHeight + 14 : full && !land ? bar.offsetHeight : 0
  frame.resR = land ? bar.offsetWidth : 0
}

export function crMazeCanvas(): void {
  const s = currentMaze()!
  const [W, H] = crBoardSize()
  crBoard().querySelector("canvas")?.remove()
  change(s, { ...crCanvas(W, H), W, H })
  crBoard().prepend(s.cv)
  onDrag(s.cv, s.touch)
}

export function crMazeFitKey(): string {
  const s = currentMaze()!
  return [...crBoardSize(), s.hdr, s.res, s.resR].join()
}

export function crMazeRefit(): void {
  const s = currentMaze()
  if (!s) return
  crMazePlacePad()
  if (s.fit === crMazeFitKey()) return
  s.fit = crMazeFitKey()
  // the old canvas takes its finger with it
  if (s.lastPt || s.panning || s.bar) s.touch.end()
  const before = fingerZoom(s.L)
  crMazeCanvas()
  // a smaller board needs more zoom for the same finger, but not once it is solved, or made whole by hand
  const stays = s.solved || (s.view.z === 1 && before > 1)
  crMazeZoom(stays ? 1 : fingerZoom(crMazeL()) / before)
}

export function crMazeFs(on: boolean): void {
  const s = currentMaze()
  if (!s) return
  s.full = on
  choose("mazeFull", on)
  crMazeRefit()
}

export function crMazeL(): MazeLayout {
  const s = currentMaze()!
  return crMazeLayout(s.W, s.H, s.p, s.view, s.res, s.hdr, s.resR)
}

export function crMazeRedraw(): void {
  const s = currentMaze()
  if (s) crMazeDraw(s.ctx, s.W, s.H, s.p, s, s.L)
}

export function crMazeSetView(): void {
  currentMaze()!.L = crMazeL()
  crMazeRedraw()
}

export const centreOn = ([x, y]: Square, { w, h }: { w: number; h: number }) => ({
  cx: (x + 0.5) / w,
  cy: (y + 0.5) / h,
})

export function crMazeZoom(f: number): void {
  const s = currentMaze()
  if (!s) return
  const z = clamp(s.view.z * f, 1, MOST_ZOOM)
  const end = s.path.at(-1)
  change(s.view, { z: z < 1.02 ? 1 : z, ...(end && centreOn(end, s.p)) })
  crMazeSetView()
}

/** Keeps the line's end in sight. The caller redraws. */
export function crMazeFollow(): void {
  const s = currentMaze()
  const end = s?.path.at(-1)
  if (!s || !end || s.view.z <= 1) return
  const { hdr, aw, ah, cell } = s.L
  const [x, y] = middleOf(end, s.L)
  const m = Math.max(36, cell)
  if (x >= m && x <= 4 + aw - m && y >= hdr + m && y <= hdr + 4 + ah - m) return
  change(s.view, centreOn(end, s.p))
  s.L = crMazeL()
}

export function squareAt([x, y]: Point): Square | null {
  const { L, p } = currentMaze()!
  if (x > L.aw + 5 || y > L.hdr + L.ah + 5 || y < L.hdr) return null
  const c: Square = [Math.floor((x - L.ox) / L.cell), Math.floor((y - L.oy) / L.cell)]
  return p.maze.has(c) ? c : null
}

export const mazePoint = (event: PointerEvent): Point => pointOn(currentMaze()!.cv, event)

export const crMazeCell = (event: PointerEvent): Square | null => squareAt(mazePoint(event))

function bars(): Bars {
  const s = currentMaze()!
  return crMazeBars(s.W, s.H, s.p, s.L)
}

export function crMazeBarHit(event: PointerEvent): "h" | "v" | null {
  const [x, y] = mazePoint(event)
  const hit = (["v", "h"] as const).find(axis => {
    const bar = bars()[axis]
    return bar && x >= bar.x - 10 && x <= bar.x + bar.w + 10 && y >= bar.y - 10 && y <= bar.y + bar.h + 10
  })
  return hit ?? null
}

export function crMazeBarTo(axis: "h" | "v", event: PointerEvent): void {
  const { view, L, p } = currentMaze()!
  const bar = bars()[axis]
  if (!bar) return
  const [x, y] = mazePoint(event)
  const centre = (along: number, area: number, whole: number) => {
    const f = clamp((along - bar.tl / 2) / Math.max(1, area - bar.tl), 0, 1)
    return clamp((area / 2 + f * (whole - area)) / whole, 0, 1)
  }
  if (axis === "h") view.cx = centre(x - bar.x, L.aw, L.cell * p.w)
  else view.cy = centre(y - bar.y, L.ah, L.cell * p.h)
  crMazeSetView()
}

/** Begins a pan from what is in the middle now: a centre near an edge can't be shown, and would lag. */
export function beginPan(event: PointerEvent): void {
  const s = currentMaze()!
  const { ox, oy, aw, ah, hdr, cell } = s.L
  s.panning = {
    from: mazePoint(event),
    cx: (4 + aw / 2 - ox) / (cell * s.p.w),
    cy: (hdr + 4 + ah / 2 - oy) / (cell * s.p.h),
  }
}

export function panTo(event: PointerEvent): void {
  const { view, panning, L, p } = currentMaze()!
  if (!panning) return
  const [x, y] = mazePoint(event)
  view.cx = clamp(panning.cx - (x - panning.from[0]) / (L.cell * p.w), 0, 1)
  view.cy = clamp(panning.cy - (y - panning.from[1]) / (L.cell * p.h), 0, 1)
  crMazeSetView()
}
