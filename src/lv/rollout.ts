import { LV_MAX_SEATS, type LvSource } from "./box.ts"
import { LV_NEUTRAL, type LvCounts, type LvKey } from "./casino.ts"

/** Where the white dice stand in a list of counts, after the seats. */
const WHITE = LV_MAX_SEATS
const MOST_PLACEMENTS = 200
const DIE_PRICE = 3

/** The rest of a round in plain numbers. */
interface LvSimulation {
  /** By casino and owner. */
  counts: number[][]
  /** By casino, highest first. */
  notes: number[][]
  hands: [own: number, white: number][]
  rule: string
}

export const lvFirstKey = (key: LvKey): number => (typeof key === "number" ? key : key[0])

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
  const gains = groups.map(
    ({ idx, own, white }) =>
      noteFor(lvWith(counts[idx], p, own, white), notes[idx], rule, p) -
      noteFor(counts[idx], notes[idx], rule, p) -
      DIE_PRICE * (own + white),
  )
  const best = groups[gains.indexOf(Math.max(...gains))]
  counts[best.idx] = lvWith(counts[best.idx], p, best.own, best.white)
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
