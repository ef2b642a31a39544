import { FACES, LV_MAX_SEATS, LV_SLOT_INDEX, type LvSource } from "./box.ts"
import { LV_NEUTRAL, type LvCounts, type LvKey } from "./casino.ts"
import type { LvTie } from "./defaults.ts"

/** Where the white dice stand in a list of counts, after the seats. */
const WHITE = LV_MAX_SEATS
const MOST_PLACEMENTS = 200
const DIE_PRICE = 3

export type LvHand = [normal: number, big: number, bouncers: number, white: number]

/** The rest of a round in plain numbers. */
export interface LvSimulation {
  /** By casino and owner. */
  counts: number[][]
  /** By casino, highest first. */
  notes: number[][]
  hands: LvHand[]
  rule: LvTie
  /** The values that the slot machine still takes. */
  slotTakes: number[]
}

/** How much a key counts. On the slot machine equal numbers of dice are decided by their sum. */
export const lvFirstKey = (key: LvKey): number => (typeof key === "number" ? key : slotCount(key[0], key[1]))

const slotCount = (dice: number, sum: number): number => 100 * dice + sum

export function lvCountsOf(keys: LvCounts): number[] {
  const counts = Array<number>(WHITE + 1).fill(0)
  for (const [owner, key] of keys) counts[owner === LV_NEUTRAL ? WHITE : owner] = lvFirstKey(key)
  return counts
}

export function lvWith(counts: readonly number[], p: number, own: number, white: number): number[] {
  const more = counts.slice()
  more[p] += own
  more[WHITE] += white
  return more
}

/** One seat's note of the share-out. It builds no lists: a decision asks it some hundred thousand times. */
export function noteFor(counts: readonly number[], notes: readonly number[], rule: LvTie, p: number): number {
  const mine = counts[p]
  if (!mine) return 0
  let place = 0
  for (let owner = 0; owner <= WHITE; owner++) {
    const count = counts[owner]
    if (owner === p || count < mine) continue
    if (count === mine) return 0
    if (rule === "places" || counts.indexOf(count) === counts.lastIndexOf(count)) place++
  }
  return place < notes.length ? notes[place] : 0
}

/** Throws out the rival's die whose loss serves the seat best, and gives its owner. */
function bounce(counts: number[], notes: readonly number[], rule: LvTie, p: number): number {
  let best = -1
  let most = -1
  for (let owner = 0; owner <= WHITE; owner++) {
    if (owner === p || !counts[owner]) continue
    counts[owner]--
    const worth = noteFor(counts, notes, rule, p) + counts[owner] / 100
    counts[owner]++
    if (worth > most) [best, most] = [owner, worth]
  }
  if (best >= 0) counts[best]--
  return best
}

/** A seat rolls, and places what gains it most at once. */
function simulateTurn(simulation: LvSimulation, p: number, rng: LvSource): void {
  const { counts, notes, hands, rule, slotTakes } = simulation
  const hand = hands[p]
  const roll = FACES.map((): LvHand => [0, 0, 0, 0])
  for (let kind = 0; kind < hand.length; kind++)
    for (let left = hand[kind]; left > 0; left--) roll[rng.randint(1, 6) - 1][kind]++
  let best = { gain: Number.NEGATIVE_INFINITY, idx: 0, face: 0, after: counts[0], bounced: -1 }
  const consider = (idx: number, face: number, after: number[], dice: number, bounced: number) => {
    const gain =
      noteFor(after, notes[idx], rule, p) - noteFor(counts[idx], notes[idx], rule, p) - DIE_PRICE * dice
    if (gain > best.gain) best = { gain, idx, face, after, bounced }
  }
  for (const face of FACES) {
    const [normal, big, bouncers, white] = roll[face - 1]
    const dice = normal + big + bouncers + white
    if (!dice) continue
    const own = normal + 2 * big
    const after = lvWith(counts[face - 1], p, own, white)
    consider(face - 1, face, after, dice, bouncers ? bounce(after, notes[face - 1], rule, p) : -1)
    if (slotTakes.includes(face)) {
      const each = slotCount(1, face)
      consider(LV_SLOT_INDEX, face, lvWith(counts[LV_SLOT_INDEX], p, own * each, white * each), dice, -1)
    }
  }
  const { idx, face, after, bounced } = best
  counts[idx] = after
  if (idx === LV_SLOT_INDEX) simulation.slotTakes = slotTakes.filter(value => value !== face)
  for (let kind = 0; kind < hand.length; kind++) hand[kind] -= roll[face - 1][kind]
  if (hands[bounced]) hands[bounced][0]++
}

/** Plays the round out after that seat's turn. Changes the simulation. */
export function playOut(simulation: LvSimulation, p: number, rng: LvSource): void {
  const { hands } = simulation
  for (let seat = p, placed = 0, idle = 0; idle < hands.length && placed < MOST_PLACEMENTS; ) {
    seat = (seat + 1) % hands.length
    if (!hands[seat].some(Boolean)) idle++
    else {
      simulateTurn(simulation, seat, rng)
      placed++
      idle = 0
    }
  }
}
