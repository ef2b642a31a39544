import type { LoggedRng } from "../journal/source.ts"
import { EMPTY, MOTIFS, STOVES, type Stove, type StoveName } from "./stoves.ts"

export const KILN_WIDTH = 7
/** Shelves of the kiln by the number of players. */
export const KILN_HEIGHT: Record<number, number> = { 2: 4, 3: 5, 4: 5 }

export const POINTS = { right: 2, course: 3, part: 5, fire: 4, broken: -1, coin: 2, gold: 1 }

/** Helpers lie on tiles of the kiln and act at once for whoever takes that tile. Each is one bit. */
export const COIN = 1
export const BRUSH = 2
export const HAMMER = 4
export const GOLD = 8
export const HELPERS = [COIN, BRUSH, HAMMER, GOLD]

export type Skill = "easy" | "normal" | "hard"
export type SeatType = "human" | "computer"

/** What a game begins with; part of its journal. */
export interface KlSettings {
  names: string[]
  types: SeatType[]
  skills: Skill[]
  /** The seat that begins. */
  starter: number
  mode: StoveName
  special: boolean
  look: string
}

/** Takes the patch of tiles around a space of the kiln and lays it in a column of the own stove. */
export type KlAct = ["take", cell: number, column: number]

/** What a take did. */
export interface Laid {
  seat: number
  motif: number
  column: number
  /** The kiln's spaces that were emptied. */
  cells: number[]
  /** The stove's spaces that were filled, in their order. */
  spaces: number[]
  right: number
  broken: number
  courses: number
  parts: number
  helpers: number
  /** The space whose tile the brush repainted or the hammer knocked out, else none. */
  painted: number
  knocked: number
  fire: boolean
  points: number
}

/**
 * All that lies open on the table. A take makes a new table and never changes the old one, so undo, replay
 * and search may keep as many as they like.
 */
export interface Table {
  stove: Stove
  starter: number
  seat: number
  /** Motifs by kiln column, each column from the bottom up. */
  kiln: number[]
  /** The helper on each tile of the kiln. */
  helpers: number[]
  height: number
  walls: number[][]
  score: number[]
  broken: number[]
  /** Whole courses and whole parts of the picture, every tile right. */
  courses: number[]
  parts: number[]
  /** The seat that filled its stove first and lit the fire. */
  lit: number
  over: boolean
  last: Laid | null
}

/** The motif that a space asks for now; `EMPTY` when it asks for none. */
export const wish = (stove: Stove, wall: readonly number[], space: number): number =>
  stove.twins.length ? wall[stove.twins[space]] : stove.picture[space]

export const isRight = (stove: Stove, wall: readonly number[], space: number): boolean =>
  wall[space] !== EMPTY && wall[space] === wish(stove, wall, space)

/** The connected tiles of one motif around a space of the kiln, in rising order. */
export function patch(kiln: readonly number[], height: number, cell: number): number[] {
  const motif = kiln[cell] ?? EMPTY
  if (motif === EMPTY) return []
  const found = [cell]
  for (let i = 0; i < found.length; i++) {
    const at = found[i]
    const y = at % height
    for (const next of [at - height, at + height, y > 0 ? at - 1 : -1, y < height - 1 ? at + 1 : -1])
      if (next >= 0 && kiln[next] === motif && !found.includes(next)) found.push(next)
  }
  return found.length > 1 ? found.sort((a, b) => a - b) : found
}

/** Every patch in the kiln. */
export function patches({ kiln, height }: Table): number[][] {
  const seen = new Uint8Array(kiln.length)
  const found: number[][] = []
  for (let cell = 0; cell < kiln.length; cell++) {
    if (kiln[cell] === EMPTY || seen[cell]) continue
    const cells = patch(kiln, height, cell)
    for (const one of cells) seen[one] = 1
    found.push(cells)
  }
  return found
}

/** Free spaces of a column, lowest first. Tiles stand on each other, so they are always its upper end. */
export const freeSpaces = (stove: Stove, wall: readonly number[], column: number): number[] =>
  (stove.columns[column] ?? []).filter(space => wall[space] === EMPTY)

/** Lays tiles into a column of the wall and counts what that brings. The column has room. */
function lay(table: Table, wall: number[], cells: number[], column: number): Laid {
  const { stove, seat } = table
  let helpers = 0
  for (const cell of cells) helpers |= table.helpers[cell]
  const laid: Laid = {
    seat,
    motif: table.kiln[cells[0]],
    column,
    cells,
    spaces: [],
    right: 0,
    broken: 0,
    courses: 0,
    parts: 0,
    helpers,
    painted: -1,
    knocked: -1,
    fire: false,
    points: 0,
  }
  if (helpers & HAMMER) {
    const top = stove.columns[column].findLast(space => wall[space] !== EMPTY)
    if (top !== undefined && wish(stove, wall, top) !== EMPTY && !isRight(stove, wall, top)) {
      wall[top] = EMPTY
      laid.knocked = top
    }
  }
  const free = freeSpaces(stove, wall, column)
  laid.spaces = free.slice(0, cells.length)
  laid.broken = cells.length - laid.spaces.length
  for (const space of laid.spaces) {
    const wished = wish(stove, wall, space)
    wall[space] = laid.motif
    if (wished === EMPTY) continue
    if (wished !== laid.motif) {
      if (!(helpers & BRUSH) || laid.painted >= 0) continue
      wall[space] = wished
      laid.painted = space
    }
    // the twin on a mirror stove becomes right in the same moment
    laid.right += stove.twins.length ? 2 : 1
  }
  const whole = (spaces: number[]) =>
    spaces.some(space => laid.spaces.includes(space)) && spaces.every(space => isRight(stove, wall, space))
  laid.courses = stove.courses.filter(whole).length
  laid.parts = stove.parts.filter(whole).length
  laid.fire = table.lit < 0 && !wall.includes(EMPTY)
  laid.points =
    laid.right * (POINTS.right + (helpers & GOLD ? POINTS.gold : 0)) +
    laid.courses * POINTS.course +
    laid.parts * POINTS.part +
    laid.broken * POINTS.broken +
    (laid.fire ? POINTS.fire : 0) +
    (helpers & COIN ? POINTS.coin : 0)
  return laid
}

/** The kiln without those tiles; the ones above slide down. */
function slide(list: readonly number[], height: number, cells: readonly number[], nothing: number): number[] {
  const left = [...list]
  for (const x of new Set(cells.map(cell => Math.floor(cell / height)))) {
    let to = x * height
    for (let from = to; from < (x + 1) * height; from++) if (!cells.includes(from)) left[to++] = list[from]
    left.fill(nothing, to, (x + 1) * height)
  }
  return left
}

const changed = (list: readonly number[], at: number, by: number): number[] => {
  if (!by) return list as number[]
  const copy = [...list]
  copy[at] += by
  return copy
}

/** What a take would do, without doing it; null when the rules forbid it. */
export function preview(table: Table, cell: number, column: number): Laid | null {
  const cells = table.over ? [] : patch(table.kiln, table.height, cell)
  const wall = table.walls[table.seat]
  return cells.length && freeSpaces(table.stove, wall, column).length
    ? lay(table, [...wall], cells, column)
    : null
}

/** The table after the seat to move took that patch. Patch and column must be allowed. */
export function take(table: Table, cells: number[], column: number): Table {
  const { seat, height } = table
  const walls = [...table.walls]
  walls[seat] = [...walls[seat]]
  const laid = lay(table, walls[seat], cells, column)
  const lit = laid.fire ? seat : table.lit
  const next = (seat + 1) % walls.length
  return {
    ...table,
    kiln: slide(table.kiln, height, cells, EMPTY),
    helpers: slide(table.helpers, height, cells, 0),
    walls,
    // points below zero are forgiven
    score: changed(table.score, seat, Math.max(laid.points, -table.score[seat])),
    broken: changed(table.broken, seat, laid.broken),
    courses: changed(table.courses, seat, laid.courses),
    parts: changed(table.parts, seat, laid.parts),
    seat: next,
    lit,
    // everybody has had equally many turns when it would be the starter's again
    over: lit >= 0 && next === table.starter,
    last: laid,
  }
}

export const kilnEmpty = (table: Table): boolean => table.kiln.every(motif => motif === EMPTY)

export type LogEntry =
  | { kind: "firing"; firing: number }
  | { kind: "take"; laid: Laid }
  | { kind: "last"; seat: number }
  | { kind: "undone" }

export interface KlGame extends KlSettings {
  rng: LoggedRng
  table: Table
  /** How often the kiln has been filled. */
  firing: number
  log: LogEntry[]
}

export function begin(settings: KlSettings, rng: LoggedRng): KlGame {
  const seats = settings.names.length
  const stove: Stove = STOVES[settings.mode]
  const zeros = () => Array<number>(seats).fill(0)
  const game: KlGame = {
    ...settings,
    rng,
    table: {
      stove,
      starter: settings.starter,
      seat: settings.starter,
      kiln: [],
      helpers: [],
      height: KILN_HEIGHT[seats],
      walls: zeros().map(() => Array<number>(stove.places.length).fill(EMPTY)),
      score: zeros(),
      broken: zeros(),
      courses: zeros(),
      parts: zeros(),
      lit: -1,
      over: false,
      last: null,
    },
    firing: 0,
    log: [],
  }
  fire(game)
  return game
}

/**
 * Fills the kiln, with equally many tiles of each motif or one more. The draws are part of the saved games:
 * first the tiles, then, with helpers, the kiln's spaces, of which the first ones get a helper each.
 */
function fire(game: KlGame): void {
  const { table, rng } = game
  const size = KILN_WIDTH * table.height
  const extra = game.firing * (size % MOTIFS)
  const kiln = rng.shuffle(Array.from({ length: size }, (_, i) => (i + extra) % MOTIFS))
  const helpers = Array<number>(size).fill(0)
  if (game.special) {
    const cells = rng.shuffle(Array.from({ length: size }, (_, i) => i))
    for (const [i, helper] of HELPERS.entries()) helpers[cells[i]] = helper
  }
  game.table = { ...table, kiln, helpers }
  game.firing++
  game.log.push({ kind: "firing", firing: game.firing })
}

/** Carries out a decision; a refused one changes nothing. */
export function apply(game: KlGame, act: KlAct): boolean {
  if (!Array.isArray(act) || act[0] !== "take") return false
  const [, cell, column] = act
  if (!preview(game.table, cell, column)) return false
  game.table = take(game.table, patch(game.table.kiln, game.table.height, cell), column)
  game.log.push({ kind: "take", laid: game.table.last! })
  if (game.table.last!.fire && !game.table.over) game.log.push({ kind: "last", seat: game.table.lit })
  if (!game.table.over && kilnEmpty(game.table)) fire(game)
  return true
}

/** The seats with the highest score; of those, the ones that broke the fewest tiles. */
export function winners({ score, broken }: Table): number[] {
  const best = Math.max(...score)
  const top = score.flatMap((points, seat) => (points === best ? [seat] : []))
  const least = Math.min(...top.map(seat => broken[seat]))
  return top.filter(seat => broken[seat] === least)
}

/** Seats by final score, highest first; equal scores in seat order. */
export const ranking = ({ score }: Table): number[] =>
  score.map((_, seat) => seat).sort((a, b) => score[b] - score[a])
