import {
  HR_MAX_SAME,
  HR_MAX_TOTAL,
  HR_NA,
  HR_PODIUM_POINTS,
  HR_WOLF,
  type HrEvent,
  type HrTurbo,
  hrAnimalPoints,
  hrApprenticeMove,
  hrRankTable,
  hrResolveNormal,
} from "./race.ts"

/** The chances that a playout's turn lays 1, 2, 3 or 4 cards. */
export const HR_K_WEIGHTS = [0.45, 0.3, 0.17, 0.08]
const MOST_TURNS = 300

/** A whole Racing Phase under either rules; apprentices move in the animals' order. */
export function runPhase(
  pos: number[],
  podium: number[],
  counts: readonly number[],
  howl: boolean,
  stream: readonly boolean[],
  apprentice: boolean,
  turbo: HrTurbo,
): HrEvent[] {
  if (!apprentice) return hrResolveNormal(pos, podium, counts, howl, stream)
  const events: HrEvent[] = []
  for (let a = 0; a < HR_NA; a++)
    for (const event of hrApprenticeMove(a, counts, pos, podium, stream, turbo)) events.push(event)
  return events
}

export const raceEnded = (podium: readonly number[], apprentice: boolean): boolean =>
  podium.length >= (apprentice ? 1 : HR_PODIUM_POINTS.length)

export const pointsOf = (podium: readonly number[], pos: readonly number[]): number[] =>
  hrRankTable(podium, pos).map(hrAnimalPoints)

function drawAnimal(r: number, weights: readonly number[], counts: readonly number[]): number {
  let all = 0
  for (let a = 0; a < HR_NA; a++) if (counts[a] < HR_MAX_SAME) all += weights[a]
  let sum = 0
  let drawn = 0
  for (let a = 0; a < HR_NA && sum <= r * all; a++)
    if (counts[a] < HR_MAX_SAME) {
      sum += weights[a]
      drawn = a
    }
  return drawn
}

function drawCount(r: number): number {
  let k = 1
  for (let sum = HR_K_WEIGHTS[0]; k < HR_MAX_SAME && r >= sum; k++) sum += HR_K_WEIGHTS[k]
  return k
}

/** Plays the game to its end by chance, without hands, and gives the animals' points. Changes its lists. */
export function hrRollout(
  rng: { random(): number },
  n: number,
  pos: number[],
  podium: number[],
  counts: number[],
  howl: boolean,
  total: number,
  first: number,
  turn: number,
  stream: readonly boolean[],
  wOther: readonly number[],
  wMe: readonly number[],
  me: number,
  howlP: number,
  apprentice: boolean,
  turbo: HrTurbo,
  cap = MOST_TURNS,
): number[] {
  for (let turns = 0; turns <= cap; turns++) {
    const a = drawAnimal(rng.random(), turn === me ? wMe : wOther, counts)
    const k = Math.min(drawCount(rng.random()), HR_MAX_SAME - counts[a], HR_MAX_TOTAL - total)
    counts[a] += k
    total += k
    if (!apprentice && a === HR_WOLF && !howl) howl = rng.random() < howlP * k
    if (total < HR_MAX_TOTAL && counts[a] < HR_MAX_SAME) {
      turn = (turn + 1) % n
      continue
    }
    runPhase(pos, podium, counts, howl, stream, apprentice, turbo)
    if (raceEnded(podium, apprentice)) break
    for (let b = 0; b < HR_NA; b++) counts[b] = 0
    total = 0
    howl = false
    turn = first = (first + 1) % n
  }
  return pointsOf(podium, pos)
}
