import { below, type Chance, seeded } from "../kit/random.ts"

/** One letter a cell, row by row; world.ts tells the letters. */
export type Grid = string[][]

export class SlRng implements Chance {
  readonly next: () => number

  constructor(seed: number) {
    this.next = seeded(seed).next
  }

  /** A whole number from 0 to n - 1. */
  ri(n: number): number {
    return below(n, this)
  }
}

export const slGrid = (cols: number, rows: number, letter: string): Grid =>
  Array.from({ length: rows }, () => Array<string>(cols).fill(letter))

/** Row by row from the top, and from left to right. */
export function eachCell(
  grid: readonly ArrayLike<string>[],
  visit: (x: number, y: number, letter: string) => void,
): void {
  for (let y = 0; y < grid.length; y++) for (let x = 0; x < grid[y].length; x++) visit(x, y, grid[y][x])
}

/** Sets a block of cells; with `only`, just those that hold one of its letters. */
export function block(grid: Grid, x0: number, y0: number, w: number, h: number, letter: string, only = "") {
  eachCell(grid, (x, y, old) => {
    if (x >= x0 && x < x0 + w && y >= y0 && y < y0 + h && (!only || only.includes(old))) grid[y][x] = letter
  })
}

/** From the centre of a cell to a point. */
export function squaredDistance(x: number, y: number, cx: number, cy: number): number {
  const [dx, dy] = [x + 0.5 - cx, y + 0.5 - cy]
  return dx * dx + dy * dy
}

export function slBlob(grid: Grid, cx: number, cy: number, radius: number, letter: string, only: string) {
  eachCell(grid, (x, y, old) => {
    if (squaredDistance(x, y, cx, cy) <= radius * radius && only.includes(old)) grid[y][x] = letter
  })
}

export function slScatter(grid: Grid, rng: SlRng, n: number, letter: string, only: string): void {
  for (let i = 0; i < n; i++) {
    const x = rng.ri(grid[0].length)
    const y = rng.ri(grid.length)
    if (only.includes(grid[y][x])) grid[y][x] = letter
  }
}

export function slBorder(grid: Grid, side: string, top: string): void {
  eachCell(grid, (x, y) => {
    if (x === 0 || x === grid[0].length - 1) grid[y][x] = side
    else if (y === 0 || y === grid.length - 1) grid[y][x] = top
  })
}
