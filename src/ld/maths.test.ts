import { expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { S } from "../shell/settings.ts"
import { LD_LUCK, ldCountLabels, ldHandsUp } from "./maths.ts"
import type { LessonScene, SceneThing } from "./model.ts"
import { linePicture } from "./pictures.ts"
import { LD_LESSONS } from "./registry.ts"
import { ldMakeLesson } from "./words.ts"

const MATHS = LD_LESSONS.filter(({ sec }) => !sec)

const make = (id: string, first: boolean) => ldMakeLesson(MATHS.find(lesson => lesson.id === id)!, first)

/** The things of a scene, by row, frame or plate. */
function groups(scene: LessonScene): SceneThing[][] {
  if (scene.k === "row") return [scene.items]
  if (scene.k === "share") return [scene.pile ?? [], ...scene.plates]
  return scene.k === "frames" ? scene.frames.map(({ slots }) => slots.filter(slot => slot !== null)) : []
}

const ids = (scene: LessonScene) => groups(scene).map(things => things.map(({ id = "*" }) => id).join(" "))

test("fingers are counted from each thumb outwards", () => {
  expect(ldCountLabels(ldHandsUp(3, 2)).join()).toBe(",,3,2,1,4,5,,,")
  expect(ldCountLabels(ldHandsUp(0, 2), 5).join()).toBe(",,,,,6,7,,,")
  expect(ldCountLabels(ldHandsUp(5, 2), 0, 5).join()).toBe(",,,,,6,7,,,")
})

test("a ten is made in the fuller frame, with the last things of the other", () => {
  const [, holes, moved] = make("bridge10", true).steps.map(({ scene }) => ids(scene))
  expect(holes).toEqual(["a0 a1 a2 a3 a4 a5 a6", "b0 b1 b2 b3 b4 b5 b6 b7 * *"])
  expect(moved).toEqual(["a0 a1 a2 a3 a4", "b0 b1 b2 b3 b4 b5 b6 b7 a5 a6"])
})

test("a number line names no more numbers than can be read, and the ones that matter", () => {
  const named = (pts: number[]) =>
    [...linePicture({ min: 0, max: 20, pts }).matchAll(/>(\d+)</g)]
      .map(([, n]) => Number(n))
      .sort((a, b) => a - b)
  expect(named([8, 12])).toEqual([5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15])
  expect(named([1, 3])).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10])
  expect(named([14, 20])).toEqual([10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20])
})

test("sharing deals one to each plate in turn", () => {
  expect(ids(make("share", true).steps[1].scene)).toEqual(["s6 s7 s8 s9 s10 s11", "s0 s3", "s1 s4", "s2 s5"])
})

test.each([
  ["count", [0.9, 0, 0.99], { o: "balloon", n1: 3, n2: 10 }],
  ["plus", [0, 0.99, 0.99, 0.3, 0.4], { o: "apple", a: 6, b: 4, p1: { en: "Max" }, p2g: { ru: "Лены" } }],
  ["bridge10", [0, 0, 0.5, 0.99, 0.99, 0, 0], { a: 6, b: 9, o: "car", need: 1, rest: 5 }],
  ["minus", [0.3, 0, 0.99], { o: "cookie", t: 4, k: 3 }],
  ["minus10", [0.99, 0.8, 0, 0, 0.99], { t: 12, k: 3, o: "cookie" }],
  ["countup", [0.99, 0], { a: 3, b: 9 }],
  ["doubles", [0.99, 0.2], { n: 9, o: "star" }],
  ["times", [0, 0.99, 0.2], { k: 2, m: 5, o: "apple" }],
  ["share", [0.99, 0, 0.5], { c: 4, per: 2, o: "star" }],
  ["place", [9.5 / 79, 0], { n: 21 }],
  ["nine", [0.99], { n: 9, p: 81 }],
])("%s draws its example in a fixed order", (id, draws, values) => {
  const left = [...draws]
  LD_LUCK.source = { next: () => left.shift() ?? expect.unreachable("one draw too many") }
  expect(make(id, false).V).toMatchObject(values)
  expect(left).toEqual([])
})

/** Works a sum out from left to right. */
function worked(sum: string): number {
  const [first, ...rest] = sum.trim().split(" ")
  let value = Number(first)
  for (let i = 0; i < rest.length; i += 2) {
    const n = Number(rest[i + 1])
    value = { "+": value + n, "−": value - n, "×": value * n, "÷": value / n }[rest[i]] ?? Number.NaN
  }
  return value
}

test.each(MATHS.map(({ id }) => id))("every example of %s is true and shows what it says", id => {
  LD_LUCK.source = seeded(7)
  for (let n = 0; n < 150; n++) {
    S.ui = (["sv", "en", "ru"] as const)[n % 3]
    const { steps } = make(id, n < 3)
    for (const { say, eq = "", scene } of steps) {
      expect(say + eq).not.toMatch(/[{}]|undefined|NaN/)
      for (const [, sum, result] of eq.matchAll(/([^,]+) = (\d+)/g))
        expect(worked(sum), eq).toBe(Number(result))
      const named = groups(scene).flatMap(things => things.flatMap(thing => thing.id ?? []))
      expect(new Set(named).size).toBe(named.length)
    }
    const { eq, scene } = steps.at(-1)!
    const left = groups(scene).map(things => things.filter(({ c }) => c !== "x").length)
    const result = Number(eq?.match(/\d+$/))
    if (eq?.includes("÷")) expect(left.slice(1).filter(count => count !== result)).toEqual([])
    else if (left.length)
      expect(
        left.reduce((a, b) => a + b),
        eq,
      ).toBe(result)
  }
})
