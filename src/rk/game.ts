import { rkMissing } from "./keep.ts"
import {
  emptySlots,
  type Rack,
  type RackKey,
  RK_RACK_SIZE,
  rkBestSlotForCard,
  rkCountingRun,
  rkKeyCmp,
  rkLisIndices,
  rkLongestRun,
  rkRound,
} from "./rack.ts"
import { type RkMove, RkTable } from "./table.ts"

/** After so many discards in a row a computer keeps the next card. */
export const RK_STUCK_LIMIT = 5

type Anchor = [slot: number, card: number]

/** Chooses a slot for a card, or none. */
type Finder = (card: number) => number | null

/** A game of Rack-O with its computer player, which leaves nothing to chance. */
export class RkGame extends RkTable {
  /** The first two neighbours among these slots between which no rising cards could ever stand. */
  private deadGap(rack: Rack, slots: readonly number[]): [Anchor, Anchor] | null {
    const anchors: Anchor[] = [
      [-1, 0],
      ...slots.map((slot): Anchor => [slot, rack[slot]!]),
      [RK_RACK_SIZE, this.deckMax + 1],
    ]
    const at = anchors.findIndex(
      ([slot, card], i) => i > 0 && card - anchors[i - 1][1] < slot - anchors[i - 1][0],
    )
    return at < 0 ? null : [anchors[at - 1], anchors[at]]
  }

  /** The kept card that stands in the way of ever finishing. */
  findDeadGapBoundary(rack: Rack): number | null {
    const slots = this.deadGap(rack, rkLisIndices(rack))?.map(([slot]) => slot)
    return slots?.find(slot => slot >= 0 && slot < RK_RACK_SIZE) ?? null
  }

  /** Where the card would sit if the deck were spread evenly over the rack. */
  idealSlot(card: number): number {
    return rkRound(((card - 1) * (RK_RACK_SIZE - 1)) / (this.deckMax - 1))
  }

  placementIsClean(rack: Rack): boolean {
    const filled = [...rack.keys()].filter(slot => rack[slot] !== null)
    return !this.deadGap(rack, filled)
  }

  private nearestIdeal(slots: number[], card: number): number | null {
    const ideal = this.idealSlot(card)
    return slots.sort((a, b) => Math.abs(a - ideal) - Math.abs(b - ideal))[0] ?? null
  }

  bestFillSlot(rack: Rack, card: number): number | null {
    const clean = emptySlots(rack).filter(slot => this.placementIsClean(rack.with(slot, card)))
    return this.nearestIdeal(clean, card)
  }

  fallbackFillSlot(rack: Rack, card: number): number | null {
    return this.nearestIdeal(emptySlots(rack), card)
  }

  aiFillTurn(): RkMove {
    const rack = this.racks[this.current]
    return this.play(
      card => this.bestFillSlot(rack, card),
      card => this.fallbackFillSlot(rack, card),
    )
  }

  /** Plays the mover's action. Going out and ending the turn are left to the caller. */
  aiTakeTurn(): RkMove {
    if (!this.rackIsFull(this.current)) return this.aiFillTurn()
    const rack = this.racks[this.current]
    const coming = new Set([...rack, ...this.loose, ...this.discardPile] as number[])
    const cards = [...coming].sort((a, b) => a - b)
    const measure = (one: Rack): RackKey => [
      -rkMissing(one, cards, this.runNeeded),
      rkLongestRun(one),
      rkCountingRun(one),
    ]
    return this.play(
      card => {
        const [slot, key] = rkBestSlotForCard(rack, card, measure)
        return rkKeyCmp(key, measure(rack)) > 0 ? slot : null
      },
      card => this.findDeadGapBoundary(rack) ?? rkBestSlotForCard(rack, card, measure)[0],
    )
  }

  private play(good: Finder, forced: Finder): RkMove {
    const seat = this.current
    const top = this.discardPile.at(-1)
    const source = top !== undefined && good(top) !== null ? "discard" : "draw"
    const card = source === "discard" ? this.drawFromDiscardPile() : this.drawFromDrawPile()
    if (card === null) {
      this.actedThisTurn = true
      return { source, card, action: "none" }
    }
    const slot = good(card) ?? (this.stuck[seat] >= RK_STUCK_LIMIT ? forced(card) : null)
    if (slot === null) {
      this.discardDrawn()
      this.stuck[seat]++
      return { source, card, action: "discard" }
    }
    this.stuck[seat] = 0
    return { source, card, action: this.swapIntoSlot(slot) === null ? "place" : "swap", slot }
  }
}
