import { range } from "../kit/lists.ts"
import { type Rack, RK_RACK_SIZE } from "./rack.ts"

/**
 * The most cards of a full rack that can stay until it is in order: they rise, and there are cards enough for the
 * slots before, between and after them.
 */
export function rkStaying(rack: Rack, deckMax: number): number {
  /** At i, the least end of such a row of i + 1 cards. A card is measured against the lowest that fits its slot. */
  const ends: number[] = []
  for (const [slot, card] of rack.entries()) {
    const above = card! - slot - 1
    if (above < 0 || above > deckMax - RK_RACK_SIZE) continue
    const at = ends.findIndex(end => end > above)
    ends[at < 0 ? ends.length : at] = above
  }
  return ends.length
}

/** How many cards would let one more stay. */
export function rkHelpers(rack: Rack, deckMax: number): number {
  const staying = rkStaying(rack, deckMax)
  const helps = (card: number) =>
    !rack.includes(card) && rack.some((_, slot) => rkStaying(rack.with(slot, card), deckMax) > staying)
  return range(1, deckMax + 1).filter(helps).length
}
