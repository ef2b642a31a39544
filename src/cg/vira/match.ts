import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { SUITS } from "../cards.ts"
import type { CgSettings } from "../defaults.ts"
import { bestSeats, dealBlocks, MatchBase } from "../match.ts"
import { declarerGain, VIRA_STICKS_PER_BET, type ViraResult } from "./payments.ts"
import { orderOf, ViraRound } from "./rules.ts"

/** Keeps every seat's sticks and the common pot. Together they always make 0. */
export class ViraMatch extends MatchBase<ViraRound> {
  /** In sticks. */
  net: number[]
  /** The pot, in bets. */
  pulla = 0
  total_deals: number
  last: ViraResult | null = null

  constructor(P: number, settings: CgSettings, rng?: PkRng) {
    super(P, settings, rng)
    this.net = range(0, P).map(() => 0)
    this.total_deals = settings.vira_cycles * P
    this.ante()
  }

  get scores(): number[] {
    return this.isOver() ? this.finalTotals() : [...this.net]
  }

  ante(): void {
    this.net = this.net.map(sticks => sticks - VIRA_STICKS_PER_BET)
    this.pulla += this.P
  }

  startRound(): ViraRound {
    const dealt = dealBlocks(this.shuffled(), 3, 13)
    const order = orderOf(this.P, this.dealer)
    const hands = range(0, this.P).map(seat => dealt.hands[order.indexOf(seat)] ?? [])
    const high = this.rng.choice(SUITS)
    return new ViraRound(this.P, this.dealer, hands, dealt.rest, this.rng, this.settings, high)
  }

  finishRound(round: ViraRound): void {
    const result = round.result!
    while (this.pulla < result.betar) this.ante()
    this.pulla -= result.betar
    this.net[result.declarer] += declarerGain(result)
    for (const seat of round.opp) this.net[seat] -= result.sticks_each
    this.last = result
    this.nextDeal()
  }

  isOver(): boolean {
    return this.round_index >= this.total_deals
  }

  /** The pulla is shared equally; what doesn't divide goes to the lowest total. */
  finalTotals(): number[] {
    const sticks = this.pulla * VIRA_STICKS_PER_BET
    const totals = this.net.map(own => own + Math.floor(sticks / this.P))
    totals[bestSeats(totals, "lowest")[0]] += sticks % this.P
    return totals
  }

  override winners(): number[] {
    return bestSeats(this.finalTotals())
  }
}
