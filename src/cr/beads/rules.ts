import { BEADS } from "./table.ts"

export const BEAD_REACH = 0.9
export const BEAD_HISTORY = 300

export type Peg = [c: number, r: number]
/** Peg key -> colour letter. */
export type Beads = Map<string, string>
/** The pegs that changed; null where one became empty. */
export type BeadDiff = [peg: string, letter: string | null][]

export const pegKey = (c: number, r: number): string => `${c},${r}`
export const pegOf = (key: string) => key.split(",").map(Number) as Peg

interface BeadAreas {
  regionOf: Map<string, number>
  regions: { letter: string; cells: string[]; tone: number; near: Set<number> }[]
}

export interface BeadBoardSpec {
  key: string
  w: number
  h: number
  pegs: Peg[]
  pegSet: Set<string>
  /** The pattern to copy. */
  guide?: Beads
  rows?: string[]
  areas?: BeadAreas
}

export function crBoardSpec(key: string): BeadBoardSpec | null {
  const board = BEADS.boards.get(key)
  if (!board) return null
  const { w, h } = board
  const rows = board.square ? undefined : board.rows
  const letters: Beads = new Map()
  const pegs: Peg[] = []
  for (let r = 0; r < h; r++)
    for (let c = 0; c < w; c++) {
      const letter = rows?.[r]?.[c] ?? "."
      if (letter !== ".") letters.set(pegKey(c, r), letter)
      if (letter !== "." || !rows) pegs.push([c, r])
    }
  const pegSet = new Set(pegs.map(peg => pegKey(...peg)))
  return { key, w, h, pegs, pegSet, rows, guide: board.pattern && rows ? letters : undefined }
}

/** The pattern's patches of one colour, toned so that neighbours differ. */
export function crBeadAreas(spec: BeadBoardSpec): BeadAreas {
  if (spec.areas) return spec.areas
  const guide: Beads = spec.guide ?? new Map()
  const { regionOf, regions } = (spec.areas = { regionOf: new Map(), regions: [] } as BeadAreas)
  for (const [first, letter] of guide) {
    if (regionOf.has(first)) continue
    const cells: string[] = []
    const found = [first]
    regionOf.set(first, regions.length)
    for (let key = found.pop(); key; key = found.pop()) {
      cells.push(key)
      const [c, r] = pegOf(key)
      for (const next of [pegKey(c + 1, r), pegKey(c - 1, r), pegKey(c, r + 1), pegKey(c, r - 1)])
        if (guide.get(next) === letter && !regionOf.has(next)) {
          regionOf.set(next, regions.length)
          found.push(next)
        }
    }
    regions.push({ letter, cells, tone: 0, near: new Set() })
  }
  for (const [key, here] of regionOf) {
    const [c, r] = pegOf(key)
    for (const there of [regionOf.get(pegKey(c + 1, r)), regionOf.get(pegKey(c, r + 1))])
      if (there !== undefined && there !== here) {
        regions[here].near.add(there)
        regions[there].near.add(here)
      }
  }
  for (const region of regions) {
    const held = [...region.near].map(other => regions[other].tone)
    region.tone = [0, 1, 2, 3].find(tone => !held.includes(tone)) ?? 0
  }
  return spec.areas
}

export function beadDiff(before: Beads, after: Beads): BeadDiff {
  return [...new Set([...before.keys(), ...after.keys()])]
    .filter(key => before.get(key) !== after.get(key))
    .map(key => [key, after.get(key) ?? null])
}

export class BeadModel {
  readonly key: string
  readonly w: number
  readonly h: number
  beads: Beads = new Map()
  undoStack: Beads[] = []
  redoStack: Beads[] = []
  /** A gesture has begun and not yet settled. */
  open = false
  ironed = false

  constructor(readonly spec: BeadBoardSpec) {
    this.key = spec.key
    this.w = spec.w
    this.h = spec.h
  }

  has(c: number, r: number): boolean {
    return this.spec.pegSet.has(pegKey(c, r))
  }

  at(c: number, r: number): string | undefined {
    return this.beads.get(pegKey(c, r))
  }

  twin(c: number, r: number): Peg | null {
    const other = this.w - 1 - c
    return other !== c && this.has(other, r) ? [other, r] : null
  }

  /** The peg nearest to a point that is given in pitches from the grid's corner. */
  nearestPeg(fx: number, fy: number, reach: number): Peg | null {
    const span = Math.ceil(reach) + 1
    let nearest: Peg | null = null
    let least = reach * reach
    for (let r = Math.floor(fy) - span; r <= Math.floor(fy) + span; r++)
      for (let c = Math.floor(fx) - span; c <= Math.floor(fx) + span; c++) {
        const distance = (c + 0.5 - fx) ** 2 + (r + 0.5 - fy) ** 2
        if (distance > least || !this.has(c, r)) continue
        least = distance
        nearest = [c, r]
      }
    return nearest
  }

  begin(): void {
    this.undoStack.push(new Map(this.beads))
    if (this.undoStack.length > BEAD_HISTORY) this.undoStack.shift()
    this.redoStack = []
    this.open = true
  }

  settle(): void {
    const before = this.undoStack.at(-1)
    if (this.open && before && !beadDiff(before, this.beads).length) this.undoStack.pop()
    this.open = false
  }

  undo(): boolean {
    return this.step(this.undoStack, this.redoStack)
  }

  redo(): boolean {
    return this.step(this.redoStack, this.undoStack)
  }

  private step(from: Beads[], to: Beads[]): boolean {
    const beads = from.pop()
    if (!beads) return false
    to.push(new Map(this.beads))
    this.beads = beads
    return true
  }

  put(c: number, r: number, letter: string): boolean {
    if (!this.has(c, r) || this.at(c, r) === letter) return false
    this.beads.set(pegKey(c, r), letter)
    return true
  }

  take(c: number, r: number): string | undefined {
    const letter = this.at(c, r)
    this.beads.delete(pegKey(c, r))
    return letter
  }

  complete(): boolean {
    const pattern = [...(this.spec.guide ?? [])]
    return pattern.length > 0 && pattern.every(([key, letter]) => this.beads.get(key) === letter)
  }

  count(): number {
    return this.beads.size
  }
}
