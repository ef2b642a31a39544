import { afterEach, expect, test, vi } from "vitest"
import { S } from "../shell/settings.ts"
import { ldArrow } from "./kit.ts"
import { ldSpeak, ldSpeakNow } from "./voice.ts"
import { LD_PAIRS, ldFill, ldL, ldNoun } from "./words.ts"

const LANGUAGES = ["sv", "en", "ru"] as const

test.each([
  ["Hej¦¦Привет", "Hej Hej Привет"],
  ["Hej¦Hello", "Hej Hello Hello"],
  ["¦Hello¦", " Hello Hello"],
])("the parts of %s", (text, parts) => {
  expect(LANGUAGES.map(language => ldL(text, language)).join(" ")).toBe(parts)
})

test.each([
  ["{a:o}", "4 äpplen|4 apples|4 яблока"],
  ["{one:m!}", "1 köttbulle|1 meatball|1 фрикадельку"],
  ["{zero}{empty}, {zero:o}", "0, 0 äpplen|0, 0 apples|0, 0 яблок"],
  ["{Eater}", "Hunden|The dog|Собака"],
  ["{T}", "x|x|x"],
  ["{half}", "only|only|только"],
  ["{braces}", "{a}|{a}|{a}"],
  ["{zz}{a!}{valueOf}", "{zz}{a!}{valueOf}|{zz}{a!}{valueOf}|{zz}{a!}{valueOf}"],
])("%s is filled", (template, filled) => {
  const counts = { a: 4, o: "apple", one: 1, m: "meatball", zero: 0, empty: "" }
  const words = {
    eater: LD_PAIRS[0].eat,
    T: "x",
    t: "y",
    half: { sv: "", en: "only", ru: "только" },
    braces: "{a}",
  }
  expect(LANGUAGES.map(language => ldFill(template, { ...counts, ...words }, language)).join("|")).toBe(
    filled,
  )
})

test("nouns follow their numbers", () => {
  expect([1, 2, 5, 11, 12, 14, 21, 22, 111].map(n => ldNoun(n, "apple", false, "ru")).join(", ")).toBe(
    "1 яблоко, 2 яблока, 5 яблок, 11 яблок, 12 яблок, 14 яблок, 21 яблоко, 22 яблока, 111 яблок",
  )
  expect([2, 11, 21].map(n => ldNoun(n, "star", true, "ru"))).toEqual(["2 звезды", "11 звёзд", "21 звезду"])
  expect(ldNoun(21, "apple", false, "en")).toBe("21 apples")
})

test("an arrow's line stops short of its tip", () => {
  expect(ldArrow(0, 0, 100, 0, "red")).toMatch(/x2="94.0" y2="0.0".*points="100,0 90.1,-4.8 90.1,4.8"/)
})

afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

test("signs are spoken as words, and with the voice off only what is asked for", () => {
  vi.useFakeTimers()
  const said: string[] = []
  vi.stubGlobal(
    "SpeechSynthesisUtterance",
    class {
      constructor(public text: string) {}
    },
  )
  vi.stubGlobal("speechSynthesis", {
    cancel() {},
    getVoices: () => [],
    speak: ({ text, lang }: SpeechSynthesisUtterance) => said.push(`${lang} ${text}`),
  })
  Object.assign(S, { ui: "ru", ld: { talk: false, seen: {} } })
  ldSpeakNow("3+2=5 кто-то")
  ldSpeak("тихо")
  vi.runAllTimers()
  expect(said).toEqual(["ru-RU 3 плюс 2 равно 5 кто-то"])
  expect(S.ld.talk).toBe(false)
})
