import type { PlainSource } from "../journal/source.ts"
import type { Level } from "../table/seats.ts"
import { hrRollout, pointsOf, raceEnded, runPhase } from "./playout.ts"
import {
  HR_ANIMALS,
  HR_FINISH,
  HR_LAMB,
  HR_MAX_SAME,
  HR_MAX_TOTAL,
  HR_NA,
  HR_WOLF,
  type HrEvent,
  type HrTurbo,
  hrApprenticeMove,
  hrSum,
} from "./race.ts"
import { type HrCard, type HrGame, type HrOption, hrCardTotals } from "./rules.ts"
import { HrPyRandom } from "./twister.ts"

/** Tiles that an animal is assumed to make in a Racing Phase. */
export const HR_SPEED = [1.85, 1.2, 1.5, 2.0, 2.3]
export const HR_SPEED_APPRENTICE = 1.6
export const HR_LAMB_STREAM_COST = 0.9
export const HR_SOFT = 0.55
export const HR_OPP_WEIGHT = 0.25
export const HR_AI_ROLLOUTS = 300
export const HR_AI_CANDIDATES = 8
const LEAST_WEIGHT = 0.05
const EASY_SLIP = 0.34

type Noise = Pick<PlainSource, "uniform">

/** What one seat may know, as copies. The computer never gets the game itself. */
export class HrView {
  n: number
  apprentice: boolean
  hand: HrCard[]
  myBets: number[]
  myBetCards: HrCard[]
  pos: number[]
  podium: number[]
  stream: boolean[]
  turbo: HrTurbo
  counts: number[]
  howl: boolean
  howlInPlay: number
  playTotal: number
  first: number
  played: number[][]
  discardCounts: number[]
  discardHowl: number
  opts: HrOption[]
  perPlayerBets: number

  constructor(
    g: HrGame,
    readonly me: number,
  ) {
    const { hand, bets, betCards } = g.players[me]
    this.n = g.n
    this.apprentice = g.apprentice
    this.hand = hand.map(card => [...card])
    this.myBets = bets
    this.myBetCards = betCards.map(card => [...card])
    this.pos = [...g.pos]
    this.podium = [...g.podium]
    this.stream = [...g.stream]
    this.turbo = { ...g.turbo }
    this.counts = [...g.counts]
    this.howl = g.howl
    this.howlInPlay = hrSum(g.play.map(([, card]) => card[1]))
    this.playTotal = g.play.length
    this.first = g.first
    this.played = g.players.map(({ played }) => [...played])
    this.discardCounts = [...g.discardCounts]
    this.discardHowl = g.discardHowl
    this.opts = g.legalOptions(hand)
    this.perPlayerBets = g.n === 2 ? 3 : 2
  }
}

const cardsOf = (cards: readonly HrCard[], a: number) => cards.filter(card => card[0] === a).length

/** The first item of the highest value. */
function best<T>(items: readonly T[], value: (item: T) => number): T {
  const values = items.map(value)
  return items[values.indexOf(Math.max(...values))]
}

export function hrUnseenPool(v: HrView): [cards: number[], howls: number] {
  const [totals, howls] = hrCardTotals(v.apprentice)
  const mine = [...v.hand, ...v.myBetCards]
  return [
    totals.map((all, a) => Math.max(0, all - cardsOf(mine, a) - v.counts[a] - v.discardCounts[a])),
    Math.max(0, howls - hrSum(mine.map(card => card[1])) - v.howlInPlay - v.discardHowl),
  ]
}

export const hrSigmoid = (x: number): number => (x > 30 ? 1 : x < -30 ? 0 : 1 / (1 + Math.exp(-x)))

export function hrPointsFromRank(r: number): number {
  if (r <= 2) return 5 - 2 * Math.max(0, r - 1)
  return r <= 3 ? 3 - (r - 2) : 2 * Math.max(0, 4 - r)
}

/** The points that one Bet card on each animal may expect, from the positions alone. */
export function hrExpectedPoints(
  pos: readonly number[],
  podium: readonly number[],
  stream: readonly boolean[],
  apprentice: boolean,
): number[] {
  const times = HR_ANIMALS.map(a => {
    if (podium.includes(a)) return -100 + 5 * podium.indexOf(a)
    if (apprentice) return (HR_FINISH - pos[a]) / HR_SPEED_APPRENTICE
    const streams = a === HR_LAMB ? stream.slice(pos[a] + 1).filter(Boolean).length : 0
    return (HR_FINISH - pos[a] + HR_LAMB_STREAM_COST * streams) / HR_SPEED[a]
  })
  return times.map((time, a) =>
    hrPointsFromRank(1 + hrSum(times.map((other, b) => (b === a ? 0 : hrSigmoid((time - other) / HR_SOFT))))),
  )
}

/** Assumes that players lay the animals they bet on. */
export function hrOpponentEstimate(v: HrView, points: readonly number[]): number {
  const estimates = v.played
    .filter((_, seat) => seat !== v.me)
    .map(played => hrSum(played.map((cards, a) => ((cards + 1) / (hrSum(played) + HR_NA)) * points[a])))
  return (v.perPlayerBets * hrSum(estimates)) / (v.n - 1)
}

export const hrValueOf = (v: HrView, points: readonly number[]): number =>
  hrSum(v.myBets.map(a => points[a])) - HR_OPP_WEIGHT * hrOpponentEstimate(v, points)

const valueAt = (v: HrView, pos: number[], podium: number[]) =>
  hrValueOf(v, hrExpectedPoints(pos, podium, v.stream, v.apprentice))

function tableAfter(v: HrView, [a, k, withHowl]: HrOption) {
  const counts = [...v.counts]
  counts[a] += k
  const total = v.playTotal + k
  return {
    counts,
    total,
    howl: v.howl || !!withHowl,
    triggered: total === HR_MAX_TOTAL || counts[a] === HR_MAX_SAME,
  }
}

export function hrProject(
  v: HrView,
  option: HrOption,
): [pos: number[], podium: number[], triggered: boolean] {
  const { counts, howl, triggered } = tableAfter(v, option)
  const [pos, podium] = [[...v.pos], [...v.podium]]
  runPhase(pos, podium, counts, howl, v.stream, v.apprentice, v.turbo)
  return [pos, podium, triggered]
}

export function hrHeuristicScores(v: HrView, rng: Noise): [score: number, option: HrOption][] {
  const base = valueAt(v, v.pos, v.podium)
  return v.opts
    .map((option): [number, HrOption] => {
      const [pos, podium, triggered] = hrProject(v, option)
      const after = valueAt(v, pos, podium)
      const shedding = v.myBets.includes(option[0]) ? 0 : 0.03 * option[1]
      return [(triggered ? after : base + 0.6 * (after - base)) + shedding + rng.uniform(0, 0.01), option]
    })
    .sort((a, b) => b[0] - a[0])
}

export function hrWeights(v: HrView): [wOther: number[], wMe: number[], howlP: number] {
  const [unseen, howls] = hrUnseenPool(v)
  const liking = (a: number) => 1 + 1.2 * v.myBets.filter(bet => bet === a).length
  return [
    unseen.map(cards => Math.max(LEAST_WEIGHT, cards)),
    unseen.map((cards, a) => Math.max(LEAST_WEIGHT, cards + cardsOf(v.hand, a)) * liking(a)),
    unseen[HR_WOLF] ? Math.min(0.5, howls / unseen[HR_WOLF]) : 0,
  ]
}

const twister = new HrPyRandom(0)

function average(rolls: number, seed: number, playout: (rng: HrPyRandom) => number[]): number[] {
  const sums = HR_ANIMALS.map(() => 0)
  for (let i = 0; i < rolls; i++) {
    const points = playout(twister.seed(seed + i))
    for (let a = 0; a < HR_NA; a++) sums[a] += points[a]
  }
  return sums.map(sum => sum / rolls)
}

export function hrRolloutPoints(v: HrView, option: HrOption, rolls: number, seed: number): number[] {
  const [wOther, wMe, howlP] = hrWeights(v)
  let { counts, total, howl, triggered } = tableAfter(v, option)
  let { pos, podium, first } = v
  let turn = (v.me + 1) % v.n
  if (triggered) {
    ;[pos, podium] = hrProject(v, option)
    if (raceEnded(podium, v.apprentice)) return pointsOf(podium, pos)
    counts = counts.map(() => 0)
    total = 0
    howl = false
    turn = first = (first + 1) % v.n
  }
  return average(rolls, seed, rng =>
    hrRollout(
      rng,
      v.n,
      [...pos],
      [...podium],
      [...counts],
      howl,
      total,
      first,
      turn,
      v.stream,
      wOther,
      wMe,
      v.me,
      howlP,
      v.apprentice,
      v.turbo,
    ),
  )
}

export function hrAiChoosePlay(
  v: HrView,
  rng: PlainSource,
  difficulty: Level,
  rollouts = HR_AI_ROLLOUTS,
): HrOption | null {
  if (!v.opts.length) return null
  const liked = hrHeuristicScores(v, rng).map(([, option]) => option)
  if (difficulty === "easy" && rng.random() < EASY_SLIP) return rng.choice(v.opts)
  if (difficulty !== "hard") return liked[0]
  const seed = rng.randrange(2 ** 30)
  return best(
    liked.slice(0, HR_AI_CANDIDATES),
    option => hrValueOf(v, hrRolloutPoints(v, option, rollouts, seed)) + rng.uniform(0, 0.005),
  )
}

export function hrAiSecondBet(
  v: HrView,
  rng: PlainSource,
  difficulty: Level,
  rollouts = HR_AI_ROLLOUTS,
): HrCard {
  const zeros = () => HR_ANIMALS.map(() => 0)
  const [weights] = hrWeights(v)
  const points =
    difficulty === "hard"
      ? average(3 * rollouts, rng.randrange(2 ** 30), chance =>
          hrRollout(
            chance,
            v.n,
            zeros(),
            [],
            zeros(),
            false,
            0,
            v.first,
            v.first,
            v.stream,
            weights,
            weights,
            -1,
            0.1,
            v.apprentice,
            v.turbo,
          ),
        )
      : hrExpectedPoints(zeros(), [], v.stream, v.apprentice)
  return best(
    v.hand,
    ([a, howl]) => points[a] + 0.12 * (cardsOf(v.hand, a) - 1) + rng.uniform(0, 0.02) - 0.15 * howl,
  )
}

export function hrAiApprenticePick(v: HrView, remaining: readonly number[], rng: Noise): number {
  if (remaining.length === 1) return remaining[0]
  return best(remaining, first => {
    const [pos, podium] = [[...v.pos], [...v.podium]]
    for (const a of [first, ...remaining.filter(other => other !== first)])
      hrApprenticeMove(a, v.counts, pos, podium, v.stream, v.turbo)
    return valueAt(v, pos, podium) + rng.uniform(0, 0.01)
  })
}

/** What a Racing Phase would do now, with those cards added to the table. */
export function hrProjectedEvents(g: HrGame, extra: readonly HrCard[] | null = null): HrEvent[] {
  const cards = extra ?? []
  const counts = g.counts.map((count, a) => count + cardsOf(cards, a))
  const howl = g.howl || cards.some(card => card[1])
  return runPhase([...g.pos], [...g.podium], counts, howl, g.stream, g.apprentice, g.turbo)
}

export type HrArrows = Record<number, [start: number, end: number, place: number]>

export function hrProjectionMoves(g: HrGame, extra: readonly HrCard[] | null = null): HrArrows {
  const moves: HrArrows = {}
  for (const [a, tiles, start, end, , rank] of hrProjectedEvents(g, extra))
    if (tiles && end !== start) moves[a] = [moves[a]?.[0] ?? start, end, rank]
  return moves
}
