import type { PkRng } from "../kit/rng.ts"
import {
  type Card,
  CardSet,
  cardLabel,
  chas,
  ckey,
  cremove,
  deepCopy,
  type Play,
  type Suit,
  sortCards,
  trickWinner,
} from "./cards.ts"
import type { CgSettings } from "./defaults.ts"

/** The person always sits here; every other seat is a computer player. */
export const HUMAN = 0

/** The decision a deal waits for, [kind, seat]; none when the deal is over. "play" is a card to a trick. */
export type Need = readonly [kind: string, seat: number] | null

/** A text key with its values; "player" is a seat, which the window turns into {name}. */
export type LogEvent = readonly [key: string, values: Record<string, unknown>]

/** What the window, the replay and the tests need of every deal, a trick game or not. */
export interface CardRound {
  need: Need
  hands: Card[][]
  dealer: number
  log_events: LogEvent[]
  tricks_played: number
  trick_plays: Play[]
  last_trick: readonly [winner: number, plays: Play[]] | null
  led_suit: Suit | null
  /** A deal that doesn't count tricks says in `cards` how many cards each seat got. */
  total_tricks?: number
  cards?: number
  legalFor(seat: number): Card[]
  play(seat: number, card: Card): void
  /** Every card of the deal, wherever it lies now: the same cards from its first decision to its last. */
  allCards(): Card[]
}

/** Do its hands need the whole width of a phone? */
export const longHands = (round: CardRound): boolean =>
  Math.max(round.total_tricks ?? round.cards ?? 0, ...round.hands.map(hand => hand.length)) > 8

/**
 * One deal of a trick game. It takes one decision at a time, refuses an illegal one with an error and without
 * any change, and says in `need` what comes next. A game derives from it and replaces the hooks. The journal
 * is JSON, so a decision must take null like an absent argument.
 *
 * Playouts copy every field of a round (`cloneSim`), so its state is plain public fields: no private ones and
 * no functions. Fields that a decision changes in place are named in `SIM_COPY`.
 */
export class TrickRoundBase implements CardRound {
  static TRUMP: Suit | null = null
  static SIM_COPY: readonly string[] = []

  P: number
  /** Plays that complete a trick. */
  active_n: number
  dealer: number
  rng: PkRng
  settings: CgSettings
  hands: Card[][]
  /** Every card that takes part, also those that nobody sees. */
  deck_cards: CardSet
  total_tricks: number
  trump: Suit | null
  blind = false
  tricks_won: number[]
  /** The suits each seat has shown out of. */
  void: Set<Suit>[]
  trick_plays: Play[] = []
  led_suit: Suit | null = null
  current: number
  tricks_played = 0
  last_trick: readonly [winner: number, plays: Play[]] | null = null
  played = new CardSet()
  log_events: LogEvent[] = []
  /** A playout copy, which logs nothing. */
  quiet = false
  need: Need = null
  /** The playout chooser then tries every legal card. */
  no_prune?: boolean

  constructor(P: number, dealer: number, hands: readonly Card[][], rng: PkRng, settings: CgSettings) {
    this.P = P
    this.active_n = P
    this.dealer = dealer
    this.rng = rng
    this.settings = settings
    this.hands = hands.map(sortCards)
    this.deck_cards = new CardSet(hands.flat())
    this.total_tricks = Math.max(...hands.map(hand => hand.length))
    this.trump = (this.constructor as typeof TrickRoundBase).TRUMP
    this.tricks_won = hands.map(() => 0)
    this.void = hands.map(() => new Set())
    this.current = (dealer + 1) % P
  }

  log(key: string, values: Record<string, unknown> = {}): void {
    if (!this.quiet) this.log_events.push([key, values])
  }

  /** Refuses a decision that the deal doesn't wait for. */
  expect(kind: string, seat: number, refusal = "not this player's turn"): void {
    if (this.need === null || this.need[0] !== kind || this.need[1] !== seat) throw new Error(refusal)
  }

  /** A game with a stock, a pile, melds or cards laid away adds them. */
  allCards(): Card[] {
    return [...this.hands.flat(), ...this.played]
  }

  /** The cards the game allows among those that follow suit. */
  restrictLegal(_seat: number, cards: Card[]): Card[] {
    return cards
  }

  /** The suit a card counts as. */
  effSuit(card: Card): Suit {
    return card[1]
  }

  legalFor(seat: number): Card[] {
    const hand = this.hands[seat]
    let cards: Card[] = []
    if (this.trick_plays.length > 0)
      for (const card of hand) if (this.effSuit(card) === this.led_suit) cards.push(card)
    if (cards.length === 0) cards = hand.slice()
    const allowed = this.restrictLegal(seat, cards)
    return allowed.length > 0 ? allowed : cards
  }

  pickWinner(): number {
    return trickWinner(this.trick_plays, this.led_suit, this.trump)
  }

  play(seat: number, card: Card): void {
    this.expect("play", seat)
    if (!chas(this.legalFor(seat), card)) throw new Error(`illegal card ${ckey(card)}`)
    cremove(this.hands[seat], card)
    this.played.add(card)
    const leads = this.trick_plays.length === 0
    const suit = this.effSuit(card)
    if (leads) this.led_suit = suit
    else if (suit !== this.led_suit) this.void[seat].add(this.led_suit!)
    if (!this.quiet) this.log(leads ? "log_led" : "log_played", { player: seat, card: cardLabel(card) })
    this.trick_plays.push([seat, card])
    this.afterCard(seat, card, leads)
    if (this.trick_plays.length === this.active_n) this.finishTrick()
    else this.startPlay(this.nextSeat(this.current))
  }

  /** Gives that seat the next card to play. */
  startPlay(seat: number): void {
    this.current = seat
    this.need = ["play", seat]
  }

  nextSeat(seat: number): number {
    return (seat + 1) % this.P
  }

  afterCard(_seat: number, _card: Card, _led: boolean): void {}

  /** Runs before the finished trick is cleared. */
  afterTrick(_winner: number, _plays: Play[]): void {}

  /** Settles the deal, once, after its last trick. */
  finishRound(): void {}

  finishTrick(): void {
    const winner = this.pickWinner()
    const plays = this.trick_plays
    this.tricks_won[winner]++
    this.tricks_played++
    this.last_trick = [winner, plays.slice()]
    if (!this.quiet)
      this.log("log_trick", {
        player: winner,
        n: this.tricks_played,
        cards: plays.map(([, card]) => cardLabel(card)).join(" "),
      })
    this.afterTrick(winner, plays)
    this.trick_plays = []
    this.led_suit = null
    this.current = winner
    if (this.tricks_played >= this.total_tricks) {
      this.finishRound()
      this.need = null
    } else this.need = ["play", winner]
  }

  /** A copy for playouts. It shares every field that a decision only ever replaces. */
  cloneSim(): this {
    // spread keeps the copy's fields fast; Object.assign would make playouts five times slower
    const copy = Object.setPrototypeOf({ ...this }, Object.getPrototypeOf(this)) as this
    copy.hands = this.hands.map(hand => hand.slice())
    copy.void = this.void.map(suits => new Set(suits))
    copy.trick_plays = this.trick_plays.slice()
    copy.tricks_won = this.tricks_won.slice()
    copy.played = this.played.copy()
    copy.log_events = []
    copy.quiet = true
    const fields = copy as Record<string, unknown>
    for (const name of (this.constructor as typeof TrickRoundBase).SIM_COPY)
      fields[name] = deepCopy(fields[name])
    return copy
  }

  /** Cards of different tags are never interchangeable in playouts. */
  tag(_card: Card): number | string {
    return 0
  }

  /** Cards this seat knows to be out of play although nobody played them. */
  privateOut(_seat: number): Card[] {
    return []
  }
}
