import { beforeEach, expect, test } from "vitest"
import { times } from "../../kit/lists.ts"
import { S } from "../../shell/settings.ts"
import type { Op } from "../lang/language.ts"
import { startInEnglish } from "../setup.testing.ts"
import { answerText, frameCount, suCalcFrames, suCaption } from "./explain.ts"
import type { Sprite } from "./frame.ts"
import { type Box, suAppleLayout, suPeak } from "./layout.ts"
import { motionTime } from "./stage.ts"

beforeEach(startInEnglish)

function sum(text: string) {
  const signs = text.split(" ")
  return { nums: signs.filter((_, i) => i % 2 === 0), ops: signs.filter((_, i) => i % 2) as Op[] }
}
const explain = (text: string, W = 360, H = 260) => suCalcFrames(sum(text), W, H, "Mia")
const captions = (text: string) => explain(text).frames.map(one => suCaption(one).replaceAll("\u00a0", " "))

test.each([
  ["2 + 3 * 4", "=14"],
  ["20 - 8 / 2 / 2 - 1", "=17"],
  ["8 / 3", "=2r2"],
  ["-7 / 3", "=−3r2"],
  ["-2 * 0", "=0"],
  ["99999 * 99999 * 99999 * 99999 + 1", "=99996000059999600002"],
  ["999999999999999999999999 / 10", "=99999999999999999999999r9"],
  ["999999999999999999999999 + 1", "calc.too_long"],
  ["2 + 5 / 0", "calc.div0"],
  ["8 / 3 + 1", "calc.div_inexact"],
])("%s gives %s", (text, expected) => {
  const { result, rem, err } = explain(text)
  expect(err?.[0] ?? answerText(result, rem).replace(/\s/g, "")).toBe(expected)
})

test("a chain is told step by step, × first", () => {
  const told = captions("7 + 2 - 4 * 1")
  expect(told).toHaveLength(9)
  expect([told[0], told[1], told[3], told[8]]).toEqual([
    "Part 1 of 3 · 4 × 1. × and ÷ are done before + and −. 4 baskets.",
    "Every basket gets 1 apple.",
    "Part 2 of 3 · 7 + 2. Here come 7 apples to Mia.",
    "5 apples are left: 9 - 4 = 5. 7 + 2 − 4 × 1 = 5",
  ])
})

test.each([
  ["3 - 5", "5 is more than 3", "5 is more than 3"],
  ["-2 + 4", "Negative numbers", "Negative numbers"],
  ["21 + 20", "too big", "Here come 21"],
  ["61 / 2", "too big", "61 apples are shared"],
  ["60 + 41", "too big", "too big"],
])("%s has no picture, unless apples go up to 100 and it fits then", (text, without, upTo100) => {
  expect(captions(text)).toEqual([expect.stringContaining(without)])
  S.su.apples100 = true
  expect(captions(text)[0]).toContain(upTo100)
})

test("5 × 0 is told by the board alone", () => {
  expect(captions("5 * 0")).toEqual([""])
})

test("on any stage a story has the same frames, and its last shows as many apples as it tells of", () => {
  S.su.apples100 = true
  const some = [0, 1, 3, 7, 10, 37, 100]
  for (const op of ["+", "-", "*", "/"])
    for (const text of some.flatMap(a => some.map(b => `${a} ${op} ${b}`)))
      for (const [W, H] of [
        [340, 290],
        [756, 800],
      ]) {
        const { frames, result } = explain(text, W, H)
        expect(frames, text).toHaveLength(frameCount(sum(text)))
        if (frames.length < 3) continue
        const { sprites } = frames[2]
        const places = sprites.filter(one => one.t === "apple").map(({ x, y }) => `${x} ${y}`)
        expect(new Set(places).size, text).toBe(op === "/" ? Number.parseInt(text, 10) : result)
        expect(new Set(sprites.map(one => one.id)).size, text).toBe(sprites.length)
        expect(
          sprites.every(({ x }) => x > 0 && x < W),
          text,
        ).toBe(true)
      }
})

test("a sum in a caption stays on one line, unless it is very long", () => {
  const last = (text: string) => suCaption(explain(text).frames.at(-1)!)
  expect(last("60 / 10")).toBe("Every basket gets 6 apples: 60\u00a0÷\u00a010\u00a0=\u00a06.")
  expect(last("1 + 2 + 3 + 4 + 5 + 6")).toMatch(/1 \+ 2 \+ 3 \+ 4 \+ 5 \+ 6 = 21$/)
})

test("no caption counts one thing in the plural, or several in the singular", () => {
  const some = [1, 2, 3, 5]
  const told = [..."+-*/"].flatMap(op => some.flatMap(a => some.flatMap(b => captions(`${a} ${op} ${b}`))))
  expect(told.filter(text => /\b1 (more )?(apples|baskets|are)\b|[2-9] (apple|basket)\b/.test(text))).toEqual(
    [],
  )
})

/** What a basket with its handle, a counter or the apples around a point cover. */
function covered(one: Sprite): Box {
  const { x, y } = one
  if (one.t === "basket") return { ...one, y1: one.y1 - suPeak(one.y2 - one.y1) }
  const [w, h] = one.t === "apple" ? [one.r, one.r] : [0.25 * one.size * one.text.length, 0.4 * one.size]
  return { x1: x - w, x2: x + w, y1: y - h, y2: y + h }
}

const BOARDS: [string, number, number][] = [
  ["a phone", 340, 290],
  ["a phone held sideways", 292, 229],
  ["a phone beside the keypad", 340, 180],
  ["a phone held sideways beside the keypad", 292, 167],
  ["a tablet", 756, 722],
]

test.each(BOARDS)("on %s every apple lies whole on the stage", (_, W, H) => {
  S.su.apples100 = true
  const most = times(101, a => a)
  const tens = times(10, i => i + 1)
  const sums = most.flatMap(a => [`${a} + 0`, `${a} - 0`, ...tens.map(b => `${a} / ${b}`)])
  const faults = [...sums, ...tens.flatMap(a => tens.map(b => `${a} * ${b}`))].filter(text =>
    explain(text, W, H).frames.some(({ sprites }) =>
      // the stem rises by a third of the radius
      sprites.some(
        one =>
          one.t === "apple" &&
          (one.x < 1.1 * one.r || one.x > W - 1.1 * one.r || one.y < 1.35 * one.r || one.y > H - 1.1 * one.r),
      ),
    ),
  )
  expect(faults).toEqual([])
})

test.each(BOARDS)("on %s no basket covers another's apples or figure, and the heap lies free", (_, W, H) => {
  S.su.apples100 = true
  const faults: string[] = []
  const tens = times(10, i => i + 1)
  const sums = tens.flatMap(b => [...times(101, a => `${a} / ${b}`), ...tens.map(a => `${a} * ${b}`)])
  for (const text of sums) {
    const { sprites } = explain(text, W, H).frames[2]
    const baskets = sprites.filter(one => one.t === "basket")
    for (const basket of baskets) {
      const here = covered(basket)
      const hidden = sprites.filter(one => {
        const { x1, x2, y1, y2 } = covered(one)
        const inside =
          one.t === "apple" &&
          one.x > basket.x1 &&
          one.x < basket.x2 &&
          one.y > basket.y1 &&
          one.y < basket.y2
        return one !== basket && !inside && x1 < here.x2 && x2 > here.x1 && y1 < here.y2 && y2 > here.y1
      })
      if (hidden.length) faults.push(`${text}: ${basket.id} covers ${hidden.map(one => one.id)}`)
    }
  }
  expect(faults).toEqual([])
})

test("shared apples keep their ids and move; those left over stay and hop", () => {
  const [before, dealt, end] = explain("8 / 3").frames
  const moved = dealt.sprites.filter(one => before.sprites.some(was => was.id === one.id && was.y !== one.y))
  expect(moved.map(one => one.delay)).toEqual([0, 90, 180, 610, 700, 790])
  expect(end.hopIds).toEqual(["a6", "a7"])
})

test.each([
  ["3 + 2", 0, 890],
  ["8 - 3", 1, 1950],
  ["3 * 4", 1, 1950],
])("of %s, frame %i moves for %i ms", (text, i, ms) => {
  expect(motionTime(explain(text).frames[i])).toBe(ms)
})

test.each([
  [12, 360, 260, 6],
  [7, 360, 260, 5],
  [12, 360, 400, 4],
  [20, 800, 500, 5],
])("%i apples on %i × %i stand %i in a row", (apples, W, H, perRow) => {
  expect(suAppleLayout(apples, W, H).perRow).toBe(perRow)
})
