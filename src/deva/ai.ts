import { type Chance, luck, pick } from "../kit/random.ts"
import type { Level } from "../table/seats.ts"
import { towelOf } from "./placement.ts"
import { type MPlayer, MTile } from "./player.ts"
import type { DevaGame, Move, PlaceMove } from "./rules.ts"
import {
  isPearl,
  M_CRAB_EXPECTED,
  M_MARKET_COST,
  M_ROW_VALUE,
  M_START_TOP,
  M_TILES_TO_END,
  mTrackPoints,
  type Pattern,
} from "./tables.ts"

type Markers = Pick<MPlayer, "track">

const TOKEN_WORTH = 2.5
const EASY_NOISE = 4
const NEAR_BEST = 0.4
const CANDIDATES = 14

export const mMarginal = ({ track }: Markers, pattern: Pattern, steps: number, trackLen: number): number =>
  mTrackPoints(pattern, Math.min(trackLen, track[pattern] + steps)) - mTrackPoints(pattern, track[pattern])

/** What a towel at the end of the beach offers the next one. */
export function mPotential(game: DevaGame, player: Markers, towel: MTile): number {
  let sum = 0
  for (let row = towel.top; row < towel.top + 3; row++) {
    const pattern = towel.activeAt(row)
    if (pattern) sum += mMarginal(player, pattern, M_ROW_VALUE[row], game.trackLen) + 0.6
  }
  return sum
}

/** A crab counts as the mean of all crabs, since nobody at the table knows its value. */
function placementValue(
  game: DevaGame,
  [, row, position, top, tokens, bonus]: PlaceMove,
  skill: Level,
  late: boolean,
): number {
  const player = game.current
  const tile = game.market[row][position]
  const outcome = tile && game.placementOutcome(player, tile, top, tokens, bonus)
  if (!outcome) return -999
  const value =
    outcome.points -
    M_MARKET_COST[position] * (late ? 1 : 1.15) +
    TOKEN_WORTH * outcome.frames.filter(track => game.frameTokens[track] > 0).length -
    TOKEN_WORTH * tokens.length * (late ? 0.2 : 1) +
    M_CRAB_EXPECTED * outcome.crabs.length
  if (late || skill === "easy") return value
  return (
    value +
    0.45 * mPotential(game, outcome, towelOf(tile, outcome)) -
    0.3 * player.passedBy(top).filter(isPearl).length
  )
}

export function mEvaluate(game: DevaGame, move: Move, skill: Level): number {
  const player = game.current
  const late = M_TILES_TO_END - player.placed <= 2 || game.endTriggered
  if (move[0] === "place") return placementValue(game, move, skill, late)
  if (move[0] === "spare")
    return (
      -1 +
      0.4 *
        mPotential(game, player, new MTile(player.placed + 1, M_START_TOP, game.market[move[1]][move[2]]!))
    )
  const dollars = game.areas[move[1]]
  return late ? dollars - 3 : 1.25 * dollars - 4.2 + (player.dollars ? 0 : 1.5)
}

/** The value of the seat's next turn after that move, were nobody else to play. */
function followUp(game: DevaGame, move: Move): number {
  const ahead = game.clone()
  ahead.apply(move)
  ahead.turn = game.turn
  if (ahead.over || ahead.current.placed >= M_TILES_TO_END) return 0
  const values = ahead.placeMoves(ahead.current, false).map(next => mEvaluate(ahead, next, "normal"))
  if (values.length) return Math.max(...values)
  return ahead.areas.some(dollars => dollars > 0) ? -2 : -4
}

export function mComputerChoice(game: DevaGame, chance: Chance = luck): Move | null {
  const { skill } = game.current
  const rated = game.legalMoves().map(move => ({ move, value: mEvaluate(game, move, skill) }))
  // the sort is stable, so equal moves keep their order
  const bestFirst = (list: typeof rated) => list.sort((a, b) => b.value - a.value)
  if (!rated.length) return null
  if (skill === "easy") for (const one of rated) one.value += (2 * chance.next() - 1) * EASY_NOISE
  bestFirst(rated)
  if (skill === "easy") return rated[0].move
  if (skill !== "hard")
    return pick(
      rated.filter(one => one.value >= rated[0].value - NEAR_BEST),
      chance,
    ).move
  const candidates = rated.slice(0, CANDIDATES)
  for (const one of candidates) one.value += 0.55 * followUp(game, one.move)
  return bestFirst(candidates)[0].move
}
