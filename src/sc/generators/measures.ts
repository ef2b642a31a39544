import { sum } from "../../kit/lists.ts"
import { twoDigits } from "../../kit/numbers.ts"
import { scPick, scRand, scRi, scShuffle } from "../chance.ts"
import { scClockSvg, scFracSvg } from "../pictures.ts"
import { type Question, scChoices } from "../question.ts"
import { scFmt } from "../texts.ts"
import { scUnit } from "../units.ts"
import { chosen, type Generator, gcd, oneOf, prompt, scDec, typed } from "./tools.ts"

/** Some of n equal parts are coloured. Likely mistakes come first among the wrong answers. */
function coloured(year: number, bar: boolean): Question {
  const n = scPick(year === 3 ? [2, 3, 4, 5, 6, 8] : [2, 3, 4, 5, 6, 8, 10])
  const k = scRi(1, n - 1)
  const neighbour = k + 1 < n ? k + 1 : Math.max(k - 1, 1)
  const wrongs = [
    [n - k, n],
    [k, n - k],
    [neighbour, n],
    [k, n + 1],
    [1, n],
  ].filter(([a, b]) => a * n !== k * b)
  return chosen(
    `${k}/${n}`,
    scChoices(
      `${k}/${n}`,
      wrongs.map(([a, b]) => `${a}/${b}`),
    ),
    `f${k}_${n}${bar ? "bar" : "pie"}`,
    {
      text: prompt("Hur stor del är färgad?¦What fraction is coloured?¦Какая часть закрашена?"),
      svg: scFracSvg(k, n, bar),
    },
  )
}

const colouredPie: Generator = year => coloured(year, false)
const colouredBar: Generator = year => coloured(year, true)

const partOfNumber: Generator = year => {
  const b = scPick(year === 4 ? [2, 3, 4, 5, 10] : [2, 3, 4, 5, 6, 8, 10])
  const a = year === 4 ? scPick([1, 1, 1, 2, 3].filter(value => value < b)) : scRi(1, b - 1)
  const n = b * scRi(1, year === 4 ? 6 : 12)
  return typed((n / b) * a, `fo${a}_${b}_${n}`, {
    text: prompt("Vad är {0} av {1}?¦What is {0} of {1}?¦Сколько будет {0} от {1}?", `${a}/${b}`, n),
  })
}

type Fraction = [number, number]

function larger(first: Fraction, second: Fraction, name: string): Question {
  const texts = [first, second].map(([a, b]) => `${a}/${b}`)
  const answer = texts[first[0] * second[1] > second[0] * first[1] ? 0 : 1]
  return chosen(answer, scShuffle(texts), `${name}${first.join("")}${second.join("")}`, {
    text: prompt("Vilket bråk är störst?¦Which fraction is larger?¦Какая дробь больше?"),
  })
}

/** A draw that differs from a value. */
function other(than: number, from: number, to: number): number {
  const drawn = scRi(from, to)
  return drawn === than ? other(than, from, to) : drawn
}

const compareFractions: Generator = () => {
  if (scRand() < 0.5) {
    const b = scRi(3, 12)
    const a = scRi(1, b - 1)
    return larger([a, b], [other(a, 1, b - 1), b], "fc")
  }
  const a = scRi(1, 4)
  const b = scRi(a + 1, 10)
  return larger([a, b], [a, other(b, a + 1, 10)], "fc")
}

const KNOWN_PAIRS: [number, number, number, number][] = [
  [1, 2, 2, 3],
  [1, 3, 1, 4],
  [2, 3, 3, 4],
  [3, 4, 4, 5],
  [1, 2, 3, 5],
  [2, 5, 1, 3],
  [5, 6, 3, 4],
  [3, 8, 1, 3],
  [4, 7, 1, 2],
  [5, 8, 2, 3],
]

const compareKnown: Generator = () => {
  const [a, b, c, d] = scPick(KNOWN_PAIRS)
  return scRand() < 0.5 ? larger([c, d], [a, b], "fc2") : larger([a, b], [c, d], "fc2")
}

const equivalent: Generator = year => {
  const b = scRi(2, 6)
  const a = scRi(1, b - 1)
  const m = scRi(2, 5)
  // only fractions in their lowest terms are extended
  if (gcd(a, b) > 1) return frac(year)
  return typed(a * m, `fe${a}_${b}_${m}`, {
    text: prompt("Fyll i talet som saknas¦Fill in the missing number¦Впиши недостающее число"),
    big: `${a}/${b} = ?/${b * m}`,
  })
}

const addFractions: Generator = () => {
  const b = scRi(4, 12)
  const a = scRi(1, b - 2)
  const c = scRi(1, b - a - 1)
  const top = a + c
  return chosen(
    `${top}/${b}`,
    scChoices(`${top}/${b}`, [`${top}/${2 * b}`, `${top + 1}/${b}`, `${top - 1}/${b}`]),
    `fa${a}_${b}_${c}`,
    {
      text: prompt(
        "Räkna ut. Svara med ett bråk.¦Work it out. Answer with a fraction.¦Вычисли. Ответ — дробь.",
      ),
      big: `${a}/${b} + ${c}/${b} = ?`,
    },
  )
}

const DECIMALS: Record<string, number> = {
  "1/2": 0.5,
  "1/4": 0.25,
  "3/4": 0.75,
  "1/5": 0.2,
  "2/5": 0.4,
  "3/5": 0.6,
  "1/10": 0.1,
  "7/10": 0.7,
  "1/8": 0.125,
  "3/10": 0.3,
  "4/5": 0.8,
}

const asDecimal: Generator = () => {
  const fraction = scPick(Object.keys(DECIMALS))
  return typed(DECIMALS[fraction], `fd${fraction.replace("/", "_")}`, {
    text: prompt(
      "Skriv bråket som ett decimaltal¦Write the fraction as a decimal¦Запиши дробь как десятичную",
    ),
    big: `${fraction} = ?`,
  })
}

const FRACTIONS: Record<number, Generator[]> = {
  3: [colouredPie],
  4: [colouredPie, colouredBar, partOfNumber, partOfNumber],
  5: [colouredPie, partOfNumber, partOfNumber, compareFractions, equivalent, addFractions],
  6: [partOfNumber, compareFractions, equivalent, addFractions, asDecimal, compareKnown],
}

const frac: Generator = year => oneOf(FRACTIONS[year], year)

/** The least number of which p percent is whole. */
const wholeStep = (p: number): number => 100 / gcd(p, 100)

const percent: Generator = year => {
  const p = scPick(year === 5 ? [50, 25, 10, 75] : [50, 25, 10, 75, 20, 5, 30, 40, 60, 90])
  const step = wholeStep(p)
  const n = step * scRi(1, (year === 5 ? 200 : 400) / step)
  if (year === 6 && scRand() < 0.25) {
    const q = scPick([10, 20, 25, 50, 75])
    const all = wholeStep(q) * scRi(1, 6)
    return typed(q, `pp${q}_${all}`, {
      text: prompt(
        "Hur många procent är {0} av {1}?¦What percent is {0} of {1}?¦Сколько процентов составляет {0} от {1}?",
        (all * q) / 100,
        all,
      ),
      unit: "%",
    })
  }
  return typed((n * p) / 100, `pc${p}_${n}`, {
    text: prompt("Vad är {0} % av {1}?¦What is {0}% of {1}?¦Сколько будет {0}% от {1}?", p, n),
  })
}

const hourOf = (h: number): number => ((h + 11) % 12) + 1
const timeText = (h: number, m: number): string => `${hourOf(h)}:${twoDigits(m)}`

const clock: Generator = year => {
  const h = scRi(1, 12)
  const m =
    year === 1
      ? scPick([0, 0, 30, 15, 45])
      : year === 2
        ? scPick([0, 15, 30, 45])
        : year === 3
          ? 5 * scRi(0, 11)
          : scRi(0, 59)
  const wrongs: string[] = []
  if (year === 4 && m) wrongs.push(timeText(h, m >= 30 ? m - 1 : m + 1), timeText(h, Math.min(m + 5, 59)))
  // the hands mistaken for each other
  if (m % 5 === 0 && h !== m / 5) wrongs.push(timeText(m / 5, (5 * h) % 60))
  wrongs.push(
    timeText(h, (m + 30) % 60),
    timeText(h + 1, m),
    timeText(h - 1, m),
    timeText(h, (m + 15) % 60),
    timeText(h, (m + 45) % 60),
  )
  return chosen(timeText(h, m), scChoices(timeText(h, m), wrongs), `k${h}:${m}`, {
    text: prompt("Vad är klockan?¦What time is it?¦Который час?"),
    svg: scClockSvg(h, m),
  })
}

const money: Generator = year => {
  if (year <= 2) {
    const coins = year === 1 ? [1, 2, 5, 10] : [5, 10, 20, 50, 100]
    const values = Array.from({ length: scRi(2, year === 1 ? 4 : 5) }, () => scPick(coins))
    values.sort((a, b) => b - a)
    return typed(sum(values), `$${values.join("+")}`, {
      text: prompt("Hur mycket pengar är det?¦How much money is it?¦Сколько здесь денег?"),
      big: values.map(value => `${value} ${scUnit("kr")}`).join("  +  "),
      unit: "kr",
    })
  }
  const paid = scPick(year === 3 ? [50, 100] : [100, 200, 500])
  const price = scRi(year === 3 ? 6 : 11, paid - 1)
  return typed(paid - price, `$c${price}_${paid}`, {
    text: prompt(
      "Du köper något för {0} kr och betalar med {1} kr. Hur mycket får du tillbaka?¦" +
        "You buy something for {0} kr and pay with {1} kr. How much change do you get?¦" +
        "Цена покупки — {0} кр. Ты даёшь {1} кр. Сколько сдачи ты получишь?",
      price,
      paid,
    ),
    unit: "kr",
  })
}

/** Larger unit, smaller unit, how many of these, first and last school year. */
const UNITS: [string, string, number, number, number][] = [
  ["m", "cm", 100, 2, 6],
  ["h", "min", 60, 2, 6],
  ["kg", "g", 1000, 3, 6],
  ["l", "dl", 10, 3, 6],
  ["km", "m", 1000, 3, 6],
  ["cm", "mm", 10, 4, 6],
  ["dl", "cl", 10, 5, 6],
  ["min", "s", 60, 4, 6],
  ["l", "ml", 1000, 5, 6],
  ["dl", "ml", 100, 6, 6],
  ["hg", "g", 100, 5, 6],
]

const units: Generator = year => {
  const [large, small, factor] = scPick(UNITS.filter(([, , , first, last]) => first <= year && year <= last))
  const decimal = year >= 5 && scRand() < 0.4
  const amount = decimal ? scRi(2, 99) / 10 : scRi(1, year === 2 ? 9 : year === 3 ? 8 : 20)
  const inSmall = scDec(amount * factor, 3)
  const text = prompt("Räkna om till den nya enheten¦Convert to the new unit¦Переведи в другую единицу")
  return scRand() < 0.6
    ? typed(inSmall, `u${amount}${large}${small}`, {
        text,
        big: `${scFmt(amount)} ${scUnit(large)} = ? ${scUnit(small)}`,
        unit: small,
      })
    : typed(amount, `ur${inSmall}${small}${large}`, {
        text,
        big: `${scFmt(inSmall)} ${scUnit(small)} = ? ${scUnit(large)}`,
        unit: large,
      })
}

export const MEASURES: Record<string, Generator> = { frac, percent, clock, money, units }
