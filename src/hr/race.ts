/** How the animals move and rank. Plain lists, changed in place, so that playouts run the very same rules. */

import { sum } from "../kit/lists.ts"

export const [HR_HARE, HR_TORTOISE, HR_WOLF, HR_FOX, HR_LAMB] = [0, 1, 2, 3, 4]
export const HR_KEYS = ["hare", "tortoise", "wolf", "fox", "lamb"]
export const HR_NA = 5
export const HR_ANIMALS: readonly number[] = [HR_HARE, HR_TORTOISE, HR_WOLF, HR_FOX, HR_LAMB]

export const HR_TRACK_TILES = 11
export const HR_START = 0
export const HR_FINISH = HR_TRACK_TILES + 1
export const HR_ON_PODIUM = 99
export const HR_PODIUM_POINTS = [5, 3, 2]
export const HR_MAX_TOTAL = 8
export const HR_MAX_SAME = 4
export const HR_TURBO_BONUS = 2

type Note = "" | "nap" | "howl" | "stream" | "turbo"
export type HrEvent = [animal: number, tiles: number, start: number, end: number, note: Note, rank: number]
/** By tile: the animal whose token lies there. */
export type HrTurbo = Record<number, number>

export const hrSum = sum

export const hrAnimalPoints = (rank: number): number =>
  rank >= 1 && rank <= 3 ? HR_PODIUM_POINTS[rank - 1] : 0

export function hrOthersLead(pos: readonly number[], a: number): number {
  let lead = -1
  for (let b = 0; b < HR_NA; b++) if (b !== a && pos[b] !== HR_ON_PODIUM && pos[b] > lead) lead = pos[b]
  return lead
}

/** Tiles by animal and by its cards on the table. */
const TILES = [
  [0, 2, 2, 2, 2],
  [1, 1, 1, 1, 2],
  [0, 1, 1, 2, 3],
  [0, 1, 2, 3, 4],
  [0, 2, 3, 4, 5],
]

export function hrNormalSteps(
  a: number,
  counts: readonly number[],
  howl: boolean,
  pos: readonly number[],
): [tiles: number, note: Note] {
  if (howl && a !== HR_WOLF) return [0, "howl"]
  if (a === HR_HARE && counts[a] === HR_MAX_SAME && pos[a] > HR_START && pos[a] >= hrOthersLead(pos, a))
    return [0, "nap"]
  return [TILES[a][counts[a]], ""]
}

export function hrAdvance(
  a: number,
  tiles: number,
  pos: number[],
  podium: number[],
  stream: readonly boolean[],
  stopAtStream: boolean,
): [start: number, end: number, finished: boolean, stopped: boolean] {
  const start = pos[a]
  const goal = Math.min(start + tiles, HR_FINISH)
  let end = start
  let stopped = false
  while (end < goal && !stopped) stopped = ++end < HR_FINISH && stopAtStream && stream[end]
  const finished = end === HR_FINISH
  pos[a] = finished ? HR_ON_PODIUM : end
  if (finished) podium.push(a)
  return [start, end, finished, stopped]
}

export function hrResolveNormal(
  pos: number[],
  podium: number[],
  counts: readonly number[],
  howl: boolean,
  stream: readonly boolean[],
): HrEvent[] {
  const events: HrEvent[] = []
  for (let a = 0; a < HR_NA && podium.length < HR_PODIUM_POINTS.length; a++) {
    if (pos[a] === HR_ON_PODIUM) continue
    // read by index: this is the playouts' innermost loop
    const steps = hrNormalSteps(a, counts, howl, pos)
    if (steps[0]) {
      const move = hrAdvance(a, steps[0], pos, podium, stream, a === HR_LAMB)
      events.push([a, steps[0], move[0], move[1], move[3] ? "stream" : "", move[2] ? podium.length : 0])
    } else if (steps[1]) events.push([a, 0, pos[a], pos[a], steps[1], 0])
  }
  return events
}

export const hrApprenticeMovers = (counts: readonly number[], pos: readonly number[]): number[] =>
  HR_ANIMALS.filter(a => counts[a] > 0 && pos[a] !== HR_ON_PODIUM)

export function hrApprenticeMove(
  a: number,
  counts: readonly number[],
  pos: number[],
  podium: number[],
  stream: readonly boolean[],
  turbo: HrTurbo,
): HrEvent[] {
  if (!counts[a] || pos[a] === HR_ON_PODIUM) return []
  const move = (tiles: number, note: Note): HrEvent => {
    const moved = hrAdvance(a, tiles, pos, podium, stream, false)
    return [a, tiles, moved[0], moved[1], note, moved[2] ? podium.length : 0]
  }
  const first = move(counts[a], "")
  return turbo[first[3]] === a ? [first, move(HR_TURBO_BONUS, "turbo")] : [first]
}

/** By animal: its place 1 to 3, or 0. Places that the podium leaves free go by position, and may be shared. */
export const hrRankTable = (podium: readonly number[], pos: readonly number[]): number[] =>
  HR_ANIMALS.map(a => {
    const rank = podium.indexOf(a) + 1 || pos.filter(tile => tile > pos[a]).length + 1
    return rank <= HR_PODIUM_POINTS.length ? rank : 0
  })
