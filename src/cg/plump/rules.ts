import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { argmaxBy, type Card, CardSet, makeDeck, type Suit, sumOf } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"

/** A bid made exactly: a 1 written before the number of tricks, so ten of them give 110. */
export const plumpCardScore = (tricks: number, zeroWorth5: boolean): number =>
  tricks === 0 && zeroWorth5 ? 5 : tricks < 10 ? 10 + tricks : 100 + tricks

/** One deal: everybody bids his tricks, and only a bid made exactly scores. */
export class PlumpRound extends TrickRoundBase {
  static override SIM_COPY = ["bids", "evil_noted"]

  /** Cards in each hand. */
  cards: number
  made_zero_last: boolean[]
  bids: (number | null)[]
  round_points: number[]
  made: boolean[]
  forehand: number
  bid_order: number[]
  bid_ptr = 0
  /** The computer seats that have begun to spoil the others' bids. */
  evil_noted = new Set<number>()

  constructor(
    P: number,
    dealer: number,
    cards: number,
    trump: Suit | null,
    settings: CgSettings,
    rng: PkRng,
    madeZeroLast: readonly boolean[],
  ) {
    const deck = makeDeck()
    rng.shuffle(deck)
    const { hands } = dealBlocks(deck, P, cards)
    super(P, dealer, hands, rng, settings)
    this.deck_cards = new CardSet(makeDeck())
    this.cards = cards
    this.blind = cards === 1
    this.trump = trump
    this.made_zero_last = [...madeZeroLast]
    this.bids = hands.map(() => null)
    this.round_points = hands.map(() => 0)
    this.made = hands.map(() => false)
    this.forehand = (dealer + 1) % P
    this.bid_order = hands.map((_, i) => (this.forehand + i) % P)
    this.need = ["bid", this.forehand]
  }

  bidSum(): number {
    return sumOf(this.bids.map(bid => bid ?? 0))
  }

  /** The dealer may not make the bids add up to the tricks. */
  forbiddenBid(seat: number): number | null {
    const even = this.cards - this.bidSum()
    return seat === this.dealer && even >= 0 ? even : null
  }

  zeroBlocked(seat: number): boolean {
    return this.settings.no_zero_twice && this.made_zero_last[seat]
  }

  legalBids(seat: number): number[] {
    const forbidden = this.forbiddenBid(seat)
    const bids = range(0, this.cards + 1).filter(bid => bid !== forbidden)
    return this.zeroBlocked(seat) && bids.length > 1 ? bids.filter(bid => bid > 0) : bids
  }

  /** Who would lead the first trick, if that seat made that bid: the earliest of the highest bidders. */
  leadIf(seat?: number, bid = 0): number {
    return argmaxBy(this.bid_order, other => (other === seat ? bid : (this.bids[other] ?? 0)))!
  }

  resolveBid(seat: number, bid: number): void {
    this.expect("bid", seat, "not this player's bid")
    if (!this.legalBids(seat).includes(bid)) throw new Error("illegal bid")
    this.bids[seat] = bid
    this.log("log_bid", { player: seat, n: bid })
    if (++this.bid_ptr < this.P) this.need = ["bid", this.bid_order[this.bid_ptr]]
    else this.startPlay(this.leadIf())
  }

  override finishRound(): void {
    this.made = this.tricks_won.map((took, seat) => took === this.bids[seat])
    this.round_points = this.tricks_won.map((took, player) => {
      const bid = this.bids[player]
      if (!this.made[player]) {
        this.log("log_plump", { player, bid, took })
        return 0
      }
      const pts = plumpCardScore(took, this.settings.zero_worth_5)
      this.log("log_made", { player, bid, took, pts })
      return pts
    })
  }

  override tag(card: Card): number {
    return card[1] === this.trump ? 1 : 0
  }
}

/** The hand shrinks to one card and grows back. */
export class PlumpMatch extends PointsMatch<PlumpRound> {
  trump: Suit | null
  /** Cards in each hand, deal by deal. */
  sequence: number[]
  made_zero_last: boolean[]
  current_round: PlumpRound | null = null

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    super(P, settings, rng)
    const up = range(1, Math.min(10, Math.floor(52 / P)) + 1)
    this.trump = settings.trump_spades ? "S" : null
    this.sequence = [...[...up].reverse(), ...up]
    this.made_zero_last = this.scores.map(() => false)
  }

  startRound(): PlumpRound {
    const { P, dealer, trump, settings, rng, made_zero_last } = this
    const cards = this.sequence[this.round_index]
    this.current_round = new PlumpRound(P, dealer, cards, trump, settings, rng, made_zero_last)
    return this.current_round
  }

  finishRound(round: PlumpRound): void {
    this.made_zero_last = round.made.map((made, seat) => made && round.bids[seat] === 0)
    this.book(round.round_points)
  }

  isOver(): boolean {
    return this.round_index >= this.sequence.length
  }
}
