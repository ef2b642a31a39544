import { beforeEach, expect, test, vi } from "vitest"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { TK_HOF_KEY, tkHofLoad, tkHofRecord } from "./hall.ts"
import { type TkReplay, tkReplayCaption, tkReplayPlayer } from "./replay.ts"
import { type TkMove, tkBest, tkNewHoles } from "./rules.ts"
import texts from "./texts.json"

TABLES.tk = inEnglish(texts)

const store = new Map<string, string>()
vi.stubGlobal("localStorage", {
  getItem: (key: string) => store.get(key) ?? null,
  setItem: store.set.bind(store),
})
beforeEach(() => store.clear())

const result = (score: number) => ({ score, time: 60, date: "", holes: tkNewHoles(), pool: [1] })

test("the Hall of Fame keeps ten results, a new one after its equals", () => {
  const places = [5, 9, 5, 1, 1, 1, 1, 1, 1, 1, 1, 7].map(score => tkHofRecord("countdown", result(score)))
  expect(places).toEqual([1, 1, 3, 4, 5, 6, 7, 8, 9, 10, 0, 2])
  expect(tkHofLoad().countdown).toHaveLength(10)
})

test("the best come first, and what is of a wrong shape in the Hall of Fame counts as none", () => {
  const stopwatch = [
    null,
    { ...result(1), holes: { top: [] } },
    { ...result(2), pool: ["<b>"] },
    result(3),
    result(5),
  ]
  store.set(TK_HOF_KEY, JSON.stringify({ countdown: "x", stopwatch }))
  expect(tkHofLoad()).toEqual({ countdown: [], stopwatch: [result(5), result(3)], timeless: [] })
})

const pool0 = [4, 6, 9, 11, 12, 12, 12, 13, 13, 14, 14, 14, 15, 15]
const put = (i: number, v: number, old: number | null = null): TkMove => ({ t: "p", s: "left", i, v, old })
const game: TkReplay = {
  pool0,
  events: [put(0, 6), put(1, 9), put(2, 14), put(2, 15, 14), { t: "r", s: "left", i: 0, v: 6 }],
}

test.each([
  [1, "", "Die 6 is placed: Left, hole 1."],
  [3, "tip", "Left is full but not correct: 6 + 9 = 14."],
  [4, "memory", "Die 14 went back to the pool. Left is correct: 6 + 9 = 15. That is +30 points."],
  [
    5,
    "tip",
    "not any more.  ·  End: -164 points. 0 of 4 equations correct, 12 dice left in the pool. Points lost: 164. The best possible was 66 points: Right 15 − 4 = 11 · Bottom",
  ],
])("the caption of move %i", (n, kind, text) => {
  expect(tkReplayCaption(game, n)).toEqual({ kind, text: expect.stringContaining(text) })
})

test("the best score is praised, and its empty holes still get their tip", () => {
  const { sides, holes } = tkBest(pool0)
  const events = sides.flatMap(s => holes[s].map((v, i) => ({ ...put(i, v!), s })))
  const { text, kind } = tkReplayCaption({ pool0, events }, events.length)
  expect(text).toMatch(/Perfect .* Tip: 4 holes/)
  expect(kind).toBe("tip")
})

test("a replay that no game can have left opens nothing", () => {
  expect(tkReplayPlayer(game)?.steps).toBe(5)
  const moves = [put(3, 6), put(0, 5), put(0, 6, 9), { ...put(0, 6), s: "__proto__" }, null]
  for (const data of [
    null,
    { pool0 },
    { ...game, pool0: ["<i>"] },
    ...moves.map(move => ({ pool0, events: [move] })),
  ])
    expect(tkReplayPlayer(data)).toBeNull()
})
