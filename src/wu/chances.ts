import { below, luck } from "../kit/random.ts"
import { WU_CM, WU_KEYS } from "./pieces.ts"
import type { WuRecord } from "./record.ts"

export const WU_RNG = { int: (n: number): number => below(n, luck) }

const LENGTHS = WU_KEYS.map(key => WU_CM[key])
const MOST_PUSHES = 600

/** One way the digging might go on, without tokens. */
class Sample {
  private readonly dug: number[]
  private readonly box: number[]
  turn: number

  constructor(private readonly game: WuRecord) {
    this.dug = [...game.dug]
    this.box = WU_KEYS.map(key => game.supply[key])
    this.turn = game.turn
  }

  /** Plays a turn and tells how deep its worm is then: 0 for a lost push, null when the box is empty. */
  push(): number | null {
    const seat = this.turn
    this.turn = (seat + 1) % this.game.n
    let colour = WU_RNG.int(6)
    if (!this.box[colour]) {
      colour = this.box.length - 1
      while (colour >= 0 && !this.box[colour]) colour--
      if (colour < 0) return null
      if (this.game.substitute !== "any") return 0
    }
    this.box[colour]--
    return (this.dug[seat] += LENGTHS[colour])
  }
}

function firstsAt(game: WuRecord, target: number): number[] {
  const sample = new Sample(game)
  const hits: number[] = []
  for (let pushes = 0; pushes < MOST_PUSHES; pushes++) {
    const worm = sample.turn
    const depth = sample.push()
    if (depth === null) break
    if (depth && depth >= target && !hits.includes(worm)) hits.push(worm)
    if (hits.length && (!game.tie_round || sample.turn === game.first_seat)) break
  }
  return hits
}

/** How often each worm is among the first at the target, of the samples in which any gets there. */
export function sampleChances(game: WuRecord, target: number, samples: number): number[] {
  const scores = game.dug.map(() => 0)
  let played = 0
  for (let i = 0; i < samples; i++) {
    const hits = firstsAt(game, target)
    if (hits.length) played++
    for (const worm of hits) scores[worm]++
  }
  return scores.map(score => score / (played || 1))
}

function goneBefore(game: WuRecord, seat: number, target: number): boolean {
  const sample = new Sample(game)
  do {
    const depth = sample.push()
    if (depth === null) return false
    if (depth && depth >= target) return true
  } while (sample.turn !== seat % game.n)
  return false
}

/** How often some worm gets to the target before the seat's next turn. */
export function sampleRisk(game: WuRecord, seat: number, target: number, samples: number): number {
  let gone = 0
  for (let i = 0; i < samples; i++) if (goneBefore(game, seat, target)) gone++
  return gone / samples
}
