import { beforeAll, expect, test } from "vitest"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { type LumicardLog, readLog, stateAfter, stepsOf } from "./record.ts"
import { captionOf } from "./replay.ts"
import texts from "./texts.json"

const tile = (l: string, d = false) => ({ l, d })

const log = (change: object = {}, word: object = {}): LumicardLog => ({
  lang: "en",
  upper: true,
  showWord: false,
  words: [
    {
      key: "cat",
      word: "CAT",
      tray: [tile("T"), tile("X", true), tile("C"), tile("A")],
      events: [
        { i: 2, r: "right" },
        { i: 0, r: "wrong" },
        { i: 2, r: "undo" },
        { i: 1, r: "wrong" },
        { i: 2, r: "hint" },
        { i: 2, r: "right" },
        { i: 3, r: "right" },
        { i: 0, r: "right" },
      ],
      stars: 1,
      mistakes: 2,
      hints: 1,
      ...word,
    },
  ],
  ...change,
})

beforeAll(() => {
  S.ui = "en"
  TABLES.lu = inEnglish(texts)
})

test("every pick, hint and take-back is told", () => {
  const run = log()
  const told = stepsOf(run.words).map(step => captionOf(run, step))
  expect(told.map(({ text }) => text)).toEqual([
    "Word 1 of 1 - CAT",
    "C - right",
    "T - no, not that one. Tip: T is in the word, but it comes later. The next letter is A.",
    "took C back",
    "X - no, not that one. Tip: X is not in this word at all. The next letter is C.",
    "showed the way: C",
    "C - right",
    "A - right",
    "T - right",
    "CAT - finished, 1 star  (2 × ✗)",
  ])
  const kinds = "plain memory tip plain tip tip memory memory memory memory"
  expect(told.map(({ kind }) => kind || "plain").join(" ")).toBe(kinds)
})

test("captions show the letters as the child saw them", () => {
  const run = log({ upper: false })
  expect(captionOf(run, stepsOf(run.words)[2]).text).toMatch(/^t - .* The next letter is a\.$/)
})

test("the squares and the tray follow the events", () => {
  const [word] = log().words
  const states = word.events.map((_, k) => stateAfter(word, k + 1))
  expect(states.map(({ filled }) => filled)).toEqual([1, 1, 0, 0, 0, 1, 2, 3])
  expect(states.map(({ needed }) => needed).join("-")).toBe("A-A-C-C-C-A-T-")
  const used = ({ tray }: (typeof states)[0]) => tray.map(one => (one.used ? one.l : ".")).join("")
  expect(states.map(used).slice(0, 3)).toEqual(["..C.", "..C.", "...."])
  expect(used(states[7])).toBe("T.CA")
})

test("a run from a file is played only when all of it can be shown", () => {
  expect(readLog(JSON.parse(JSON.stringify(log())))).toEqual(log())
  const broken: unknown[] = [
    null,
    [],
    log({ lang: "__proto__" }),
    log({ words: [] }),
    log({ words: {} }),
    log({}, { word: "<b>" }),
    log({}, { word: "" }),
    log({}, { key: 7 }),
    log({}, { tray: [] }),
    log({}, { tray: [{ l: "<img>", d: true }] }),
    log({}, { events: [{ i: 4, r: "right" }] }),
    log({}, { events: [{ i: 0, r: "constructor" }] }),
    log({}, { stars: 1e9 }),
    log({}, { mistakes: "<b>" }),
  ]
  for (const data of broken) expect(readLog(data), JSON.stringify(data)).toBeNull()
})
