import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { type Card, CardSet, cardLabel, cardLabels, cdiff, sortCards, sumOf } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch, teamsOf } from "../match.ts"
import { fromHand, type MeldRound, type MeldSource } from "../meld/round.ts"
import { TrickRoundBase } from "../round.ts"
import {
  cnBlack3,
  cnCanAdd,
  cnCanastaKind,
  cnDeck,
  cnMeldOk,
  cnMinOpen,
  cnNaturals,
  cnPoints,
  cnRed3,
  cnWild,
} from "./melds.ts"

export const CN_BONUS = { mixed: 300, natural: 500, red3: 100, red3all: 800, out: 100 }
const MOST_DEALS = 40

export const CN_ITEMS = ["melds", "canastas", "red3", "out", "left"] as const
export type CnItem = (typeof CN_ITEMS)[number]

export const CN_REFUSALS = {
  draw: "not this player's draw",
  source: "bad source",
  stock: "the stock is empty",
  pile: "the pile cannot be taken like that",
  turn: "not this player's turn",
  cards: "cards not in hand",
  wild: "a meld needs natural cards",
  rank: "one rank only (and not threes)",
  meld: "that is not a valid meld",
  natural: "a natural canasta stays natural",
  keep: "you must keep a card to discard (or be able to go out)",
  opening: "the opening value is not reached",
  pending: "lay more cards or take them back first",
  card: "card not in hand",
  out: "you cannot go out yet (no canasta)",
}

type Reason = keyof typeof CN_REFUSALS

/** A refused action, which changed nothing. */
export class CnAssert extends Error {
  reason: Reason

  constructor(reason: Reason) {
    super(CN_REFUSALS[reason])
    this.reason = reason
  }
}

function demand(holds: unknown, reason: Reason): asserts holds {
  if (!holds) throw new CnAssert(reason)
}

/** One deal. Melds, red threes and points belong to a side: a partnership, or a seat alone. */
export class CanastaRound extends TrickRoundBase implements MeldRound {
  static override SIM_COPY = ["stock", "pile", "melds", "opened", "red3", "pending", "delta"]

  partners: boolean
  side_of: number[]
  S: number
  scores_before: number[]
  draw_n: number
  out_need: number
  stock: Card[]
  pile: Card[] = []
  /** Red threes that were turned up at the start: they belong to nobody. */
  aside: Card[] = []
  frozen = false
  melds: Map<number, Card[]>[]
  opened: boolean[]
  red3: Card[][]
  /** Laid in this turn, and not yet worth an opening. */
  pending: [side: number, rank: number, cards: Card[]][] = []
  forced = null
  out_player: number | null = null
  /** The seat that was left without an action. */
  gave_up: number | null = null
  delta: number[]
  result: { delta: number[]; out: number | null } | null = null

  constructor(
    P: number,
    dealer: number,
    deck: readonly Card[],
    rng: PkRng,
    settings: CgSettings,
    scores: readonly number[],
  ) {
    const { hands, rest } = dealBlocks(deck, P, 11)
    super(P, dealer, hands, rng, settings)
    this.deck_cards = new CardSet(deck)
    this.partners = P === 4
    this.S = this.partners ? 2 : P
    this.side_of = hands.map((_, seat) => seat % this.S)
    this.scores_before = [...scores]
    this.draw_n = settings.cn_draw
    this.out_need = settings.cn_out
    this.stock = rest
    const sides = range(0, this.S)
    this.melds = sides.map(() => new Map())
    this.opened = sides.map(() => false)
    this.red3 = sides.map(() => [])
    this.delta = sides.map(() => 0)
    for (const seat of hands.keys()) this.layRed3(seat)
    this.turnUp()
    this.beginTurn(this.nextSeat(dealer))
  }

  turnUp(): void {
    for (let card = this.stock.shift(); card; card = this.stock.shift()) {
      if (cnRed3(card)) this.aside.push(card)
      else this.pile.push(card)
      if (!cnRed3(card) && !cnWild(card)) return
      this.frozen = true
    }
  }

  override allCards(): Card[] {
    const melds = this.melds.flatMap(side => [...side.values()])
    const pending = this.pending.map(group => group[2])
    return [...this.hands, this.stock, this.pile, this.aside, ...this.red3, ...melds, ...pending].flat()
  }

  // Questions

  side(seat: number): number {
    return this.side_of[seat]
  }

  meldOf(seat: number, rank: number): Card[] | undefined {
    return this.melds[this.side(seat)].get(rank)
  }

  canastas(side: number): number {
    return [...this.melds[side].values()].filter(cnCanastaKind).length
  }

  canGoOut(seat: number): boolean {
    return this.canastas(this.side(seat)) >= this.out_need
  }

  openingNeed(seat: number): number {
    const side = this.side(seat)
    return this.opened[side] ? 0 : cnMinOpen(this.scores_before[side])
  }

  /** The side's pending cards, or those of one rank. */
  pendingCards(seat: number, rank?: number): Card[] {
    return this.pending.flatMap(([side, of, cards]) =>
      side === this.side(seat) && of === (rank ?? of) ? cards : [],
    )
  }

  pendingPoints(seat: number): number {
    return cnPoints(this.pendingCards(seat))
  }

  /** A lay must leave a card to discard and one to keep. */
  handRuleOk(seat: number, left: number): boolean {
    return left >= 2 || this.canGoOut(seat)
  }

  /** With one card and no right to go out, every lay and discard is refused. */
  stuck(seat: number): boolean {
    return this.hands[seat].length === 1 && !this.canGoOut(seat)
  }

  pileBlocked(): boolean {
    const top = this.pile.at(-1)
    return !top || cnBlack3(top) || cnWild(top)
  }

  pileTakeOk(seat: number, cards: readonly Card[]): boolean {
    const hand = this.hands[seat]
    if (this.pileBlocked() || !fromHand(hand, cards)) return false
    const top = this.pile.at(-1)!
    if (this.frozen && cards.some(card => card[0] !== top[0])) return false
    const meld = this.frozen ? [] : (this.meldOf(seat, top[0]) ?? [])
    if (!cnMeldOk([...meld, top, ...cards]) || !cnCanAdd(meld, cards)) return false
    if (cnPoints([top, ...cards]) < this.openingNeed(seat)) return false
    return hand.length - cards.length + this.pile.length - 1 >= 1 || this.canGoOut(seat)
  }

  pileOptions(seat: number): Card[][] {
    if (this.pileBlocked()) return []
    const hand = this.hands[seat]
    const naturals = hand.filter(card => card[0] === this.pile.at(-1)![0])
    const wild = this.frozen ? undefined : hand.find(cnWild)
    const firstOnes = (counts: number[]) =>
      counts.filter(n => n <= naturals.length).map(n => naturals.slice(0, n))
    const mixed = wild ? firstOnes([1, 2]).map(cards => [...cards, wild]) : []
    return [...firstOnes([0, 1, 2, 3]), ...mixed].filter(cards => this.pileTakeOk(seat, cards))
  }

  canTakePile(seat: number): boolean {
    return this.pileOptions(seat).length > 0
  }

  // Decisions

  awaits(kind: string, seat: number): boolean {
    return this.need?.[0] === kind && this.need[1] === seat
  }

  resolveDraw(seat: number, source: MeldSource, cards?: readonly Card[] | null): void {
    demand(this.awaits("draw", seat), "draw")
    demand(source === "stock" || source === "pile", "source")
    if (source === "stock") this.drawStock(seat)
    else this.takePile(seat, cards ?? [])
    this.layRed3(seat)
    this.hands[seat] = sortCards(this.hands[seat])
    this.need = ["act", seat]
    if (this.hands[seat].length === 0) this.goOut(seat)
  }

  layMeld(seat: number, named: readonly Card[], wanted?: number | null): void {
    demand(this.awaits("act", seat), "turn")
    const cards = fromHand(this.hands[seat], named)
    demand(cards?.length, "cards")
    const naturals = cnNaturals(cards)
    const rank = naturals[0]?.[0] ?? wanted
    demand(rank, "wild")
    demand(rank !== 3 && naturals.every(card => card[0] === rank), "rank")
    const meld = this.meldOf(seat, rank) ?? []
    demand(cnMeldOk([...meld, ...this.pendingCards(seat, rank), ...cards]), "meld")
    demand(cnCanAdd(meld, cards), "natural")
    demand(this.handRuleOk(seat, this.hands[seat].length - cards.length), "keep")
    this.hands[seat] = cdiff(this.hands[seat], cards)
    this.pending.push([this.side(seat), rank, cards])
    if (this.pendingPoints(seat) >= this.openingNeed(seat))
      for (const [, of, group] of this.pending.splice(0)) this.addToMeld(seat, of, group)
    this.log("cn_log_meld", { player: seat, cards: cardLabels(cards) })
    if (this.hands[seat].length === 0) this.goOut(seat)
  }

  /** Each group is a decision of its own: after a refusal the earlier ones stay laid. */
  layMelds(seat: number, groups: readonly (readonly Card[])[]): void {
    demand(this.awaits("act", seat), "turn")
    demand(cnPoints(groups.flat()) >= this.openingNeed(seat), "opening")
    for (const cards of groups) this.layMeld(seat, cards)
  }

  undoPending(seat: number): void {
    demand(this.awaits("act", seat), "turn")
    const cards = this.pendingCards(seat)
    this.hands[seat] = sortCards([...this.hands[seat], ...cards])
    this.pending = []
    if (cards.length > 0) this.log("cn_log_undo", { player: seat, cards: cardLabels(cards) })
  }

  discardCard(seat: number, card: Card): void {
    demand(this.awaits("act", seat), "turn")
    demand(this.pending.length === 0, "pending")
    const held = fromHand(this.hands[seat], [card])
    demand(held, "card")
    demand(!this.stuck(seat), "out")
    this.hands[seat] = cdiff(this.hands[seat], held)
    this.pile.push(...held)
    if (cnWild(card)) this.frozen = true
    this.log("cn_log_discard", { player: seat, card: cardLabel(card) })
    if (this.hands[seat].length === 0) this.goOut(seat)
    else this.beginTurn(this.nextSeat(seat))
  }

  /** Ends the deal with nobody out, for a seat that has no action left. */
  giveUp(): void {
    demand(this.need, "turn")
    this.gave_up = this.current
    this.log("cn_gave_up", { player: this.current })
    this.finish()
  }

  // Steps

  beginTurn(seat: number): void {
    this.current = seat
    this.pending = []
    this.need = ["draw", seat]
    if (this.stock.length === 0 && !this.canTakePile(seat)) this.finish()
  }

  drawStock(seat: number): void {
    demand(this.stock.length > 0, "stock")
    const hand = this.hands[seat]
    const before = hand.length
    for (let i = 0; i < this.draw_n && this.stock.length > 0; i++) {
      const card = this.stock.shift()!
      if (cnRed3(card)) this.replaceRed3(seat, card)
      else hand.push(card)
    }
    this.log("cn_log_stock", { player: seat, n: hand.length - before })
  }

  takePile(seat: number, named: readonly Card[]): void {
    demand(this.pileTakeOk(seat, named), "pile")
    const cards = fromHand(this.hands[seat], named)!
    const n = this.pile.length
    const top = this.pile.pop()!
    this.addToMeld(seat, top[0], [top, ...cards])
    this.log("cn_log_pile", { player: seat, n, card: cardLabel(top) })
    this.hands[seat] = [...cdiff(this.hands[seat], cards), ...this.pile.splice(0)]
    this.frozen = false
  }

  addToMeld(seat: number, rank: number, cards: readonly Card[]): void {
    this.melds[this.side(seat)].set(rank, [...(this.meldOf(seat, rank) ?? []), ...cards])
    this.opened[this.side(seat)] = true
  }

  replaceRed3(seat: number, three: Card): void {
    this.red3[this.side(seat)].push(three)
    this.log("cn_log_red3", { player: seat, card: cardLabel(three) })
    this.hands[seat].push(...this.stock.splice(0, 1))
  }

  layRed3(seat: number): void {
    const hand = this.hands[seat]
    for (let at = hand.findIndex(cnRed3); at >= 0; at = hand.findIndex(cnRed3))
      this.replaceRed3(seat, hand.splice(at, 1)[0])
  }

  goOut(seat: number): void {
    this.out_player = seat
    this.log("cn_log_out", { player: seat })
    this.finish()
  }

  /** What a side's points of the deal are made of. */
  sideItems(side: number): Record<CnItem, number> {
    const melds = [...this.melds[side].values()]
    const bonuses = melds.map(cnCanastaKind).map(kind => (kind ? CN_BONUS[kind] : 0))
    const threes = this.red3[side].length === 4 ? CN_BONUS.red3all : CN_BONUS.red3 * this.red3[side].length
    const against = this.settings.cn_red3_neg && this.canastas(side) === 0
    const left = this.hands.filter((_, seat) => this.side(seat) === side).flat()
    return {
      melds: cnPoints(melds.flat()),
      canastas: sumOf(bonuses),
      red3: against ? -threes : threes,
      out: this.out_player !== null && this.side(this.out_player) === side ? CN_BONUS.out : 0,
      left: -cnPoints(left),
    }
  }

  sidePoints(side: number): number {
    return sumOf(Object.values(this.sideItems(side)))
  }

  finish(): void {
    this.delta = range(0, this.S).map(side => this.sidePoints(side))
    this.result = { delta: [...this.delta], out: this.out_player }
    this.need = null
  }
}

/** Four play in partnerships; scores are kept by side. */
export class CanastaMatch extends PointsMatch<CanastaRound> {
  partners: boolean
  teams: number[][]
  S: number
  target: number

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    const teams = teamsOf(P, P === 4)
    super(P, settings, rng, teams.length)
    this.partners = P === 4
    this.teams = teams
    this.S = teams.length
    this.target = settings.cn_target
  }

  startRound(): CanastaRound {
    return new CanastaRound(
      this.P,
      this.dealer,
      this.shuffled(cnDeck()),
      this.rng,
      this.settings,
      this.scores,
    )
  }

  finishRound(round: CanastaRound): void {
    this.book(round.delta)
  }

  /** A tie at the top plays on. */
  isOver(): boolean {
    return this.round_index >= MOST_DEALS || (this.reached(this.target) && this.winners().length === 1)
  }
}
