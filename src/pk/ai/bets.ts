import { PkRng } from "../../kit/rng.ts"
import { pyRound } from "../../kit/tuples.ts"
import type { Game } from "../engine/game.ts"
import { staked } from "../engine/pots.ts"
import type { Answer, BetRequest, Request } from "../engine/records.ts"
import type { Table } from "../engine/table.ts"
import { autoAnswer } from "./auto.ts"
import { estimateEquity } from "./chances.ts"
import { standing } from "./standing.ts"

/** A seat's character for the whole match: how much more it wants to hold, and how much it likes to bet. */
export function aiStyle(g: Game, i: number): [tight: number, aggr: number] {
  const rng = new PkRng(g.seed * 31 + i * 7919)
  return [rng.uniform(-0.04, 0.05), rng.uniform(-0.15, 0.2)]
}

/** A raise by that fraction of the pot, in round figures. */
export function raiseTo(g: Game, req: BetRequest, frac: number, _rng?: PkRng): number {
  if (g.cfg.structure === "limit") return req.min_to
  const target = Math.max(req.min_to, req.cur + Math.trunc(frac * (req.pot + req.to_call)))
  const q = Math.floor(g.unit() / 2) || 1
  return target < req.max_to ? pyRound(target / q) * q : req.max_to
}

/** The share of the pot that a call must win to pay; the pot may grow by `more` before the showdown. */
export const potOdds = ({ to_call, pot }: BetRequest, more = 0): number =>
  to_call > 0 ? to_call / (pot + to_call + more) : 0

/**
 * How much larger the pot will be that the seat plays for. The others have yet to pay to stay in the hand, and the
 * chances count on them all to do so; but nobody can win more of another's chips than he stakes himself.
 */
export function potGrowth({ players }: Table, { p, cur, to_call }: BetRequest): number {
  const most = staked(players[p]) + to_call
  const others = players.filter(({ idx }) => idx !== p)
  return others.reduce((sum, player) => {
    const owes = player.folded ? 0 : Math.min(player.chips, Math.max(0, cur - player.bet))
    return sum + Math.min(staked(player) + owes, most) - staked(player)
  }, 0)
}

function situation(g: Game, req: BetRequest, rng: PkRng) {
  const [tight, aggr] = aiStyle(g, req.p)
  return {
    tight,
    aggr,
    bold: Math.max(0, aggr),
    opponents: Math.max(1, g.liveCount() - 1),
    odds: potOdds(req),
    dares: (reason: boolean, chance: number) => req.can_raise && reason && rng.random() < chance,
    raise: (frac: number): Answer => ["raise", raiseTo(g, req, frac)],
  }
}

/** Bets by how its cards stand among those that are usual in this game. */
export function aiBetNormal(g: Game, req: BetRequest, rng: PkRng): Answer {
  const { tight, aggr, bold, odds, dares, raise } = situation(g, req, rng)
  // how often it would beat two of them
  const s = standing(g, g.players[req.p]) ** 2
  if (req.to_call === 0) {
    if (dares(s > 0.55 + tight - 0.05 * aggr, 0.8)) return raise(0.5 + 0.5 * s)
    return dares(s > 0.3, 0.06 + 0.05 * bold) ? raise(0.5) : ["call"]
  }
  if (dares(s > 0.78 + tight, 0.7)) return raise(0.7)
  return s > 0.9 * odds + 0.12 + tight || (s > 0.28 && odds < 0.18) ? ["call"] : ["fold"]
}

/** Bets by its sampled share of the pot. */
export function aiBetHard(
  g: Game,
  req: BetRequest,
  rng: PkRng,
  samples?: number | null,
  quick = false,
): Answer {
  const { tight, bold, opponents, odds, dares, raise } = situation(g, req, rng)
  samples ??= quick ? 22 : opponents <= 3 ? 90 : 70
  const { equity } = estimateEquity(g, req.p, samples, rng.getrandbits(32), true, false, quick ? 0.12 : 0.32)
  // with more than an even share it wants a larger pot; a call must also pay for the bets to come
  const fair = 1 / (opponents + 1)
  if (req.to_call === 0) {
    if (dares(equity > 1.2 * fair + 0.5 * tight, 0.85)) return raise(0.45 + 0.7 * equity)
    return dares(equity < 0.9 * fair, 0.05 + 0.05 * bold) ? raise(0.5) : ["call"]
  }
  if (dares(equity > 1.4 * fair + 0.5 * tight, 0.75)) return raise(0.6 + 0.6 * equity)
  if (equity > 1.3 * odds + 0.03 + 0.3 * tight) return ["call"]
  if (equity > 1.2 * odds && rng.random() < 0.35) return ["call"]
  return dares(equity < fair, 0.03) ? raise(0.7) : ["fold"]
}

export function aiAnswer(g: Game, req: Request, rng: PkRng, quick = false): Answer {
  if (req.kind !== "bet") return autoAnswer(g, req, rng, false)
  return g.players[req.p].level === "hard" ? aiBetHard(g, req, rng, null, quick) : aiBetNormal(g, req, rng)
}
