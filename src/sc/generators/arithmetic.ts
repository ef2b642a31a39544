import { scPick, scRand, scRi } from "../chance.ts"
import type { Question } from "../question.ts"
import { scFmt } from "../texts.ts"
import { type Generator, prompt, scDec, scPair, typed } from "./tools.ts"

/** Adding and subtracting; years 1 and 2 also ask for a missing term. */
function sum(year: number, sub: boolean): Question {
  const { a, b, decimal } = scPair(year, sub)
  const c = decimal ? scDec(sub ? a - b : a + b) : sub ? a - b : a + b
  const form = year <= 2 ? scPick(["plain", "plain", "second", "first"]) : "plain"
  const sign = sub ? "−" : "+"
  const [name, mark] = sub ? ["s", "-"] : ["a", "+"]
  if (form === "second")
    return typed(b, `${name}${a}${mark}?${c}`, { big: `${scFmt(a)} ${sign} ?  = ${scFmt(c)}` })
  if (form === "first")
    return typed(a, `${name}?${mark}${b}=${c}`, { big: `?  ${sign} ${scFmt(b)} = ${scFmt(c)}` })
  return typed(c, `${name}${a}${mark}${b}`, { big: `${scFmt(a)} ${sign} ${scFmt(b)} = ?` })
}

const add: Generator = year => sum(year, false)
const sub: Generator = year => sum(year, true)

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i)

const TABLES: Record<number, number[]> = {
  2: [2, 5, 10],
  3: [2, 3, 4, 5, 6, 10],
  4: range(2, 10),
  5: range(2, 12),
  6: [3, 4, 6, 7, 8, 9, 11, 12],
}

const tables: Generator = year => {
  const a = scPick(TABLES[year])
  const b = scRi(1, year <= 3 ? 10 : 12)
  const c = a * b
  const form = year === 2 ? scPick([0, 0, 6]) : scRi(0, 9)
  if (form >= 8) return typed(b, `td${c}/${a}`, { big: `${c} ÷ ${a} = ?` })
  if (form >= 6) return typed(b, `tm${a}x${b}`, { big: `${a} × ?  = ${c}` })
  return typed(c, `t${a}x${b}`, { big: scRand() < 0.5 ? `${a} × ${b} = ?` : `${b} × ${a} = ?` })
}

/** First factor, second factor, decimal places of the answer, key. */
type Product = [() => number, () => number, number, string]

const tenths = () => scRi(11, 99) / 10
const oneDigit = () => scRi(2, 9)
const tenOrHundred = () => scPick([10, 100])

const BIG_BY_DIGIT: Product = [() => scRi(101, 999), oneDigit, 0, "m"]
const TWO_BY_TWO: Product = [() => scRi(23, 99), () => scRi(12, 49), 0, "m"]

const PRODUCTS: Record<number, Product[]> = {
  4: [
    [() => scRi(11, 99), oneDigit, 0, "m"],
    [() => scRi(12, 99), tenOrHundred, 0, "mp"],
    [() => 10 * scRi(2, 9), oneDigit, 0, "m"],
  ],
  5: [
    BIG_BY_DIGIT,
    BIG_BY_DIGIT,
    [() => scRi(11, 30), () => scRi(11, 30), 0, "m"],
    [tenths, oneDigit, 1, "md"],
    [tenths, tenOrHundred, 2, "md"],
  ],
  6: [
    TWO_BY_TWO,
    TWO_BY_TWO,
    [() => scRi(11, 999) / 100, () => scPick([10, 100, 1000]), 3, "md"],
    [() => scRi(2, 9) / 10, () => scRi(2, 9) / 10, 2, "mdd"],
    [() => scRi(12, 99) / 10, () => scRi(3, 12), 1, "md"],
  ],
}

const mul: Generator = year => {
  const [first, second, places, name] = scPick(PRODUCTS[year])
  const a = first()
  const b = second()
  return typed(scDec(a * b, places), `${name}${a}x${b}`, { big: `${scFmt(a)} × ${scFmt(b)} = ?` })
}

const quotient = (dividend: number, divisor: number, answer: number, key: string): Question =>
  typed(answer, key, { big: `${scFmt(dividend)} ÷ ${scFmt(divisor)} = ?` })

const exact = (a: number, b: number) => quotient(a * b, a, b, `d${a}_${b}`)

const FITS =
  "Hur många hela gånger får {0} plats i {1}?¦How many whole times does {0} fit into {1}?¦" +
  "Сколько целых раз {0} помещается в {1}?"

function withRest(a: number, b: number): Question {
  const rest = scRi(1, a - 1)
  return typed(b, `dr${a}_${b}_${rest}`, { text: prompt(FITS, a, a * b + rest) })
}

const DIVISIONS: Record<number, (() => Question)[]> = {
  4: [
    () => exact(scRi(2, 9), scRi(11, 30)),
    () => withRest(scRi(2, 9), scRi(4, 12)),
    () => {
      const a = tenOrHundred()
      const b = 10 * scRi(2, 99)
      return quotient((b * a) / 10, a, b / 10, `dp${a}_${b}`)
    },
  ],
  5: [
    () => exact(scRi(2, 9), scRi(101, 300)),
    () => withRest(scRi(3, 9), scRi(20, 120)),
    () => exact(scRi(11, 30), scRi(11, 40)),
  ],
  6: [
    () => {
      const c = 2 * scRi(1, 40) + 1
      return quotient(c, 2, c / 2, `dd${c}`)
    },
    () => {
      const a = scRi(11, 999) / 10
      const power = tenOrHundred()
      return quotient(a, power, scDec(a / power, 3), `dp${a}_${power}`)
    },
    () => {
      const divisor = scPick([4, 5, 8])
      const c = scRi(1, 30)
      return quotient(c, divisor, scDec(c / divisor, 3), `dq${c}_${divisor}`)
    },
    () => exact(scRi(12, 40), scRi(12, 90)),
  ],
}

const div: Generator = year =>
  year === 3 ? exact(scPick([2, 3, 4, 5, 6, 10]), scRi(1, 10)) : scPick(DIVISIONS[year])()

export const ARITHMETIC: Record<string, Generator> = { add, sub, tables, mul, div }
