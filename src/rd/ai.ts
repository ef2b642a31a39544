import type { RdType } from "./defaults.ts"
import type { RdGame, RdGuppy } from "./rules.ts"

export const RD_SPIN_TO_THE_SMALL = 14
export const RD_WAVE_FEAR_REACH = 3
export const RD_WAVE_FEAR_FADE = 0.55
export const RD_WAVE_FEAR_STEP = 14
export const RD_CATCH_NEAR_HOME = 20

/** How likely it is that a bigger guppy of another seat gets there with one spin. */
export function rdThreat(game: RdGame, g: RdGuppy, to: number): number {
  if (to === game.finish) return 0
  const { spinHigh } = game.cfg
  const hunts = (other: RdGuppy) =>
    other.capturedBy === null &&
    other.owner !== g.owner &&
    other.size > g.size &&
    other.pos < to &&
    to - other.pos <= spinHigh
  return game.all().filter(hunts).length / spinHigh
}

function gain(game: RdGame, g: RdGuppy, to: number): number {
  let score = to - 16 * g.cargo.length
  if (to === game.finish) score += 120 + 2 * g.size - 8 * g.cargo.length
  for (const victim of game.previewCapture(g, to))
    score += 45 + 8 * victim.size + 18 * victim.cargo.length + RD_CATCH_NEAR_HOME * to
  return score
}

function waveFear(game: RdGame, g: RdGuppy, to: number): number {
  const { waves, spinHigh, waveFrees } = game.cfg
  const spinsAway = game.waveNext() - to + 1
  if (to === game.finish || spinsAway < 1 || spinsAway > RD_WAVE_FEAR_REACH) return 0
  const cost = RD_WAVE_FEAR_STEP + (waveFrees === "at_start" ? 0 : 30 * g.cargo.length)
  return (waves / (spinHigh + waves)) * cost * RD_WAVE_FEAR_FADE ** (spinsAway - 1)
}

const foresight = (game: RdGame, g: RdGuppy, to: number, value: number): number =>
  -waveFear(game, g, to) +
  3 * g.cargo.length +
  (g.pos === 0 ? 4 : 0) -
  2.2 * rdThreat(game, g, to) +
  0.6 * (4 - g.size) +
  RD_SPIN_TO_THE_SMALL * ((4 - g.size) / 3) * value

/** The guppy to move; of equally good ones, the larger. */
export function rdChooseMove(game: RdGame, seat: number, value: number, skill: RdType): RdGuppy | null {
  let best: RdGuppy | null = null
  let most = Number.NEGATIVE_INFINITY
  for (const g of game.legalMoves(seat, value)) {
    const to = game.destination(g, value)!
    const score = gain(game, g, to) + (skill === "clever" ? foresight(game, g, to, value) : 0)
    if (score > most) [best, most] = [g, score]
  }
  return best
}
