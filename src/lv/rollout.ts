import { LV_MAX_SEATS, type LvSource } from "./box.ts"
import { LV_NEUTRAL, type LvCounts } from "./casino.ts"

/** Where the white dice stand in a list of counts, after the seats. */
const WHITE = LV_MAX_SEATS
const MOST_PLACEMENTS = 200
const DIE_PRICE = 3

/** The rest of a round in plain numbers. */
export interface LvSimulation {
  /** By casino and owner. */
  counts: number[][]
  /** By casino, highest first. */
  notes: number[][]
  hands: [own: number, white: number][]
  rule: string
}

export function lvCountsOf(keys: LvCounts): number[] {
  const counts = Array<number>(WHITE + 1).fill(0)
  for (const [owner, key] of keys)
    counts[owner === LV_NEUTRAL ? WHITE : owner] = typeof key === "number" ? key : key[0]
  return counts
}

/** One seat's note of the share-out. It builds no lists: a decision asks it some hundred thousand times. */
export function noteFor(
  counts: readonly number[],
  notes: readonly number[],
  rule: string,
  p: number,
): number {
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

/** A seat rolls, and places what gains it most at once. */
function simulateTurn({ counts, notes, hands, rule }: LvSimulation, p: number, rng: LvSource): void {
  const hand = hands[p]
  const groups: { idx: number; own: number; white: number }[] = []
  for (let i = 0; i < hand[0] + hand[1]; i++) {
    const idx = rng.randint(1, 6) - 1
    let group = groups.find(one => one.idx === idx)
    if (!group) groups.push((group = { idx, own: 0, white: 0 }))
    if (i < hand[0]) group.own++
    else group.white++
  }
  const add = ({ idx, own, white }: (typeof groups)[number], times: number) => {
    counts[idx][p] += own * times
    counts[idx][WHITE] += white * times
    return noteFor(counts[idx], notes[idx], rule, p)
  }
  const gains = groups.map(group => add(group, 1) - add(group, -1) - DIE_PRICE * (group.own + group.white))
  const best = groups[gains.indexOf(Math.max(...gains))]
  add(best, 1)
  hand[0] -= best.own
  hand[1] -= best.white
}

/** Plays the round out after that seat's turn, and gives what the seat would be paid. Changes the simulation. */
export function playOut(simulation: LvSimulation, p: number, rng: LvSource): number {
  const { counts, notes, hands, rule } = simulation
  for (let seat = p, placed = 0, idle = 0; idle < hands.length && placed < MOST_PLACEMENTS; ) {
    seat = (seat + 1) % hands.length
    if (hands[seat][0] + hands[seat][1] === 0) idle++
    else {
      simulateTurn(simulation, seat, rng)
      placed++
      idle = 0
    }
  }
  return counts.reduce((sum, here, idx) => sum + noteFor(here, notes[idx], rule, p), 0)
}
