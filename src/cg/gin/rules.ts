import type { PkRng } from "../../kit/rng.ts"
import { type Card, CardSet, cardLabel, cdiff, ceq, cidx, sortCards, sumOf } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"
import { ginBest, ginLayoff, ginValue } from "./melds.ts"

export const KNOCK_LIMIT = 10
export const GIN_BONUS = 25
export const UNDERCUT_BONUS = 20
/** With no more cards in the stock the deal is drawn. */
const LAST_CARDS = 2
const MOST_DEALS = 80

export type GinSource = "stock" | "discard"

export interface GinShowdown {
  drawn: false
  knocker: number
  outcome: "gin" | "knock" | "undercut"
  /** By seat, after the layoff. */
  deadwood: number[]
  delta: number[]
  /** The knocker's, then the other seat's. */
  melds: [Card[][], Card[][]]
  laid: Card[]
}

/** One deal: draw and discard until somebody knocks. */
export class GinRound extends TrickRoundBase {
  static override SIM_COPY = ["stock", "discard", "taken"]

  stock: Card[]
  discard: Card[]
  /** What each seat took from the discard pile, for all to see. */
  taken: Card[][] = [[], []]
  just_took: Card | null = null
  knocker: number | null = null
  drawn_hand = false
  result: GinShowdown | { drawn: true; delta: number[] } | null = null
  delta = [0, 0]
  /** The seats still to be offered the first upcard. */
  offers: number[]

  constructor(_P: number, dealer: number, deck: readonly Card[], rng: PkRng, settings: CgSettings) {
    const { hands, rest } = dealBlocks(deck, 2, 10)
    super(2, dealer, hands, rng, settings)
    this.deck_cards = new CardSet(deck)
    this.discard = rest.slice(0, 1)
    this.stock = rest.slice(1)
    this.offers = [1 - dealer, dealer]
    this.need = ["offer", 1 - dealer]
  }

  override allCards(): Card[] {
    return [...this.hands.flat(), ...this.stock, ...this.discard]
  }

  deadwoodIfDiscard(p: number, card: Card): number {
    return ginBest(cdiff(this.hands[p], [card]))[0]
  }

  canKnockWith(p: number, card: Card): boolean {
    return this.deadwoodIfDiscard(p, card) <= KNOCK_LIMIT
  }

  /** The card taken from the discard pile can't go straight back. */
  justTook(card: Card): boolean {
    return this.just_took !== null && ceq(card, this.just_took)
  }

  resolveOffer(player: number, take: boolean): void {
    this.expect("offer", player, "not this player's offer")
    if (take) {
      this.log("gin_log_upcard", { player, card: cardLabel(this.take(player, "discard")) })
      return
    }
    this.log("gin_log_decline", { player })
    this.offers = this.offers.slice(1)
    this.need = this.offers.length > 0 ? ["offer", this.offers[0]] : ["draw", 1 - this.dealer]
  }

  resolveDraw(player: number, source: GinSource): void {
    this.expect("draw", player, "not this player's draw")
    if (source !== "stock" && source !== "discard") throw new Error("bad source")
    const card = this.take(player, source)
    if (source === "stock") this.log("gin_log_stock", { player })
    else this.log("gin_log_take", { player, card: cardLabel(card) })
  }

  take(player: number, source: GinSource): Card {
    const card = source === "stock" ? this.stock.shift()! : this.discard.pop()!
    this.just_took = source === "stock" ? null : card
    if (this.just_took) this.taken[player].push(card)
    this.hands[player] = sortCards([...this.hands[player], card])
    this.need = ["discard", player]
    return card
  }

  resolveDiscard(player: number, card: Card, knock = false): void {
    this.expect("discard", player, "not this player's discard")
    const at = cidx(this.hands[player], card)
    if (at < 0 || this.justTook(card)) throw new Error("cannot discard that card")
    if (knock && !this.canKnockWith(player, card)) throw new Error("deadwood is more than 10")
    this.discard.push(...this.hands[player].splice(at, 1))
    this.just_took = null
    this.log(knock ? "gin_log_knock" : "gin_log_discard", { player, card: cardLabel(card) })
    if (knock) {
      this.knocker = player
      this.showdown()
    } else if (this.stock.length <= LAST_CARDS) {
      this.drawn_hand = true
      this.log("gin_log_drawn")
      this.result = { drawn: true, delta: [0, 0] }
      this.need = null
    } else this.need = ["draw", 1 - player]
  }

  showdown(): void {
    const knocker = this.knocker!
    const other = 1 - knocker
    const [own, ownMelds] = ginBest(this.hands[knocker])
    const [, otherMelds, loose] = ginBest(this.hands[other])
    const left = own > 0 && this.settings.gin_layoff ? ginLayoff(loose, ownMelds)[0] : loose
    const against = sumOf(left.map(ginValue))
    const outcome = own === 0 ? "gin" : own < against ? "knock" : "undercut"
    const winner = outcome === "undercut" ? other : knocker
    const pts = Math.abs(against - own) + { gin: GIN_BONUS, knock: 0, undercut: UNDERCUT_BONUS }[outcome]
    this.delta = [0, 1].map(seat => (seat === winner ? pts : 0))
    this.result = {
      drawn: false,
      knocker,
      outcome,
      deadwood: knocker === 0 ? [own, against] : [against, own],
      delta: [...this.delta],
      melds: [ownMelds, otherMelds],
      laid: cdiff(loose, left),
    }
    this.log(`gin_log_res_${outcome}`, { player: winner, pts })
    this.need = null
  }
}

export class GinMatch extends PointsMatch<GinRound> {
  target = this.settings.gin_target

  constructor(_P: number, settings: CgSettings, rng?: PkRng) {
    super(2, settings, rng)
  }

  startRound(): GinRound {
    return new GinRound(2, this.dealer, this.shuffled(), this.rng, this.settings)
  }

  finishRound(round: GinRound): void {
    this.book(round.delta)
  }

  isOver(): boolean {
    return this.reached(this.target) || this.round_index >= MOST_DEALS
  }
}
