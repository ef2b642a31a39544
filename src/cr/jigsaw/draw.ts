import { pixelRatio } from "../../kit/canvas.ts"
import { crCanvas, ink, trace } from "../canvas.ts"
import { boxWith, place } from "../page.ts"
import { scene } from "../pictures.ts"
import type { ScenePicture } from "../store.ts"
import { cutShapes, type JigEvent, type JigLayout, type Piece } from "./rules.ts"

export interface JigPiece extends Piece {
  cv: HTMLCanvasElement
  el: HTMLElement
}

const PLACED_LEVEL = 2
export const LOOSE_LEVEL = 10

export const DROP_TEXTS: Record<JigEvent["r"], string> = {
  placed: "status.jigsaw.snap",
  joined: "status.jigsaw.join",
  drop: "status.jigsaw.ready",
}

export const crJigSource = (pic: ScenePicture, bw: number, bh: number): HTMLCanvasElement =>
  scene(pic.parts, bw, bh, bw / pic.w).cv

/** Cuts each piece once into a surface of its own, so that a drag only moves elements. */
export function crJigCut(
  src: HTMLCanvasElement,
  dpr: number,
  bw: number,
  bh: number,
  cols: number,
  rows: number,
  seed: number,
): JigPiece[] {
  return cutShapes(bw, bh, cols, rows, seed).map(piece => {
    const { home, size, outline } = piece
    const { cv, ctx } = crCanvas(...size)
    ctx.translate(-home[0], -home[1])
    trace(ctx, outline)
    ctx.closePath()
    ctx.save()
    ctx.clip()
    ctx.drawImage(src, home[0] * dpr, home[1] * dpr, size[0] * dpr, size[1] * dpr, ...home, ...size)
    ctx.restore()
    ink(ctx, null, "#3e2723", 2)
    const el = place(boxWith("crpiece", [cv]), 0, 0, ...size)
    Object.assign(el.dataset, { r: piece.r, c: piece.c })
    return { ...piece, cv, el }
  })
}

export const cutPicture = (
  pic: ScenePicture,
  { bw, bh }: JigLayout,
  cols: number,
  rows: number,
  seed: number,
) => crJigCut(crJigSource(pic, bw, bh), pixelRatio(), bw, bh, cols, rows, seed)

export const frameAndTray = ({ bx, by, bw, bh, tray }: JigLayout): HTMLElement[] => [
  place(boxWith("crjigframe", []), bx - 3, by - 3, bw + 6, bh + 6),
  place(boxWith("crjigtray", []), tray[0] - 2, tray[1], tray[2] + 4, tray[3]),
]

/** Shows a piece where it lies; a loose one at the given level, else at the one it has. */
export function showPiece({ el, pos, placed }: JigPiece, level?: number): HTMLElement {
  el.style.transform = `translate(${pos[0]}px, ${pos[1]}px)`
  el.classList.toggle("placed", placed)
  if (placed || level) el.style.zIndex = String(placed ? PLACED_LEVEL : level)
  return el
}
