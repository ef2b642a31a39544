import { roundHalfEven } from "../kit/numbers.ts"

export const RK_RACK_SIZE = 10

/** Ten slots from the low end. Only Blitz has empty ones. */
export type Rack = (number | null)[]

/** A rack's measure: its longest rising row, its longest run, and the cards in order from the front. */
export type RackKey = readonly [number, number, number]

/** The cards that rise from the first slot on. */
export function rkCountingRun(rack: Rack): number {
  const broken = rack.findIndex((card, slot) => card === null || card <= (rack[slot - 1] ?? 0))
  return broken < 0 ? rack.length : broken
}

/** The most neighbours that go up by exactly one. */
export function rkLongestRun(rack: Rack): number {
  let [longest, run] = [0, 0]
  for (const [slot, card] of rack.entries()) {
    run = card === null ? 0 : rack[slot - 1] === card - 1 ? run + 1 : 1
    longest = Math.max(longest, run)
  }
  return longest
}

export const rkIsFullyAscending = (rack: Rack): boolean => rkCountingRun(rack) === RK_RACK_SIZE

/** The slots of a longest rising row, which may skip slots; of equal ones, the earliest. */
export function rkLisIndices(rack: Rack): number[] {
  const lengths = rack.map(card => Number(card !== null))
  const before = rack.map(() => -1)
  for (let slot = 0; slot < rack.length; slot++)
    for (let i = 0; i < slot; i++)
      if (lengths[slot] && lengths[i] >= lengths[slot] && rack[i]! < rack[slot]!) {
        lengths[slot] = lengths[i] + 1
        before[slot] = i
      }
  const row: number[] = []
  for (let slot = lengths.indexOf(Math.max(1, ...lengths)); slot >= 0; slot = before[slot]) row.unshift(slot)
  return row
}

export const rkLis = (rack: Rack): number => rkLisIndices(rack).length

export const rkKey = (rack: Rack): RackKey => [rkLis(rack), rkLongestRun(rack), rkCountingRun(rack)]

export const rkKeyCmp = (a: RackKey, b: RackKey): number =>
  Math.sign(a[0] - b[0] || a[1] - b[1] || a[2] - b[2])

/** Where the card does most good; of equal slots, the lowest. */
export function rkBestSlotForCard(
  rack: Rack,
  card: number,
  measure: (rack: Rack) => RackKey = rkKey,
): [slot: number, key: RackKey] {
  let best: [number, RackKey] = [0, [-Infinity, -1, -1]]
  for (const slot of rack.keys()) {
    const key = measure(rack.with(slot, card))
    if (rkKeyCmp(key, best[1]) > 0) best = [slot, key]
  }
  return best
}

export const emptySlots = (rack: Rack): number[] => [...rack.keys()].filter(slot => rack[slot] === null)

export const rkRound = roundHalfEven
