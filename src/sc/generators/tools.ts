import { capitalised } from "../../kit/texts.ts"
import { scPick, scRand, scRi } from "../chance.ts"
import type { Question } from "../question.ts"
import { prompt } from "../texts.ts"
import { scUnit } from "../units.ts"

/**
 * Makes one fresh question for a school year. The order of its draws is part of it: a seed gives the same
 * questions again.
 */
export type Generator = (year: number) => Question

/** A question that is answered with a number. */
export const typed = (answer: number, key: string, { unit, ...shown }: Partial<Question>): Question => ({
  kind: "num",
  answer,
  key,
  unit: unit && scUnit(unit),
  ...shown,
})

export const chosen = (
  answer: string,
  choices: string[],
  key: string,
  shown: Partial<Question>,
): Question => ({
  kind: "choice",
  answer,
  choices,
  key,
  ...shown,
})

/** One of several makers of questions, each of the list equally likely. */
export const oneOf = (makers: readonly Generator[], year: number): Question => scPick(makers)(year)

export const scCap = capitalised

/** Rounded to decimal places, halves up. */
export function scDec(x: number, places = 1): number {
  const scale = 10 ** places
  return Math.round(x * scale) / scale
}

/** The largest number of a school year. */
export function scLim(year: number): number {
  if (year === 1) return 10
  if (year === 2) return scRand() < 0.5 ? 20 : 100
  return 10 ** year
}

interface Pair {
  a: number
  b: number
  /** With tenths. */
  decimal: boolean
}

/** Two numbers to add or subtract. */
export function scPair(year: number, sub: boolean): Pair {
  if (year >= 5 && scRand() < (year === 5 ? 0.3 : 0.45)) {
    const y = scRi(11, 999) / 10
    return sub
      ? { a: scDec(y + scRi(1, 600) / 10), b: y, decimal: true }
      : { a: y, b: scRi(11, 999) / 10, decimal: true }
  }
  const pair = (a: number, b: number): Pair => ({ a, b, decimal: false })
  if (year === 1 && scRand() < 0.25) {
    const a = sub ? scRi(11, 20) : scRi(2, 19)
    return pair(a, sub ? scRi(1, a - 1) : scRi(1, 20 - a))
  }
  const most = scLim(year)
  const least = year <= 2 ? 1 : most / 10
  if (sub) {
    const a = scRi(year === 1 ? 2 : year === 2 ? 5 : least, most)
    return pair(a, scRi(1, a - 1))
  }
  const a = scRi(year === 2 ? 2 : least, most - 1)
  // near the limit the range is reversed, and a few sums pass the limit
  return pair(a, scRi(least, most - a))
}

export const gcd = (a: number, b: number): number => (b ? gcd(b, a % b) : a)

export { prompt }
