import { PlainSource } from "../journal/source.ts"
import type { Level, SeatType } from "../table/seats.ts"
import {
  AZ_DISPLAYS_FOR,
  AZ_FLOOR_LINE,
  AZ_FLOOR_SIZE,
  AZ_MARKER,
  AZ_MODES,
  AZ_NCOL,
  AZ_PER_COLOUR,
  AZ_PER_DISPLAY,
  type AzBoard,
  type AzBonus,
  type AzFixed,
  type AzMode,
} from "./boards.ts"
import { azRowPossible } from "./ending.ts"
import {
  type AzWall,
  azEndBonus,
  azFixedAt,
  azHasFullRow,
  azPlacementPoints,
  azRowFilled,
  azRowHasColour,
  azSum,
  azWallColsFor,
} from "./wall.ts"

export * from "./boards.ts"
export * from "./wall.ts"

/** Sides of a special factory display. */
export const AZ_SF_NONE = 0
/** One tile more. */
export const AZ_SF_EXTRA = 1
/** Pulls a colour in from its neighbours. */
export const AZ_SF_MAGNET = 2
/** The rest stays on it. */
export const AZ_SF_KEEP = 3
/** The taker divides the rest between its neighbours. */
export const AZ_SF_SPLIT = 4
/** Gives a free floor space. */
export const AZ_SF_SHIELD = 5
export const AZ_SF_BAG: readonly number[] = [1, 1, 2, 2, 3, 3, 4, 4, 5]

/** A source is a display's number, or -1 for the centre; a line is 0 to 4, or 5 for the floor line. */
export type AzTake = [source: number, colour: number, line: number]
/** The display to which each colour of a divided rest goes. */
export type AzSides = Record<number, number>
export type AzAct =
  | ["take", source: number, colour: number, line: number]
  | ["split", sides: AzSides]
  | ["wall", column: number]
  | ["tile"]

/** Tiles of one colour: [colour, count]. */
export type AzGroup = [colour: number, count: number]
/** What the game waits for; "tile" is the start of the tiling. */
export type AzRequest =
  | { kind: "take"; player: number }
  | { kind: "split"; player: number; display: number; groups: AzGroup[]; sides: [number, number] }
  | { kind: "tile"; player: null }
  | { kind: "wall"; player: number; row: number; colour: number; cols: number[] }

export type AzLogArg = number | { colour: number } | { line: number } | { side: number }
/** A text key, the seat it tells of, and what fills its places after the seat's name. */
export type AzLogEntry = [key: string, seat: number | null, args: AzLogArg[]]

/** The chance that the engine asks, in an order that is part of the saved games and replays. */
export interface AzChance {
  shuffle<T>(list: T[]): T[]
  randrange(n: number): number
}
/** The plain source of chance: computers, and whatever no journal records. */
export const azRng = new PlainSource()

/** So many rounds without a tile for any wall, and nobody will complete a row any more. */
const MOST_IDLE = 10

const counts = (): number[] => [0, 0, 0, 0, 0]

/** Copies a list and the lists in it. */
const copied = <T>(list: readonly T[]): T[] => {
  const copy = list.slice()
  for (let i = 0; i < copy.length; i++) if (Array.isArray(copy[i])) copy[i] = copied(copy[i] as []) as T
  return copy
}

/** A game at the table. It refuses what the rules forbid, and a refused decision changes nothing. */
export class AzGame {
  rng: AzChance
  /** The computers' own chance. */
  aiRng: PlainSource | null = null

  n = 0
  names: string[] = []
  types: SeatType[] = []
  skills: Level[] = []
  special = false

  mode: AzMode = "base"
  variant = false
  fixed: AzFixed = {}
  doubles = false
  floorPen: readonly number[] = []
  bonus: AzBonus = [0, 0, 0]

  /** Tiles per colour. */
  bag = counts()
  lid = counts()
  displays: number[][] = []
  center = counts()
  markerCenter = true
  /** The side of each display in this round, and the colour that it pulls, else -1. */
  sf: number[] = []
  sfColour: number[] = []
  /** Seats that hold a free floor space. */
  shield: boolean[] = []
  split: { player: number; display: number; groups: AzGroup[] } | null = null

  /** Per seat: five pattern lines [colour or -1, count]. */
  lines: [colour: number, count: number][][] = []
  wall: AzWall[] = []
  /** Per seat: colours and the marker, in the order they fell. */
  floor: number[][] = []
  score: number[] = []
  /** What the last tiling brought, without end bonuses. */
  roundGain: number[] = []

  /** The seat that starts the next round. */
  starter = 0
  current = 0
  round = 0
  phase: "offer" | "split" | "tile" | "tiling" | "wall" | "over" = "offer"
  /** The tiling still to do. */
  queue: ["line" | "floor", seat: number, row: number][] = []
  log: AzLogEntry[] = []
  last: [seat: number, source: number, colour: number, line: number, count: number] | null = null
  /** Per seat: the cells that the last tiling filled. */
  lastWall: number[][] = []
  /** Rounds since a tile last came onto any wall. */
  idle = 0
  final: [rows: number, columns: number, colours: number, bonus: number][] | null = null
  lastWarned = false

  /** A blank game is an empty shell, for `clone`. */
  constructor(
    names: readonly string[] = [],
    types: readonly SeatType[] = [],
    skills: readonly Level[] = [],
    starter: number | string = 0,
    mode: string = "base",
    special = false,
    blank = false,
    rng: AzChance = azRng,
  ) {
    this.rng = rng
    if (blank) return
    this.n = names.length
    this.names = [...names]
    this.types = [...types]
    this.skills = [...skills]
    this.special = special
    this.mode = Object.hasOwn(AZ_MODES, mode) ? (mode as AzMode) : "base"
    const board: AzBoard = AZ_MODES[this.mode]
    this.variant = board.variant
    this.fixed = board.fixed
    this.doubles = board.doubles
    this.floorPen = board.floorPen
    this.bonus = board.bonus

    const seats = names.map((_, seat) => seat)
    this.bag.fill(AZ_PER_COLOUR)
    this.displays = Array.from({ length: AZ_DISPLAYS_FOR[this.n] }, counts)
    this.lines = seats.map(() => Array.from({ length: 5 }, () => [-1, 0]))
    this.wall = seats.map(() => Array<number>(25).fill(-1))
    this.floor = seats.map(() => [])
    this.score = seats.map(() => 0)
    this.roundGain = seats.map(() => 0)
    this.lastWall = seats.map(() => [])
    this.starter = Math.max(0, Math.min(this.n - 1, Number.parseInt(String(starter), 10) || 0))
    this.newRound()
  }

  /** A copy that shares only the source of chance and what never changes: the board and the log's entries. */
  clone(): AzGame {
    const { log, split, ...rest } = this
    const state: Record<string, unknown> = {
      ...rest,
      aiRng: null,
      log: log.slice(),
      split: split && { ...split },
    }
    for (const key in rest) if (Array.isArray(state[key])) state[key] = copied(state[key])
    return Object.assign(new AzGame([], [], [], 0, "base", false, true), state)
  }

  /** What the game waits for, or null when it is over. */
  pending(): AzRequest | null {
    if (this.phase === "offer") return { kind: "take", player: this.current }
    if (this.phase === "tile") return { kind: "tile", player: null }
    if (this.phase === "split" && this.split)
      return { kind: "split", ...this.split, sides: this.neighbours(this.split.display) }
    const [head] = this.queue
    if (this.phase !== "wall" || !head) return null
    const [, player, row] = head
    return { kind: "wall", player, row, colour: this.lines[player][row][0], cols: this.colsOf(player, row) }
  }

  lineOk(seat: number, line: number, colour: number): boolean {
    if (line === AZ_FLOOR_LINE) return true
    const place = this.lines[seat][line]
    if (!place) return false
    const [held, count] = place
    return count <= line && (count === 0 || held === colour) && !azRowHasColour(this.wall[seat], line, colour)
  }

  sourceCount(source: number, colour: number): number {
    return (source < 0 ? this.center : this.displays[source])?.[colour] ?? 0
  }

  /** The displays form a ring. */
  neighbours(display: number): [number, number] {
    const m = this.displays.length
    return [(display + m - 1) % m, (display + 1) % m]
  }

  offerEmpty(): boolean {
    return !azSum(this.center) && this.displays.every(display => !azSum(display))
  }

  /** Every legal take of a seat. */
  moves(seat = this.current): AzTake[] {
    const found: AzTake[] = []
    for (const source of [...this.displays.keys(), -1])
      for (let colour = 0; colour < AZ_NCOL; colour++) {
        if (!this.sourceCount(source, colour)) continue
        for (let line = 0; line <= AZ_FLOOR_LINE; line++)
          if (this.lineOk(seat, line, colour)) found.push([source, colour, line])
      }
    return found
  }

  doTake(source: number, colour: number, line: number): boolean {
    const count = this.phase === "offer" ? this.sourceCount(source, colour) : 0
    const p = this.current
    if (!count || !this.lineOk(p, line, colour)) return false
    if (source < 0) this.takeFromCenter(colour, count, line)
    else this.takeFromDisplay(source, colour, count, line)

    let falling = count
    if (line !== AZ_FLOOR_LINE) {
      const place = this.lines[p][line]
      const put = Math.min(line + 1 - place[1], count)
      place[0] = colour
      place[1] += put
      falling -= put
    }
    if (falling && this.shield[p]) {
      this.shield[p] = false
      this.lid[colour]++
      falling--
    }
    this.drop(p, colour, falling)
    this.last = [p, source, colour, line, count]
    if (this.split) this.phase = "split"
    else this.nextTurn(p)
    return true
  }

  /** Moves each colour of the rest to one of the two displays beside the divided one. */
  doSplit(sides: AzSides): boolean {
    if (this.phase !== "split" || !this.split || !sides) return false
    const { player, display, groups } = this.split
    const beside = this.neighbours(display)
    if (!groups.every(([colour]) => Object.hasOwn(sides, colour) && beside.includes(sides[colour])))
      return false
    for (const [colour, count] of groups) {
      this.displays[sides[colour]][colour] += count
      this._say("log_sf_split", player, count, { colour }, sides[colour] + 1)
    }
    this.split = null
    this.nextTurn(player)
    return true
  }

  /** Starts the tiling of the walls. */
  advance(): boolean {
    if (this.phase !== "tile") return false
    for (let seat = 0; seat < this.n; seat++) {
      for (let row = 0; row < 5; row++)
        if (this.lines[seat][row][1] === row + 1) this.queue.push(["line", seat, row])
      this.queue.push(["floor", seat, 0])
      this.roundGain[seat] = 0
      this.lastWall[seat] = []
    }
    this.tileOn()
    return true
  }

  /** Chooses the column for the tile that waits at the head of the queue. */
  doWall(column: number): boolean {
    if (this.phase !== "wall") return false
    const [, seat, row] = this.queue[0]
    if (!this.colsOf(seat, row).includes(column)) return false
    this.place(seat, row, column)
    this.queue.shift()
    this.tileOn()
    return true
  }

  /** The seats that will complete a horizontal row when the walls are tiled. */
  lastRound(): number[] {
    if (this.phase === "over") return []
    return [...this.names.keys()].filter(seat =>
      this.lines[seat].some(
        ([, count], row) =>
          count === row + 1 && azRowFilled(this.wall[seat], row) === 4 && this.colsOf(seat, row).length > 0,
      ),
    )
  }

  rowsDone(seat: number): number {
    return azEndBonus(this.wall[seat], this.bonus)[0]
  }

  /** Highest score, then most complete rows; seats that are equal in both share the victory. */
  winners(): number[] {
    const best = Math.max(...this.score)
    const top = [...this.score.keys()].filter(seat => this.score[seat] === best)
    const rows = Math.max(...top.map(seat => this.rowsDone(seat)))
    return top.filter(seat => this.rowsDone(seat) === rows)
  }

  _say(key: string, seat: number | null, ...args: AzLogArg[]): void {
    this.log.push([key, seat, args])
  }

  private newRound(): void {
    this.round++
    this.phase = "offer"
    this.markerCenter = true
    this.lastWarned = false
    this.current = this.starter
    this.last = null
    this.split = null
    this._say("log_round", null, this.round)
    const displays = [...this.displays.keys()]
    this.sf = displays.map(() => AZ_SF_NONE)
    this.sfColour = displays.map(() => -1)
    this.shield = this.names.map(() => false)
    if (this.special) this.dealSides(displays)
    this.fillDisplays()
  }

  private dealSides(displays: number[]): void {
    const places = this.rng.shuffle([...displays])
    const sides = this.rng.shuffle([...AZ_SF_BAG])
    for (const display of places.slice(0, this.n)) {
      const side = sides.shift()!
      this.sf[display] = side
      if (side === AZ_SF_MAGNET) this.sfColour[display] = this.rng.randrange(AZ_NCOL)
      this._say("log_sf", null, display + 1, { side })
    }
  }

  private fillDisplays(): void {
    let short = false
    for (const display of this.displays)
      for (let i = 0; i < AZ_PER_DISPLAY; i++) if (!this.draw(display)) short = true
    if (short) this._say("log_short", null)
    for (const [at, display] of this.displays.entries()) {
      if (this.sf[at] === AZ_SF_EXTRA) this.draw(display)
      const colour = this.sfColour[at]
      if (colour < 0) continue
      for (const beside of this.neighbours(at)) {
        if (!this.displays[beside][colour]) continue
        this.displays[beside][colour]--
        display[colour]++
      }
    }
  }

  /** Draws a tile from the bag; false when there is none left anywhere. */
  private draw(display: number[]): boolean {
    if (!azSum(this.bag)) {
      if (!azSum(this.lid)) return false
      this.bag = this.lid
      this.lid = counts()
      this._say("log_refill", null)
    }
    let k = this.rng.randrange(azSum(this.bag))
    let colour = 0
    while (k >= this.bag[colour]) k -= this.bag[colour++]
    this.bag[colour]--
    display[colour]++
    return true
  }

  private takeFromDisplay(display: number, colour: number, count: number, line: number): void {
    const p = this.current
    const rest = [...this.displays[display]]
    rest[colour] = 0
    const side = this.sf[display]
    this.displays[display] = side === AZ_SF_KEEP ? rest : counts()
    if (side === AZ_SF_SPLIT && azSum(rest)) {
      const groups = rest.flatMap((tiles, k): AzGroup[] => (tiles ? [[k, tiles]] : []))
      this.split = { player: p, display, groups }
    } else if (side !== AZ_SF_KEEP) for (const [k, tiles] of rest.entries()) this.center[k] += tiles
    if (side === AZ_SF_SHIELD) {
      this.shield[p] = true
      this._say("log_sf_shield", p)
    }
    this._say("log_take_display", p, count, { colour }, display + 1, { line })
  }

  private takeFromCenter(colour: number, count: number, line: number): void {
    const p = this.current
    this.center[colour] = 0
    this._say("log_take_center", p, count, { colour }, { line })
    if (!this.markerCenter) return
    this.markerCenter = false
    this.starter = p
    if (this.floor[p].length < AZ_FLOOR_SIZE) this.floor[p].push(AZ_MARKER)
    this._say("log_marker", p)
  }

  /** Tiles go to the floor line, and to the lid when that is full. */
  private drop(seat: number, colour: number, count: number): void {
    for (let i = 0; i < count; i++)
      if (this.floor[seat].length < AZ_FLOOR_SIZE) this.floor[seat].push(colour)
      else this.lid[colour]++
  }

  private nextTurn(seat: number): void {
    this.phase = this.offerEmpty() ? "tile" : "offer"
    if (this.phase === "offer") this.current = (seat + 1) % this.n
  }

  private colsOf(seat: number, row: number): number[] {
    return azWallColsFor(this.wall[seat], row, this.lines[seat][row][0], this.variant, this.fixed)
  }

  /** Works the queue off until a player must choose a column. */
  private tileOn(): void {
    this.phase = "tiling"
    for (; this.queue.length; this.queue.shift()) {
      const [kind, seat, row] = this.queue[0]
      if (kind === "floor") {
        this.payFloor(seat)
        continue
      }
      const cols = this.colsOf(seat, row)
      if (cols.length > 1) {
        this.phase = "wall"
        return
      }
      if (cols.length) this.place(seat, row, cols[0])
      else {
        this.drop(seat, this.lines[seat][row][0], row + 1)
        this.lines[seat][row] = [-1, 0]
        this._say("log_no_space", seat, row + 1)
      }
    }
    this.idle = azSum(this.lastWall.map(cells => cells.length)) ? 0 : this.idle + 1
    if (this.wall.some(azHasFullRow)) this.finish()
    else if (this.idle < MOST_IDLE && azRowPossible(this)) this.newRound()
    else {
      this._say("log_no_rows", null)
      this.finish()
    }
  }

  private place(seat: number, row: number, column: number): void {
    const colour = this.lines[seat][row][0]
    const wall = this.wall[seat]
    wall[row * 5 + column] = colour
    const twice = this.doubles && azFixedAt(this.fixed, row, column) !== undefined
    const points = azPlacementPoints(wall, row, column) * (twice ? 2 : 1)
    this.score[seat] += points
    this.roundGain[seat] += points
    this.lid[colour] += row
    this.lines[seat][row] = [-1, 0]
    this.lastWall[seat].push(row * 5 + column)
    this._say(twice ? "log_wall_x2" : "log_wall", seat, { colour }, row + 1, points)
  }

  private payFloor(seat: number): void {
    const floor = this.floor[seat]
    if (!floor.length) return
    const lost = Math.min(azSum(this.floorPen.slice(0, floor.length)), this.score[seat])
    this.score[seat] -= lost
    this.roundGain[seat] -= lost
    for (const tile of floor) if (tile !== AZ_MARKER) this.lid[tile]++
    this.floor[seat] = []
    this._say("log_floor", seat, lost)
  }

  private finish(): void {
    this.phase = "over"
    for (const [seat, wall] of this.wall.entries()) if (azHasFullRow(wall)) this._say("log_end", seat)
    this.final = this.wall.map((wall, seat) => {
      const bonus = azEndBonus(wall, this.bonus)
      this.score[seat] += bonus[3]
      this._say("log_bonus", seat, ...bonus)
      return bonus
    })
  }
}

/** Carries out a recorded or chosen decision; false when the rules refuse it. */
export function azApplyAction(game: AzGame, act: AzAct): boolean {
  switch (act[0]) {
    case "take":
      return game.doTake(act[1], act[2], act[3])
    case "split":
      return game.doSplit(act[1])
    case "wall":
      return game.doWall(act[1])
    case "tile":
      return game.advance()
    default:
      return false
  }
}
