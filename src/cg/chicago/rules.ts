import { range } from "../../kit/lists.ts"
import { PkRng } from "../../kit/rng.ts"
import { eq, maxOf, sortBy, type Value } from "../../kit/tuples.ts"
import { type Card, CardSet, cdiff, sortCards } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"

/** The poker hands from the lowest up, with their points. */
export const CH_POINTS = {
  high: 0,
  pair: 1,
  twopair: 2,
  trips: 3,
  straight: 4,
  flush: 5,
  full: 6,
  quads: 8,
  sflush: 11,
  royal: 20,
}

export type HandClass = keyof typeof CH_POINTS

export const CH_CLASSES = Object.keys(CH_POINTS) as HandClass[]

export const CH_HAND = 5
export const CH_CALL = 15
export const CH_LAST = 2
export const CH_LAST_DEUCE = 5
/** With this score a seat may no longer exchange. */
export const NO_EXCHANGE = 41
const MOST_DEALS = 80

/** The class of a hand with equal ranks, by the sizes of its groups. */
const GROUPED: Record<string, HandClass> = {
  "41": "quads",
  "32": "full",
  "311": "trips",
  "221": "twopair",
  "2111": "pair",
}

/** Five cards as a poker hand: its place in `CH_CLASSES`, and the ranks that break a tie. */
export function chEval(hand: readonly Card[]): [cls: number, ranks: number[]] {
  const count = (rank: number) => hand.filter(card => card[0] === rank).length
  const ranks = sortBy([...new Set(hand.map(card => card[0]))], rank => 20 * count(rank) + rank, true)
  if (ranks.length < CH_HAND) return [CH_CLASSES.indexOf(GROUPED[ranks.map(count).join("")]), ranks]
  const flush = hand.every(card => card[1] === hand[0][1])
  const top = ranks[0] - ranks[4] === 4 ? ranks[0] : ranks[0] === 14 && ranks[1] === 5 ? 5 : null
  if (top === null) return [CH_CLASSES.indexOf(flush ? "flush" : "high"), ranks]
  return [CH_CLASSES.indexOf(!flush ? "straight" : top === 14 ? "royal" : "sflush"), [top]]
}

export const chClassName = (hand: readonly Card[]): HandClass => CH_CLASSES[chEval(hand)[0]]

/** The seat that has the best value all alone. */
function soleBest(values: readonly Value[]): number | null {
  const best = maxOf(values)
  const seats = range(0, values.length).filter(seat => eq(values[seat], best))
  return seats.length === 1 ? seats[0] : null
}

/** One deal: rounds of exchanges, the Chicago question, five tricks, and the best poker hand. */
export class ChicagoRound extends TrickRoundBase {
  static override SIM_COPY = ["stock", "dump", "announced", "start_hands", "delta"]

  stock: Card[]
  /** Cards thrown away and not yet shuffled back. */
  dump: Card[] = []
  swaps: number
  /** The exchange round, from 1. */
  xround = 1
  order: number[]
  scores_before: number[]
  /** Every seat's class after each exchange round. */
  announced: HandClass[][] = []
  /** The hands before the first trick; they are scored after the last. */
  start_hands: Card[][] = []
  caller: number | null = null
  delta: number[]
  royal: number | null = null
  stage: "exchange" | "call" | "play" | "done" = "exchange"
  /** The place in `order` of the seat being asked. */
  ptr = 0
  result: { royal: number | null; delta: number[]; caller?: number | null; tricks?: number[] } | null = null

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    stock: readonly Card[],
    rng: PkRng,
    settings: CgSettings,
    scores: readonly number[],
  ) {
    super(P, dealer, hands, rng, settings)
    this.stock = [...stock]
    this.deck_cards = new CardSet([...hands.flat(), ...stock])
    this.swaps = settings.ch_swaps
    this.order = hands.map((_, i) => (dealer + 1 + i) % P)
    this.scores_before = [...scores]
    this.delta = hands.map(() => 0)
    this.askExchange(0)
  }

  override allCards(): Card[] {
    return [...super.allCards(), ...this.stock, ...this.dump]
  }

  /** A copy that reshuffles must not draw from the match's generator. */
  override cloneSim(): this {
    const copy = super.cloneSim()
    copy.rng = new PkRng(this.rng.s)
    return copy
  }

  eligible(seat: number): boolean {
    return this.scores_before[seat] < NO_EXCHANGE
  }

  /** Asks the next seat that may exchange; with none left, the exchange round is over. */
  askExchange(from: number): void {
    this.ptr = this.order.findIndex((seat, i) => i >= from && this.eligible(seat))
    if (this.ptr >= 0) this.need = ["exchange", this.order[this.ptr]]
    else this.announce()
  }

  resolveExchange(player: number, cards: readonly Card[]): void {
    this.expect("exchange", player, "not this player's exchange")
    const hand = cdiff(this.hands[player], cards)
    if (hand.length + cards.length !== CH_HAND) throw new Error("bad exchange")
    this.dump.push(...cards)
    while (hand.length < CH_HAND) {
      if (this.stock.length === 0) {
        this.rng.shuffle(this.dump)
        this.stock = this.dump
        this.dump = []
      }
      hand.push(this.stock.shift()!)
    }
    this.hands[player] = sortCards(hand)
    this.log("ch_log_exchange", { player, n: cards.length })
    this.askExchange(this.ptr + 1)
  }

  /** Ends an exchange round. Only the classes are told, so here two pairs of any rank are a tie. */
  announce(): void {
    const classes = this.hands.map(chClassName)
    this.announced.push(classes)
    for (const player of this.order) this.log("ch_log_says", { player, what: classes[player] })
    if (this.xround >= this.swaps) {
      this.start_hands = this.hands.map(hand => [...hand])
      this.stage = "call"
      this.ptr = 0
      this.need = ["call", this.order[0]]
      return
    }
    const best = soleBest(classes.map(name => CH_CLASSES.indexOf(name)))
    if (best !== null) this.scoreHand(best, classes[best], this.xround)
    if (this.royal === null) {
      this.xround++
      this.askExchange(0)
    } else {
      this.stage = "done"
      this.log("ch_log_royal", { player: this.royal })
      this.result = { royal: this.royal, delta: this.delta }
      this.need = null
    }
  }

  /** `after` is the exchange round, if the hand was best in one and not at the end. */
  scoreHand(player: number, hand: HandClass, after?: number): void {
    if (hand === "high") return
    this.delta[player] += CH_POINTS[hand]
    this.log("ch_log_best", { player, hand, pts: CH_POINTS[hand], after })
    if (hand === "royal") this.royal = player
  }

  resolveCall(player: number, yes: boolean): void {
    this.expect("call", player, "not this player's call")
    if (yes) {
      this.caller = player
      this.log("ch_log_call", { player })
    } else if (++this.ptr < this.P) {
      this.need = ["call", this.order[this.ptr]]
      return
    }
    this.stage = "play"
    this.startPlay(this.caller ?? this.order[0])
  }

  override finishRound(): void {
    const { caller, delta } = this
    const made = caller !== null && this.tricks_won[caller] === CH_HAND
    if (!made) {
      const [player, plays] = this.last_trick!
      const pts = plays.some(([seat, card]) => seat === player && card[0] === 2) ? CH_LAST_DEUCE : CH_LAST
      delta[player] += pts
      this.log("ch_log_last", { player, pts })
    }
    if (caller !== null) {
      const pts = made ? CH_CALL : -CH_CALL
      delta[caller] += pts
      this.log(made ? "ch_log_chicago_ok" : "ch_log_chicago_fail", { player: caller, pts })
    }
    const values = this.start_hands.map(chEval)
    const best = soleBest(values)
    if (best !== null) this.scoreHand(best, CH_CLASSES[values[best][0]])
    this.result = { royal: this.royal, delta, caller, tricks: [...this.tricks_won] }
  }
}

export class ChicagoMatch extends PointsMatch<ChicagoRound> {
  target: number
  /** A royal straight flush wins whatever the scores. */
  royal_winner: number | null = null

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    super(P, settings, rng)
    this.target = settings.ch_target
  }

  startRound(): ChicagoRound {
    const { hands, rest } = dealBlocks(this.shuffled(), this.P, CH_HAND)
    return new ChicagoRound(this.P, this.dealer, hands, rest, this.rng, this.settings, this.scores)
  }

  finishRound(round: ChicagoRound): void {
    this.royal_winner ??= round.royal
    this.book(round.delta)
  }

  isOver(): boolean {
    return this.royal_winner !== null || this.reached(this.target) || this.round_index >= MOST_DEALS
  }

  override winners(): number[] {
    return this.royal_winner === null ? super.winners() : [this.royal_winner]
  }
}
