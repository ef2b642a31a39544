/** The calculator's arithmetic. Every result is exact. */
import { digitsOf, type Numeral, SAYABLE_DIGITS } from "../digits.ts"
import type { Op } from "../lang/language.ts"

/** A plain number while that is exact, a BigInt above. */
export type Whole = number | bigint

export interface Sum {
  nums: readonly Numeral[]
  ops: readonly Op[]
}

/** Older replays hold two terms only. */
export type AnySum = Sum | { a: Numeral; op: Op; b: Numeral }

export interface Step {
  a: Whole
  op: Op
  b: Whole
  r: Whole
  /** Null unless it is a division. */
  rem: Whole | null
  /** It went before a + or − that stands to its left. */
  first: boolean
}

/** A text's key and its values. */
type Refusal = [string, { a: Whole; b: Whole }]

export const SU_OP_SIGN: Record<Op, string> = { "+": "+", "-": "−", "*": "×", "/": "÷" }
export const SUK_MAX_TERMS = 8

export const isOp = (value: unknown): value is Op =>
  typeof value === "string" && Object.hasOwn(SU_OP_SIGN, value)

export const toWhole = (n: Numeral): Whole => (Number.isSafeInteger(Number(n)) ? Number(n) : BigInt(n))

export const asSum = (sum: AnySum): Sum => ("nums" in sum ? sum : { nums: [sum.a, sum.b], ops: [sum.op] })

/** A remainder is never negative: −7 ÷ 3 = −3 r 2. */
export function suCompute(
  a: Numeral,
  op: Op,
  b: Numeral,
): { r: Whole; rem: Whole | null; err: string | null } {
  const [x, y] = [BigInt(a), BigInt(b)]
  if (op === "/") {
    if (y === 0n) return { r: 0, rem: null, err: "calc.div0" }
    const size = y < 0n ? -y : y
    const rem = ((x % size) + size) % size
    return { r: toWhole((x - rem) / y), rem: toWhole(rem), err: null }
  }
  const r = op === "+" ? x + y : op === "-" ? x - y : x * y
  if (digitsOf(r).length > SAYABLE_DIGITS) return { r: 0, rem: null, err: "calc.too_long" }
  return { r: toWhole(r), rem: null, err: null }
}

interface Reduction {
  steps: Step[]
  result: Whole | null
  /** Only a sum of two terms may leave one. */
  rem: Whole | null
  err: Refusal | null
}

/** Works a sum out step by step: × and ÷ before + and −, each from the left. */
export function suReduceSteps(nums: readonly Numeral[], ops: readonly Op[]): Reduction {
  const terms = nums.map(toWhole)
  const left = [...ops]
  const steps: Step[] = []
  while (left.length) {
    const at = Math.max(
      0,
      left.findIndex(op => op === "*" || op === "/"),
    )
    const [op] = left.splice(at, 1)
    const [a, b] = terms.slice(at)
    const { r, rem, err } = suCompute(a, op, b)
    const refused = err ?? (rem && ops.length > 1 ? "calc.div_inexact" : null)
    if (refused) return { steps, result: null, rem: null, err: [refused, { a, b }] }
    steps.push({ a, op, b, r, rem, first: at > 0 })
    terms.splice(at, 2, r)
  }
  return { steps, result: terms[0], rem: steps.length === 1 ? steps[0].rem : null, err: null }
}
