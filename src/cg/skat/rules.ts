import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import {
  type Card,
  CardSet,
  cdiff,
  chas,
  type Play,
  SUIT_SYMBOL,
  SUITS,
  type Suit,
  sortCards,
} from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"
import {
  baseOf,
  cardPoints,
  type Matadors,
  SK_BID_VALUES,
  SK_POINTS,
  type SkatKind,
  skDeck,
  skGameValue,
  skIsTrump,
  skMatadors,
  skPower,
} from "./values.ts"

/** The suit that all trumps count as. No card has it printed. */
export const TRUMPS = "T" as Suit

const OPENING_BID = SK_BID_VALUES[0]

interface SkatResult {
  declarer: number
  kind: SkatKind
  suit: Suit | null
  hand: boolean
  bid: number
  won: boolean
  overbid: boolean
  /** The declarer's card points, with the two cards put away. */
  points: number
  matadors: Matadors
  schneider: boolean
  schwarz: boolean
  value: number
  /** The change of the declarer's score. */
  delta: number
  tricks: number
}

/** Forehand, middlehand and backhand. */
const orderOf = (P: number, dealer: number) => [1, 2, 3].map(step => (dealer + step) % P)

/** One deal: the auction, the skat, the game's announcement and ten tricks. */
export class SkatRound extends TrickRoundBase {
  static override SIM_COPY = ["skat", "discards", "points", "full12"]

  /** The two cards dealt face down; they stay listed here after they are taken. */
  skat: Card[]
  fh: number
  mh: number
  bh: number
  order: number[]
  sitting: number | null
  stage: "bid" | "skat" | "press" | "game" | "play" | "done" = "bid"
  cur_bid = 0
  high_bidder: number | null = null
  caller: number
  listener: number
  stage_no = 1
  all_passed = false
  declarer: number | null = null
  bid = 0
  hand_game = false
  kind: SkatKind | null = null
  suit: Suit | null = null
  /** Put away, or the untouched skat of a hand game: they count for the declarer. */
  discards: Card[] = []
  /** The declarer's ten cards and the skat, in which the matadors are counted. */
  full12: Card[] = []
  points: number[]
  result: SkatResult | null = null

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    skat: readonly Card[],
    rng: PkRng,
    settings: CgSettings,
  ) {
    super(P, dealer, hands, rng, settings)
    this.skat = [...skat]
    this.deck_cards = new CardSet([...hands.flat(), ...skat])
    this.order = orderOf(P, dealer)
    this.fh = this.order[0]
    this.mh = this.order[1]
    this.bh = this.order[2]
    this.sitting = P === 4 ? dealer : null
    this.active_n = 3
    this.no_prune = true
    this.points = hands.map(() => 0)
    this.caller = this.mh
    this.listener = this.fh
    this.need = ["bid", this.mh]
  }

  override allCards(): Card[] {
    return [...super.allCards(), ...(this.full12.length > 0 ? this.discards : this.skat)]
  }

  override privateOut(seat: number): Card[] {
    return seat === this.declarer ? this.discards : []
  }

  override nextSeat(seat: number): number {
    return this.order[(this.order.indexOf(seat) + 1) % 3]
  }

  override effSuit(card: Card): Suit {
    return this.kind && skIsTrump(card, this.kind, this.suit) ? TRUMPS : card[1]
  }

  power(card: Card): number {
    return skPower(card, this.kind!, this.suit)
  }

  /** Would the card take the trick from the one that wins it so far? */
  beats(card: Card, best: Card): boolean {
    const suit = this.effSuit(card)
    return suit === this.effSuit(best) ? this.power(card) > this.power(best) : suit === TRUMPS
  }

  override pickWinner(): number {
    return this.trick_plays.reduce((best, play) => (this.beats(play[1], best[1]) ? play : best))[0]
  }

  override afterTrick(winner: number, plays: Play[]): void {
    for (const [, card] of plays) this.points[winner] += SK_POINTS[card[0]]
  }

  legalBids(_seat?: number): number[] {
    return this.all_passed ? [OPENING_BID] : SK_BID_VALUES.filter(value => value > this.cur_bid)
  }

  /** No value is a pass. */
  resolveBid(seat: number, value: number | null = null): void {
    this.expect("bid", seat, "not this player's bid")
    if (value !== null) {
      if (!this.legalBids(seat).includes(value))
        throw new Error(this.all_passed ? "must open at 18" : "illegal bid")
      this.cur_bid = value
      this.high_bidder = seat
      this.log("skat_log_bid", { player: seat, n: value })
      if (this.all_passed) this.declarerIs(seat)
      else this.need = ["hold", this.listener]
    } else if (this.all_passed) {
      this.log("skat_log_allpass")
      this.stage = "done"
      this.need = null
    } else {
      this.log("skat_log_pass", { player: seat })
      this.stageDone(this.listener)
    }
  }

  resolveHold(seat: number, yes: boolean): void {
    this.expect("hold", seat, "not this player's answer")
    if (yes) {
      this.high_bidder = seat
      this.log("skat_log_hold", { player: seat, n: this.cur_bid })
      this.need = ["bid", this.caller]
    } else {
      this.log("skat_log_pass", { player: seat })
      this.stageDone(this.caller)
    }
  }

  stageDone(winner: number): void {
    if (this.stage_no === 1) {
      this.stage_no = 2
      this.caller = this.bh
      this.listener = winner
      this.need = ["bid", this.bh]
    } else if (this.cur_bid === 0) {
      this.all_passed = true
      this.need = ["bid", this.fh]
    } else this.declarerIs(winner)
  }

  declarerIs(seat: number): void {
    this.declarer = seat
    this.bid = this.cur_bid
    this.log("skat_log_declarer", { player: seat, n: this.bid })
    this.ask("skat")
  }

  /** The declarer's next step. */
  ask(stage: "skat" | "press" | "game"): void {
    this.stage = stage
    this.need = [stage, this.declarer!]
  }

  resolveSkat(seat: number, take: boolean): void {
    this.expect("skat", seat, "not this player's choice")
    this.full12 = [...this.hands[seat], ...this.skat]
    this.log(take ? "skat_log_take" : "skat_log_hand", { player: seat })
    if (take) this.hands[seat] = sortCards(this.full12)
    else {
      this.hand_game = true
      this.discards = [...this.skat]
    }
    this.ask(take ? "press" : "game")
  }

  resolvePress(seat: number, cards: readonly Card[]): void {
    this.expect("press", seat, "not this player's press")
    const pressed = this.hands[seat].filter(card => chas(cards, card))
    if (cards.length !== 2 || pressed.length !== 2) throw new Error("bad press")
    this.hands[seat] = cdiff(this.hands[seat], pressed)
    this.discards = pressed
    this.log("skat_log_press", { player: seat })
    this.ask("game")
  }

  resolveGame(seat: number, kind: SkatKind, suit: Suit | null = null): void {
    this.expect("game", seat, "not this player's game")
    if (kind === "suit" ? !SUITS.includes(suit!) : kind !== "grand" && kind !== "null")
      throw new Error("bad game")
    this.kind = kind
    this.suit = kind === "suit" ? suit : null
    this.trump = this.suit
    this.log("skat_log_game", { player: seat, game: this.gameLabel(), hand: this.hand_game ? "hand" : "" })
    this.stage = "play"
    this.startPlay(this.fh)
  }

  gameLabel(): string {
    if (this.kind === null) return "?"
    return this.kind === "suit" ? SUIT_SYMBOL[this.suit!] : this.kind === "grand" ? "Grand" : "Null"
  }

  override finishRound(): void {
    const [declarer, kind] = [this.declarer!, this.kind!]
    const { suit, bid, hand_game: hand } = this
    const points = this.points[declarer] + cardPoints(this.discards)
    const tricks = this.tricks_won[declarer]
    const isNull = kind === "null"
    const made = isNull ? tricks === 0 : points >= 61
    const schwarz = !isNull && tricks === (made ? this.total_tricks : 0)
    const schneider = !isNull && (schwarz || (made ? points >= 90 : points <= 30))
    const matadors: Matadors = isNull ? ["with", 0] : skMatadors(this.full12, kind, suit)
    let value = skGameValue(kind, suit, matadors[1], hand, schneider, schwarz)
    const overbid = bid > value
    if (overbid) value = isNull ? bid : Math.ceil(bid / baseOf(kind, suit)) * baseOf(kind, suit)
    const won = made && !overbid
    const delta = won ? value : -2 * value
    const game = { declarer, kind, suit, hand, bid }
    this.result = { ...game, won, overbid, points, matadors, schneider, schwarz, value, delta, tricks }
    this.log(won ? "skat_log_result_win" : "skat_log_result_loss", {
      player: declarer,
      pts: points,
      delta: Math.abs(delta),
    })
  }
}

/** Everybody deals equally often. Only a declarer's score ever changes. */
export class SkatMatch extends PointsMatch<SkatRound> {
  total_deals: number

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    super(P, settings, rng)
    this.total_deals = settings.skat_cycles * P
  }

  startRound(): SkatRound {
    const dealt = dealBlocks(this.shuffled(skDeck()), 3, 10)
    const order = orderOf(this.P, this.dealer)
    const hands = range(0, this.P).map(seat => dealt.hands[order.indexOf(seat)] ?? [])
    return new SkatRound(this.P, this.dealer, hands, dealt.rest, this.rng, this.settings)
  }

  finishRound({ result }: SkatRound): void {
    if (result) this.scores[result.declarer] += result.delta
    this.nextDeal()
  }

  isOver(): boolean {
    return this.round_index >= this.total_deals
  }
}
