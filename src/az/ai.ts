import { type Grade, grade } from "../journal/grade.ts"
import type { Level } from "../table/seats.ts"
import {
  type AzSnapshot,
  azApply,
  azFromGame,
  azMeasure,
  azMoves,
  azProject,
  azQuick,
  azRelative,
  azSplitChoice,
  azValues,
} from "./measure.ts"
import {
  AZ_FLOOR_LINE,
  type AzAct,
  type AzGame,
  type AzRequest,
  type AzTake,
  azFixedAt,
  azPlacementPoints,
  azRng,
  azSum,
} from "./rules.ts"

export * from "./measure.ts"

/** Think time in seconds when none is given. */
export const AZ_HARD_TIME = 1.0
/** Moves searched at each position below the first. */
export const AZ_HARD_BEAM = 8
export const AZ_HARD_DEPTH = 12
const ROOT_BEAM = 12

/** The computers' chance, which no journal records. */
export interface AzDice {
  random(): number
  choice<T>(list: readonly T[]): T
  gauss(mu: number, sigma: number): number
}

/** The platform's clock that never goes back, in seconds. */
export const azNow = (): number => performance.now() / 1000

/** Thrown through the search when its time is up. */
export class AzTimeUp extends Error {}

/** How far a search came. */
export interface AzCounter {
  nodes: number
  /** The deepest search that was finished. */
  depth: number
}

/** The first highest of a list by its values. */
function firstHighest<T>(list: readonly T[], worth: (item: T) => number): T {
  let best = list[0]
  let most = Number.NEGATIVE_INFINITY
  for (const item of list) {
    const value = worth(item)
    if (value <= most) continue
    most = value
    best = item
  }
  return best
}

/** The likeliest moves, best guess first; equal guesses keep their order. */
function beam(s: AzSnapshot): AzTake[] {
  const best: AzTake[] = []
  const guesses: number[] = []
  for (const move of azMoves(s)) {
    const guess = azQuick(s, move)
    let at = best.length
    while (at > 0 && guesses[at - 1] < guess) at--
    if (at === AZ_HARD_BEAM) continue
    best.splice(at, 0, move)
    guesses.splice(at, 0, guess)
    if (best.length > AZ_HARD_BEAM) {
      best.pop()
      guesses.pop()
    }
  }
  return best
}

/** Alpha-beta to the end of the round at most. All other seats play against the root seat. */
export function azSearch(
  s: AzSnapshot,
  depth: number,
  alpha: number,
  beta: number,
  root: number,
  deadline: number,
  counter: AzCounter,
): number {
  if (++counter.nodes % 256 === 0 && azNow() > deadline) throw new AzTimeUp()
  const moves = depth > 0 ? beam(s) : []
  if (!moves.length) return azRelative(azValues(s), root)
  const own = s.cur === root
  let value = own ? Number.NEGATIVE_INFINITY : Number.POSITIVE_INFINITY
  for (const move of moves) {
    const found = azSearch(azApply(s, move), depth - 1, alpha, beta, root, deadline, counter)
    if (own) {
      value = Math.max(value, found)
      alpha = Math.max(alpha, found)
    } else {
      value = Math.min(value, found)
      beta = Math.min(beta, found)
    }
    if (alpha >= beta) break
  }
  return value
}

/** Looks deeper and deeper until the time is up; a depth that was cut off doesn't count. */
export function azDeepen(
  s: AzSnapshot,
  ranked: readonly AzTake[],
  deadline: number,
  counter: AzCounter,
): AzTake {
  let order = ranked
  const tiles = azSum(s.center) + azSum(s.displays.map(azSum))
  try {
    for (let depth = 2; depth <= AZ_HARD_DEPTH; depth++) {
      let alpha = -1e9
      const results = order.slice(0, ROOT_BEAM).map(move => {
        const value = azSearch(azApply(s, move), depth - 1, alpha, 1e9, s.cur, deadline, counter)
        alpha = Math.max(alpha, value)
        return { move, value }
      })
      results.sort((a, b) => b.value - a.value)
      order = [...results.map(({ move }) => move), ...order.slice(ROOT_BEAM)]
      counter.depth = depth
      if (depth > tiles + 1) break
    }
  } catch (error) {
    if (!(error instanceof AzTimeUp)) throw error
  }
  return order[0]
}

export function azChooseTake(
  game: AzGame,
  skill: Level,
  think = AZ_HARD_TIME,
  rng: AzDice = azRng,
): AzTake | null {
  const deadline = azNow() + think
  const s = azFromGame(game)
  const moves = azMoves(s)
  if (!moves.length) return null
  if (skill === "easy") {
    if (rng.random() < 0.2) {
      const toLines = moves.filter(([, , line]) => line !== AZ_FLOOR_LINE)
      return rng.choice(toLines.length ? toLines : moves)
    }
    return firstHighest(moves, move => azValues(azApply(s, move))[s.cur] + rng.gauss(0, 2.5))
  }
  const ranked = moves
    .map(move => ({ move, value: azMeasure(s, move) }))
    .sort((a, b) => b.value - a.value)
    .map(({ move }) => move)
  if (skill !== "hard" || ranked.length === 1) return ranked[0]
  return azDeepen(s, ranked, deadline, { nodes: 0, depth: 1 })
}

const diceOf = (game: AzGame): AzDice => game.aiRng ?? azRng

export function azChooseWallCol(game: AzGame, request: AzRequest & { kind: "wall" }): number {
  const { player, row, colour, cols } = request
  const dice = diceOf(game)
  if (game.skills[player] === "easy" && dice.random() < 0.3) return dice.choice(cols)
  return firstHighest(cols, column => {
    const wall = [...game.wall[player]]
    wall[row * 5 + column] = colour
    const twice = game.doubles && azFixedAt(game.fixed, row, column) !== undefined
    const inColumn = [0, 1, 2, 3, 4].filter(r => wall[r * 5 + column] >= 0).length
    return azPlacementPoints(wall, row, column) * (twice ? 2 : 1) + 0.1 * inColumn
  })
}

/** The computer's answer to what the game waits for, or null when it is over. */
export function azComputerDecide(game: AzGame, think = AZ_HARD_TIME): AzAct | null {
  const request = game.pending()
  switch (request?.kind) {
    case "tile":
      return ["tile"]
    case "wall":
      return ["wall", azChooseWallCol(game, request)]
    case "split": {
      const { groups, sides } = request
      return ["split", azSplitChoice(groups, game.displays.map(azSum), sides[0], sides[1])]
    }
    case "take": {
      const take = azChooseTake(game, game.skills[request.player] ?? "normal", think, diceOf(game))
      return take && ["take", ...take]
    }
    default:
      return null
  }
}

/** A seat's score if the round ended now. */
export const azProjectedScore = (game: AzGame, seat: number): number =>
  azProject(
    game.wall[seat],
    game.lines[seat],
    game.floor[seat].length,
    game.score[seat],
    game.variant,
    game.fixed,
    game.doubles,
    game.floorPen,
  )[1]

/** Compares a take, before it is carried out, with the best one by the normal computer's measure. */
export function azGradeTake(game: AzGame, [source, colour, line]: AzTake): Grade<AzTake> | null {
  const s = azFromGame(game)
  return grade(
    azMoves(s),
    move => move[0] === source && move[1] === colour && move[2] === line,
    move => azMeasure(s, move),
    { good: 0.3, better: 2.5 },
  )
}
