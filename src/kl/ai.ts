import { grade } from "../journal/grade.ts"
import type { PlainSource } from "../journal/source.ts"
import {
  isRight,
  type KlAct,
  type KlGame,
  kilnEmpty,
  POINTS,
  patches,
  type Skill,
  type Table,
  take,
  wish,
} from "./rules.ts"
import { EMPTY } from "./stoves.ts"

/** A candidate: the patch and the column. */
export interface Move {
  cells: number[]
  column: number
}

export function moves(table: Table): Move[] {
  const wall = table.walls[table.seat]
  const open = table.stove.columns.flatMap((column, x) =>
    wall[column[column.length - 1]] === EMPTY ? [x] : [],
  )
  return patches(table).flatMap(cells => open.map(column => ({ cells, column })))
}

/** What a whole course or part is worth while it is still on its way. */
const onTheWay = (done: number, all: number, prize: number) => prize * 0.8 * (done / all) ** 2

/** Tiles that a turn usually lays, and the points that such a tile usually brings. */
const PACE = 1.9
const TILE = 1.4

/** A guess at a seat's final score. `turns` are the turns that it may still have. */
function promise(table: Table, seat: number, turns: number): number {
  const { stove } = table
  const wall = table.walls[seat]
  let value = table.score[seat]
  let free = 0
  for (const motif of wall) if (motif === EMPTY) free++
  const groups: [number[][], number][] = [
    [stove.courses, POINTS.course],
    [stove.parts, POINTS.part],
  ]
  for (const [lists, prize] of groups)
    for (const spaces of lists) {
      let done = 0
      let spoilt = false
      for (const space of spaces) {
        if (wall[space] === EMPTY) continue
        if (isRight(stove, wall, space)) done++
        else if (wish(stove, wall, space) !== EMPTY) {
          spoilt = true
          break
        }
      }
      if (!spoilt && done < spaces.length) value += onTheWay(done, spaces.length, prize)
    }
  if (stove.twins.length)
    for (let space = 0; space < wall.length; space++)
      // a tile that waits for its twin
      if (wall[space] !== EMPTY && wall[stove.twins[space]] === EMPTY) value += TILE
  return value + Math.min(free, turns * PACE) * TILE
}

/** A value for every seat, as if the game went on at its usual pace. */
export function values(table: Table): number[] {
  if (table.over) return table.score
  let least = Number.POSITIVE_INFINITY
  for (const wall of table.walls) {
    let free = 0
    for (const motif of wall) if (motif === EMPTY) free++
    least = Math.min(least, free)
  }
  const turns = table.lit >= 0 ? 0 : Math.max(1, least / PACE)
  return table.walls.map((_, seat) => promise(table, seat, turns))
}

/** The measure of a position: the seat's own value against the best of the others. */
export function lead(worth: readonly number[], seat: number): number {
  let best = Number.NEGATIVE_INFINITY
  for (let other = 0; other < worth.length; other++) if (other !== seat) best = Math.max(best, worth[other])
  return worth[seat] - best
}

const after = (table: Table, move: Move) => take(table, move.cells, move.column)

const DEEPEST = 12
const ROOT_WIDTH = 14
const WIDTH = 8

/** Thrown through the search when its time is up. */
const TIME_UP = new Error("time is up")

export interface Search {
  deadline: number
  now(): number
  nodes: number
  /** The deepest search that was finished. */
  depth: number
}

/** What a take seems to bring, counted without carrying it out: orders the moves of the search. */
function quick({ stove, walls, seat, kiln, helpers }: Table, { cells, column }: Move): number {
  const wall = walls[seat]
  const motif = kiln[cells[0]]
  let left = cells.length
  let value = 0
  for (const space of stove.columns[column]) {
    if (wall[space] !== EMPTY) continue
    const wished = wish(stove, wall, space)
    value += wished === motif ? 3 : wished === EMPTY ? 1 : -1
    if (--left === 0) break
  }
  for (const cell of cells) if (helpers[cell]) value += 2
  return value - left
}

/** The children of a position, the likeliest first. */
function children(table: Table): Table[] {
  const guesses = moves(table).map(move => ({ move, guess: quick(table, move) }))
  guesses.sort((a, b) => b.guess - a.guess)
  return guesses.slice(0, WIDTH).map(({ move }) => after(table, move))
}

/** Alpha-beta until the kiln is empty: what comes out of it next, nobody knows. The others play against the root. */
function search(table: Table, depth: number, alpha: number, beta: number, root: number, run: Search): number {
  if (++run.nodes % 32 === 0 && run.now() >= run.deadline) throw TIME_UP
  if (depth === 0 || table.over || kilnEmpty(table)) return lead(values(table), root)
  const own = table.seat === root
  for (const next of children(table)) {
    const value = search(next, depth - 1, alpha, beta, root, run)
    if (own) alpha = Math.max(alpha, value)
    else beta = Math.min(beta, value)
    if (alpha >= beta) break
  }
  return own ? alpha : beta
}

/** Looks deeper and deeper until the time is up; a depth that was cut off does not count. */
export function searchedMove(table: Table, ranked: Move[], run: Search): Move {
  let order = ranked
  const tiles = table.kiln.filter(motif => motif !== EMPTY).length
  try {
    for (let depth = 2; depth <= Math.min(DEEPEST, tiles + 1); depth++) {
      let alpha = Number.NEGATIVE_INFINITY
      const results = order.slice(0, ROOT_WIDTH).map(move => {
        const value = search(after(table, move), depth - 1, alpha, Number.POSITIVE_INFINITY, table.seat, run)
        alpha = Math.max(alpha, value)
        return { move, value }
      })
      results.sort((a, b) => b.value - a.value)
      order = [...results.map(({ move }) => move), ...order.slice(ROOT_WIDTH)]
      run.depth = depth
    }
  } catch (error) {
    if (error !== TIME_UP) throw error
  }
  return order[0]
}

const seconds = () => performance.now() / 1000

export function chooseMove(
  table: Table,
  skill: Skill,
  think: number,
  source: PlainSource,
  now = seconds,
): Move | null {
  const deadline = now() + think
  const all = moves(table)
  if (all.length < 2) return all[0] ?? null
  const { seat } = table
  if (skill === "easy") {
    if (source.random() < 0.1) return source.choice(all)
    const noisy = all.map(move => values(after(table, move))[seat] + source.gauss(0, 1.2))
    return all[noisy.indexOf(Math.max(...noisy))]
  }
  const ranked = all
    .map(move => ({ move, value: lead(values(after(table, move)), seat) }))
    .sort((a, b) => b.value - a.value)
    .map(({ move }) => move)
  return skill === "hard" ? searchedMove(table, ranked, { deadline, now, nodes: 0, depth: 1 }) : ranked[0]
}

/** The computer's decision for the seat to move, or null when the game is over. */
export function decide(game: KlGame, think: number, source: PlainSource): KlAct | null {
  if (game.table.over) return null
  const move = chooseMove(game.table, game.skills[game.table.seat], think, source)
  return move && ["take", move.cells[0], move.column]
}

/** How good a take is by the normal computer's measure, before it is carried out. */
export const gradeTake = (table: Table, [, cell, column]: KlAct) =>
  grade(
    moves(table),
    move => move.column === column && move.cells.includes(cell),
    move => lead(values(after(table, move)), table.seat),
    { good: 0.3, better: 2.5 },
  )
