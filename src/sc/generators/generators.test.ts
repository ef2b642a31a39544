import { beforeEach, expect, test } from "vitest"
import { times } from "../../kit/lists.ts"
import { seeded } from "../../kit/random.ts"
import { S } from "../../shell/settings.ts"
import { SC_LUCK } from "../chance.ts"
import type { Question } from "../question.ts"
import { SC_TOPICS } from "../topics.ts"
import { SC_GEN } from "./index.ts"

beforeEach(() => {
  S.ui = "en"
  SC_LUCK.source = seeded(2024)
})

const many = (name: string, year: number, n = 1500): Question[] =>
  Array.from({ length: n }, () => SC_GEN[name](year))

/** Draws until the generator gives the question of that key. */
function byKey(name: string, year: number, key: string): Question {
  for (let i = 0; i < 200000; i++) {
    const question = SC_GEN[name](year)
    if (question.key === key) return question
  }
  throw new Error(`${name} never asks ${key}`)
}

test("every generator serves one topic", () => {
  expect(SC_TOPICS.flatMap(({ gen }) => gen ?? []).sort()).toEqual(Object.keys(SC_GEN).sort())
})

/** A topic's years. */
const yearsOf = (name: string): number[] => {
  const [first, last] = SC_TOPICS.find(({ gen }) => gen === name)!.g
  return times(last - first + 1, i => first + i)
}

test("maths in Russian has no Latin letter, in its units neither", () => {
  S.ui = "ru"
  const maths = SC_TOPICS.flatMap(({ subj, gen }) => (subj === "math" && gen ? gen : []))
  const shown = maths
    .flatMap(name => yearsOf(name).flatMap(year => many(name, year)))
    .map(({ text, big, unit, svg = "", choices }) =>
      [text, big, unit, choices, svg.replace(/<[^>]*>/g, " ")].join(" "),
    )
  expect(shown.filter(text => /[a-z]/i.test(text))).toEqual([])
  expect(shown.some(text => /см².* \d+ см/s.test(text))).toBe(true)
})

/** What four terms may go on with, by each simple rule that they keep. */
function continuations([a, b, c, d]: number[]): number[] {
  const [first, second, third] = [b - a, c - b, d - c]
  const near = (x: number, y: number) => Math.abs(x - y) < 1e-6
  const simple = [
    // the same step, or one that grows by the same each time
    near(third - second, second - first) && d + third + (third - second),
    near(b * b, a * c) && near(c * c, b * d) && (d * d) / c,
    near(a + b, c) && near(b + c, d) && c + d,
  ].filter(next => next !== false)
  if (simple.length) return simple
  // two in turn: steps, or a step and a factor
  const factor = c / b
  return [
    near(first, third) && d + second,
    near(first, third) && Number.isInteger(factor) && d * factor,
    near(b / a, d / c) && Number.isInteger(b / a) && d + second,
  ].filter(next => next !== false)
}

test("a pattern goes on in one way only", () => {
  const wrong = yearsOf("seq").flatMap(year =>
    many("seq", year, 40000)
      .filter(({ key, answer }) => {
        const next = continuations(key!.slice(1).split("_").map(Number))
        return !next.length || next.some(term => Math.abs(term - Number(answer)) > 1e-6)
      })
      .map(({ key }) => key),
  )
  expect([...new Set(wrong)]).toEqual([])
})

/** In seconds, metres, grams and litres. */
const UNITS: Record<string, number> = {
  h: 3600,
  min: 60,
  km: 1000,
  cm: 0.01,
  mm: 0.001,
  kg: 1000,
  hg: 100,
  dl: 0.1,
  cl: 0.01,
  ml: 0.001,
}

/** The value of one side of an equation such as "7 × 8", "3/8 + 2/8" or "2.5 km". */
function worth(side: string): number {
  const [a, sign, b] = side.trim().split(/\s+/)
  const number = (text: string) => {
    const [top, bottom = "1"] = text.split("/")
    return Number(top) / Number(bottom)
  }
  if (!sign) return number(a)
  if (!b) return number(a) * (UNITS[sign] ?? 1)
  const [x, y] = [number(a), number(b)]
  return sign === "+" ? x + y : sign === "−" ? x - y : sign === "×" ? x * y : x / y
}

test("a sum as shown is true with its answer in place of the question mark", () => {
  let checked = 0
  for (const name of ["add", "sub", "tables", "mul", "div", "frac", "units"])
    for (let year = 1; year <= 6; year++) {
      if (!SC_TOPICS.some(({ gen, g }) => gen === name && g[0] <= year && year <= g[1])) continue
      for (const { big, answer } of many(name, year)) {
        if (!big) continue
        const [left, right] = big.replace("?", String(answer)).split(" = ")
        expect(worth(left), big).toBeCloseTo(worth(right), 3)
        checked++
      }
    }
  expect(checked).toBeGreaterThan(20000)
})

test.for([
  ["add", 1, (q: Question) => Number(q.answer) <= 20],
  ["add", 2, (q: Question) => Number(q.answer) <= 100],
  ["add", 3, (q: Question) => Number(q.answer) >= 200 && Number(q.answer) <= 1098],
  ["sub", 5, (q: Question) => Number(q.answer) > 0],
  ["tables", 6, (q: Question) => !/^t[md]?(2|5|10)x|\/(2|5|10)$/.test(q.key!)],
  ["seq", 1, (q: Question) => Number(q.answer) >= 0],
  ["seq", 5, (q: Question) => Number(q.answer) >= 0],
  ["place", 6, (q: Question) => /^\d{3}\u00a0\d{3}(\.\d\d?)?$/.test(q.big!)],
  ["place", 4, (q: Question) => /^\d\u00a0\d{3}$/.test(q.big!)],
  // only the square with that perimeter has no picture
  ["perim", 6, (q: Question) => q.text!.includes(`${4 * Number(q.answer)} cm`) === !q.svg],
  ["clock", 4, (q: Question) => q.choices!.every(time => /^([1-9]|1[0-2]):[0-5]\d$/.test(time))],
  ["wordclass", 4, (q: Question) => q.choices!.length === 3],
  // many a preposition is an adverb too
  ["wordclass", 6, ({ answer, choices }: Question) => !/^prep.*adv|^adv.*prep/.test(`${answer} ${choices}`)],
  ["animals", 6, (q: Question) => q.choices!.length === 4],
  ["count", 2, (q: Question) => q.big!.split(" ").length === q.answer],
  // the other stories ask what is left, or how many more
  ["word", 2, (q: Question) => /add/.test(q.key!) || worth(q.key!.match(/\d+/g)!.join(" − ")) === q.answer],
  ["frac", 3, (q: Question) => q.choices!.length === (q.key === "f1_2pie" ? 3 : 4)],
  // whole numbers only
  ["percent", 6, ({ text, answer }: Question) => !`${text}${answer}`.includes(".")],
] as const)("%s in year %i keeps its rule", ([name, year, holds]) => {
  expect(many(name, year).filter(question => !holds(question))).toEqual([])
})

test.for([
  ["clock", 1, "k3:0", ["12:15", "3:00", "3:30", "4:00"]],
  ["clock", 1, "k12:0", ["11:00", "12:00", "12:30", "1:00"]],
  ["clock", 4, "k7:42", ["7:12", "7:41", "7:42", "7:47"]],
  ["frac", 4, "f1_2bar", ["1/1", "1/2", "1/3"]],
  ["frac", 3, "f2_4pie", ["2/2", "2/4", "2/5", "3/4"]],
  ["frac", 3, "f3_8pie", ["3/5", "3/8", "4/8", "5/8"]],
] as const)(
  "%s in year %i: the wrong answers of %s are the likely mistakes",
  ([name, year, key, choices]) => {
    expect(byKey(name, year, key).choices!.sort()).toEqual(choices)
  },
)

test.for([
  ["round", 6, "r2.45_0.1", 2.5],
  ["round", 4, "r503_100", 500],
  ["round", 5, "r8_1", 8],
  ["div", 4, "dr7_6_3", 6],
  ["div", 4, "dp100_450", 45],
  ["money", 2, "$50+20+5", 75],
  ["solids", 3, "sokub¦cube¦куб2", 12],
  ["seq", 1, "q50_40_30_20", 10],
  ["days", 2, "dq365", 365],
  ["half", 1, "sh4", 4],
  ["evenodd", 1, "e0", "Even"],
  ["compare", 1, "c12_15", "<"],
  ["frac", 6, "fc21223", "2/3"],
  ["days", 1, "da6", "måndag"],
  ["vowel", 2, "vY", "vowel"],
  ["alpha", 1, "an1", "C"],
  ["animals", 1, "an🐶 hund", "mammal"],
  ["half", 1, "d7", 14],
  ["half", 1, "h16", 8],
  ["place", 4, "p2\u00a03453", 300],
  ["frac", 4, "fo2_3_12", 8],
  ["percent", 5, "pc25_80", 20],
  ["money", 3, "$c37_50", 13],
  ["perim", 4, "pr3_5", 16],
  ["perim", 4, "pa3_5", 15],
  ["perim", 5, "pt6_5", 15],
  ["angles", 6, "at50_60", 70],
  ["angles", 6, "ar30", 60],
  ["angles", 5, "ac100", "obtuse"],
  ["word", 2, "wadd8_apples_5", 13],
  ["word", 3, "wmul4_3_apples", 12],
  ["word", 3, "wdiv12_apples_4", 3],
  ["word", 3, "wtime2_15", 135],
  ["word", 5, "wspeed60_3", 180],
  ["word", 6, "wpct20_25", 5],
  ["days", 1, "mb0", "december"],
  ["days", 3, "d24", "söndag"],
  ["alpha", 1, "ap1", "A"],
  ["alpha", 1, "afhund", "H"],
] as const)("%s in year %i: the answer of %s is %s", ([name, year, key, answer]) => {
  expect(byKey(name, year, key).answer).toBe(answer)
})

test("numbers are shown as the menu language writes them, under one key", () => {
  const shown = (ui: typeof S.ui) => {
    S.ui = ui
    SC_LUCK.source = seeded(5)
    return many("compare", 4, 20)
  }
  const english = shown("en")
  const russian = shown("ru")
  expect(russian.map(({ key }) => key)).toEqual(english.map(({ key }) => key))
  expect(russian.map(({ big }) => big!.replaceAll(",", "."))).toEqual(english.map(({ big }) => big))
  expect(russian.some(({ big }) => big!.includes(","))).toBe(true)
})

test("terms with decimal commas are parted by semicolons", () => {
  S.ui = "sv"
  expect(byKey("seq", 5, "q8_8.5_9_9.5").big).toBe("8;  8,5;  9;  9,5;  ?")
  expect(byKey("seq", 1, "q50_40_30_20").big).toBe("50,  40,  30,  20,  ?")
})

test("the rhombus is no square, and the star is asked for its points", () => {
  const { svg } = byKey("shapes", 3, "snrhomb")
  const [, top, right, , , bottom, left] = svg!
    .match(/points="([^"]+)"/)![1]
    .split(/[ ,]/)
    .map(Number)
  expect((right - left) / (bottom - top)).toBeLessThan(0.8)
  expect(byKey("shapes", 1, "scstar")).toMatchObject({ answer: 5, text: expect.stringContaining("points") })
})

test("two books at 50 kr are paid with the next hundred", () => {
  expect(byKey("word", 4, "wtwo50_2_200").answer).toBe(100)
})

test("at half past three, the short hand stands halfway to the four", () => {
  const [, x, y] = byKey("clock", 1, "k3:30")
    .svg!.match(/x1="100" y1="100" x2="(\S+)" y2="(\S+)"/)!
    .map(Number)
  expect((y - 100) / (x - 100)).toBeCloseTo(Math.tan(Math.PI / 12), 2)
})
