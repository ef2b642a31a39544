import type { PkRng } from "../../kit/rng.ts"
import { type Card, CardSet, cardLabel, makeDeck, type Suit } from "../cards.ts"
import type { CgSettings, Difficulty } from "../defaults.ts"
import { MatchBase } from "../match.ts"
import { rolloutChoose } from "../playout.ts"
import { TrickRoundBase } from "../round.ts"

const HAND = 7

/** One deal: only ranks count, and whoever is left with the highest last card is Gurka. */
export class GurkaRound extends TrickRoundBase {
  /** The seats still in, ascending. */
  alive: number[]
  loser: number | null = null
  /** Seat -> the card it played in the last trick. */
  final_cards: Record<number, Card> = {}
  result: { loser: number; cards: Record<number, Card> } | null = null

  constructor(
    P: number,
    dealer: number,
    hands: readonly Card[][],
    rng: PkRng,
    settings: CgSettings,
    alive: readonly number[],
  ) {
    super(P, dealer, hands, rng, settings)
    this.alive = [...alive]
    this.active_n = alive.length
    this.total_tricks = HAND
    this.deck_cards = new CardSet(makeDeck())
    this.no_prune = true
    this.startPlay(this.nextSeat(dealer))
  }

  /** Every card counts as one suit, so nobody is ever void. */
  override effSuit(): Suit {
    return "S"
  }

  override nextSeat(seat: number): number {
    do seat = (seat + 1) % this.P
    while (!this.alive.includes(seat))
    return seat
  }

  override restrictLegal(seat: number, cards: Card[]): Card[] {
    const hand = this.hands[seat]
    if (this.trick_plays.length === 0 || hand.length === 1) return cards
    const top = Math.max(...this.trick_plays.map(([, card]) => card[0]))
    const higher = hand.filter(card => card[0] > top)
    if (higher.length > 0) return higher
    const lowest = Math.min(...hand.map(card => card[0]))
    return hand.filter(card => card[0] === lowest)
  }

  override pickWinner(): number {
    return this.trick_plays.reduce((best, play) => (play[1][0] > best[1][0] ? play : best))[0]
  }

  override finishRound(): void {
    const plays = this.last_trick![1]
    const [loser, card] = plays.reduce((best, play) => (play[1][0] >= best[1][0] ? play : best))
    this.loser = loser
    this.final_cards = Object.fromEntries(plays)
    this.result = { loser, cards: { ...this.final_cards } }
    this.log("gu_log_gurka", { player: loser, card: cardLabel(card) })
  }
}

/** One deal fewer than players; the last one left wins. */
export class GurkaMatch extends MatchBase<GurkaRound> {
  alive: number[]
  /** The seats in the order in which they went out. */
  out_order: number[] = []
  total_deals: number

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    super(P, settings, rng)
    this.alive = Array.from({ length: P }, (_, seat) => seat)
    this.total_deals = P - 1
  }

  get scores(): number[] {
    return Array.from({ length: this.P }, (_, seat) => (this.alive.includes(seat) ? 1 : 0))
  }

  startRound(): GurkaRound {
    const deck = this.shuffled()
    while (!this.alive.includes(this.dealer)) this.dealer = (this.dealer + 1) % this.P
    const hands: Card[][] = Array.from({ length: this.P }, () => [])
    for (const seat of this.alive) hands[seat] = deck.splice(0, HAND)
    return new GurkaRound(this.P, this.dealer, hands, this.rng, this.settings, this.alive)
  }

  finishRound(round: GurkaRound): void {
    this.alive = this.alive.filter(seat => seat !== round.loser)
    this.out_order.push(round.loser!)
    this.nextDeal()
  }

  isOver(): boolean {
    return this.alive.length <= 1
  }
}

/** The highest legal card: high cards are best gone early. */
const guPolicy = (round: GurkaRound, seat: number): Card =>
  round.legalFor(seat).reduce((best, card) => (card[0] > best[0] ? card : best))

const guEval = (round: GurkaRound, seat: number): number =>
  round.loser === null ? 0 : round.loser === seat ? -1 : 0.2

export function guAiPlay(round: GurkaRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy") return rng.choice(legal)
  if (difficulty === "normal") return guPolicy(round, seat)
  return rolloutChoose(round, seat, rng, legal, guPolicy, guEval, 60, 0.5)
}
