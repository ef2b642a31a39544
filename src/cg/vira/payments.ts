import { clamp } from "../../kit/numbers.ts"
import type { Suit } from "../cards.ts"
import { type ViraContract, viraClass, viraSticks } from "./contracts.ts"

export const VIRA_STICKS_PER_BET = 8

type Bets = readonly [hem: number, bet: number, kodilj: number]
type Columns = readonly [plain: Bets, afterRebuy: Bets]

// biome-ignore format: a table
export const VIRA_BETAR_DEFAULT: Columns = [[1, 1, 2], [0, 3, 5]]

/** The contracts that pay otherwise, by number. */
// biome-ignore format: a table
export const VIRA_BETAR: Record<number, Columns> = {
  4: [[1, 2, 4], [0, 6, 10]],
  6: [[1, 2, 4], [0, 3, 5]],
  11: [[1, 2, 4], [0, 6, 10]],
  12: [[2, 1, 2], [1, 3, 5]],
  16: [[2, 2, 4], [1, 6, 10]],
  22: [[3, 3, 6], [1, 9, 15]],
}

export interface ViraResult {
  declarer: number
  /** The contract's number. */
  game: number
  outcome: "hem" | "bet" | "kod"
  tricks: number
  need: number
  /** Bets to the declarer from the pulla; negative when he pays into it. */
  betar: number
  /** Sticks to the declarer from each defender; negative when he pays them. */
  sticks_each: number
  folded: boolean
  rebought: boolean
  misery: boolean
}

/** What of a finished deal decides its payment. */
interface Played {
  high: Suit
  bid_suit: number
  trump: Suit | null
  trump_first: Suit | null
  folded: boolean
  rebought: boolean
  misery: boolean
}

export function settlement(deal: Played, row: ViraContract, declarer: number, tricks: number): ViraResult {
  const { folded, rebought, misery } = deal
  const solo = row.kind.startsWith("solo")
  const need = misery ? 0 : row.need
  const off = folded ? (solo ? 2 : 1) : misery ? tricks : need - tricks
  const column = clamp(off, 0, 2)
  const sign = column === 0 ? 1 : -1

  const classFirst = viraClass(deal.trump_first, deal.high)
  const classAfter = viraClass(deal.trump, deal.high)
  const classLaid = solo || row.kind === "gask" || row.kind === "vira" ? deal.bid_suit : classFirst
  const rebuyCharge = rebought ? viraSticks(row, classFirst) : 0
  return {
    declarer,
    game: row.nr,
    outcome: (["hem", "bet", "kod"] as const)[column],
    tricks,
    need,
    betar: sign * (VIRA_BETAR[row.nr] ?? VIRA_BETAR_DEFAULT)[Number(rebought)][column],
    // no sticks are 0, never -0
    sticks_each: sign * viraSticks(row, folded ? classLaid : classAfter) - rebuyCharge || 0,
    folded,
    rebought,
    misery,
  }
}

/** What the deal brings the declarer, in sticks. */
export const declarerGain = ({ betar, sticks_each }: ViraResult): number =>
  VIRA_STICKS_PER_BET * betar + 2 * sticks_each
