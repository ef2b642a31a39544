import { own } from "../../kit/records.ts"
import { crRng, crSeed, type Rng } from "../chance.ts"
import type { Difficulty } from "../defaults.ts"
import { CR, type MazeStory } from "../store.ts"

export type Square = [x: number, y: number]
export type Dims = [w: number, h: number]

export const MZ = {
  N: { dx: 0, dy: -1, bit: 1, opposite: "S" },
  E: { dx: 1, dy: 0, bit: 2, opposite: "W" },
  S: { dx: 0, dy: 1, bit: 4, opposite: "N" },
  W: { dx: -1, dy: 0, bit: 8, opposite: "E" },
} as const

type Direction = keyof typeof MZ
const DIRECTIONS = Object.keys(MZ) as Direction[]

export const MZ_DIFFS = {
  easy: { w: 9, h: 7, decoys: 3 },
  normal: { w: 15, h: 11, decoys: 5 },
  hard: { w: 21, h: 15, decoys: 7 },
} satisfies Record<Difficulty, object>

export const difficultyOf = (given: unknown): Difficulty =>
  typeof given === "string" && own(MZ_DIFFS, given) ? (given as Difficulty) : "easy"

export const crSame = (a: Square | undefined, b: Square | undefined): boolean =>
  !!a && !!b && a[0] === b[0] && a[1] === b[1]

const beside = ([x, y]: Square, d: Direction): Square => [x + MZ[d].dx, y + MZ[d].dy]

export function crThemeOk(key: string): boolean {
  const story = CR.themes.get(key)
  return !!story && [story.hero, story.goal, ...story.decoys].every(drawing => CR.art.has(drawing))
}

/** A maze with exactly one way between any two squares, grown by randomized Prim. */
export class Maze {
  /** For each square, the bits of its open sides. */
  readonly cells: number[][]

  constructor(
    readonly w: number,
    readonly h: number,
    rng: Rng,
  ) {
    this.cells = Array.from({ length: h }, () => new Array(w).fill(0))
    const grown = new Set<number>()
    const frontier: [Square, Direction, Square][] = []
    const grow = (c: Square) => {
      grown.add(this.key(c))
      for (const d of DIRECTIONS) {
        const next = beside(c, d)
        if (this.has(next) && !grown.has(this.key(next))) frontier.push([c, d, next])
      }
    }
    grow([rng.int(w), rng.int(h)])
    while (frontier.length) {
      const i = rng.int(frontier.length)
      const [from, d, to] = frontier[i]
      frontier[i] = frontier[frontier.length - 1]
      frontier.pop()
      if (grown.has(this.key(to))) continue
      this.cells[from[1]][from[0]] |= MZ[d].bit
      this.cells[to[1]][to[0]] |= MZ[MZ[d].opposite].bit
      grow(to)
    }
  }

  key([x, y]: Square): number {
    return y * this.w + x
  }

  square(key: number): Square {
    return [key % this.w, Math.floor(key / this.w)]
  }

  has([x, y]: Square): boolean {
    return x >= 0 && y >= 0 && x < this.w && y < this.h
  }

  open([x, y]: Square, d: Direction): boolean {
    return (this.cells[y][x] & MZ[d].bit) !== 0
  }

  neighbours(c: Square): Square[] {
    return DIRECTIONS.filter(d => this.open(c, d)).map(d => beside(c, d))
  }

  connected(a: Square, b: Square): boolean {
    return this.neighbours(a).some(next => crSame(next, b))
  }

  bfs(src: Square) {
    const dist = new Map([[this.key(src), 0]])
    const prev = new Map<number, Square>()
    const queue = [src]
    for (const c of queue)
      for (const next of this.neighbours(c)) {
        if (dist.has(this.key(next))) continue
        dist.set(this.key(next), dist.get(this.key(c))! + 1)
        prev.set(this.key(next), c)
        queue.push(next)
      }
    return { dist, prev }
  }

  /** The squares from a to b, both included. */
  route(a: Square, b: Square, { dist, prev } = this.bfs(a)): Square[] {
    if (!this.has(b) || !dist.has(this.key(b))) return []
    const way: Square[] = []
    for (let c: Square | undefined = b; c; c = prev.get(this.key(c))) way.push(c)
    return way.reverse()
  }

  deadEnds(): Square[] {
    return Array.from({ length: this.w * this.h }, (_, key) => this.square(key)).filter(
      c => this.neighbours(c).length === 1,
    )
  }
}

const apart = (a: Square, b: Square) => Math.abs(a[0] - b[0]) + Math.abs(a[1] - b[1])

/** The first of those that score highest. */
const best = <T>(list: T[], score: (one: T) => number): T =>
  list.reduce((found, one) => (score(one) > score(found) ? one : found))

/** A story in a maze. It needs at least one story that `crThemeOk` passes, or a known story's key. */
export class MazePuzzle {
  readonly difficulty: Difficulty
  readonly themeKey: string
  readonly theme: MazeStory
  readonly maze: Maze
  readonly w: number
  readonly h: number
  readonly start: Square
  readonly goal: Square
  readonly solution: Square[]
  readonly onSolution: Set<number>
  /** Square key -> drawing key. */
  readonly decoys = new Map<number, string>()

  constructor(
    difficulty: unknown,
    themeKey: string,
    readonly seed: number = crSeed(),
    readonly dims: Dims | null = null,
  ) {
    this.difficulty = difficultyOf(difficulty)
    const rng = crRng(seed)
    const size = MZ_DIFFS[this.difficulty]
    this.w = dims?.[0] ?? size.w
    this.h = dims?.[1] ?? size.h
    // drawn for a chosen story too, so that a seed gives the same maze either way
    const surprise = rng.choice(CR.themeOrder.filter(crThemeOk))
    this.themeKey = CR.themes.has(themeKey) ? themeKey : surprise
    this.theme = CR.themes.get(this.themeKey)!
    const maze = new Maze(this.w, this.h, rng)
    this.maze = maze

    const ends = maze.deadEnds()
    if (!ends.length) ends.push([0, 0])
    const corners: Square[] = [
      [0, 0],
      [this.w - 1, 0],
      [0, this.h - 1],
      [this.w - 1, this.h - 1],
    ]
    const i = rng.int(4)
    this.start = best(ends, c => -apart(c, corners[i]))
    const search = maze.bfs(this.start)
    const far = ends.filter(c => apart(c, corners[3 - i]) < apart(c, corners[i]))
    this.goal = best(far.length ? far : ends, c => search.dist.get(maze.key(c))!)
    this.solution = maze.route(this.start, this.goal, search)
    this.onSolution = new Set(this.solution.map(c => maze.key(c)))

    const branches = ends.filter(c => !this.onSolution.has(maze.key(c)))
    const places = this.spread(branches.map(c => maze.route(this.start, c, search)))
    const drawings = places.length ? rng.shuffle([...this.theme.decoys]) : []
    if (drawings.length)
      for (const [m, c] of places.entries()) this.decoys.set(maze.key(c), drawings[m % drawings.length])
  }

  /** For each equal stretch of the solution, the end of the longest walk that leaves it there. */
  private spread(walks: Square[][]): Square[] {
    let left = walks.map(walk => {
      const div = walk.findIndex(c => !this.onSolution.has(this.maze.key(c))) - 1
      return { div, branch: walk.length - div, end: walk[walk.length - 1] }
    })
    const n = Math.min(MZ_DIFFS[this.difficulty].decoys, left.length)
    const span = this.solution.length
    return Array.from({ length: n }, (_, q) => {
      const bucket = left.filter(({ div }) => (span * q) / n <= div && div < (span * (q + 1)) / n)
      const picked = best(bucket.length ? bucket : left, one => one.branch)
      left = left.filter(one => one !== picked)
      return picked.end
    })
  }

  isSolved(path: readonly Square[]): boolean {
    const joins = (a: Square, b: Square) => crSame(path[0], a) && crSame(path.at(-1), b)
    return path.length >= 2 && (joins(this.start, this.goal) || joins(this.goal, this.start))
  }

  starsFor(wrongSteps: number, hintUsed: boolean): number {
    const steps = Math.max(1, this.solution.length - 1)
    if (hintUsed || wrongSteps > Math.max(6, Math.floor(0.6 * steps))) return 1
    return wrongSteps > Math.max(2, Math.floor(0.15 * steps)) ? 2 : 3
  }

  /** The next six squares of the solution from the line's end; from the start, when the line has strayed. */
  hintFor(path: readonly Square[]): Square[] {
    const from = Math.max(
      0,
      this.solution.findIndex(c => crSame(c, path.at(-1))),
    )
    return this.solution.slice(from, from + 6)
  }
}

/** Moves a line one square on or back along a corridor. Tells whether that was a step off the solution. */
export function extend(p: MazePuzzle, path: Square[], c: Square): boolean {
  if (!p.maze.connected(path[path.length - 1], c)) return false
  if (crSame(path.at(-2), c)) path.pop()
  else if (!path.some(one => crSame(one, c))) {
    path.push(c)
    return !p.onSolution.has(p.maze.key(c))
  }
  return false
}
