import { change } from "../kit/records.ts"
import type { Level } from "../table/seats.ts"
import {
  inPlay,
  M_PATTERNS,
  M_PEARL_POINTS,
  M_ROW_VALUE,
  M_SEAT_COLOURS,
  mKey,
  mTrackPoints,
  type Pattern,
  type Tile,
} from "./tables.ts"

export type Track = Record<Pattern, number>
export type Pearls = { p: number; g: number }

export const trackPoints = (track: Track): number =>
  M_PATTERNS.reduce((sum, pattern) => sum + mTrackPoints(pattern, track[pattern]), 0)

export const pearlPoints = ({ p, g }: Pearls): number =>
  M_PEARL_POINTS[Math.min(3, p)] + M_PEARL_POINTS[Math.min(3, g)]

/** A towel on a beach. Its lists have one entry for each of its three cells. */
export class MTile {
  /** The patterns as they lie, with towel tokens over them. */
  cells: Tile
  penalty = [false, false, false]
  crab: (number | null)[] = [null, null, null]
  token: (Pattern | null)[] = [null, null, null]
  spare = false

  constructor(
    public col: number,
    public top: number,
    public orig: Tile,
  ) {
    this.cells = [...orig]
  }

  /** The pattern that the next towel can match in that row. */
  activeAt(row: number): Pattern | null {
    const i = row - this.top
    return i >= 0 && i < 3 && inPlay(row) && !this.penalty[i] && this.crab[i] === null ? this.cells[i] : null
  }

  copy(): MTile {
    return MTile.from(this)
  }

  static from({
    col,
    top,
    orig,
    cells,
    penalty,
    crab,
    token,
    spare,
  }: Omit<MTile, "activeAt" | "copy">): MTile {
    const marks = { cells: [...cells], penalty: [...penalty], crab: [...crab], token: [...token], spare }
    return Object.assign(new MTile(col, top, [...orig]), marks)
  }
}

type PlayerRecord = ReturnType<MPlayer["toJSON"]>

export class MPlayer {
  colour: string
  track: Track = { lblue: 0, orange: 0, waves: 0, fish: 0, yellow: 0 }
  pearls: Pearls = { p: 0, g: 0 }
  dollars = 1
  towelTokens: Pattern[] = []
  penalties = 0
  crabPoints = 0
  /** The start tile comes first. */
  tiles: MTile[] = []
  /** The umbrellas and crabs that still lie open, by `mKey`. */
  spaces = new Map<string, string>()
  bestTurn = 0
  turnPoints = 0
  firstHalf: number | null = null

  constructor(
    public seat: number,
    public name: string,
    public isComputer: boolean,
    public skill: Level = "normal",
  ) {
    this.colour = M_SEAT_COLOURS[seat]
  }

  get trackTotal(): number {
    return trackPoints(this.track)
  }

  get pearlTotal(): number {
    return pearlPoints(this.pearls)
  }

  get score(): number {
    return this.trackTotal + this.pearlTotal + this.dollars - this.penalties + this.crabPoints
  }

  get placed(): number {
    return this.tiles.length - 1
  }

  get rightmost(): MTile {
    return this.tiles[this.placed]
  }

  tokensOf(pattern: Pattern): number {
    return this.towelTokens.filter(token => token === pattern).length
  }

  /** What lies in the next column and would be left uncovered by a towel at that top. */
  passedBy(top: number): string[] {
    return M_ROW_VALUE.flatMap((_, row) =>
      row < top || row > top + 2 ? (this.spaces.get(mKey(this.placed + 1, row)) ?? []) : [],
    )
  }

  copy(): MPlayer {
    return MPlayer.from(this.toJSON())
  }

  toJSON() {
    const { track, pearls, towelTokens, spaces, tiles, ...plain }: MPlayer = this
    return {
      ...plain,
      track: { ...track },
      pearls: { ...pearls },
      towelTokens: [...towelTokens],
      spaces: [...spaces],
      tiles: tiles.map(tile => tile.copy()),
    }
  }

  static from(record: PlayerRecord): MPlayer {
    const player = new MPlayer(record.seat, record.name, record.isComputer, record.skill)
    for (const count of ["dollars", "penalties", "crabPoints", "bestTurn", "turnPoints"] as const)
      player[count] = record[count]
    return change(player, {
      firstHalf: record.firstHalf,
      track: { ...record.track },
      pearls: { ...record.pearls },
      towelTokens: [...record.towelTokens],
      spaces: new Map(record.spaces),
      tiles: record.tiles.map(MTile.from),
    })
  }
}
