import { PkRng } from "../../kit/rng.ts"
import { ALL_CARDS, card_rank, type PkCard } from "../card.ts"
import type { Cards } from "../hands/high.ts"
import { type HandValue, handValue, lowValue } from "../hands/value.ts"
import type { Player } from "./player.ts"
import type {
  BettingRound,
  Config,
  EventValues,
  GameEvent,
  Phase,
  Request,
  Result,
  Stats,
  StepState,
} from "./records.ts"
import type { Showdown, Step, Variant } from "./variant.ts"

const SHORT_DECK = ALL_CARDS.filter(card => card_rank(card) >= 6)

/** The seats, the cards and the chips of a hand, and the small moves that every step is made of. */
export class Table {
  readonly n: number
  readonly hilo: boolean
  readonly sd_kind: Showdown
  readonly all_cards: Cards
  phase: Phase = "idle"
  button: number
  /** A simulation never bets and records nothing; it ends with `shares` in place of a result. */
  sim = false
  req: Request | null = null
  /** The request that is being answered. */
  req_last: Request | null = null
  events: GameEvent[] = []
  script: Step[] = []
  pc = 0
  st: StepState = {}
  br: BettingRound | null = null
  /** Drawn from its end. */
  deck: PkCard[] = []
  dead: PkCard[] = []
  /** The part of the discard pile that everybody has seen. */
  dead_pub: PkCard[] = []
  board: PkCard[] = []
  /** Face up in the middle, to be taken. */
  offer: PkCard[] = []
  trash_order: number[] = []
  round_no = 0
  bb_idx = 0
  result: Result | null = null
  shares: Record<number, number> | null = null
  /** Chips that roll over to the next hand, where they are `dead_money`. */
  carry = 0
  dead_money = 0
  /** Ranks that a trigger made wild, and whether the next face-up card makes one. */
  dyn_wild = new Set<number>()
  wild_pending = false
  rng = new PkRng(0)

  constructor(
    readonly v: Variant,
    readonly cfg: Config,
    readonly players: Player[],
    public stats: Stats[],
  ) {
    this.n = players.length
    this.button = this.n - 1
    this.hilo = v.hilo_forced || (cfg.hilo && v.hilo_ok)
    this.sd_kind = this.hilo ? "hilo" : v.showdown
    this.all_cards = v.short ? SHORT_DECK : ALL_CARDS
  }

  emit(key: string, values: EventValues = {}): void {
    if (!this.sim) this.events.push([key, values])
  }

  /** The seats after i round the table, i itself last. */
  orderFrom(i: number, live = true): number[] {
    const order: number[] = []
    for (let step = 1; step <= this.n; step++) {
      const { idx, out, folded } = this.players[(i + step) % this.n]
      if (!out && !(live && folded)) order.push(idx)
    }
    return order
  }

  /** The seats still in the hand, by number. */
  live(): Player[] {
    return this.players.filter(player => !player.folded)
  }

  liveCount(): number {
    let count = 0
    for (const player of this.players) if (!player.folded) count++
    return count
  }

  pot(): number {
    return this.players.reduce((sum, player) => sum + player.total, this.dead_money)
  }

  unit(): number {
    return this.cfg.unit
  }

  betSize(big: boolean): number {
    return big && this.cfg.structure === "limit" ? 2 * this.unit() : this.unit()
  }

  draw(): PkCard {
    if (!this.deck.length) {
      this.deck = this.dead
      this.dead = []
      this.dead_pub = []
      for (const player of this.players) player.mydead = []
      if (this.sim && !this.deck.length) {
        const held = new Set(this.board.concat(...this.players.map(player => player.ownCards())))
        this.deck = this.all_cards.filter(card => !held.has(card))
      }
      this.rng.shuffle(this.deck)
    }
    if (!this.deck.length) throw new Error("the deck is empty")
    return this.deck.pop()!
  }

  drawMany(count: number): PkCard[] {
    const cards: PkCard[] = []
    while (cards.length < count) cards.push(this.draw())
    return cards
  }

  faceUp(player: Player, card: PkCard): void {
    player.up.push(card)
    this.emit("e_up", { p: player.idx, c: card })
  }

  /** Moves at most the seat's chips into the pot and tells how many. */
  putIn(player: Player, amount: number, asBet: boolean): number {
    const paid = Math.min(amount, player.chips)
    player.chips -= paid
    player.total += paid
    if (asBet) player.bet += paid
    if (player.chips === 0) player.allin = true
    return paid
  }

  /** A blind, an ante or a bring-in. */
  post(player: Player, amount: number, what: string, asBet: boolean): void {
    const amt = this.putIn(player, amount, asBet)
    if (amt) this.emit("e_post", { p: player.idx, amt, what })
  }

  /** A price or a penalty. */
  pay(player: Player, amount: number): number {
    const paid = this.putIn(player, amount, false)
    player.fees += paid
    return paid
  }

  /** Which of a seat's cards are wild now; none in a variant without wild cards. */
  wildIds(player: Player, hole: Cards = player.hole, up: Cards = player.up): Set<PkCard> | null {
    if (!this.v.wild) return null
    const { kind, ranks, cards } = this.v.wild
    const own = hole.concat(up)
    const listed = (card: PkCard) => ranks?.includes(card_rank(card)) || this.dyn_wild.has(card_rank(card))
    const like = (model: PkCard) => own.filter(card => card_rank(card) === card_rank(model))
    const last = up[up.length - 1]
    switch (kind) {
      case "upranks":
        return new Set(up.filter(listed))
      case "holeranks":
        return new Set(hole.filter(listed))
      case "lowhole":
        return new Set(hole.length ? like(Math.min(...hole)) : [])
      case "lastup":
        return new Set(up.length ? like(last).filter(card => card !== last) : [])
      default:
        return new Set(own.filter(card => listed(card) || cards?.includes(card)))
    }
  }

  value(
    player: Player,
    hole: Cards = player.hole,
    up: Cards = player.up,
    board: Cards = this.board,
  ): HandValue {
    return handValue(this.v.rule, hole, up, board, this.wildIds(player, hole, up), this.cfg.low_straights)
  }

  /** The high value and, in a high-low game, the low that qualifies. */
  values(player: Player): [HandValue, number[] | null] {
    const low = this.hilo
      ? lowValue(this.v.rule, player.hole, player.up, this.board, this.cfg.low_straights)
      : null
    return [this.value(player), low]
  }

  /** Two seats have chips, and a person among them if people play at all. */
  canGoOn(): boolean {
    const able = this.players.filter(player => player.chips > 0)
    return able.length >= 2 && (able.some(player => !player.ai) || this.players.every(player => player.ai))
  }
}
