import { clamp } from "../kit/numbers.ts"
import { change } from "../kit/records.ts"
import { sampleChances, sampleRisk, WU_RNG } from "./chances.ts"
import { WU_CM, WU_KEYS, WU_PER_COLOUR, WU_STEP, WU_TOKENS, type WuToken } from "./pieces.ts"
import { WU_DEFAULTS, type WuLogArg, WuRecord, type WuSettings, wholeRecord } from "./record.ts"

export const wuA = {
  P: (v: number): WuLogArg => ({ k: "p", v }),
  W: (v: number): WuLogArg => ({ k: "w", v }),
  C: (v: string): WuLogArg => ({ k: "c", v }),
  WL: (v: number[]): WuLogArg => ({ k: "wl", v: [...v] }),
}
const { P, W, C, WL } = wuA

export type WuEvent =
  | { t: "bet"; p: number; which: WuToken; lane: number }
  | { t: "turn"; p: number; rolled: string; colour: string | null }

const LEAST_SAMPLES = 20

const fourOf = (list: readonly unknown[] = []) => [0, 1, 2, 3].map(seat => list[seat])
const integer = (value: unknown) => Number.parseInt(String(value), 10)

/** One game of the worms. What doesn't apply is refused quietly. */
export class WuGame extends WuRecord {
  private readonly known = new Map<string, number[]>()

  constructor(settings?: Partial<WuSettings> | null, state?: Partial<WuRecord>) {
    super()
    if (state) this.fromDict(state)
    else this.newGame(settings ?? WU_DEFAULTS)
  }

  newGame(given: Partial<WuSettings>): void {
    const settings = { ...WU_DEFAULTS, ...given }
    const n = clamp(integer(settings.num_players), 2, 4)
    const wished = integer(settings.first_player)
    const first = wished >= 0 && wished < n ? wished : WU_RNG.int(n)
    this.fromDict({
      n,
      names: fourOf(given.player_names).map(name => String(name ?? "")),
      types: fourOf(given.player_types).map(type => (type === "human" ? type : "computer")),
      skills: fourOf(given.player_skills).map(skill => (skill === "calm" ? skill : "clever")),
      variant: !!settings.variant_edge,
      substitute: settings.substitute,
      supply: Object.fromEntries(WU_KEYS.map(key => [key, WU_PER_COLOUR])),
      turn: first,
      first_seat: first,
    })
    for (const key of [
      "tunnel_cm",
      "extra_cm",
      "daisy_cm",
      "straw_cm",
      "bonus_cm",
      "first_bonus_cm",
    ] as const)
      this[key] = integer(settings[key])
    for (const key of [
      "bet_own",
      "place_after_roll",
      "tie_round",
      "bonus_for_first",
      "must_lay_close",
    ] as const)
      this[key] = !!settings[key]
    this.say("lg_new", n)
  }

  toDict(): WuRecord {
    return wholeRecord(this)
  }

  fromDict(record: Partial<WuRecord>): void {
    change<WuRecord>(this, wholeRecord(record))
    this.known.clear()
  }

  say(key: string, ...args: WuLogArg[]): void {
    this.log.push([key, args])
  }

  goalCm(): number {
    return this.tunnel_cm + (this.variant ? this.extra_cm : 0)
  }

  partCm(kind: string): number {
    if (WU_KEYS.includes(kind)) return WU_CM[kind]
    if (WU_TOKENS.includes(kind as WuToken)) return this.bonus_cm
    return kind === WU_STEP ? this.first_bonus_cm : 1
  }

  isComputer(seat: number): boolean {
    return this.types[seat] === "computer"
  }

  available(): string[] {
    return WU_KEYS.filter(key => this.supply[key] > 0)
  }

  longestLeft(): number {
    return Math.max(0, ...this.available().map(key => WU_CM[key]))
  }

  needsSubstitute(colour: string): boolean {
    return !(this.supply[colour] > 0)
  }

  closed(token: WuToken): boolean {
    return this[`${token}_done`] || this[`${token}_crossed`].length > 0
  }

  pendingToken(): WuToken | null {
    return WU_TOKENS.find(token => !this.closed(token)) ?? null
  }

  canBet(seat: number, token: WuToken): boolean {
    return !this.finished && !this.closed(token) && this[`${token}_bet`][seat] === null
  }

  legalLanes(seat: number): number[] {
    return [...this.dug.keys()].filter(worm => this.bet_own || worm !== seat)
  }

  mustLay(seat: number, token: WuToken): boolean {
    if (!this.must_lay_close || !this.canBet(seat, token) || token !== this.pendingToken()) return false
    // lets everybody throw the longest part once, since a worm may be fed in between
    const part = this.available().at(-1)!
    const next = new WuGame(null, { ...this, supply: { [part]: this.n } })
    for (const worm of this.inTurnOrder()) {
      next.push(worm, part)
      next.endTurn()
    }
    return next.closed(token)
  }

  couldReachBeforeMyTurn(seat: number, target: number): boolean {
    const longest = this.longestLeft()
    const movers = (seat - this.turn + this.n) % this.n || this.n
    return (
      longest > 0 && this.inTurnOrder().some((worm, i) => i < movers && this.dug[worm] + longest >= target)
    )
  }

  chances(target: number | null, samples = 400): number[] {
    if (target === null || this.finished) return this.dug.map(() => 0)
    samples = Math.max(LEAST_SAMPLES, samples)
    const key = [target, this.dug, Object.values(this.supply), this.turn, samples].join("|")
    if (!this.known.has(key)) this.known.set(key, sampleChances(this, target, samples))
    return this.known.get(key)!
  }

  riskSlotGone(seat: number, target: number | null, samples = 300): number {
    return target === null || this.finished
      ? 1
      : sampleRisk(this, seat, target, Math.max(LEAST_SAMPLES, samples))
  }

  roll(): string {
    return (this.rolled = WU_KEYS[WU_RNG.int(6)])
  }

  push(seat: number, colour: string): void {
    if (this.finished || this.needsSubstitute(colour)) return
    this.supply[colour]--
    this.turns_played++
    this.say("lg_push", P(seat), C(colour), WU_CM[colour], this.dug[seat] + WU_CM[colour])
    this.grow(seat, colour)
    if (!this.tie_round) this._settle()
    this.pushed_this_turn = true
    this.known.clear()
  }

  skipPush(seat: number, colour: string): void {
    if (this.finished) return
    this.turns_played++
    this.say("lg_skip", P(seat), C(colour))
    this.pushed_this_turn = true
  }

  placeBet(seat: number, token: WuToken, worm: number): boolean {
    if (!this.canBet(seat, token) || !this.legalLanes(seat).includes(worm)) return false
    this[`${token}_bet`][seat] = worm
    this.say(`lg_bet_${token}`, P(seat), W(worm))
    this.known.clear()
    return true
  }

  endTurn(): void {
    if (this.finished) return
    this.turn = (this.turn + 1) % this.n
    this.rolled = null
    this.pushed_this_turn = false
    this.known.clear()
    if (this.tie_round && this.turn === this.first_seat) this._settle()
    if (this.finished || this.available().length) return
    const deepest = Math.max(...this.dug)
    this.finish(
      [...this.dug.keys()].filter(worm => this.dug[worm] === deepest),
      "supply",
    )
    this.say("lg_supply_end", W(this.winners[0]))
  }

  private inTurnOrder(): number[] {
    return this.dug.map((_, i) => (this.turn + i) % this.n)
  }

  private finish(winners: number[], reason: string): void {
    change<WuRecord>(this, { finished: true, winners, win_reason: reason })
  }

  /** Adds a part and notes what the worm reaches with it. */
  private grow(worm: number, kind: string): void {
    this.parts[worm].push(kind)
    const depth = (this.dug[worm] += this.partCm(kind))
    for (const token of WU_TOKENS) {
      const crossed = this[`${token}_crossed`]
      if (this[`${token}_done`] || depth < this[`${token}_cm`] || crossed.includes(worm)) continue
      this.say(`lg_${token}_${crossed.length ? "also" : "first"}`, W(worm))
      crossed.push(worm)
    }
    if (depth < this.goalCm() || this.goal_reached.includes(worm)) return
    this.goal_reached.push(worm)
    if (this.tie_round) this.say("lg_reached_goal", W(worm))
  }

  /** Settling one token can feed a worm to the other slot, or to the goal. */
  private _settle(): void {
    const due = () => WU_TOKENS.find(token => this.closed(token) && !this[`${token}_done`])
    for (let token = due(); token; token = due()) this._resolve(token)
    if (!this.goal_reached.length) return
    this.finish([...this.goal_reached], this.variant ? "edge" : "compost")
    if (this.winners.length > 1) this.say("lg_draw", WL(this.winners))
    else this.say(this.variant ? "lg_win_edge" : "lg_win", W(this.winners[0]))
  }

  private _resolve(token: WuToken): void {
    const firsts = this[`${token}_crossed`]
    const results = this[`${token}_result`]
    this[`${token}_done`] = true
    for (const seat of this.inTurnOrder()) {
      const bet = this[`${token}_bet`][seat]
      results[seat] = bet === null ? "missed" : firsts.includes(bet) ? "won" : "lost"
      if (results[seat] !== "won") this.say(`lg_${bet === null ? "no" : "lost"}_${token}`, P(seat))
    }
    if (this.bonus_for_first && this.first_bonus_cm > 0)
      for (const worm of firsts) {
        this.say("lg_first_bonus", W(worm), this.first_bonus_cm)
        this.grow(worm, WU_STEP)
      }
    for (const seat of this.inTurnOrder().filter(seat => results[seat] === "won")) {
      this.say(`lg_feed_${token}`, P(seat), this.bonus_cm)
      this.grow(seat, token)
    }
  }
}

/** What follows a roll: that colour is pushed, another one in its place, or with null none. */
export function playRoll(game: WuGame, seat: number, rolled: string, colour: string | null): void {
  game.rolled = rolled
  if (colour === null) {
    game.skipPush(seat, rolled)
    return
  }
  if (colour !== rolled) game.say("lg_sub", P(seat), C(rolled), C(colour))
  game.push(seat, colour)
}

export function wuApplyEvent(game: WuGame, event: WuEvent): void {
  if (event.t === "bet") game.placeBet(event.p, event.which, event.lane)
  else {
    playRoll(game, event.p, event.rolled, event.colour)
    game.endTurn()
  }
}
