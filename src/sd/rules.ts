import type { SdSize } from "./defaults.ts"

/** The squares row by row: 0 is empty, 1 to n a colour. */
export type SdGrid = number[]

/** The rows and columns of one box. */
export const SD_BOX: Record<SdSize, readonly [rows: number, columns: number]> = {
  4: [2, 2],
  6: [2, 3],
  9: [3, 3],
}

export interface SdUnits {
  /** The squares of each row, then of each column, then of each box. */
  units: number[][]
  /** Each square's row, column and box. */
  of: number[][]
  /** The other squares of those. */
  peers: number[][]
}

const GEOMETRY = new Map<SdSize, SdUnits>()

export function sdUnits(n: SdSize): SdUnits {
  const kept = GEOMETRY.get(n)
  if (kept) return kept
  const [high, wide] = SD_BOX[n]
  const of = Array.from({ length: n * n }, (_, i) => {
    const [row, column] = [Math.floor(i / n), i % n]
    return [row, n + column, 2 * n + Math.floor(row / high) * (n / wide) + Math.floor(column / wide)]
  })
  const units = Array.from({ length: 3 * n }, (_, unit) => [...of.keys()].filter(i => of[i].includes(unit)))
  const peers = of.map((own, i) =>
    [...new Set(own.flatMap(unit => units[unit]))].filter(other => other !== i),
  )
  GEOMETRY.set(n, { units, of, peers })
  return { units, of, peers }
}

export const sdUnitKind = (n: SdSize, unit: number) => (unit < n ? "row" : unit < 2 * n ? "col" : "box")

/** A colour's bit in a set of candidates or notes. */
export const sdBit = (colour: number): number => (1 << colour) >> 1

export function sdBits(mask: number): number {
  let count = 0
  for (let rest = mask; rest; rest &= rest - 1) count++
  return count
}

/** The colours of a set, ascending. */
export function sdColoursOf(mask: number): number[] {
  const colours = []
  for (let colour = 1; sdBit(colour) <= mask; colour++) if (mask & sdBit(colour)) colours.push(colour)
  return colours
}

/** For each unit, the set of colours that it holds. */
const heldBy = (grid: SdGrid, n: SdSize): number[] =>
  sdUnits(n).units.map(unit => unit.reduce((held, i) => held | sdBit(grid[i]), 0))

const freeIn = (held: number[], own: number[], n: SdSize): number =>
  ((1 << n) - 1) & ~(held[own[0]] | held[own[1]] | held[own[2]])

export function sdCandidates(grid: SdGrid, n: SdSize): number[] {
  const held = heldBy(grid, n)
  return sdUnits(n).of.map((own, i) => (grid[i] ? 0 : freeIn(held, own, n)))
}

/** Counts the solutions up to a limit, and keeps the first. */
export function sdCount(start: SdGrid, n: SdSize, limit: number): { count: number; first: SdGrid | null } {
  const { of } = sdUnits(n)
  const grid = [...start]
  const held = heldBy(grid, n)
  const empty = [...grid.keys()].filter(i => !grid[i])
  const found = { count: 0, first: null as SdGrid | null }
  function search(): void {
    let cell = -1
    let fewest = n + 1
    for (const i of empty) {
      if (grid[i]) continue
      const count = sdBits(freeIn(held, of[i], n))
      if (count >= fewest) continue
      cell = i
      fewest = count
      if (count <= 1) break
    }
    if (cell < 0) {
      found.count++
      found.first ??= [...grid]
      return
    }
    const free = freeIn(held, of[cell], n)
    for (let colour = 1; colour <= n && found.count < limit; colour++) {
      const bit = sdBit(colour)
      if (!(free & bit)) continue
      grid[cell] = colour
      for (const unit of of[cell]) held[unit] ^= bit
      search()
      for (const unit of of[cell]) held[unit] ^= bit
    }
    grid[cell] = 0
  }
  search()
  return found
}

/** "naked": the square's only colour. "hidden": the colour's only square in that unit. */
export interface SdSingle {
  cell: number
  val: number
  kind: "naked" | "hidden"
  unit?: number
}

function nextSingle(grid: SdGrid, n: SdSize): SdSingle | null {
  const candidates = sdCandidates(grid, n)
  const cell = candidates.findIndex(mask => sdBits(mask) === 1)
  if (cell >= 0) return { cell, val: sdColoursOf(candidates[cell])[0], kind: "naked" }
  for (const [unit, squares] of sdUnits(n).units.entries())
    for (let val = 1; val <= n; val++) {
      const places = squares.filter(i => candidates[i] & sdBit(val))
      if (places.length === 1) return { cell: places[0], val, kind: "hidden", unit }
    }
  return null
}

/** Fills in singles for as long as there are any, or `maxSteps` of them. */
export function sdSingles(start: SdGrid, n: SdSize, maxSteps = 0) {
  const grid = [...start]
  const steps: SdSingle[] = []
  while (!maxSteps || steps.length < maxSteps) {
    const step = nextSingle(grid, n)
    if (!step) break
    grid[step.cell] = step.val
    steps.push(step)
  }
  return { solved: !grid.includes(0), grid, steps }
}

/** The squares whose colour is repeated in one of their units. */
export function sdConflicts(grid: SdGrid, n: SdSize): Set<number> {
  const { peers } = sdUnits(n)
  return new Set([...grid.keys()].filter(i => grid[i] && peers[i].some(other => grid[other] === grid[i])))
}

export type SdHint = ({ type: "single" } & SdSingle) | { type: "wrong" | "guess"; cell: number; val: number }

export function sdHint(grid: SdGrid, solution: SdGrid, n: SdSize): SdHint | null {
  const wrong = grid.findIndex((colour, i) => colour && colour !== solution[i])
  if (wrong >= 0) return { type: "wrong", cell: wrong, val: solution[wrong] }
  const single = nextSingle(grid, n)
  if (single) return { type: "single", ...single }
  if (!grid.includes(0)) return null
  const counts = sdCandidates(grid, n).map((mask, i) => (grid[i] ? n + 1 : sdBits(mask)))
  const cell = counts.indexOf(Math.min(...counts))
  return { type: "guess", cell, val: solution[cell] }
}

export const sdSolved = (grid: SdGrid, solution: SdGrid): boolean =>
  grid.every((colour, i) => colour === solution[i])
