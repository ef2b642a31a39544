import { beforeEach, expect, test } from "vitest"
import { suCalcFrames } from "./calc/explain.ts"
import type { Sum } from "./calc/sums.ts"
import { calcCaption, clockCaption, countCaption, sayCaption } from "./captions.ts"
import { SU_LANGS } from "./lang/languages.ts"
import { suReplayPlayer } from "./replay.ts"
import { startInEnglish } from "./setup.testing.ts"

beforeEach(startInEnglish)

const { en, sv } = SU_LANGS

test.each([
  [null],
  [{ kind: "toString", values: [1] }],
  [{ kind: "count", lang: "constructor", values: [1] }],
  [{ kind: "count", values: [1e30] }],
  [{ kind: "count", values: Array(401).fill(1) }],
  [{ kind: "say", items: [{ t: "say", n: "<b>" }] }],
  [{ kind: "say", items: [{ t: "quiz", n: "4", right: true }] }],
  [{ kind: "calc", sums: [{ nums: [1, 2], ops: ["+", "+"] }] }],
  [{ kind: "calc", sums: [{ nums: [1.5, 2], ops: ["+"] }] }],
  [{ kind: "calc", sums: [{ nums: ["1".repeat(25), 2], ops: ["+"] }] }],
  [{ kind: "calc", sums: [{ a: 1, op: "valueOf", b: 2 }] }],
  [{ kind: "clock", items: [{ t: 1440, how: "now" }] }],
  [{ kind: "clock", mode: "<i>", items: [{ t: 1, how: "now" }] }],
])("damaged record %# opens nothing", data => {
  expect(suReplayPlayer(data)).toBeNull()
})

test("a calculator replay has a step for each frame, also of old, long and broken sums", () => {
  const sums = [
    { a: 8, op: "/", b: 3 },
    { nums: ["9007199254740993", 2], ops: ["+"] },
    { nums: [1, 0], ops: ["/"] },
  ]
  const player = suReplayPlayer({ kind: "calc", sums })!
  expect(player.steps).toBe(5)
  expect([3, 4, 5].map(n => player.title(n).replaceAll("\u00a0", ""))).toEqual([
    "8 ÷ 3 = 2 r 2",
    "9007199254740993 + 2 = 9007199254740995",
    "1 ÷ 0",
  ])
})

function lastOf(sum: Sum) {
  const { frames } = suCalcFrames(sum, 360, 260, "Mia")
  return calcCaption(sum, frames, frames.length - 1)
}

const down = [10, 9, 8, 7, 6, 5, 4, 3, 2, 1]
const wrong = { t: "quiz", n: "42", typed: "24", right: false } as const
// first the short hand, then the long one
const set = [240, 270].map(t => ({ t, how: "drag" as const, target: 270, right: t === 270 }))

test.each([
  [() => countCaption([8, 9, 10, 11], 3, en), "memory", /^10 - ten. A whole ten: 10!$/],
  [
    () => countCaption([8, 9, 100], 3, en),
    "tip",
    /hundred: 100! {2}· {2}Counted 3 numbers, from 8 to 100. Tip/,
  ],
  [() => countCaption(down, 10, en), "memory", /from 10 to 1.$/],
  [() => countCaption([...down, 5], 11, en), "", /Counted 11 numbers.$/],
  [() => countCaption([1, ...down], 11, en), "", /Counted 11 numbers.$/],
  [() => sayCaption([{ t: "say", n: "21" }], 1, en), "tip", /said: twenty-one.*Tried 1.*Tip/],
  [() => sayCaption([wrong, { ...wrong, right: true }], 2, en), "tip", /42. Right!.*1 right of 2$/],
  [() => lastOf({ nums: [8, 3], ops: ["/"] }), "memory", /remainder 2. There was a remainder/],
  [() => lastOf({ nums: [3, 5], ops: ["-"] }), "tip", /minus sign. The answer is below zero/],
  [() => lastOf({ nums: [0, 5], ops: ["*"] }), "", /^0 × 5 = 0$/],
  [() => lastOf({ nums: [50, 1], ops: ["-"] }), "tip", /above. 50 − 1 = 49 - the numbers are too big/],
  [() => lastOf({ nums: [3, 0], ops: ["/"] }), "tip", /cannot divide by zero/],
  [
    () => clockCaption(Array(2).fill({ t: 450, how: "drag" }), 1, en),
    "memory",
    /seven \(07:30\). Quarter or half/,
  ],
  [
    () => clockCaption([{ t: 60, how: "drag", target: 0, right: false }], 1, en),
    "tip",
    /showed one o'clock, but the goal was twelve o'clock.*0 right of 1$/,
  ],
  [
    () => clockCaption([{ t: 60, how: "read", right: false, picked: "2:00" }], 1, en),
    "tip",
    /was one o'clock, but you picked 2:00/,
  ],
  [() => clockCaption([{ t: 625, how: "drag" }], 1, en), "tip", /^The time is twenty-five past ten \(/],
  [() => clockCaption([{ t: 625, how: "drag" }], 1, sv), "tip", /^The time is tjugofem över tio \(/],
  [() => clockCaption(set, 1, en), "memory", /^The time is four o'clock/],
  [() => clockCaption(set, 2, en), "memory", /1 right of 1$/],
])("caption %# tells the grown-up what happened", (caption, kind, text) => {
  const told = caption()
  expect({ ...told, text: told.text.replaceAll("\u00a0", " ") }).toEqual({
    kind,
    text: expect.stringMatching(text),
  })
})
