import { expect, test } from "vitest"
import { seeded } from "../../kit/random.ts"
import { SU_LANGS } from "../lang/languages.ts"
import { SU_HILITE, suClockSvg } from "./dial.ts"
import { grab, turn } from "./hands.ts"
import { newQuestion } from "./practice.ts"
import { suclockDigital } from "./time.ts"

test.each([
  ["the long hand carries the short one", "both", 470, 100, [300, 60, 180, 300], "08:50"],
  ["it goes back over midnight", "both", 10, 100, [60, 350, 300], "23:50"],
  ["a press near the short hand takes that", "both", 180, 40, [110, 140], "04:00"],
  ["further out it takes the long one", "both", 180, 70, [110, 140], "03:05"],
  ["the short hand alone moves by five minutes", "hour", 182, 100, [0, 4], "03:12"],
] as const)("%s", (_, mode, t, dist, [press, ...angles], expected) => {
  const drag = grab(t, mode, press, dist)
  expect(suclockDigital(angles.map(a => turn(drag, mode, a)).at(-1)!)).toBe(expected)
})

test("an hour word lights its numeral, but the one of twenty one doesn't", () => {
  const lights = (h: number, segs = SU_LANGS.en.digitalSegs(h, 7)) =>
    segs
      .filter(seg => seg.part === "H")
      .map(seg => suClockSvg(60 * h + 7, "both", true, seg, "en").text.includes(SU_HILITE))
  expect([lights(9), lights(21), lights(23)]).toEqual([[true], [false, false], [false, false]])
  expect(lights(21, SU_LANGS.ru.timeSegs(21, 7))).toEqual([true])
})

test("a read question offers its neighbours, also around midnight", () => {
  const { quiz, t } = newQuestion("read", "quarters", undefined, { next: () => 0 })
  expect([t, quiz.choices[quiz.answer]]).toEqual([0, "12:00"])
  expect([...quiz.choices].sort()).toEqual(["11:45", "12:00", "12:15", "1:00"])
})

test("a set question is never the one before, and never starts solved", () => {
  const chance = seeded(1)
  let before: number | undefined
  for (let i = 0; i < 200; i++) {
    const { quiz, t } = newQuestion("set", "hours", before, chance)
    expect([quiz.target % 60, quiz.target === before, quiz.target % 720 === t]).toEqual([0, false, false])
    before = quiz.target
  }
})
