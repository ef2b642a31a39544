import { beforeEach, expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { completed } from "../kit/records.ts"
import { S } from "../shell/settings.ts"
import { SC_LUCK } from "./chance.ts"
import { SC_DEFAULTS } from "./defaults.ts"
import type { MadeQuestion } from "./question.ts"
import { newRound, roundKey, SC, scStars, settle, typedIsRight, typeKey } from "./round.ts"
import { questionSpeech, spokenForm } from "./speech.ts"
import { scFmt, scL } from "./texts.ts"
import { SC_TOPICS } from "./topics.ts"

const topic = (id: string) => SC_TOPICS.find(one => one.id === id)!

beforeEach(() => {
  S.ui = "sv"
  S.sc = completed(SC_DEFAULTS, undefined)
  SC_LUCK.source = seeded(3)
})

test("a missed question comes back once, last, and costs its first try", () => {
  newRound([topic("add")], 3, false)
  const missed = SC.queue[0].q
  settle(false)
  expect([SC.resolved, SC.queue.length]).toEqual([0, 10])
  for (let i = 0; i < 9; i++) settle(true)
  expect(SC.queue).toMatchObject([{ q: missed, retry: true, miss: true }])
  settle(false)
  expect([SC.resolved, SC.firstOk, SC.queue.length, SC.total]).toEqual([10, 9, 0, 10])
})

test("results are kept by topic or mixed subject, and year", () => {
  SC.pick = { grade: 3, subject: "math" }
  newRound([topic("add")], 3, false)
  expect(roundKey()).toBe("add_3")
  newRound([topic("add"), topic("sub")], 3, true)
  expect(roundKey()).toBe("mix_math_3")
  expect([100, 90, 89, 70, 69, 1, 0].map(scStars)).toEqual([3, 3, 2, 2, 1, 1, 0])
})

test.for([
  ["07", "7"],
  [",5", "0,5"],
  ["1,2,3", "1,23"],
  ["1234567890", "123456789"],
  ["123456789,", "123456789,"],
  ["12⌫⌫⌫4", "4"],
])("typing %s gives %s", ([keys, typed]) => {
  expect([...keys].reduce(typeKey, "")).toBe(typed)
})

test("a typed number is right whatever zeros end it", () => {
  expect(["2,50", "2,5", "2,6", "2,"].map(typed => typedIsRight(typed, 2.5))).toEqual([
    true,
    true,
    false,
    false,
  ])
})

test.for([
  ["ett¦one¦один", "ett", "one", "один"],
  ["ett¦¦один", "ett", "ett", "один"],
  ["¦one¦", "one", "one", "one"],
  ["hund¦собака", "hund", "hund", "собака"],
  ["katt", "katt", "katt", "katt"],
])("the text %s is read in each language", ([text, ...read]) => {
  const parts = (["sv", "en", "ru"] as const).map(ui => {
    S.ui = ui
    return scL(text)
  })
  expect(parts).toEqual(read)
})

test("numbers are written in the menu language", () => {
  expect([2.5, 0.1 + 0.2, 1000000, 0.125].map(scFmt)).toEqual(["2,5", "0,3", "1000000", "0,125"])
  S.ui = "en"
  expect(scFmt(2.5)).toBe("2.5")
})

test("signs are said as words", () => {
  S.ui = "en"
  const said = (text: string) => spokenForm(text).replace(/\s+/g, " ").trim()
  expect(said("3 + ?  = 7")).toBe("3 plus what? equals 7")
  expect(said("?")).toBe("what?")
  expect(said("Which word fits?  ___ hus")).toBe("Which word fits? ... hus")
  expect(said("8 ÷ 2 × 1 − 0 = ?")).toBe("8 divided by 2 times 1 minus 0 equals what?")
  S.ui = "ru"
  expect(said("2 ч 5 мин — сколько это минут?")).toBe("2 часа 5 минут — сколько это минут?")
  expect(said("1,5 м = ? см")).toBe("1,5 метра равно сколько? сантиметров")
  expect(said("?  + 3 = 7")).toBe("сколько? плюс 3 равно 7")
  expect(said("17  ?  13")).toBe("17 ... 13")
  expect(said("21 кр.  +  5 кр. Ты даёшь 100 кр. Сколько")).toBe(
    "21 крона плюс 5 крон. Ты даёшь 100 крон. Сколько",
  )
})

test("each part of a question is said in its own language", () => {
  const speech = (id: string, question: Partial<MadeQuestion>) =>
    questionSpeech({ kind: "choice", answer: "", key: "", topic: topic(id), ...question })
  S.ui = "ru"
  expect(speech("en_trans", { text: "Что значит «dog»?", choices: ["собака"] })).toEqual([
    ["Что значит ", "ru-RU"],
    ["dog", "en-GB"],
    ["собака", "ru-RU"],
  ])
  expect(speech("en_words", { text: "Как?", big: "🐶", choices: ["dog"] })).toEqual([
    ["Как?", "ru-RU"],
    ["dog", "en-GB"],
  ])
  expect(speech("en_gram", { text: "", big: "I ___ ten.", choices: ["am", "x".repeat(41)] })).toEqual([
    ["I  ...  ten.", "en-GB"],
  ])
  expect(speech("sv_punct", { choices: [".", "?"] })).toEqual([
    [".", "ru-RU"],
    ["?", "ru-RU"],
  ])
  expect(speech("clock", { kind: "num", text: "Который час?", big: "3", svg: "<svg/>" })).toHaveLength(1)
})
