import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { gt } from "../../kit/tuples.ts"
import {
  argminBy,
  type Card,
  CardSet,
  cdiff,
  ckey,
  makeDeck,
  SUIT_SYMBOL,
  type Suit,
  sortCards,
} from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"

/** The trump suits as they rank in the bidding, the lowest first. */
export const FB_SUIT_ORDER: readonly Suit[] = ["C", "D", "H", "S"]
export const FB_JOKER: Card = [15, "X"]
export const FB_MIN_BID = 6
/** With small hands hardly anybody could bid six. */
const SMALL_HANDS_MIN: Record<number, number> = { 5: 4, 6: 3 }
export const FB_TRICK_POINTS = 10
const MOST_DEALS = 120

export type Bid = readonly [tricks: number, trump: Suit]

export const fbMinBid = (seats: number): number => SMALL_HANDS_MIN[seats] ?? FB_MIN_BID

export const bidRank = ([tricks, suit]: Bid): number[] => [tricks, FB_SUIT_ORDER.indexOf(suit)]

export const fbBidText = ([tricks, suit]: Bid): string => `${tricks}${SUIT_SYMBOL[suit]}`

export const fbIsJoker = (card: Card): boolean => card[1] === "X"

export function fbDealSizes(seats: number, joker: boolean): [hand: number, talon: number] {
  const hand = Math.floor(52 / seats)
  return [hand, (joker ? 53 : 52) - seats * hand]
}

/** One deal: the highest bidder names the trump, takes the talon and must make his bid alone. */
export class FemBidRound extends TrickRoundBase {
  static override SIM_COPY = ["bid_text", "discarded", "delta", "passed"]

  joker: boolean
  /** As it was dealt, also after the declarer has taken it. */
  talon: Card[]
  high: Bid | null = null
  high_by: number | null = null
  passed = new Set<number>()
  /** Each seat's last call, "-" for a pass. */
  bid_text: string[]
  order: number[]
  declarer: number | null = null
  contract: Bid | null = null
  stage: "bid" | "discard" | "play" | "done" = "bid"
  /** Everybody passed. */
  redeal = false
  discarded: Card[] = []
  delta: number[]
  result: { made: boolean; tricks: number[]; delta: number[]; declarer: number; contract: Bid } | null = null
  /** The suit that the joker stands for, only while it is being led. */
  named: Suit | null = null

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    talon: readonly Card[],
    rng: PkRng,
    settings: CgSettings,
  ) {
    super(P, dealer, hands, rng, settings)
    this.joker = settings.fb_joker
    this.talon = [...talon]
    this.deck_cards = new CardSet([...hands.flat(), ...talon])
    this.bid_text = hands.map(() => "")
    this.order = hands.map((_, i) => (dealer + 1 + i) % P)
    this.delta = hands.map(() => 0)
    this.need = ["bid", this.order[0]]
  }

  override allCards(): Card[] {
    return [...super.allCards(), ...(this.declarer === null ? this.talon : this.discarded)]
  }

  legalBids(_seat: number): Bid[] {
    const { high } = this
    return range(fbMinBid(this.P), this.total_tricks + 1)
      .flatMap(tricks => FB_SUIT_ORDER.map((suit): Bid => [tricks, suit]))
      .filter(bid => !high || gt(bidRank(bid), bidRank(high)))
  }

  /** Without a bid the seat passes, and is out of the bidding. */
  resolveBid(player: number, call?: Bid | null): void {
    this.expect("bid", player, "not this player's bid")
    if (call) {
      const bid = this.legalBids(player).find(([tricks, suit]) => tricks === call[0] && suit === call[1])
      if (!bid) throw new Error("illegal bid")
      this.high = bid
      this.high_by = player
      this.bid_text[player] = fbBidText(bid)
      this.log("fb_log_bid", { player, n: bid[0], suit: SUIT_SYMBOL[bid[1]] })
    } else {
      this.passed.add(player)
      this.bid_text[player] = "-"
      this.log("fb_log_pass", { player })
    }
    const next = range(1, this.P + 1)
      .map(step => (player + step) % this.P)
      .find(seat => !this.passed.has(seat) && seat !== this.high_by)
    if (next !== undefined) this.need = ["bid", next]
    else if (this.high) this.biddingOver()
    else {
      this.redeal = true
      this.stage = "done"
      this.log("fb_log_redeal")
      this.need = null
    }
  }

  biddingOver(): void {
    const [player, contract] = [this.high_by!, this.high!]
    this.declare(player, contract)
    this.log("fb_log_declarer", { player, n: contract[0], suit: SUIT_SYMBOL[contract[1]] })
    if (this.talon.length === 0) {
      this.firstLead()
      return
    }
    this.hands[player] = sortCards([...this.hands[player], ...this.talon])
    this.log("fb_log_talon", { player, n: this.talon.length })
    this.stage = "discard"
    this.need = ["discard", player]
  }

  declare(seat: number, contract: Bid): void {
    this.declarer = seat
    this.contract = contract
    this.trump = contract[1]
  }

  resolveDiscard(player: number, cards: readonly Card[]): void {
    this.expect("discard", player, "not this player's discard")
    if (cards.length !== this.talon.length || new Set(cards.map(ckey)).size !== cards.length)
      throw new Error("wrong number of cards")
    const kept = cdiff(this.hands[player], cards)
    if (kept.length !== this.total_tricks) throw new Error("not in the hand")
    this.hands[player] = kept
    this.discarded = [...cards]
    this.firstLead()
  }

  firstLead(): void {
    this.stage = "play"
    this.startPlay(this.declarer!)
  }

  /** The seat's shortest suit, a side suit before the trump. */
  autoJokerSuit(seat: number): Suit {
    const held = (suit: Suit) => this.hands[seat].filter(card => card[1] === suit).length
    return argminBy(FB_SUIT_ORDER, suit => 2 * held(suit) + (suit === this.trump ? 1 : 0))!
  }

  /** Whoever leads the joker names the suit that the others must follow. */
  override play(player: number, card: Card, suit?: Suit | null): void {
    if (!fbIsJoker(card) || this.trick_plays.length > 0) {
      super.play(player, card)
      return
    }
    this.expect("play", player)
    const named = suit && FB_SUIT_ORDER.includes(suit) ? suit : this.autoJokerSuit(player)
    this.named = named
    try {
      super.play(player, card)
    } finally {
      this.named = null
    }
    this.log("fb_log_joker_suit", { player, suit: SUIT_SYMBOL[named] })
  }

  override effSuit(card: Card): Suit {
    return this.named !== null && fbIsJoker(card) ? this.named : card[1]
  }

  override pickWinner(): number {
    return this.trick_plays.find(play => fbIsJoker(play[1]))?.[0] ?? super.pickWinner()
  }

  override finishRound(): void {
    const [declarer, contract] = [this.declarer!, this.contract!]
    const [n, took] = [contract[0], this.tricks_won[declarer]]
    const made = took >= n
    this.delta = this.tricks_won.map(tricks => FB_TRICK_POINTS * tricks)
    this.delta[declarer] = FB_TRICK_POINTS * (made ? n : -n)
    this.result = { made, tricks: [...this.tricks_won], delta: this.delta, declarer, contract }
    this.log("fb_log_result", { player: declarer, took, n, what: made ? "made" : "failed" })
  }

  override tag(card: Card): number {
    return fbIsJoker(card) ? 2 : card[1] === this.trump ? 1 : 0
  }

  override privateOut(seat: number): Card[] {
    return seat === this.declarer ? this.discarded : []
  }
}

export class FemBidMatch extends PointsMatch<FemBidRound> {
  target: number

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    super(P, settings, rng)
    this.target = settings.fb_target
  }

  startRound(): FemBidRound {
    const joker = this.settings.fb_joker
    const deck = this.shuffled(joker ? [...makeDeck(), FB_JOKER] : makeDeck())
    const { hands, rest } = dealBlocks(deck, this.P, fbDealSizes(this.P, joker)[0])
    return new FemBidRound(this.P, this.dealer, hands, rest, this.rng, this.settings)
  }

  finishRound(round: FemBidRound): void {
    this.book(round.delta)
  }

  isOver(): boolean {
    return this.reached(this.target) || this.round_index >= MOST_DEALS
  }
}
