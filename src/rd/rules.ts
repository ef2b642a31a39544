import { clamp } from "../kit/numbers.ts"
import { below, type Chance, luck } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { RD_DEFAULTS, type RdSettings, type RdType } from "./defaults.ts"

export const RD_WAVE = "WAVE"

export type RdFace = number | typeof RD_WAVE

export interface RdGuppy {
  gid: number
  owner: number
  /** From 1, tiny, to 4, large. */
  size: number
  /** 0 is the start pool and `finish` the beach. It means nothing while the guppy is held. */
  pos: number
  capturedBy: number | null
  cargo: number[]
}

export type RdEvent =
  | { t: "swimoff" | "shake"; g: number; freed: number[]; at: number }
  | { t: "beach" | "move"; g: number; from: number; to: number }
  | { t: "spared"; eater: number; victim: number }
  | { t: "gulp"; eater: number; victim: number; inside: number }
  | { t: "waveOver"; pos: number }
  | { t: "waveEmpty" | "waveReady" | "waveWrap" }
  | { t: "shove"; g: number; to: number; atStart: boolean }
  | { t: "rescueCall"; p: number }
  | { t: "washed"; g: number }

export type RdSavedGame = ReturnType<RdGame["toJSON"]>

/** The sort is stable, so equal sizes stay in the order of their gids. */
export const largestFirst = (guppies: RdGuppy[]): RdGuppy[] => [...guppies].sort((a, b) => b.size - a.size)

/** One race. Whatever changes it tells what happened as a list of events. */
export class RdGame {
  readonly cfg: RdSettings
  readonly track: number
  readonly finish: number
  readonly n: number
  readonly types: RdType[]
  readonly sizes: number[]
  readonly guppies = new Map<number, RdGuppy>()
  current = 0
  turnNo = 1
  winner: number | null = null
  /** The crest lies on the line just below this space. */
  wavePos: number
  captures: number[]
  waves: number[]
  /** Turns in a row in which no guppy could move. */
  idle = 0

  constructor(settings: Partial<RdSettings> = {}) {
    this.cfg = structuredClone({ ...RD_DEFAULTS, ...settings })
    this.track = this.cfg.track
    this.finish = this.track + 1
    this.n = this.cfg.players
    this.types = this.cfg.types.slice(0, this.n)
    this.sizes = [4, 3, 2, 1].slice(0, clamp(this.cfg.fish, 2, 4))
    this.wavePos = this.finish
    this.captures = Array(this.n).fill(0)
    this.waves = Array(this.n).fill(0)
    for (let owner = 0; owner < this.n; owner++)
      for (const size of this.sizes) {
        const gid = this.guppies.size
        this.guppies.set(gid, { gid, owner, size, pos: 0, capturedBy: null, cargo: [] })
      }
  }

  guppy(gid: number): RdGuppy {
    return this.guppies.get(gid)!
  }

  all(): RdGuppy[] {
    return [...this.guppies.values()]
  }

  playerGuppies(p: number): RdGuppy[] {
    return this.all().filter(g => g.owner === p)
  }

  freeGuppies(p: number): RdGuppy[] {
    return this.playerGuppies(p).filter(g => g.capturedBy === null && g.pos < this.finish)
  }

  onSpace(pos: number): RdGuppy[] {
    return this.all().filter(g => g.capturedBy === null && g.pos === pos)
  }

  sectors(): RdFace[] {
    const numbers = Array.from({ length: this.cfg.spinHigh }, (_, i) => i + 1)
    return [...numbers, ...Array<RdFace>(this.cfg.waves).fill(RD_WAVE)]
  }

  spin(chance: Chance = luck): { idx: number; face: RdFace } {
    const sectors = this.sectors()
    const idx = below(sectors.length, chance)
    return { idx, face: sectors[idx] }
  }

  destination(g: RdGuppy, value: number): number | null {
    if (g.capturedBy !== null || g.pos >= this.finish) return null
    if (g.pos + value <= this.finish) return g.pos + value
    return this.cfg.exactFinish ? null : this.finish
  }

  legalMoves(p: number, value: number): RdGuppy[] {
    return this.freeGuppies(p).filter(g => this.destination(g, value) !== null)
  }

  private cargoSizes(holder: RdGuppy): number[] {
    return holder.cargo.map(gid => this.guppy(gid).size)
  }

  /** A belly has one place for each smaller size. */
  fitsInside(eater: RdGuppy, victim: RdGuppy, taken?: Iterable<number> | null): boolean {
    const used = new Set(taken ?? this.cargoSizes(eater))
    for (const size of [victim.size, ...this.cargoSizes(victim)]) {
      if (size >= eater.size || used.has(size)) return false
      used.add(size)
    }
    return true
  }

  previewCapture(g: RdGuppy, to: number | null, ignoreEasy = false): RdGuppy[] {
    if (!to || to === this.finish || (this.cfg.easy && !ignoreEasy)) return []
    const taken = this.cargoSizes(g)
    const victims: RdGuppy[] = []
    for (const other of largestFirst(this.onSpace(to))) {
      if (other.owner === g.owner || !this.fitsInside(g, other, taken)) continue
      taken.push(other.size, ...this.cargoSizes(other))
      victims.push(other)
    }
    return victims
  }

  applyMove(g: RdGuppy, value: number): RdEvent[] {
    const from = g.pos
    const to = this.destination(g, value)
    if (to === null) return []
    const events: RdEvent[] = []
    if (g.cargo.length) events.push({ t: "swimoff", g: g.gid, freed: this._freeCargo(g, from), at: from })
    g.pos = to
    events.push({ t: to === this.finish ? "beach" : "move", g: g.gid, from, to })
    for (const victim of this.previewCapture(g, to, true))
      if (this.cfg.easy) events.push({ t: "spared", eater: g.gid, victim: victim.gid })
      else {
        events.push({ t: "gulp", eater: g.gid, victim: victim.gid, inside: victim.cargo.length })
        this._eat(g, victim)
      }
    return events
  }

  private _eat(eater: RdGuppy, victim: RdGuppy): void {
    for (const gid of [victim.gid, ...victim.cargo.splice(0)]) {
      this.guppy(gid).capturedBy = eater.gid
      eater.cargo.push(gid)
    }
    this.captures[eater.owner]++
  }

  private _freeCargo(holder: RdGuppy, pos: number): number[] {
    const freed = holder.cargo.splice(0)
    for (const gid of freed) change(this.guppy(gid), { capturedBy: null, pos: clamp(pos, 0, this.track) })
    return freed
  }

  private shake(holder: RdGuppy): RdEvent {
    return { t: "shake", g: holder.gid, freed: this._freeCargo(holder, holder.pos), at: holder.pos }
  }

  waveNext(): number {
    return this.wavePos > 1 ? this.wavePos - 1 : this.finish
  }

  shoveBack(g: RdGuppy): RdEvent[] {
    g.pos = Math.max(0, g.pos - 1)
    this.waves[g.owner]++
    const events: RdEvent[] = [{ t: "shove", g: g.gid, to: g.pos, atStart: g.pos === 0 }]
    if (g.cargo.length && (g.pos === 0 || this.cfg.waveFrees !== "at_start")) events.push(this.shake(g))
    return events
  }

  advanceWave(): RdEvent[] {
    const pos = (this.wavePos = this.waveNext())
    if (pos === this.finish) return [{ t: "waveReady" }]
    const events: RdEvent[] = [{ t: "waveOver", pos }]
    const caught = largestFirst(this.onSpace(pos))
    if (!caught.length) events.push({ t: "waveEmpty" })
    for (const g of caught) events.push(...this.shoveBack(g))
    if (pos === 1 && this.cfg.waveWrap !== "next") {
      this.wavePos = this.finish
      events.push({ t: "waveWrap" })
    }
    return events
  }

  /** A guppy that can move at all can move by one. */
  canDoAnything(p: number): boolean {
    return this.legalMoves(p, 1).length > 0
  }

  needsRescue(p: number): boolean {
    return this.cfg.rescue && !this.canDoAnything(p) && this.playerGuppies(p).some(g => g.capturedBy !== null)
  }

  rescue(p: number): RdEvent[] {
    const held = this.playerGuppies(p).find(g => g.capturedBy !== null)
    if (!held) return []
    const jailer = this.guppy(held.capturedBy!)
    jailer.pos = 0
    this.waves[jailer.owner]++
    return [{ t: "rescueCall", p }, { t: "washed", g: jailer.gid }, this.shake(jailer)]
  }

  checkWinner(): number | null {
    for (let p = 0; p < this.n; p++)
      if (this.playerGuppies(p).every(g => g.capturedBy === null && g.pos === this.finish))
        return (this.winner = p)
    return null
  }

  nextPlayer(): void {
    this.current = (this.current + 1) % this.n
    if (this.current === 0) this.turnNo++
  }

  toJSON() {
    const { cfg, current, turnNo, wavePos, winner, captures, waves, idle } = this
    return structuredClone({
      cfg,
      current,
      turnNo,
      wavePos,
      winner,
      captures,
      waves,
      idle,
      guppies: this.all(),
    })
  }

  static fromJSON(saved: RdSavedGame): RdGame {
    const {
      cfg,
      guppies,
      current,
      turnNo,
      wavePos,
      winner,
      captures,
      waves,
      idle = 0,
    } = structuredClone(saved)
    const game = Object.assign(new RdGame(cfg), { current, turnNo, wavePos, winner, captures, waves, idle })
    for (const guppy of guppies) game.guppies.set(guppy.gid, guppy)
    return game
  }
}
