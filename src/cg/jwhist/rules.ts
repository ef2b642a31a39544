import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import {
  type Card,
  CardSet,
  cardLabel,
  cardLabels,
  ceq,
  chas,
  ckey,
  cremove,
  makeDeck,
  SUIT_SYMBOL,
  SUITS,
  type Suit,
  sortCards,
} from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"

const JW_STACKS = 10
export const JW_TRICKS = 26
const HALF = JW_TRICKS / 2
const MOST_DEALS = 80

export type JwMode = "suit" | "nt" | "low"
export type JwChoice = Suit | "nt" | "pass"
export const JW_CHOICES: readonly JwChoice[] = [...SUITS, "nt", "pass"]

/** At most two cards, bottom first; only the last one lies face up. */
export type Stack = Card[]

const topsOf = (stacks: readonly Stack[]): Card[] => stacks.flatMap(stack => stack.slice(-1))

/** What a seat's tricks are worth: those over 13, in the low game those under 13. A tie goes to the dealer. */
export const jwPoints = (tricks: number, high: boolean, deals: boolean): number =>
  tricks === HALF ? Number(deals) : Math.max(0, high ? tricks - HALF : HALF - tricks)

/** One deal for two. `hands` holds what a seat may play now: its top cards and, once released, its hand. */
export class JWhistRound extends TrickRoundBase {
  static override SIM_COPY = ["stacks", "hand_cards", "fresh"]

  stacks: Stack[][]
  hand_cards: Card[][]
  dealt: { stacks: (readonly [up: Card, down: Card])[]; hand: Card[] }[]
  mode: JwMode | null = null
  declarer: number | null = null
  stage: "bid" | "play" = "bid"
  /** "seat,stack" of the cards turned up in this trick: nobody sees them before it is over. */
  fresh = new Set<string>()
  fh: number
  points = [0, 0]
  result: { tricks: number[]; points: number[]; mode: JwMode } | null = null

  /** Of a seat's 26 cards the first twenty make its stacks, pair by pair. */
  constructor(dealer: number, cards: readonly Card[][], rng: PkRng, settings: CgSettings) {
    super(2, dealer, cards, rng, settings)
    this.deck_cards = new CardSet(makeDeck())
    this.stacks = cards.map(own => range(0, JW_STACKS).map(i => own.slice(2 * i, 2 * i + 2)))
    this.hand_cards = cards.map(own => own.slice(2 * JW_STACKS))
    this.dealt = this.stacks.map((stacks, seat) => ({
      stacks: stacks.map(([down, up]) => [up, down]),
      hand: [...this.hand_cards[seat]],
    }))
    this.fh = (dealer + 1) % 2
    this.need = ["bid", this.fh]
    this.sync()
  }

  kelmRules(): boolean {
    return this.settings.jw_rules !== "official"
  }

  handReleased(seat: number): boolean {
    return this.tricks_won[seat] > 0 || this.stacks[seat].every(stack => stack.length === 0)
  }

  handSeen(seat: number): boolean {
    if (this.stage === "bid") return false
    return (
      !this.kelmRules() || this.tricks_won[seat] > 0 || (this.settings.jw_peek && this.handReleased(seat))
    )
  }

  /** The seat has to play its hand without having seen it. */
  handBlind(seat: number): boolean {
    return this.hand_cards[seat].length > 0 && this.handReleased(seat) && !this.handSeen(seat)
  }

  sync(): void {
    this.hands = this.stacks.map((stacks, seat) =>
      sortCards([...topsOf(stacks), ...(this.handReleased(seat) ? this.hand_cards[seat] : [])]),
    )
  }

  isFresh(seat: number, stack: number): boolean {
    return this.fresh.has(`${seat},${stack}`)
  }

  visibleTops(): Card[][] {
    return this.stacks.map((stacks, seat) => topsOf(stacks.filter((_, i) => !this.isFresh(seat, i))))
  }

  highestOpen(): [Suit, [card: Card, owner: number] | null][] {
    const tops = this.visibleTops()
    return SUITS.map(suit => {
      let best: [Card, number] | null = null
      for (const [seat, cards] of tops.entries())
        for (const card of cards) if (card[1] === suit && (!best || card[0] > best[0][0])) best = [card, seat]
      return [suit, best]
    })
  }

  resolveBid(seat: number, choice: JwChoice): void {
    this.expect("bid", seat, "not this player's choice")
    if (!JW_CHOICES.includes(choice)) throw new Error("bad choice")
    if (choice === "pass") {
      this.log("jw_log_pass", { player: seat })
      if (seat === this.fh) {
        this.need = ["bid", this.dealer]
        return
      }
      this.mode = "low"
      this.log("jw_log_low")
    } else {
      this.mode = choice === "nt" ? "nt" : "suit"
      this.trump = choice === "nt" ? null : choice
      this.declarer = seat
      this.log("jw_log_spel", { player: seat, what: this.trump ? SUIT_SYMBOL[this.trump] : "nt" })
    }
    this.stage = "play"
    this.sync()
    this.startPlay(1 - seat)
  }

  override afterCard(seat: number, card: Card): void {
    if (chas(this.hand_cards[seat], card)) cremove(this.hand_cards[seat], card)
    else {
      const i = this.stacks[seat].findIndex(stack => stack.length > 0 && ceq(stack.at(-1)!, card))
      this.stacks[seat][i].pop()
      if (this.stacks[seat][i].length > 0) this.fresh.add(`${seat},${i}`)
    }
    this.sync()
  }

  override afterTrick(): void {
    this.fresh.clear()
    this.sync()
  }

  override finishRound(): void {
    const tricks = [...this.tricks_won]
    this.points = tricks.map((won, seat) => jwPoints(won, this.mode !== "low", seat === this.dealer))
    this.result = { tricks, points: [...this.points], mode: this.mode! }
    this.log("jw_log_result", { a: tricks[0], b: tricks[1], pa: this.points[0], pb: this.points[1] })
    for (const [player, { stacks, hand }] of this.dealt.entries())
      this.log("jw_log_deal", {
        player,
        stacks: stacks.map(pair => pair.map(cardLabel).join(">")).join("  "),
        hand: cardLabels(hand),
      })
  }

  /** A stack card may hide another one, so only hand cards are ever interchangeable. */
  override tag(card: Card): string {
    const inHand = this.hand_cards.some(hand => chas(hand, card))
    return `${Number(card[1] === this.trump)}|${inHand ? "h" : ckey(card)}`
  }

  override allCards(): Card[] {
    return [...this.stacks.flat(2), ...this.hand_cards.flat(), ...this.played]
  }
}

export class JWhistMatch extends PointsMatch<JWhistRound> {
  get target(): number {
    return this.settings.jw_target
  }

  startRound(): JWhistRound {
    return new JWhistRound(this.dealer, dealBlocks(this.shuffled(), 2).hands, this.rng, this.settings)
  }

  finishRound(round: JWhistRound): void {
    this.book(round.points)
  }

  isOver(): boolean {
    return this.reached(this.target) || this.round_index >= MOST_DEALS
  }
}
