import { lookup } from "../shell/texts.ts"
import type { RkGame } from "./game.ts"

export const rkt = lookup("rk")

export function rkTeamLabel(g: RkGame, team: number): string {
  const members = g.teamMembers(team).map(seat => g.names[seat])
  return `${rkt("rk_team", { n: team + 1 })} (${members.join("+")})`
}

/** Those who have a total of their own: the seats, or the two teams. */
export const rkSides = (g: RkGame): string[] =>
  g.partners ? [0, 1].map(team => rkTeamLabel(g, team)) : g.names

export const rkTotals = (g: RkGame): string[] =>
  g.scoringTotals().map((total, i) => `${rkSides(g)[i]}: ${total}`)

export const rkTotalsText = (g: RkGame): string => rkTotals(g).join("   ")

export function rkWinnerText(g: RkGame): string {
  const pts = Math.max(...g.scoringTotals())
  if (g.winnerTie) return rkt("rk_tie", { pts })
  return rkt(g.markers ? "rk_winner_m" : "rk_winner", {
    name: rkSides(g)[g.winnerTeam ?? g.winnerIndex!],
    pts,
  })
}

export function rkGainText(g: RkGame, seat: number): string {
  const [base, bonus] = g.roundScores![seat]
  if (g.markers) return `${rkt("markers_unit")}: ${base >= 0 ? "+" : ""}${base}`
  return bonus ? `${base} + ${bonus} ${rkt("rk_bonus")}` : String(base)
}

export function rkLogText({ name, action, source, card, slot = 0 }: RkGame["aiLog"][number]): string {
  const keys = {
    none: "ai_nothing",
    discard: "ai_discarded",
    place: `ai_placed_${source}`,
    swap: `ai_took_${source}`,
  }
  return rkt(keys[action], { name, card, slot: slot + 1 })
}
