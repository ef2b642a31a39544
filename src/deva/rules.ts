import { clamp } from "../kit/numbers.ts"
import { type Chance, luck, pick } from "../kit/random.ts"
import type { Level, SeatType } from "../table/seats.ts"
import { type DevaMode, M_MODES } from "./defaults.ts"
import { type MarkerMove, type Outcome, outcomeOf, type Tokens, tokenOptions, towelOf } from "./placement.ts"
import { MPlayer, MTile } from "./player.ts"
import {
  M_CRAB_BONUS_SPOTS,
  M_CRAB_SPOTS,
  M_CRAB_VALUES,
  M_FRAMES,
  M_MARKET_COST,
  M_ROWS,
  M_START_TOP,
  M_TILES_TO_END,
  M_TRACK_BASE_LEN,
  M_TRACK_EXT_LEN,
  M_UMBRELLA_SPOTS,
  M_UMBRELLA_TOKENS,
  mAllTiles,
  mKey,
  mShuffle,
  type Pattern,
  type Tile,
} from "./tables.ts"

export type PlaceMove = [
  kind: "place",
  row: number,
  position: number,
  top: number,
  tokens: Tokens,
  bonus: Pattern | null,
]
type SpareMove = [kind: "spare", row: number, position: number]
export type Move = PlaceMove | SpareMove | [kind: "dollars", row: number]

export type LogEntry = [key: string, args: (string | number)[]]

type LastMove =
  | { kind: "dollars"; player: number; row: number }
  | { kind: "place" | "spare"; player: number; col: number; moves: MarkerMove[]; gained: number }

interface DevaSeat {
  name: string
  kind: SeatType
  skill?: Level
}

export type DevaRecord = ReturnType<DevaGame["toJSON"]>

const LOG_KEPT = 60
const LOG_SAVED = 30

/** How far the game has come, as both a copy and a save need it. */
function progressOf(
  game: Pick<
    DevaGame,
    | "trackLen"
    | "frameTokens"
    | "areas"
    | "first"
    | "turn"
    | "over"
    | "endTriggered"
    | "half"
    | "halfTime"
    | "roundNo"
    | "side"
    | "market"
  >,
) {
  const { trackLen, first, turn, over, endTriggered, half, halfTime, roundNo, side } = game
  const table = {
    frameTokens: { ...game.frameTokens },
    areas: [...game.areas],
    market: game.market.map(row => [...row]),
  }
  return { trackLen, first, turn, over, endTriggered, half, halfTime, roundNo, side, ...table }
}

export class DevaGame {
  mode: DevaMode
  maxOut: number
  trackLen: number
  players: MPlayer[]
  /** By track: the towel tokens still in its frame. */
  frameTokens: Record<string, number>
  /** The sand dollars beside the two market rows. */
  areas = [1, 1]
  first = 0
  turn = 0
  over = false
  endTriggered = false
  half = 1
  halfTime: [seat: number, score: number][] | null = null
  roundNo = 1
  events: LogEntry[] = []
  last: LastMove | null = null
  /** False in a copy for thinking ahead, which doesn't see the bag. */
  peek = true
  side = "base"
  /** Drawn from its end. */
  bag: Tile[] = []
  market: (Tile | null)[][] = []

  constructor(
    seats: readonly DevaSeat[],
    mode: DevaMode = "base",
    maxOut = 1,
    private readonly chance: Chance = luck,
  ) {
    // a saved game may name any mode
    this.mode = M_MODES.includes(mode) ? mode : "base"
    this.maxOut = clamp(Math.trunc(maxOut) || 1, 1, 2)
    this.trackLen = mode === "both" ? M_TRACK_EXT_LEN : M_TRACK_BASE_LEN
    this.players = seats.map(
      ({ name, kind, skill }, seat) => new MPlayer(seat, name, kind === "computer", skill),
    )
    const framed = seats.length > 2 ? 2 : 1
    this.frameTokens = { yellow: framed, fish: framed }
    if (seats.length) this._setupHalf(mode === "crab" ? "crab" : "base")
  }

  get current(): MPlayer {
    return this.players[this.turn]
  }

  log(key: string, ...args: LogEntry[1]): void {
    if (this.events.push([key, args]) > LOG_KEPT) this.events.shift()
  }

  private _setupHalf(side: string): void {
    this.side = side
    this.bag = mShuffle(mAllTiles(), this.chance)
    this.market = this.areas.map(() => M_MARKET_COST.map(() => this.bag.pop()!))
    const crabs = side === "crab"
    for (const player of this.players) {
      player.tiles = [new MTile(0, M_START_TOP, this.bag.pop()!)]
      const spaces = mShuffle(
        crabs ? M_CRAB_VALUES.map(value => `crab:${value}`) : [...M_UMBRELLA_TOKENS],
        this.chance,
      )
      player.spaces = new Map(
        (crabs ? M_CRAB_SPOTS : M_UMBRELLA_SPOTS).map(([col, row], i) => [mKey(col, row), spaces[i]]),
      )
      if (crabs)
        for (const [space, [col, row]] of Object.entries(M_CRAB_BONUS_SPOTS))
          player.spaces.set(mKey(col, row), space)
    }
    this.turn = this.first
    this.endTriggered = false
    this.roundNo = 1
  }

  placementOutcome(
    player: MPlayer,
    tile: Tile,
    top: number,
    tokens: Tokens = [],
    bonus: Pattern | null = null,
    spare = false,
  ): Outcome | null {
    return outcomeOf(this, player, tile, top, tokens, bonus, spare)
  }

  private offers(): [row: number, position: number, tile: Tile][] {
    return this.market.flatMap((tiles, row) =>
      tiles.flatMap((tile, position): [number, number, Tile][] => (tile ? [[row, position, tile]] : [])),
    )
  }

  private _tokenOptions(player: MPlayer, tile: Tile, top: number): Tokens[] {
    return player.towelTokens.length ? tokenOptions(player, tile, top) : [[]]
  }

  placeMoves(player = this.current, useTokens = true): PlaceMove[] {
    const moves: PlaceMove[] = []
    for (const [row, position, tile] of this.offers()) {
      if (M_MARKET_COST[position] > player.dollars) continue
      for (let top = -this.maxOut; top <= 4 + this.maxOut; top++)
        for (const tokens of useTokens ? this._tokenOptions(player, tile, top) : [[]]) {
          const outcome = this.placementOutcome(player, tile, top, tokens)
          if (outcome)
            for (const bonus of outcome.bonusChoices ?? [null])
              moves.push(["place", row, position, top, tokens, bonus])
        }
    }
    return moves
  }

  legalMoves(): Move[] {
    if (this.over) return []
    const moves: Move[] = this.placeMoves()
    for (const row of [0, 1]) if (this.areas[row] > 0) moves.push(["dollars", row])
    return moves.length ? moves : this.offers().map(([row, position]) => ["spare", row, position])
  }

  /** Plays the current player's move and passes the turn; throws when it isn't legal. */
  apply(move: Move): void {
    if (this.over) throw new Error("the game is over")
    this.last = null
    const player = this.current
    const before = player.score
    if (move[0] === "dollars") this.takeDollars(player, move[1])
    else if (move[0] === "place" || move[0] === "spare") this.buy(player, move)
    else throw new Error("unknown move")
    player.turnPoints = player.score - before
    player.bestTurn = Math.max(player.bestTurn, player.turnPoints)
    this._nextTurn()
  }

  private takeDollars(player: MPlayer, row: number): void {
    if (!(this.areas[row] > 0)) throw new Error("no sand dollars there")
    player.dollars += this.areas[row]
    this.log("log_dollars", player.name, this.areas[row])
    this.areas[row] = 0
    this.last = { kind: "dollars", player: player.seat, row }
  }

  private buy(player: MPlayer, move: PlaceMove | SpareMove): void {
    const [kind, row, position, top = M_START_TOP, tokens, bonus] = move
    const tile = this.market[row]?.[position]
    const spare = kind === "spare"
    const price = spare ? 0 : M_MARKET_COST[position]
    if (!tile) throw new Error("empty market space")
    if (spare && this.legalMoves()[0][0] !== "spare")
      throw new Error("a spare towel is only for when nothing else is possible")
    if (price > player.dollars) throw new Error("cannot pay")
    const outcome = this.placementOutcome(player, tile, top, tokens, bonus, spare)
    if (!outcome) throw new Error("illegal placement")
    const before = player.score
    player.dollars -= price
    this.areas[row] += price
    this._refillFrom(row, position)
    this.lay(player, tile, outcome)
    const gained = player.score - before
    this.tell(player.name, outcome, gained)
    this.last = { kind, player: player.seat, col: outcome.col, moves: outcome.moves, gained }
    if (player.placed < M_TILES_TO_END || this.endTriggered) return
    this.endTriggered = true
    this.log("log_trigger", player.name)
  }

  private lay(player: MPlayer, tile: Tile, outcome: Outcome): void {
    for (const [, pattern] of outcome.tokens)
      player.towelTokens.splice(player.towelTokens.indexOf(pattern), 1)
    for (const [, value] of outcome.crabs) player.crabPoints += value
    player.penalties += outcome.penalty
    player.pearls.p += outcome.pearls.p
    player.pearls.g += outcome.pearls.g
    player.track = outcome.track
    for (const track of outcome.frames.filter(track => this.frameTokens[track] > 0)) {
      const { token } = M_FRAMES[track]!
      this.frameTokens[track]--
      player.towelTokens.push(token)
      this.log("log_token", player.name, token)
    }
    for (let row = 0; row < M_ROWS; row++) player.spaces.delete(mKey(outcome.col, row))
    player.tiles.push(towelOf(tile, outcome))
  }

  private tell(
    name: string,
    { spare, col, matches, pearls, bonus, crabs, penalty }: Outcome,
    gained: number,
  ): void {
    if (spare) this.log("log_spare", name, col)
    else this.log("log_place", name, col, matches.length, gained)
    if (pearls.p || pearls.g) this.log("log_pearl", name)
    if (bonus) this.log("log_bonus", name, bonus)
    for (const [, value] of crabs) this.log("log_crab", name, value)
    if (penalty) this.log("log_penalty", name, penalty)
  }

  private _refillFrom(row: number, position: number): void {
    this.market[row].splice(position, 1)
    this.market[row].push(this.bag.pop() ?? null)
  }

  private _nextTurn(): void {
    this.turn = (this.turn + 1) % this.players.length
    if (this.turn !== this.first) return
    this.roundNo++
    if (this.endTriggered) this._endHalf()
  }

  private _endHalf(): void {
    if (!this.peek || this.mode !== "both" || this.half === 2) {
      this.over = true
      if (this.peek) this.log("log_end")
      return
    }
    for (const player of this.players) player.firstHalf = player.score
    this.halfTime = this.players.map(({ seat, score }) => [seat, score])
    const lowest = Math.min(...this.players.map(player => player.score))
    const starter = pick(
      this.players.filter(player => player.score === lowest),
      this.chance,
    )
    this.first = starter.seat
    this.log("log_half", starter.name)
    this.half = 2
    this._setupHalf("crab")
  }

  standings(): MPlayer[] {
    const n = this.players.length
    const order = (player: MPlayer) => (player.seat - this.first + n) % n
    return [...this.players].sort(
      (a, b) => b.score - a.score || a.placed - b.placed || b.dollars - a.dollars || order(b) - order(a),
    )
  }

  /** A copy for thinking ahead: it has no bag, and ends with the half. */
  clone(): DevaGame {
    const players = this.players.map(player => player.copy())
    return Object.assign(new DevaGame([], this.mode, this.maxOut), progressOf(this), { players, peek: false })
  }

  toJSON() {
    const { mode, maxOut, last } = this
    const players = this.players.map(player => player.toJSON())
    return {
      mode,
      maxOut,
      ...progressOf(this),
      events: this.events.slice(-LOG_SAVED),
      last,
      bag: [...this.bag],
      players,
    }
  }

  static fromJSON(record: DevaRecord): DevaGame {
    return Object.assign(new DevaGame([], record.mode, record.maxOut), progressOf(record), {
      events: [...(record.events ?? [])],
      last: record.last,
      bag: [...record.bag],
      players: record.players.map(MPlayer.from),
    })
  }
}
