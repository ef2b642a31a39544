import type { PkRng } from "../../kit/rng.ts"
import { type Card, CardSet, cardLabel, sumOf } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { bestSeats, dealBlocks, PointsMatch } from "../match.ts"
import { TrickRoundBase } from "../round.ts"

export const DAM_ROW = 7

export type DamSource = "pile" | "discard"

export function damValue([rank, suit]: Card): number {
  if (rank === 12 || (rank === 13 && suit === "H")) return 0
  return rank === 14 ? 1 : rank
}

/** One deal: every seat pushes cards along its hidden row until the pile is used up. */
export class DamRound extends TrickRoundBase {
  static override SIM_COPY = ["rows", "pile", "discard", "known"]

  rows: Card[][]
  pile: Card[]
  discard: Card[] = []
  /** The places that each seat has filled itself. */
  known: Set<number>[]
  held: Card | null = null
  held_from: DamSource = "pile"
  discard_streak = 0
  /** The place that the held card would go to. */
  pos = 0
  sums: number[] | null = null
  result: { sums: number[] } | null = null

  constructor(P: number, dealer: number, deck: readonly Card[], rng: PkRng, settings: CgSettings) {
    super(P, dealer, dealBlocks(deck, P, 0).hands, rng, settings)
    const { hands, rest } = dealBlocks(deck, P, DAM_ROW)
    this.deck_cards = new CardSet(deck)
    this.total_tricks = DAM_ROW
    this.rows = hands
    this.pile = rest
    this.known = hands.map(() => new Set())
    this.need = ["take", this.current]
  }

  override allCards(): Card[] {
    return [...this.rows.flat(), ...this.pile, ...this.discard, ...(this.held ? [this.held] : [])]
  }

  valueKnown(seat: number, place: number): number | null {
    return this.known[seat].has(place) ? damValue(this.rows[seat][place]) : null
  }

  /** After a whole round of takes from it, the next seat must draw from the pile. */
  canTakeDiscard(): boolean {
    return this.discard.length > 0 && this.discard_streak < this.P
  }

  mustKeep(): boolean {
    return this.pos === 0 && this.held_from === "discard"
  }

  resolveTake(seat: number, source: DamSource): void {
    this.expect("take", seat)
    if (source !== "pile" && source !== "discard") throw new Error("bad source")
    const open = source === "discard"
    const card = open ? this.discard.pop() : this.pile.shift()
    if (!card) throw new Error(open ? "the discard pile is empty" : "the pile is empty")
    this.discard_streak = open ? this.discard_streak + 1 : 0
    this.held = card
    this.held_from = source
    this.pos = 0
    this.log("dam_log_take", { player: seat, src: source, card: open ? cardLabel(card) : "" })
    this.need = ["keep", seat]
  }

  resolveKeep(seat: number, keep: boolean): void {
    this.expect("keep", seat, "not this player's decision")
    if (!keep && this.mustKeep()) throw new Error("a card taken from the discard pile must be kept")
    if (keep) {
      const pushedOut = this.rows[seat][this.pos]
      this.rows[seat][this.pos] = this.held!
      this.held = pushedOut
      this.known[seat].add(this.pos)
      this.log("dam_log_place", { player: seat, n: this.pos + 1 })
      if (this.pos < DAM_ROW - 1) {
        this.pos++
        this.need = ["keep", seat]
        return
      }
    }
    this.discard.push(this.held!)
    this.log("dam_log_throw", { player: seat, card: cardLabel(this.held!) })
    this.held = null
    this.endTurn(seat)
  }

  endTurn(seat: number): void {
    if (this.pile.length === 0) this.finishRound()
    else {
      this.current = this.nextSeat(seat)
      this.need = ["take", this.current]
    }
  }

  override finishRound(): void {
    this.sums = this.rows.map(row => sumOf(row.map(damValue)))
    this.result = { sums: [...this.sums] }
    this.log("dam_log_over", { text: this.sums.join(", ") })
    this.need = null
  }
}

export class DamMatch extends PointsMatch<DamRound> {
  total_rounds = this.settings.dam_rounds

  startRound(): DamRound {
    return new DamRound(this.P, this.dealer, this.shuffled(), this.rng, this.settings)
  }

  finishRound(round: DamRound): void {
    this.book(round.sums!)
  }

  isOver(): boolean {
    return this.round_index >= this.total_rounds
  }

  override winners(): number[] {
    return bestSeats(this.scores, "lowest")
  }
}
