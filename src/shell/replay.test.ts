import { beforeEach, expect, test, vi } from "vitest"
import { onStored, writeIfRoom, writeStored } from "../kit/stored.ts"
import { REPLAY_KEY, replayLoad, replayReplace, replaySave } from "./replay.ts"

let room = 0
const store = new Map<string, string>()

beforeEach(() => {
  room = 5_000_000
  store.clear()
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => store.get(key) ?? null,
    setItem(key: string, text: string) {
      const others = [...store].filter(([one]) => one !== key)
      if (others.reduce((sum, [, stored]) => sum + stored.length, text.length) > room) throw new Error("full")
      store.set(key, text)
    },
  })
})

const entry = (title: string, size = 0) => ({
  game: "memory",
  when: title,
  title,
  summary: {},
  data: "x".repeat(size),
})
const titles = () =>
  replayLoad()
    .map(one => one.title)
    .join(" ")

test("the newest twelve are kept", () => {
  for (let i = 1; i <= 14; i++) expect(replaySave(entry(String(i)))).toBe(true)
  expect(titles()).toBe("14 13 12 11 10 9 8 7 6 5 4 3")
})

test("hands push out no games, and games no hands", () => {
  for (let i = 1; i <= 13; i++) {
    replaySave(entry(`game${i}`))
    replaySave({ ...entry(`hand${i}`), hand: true })
  }
  expect(titles()).toMatch(/^hand13 game13 .* hand2 game2$/)
})

test("work that is saved again takes its own earlier place, and keeps it when the write fails", () => {
  for (let i = 1; i <= 11; i++) replaySave(entry(String(i)))
  replayReplace(null, entry("a"))
  expect(replayReplace(entry("a"), entry("b"))).toBe(true)
  expect(titles()).toBe("b 11 10 9 8 7 6 5 4 3 2 1")
  expect(replayReplace(entry("b"), entry("huge", 1_900_000))).toBe(false)
  expect(titles()).toBe("b 11 10 9 8 7 6 5 4 3 2 1")
})

test("large games push out the oldest, so that the store keeps room for the rest", () => {
  for (const title of ["a", "b", "c", "d"]) replaySave(entry(title, 450_000))
  expect(titles()).toBe("d c b")
  expect(replaySave(entry("huge", 1_900_000))).toBe(false)
  expect(titles()).toBe("d c b")
})

test("pictures that take much room leave the last twelve games theirs, and games leave them theirs", () => {
  const draw = (title: string) => replaySave({ ...entry(title, 75_000), worth: 1 })
  for (let i = 1; i <= 25; i++) draw(`left${i}`)
  for (let i = 1; i <= 13; i++) replaySave(entry(`game${i}`, 24_000))
  expect(draw("left26")).toBe(true)
  expect(titles()).toMatch(/^left26 game13 .* game2 left25 .* left8$/)
})

test("in a fuller store the oldest go until the new one fits, or nothing changes", () => {
  for (const title of ["a", "b", "c"]) replaySave(entry(title, 1000))
  room = 2500
  expect(replaySave(entry("d", 1000))).toBe(true)
  expect(titles()).toBe("d c")
  room = 500
  expect(replaySave(entry("e", 1000))).toBe(false)
  expect(titles()).toBe("d c")
})

test("what was made outlives games, and what was saved by a tap goes last", () => {
  const save = (title: string, worth: number) => replaySave({ ...entry(title, 1000), worth })
  for (let i = 1; i <= 31; i++) save(`tap${i}`, 2)
  for (let i = 1; i <= 31; i++) save(`left${i}`, 1)
  for (let i = 1; i <= 13; i++) save(`game${i}`, 0)
  expect(titles()).toMatch(/^game13 .* game2 left31 .* left2 tap31 .* tap2$/)
  room = 7500
  expect(writeStored("another", "x".repeat(3000))).toBe(true)
  expect(titles()).toBe("tap31 tap30 tap29 tap28")
  expect(save("game14", 0)).toBe(false)
  expect(save("tap32", 2)).toBe(true)
  expect(titles()).toBe("tap32 tap31 tap30 tap29")
  store.delete("another")
  expect([save("left14", 1), save("game14", 0), save("game15", 0), save("left15", 1)]).toEqual(
    Array(4).fill(true),
  )
  expect(titles()).toBe("left15 left14 tap32 tap31 tap30 tap29")
  room = 6200
  expect(save("game16", 0)).toBe(false)
  expect(titles()).toBe("left15 left14 tap32 tap31 tap30 tap29")
})

test("a damaged store starts anew", () => {
  store.set(REPLAY_KEY, "{")
  expect(replayLoad()).toEqual([])
  store.set(REPLAY_KEY, '{"a":1}')
  expect(replayLoad()).toEqual([])
})

test("what is written in vain costs nothing, though somebody notes each change in the store", () => {
  for (const title of "abc") replaySave(entry(title, 100))
  room = [...store.values()].join("").length
  onStored(() => writeIfRoom("pn_note", Date.now()))
  expect(writeStored("pn_large", "x".repeat(room))).toBe(false)
  expect(titles()).toBe("c b a")
  onStored(() => {})
})
