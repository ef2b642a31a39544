import {
  LV_BIG_EACH,
  LV_BONUS_DIE_MAX,
  LV_BONUS_STEP,
  LV_BOUNCERS_EACH,
  LV_CASINOS,
  LV_EXPANSION_KEYS,
  LV_MAX_SEATS,
  LV_MIN_BY_PLAYERS,
  LV_MIN_CASINO,
  LV_ROUNDS,
  LV_SEAT_COLOURS,
  LV_SLOT_INDEX,
  LV_WHITE_EACH,
  LV_WHITE_EACH_5,
  LV_WHITE_TOTAL,
  type LvExpansions,
  LvPlayer,
  type LvSettings,
  type LvSource,
  lvBuildDeck,
  lvClamp,
  lvRng,
} from "./box.ts"
import { LV_NEUTRAL, LvCasino, type LvOwner, type LvPayment, lvSettleCounts, lvShareOut } from "./casino.ts"
import type { LvTie } from "./defaults.ts"
import { lvMoney, moneyOf } from "./money.ts"

type LogArg = ["P", seat: number] | ["C", casino: number] | ["K", card: string] | number | string
export type LvLogEntry = [key: string, args: LogArg[]]

export interface LvResult {
  best: number
  winners: number[]
  /** Equal money was decided by the number of notes. */
  on_notes: boolean
}

/** The table and its money: the pile, the casinos and what they pay. The turns are built upon it. */
export class LvBank {
  /** What the computers draw from, so that their draws stay out of the journal. */
  brainRng: LvSource | null = null
  readonly n: number
  readonly exp: LvExpansions
  readonly tieRule: LvTie
  readonly useWhite: boolean
  readonly whiteEach: number
  readonly spareWhite: number
  readonly minCasino: number
  readonly bigEach: number
  readonly bounceEach: number
  readonly bonusOn: boolean
  readonly actionsOn: boolean
  readonly jokerOn: boolean
  readonly players: LvPlayer[]
  /** The pile; its front is the top. */
  deck: number[]
  readonly casinos: LvCasino[]
  roundNo = 0
  startPlayer: number
  exchangeQueue: [seat: number, note: number][] = []
  result: LvResult | null = null
  readonly log: LvLogEntry[] = []
  tiedPiles = 0
  whiteMoney = 0

  constructor(
    readonly settings: LvSettings,
    readonly rng: LvSource = lvRng,
  ) {
    const n = (this.n = lvClamp(settings.num_players, 2, LV_MAX_SEATS, 3))
    const exp = (this.exp = Object.fromEntries(
      LV_EXPANSION_KEYS.map(key => [key, !!settings[key]]),
    ) as LvExpansions)
    this.tieRule = settings.tie_rule === "places" ? "places" : "top"
    this.useWhite = settings.white_dice === undefined || !!settings.white_dice
    this.whiteEach = !this.useWhite
      ? 0
      : n === LV_MAX_SEATS && exp.exp_white5
        ? LV_WHITE_EACH_5
        : LV_WHITE_EACH[n]
    this.spareWhite = this.useWhite && n < LV_MAX_SEATS ? LV_WHITE_TOTAL - n * this.whiteEach : 0
    this.minCasino = exp.exp_minmoney ? LV_MIN_BY_PLAYERS[n] : LV_MIN_CASINO
    this.bigEach = exp.exp_big ? LV_BIG_EACH : 0
    this.bounceEach = exp.exp_bouncer ? LV_BOUNCERS_EACH : 0
    this.bonusOn = exp.exp_bonus
    this.actionsOn = exp.exp_action
    this.jokerOn = exp.exp_action && exp.exp_joker
    const { player_names: names, player_types: types, player_skills: skills } = settings
    this.players = LV_SEAT_COLOURS.slice(0, n).map(
      (colour, i) =>
        new LvPlayer(i, names?.[i] ?? "", types?.[i] ?? "computer", skills?.[i] ?? "normal", colour),
    )
    this.deck = lvBuildDeck(exp.exp_100k, exp.exp_rainbow)
    rng.shuffle(this.deck)
    this.casinos = Array.from(
      { length: LV_CASINOS + Number(exp.exp_slot) },
      (_, i) => new LvCasino(i + 1, i === LV_SLOT_INDEX),
    )
    this.startPlayer = rng.randrange(n)
    this.refill()
  }

  get slot(): LvCasino | null {
    return this.casinos[LV_SLOT_INDEX] ?? null
  }
  get isLastRound(): boolean {
    return this.roundNo >= LV_ROUNDS
  }
  get finished(): boolean {
    return this.result !== null
  }
  ownerKey(owner: LvOwner): string {
    return owner === LV_NEUTRAL ? owner : `P${owner}`
  }
  notesInPile(): number {
    return this.deck.length
  }
  myCasinos(p: number): number[] {
    return [...this.casinos.keys()].filter(idx => this.casinos[idx].stack.has(p))
  }

  /**
   * Whom the casino would pay at this moment, and whom it would tie out. Where several are asked in turn, `spent`
   * keeps the seats whose Win a tie card has counted.
   */
  preview(idx: number, spent = new Set<number>()): [given: LvPayment[], tied: LvOwner[]] {
    const casino = this.casinos[idx]
    const winner = this.tieWinner(casino, spent)
    if (winner !== null) spent.add(winner)
    const [given, tied] = lvShareOut(casino.keys(), casino.notes, this.tieRule, winner)
    return [given, tied]
  }

  protected say(key: string, ...args: LogArg[]): void {
    this.log.push([key, args])
  }

  protected refill(): void {
    for (const casino of this.casinos) {
      while (casino.money() < this.minCasino && this.deck.length) casino.notes.push(this.deck.shift()!)
      casino.sortNotes()
    }
  }

  /** The top note; rainbow cards go under the pile. */
  protected drawRealNote(): number | null {
    for (let tries = this.deck.length ? this.deck.length + 1 : 0; tries > 0; tries--) {
      const note = this.deck.shift()!
      if (note >= 0) return note
      this.deck.push(note)
    }
    return null
  }

  protected swapRainbows(where: Iterable<number> = this.casinos.keys()): void {
    for (const idx of where) {
      const casino = this.casinos[idx]
      casino.notes = casino.notes.flatMap(note => {
        if (note >= 0) return note
        this.deck.push(note)
        const real = this.drawRealNote()
        if (real !== null) this.say("log_rainbow", ["C", idx], lvMoney(real))
        return real ?? []
      })
      casino.sortNotes()
    }
  }

  protected payCasino(idx: number, early: boolean): void {
    const casino = this.casinos[idx]
    const place: LogArg = ["C", idx]
    if (early) this.swapRainbows([idx])
    this.say(early ? "log_early" : "log_payout", place)
    const winner = this.tieWinner(casino)
    if (winner !== null) {
      this.players[winner].winTieOn = false
      this.say("log_win_tie", ["P", winner], place)
    }
    const [given, tied, left] = lvShareOut(casino.keys(), casino.notes, this.tieRule, winner)
    this.tiedPiles += tied.length
    if (tied.length) this.say("log_tie_many", place, tied.map(this.ownerKey).join(", "))
    for (const [owner, note] of given) {
      if (owner === LV_NEUTRAL) {
        this.deck.push(note)
        this.whiteMoney += note
        this.say("log_white_win", lvMoney(note), place)
        continue
      }
      const player = this.players[owner]
      player.money.push(note)
      player.roundNotes.push(note)
      this.say("log_win", ["P", owner], lvMoney(note), place)
      if (player.actionCards.includes("exchange")) this.exchangeQueue.push([owner, note])
    }
    if (!given.length) this.say("log_nobody", place)
    casino.notes = early ? left : []
    if (early) return
    casino.stack.clear()
    this.deck.push(...left)
    for (const note of left) this.say("log_left", lvMoney(note), place)
  }

  protected countRound(): void {
    for (const player of this.players) {
      const { bonusCards, roundMoney, roundNotes, bonusDie } = player
      roundMoney.push(player.total() - moneyOf(roundMoney))
      if (bonusDie === LV_BONUS_DIE_MAX || !bonusCards.some(card => roundNotes.includes(card))) continue
      player.bonusDie = Math.min(LV_BONUS_DIE_MAX, bonusDie + (bonusCards[0] === bonusCards[1] ? 2 : 1))
      this.say("log_bonus_up", ["P", player.index], player.bonusDie)
    }
  }

  protected countGame(): void {
    for (const player of this.bonusOn ? this.players : []) {
      player.bonusMoney = player.bonusDie * LV_BONUS_STEP
      this.say("log_bonus_end", ["P", player.index], player.bonusDie, lvMoney(player.bonusMoney))
    }
    const best = Math.max(...this.players.map(player => player.total()))
    const richest = this.players.filter(player => player.total() === best)
    const most = Math.max(...richest.map(({ money }) => money.length))
    const winners = richest.filter(({ money }) => money.length === most).map(({ index }) => index)
    this.result = { best, winners, on_notes: winners.length < richest.length }
    this.say("game_over")
  }

  private tieWinner(casino: LvCasino, spent?: ReadonlySet<number>): number | null {
    const holds = ({ index, winTieOn }: LvPlayer) => winTieOn && !spent?.has(index)
    if (!this.players.some(holds)) return null
    const [, tied] = lvSettleCounts(casino.keys())
    return tied.find((owner): owner is number => owner !== LV_NEUTRAL && holds(this.players[owner])) ?? null
  }
}
