/** What the maths lessons are written with: chance, things, frames and fingers. */
import { times } from "../kit/lists.ts"
import { below, type Chance, luck, pick } from "../kit/random.ts"
import type { Scene, SceneThing } from "./model.ts"
import { LD_KIDS, LD_OBJ, type Noun } from "./words.ts"

/** Every draw of Learn comes from here, in a fixed order, so that a seeded source gives an example again. */
export const LD_LUCK: { source: Chance } = { source: luck }

export const ldRand = (): number => LD_LUCK.source.next()

/** A whole number from a to b. */
export const ldRi = (a: number, b: number): number => a + below(b - a + 1, LD_LUCK.source)

export const ldPick = <T>(list: readonly T[]): T => pick(list, LD_LUCK.source)

export const ldOne = (): Noun => ldPick(Object.keys(LD_OBJ) as Noun[])

export const oneOf = (...nouns: Noun[]): Noun => ldPick(nouns)

/** Two different children, as placeholder values. */
export function twoKids() {
  const one = ldPick(LD_KIDS)
  const [[p1, p1g], [p2, p2g]] = [one, ldPick(LD_KIDS.filter(kid => kid !== one))]
  return { p1, p1g, p2, p2g }
}

export const ldItems = (prefix: string, e: string, n: number, c: SceneThing["c"] = ""): SceneThing[] =>
  times(n, i => ({ id: prefix + i, e, c }))

/** The same things with the last n of them (or all) in another state. */
export const marked = (things: SceneThing[], c: SceneThing["c"], n = things.length): SceneThing[] =>
  things.map((thing, i) => (i >= things.length - n ? { ...thing, c } : thing))

export const ldSlots = (things: SceneThing[], size = 10): (SceneThing | null)[] =>
  times(size, i => things[i] ?? null)

export const tenFrames = (...groups: SceneThing[][]): Scene<"frames"> => ({
  k: "frames",
  frames: groups.map(things => ({ slots: ldSlots(things) })),
})

/** Each hand raises its thumb first. */
export const ldHandsUp = (l: number, r: number): boolean[] => times(10, i => i >= 5 - l && i < 5 + r)

/** Numbers the raised fingers, each hand from its thumb; the first `skip` of them stay bare. */
export function ldCountLabels(up: boolean[], offset = 0, skip = 0): string[] {
  const raised = [4, 3, 2, 1, 0, 5, 6, 7, 8, 9].filter(finger => up[finger])
  return times(10, finger =>
    raised.indexOf(finger) >= skip ? String(raised.indexOf(finger) + 1 + offset) : "",
  )
}

export const ldPlus = (a: number, b: number, sum?: number | string): string =>
  sum === undefined ? `${a} + ${b}` : `${a} + ${b} = ${sum}`
