/*
 * A saved world is only its seed, so the order of the draws and of the arithmetic here is a file format:
 * change either, and every saved dinosaur stands in another world.
 */
import { clamp } from "../kit/numbers.ts"
import {
  block,
  eachCell,
  type Grid,
  type SlRng,
  slBlob,
  slBorder,
  slGrid,
  slScatter,
  squaredDistance,
} from "./grid.ts"
import type { Theme } from "./kinds.ts"

const { floor, max, min } = Math

export function slGenCastle(rng: SlRng, cols: number, rows: number): Grid {
  const g = slGrid(cols, rows, ".")
  const cw = max(6, floor(cols * 0.5 + 0.5))
  const ch = max(5, floor(rows * 0.42 + 0.5))
  const x0 = floor((cols - cw) / 2) + rng.ri(3) - 1
  const y0 = floor((rows - ch) / 2) + rng.ri(3) - 1
  block(g, x0 - 1, y0 - 1, cw + 2, ch + 2, "w")
  block(g, x0, y0, cw, ch, "#")
  block(g, x0 + 1, y0 + 1, cw - 2, ch - 2, ".")
  for (const y of [y0, y0 + ch - 1]) for (const x of [x0, x0 + cw - 1]) g[y][x] = "T"

  const kh = ch >= 6 ? 2 : 1
  const ky = y0 + floor((ch - kh) / 2)
  block(g, x0 + floor(cw / 2) - 1, ky, 2, kh, "K")

  const gateRows = Array.from({ length: ch - 2 }, (_, i) => y0 + 1 + i).filter(y => y < ky || y >= ky + kh)
  const gate = (wall: number, moat: number) => {
    const y = gateRows[rng.ri(gateRows.length)]
    g[y][wall] = "."
    g[y][moat] = "b"
  }
  const mode = rng.ri(3)
  if (mode !== 1) gate(x0, x0 - 1)
  if (mode !== 0) gate(x0 + cw - 1, x0 + cw)

  slScatter(g, rng, max(4, floor((cols * rows) / 30)), "t", ".")
  slScatter(g, rng, floor((cols * rows) / 70), "r", ".")
  slBorder(g, "t", "t")
  return g
}

export function slGenNature(rng: SlRng, cols: number, rows: number): Grid {
  const g = slGrid(cols, rows, ".")
  const bx = floor(cols / 2) + rng.ri(3) - 1
  const w = 2 + rng.ri(2)
  for (let y = 0, off = 0; y < rows; y++) {
    off = clamp(off + rng.ri(3) - 1, -1, 1)
    block(g, bx + off, y, w, 1, "c")
  }
  block(g, 0, 3 + rng.ri(rows - 6), cols, 1, "b", "c")

  const middle = rng.ri(2) === 0 ? bx / 2 : (bx + w + cols - 1) / 2
  const pondX = middle + rng.ri(3) - 1
  const pondY = 3 + rng.ri(rows - 6) + 0.5
  slBlob(g, pondX, pondY, 1.5 + 0.5 * rng.ri(2), "w", ".")

  for (let grove = 0; grove < 4; grove++) {
    const cx = 1 + rng.ri(cols - 2)
    const cy = 1 + rng.ri(rows - 2)
    for (let y = cy - 1; y <= cy + 1; y++)
      for (let x = cx - 1; x <= cx + 1; x++) if (g[y][x] === "." && rng.next() < 0.6) g[y][x] = "t"
  }
  slScatter(g, rng, floor((cols * rows) / 60), "r", ".")
  slBorder(g, "r", "t")
  return g
}

/** Land, as ".", where five round hills together stand high enough. */
function land(rng: SlRng, cols: number, rows: number, attempt: number): Grid {
  const [cx, cy] = [cols / 2, rows / 2]
  const r0 = min(cols, rows) * 0.42 + 0.12 * attempt
  const hills = [[cx, cy, r0]]
  for (let i = 0; i < 4; i++) {
    const x = cx + (rng.next() * 2 - 1) * cols * 0.25
    const y = cy + (rng.next() * 2 - 1) * rows * 0.28
    hills.push([x, y, r0 * (0.5 + 0.35 * rng.next())])
  }
  const g = slGrid(cols, rows, "w")
  for (let y = 1; y < rows - 1; y++)
    for (let x = 1; x < cols - 1; x++) {
      let height = 0
      for (const [hx, hy, radius] of hills) {
        const d2 = squaredDistance(x, y, hx, hy)
        const part = 1 - d2 / (radius * radius)
        if (d2 < radius * radius) height += part * part
      }
      if (height > 0.18) g[y][x] = "."
    }
  return g
}

export function slGenIsland(rng: SlRng, cols: number, rows: number): Grid {
  let g: Grid = []
  for (let attempt = 0; attempt < 5; attempt++) {
    g = land(rng, cols, rows, attempt)
    if (g.flat().filter(letter => letter === ".").length >= cols * rows * 0.28) break
  }
  eachCell(g, (x, y, letter) => {
    if (letter === "." && [g[y][x + 1], g[y][x - 1], g[y + 1][x], g[y - 1][x]].includes("w")) g[y][x] = "s"
  })

  const ponds: [number, number][] = []
  for (let y = 2; y <= rows - 3; y++)
    for (let x = 2; x <= cols - 4; x++) {
      const dry = g.slice(y - 1, y + 2).every(row => !row.slice(x - 1, x + 3).includes("w"))
      if (dry && g[y][x] === "." && g[y][x + 1] === ".") ponds.push([x, y])
    }
  if (ponds.length) block(g, ...ponds[rng.ri(ponds.length)], 2, 1, "w")

  eachCell(g, (x, y, letter) => {
    if (letter !== ".") return
    const v = rng.next()
    if (v < 0.27) g[y][x] = v < 0.24 ? "p" : "r"
  })
  return g
}

export function slGenVolcano(rng: SlRng, cols: number, rows: number): Grid {
  const g = slGrid(cols, rows, ".")
  const vx = floor(cols / 2) - 1 + rng.ri(3) - 1
  const vy = 1 + rng.ri(2)
  block(g, vx, vy, 3, 3, "V")

  const rivers = 1 + rng.ri(2)
  for (let k = 0; k < rivers; k++) {
    // the first river draws too, to no effect
    let x = vx + 1 + (rng.ri(3) - 1) * k
    for (let y = vy + 3; y < rows - 1; y++) {
      block(g, x, y, 1 + rng.ri(2), 1, "l", ".")
      x = clamp(x + rng.ri(3) - 1, 2, cols - 4)
    }
  }
  block(g, 0, vy + 5 + rng.ri(max(1, rows - 3 - (vy + 5))), cols, 1, "b", "l")

  const poolX = 3 + rng.ri(cols - 6) + 0.5
  const poolY = vy + 5 + rng.ri(max(1, rows - vy - 8)) + 0.5
  slBlob(g, poolX, poolY, 1.5, "l", ".")
  slScatter(g, rng, floor((cols * rows) / 25), "r", ".")
  slScatter(g, rng, floor((cols * rows) / 45), "t", ".")
  slBorder(g, "r", "r")
  return g
}

export function slGenDesert(rng: SlRng, cols: number, rows: number): Grid {
  const g = slGrid(cols, rows, ".")
  const pits = 3 + rng.ri(2)
  for (let i = 0; i < pits; i++) {
    const x = 2.5 + rng.next() * (cols - 5)
    const y = 2.5 + rng.next() * (rows - 5)
    slBlob(g, x, y, 1.0 + rng.next() * 0.7, "q", ".")
  }

  const ox = 3 + rng.next() * (cols - 6)
  const oy = 3 + rng.next() * (rows - 6)
  slBlob(g, ox, oy, 1.6, "w", ".")
  eachCell(g, (x, y, letter) => {
    const d2 = squaredDistance(x, y, ox, oy)
    if (d2 >= 1.9 * 1.9 && d2 <= 3.0 * 3.0 && letter === "." && rng.next() < 0.5) g[y][x] = "p"
  })

  const gx = 2 + rng.ri(cols - 4)
  const gy = 1 + rng.ri(max(1, rows - 7))
  block(g, gx, gy, 1, 4 + rng.ri(2), "c", ".")
  slScatter(g, rng, floor((cols * rows) / 26), "t", ".")
  slScatter(g, rng, floor((cols * rows) / 45), "r", ".")
  slBorder(g, "r", "r")
  return g
}

export const SL_GENERATORS: Record<Theme, typeof slGenCastle> = {
  castle: slGenCastle,
  nature: slGenNature,
  island: slGenIsland,
  volcano: slGenVolcano,
  desert: slGenDesert,
}
