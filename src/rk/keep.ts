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

/**
 * How much must change until a full rack rises and has a run of that length, when only these cards can come: its own
 * are among them, lowest first. One that has yet to leave another slot counts twice.
 */
export function rkMissing(rack: Rack, cards: readonly number[], run: number): number {
  /** The least change so far: by the run that was begun (the last stands for a whole one), then by the last card. */
  let least: number[][] = []
  for (const [slot, held] of rack.entries())
    least = range(0, run).map(joined => {
      const [shorter, same] = [least[joined - 1], least[joined]]
      const free = joined === 0 || joined === run - 1
      let lower = slot || joined ? Infinity : 0
      return cards.map((card, i) => {
        const next = shorter && cards[i - 1] === card - 1 ? shorter[i - 1] : Infinity
        const before = free ? Math.min(lower, next) : next
        if (same) lower = Math.min(lower, same[i])
        return before + (card === held ? 0 : rack.includes(card) ? 2 : 1)
      })
    })
  return Math.min(...least[run - 1])
}
