import { sharpCanvas } from "../kit/canvas.ts"
import type { Point } from "../shell/prims.ts"

export type Pen = CanvasRenderingContext2D

/** A sharp drawing surface of w × h layout pixels, and its context. */
export function crCanvas(w: number, h: number): { cv: HTMLCanvasElement; ctx: Pen } {
  const { canvas, pen } = sharpCanvas(w, h)
  return { cv: canvas, ctx: pen }
}

/** The same pixels at the same shown size. */
export function crCopyCanvas(src: HTMLCanvasElement): HTMLCanvasElement {
  const copy = src.cloneNode() as HTMLCanvasElement
  copy.getContext("2d")!.drawImage(src, 0, 0)
  return copy
}

/** Where a pointer is on a surface, in the surface's own layout pixels, also when the page has shrunk it. */
export function pointOn(cv: HTMLElement, event: { clientX: number; clientY: number }): Point {
  const box = cv.getBoundingClientRect()
  const shrunk = box.width / Number.parseFloat(cv.style.width) || 1
  return [(event.clientX - box.left) / shrunk, (event.clientY - box.top) / shrunk]
}

export function trace(ctx: Pen, pts: readonly Point[]): void {
  ctx.beginPath()
  for (const [x, y] of pts) ctx.lineTo(x, y)
}

export function traceOval(ctx: Pen, x: number, y: number, rx: number, ry = rx): void {
  ctx.beginPath()
  ctx.ellipse(x, y, Math.max(0, rx), Math.max(0, ry), 0, 0, 2 * Math.PI)
}

/** Fills and outlines the traced path; either may be left out. */
export function ink(ctx: Pen, fill: string | null, line?: string, width = 1): void {
  if (fill) {
    ctx.fillStyle = fill
    ctx.fill()
  }
  if (line) {
    ctx.strokeStyle = line
    ctx.lineWidth = width
    ctx.lineCap = "round"
    ctx.lineJoin = "round"
    ctx.stroke()
  }
}

export function polyline(ctx: Pen, pts: readonly Point[], colour: string, width: number): void {
  trace(ctx, pts)
  ink(ctx, null, colour, width)
}

export function block(ctx: Pen, colour: string, x: number, y: number, w: number, h: number): void {
  ctx.fillStyle = colour
  ctx.fillRect(x, y, w, h)
}
