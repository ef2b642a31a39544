import { WU_RNG } from "./chances.ts"
import { WU_CM, type WuToken } from "./pieces.ts"
import type { WuGame } from "./rules.ts"

export const WU_CLEVER_SIMS = 500
export const WU_CLEVER_ENOUGH = 0.72
export const WU_CLEVER_PANIC = 0.7
/** The most that waiting one more turn is taken to add to the best chance. */
export const WU_CLEVER_GAIN = 0.18
export const WU_CALM_LEAD_CM = 4

const bestOf = (worms: number[], values: number[]): number =>
  worms.reduce((best, worm) => (values[worm] > values[best] ? worm : best))

/** The worm to lay the token on now, or null to wait. */
export function wuAiPickBet(game: WuGame, seat: number, token: WuToken): number | null {
  if (!game.canBet(seat, token) || token !== game.pendingToken()) return null
  const target = game[`${token}_cm`]
  const lanes = game.legalLanes(seat)
  if (game.mustLay(seat, token)) return bestOf(lanes, game.chances(target, WU_CLEVER_SIMS))
  const lastChance = game.couldReachBeforeMyTurn(seat, target)
  if (game.skills[seat] === "calm") {
    const leader = bestOf(lanes, game.dug)
    const lead = game.dug[leader] - Math.max(...game.dug.filter((_, worm) => worm !== leader))
    return lastChance || lead >= WU_CALM_LEAD_CM ? leader : null
  }
  if (!lastChance) return null
  const chances = game.chances(target, WU_CLEVER_SIMS)
  const best = bestOf(lanes, chances)
  if (chances[best] >= WU_CLEVER_ENOUGH) return best
  const risk = game.riskSlotGone(seat, target, 300)
  const byWaiting = (1 - risk) * Math.min(1, chances[best] + WU_CLEVER_GAIN)
  return risk >= WU_CLEVER_PANIC || chances[best] >= byWaiting ? best : null
}

/** The colour to push in place of one that is used up. */
export function wuAiPickColour(game: WuGame, seat: number): string {
  const left = game.available()
  if (!left.length) return ""
  if (game.skills[seat] === "calm") return left[WU_RNG.int(left.length)]
  const longest = left[left.length - 1]
  const depthWith = (colour: string) => game.dug[seat] + WU_CM[colour]
  const token = game.pendingToken()
  if (!token || depthWith(longest) >= game.goalCm()) return longest
  // having bet on another worm, it would rather not get there first
  if ((game[`${token}_bet`][seat] ?? seat) === seat) return longest
  return left.filter(colour => depthWith(colour) < game[`${token}_cm`]).pop() ?? longest
}
