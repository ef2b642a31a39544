import { clamp } from "../../kit/numbers.ts"
import type { Point } from "../../shell/prims.ts"
import { type BeadBoardSpec, type Peg, pegKey, pegOf } from "./rules.ts"
import { BEADS } from "./table.ts"

export interface BeadLayout {
  bowls: Map<string, [x: number, y: number, radius: number]>
  tray: [x: number, y: number, w: number, h: number] | null
  /** The pitch of the pegs, and the corner of their grid. */
  cell: number
  ox: number
  oy: number
}

export function crBeadLayout(W: number, H: number, spec: BeadBoardSpec, withTray: boolean): BeadLayout {
  const letters = [...BEADS.colours.keys()]
  const bowls: BeadLayout["bowls"] = new Map()
  let tray: BeadLayout["tray"] = null
  let [boardW, boardH] = [W, H]
  if (withTray && W > 1.2 * H) {
    const tw = clamp(0.22 * W, 150, 236)
    const rowH = (H - 20) / 7
    const radius = Math.max(16, 0.43 * Math.min(tw / 2, rowH))
    boardW = W - tw
    tray = [boardW, 0, tw, H]
    for (const [i, letter] of letters.entries())
      bowls.set(letter, [boardW + (tw / 2) * ((i % 2) + 0.5), 10 + rowH * (Math.floor(i / 2) + 0.5), radius])
  } else if (withTray) {
    const colW = W / 7
    const rowH = Math.min(74, 1.25 * colW)
    const radius = Math.max(14, 0.43 * Math.min(colW, rowH))
    boardH = H - 2 * rowH - 8
    tray = [0, boardH, W, H - boardH]
    for (const [i, letter] of letters.entries())
      bowls.set(letter, [colW * ((i % 7) + 0.5), boardH + 6 + rowH * (Math.floor(i / 7) + 0.5), radius])
  }
  const cell = clamp(Math.min((boardW - 24) / spec.w, (boardH - 24) / spec.h), 1, 62)
  return { bowls, tray, cell, ox: (boardW - cell * spec.w) / 2, oy: (boardH - cell * spec.h) / 2 }
}

export const pegCentre = (L: BeadLayout, [c, r]: Peg): Point => [
  L.ox + (c + 0.5) * L.cell,
  L.oy + (r + 0.5) * L.cell,
]

/** A board as it lies on its surface. */
type Laid = { spec: BeadBoardSpec; L: BeadLayout }

export function crBeadCellAt({ spec, L }: Laid, [x, y]: Point): Peg | null {
  const peg: Peg = [Math.floor((x - L.ox) / L.cell), Math.floor((y - L.oy) / L.cell)]
  return spec.pegSet.has(pegKey(...peg)) ? peg : null
}

/** The pegs that a finger crosses from a to b, each once. */
export function crBeadCellsBetween(board: Laid, a: Point, b: Point): Peg[] {
  const n = Math.max(1, Math.floor(Math.hypot(b[0] - a[0], b[1] - a[1]) / (0.3 * board.L.cell)))
  const crossed = new Set<string>()
  for (let i = 1; i <= n; i++) {
    const peg = crBeadCellAt(board, [a[0] + ((b[0] - a[0]) * i) / n, a[1] + ((b[1] - a[1]) * i) / n])
    if (peg) crossed.add(pegKey(...peg))
  }
  return [...crossed].map(pegOf)
}

export const crBeadBowlAt = (L: BeadLayout, [x, y]: Point): string | undefined =>
  [...L.bowls].find(([, [bx, by, radius]]) => Math.hypot(x - bx, y - by) <= 1.12 * radius)?.[0]

export const crBeadOverTray = ({ tray }: BeadLayout, [x, y]: Point): boolean =>
  !!tray && x >= tray[0] && x <= tray[0] + tray[2] && y >= tray[1] && y <= tray[1] + tray[3]
