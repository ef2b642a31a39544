import { beforeEach, expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { completed } from "../kit/records.ts"
import type { Language } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import { SC_BANKS, scBankItems, scBankQ } from "./banks.ts"
import { SC_LUCK } from "./chance.ts"
import { SC_DEFAULTS } from "./defaults.ts"
import type { Question } from "./question.ts"
import { forget, questionsFor, scMake, scMarkSeen, scNextQuestion } from "./questions.ts"
import { SC_SUBJECTS, SC_TOPICS, scTopicsOf, type Topic } from "./topics.ts"

const LANGUAGES: Language[] = ["sv", "en", "ru"]
const topic = (id: string) => SC_TOPICS.find(one => one.id === id)!

beforeEach(() => {
  S.ui = "sv"
  S.sc = completed(SC_DEFAULTS, undefined)
  SC_LUCK.source = seeded(8)
})

/** What is wrong with a question, as a parent would see it. */
function faults({ text, big, svg, unit, kind, answer, choices = [] }: Question): string[] {
  const found: string[] = []
  if (!text && !big && !svg) found.push("asks nothing")
  if (/\{\w+\}|undefined|NaN|Infinity|¦/.test([text, big, svg, unit, ...choices].join(" ")))
    found.push("unfilled text")
  if (kind === "num" && !(Number(answer) >= 0 && String(answer).length <= 9)) found.push("can't be typed")
  if (kind === "choice") {
    if (choices.length < 2 || choices.length > 4) found.push(`${choices.length} choices`)
    if (new Set(choices).size < choices.length) found.push("doubled choice")
    if (choices.filter(choice => choice === answer).length !== 1) found.push("not one right choice")
  }
  return found
}

test("every topic fills its rounds in every year and language with sound questions", () => {
  const bad: unknown[] = []
  for (S.ui of LANGUAGES)
    for (const one of SC_TOPICS)
      for (let year = one.g[0]; year <= one.g[1]; year++)
        for (let round = 0; round < 3; round++) {
          const questions = questionsFor([one], year, new Set())
          // only the capitals of year 1 are that few
          if (questions.length < (one.id === "geo_cap" && year === 1 ? 4 : 6)) bad.push([one.id, year, "dry"])
          for (const question of questions) {
            const found = faults(question)
            if (found.length) bad.push([S.ui, question.key, found])
          }
        }
  expect(bad).toEqual([])
})

test("the first page counts the topics of each subject and year", () => {
  const counts = SC_SUBJECTS.map(({ id }) => [1, 2, 3, 4, 5, 6, 0].map(year => scTopicsOf(id, year).length))
  expect(counts).toEqual([
    [10, 14, 18, 16, 15, 14, 22],
    [7, 12, 14, 10, 9, 5, 15],
    [3, 3, 5, 5, 5, 5, 5],
    [1, 2, 4, 4, 5, 5, 5],
    [5, 5, 7, 6, 6, 4, 7],
  ])
  expect(SC_TOPICS.filter(({ bank }) => bank && !SC_BANKS[bank])).toEqual([])
})

test("a seed gives the same mixed round again", () => {
  const play = () => {
    S.sc = completed(SC_DEFAULTS, undefined)
    SC_LUCK.source = seeded(99)
    return questionsFor(scTopicsOf("swe", 3), 3, new Set()).map(({ key, choices }) => [key, choices])
  }
  expect(play()).toEqual(play())
})

/** A topic with a bank of its own. */
function withBank(text: string, options: Partial<Topic> = {}): Topic {
  SC_BANKS.trial = text
  return { id: "trial", subj: "swe", g: [1, 6], icon: "", name: "", bank: "trial", q: "{0}?", ...options }
}

const numbered = (n: number, grade = 1) =>
  Array.from({ length: n }, (_, i) => `${grade}|p${i}|a${i}|x;y;z`).join("\n")

test("a line is offered for three years, and later only while the lines are few", () => {
  const promptsIn = (bank: string, year: number) => {
    const one = withBank(bank)
    return new Set(Array.from({ length: 300 }, () => scBankQ(one, year).text!.slice(0, -1)))
  }
  const many = `${numbered(7, 2)}\n1|old|a|x;y;z\n1-3|until|a|x;y;z`
  expect(promptsIn(many, 3)).toContain("old")
  expect(promptsIn(many, 4)).not.toContain("old")
  expect(promptsIn(many, 4)).not.toContain("until")
  expect(promptsIn(`${numbered(5, 2)}\n1|old|a|x;y;z`, 4)).toContain("old")
})

test("the lines asked longest ago come first, a missed one among them", () => {
  const one = withBank(numbered(20))
  const round = questionsFor([one], 3, new Set()).map(({ key }) => key)
  const offered = () => new Set(Array.from({ length: 300 }, () => scBankQ(one, 3).key!))
  // the ten that were never asked, and the first two of the round
  expect([...offered()].filter(key => round.includes(key)).sort()).toEqual(round.slice(0, 2).sort())
  const missed = { kind: "choice", answer: "", topic: one, key: round[9] } as const
  expect([forget(missed), forget(missed)]).toEqual([true, false])
  expect(offered()).toContain(round[9])
})

test("a round ends early when its topic runs dry after four questions", () => {
  expect(questionsFor([withBank(numbered(6))], 1, new Set())).toHaveLength(6)
  const three = questionsFor([withBank(numbered(3))], 1, new Set())
  expect(three).toHaveLength(4)
  expect(new Set(three.map(({ key }) => key)).size).toBe(3)
  expect(questionsFor([withBank("")], 1, new Set())).toEqual([])
})

test("a generated question that was asked lately waits, until there is no other", () => {
  const days = topic("sv_days")
  const drawn = () => scNextQuestion([days], 1, new Set())!.key
  const asked = Array.from({ length: 30 }, drawn)
  // year 1 has 38 questions about days and months
  expect(new Set(asked).size).toBeGreaterThan(28)
  for (let i = 0; i < 200; i++) drawn()
  expect(S.sc.recent).toHaveLength(120)
})

test("the memory of bank questions drops its oldest quarter when it is full", () => {
  const one = topic("sv_rhyme")
  for (let i = 0; i < 4000; i++) S.sc.last[`old|${i}`] = ++S.sc.tick
  scMarkSeen({ kind: "choice", answer: "", key: "new", topic: one })
  expect(Object.keys(S.sc.last)).toHaveLength(3001)
  expect(S.sc.last).toMatchObject({ "old|1000": 1001, new: 4001 })
  expect(S.sc.last).not.toHaveProperty("old|999")
})

test("wrong answers are made, filled and swapped as the topic asks", () => {
  const choices = (one: Topic, year = 3) => [...scMake(one, year)!.choices!].sort()
  expect(choices(withBank("1|sol + ros|solros", { compound: true }))).toEqual([
    "rossol",
    "sol ros",
    "sol-ros",
    "solros",
  ])
  expect(choices(withBank("1|a|1\n1|b|2\n1|c|1\n6|d|4\n2|e|3"))).toEqual(["1", "2", "3"])
  expect(choices(withBank("1|hus|ett|en\n1|bil|en|ett", { fill: false }))).toEqual(["en", "ett"])
  const country = scMake(topic("geo_land"), 5)!
  const line = scBankItems(topic("geo_land")).find(({ key }) => key === country.key)!
  expect(country.answer).toBe(line.pr.split("¦")[0])
  expect(country.text).toContain(line.a.split("¦")[0])
})

test.each([
  ["circle", ["oval"]],
  ["square", ["rektangel", "romb", "parallellogram", "trapets"]],
  ["rect", ["parallellogram", "trapets"]],
  ["rhomb", ["parallellogram", "trapets"]],
  ["para", ["trapets"]],
])("a name that fits the %s too is no wrong answer", (shape, fitting) => {
  const asked = Array.from({ length: 3000 }, () => scMake(topic("shapes"), 3)!)
  const offered = new Set(asked.filter(({ key }) => key === `sn${shape}`).flatMap(({ choices }) => choices))
  expect(offered.size).toBe(14 - fitting.length)
  expect(fitting.filter(name => offered.has(name))).toEqual([])
})

test("a generator that fails or lies gives no question", () => {
  expect(scMake(topic("tables"), 1)).toBeNull()
  expect(scMake({ ...topic("add"), gen: "constructor" }, 1)).toBeNull()
  expect(scMake(withBank("1|a|b"), 1)!.choices).toEqual(["b"])
})
