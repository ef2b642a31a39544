import { PkRng } from "../../kit/rng.ts"
import { seated } from "../engine/tables.testing.ts"
import { autoAnswer } from "./auto.ts"
import { estimateEquity } from "./chances.ts"

/**
 * The shares of the pot that people are promised before each betting round of hands in which they all call,
 * added up. Chances that are true add up to 1.
 */
export function promisedShares(vid: string, hands: number, samples: number, seats = 4): number[] {
  const sums: number[] = []
  const rng = new PkRng(1)
  for (let hand = 1; hand <= hands; hand++) {
    const g = seated(vid, seats, {}, hand)
    for (const player of g.players) Object.assign(player, { ai: false })
    g.newHand()
    for (let round = 0; g.req; g.respond(autoAnswer(g, g.req, rng))) {
      if (g.req.kind !== "bet" || g.round_no === round) continue
      round = g.round_no
      for (const { idx } of g.live())
        sums[round - 1] = (sums[round - 1] ?? 0) + estimateEquity(g, idx, samples, rng.getrandbits(32)).equity
    }
  }
  return sums.map(sum => sum / hands)
}
