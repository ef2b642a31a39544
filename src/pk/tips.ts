import type { Caption } from "../shell/activity.ts"
import { potGrowth, potOdds } from "./ai/bets.ts"
import { estimateEquity } from "./ai/chances.ts"
import { percent } from "./ai/reads.ts"
import { standing } from "./ai/standing.ts"
import type { Game } from "./engine/game.ts"
import type { BetRequest } from "./engine/records.ts"
import { pkt } from "./texts.ts"

const SAMPLES = 160

export interface Prospects {
  /** The share of the pot that the seat could expect, and the share that a call needed. */
  equity: number
  need: number
  opponents: number
  /** How good the hand was among those usual in the game. */
  rank: number
}

/** What a bet deserves. Praise and blame are given only where the chance and the hand itself agree on them. */
export function verdict(action: unknown, { equity, need, opponents, rank }: Prospects): Caption | null {
  // it judges by the figures that it tells
  const [e, n, even] = [equity, need, 1 / (opponents + 1)].map(percent)
  const said = (key: string, than = n) => ({
    text: pkt(key, { e, n: than }),
    kind: key.includes("tip") ? "tip" : "memory",
  })
  if (action === "raise") {
    if (e >= Math.max(n, Math.min(55, 1.5 * even)) && rank >= 0.5) return said("pk_good_raise", even)
    return e < 0.7 * even && rank < 0.6 ? said("pk_tip_raise", even) : null
  }
  if (n === 0) return null
  if (action === "fold") {
    if (e > 1.2 * n) return rank >= 0.4 ? said("pk_tip_fold") : null
    return e < n && rank < 0.85 ? said("pk_good_fold") : null
  }
  if (e < 0.7 * n) return rank < 0.85 ? said("pk_tip_call") : null
  return e >= n && rank >= 0.25 ? said("pk_good_call") : null
}

/** What the seat that was asked could expect. */
export function prospects(sim: Game, req: BetRequest, seed: number): Prospects {
  return {
    equity: estimateEquity(sim, req.p, SAMPLES, seed).equity,
    need: potOdds(req, potGrowth(sim, req)),
    opponents: sim.liveCount() - 1,
    rank: standing(sim, sim.players[req.p]),
  }
}
