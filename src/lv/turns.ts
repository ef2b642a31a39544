import { change } from "../kit/records.ts"
import { LvBank } from "./bank.ts"
import {
  FACES,
  HAND,
  LV_ACTION_CARDS,
  LV_ACTION_EACH,
  LV_BONUS_CARDS,
  LV_BONUS_EACH,
  LV_DICE_EACH,
  LV_JOKER,
  LV_SLOT_INDEX,
  type LvCard,
  type LvSettings,
  type LvSource,
} from "./box.ts"
import {
  LV_NEUTRAL,
  type LvDie,
  type LvKind,
  type LvOwner,
  LYING_KINDS,
  lay,
  lvBounceOptions,
  lvDieOrder,
  lvStackRemove,
  ofKind,
} from "./casino.ts"
import { lvMoney } from "./money.ts"

export interface LvTurn {
  p: number
  id: number
  /** The seat's first turn of this round. */
  first: boolean
  stage: "start" | "roll" | "place" | "all_in" | "post"
  placed: number
  first_idx: number
  last_idx: number
  last_face: number
  /** "2 casinos" demands a second placement. */
  need_second?: boolean
  all_in_armed?: boolean
  all_in_done?: boolean
  all_in_added: number
  post_done?: boolean
  early_asked?: boolean
  /** How many dice a computer means to add with All in. */
  ai_extra?: number
}

export type LvRequest = { p: number } & (
  | { what: "pre_roll" | "post" }
  | { what: "place"; second: boolean }
  | { what: "bounce"; casino: number; left: number }
  | { what: "all_in" | "early"; casino: number }
  | { what: "exchange"; note: number }
)

export type LvGroup = [value: number, own: number, white: number]

export const groupsOf = (dice: readonly LvDie[]): LvGroup[] =>
  FACES.flatMap((value): LvGroup[] => {
    const same = dice.filter(([face]) => face === value)
    return same.length ? [[value, same.length - ofKind(same, "w"), ofKind(same, "w")]] : []
  })

/** Rounds and turns: who is asked what, rolling, placing and bouncing. A refused answer changes nothing. */
export class LvTurns extends LvBank {
  cur = 0
  roll: LvDie[] = []
  rolled = false
  phase: "turn" | "payout" | "over" = "turn"
  payoutIndex = 0
  bouncing: { p: number; idx: number; left: number } | null = null
  turn: LvTurn | null = null
  turnSerial = 0
  readonly hadTurn = new Set<number>()
  twoCasinosBy: number | null = null
  /** What an early payout interrupted, while its exchanges are being asked. */
  afterExchange: "turn" | "payout" | null = null
  earlyOffer: { p: number; idx: number; end: boolean } | null = null

  constructor(settings: LvSettings, rng?: LvSource) {
    super(settings, rng)
    this.startRound()
  }

  pending(): LvRequest | null {
    const { bouncing, earlyOffer, turn } = this
    const [won] = this.exchangeQueue
    if (bouncing) return { what: "bounce", p: bouncing.p, casino: bouncing.idx, left: bouncing.left }
    if (won) return { what: "exchange", p: won[0], note: won[1] }
    if (earlyOffer) return { what: "early", p: earlyOffer.p, casino: earlyOffer.idx }
    if (!turn || turn.stage === "roll") return null
    const { p, stage } = turn
    if (stage === "place") return { what: "place", p, second: this.barred() >= 0 }
    if (stage === "all_in") return { what: "all_in", p, casino: turn.last_idx }
    return { what: stage === "start" ? "pre_roll" : "post", p }
  }

  /** The game's own step, when nobody is asked. */
  advance(): "rolled" | "payout" | "round" | "" {
    if (this.pending()) return ""
    if (this.turn) {
      this.rollHand()
      this.turn.stage = "place"
      return "rolled"
    }
    if (this.phase !== "payout") return ""
    if (this.payoutIndex < this.casinos.length) {
      this.payCasino(this.payoutIndex++, false)
      return "payout"
    }
    this.endRound()
    return "round"
  }

  rollGroups(): LvGroup[] {
    return groupsOf(this.roll)
  }
  rollDice(value: number): LvDie[] {
    return this.roll.filter(([face]) => face === value)
  }
  placeValues(): number[] {
    return FACES.filter(value => this.rollDice(value).length && value - 1 !== this.barred())
  }
  slotValues(): number[] {
    return this.bouncing ? [] : FACES.filter(value => this.rollDice(value).length && this.slotTakes(value))
  }
  bounceChoices(): [LvOwner, LvKind][] {
    return this.bouncing ? lvBounceOptions(this.casinos[this.bouncing.idx].stack) : []
  }
  allInKinds(): [LvKind, number][] {
    return LYING_KINDS.map((kind): [LvKind, number] => [kind, ofKind(this.roll, kind)]).filter(
      ([, count]) => count,
    )
  }

  doPlace(p: number, value: number, toSlot = false): boolean {
    if (!this.asks(p, "place") || !(toSlot ? this.slotValues() : this.placeValues()).includes(value))
      return false
    this.place(value, toSlot ? LV_SLOT_INDEX : value - 1)
    return true
  }

  doBounce(p: number, owner: LvOwner, kind: LvKind): boolean {
    const { bouncing } = this
    if (bouncing?.p !== p || !lvStackRemove(this.casinos[bouncing.idx].stack, owner, kind)) return false
    if (owner === LV_NEUTRAL) this.say("log_bounce_white", ["P", p], ["C", bouncing.idx])
    else {
      this.players[owner][HAND[kind]]++
      this.say("log_bounce", ["P", p], ["P", owner], ["C", bouncing.idx])
    }
    if (--bouncing.left === 0 || !this.bounceChoices().length) {
      this.bouncing = null
      this.continueTurn()
    }
    return true
  }

  protected asks(p: number, what: LvRequest["what"]): boolean {
    const request = this.pending()
    return request?.what === what && request.p === p
  }
  protected holds(p: number, card: LvCard): boolean {
    return this.players[p].actionCards.includes(card)
  }
  /** The casino that a second placement may not go to, or -1. */
  protected barred(): number {
    return this.turn?.need_second ? this.turn.first_idx : -1
  }
  protected slotTakes(value: number): boolean {
    return !!this.slot && this.barred() !== LV_SLOT_INDEX && !this.slot.facesUsed().has(value)
  }

  protected rollHand(): void {
    const player = this.players[this.cur]
    this.roll = (Object.keys(HAND) as LvKind[])
      .flatMap(kind =>
        Array.from({ length: player[HAND[kind]] }, (): LvDie => [this.rng.randint(1, 6), kind]),
      )
      .sort(lvDieOrder)
    this.rolled = true
  }

  /** Moves dice from the roll and the hand to a casino, turned to that face. */
  protected put(dice: readonly LvDie[], idx: number, face: number): void {
    this.roll = this.roll.filter(die => !dice.includes(die))
    for (const [, kind] of dice) this.players[this.cur][HAND[kind]]--
    lay(
      this.casinos[idx].stack,
      this.cur,
      dice.map(([, kind]) => [face, kind]),
    )
  }

  protected place(value: number, idx: number): void {
    const turn = this.turn!
    const { p } = turn
    const { slot, number, stack } = this.casinos[idx]
    const dice = this.rollDice(value)
    const [white, bouncers] = [ofKind(dice, "w"), ofKind(dice, "x")]
    turn.last_idx = idx
    turn.last_face = slot ? value : number
    this.put(dice, idx, turn.last_face)
    if (slot) this.say("log_place_slot", ["P", p], dice.length, value)
    else if (white) this.say("log_place_w", ["P", p], dice.length, number, white)
    else this.say("log_place", ["P", p], dice.length, number)
    if (ofKind(dice, "b")) this.say("log_big", ["P", p])
    if (++turn.placed === 1) turn.first_idx = idx
    turn.need_second = turn.placed === 1 && (this.twoCasinosBy ?? p) !== p && this.roll.length > 0
    if (bouncers && !slot && stack.size) this.bouncing = { p, idx, left: bouncers }
    else {
      if (bouncers) this.say("log_bounce_none", ["P", p])
      this.continueTurn()
    }
  }

  protected continueTurn(): void {
    const turn = this.turn!
    const { p } = turn
    if (turn.all_in_armed && !this.allInKinds().length) turn.all_in_done = true
    if (turn.all_in_added || !(this.placeValues().length || this.slotValues().length))
      turn.need_second = false
    if (turn.all_in_armed && !turn.all_in_done) turn.stage = "all_in"
    else if (turn.need_second) turn.stage = "place"
    else if (
      !turn.post_done &&
      (this.holds(p, "two_casinos") || this.holds(p, "early_score") || this.canTakeBack(p))
    )
      turn.stage = "post"
    else this.endTurn()
  }

  protected endTurn(): void {
    const turn = this.turn!
    const { p } = turn
    const { early } = this.players[p]
    if (early && early.turn < turn.id && !turn.early_asked) {
      turn.early_asked = true
      this.earlyOffer = { p, idx: early.idx, end: false }
      return
    }
    if (!this.players[p].diceInHand()) this.say("log_out", ["P", p])
    const next = this.players
      .map((_, i) => (p + 1 + i) % this.n)
      .find(seat => this.players[seat].diceInHand())
    if (next === undefined) this.startPayout()
    else this.beginTurn(next)
  }

  protected startPayout(): void {
    change<LvTurns>(this, { turn: null, roll: [], rolled: false })
    const waiting = this.players.find(({ early }) => early)
    if (waiting) this.earlyOffer = { p: waiting.index, idx: waiting.early!.idx, end: true }
    else {
      this.swapRainbows()
      this.phase = "payout"
      this.payoutIndex = 0
    }
  }

  private canTakeBack(p: number): boolean {
    return this.holds(p, "take_back") && this.myCasinos(p).length > 0
  }

  private beginTurn(p: number): void {
    change<LvTurns>(this, { cur: p, roll: [], rolled: false })
    if (this.twoCasinosBy === p) {
      this.twoCasinosBy = null
      this.say("log_two_end", ["P", p])
    }
    const stage = this.holds(p, "skip") || this.canTakeBack(p) ? "start" : "roll"
    this.turn = {
      p,
      id: ++this.turnSerial,
      first: !this.hadTurn.has(p),
      stage,
      placed: 0,
      first_idx: -1,
      last_idx: -1,
      last_face: 0,
      all_in_added: 0,
    }
    this.hadTurn.add(p)
  }

  /** By seat: its cards, dealt one at a time from the end of the shuffled pack. */
  private deal<T>(pack: readonly T[], each: number): T[][] {
    const cards = [...pack]
    this.rng.shuffle(cards)
    const dealt = cards.reverse().slice(0, each * this.n)
    return this.players.map(({ index }) => dealt.filter((_, i) => i % this.n === index))
  }

  private startRound(): void {
    this.say("log_round", ++this.roundNo)
    this.say("log_start", ["P", this.startPlayer])
    const bonus = this.bonusOn ? this.deal(LV_BONUS_CARDS, LV_BONUS_EACH) : []
    const actions = this.actionsOn
      ? this.deal<LvCard>(this.jokerOn ? [...LV_ACTION_CARDS, LV_JOKER] : LV_ACTION_CARDS, LV_ACTION_EACH)
      : []
    for (const player of this.players)
      change(player, {
        diceLeft: LV_DICE_EACH - this.bigEach - this.bounceEach,
        bigLeft: this.bigEach,
        bounceLeft: this.bounceEach,
        whiteLeft: this.whiteEach,
        roundNotes: [],
        bonusCards: bonus[player.index]?.sort((a, b) => a - b) ?? [],
        actionCards: actions[player.index] ?? [],
        winTieOn: false,
        early: null,
      })
    this.twoCasinosBy = null
    this.hadTurn.clear()
    this.phase = "turn"
    if (this.spareWhite) this.say("log_spare", ["P", this.startPlayer])
    for (let i = 0; i < this.spareWhite; i++) {
      const face = this.rng.randint(1, 6)
      this.casinos[face - 1].add(LV_NEUTRAL, [[face, "w"]])
    }
    this.beginTurn(this.startPlayer)
  }

  private endRound(): void {
    this.countRound()
    if (this.isLastRound) {
      this.phase = "over"
      this.countGame()
      return
    }
    this.refill()
    this.say("log_refill", lvMoney(this.minCasino))
    this.startPlayer = (this.startPlayer + 1) % this.n
    this.startRound()
  }
}
