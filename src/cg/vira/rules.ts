import type { PkRng } from "../../kit/rng.ts"
import { cmp } from "../../kit/tuples.ts"
import { type Card, CardSet, cardLabels, cdiff, chas, SUIT_SYMBOL, type Suit, sortCards } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import type { World } from "../playout.ts"
import { TrickRoundBase } from "../round.ts"
import {
  bidHas,
  trumpsOfMode,
  VIRA_BY_NR,
  VIRA_FREE,
  VIRA_MISERY,
  VIRA_ROWS,
  VIRA_TURNED,
  type ViraBid,
  type ViraContract,
  type ViraKind,
  viraBidLabel,
} from "./contracts.ts"
import { settlement, type ViraResult } from "./payments.ts"

export type ViraOption = "play" | "lay" | "rebuy"

type Step = "trump" | "buy" | "keep" | "decide" | "discard" | "choose"

const ACE = 14
const LOW_ACE = 1

/** The talon that a re-buy needs; a Köpmisär needs its level. */
const REBUY_TALON: Partial<Record<ViraKind, number>> = { free: 1, turne: 2, vingel: 3, tringel: 4 }

/** Forehand, middlehand and rearhand, who is the dealer. */
export const orderOf = (P: number, dealer: number): number[] => [(dealer + 1) % P, (dealer + 2) % P, dealer]

const hasTwice = (cards: readonly Card[]) => cards.some((card, i) => chas(cards.slice(0, i), card))

/** One deal: the auction, the steps of the contract that won it, the tricks and the settlement. */
export class ViraRound extends TrickRoundBase {
  static override SIM_COPY = [
    "talong",
    "flipped",
    "passed",
    "discards",
    "open_seats",
    "high_bid",
    "private",
    "public_in",
  ]

  /** The talon, top first. */
  talong: Card[]
  /** It restricts bids and sets payments, but never decides a trick. */
  high: Suit
  fh: number
  mh: number
  eh: number
  order: number[]
  sitting: number | null
  passed = new Set<number>()
  high_bid: readonly [bid: ViraBid, seat: number] | null = null
  /** The top cards of the talon that lie face up. */
  flipped: Card[] = []
  discards: Card[][]
  /** The same cards, as only that seat knows them. */
  private: Card[][]
  open_seats = new Set<number>()
  /** Turned cards that a seat took into its hand. */
  public_in: Card[][]
  declarer: number | null = null
  row: ViraContract | null = null
  bid_suit = 0
  opp: number[] = []
  trump_first: Suit | null = null
  rebought = false
  buy_spec: readonly [least: number, most: number] = [0, 0]
  stage: "bid" | Step | "play" | "done" = "bid"
  misery = false
  discard_n = 0
  /** Defenders still to buy. */
  buyers: number[] = []
  folded = false
  result: ViraResult | null = null

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    talong: readonly Card[],
    rng: PkRng,
    settings: CgSettings,
    high: Suit,
  ) {
    super(P, dealer, hands, rng, settings)
    this.talong = [...talong]
    this.deck_cards = new CardSet([...hands.flat(), ...talong])
    this.high = high
    this.order = orderOf(P, dealer)
    this.fh = this.order[0]
    this.mh = this.order[1]
    this.eh = this.order[2]
    this.sitting = P === 4 ? (dealer + 3) % P : null
    this.active_n = 3
    this.discards = hands.map(() => [])
    this.private = hands.map(() => [])
    this.public_in = hands.map(() => [])
    this.need = ["bid", this.fh]
  }

  /** An ace that counts as a one is still that ace. */
  override allCards(): Card[] {
    const cards = [...super.allCards(), ...this.talong, ...this.discards.flat()]
    return cards.map(card => (card[0] === LOW_ACE ? [ACE, card[1]] : card))
  }

  override privateOut(seat: number): Card[] {
    return this.private[seat]
  }

  override nextSeat(seat: number): number {
    return this.nextAfter(seat)
  }

  override tag(card: Card): number {
    return card[1] === this.trump ? 1 : 0
  }

  /** The cards that the seat knows to be in other hands. */
  knownFor(seat: number): World {
    const known: World = {}
    for (const other of this.order) {
      const hand = this.hands[other]
      const cards = this.open_seats.has(other)
        ? [...hand]
        : this.public_in[other].filter(card => chas(hand, card))
      if (other !== seat && cards.length > 0) known[other] = cards
    }
    return known
  }

  // The auction

  pos(seat: number): number {
    return this.order.indexOf(seat)
  }

  nextAfter(seat: number): number {
    return this.order[(this.pos(seat) + 1) % 3]
  }

  /** In ascending order. */
  legalBids(seat: number): ViraBid[] {
    const bids: ViraBid[] = []
    for (const { nr, kind } of VIRA_ROWS)
      for (const mode of VIRA_FREE.includes(kind) ? [0, 1, 2] : [0]) {
        const above = this.high_bid ? cmp([nr, mode, 0], this.high_bid[0]) : 1
        if (above > 0) bids.push([nr, mode, 0])
        else if (above === 0 && this.pos(seat) < this.pos(this.high_bid![1])) bids.push([nr, mode, 1])
      }
    return bids
  }

  mayPass(seat: number): boolean {
    return seat !== this.fh || this.high_bid !== null
  }

  /** No bid is a pass. */
  resolveBid(seat: number, bid: ViraBid | null = null): void {
    this.expect("bid", seat, "not this player's bid")
    if (bid === null) {
      if (!this.mayPass(seat)) throw new Error("forehand may not open with a pass")
      this.passed.add(seat)
      this.log("vira_log_pass", { player: seat })
    } else {
      if (!bidHas(this.legalBids(seat), bid)) throw new Error("illegal bid")
      this.high_bid = [[bid[0], bid[1], bid[2]], seat]
      this.log("vira_log_bid", { player: seat, bid: viraBidLabel(bid) })
    }
    let next = this.nextAfter(seat)
    while (this.passed.has(next)) next = this.nextAfter(next)
    if (this.passed.size < 2) this.need = ["bid", next]
    else if (next === this.high_bid![1]) this.startContract()
    else throw new Error("declarer is not the high bidder")
  }

  allowedTrumps(): Suit[] {
    return trumpsOfMode(this.bid_suit, this.high)
  }

  // From the auction to the first card

  ask(stage: Step, seat = this.declarer!): void {
    this.stage = stage
    this.need = [stage, seat]
  }

  startContract(): void {
    const [bid, declarer] = this.high_bid!
    const row = VIRA_BY_NR[bid[0]]
    this.declarer = declarer
    this.row = row
    this.bid_suit = bid[1]
    this.opp = [this.nextAfter(declarer), this.nextAfter(this.nextAfter(declarer))]
    this.misery = VIRA_MISERY.includes(row.kind)
    this.log("vira_log_declarer", { player: declarer, game: viraBidLabel(bid), high: SUIT_SYMBOL[this.high] })
    if (VIRA_TURNED[row.kind]) this.turnForTrump()
    else if (row.kind === "kopmisar") this.beginBuy(declarer, row.level, row.level)
    else if (row.kind === "solomis") this.ask("decide")
    else if (!this.takesTalong()) this.ask("trump")
    else if (row.level > 0) this.ask("keep")
    else this.takeTalong(declarer, [])
  }

  takesTalong(): boolean {
    return ["gask", "vira", "gok"].includes(this.row!.kind)
  }

  flip(n: number): void {
    this.flipped = this.talong.slice(0, n)
    this.log("vira_log_flip", { cards: cardLabels(this.flipped) })
  }

  /** A single turned card names the trump; among several the declarer chooses. */
  turnForTrump(): void {
    this.flip(VIRA_TURNED[this.row!.kind]!)
    if (this.flipped.length > 1) this.ask("trump")
    else {
      this.setTrump(this.flipped[0][1])
      this.beginBuy(this.declarer!, 1)
    }
  }

  setTrump(suit: Suit): void {
    this.trump = suit
    this.trump_first ??= suit
    this.log("vira_log_trump", { player: this.declarer, suit: SUIT_SYMBOL[suit] })
  }

  /** The suits among which the declarer names trump now. */
  trumpOptions(): Suit[] {
    return this.flipped.length > 0
      ? [...new Set(this.flipped.map(card => card[1]))].sort()
      : this.allowedTrumps()
  }

  resolveTrump(player: number, suit: Suit): void {
    this.expect("trump", player, "not this player's trump choice")
    const turned = this.flipped.length
    if (!this.trumpOptions().includes(suit))
      throw new Error(turned > 0 ? "trump must be one of the turned cards" : "trump not allowed for this bid")
    this.setTrump(suit)
    if (this.row!.kind.startsWith("solo")) this.ask("decide")
    else this.beginBuy(player, turned)
  }

  /** The cards as the seat's hand holds them, when they are n different ones of it. */
  held(seat: number, cards: readonly Card[], n: number, refusal: string): Card[] {
    const found = this.hands[seat].filter(card => chas(cards, card))
    if (cards.length !== n || found.length !== n) throw new Error(refusal)
    return found
  }

  putAway(seat: number, cards: readonly Card[]): void {
    this.hands[seat] = cdiff(this.hands[seat], cards)
    this.discards[seat].push(...cards)
    this.private[seat].push(...cards)
  }

  draw(seat: number, n: number): void {
    this.hands[seat] = sortCards([...this.hands[seat], ...this.talong.splice(0, n)])
  }

  beginBuy(seat: number, least: number, exact?: number): void {
    this.buy_spec = [exact ?? least, exact ?? Math.min(this.talong.length, this.hands[seat].length)]
    this.ask("buy", seat)
  }

  buyOptions(): readonly [least: number, most: number] {
    return this.buy_spec
  }

  resolveBuy(player: number, cards: readonly Card[]): void {
    this.expect("buy", player, "not this player's buy")
    const [least, most] = this.buy_spec
    const n = cards.length
    if (!(n >= least && n <= most) || hasTwice(cards)) throw new Error("wrong number of cards to buy")
    this.putAway(player, this.held(player, cards, n, "card not in hand"))
    this.draw(player, n)
    this.public_in[player].push(...this.flipped)
    this.flipped = []
    this.log("vira_log_buy", { player, n })
    if (player === this.declarer) this.ask("decide")
    else this.defendersBuy(this.buyers)
  }

  defendersBuy(buyers = this.opp): void {
    this.buyers = buyers.slice(1)
    if (buyers.length > 0 && this.talong.length > 0) this.beginBuy(buyers[0], 0)
    else this.startPlay()
  }

  decideOptions(): ViraOption[] {
    const { kind, level } = this.row!
    const talon = kind === "kopmisar" ? level : (REBUY_TALON[kind] ?? Number.POSITIVE_INFINITY)
    const mayRebuy = this.stage === "decide" && !this.rebought && this.talong.length >= talon
    return mayRebuy ? ["play", "lay", "rebuy"] : ["play", "lay"]
  }

  resolveDecide(player: number, choice: ViraOption): void {
    this.expect("decide", player, "not this player's decision")
    if (!this.decideOptions().includes(choice)) throw new Error("option not available")
    const { kind, level } = this.row!
    if (choice === "lay") {
      this.log("vira_log_lay", { player })
      this.folded = true
      this.stage = "done"
      this.settle()
      this.need = null
    } else if (choice === "rebuy") {
      this.rebought = true
      this.log("vira_log_rebuy", { player })
      if (VIRA_TURNED[kind]) this.turnForTrump()
      else this.beginBuy(player, 1, kind === "kopmisar" ? level : undefined)
    } else if (this.takesTalong()) this.ask("choose")
    else {
      this.discard_n = this.discardsDue()
      if (this.discard_n > 0) this.ask("discard")
      else this.afterDiscard()
    }
  }

  /** The cards that a Köpmisär or a solo misery puts away before the play. */
  discardsDue(): number {
    const { kind, level, mis } = this.row!
    return kind === "kopmisar" ? (level === 1 ? 2 : 1) : kind === "solomis" ? 13 - mis : 0
  }

  resolveDiscard(player: number, cards: readonly Card[]): void {
    this.expect("discard", player, "not this player's discard")
    this.putAway(player, this.held(player, cards, this.discard_n, "bad discard"))
    this.log("vira_log_discard", { player, n: this.discard_n })
    this.afterDiscard()
  }

  afterDiscard(): void {
    if (this.row!.open === "royale") this.openHand()
    this.defendersBuy()
  }

  openHand(): void {
    if (this.open_seats.has(this.declarer!)) return
    this.open_seats.add(this.declarer!)
    this.log("vira_log_open", { player: this.declarer })
  }

  resolveKeep(player: number, cards: readonly Card[]): void {
    this.expect("keep", player, "not this player's keep")
    this.takeTalong(player, this.held(player, cards, this.row!.level, "bad keep"))
  }

  takeTalong(player: number, kept: readonly Card[]): void {
    if (this.row!.kind === "gask") this.putAway(player, cdiff(this.hands[player], kept))
    this.draw(player, this.talong.length)
    this.log("vira_log_talong", { player, n: this.hands[player].length })
    this.ask("decide")
  }

  mustBeMisery(): boolean {
    return this.row!.kind === "gok"
  }

  mayChooseMisery(): boolean {
    const { kind, mis } = this.row!
    return this.mustBeMisery() || (kind === "gask" && mis > 0 && this.bid_suit === 0)
  }

  chooseSpec(misery: boolean): number {
    return misery ? this.row!.mis : 13
  }

  resolveChoose(player: number, cards: readonly Card[], trump: Suit | null, wantsMisery: boolean): void {
    this.expect("choose", player, "not this player's choice")
    const misery = this.mustBeMisery() || !!wantsMisery
    if (misery && !this.mayChooseMisery()) throw new Error("misery not allowed here")
    const n = this.chooseSpec(misery)
    if (cards.length === n && hasTwice(cards)) throw new Error("duplicate cards")
    const chosen = this.held(player, cards, n, "bad choice")
    if (!misery && !this.allowedTrumps().includes(trump!)) throw new Error("trump not allowed")
    this.putAway(player, cdiff(this.hands[player], chosen))
    this.misery = misery
    if (misery) {
      this.maybeAcesLow()
      if (this.row!.open === "open") this.openHand()
    } else this.setTrump(trump!)
    this.log("vira_log_chose", { player, misery: misery ? "misery" : "trump" })
    this.startPlay()
  }

  maybeAcesLow(): void {
    const player = this.declarer!
    if (this.hands[player].filter(card => card[0] === ACE).length < 4) return
    const lowered = (card: Card): Card => (card[0] === ACE ? [LOW_ACE, card[1]] : card)
    this.hands[player] = sortCards(this.hands[player].map(lowered))
    this.deck_cards = new CardSet(this.deck_cards.cards.map(lowered))
    this.log("vira_log_aces_low", { player })
  }

  // The play

  /** Forehand leads the first trick, whoever the declarer is. */
  override startPlay(seat = this.fh): void {
    if (this.stage !== "play") {
      if (this.misery && this.row!.open === "open") this.openHand()
      if (this.misery) this.total_tricks = this.hands[this.declarer!].length
      this.stage = "play"
      this.log("vira_log_play", { player: seat })
    }
    super.startPlay(seat)
  }

  override finishRound(): void {
    this.settle()
  }

  settle(): void {
    const player = this.declarer!
    this.result = settlement(this, this.row!, player, this.tricks_won[player])
    const { outcome, tricks, betar, sticks_each } = this.result
    // after a re-buy even a made contract can cost sticks
    const sticks = outcome === "hem" ? sticks_each : Math.abs(sticks_each)
    this.log(`vira_log_result_${outcome}`, { player, tricks, betar: Math.abs(betar), sticks })
  }
}
