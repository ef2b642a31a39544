import { expect, test } from "vitest"
import { emojiDrawings } from "../../tools/emoji.ts"
import { EMOJI, emojiKey } from "../kit/emoji.ts"
import { SC_BANKS } from "./banks.ts"
import { SC_SUBJECTS, SC_TOPICS } from "./topics.ts"
import { SC_ANIMALS, SC_COUNTERS, SC_NAMES, SC_PICWORDS } from "./words.ts"

const CYRILLIC = /[а-яё]/i

interface Line {
  grade: string
  pr: string
  a: string
  w: string[]
}

/** Lines graded 1 to 6, wrong answers of a line, and what every line of the bank looks like. */
const FORMS: Record<string, { counts: number[]; wrong: number[]; form?: (line: Line) => boolean }> = {
  article: {
    counts: [23, 23, 18, 14, 12, 0],
    wrong: [1],
    form: ({ a, w }) => `${a}${w}`.match(/^(enett|etten)$/) !== null,
  },
  rhyme: { counts: [18, 14, 11, 0, 0, 0], wrong: [3] },
  opposite: { counts: [17, 18, 13, 11, 12, 11], wrong: [3] },
  synonym: { counts: [0, 0, 16, 12, 12, 11], wrong: [3] },
  plural: { counts: [0, 14, 15, 13, 13, 0], wrong: [3] },
  compound: {
    counts: [0, 18, 17, 13, 12, 0],
    wrong: [0],
    form: ({ pr }) => /^[a-zåäö]+ \+ [a-zåäö]+$/.test(pr),
  },
  punct: {
    counts: [0, 15, 9, 8, 0, 0],
    wrong: [2, 3],
    form: ({ pr, a, w }) => pr.split("_").length === 2 && [a, ...w].every(mark => /^[?,!.:]$/.test(mark)),
  },
  cap: {
    counts: [0, 10, 13, 8, 5, 0],
    wrong: [2],
    form: ({ pr, a, w }) => pr === "-" && w.every(other => other.toLowerCase() === a.toLowerCase()),
  },
  spell: { counts: [0, 12, 14, 10, 9, 10], wrong: [2], form: ({ pr }) => pr === "-" },
  tense: {
    counts: [0, 0, 10, 10, 11, 7],
    wrong: [2, 3],
    form: ({ pr }) => /^[^_]*___[^_]* \([a-zåäö ]+\)$/.test(pr),
  },
  enwords: {
    counts: [45, 56, 50, 42, 57, 26],
    wrong: [0],
    form: ({ pr, a }) =>
      /^\p{Extended_Pictographic}\uFE0F?$/u.test(pr) && pr.length <= 3 && /^[A-Za-z' -]+$/.test(a),
  },
  entrans: {
    counts: [40, 43, 49, 39, 32, 23],
    wrong: [0],
    form: ({ a }) => {
      const [swedish, russian, more] = a.split("¦")
      return !!swedish && !CYRILLIC.test(swedish) && CYRILLIC.test(russian) && more === undefined
    },
  },
  ennum: { counts: [12, 9, 20, 11, 11, 9], wrong: [0], form: ({ pr }) => /^\d+(st|nd|rd|th)?$/.test(pr) },
  enopp: { counts: [0, 0, 22, 19, 13, 12], wrong: [0] },
  engram: { counts: [0, 0, 18, 17, 18, 15], wrong: [3], form: ({ pr }) => pr.split("___").length === 2 },
  capitals: {
    counts: [5, 5, 8, 23, 23, 16],
    wrong: [0],
    form: line => [line.pr, line.a].every(inThreeLanguages),
  },
  continents: {
    counts: [0, 0, 13, 12, 11, 7],
    wrong: [0],
    form: line => [line.pr, line.a].every(inThreeLanguages),
  },
  world: { counts: [0, 0, 9, 12, 9, 8], wrong: [3] },
  sweden: { counts: [0, 7, 7, 12, 8, 6], wrong: [3] },
  body: { counts: [20, 11, 6, 10, 7, 8], wrong: [3] },
  plants: { counts: [11, 9, 12, 7, 7, 8], wrong: [3] },
  season: { counts: [17, 9, 9, 4, 8, 0], wrong: [3] },
  space: { counts: [0, 0, 10, 8, 7, 8], wrong: [3] },
  matter: { counts: [0, 0, 11, 9, 8, 8], wrong: [3] },
  colors: { counts: [13, 7, 1, 0, 0, 0], wrong: [3] },
  animalfacts: { counts: [14, 13, 0, 0, 0, 0], wrong: [3] },
}

/** Only these banks may have answers that need a row of their own. */
const LONG = ["cap", "ennum", "sweden", "plants", "season", "space"]

function inThreeLanguages(text: string): boolean {
  const parts = text.split("¦")
  return parts.length === 3 && parts.every(part => part.trim() !== "") && CYRILLIC.test(parts[2])
}

const tally = (list: readonly (string | number)[]): Record<string, number> => {
  const counts: Record<string, number> = {}
  for (const item of list) counts[item] = (counts[item] ?? 0) + 1
  return counts
}

const linesOf = (bank: string): Line[] =>
  SC_BANKS[bank]
    .trim()
    .split("\n")
    .map(line => {
      const [grade, pr, a, w] = line.split("|")
      return { grade, pr, a, w: w === undefined ? [] : w.split(";") }
    })

test("there is a bank for every topic that draws from one, and no other", () => {
  expect(Object.keys(SC_BANKS).sort()).toEqual(Object.keys(FORMS).sort())
})

test.for(Object.entries(FORMS))(
  "bank %s has its lines for each year, in its form",
  ([bank, { counts, wrong, form }]) => {
    const lines = linesOf(bank)
    expect(
      [1, 2, 3, 4, 5, 6].map(grade => lines.filter(line => line.grade === String(grade)).length),
    ).toEqual(counts)
    expect(new Set(lines.map(({ pr, a }) => `${pr}|${a}`)).size).toBe(lines.length)
    const faulty = lines.filter(({ grade, pr, a, w }) => {
      const answers = [a, ...w]
      const most = LONG.includes(bank) ? 40 : 22
      return (
        !/^[1-6]$/.test(grade) ||
        pr.trim() === "" ||
        pr.includes("~") ||
        [pr, ...answers].some(text => text !== text.trim() || text === "") ||
        !wrong.includes(w.length) ||
        new Set(answers).size !== answers.length ||
        answers.some(text => text.split("¦").some(part => part.length > most)) ||
        (form && !form({ grade, pr, a, w }))
      )
    })
    expect(faulty).toEqual([])
  },
)

test("the banks with set shares keep them", () => {
  const answers = (bank: string) => tally(linesOf(bank).map(({ a }) => a))
  const wrongs = (bank: string) => tally(linesOf(bank).map(({ w }) => w.length))
  expect(answers("article")).toEqual({ en: 44, ett: 46 })
  expect(answers("punct")).toEqual({ "?": 9, ",": 9, "!": 7, ".": 6, ":": 1 })
  expect(wrongs("punct")).toEqual({ 2: 31, 3: 1 })
  expect(wrongs("tense")).toEqual({ 2: 16, 3: 22 })
  expect(linesOf("compound").filter(({ pr, a }) => pr.replace(" + ", "") !== a)).toHaveLength(4)
  expect(linesOf("ennum").filter(({ pr }) => /\D/.test(pr))).toHaveLength(15)
  expect(linesOf("enwords").filter(({ a }) => a.includes(" "))).toHaveLength(23)
  expect(tally(linesOf("continents").map(({ a }) => a.split("¦")[1]))).toEqual({
    Asia: 10,
    Europe: 9,
    Africa: 8,
    "North America": 6,
    "South America": 6,
    Oceania: 3,
    Antarctica: 1,
  })
})

test("where wrong answers come from other lines, no two lines ask or answer the same", () => {
  for (const bank of ["enwords", "entrans", "ennum", "enopp", "capitals"]) {
    const lines = linesOf(bank)
    const doubled = (texts: string[]) => texts.filter((text, i) => texts.indexOf(text) !== i)
    expect({ bank, doubled: doubled(lines.map(({ pr }) => pr)) }).toEqual({ bank, doubled: [] })
    for (const part of [0, 1])
      expect({
        bank,
        part,
        doubled: doubled(lines.map(({ a }) => a.split("¦")[part] ?? a)),
      }).toEqual({ bank, part, doubled: [] })
  }
})

test("the animals have their years and groups, the stories their six children", () => {
  const animals = SC_ANIMALS.trim()
    .split("\n")
    .map(line => line.split("|"))
  expect(tally(animals.map(([grade]) => grade))).toEqual({ 1: 18, 2: 21, 3: 11, 4: 6, 5: 2 })
  expect(tally(animals.map(([, , group]) => group))).toEqual({ M: 28, B: 13, I: 6, F: 4, R: 4, S: 2, A: 1 })
  for (const [grade, animal, group] of animals) {
    expect(animal).toMatch(/^\p{Extended_Pictographic}\uFE0F? [a-zåäö]+$/u)
    if ("RA".includes(group)) expect(grade).toBe("3")
    if (group === "S") expect(grade).toBe("5")
  }
  expect(new Set(animals.map(([, animal]) => animal)).size).toBe(58)
  expect(SC_NAMES).toHaveLength(6)
  for (const name of SC_NAMES) {
    const [swedish, english, russian] = name.split("¦")
    expect(english).toBe(swedish)
    expect(russian).toMatch(/^[А-ЯЁ][а-яё]+$/)
  }
})

test("every emoji on show has a drawing", () => {
  const icons = [...SC_SUBJECTS, ...SC_TOPICS].map(({ icon }) => icon)
  const shown = [icons, SC_BANKS.enwords, SC_ANIMALS, SC_COUNTERS, SC_PICWORDS].join().match(EMOJI)!
  const drawings = emojiDrawings()
  expect(shown.filter(emoji => !drawings[emojiKey(emoji)])).toEqual([])
})
