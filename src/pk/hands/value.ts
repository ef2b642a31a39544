import { maxOf, minOf } from "../../kit/tuples.ts"
import type { PkCard } from "../card.ts"
import {
  bestAtmost,
  bestExact,
  type Cards,
  evaluate,
  evaluateCanadian,
  evaluateShort,
  type HighValue,
} from "./high.ts"
import { badugiValue, low8Mixed, low8Of, lowValueNeg, type RankedValue } from "./low.ts"
import { evaluateWild } from "./wild.ts"

/** Which cards make a hand, and how hands are ranked. */
export type Rule =
  | "any"
  | "exact2"
  | "atmost2"
  | "2or5"
  | "canadian"
  | "buffalo"
  | "short"
  | "short_exact2"
  | "low_a5"
  | "low_a6"
  | "low_27"
  | "low_ml"
  | "badugi"

/** Under every rule bigger is better. */
export type HandValue = HighValue | RankedValue

export type Wild = ReadonlySet<PkCard> | null

/**
 * The value that decides the main pot. While cards are to come, as many own cards may play as in the end. With `ls`,
 * straights and flushes count against a low.
 */
export function handValue(
  rule: Rule,
  hole: Cards,
  up: Cards,
  board: Cards,
  wild: Wild,
  ls: boolean,
): HandValue {
  const own = up.length ? hole.concat(up) : hole
  const shared = Math.min(board.length, 3)
  switch (rule) {
    case "any":
      return wild?.size ? evaluateWild(own.concat(board), wild) : evaluate(own.concat(board))
    case "exact2":
      return bestExact(own, board, 2, shared)
    case "atmost2":
      return shared < 3 ? bestExact(own, board, 2, shared) : bestAtmost(own, board)
    case "2or5":
      return own.length < 5 ? bestExact(own, board) : maxOf([bestExact(own, board), evaluate(own)])
    case "buffalo":
      if (own.length < 6 || hole.length < 4) return evaluate(own)
      return maxOf(hole.map(out => evaluate(own.filter(card => card !== out).concat(board))))
    case "canadian":
      return evaluateCanadian(own)
    case "short":
      return evaluateShort(own.concat(board))
    case "short_exact2":
      return bestExact(own, board, 2, shared, evaluateShort)
    case "badugi":
      return badugiValue(own)
    case "low_a5":
      return lowValueNeg(own.concat(board), ls ? "a6" : "a5")
    case "low_a6":
      return lowValueNeg(own.concat(board), "a6")
    case "low_27":
      return lowValueNeg(own.concat(board), "27")
    case "low_ml":
      return lowValueNeg(own.concat(board), "ml")
    default:
      return evaluate(own.concat(board))
  }
}

/** The eight-or-better low of a high-low game; smaller is better. */
export function lowValue(rule: Rule, hole: Cards, up: Cards, board: Cards, ls: boolean): number[] | null {
  const own = hole.concat(up)
  if (rule === "exact2") return low8Mixed(own, board, 2, 2, ls)
  if (rule === "atmost2") return low8Mixed(own, board, 0, 2, ls)
  if (rule !== "2or5") return low8Of(own.concat(board), ls)
  const lows = [low8Mixed(own, board, 2, 2, ls), low8Of(own, ls)].filter(low => low !== null)
  return lows.length ? minOf(lows) : null
}

/** The category; Canadian stud keeps 15 and 18 for its four-card hands. */
export const handClass = ([category]: HandValue, canadian = false): number =>
  canadian && category % 10 === 0 ? category / 10 : category

/** Orders classes from worst to best: 15 and 18 stand between one pair and two. */
export const classOrder = (handClass: number): number => (handClass > 9 ? handClass / 10 : handClass)
