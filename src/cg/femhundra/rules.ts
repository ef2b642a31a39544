import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import { type Card, CardSet, cardLabel, cardLabels, cdiff, type Suit, sortCards, sumOf } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { ginFits, ginMeldsOf, ginRank } from "../gin/melds.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { fromHand, type MeldRound, type MeldSource, type SharedMelds, type TableMeld } from "../meld/round.ts"
import { TrickRoundBase } from "../round.ts"

export const RM_OUT_BONUS = 50
const MOST_DEALS = 60

export const rmRank = ginRank

export const rmValue = (card: Card): number => (rmRank(card) >= 10 ? 10 : 5)

export const rmPoints = (cards: readonly Card[]): number => sumOf(cards.map(rmValue))

export function rmClassify(cards: readonly Card[]): ["set", number] | ["run", Suit] | null {
  if (cards.length < 3) return null
  const [rank, suit] = cards[0]
  const suits = new Set(cards.map(card => card[1])).size
  if (cards.every(card => card[0] === rank)) return suits === cards.length ? ["set", rank] : null
  const ranks = cards.map(rmRank).sort((a, b) => a - b)
  return suits === 1 && ranks.every((one, i) => one === ranks[0] + i) ? ["run", suit] : null
}

export const rmCanExtend = (meld: readonly Card[], card: Card): boolean =>
  rmClassify(meld) !== null && ginFits(meld, card)

/** The meld in the order of its ranks, the ace first; every card keeps its owner. */
export function rmInOrder({ cards, owners }: TableMeld): TableMeld {
  const order = sortBy(range(0, cards.length), i => [rmRank(cards[i]), cards[i][1]])
  return { cards: order.map(i => cards[i]), owners: order.map(i => owners[i]) }
}

/** One deal: cards on the table count for the seat that put them there, those in the hand against it. */
export class RummyRound extends TrickRoundBase implements MeldRound, SharedMelds {
  static override SIM_COPY = ["stock", "pile", "melds", "opened", "delta"]

  pile: Card[]
  stock: Card[]
  melds: TableMeld[] = []
  /** Has the seat laid a meld of its own? */
  opened: boolean[]
  forced: CardSet | null = null
  out_player: number | null = null
  delta: number[]
  result: { delta: number[]; out: number | null } | null = null
  stage: "draw" | "act" | "done" = "draw"

  constructor(P: number, dealer: number, deck: readonly Card[], rng: PkRng, settings: CgSettings) {
    const { hands, rest } = dealBlocks(deck, P, 6)
    super(P, dealer, hands, rng, settings)
    this.deck_cards = new CardSet(deck)
    this.pile = rest.slice(0, 1)
    this.stock = rest.slice(1)
    this.opened = hands.map(() => false)
    this.delta = hands.map(() => 0)
    this.beginTurn(this.nextSeat(dealer))
  }

  override allCards(): Card[] {
    return [...this.hands.flat(), ...this.stock, ...this.pile, ...this.melds.flatMap(meld => meld.cards)]
  }

  beginTurn(seat: number): void {
    this.current = seat
    this.stage = "draw"
    this.need = ["draw", seat]
    if (this.stock.length === 0 && !this.canTakePile(seat)) this.finish()
  }

  canTakePile(seat: number): boolean {
    const hand = this.hands[seat]
    return ginMeldsOf([...hand, ...this.pile]).some(meld => meld.some(i => i >= hand.length))
  }

  resolveDraw(seat: number, source: MeldSource): void {
    this.expect("draw", seat, "not this player's draw")
    if (source !== "stock" && source !== "pile") throw new Error("bad source")
    if (source === "stock" && this.stock.length === 0) throw new Error("the stock is empty")
    if (source === "pile" && !this.canTakePile(seat))
      throw new Error("the pile cannot be taken without a meld")
    const cards = source === "stock" ? this.stock.splice(0, 1) : this.pile.splice(0)
    if (source === "stock") this.log("rm_log_stock", { player: seat })
    else {
      this.forced = new CardSet(cards)
      this.log("rm_log_pile", { player: seat, n: cards.length })
    }
    this.hands[seat] = sortCards([...this.hands[seat], ...cards])
    this.stage = "act"
    this.need = ["act", seat]
  }

  layMeld(seat: number, named: readonly Card[]): void {
    this.expect("act", seat)
    const held = fromHand(this.hands[seat], named)
    if (!held) throw new Error("cards not in hand")
    if (!rmClassify(held)) throw new Error("not a meld")
    const cards = sortCards(held)
    const meld = { cards, owners: cards.map(() => seat) }
    this.melds.push(meld)
    this.opened[seat] = true
    if (cards.some(card => this.forced?.has(card))) this.forced = null
    this.log("rm_log_meld", { player: seat, cards: cardLabels(rmInOrder(meld).cards) })
    this.giveAway(seat, cards)
  }

  extend(seat: number, index: number, card: Card): void {
    this.expect("act", seat)
    if (!this.opened[seat]) throw new Error("lay a meld of your own first")
    const held = fromHand(this.hands[seat], [card])
    const meld = this.melds[index]
    if (!held || !meld?.cards || !rmCanExtend(meld.cards, card)) throw new Error("cannot add that card")
    this.melds[index] = rmInOrder({ cards: [...meld.cards, ...held], owners: [...meld.owners, seat] })
    this.log("rm_log_add", { player: seat, card: cardLabel(card) })
    this.giveAway(seat, held)
  }

  mayDiscard(): boolean {
    return this.forced === null
  }

  discardCard(seat: number, card: Card): void {
    this.expect("act", seat)
    if (!this.mayDiscard()) throw new Error("you must meld a card from the pile first")
    const held = fromHand(this.hands[seat], [card])
    if (!held) throw new Error("card not in hand")
    this.pile.push(...held)
    this.log("rm_log_discard", { player: seat, card: cardLabel(card) })
    this.giveAway(seat, held)
    if (this.need) this.beginTurn(this.nextSeat(seat))
  }

  /** The cards leave the hand; with the last one the seat goes out. */
  giveAway(seat: number, cards: readonly Card[]): void {
    this.hands[seat] = cdiff(this.hands[seat], cards)
    if (this.hands[seat].length > 0) return
    this.out_player = seat
    this.log("rm_log_out", { player: seat })
    this.finish()
  }

  tablePoints(seat: number): number {
    return rmPoints(this.melds.flatMap(({ cards, owners }) => cards.filter((_, i) => owners[i] === seat)))
  }

  finish(): void {
    this.delta = this.hands.map(
      (hand, seat) => this.tablePoints(seat) - rmPoints(hand) + (seat === this.out_player ? RM_OUT_BONUS : 0),
    )
    this.result = { delta: [...this.delta], out: this.out_player }
    this.stage = "done"
    this.need = null
  }
}

export class RummyMatch extends PointsMatch<RummyRound> {
  target = this.settings.rm_target

  startRound(): RummyRound {
    return new RummyRound(this.P, this.dealer, this.shuffled(), this.rng, this.settings)
  }

  finishRound(round: RummyRound): void {
    this.book(round.delta)
  }

  isOver(): boolean {
    return this.reached(this.target) || this.round_index >= MOST_DEALS
  }
}
