import { beforeEach, expect, test, vi } from "vitest"
import { writeStored } from "../kit/stored.ts"
import { GIVEN_UP_KEY, replayLoad, replaySave } from "../shell/replay.ts"
import { giveUp, storedIn } from "./given-up.ts"

const store = new Map<string, string>()
let room = 0

beforeEach(() => {
  store.clear()
  room = 5_000_000
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => store.get(key) ?? null,
    setItem(key: string, text: string) {
      const others = [...store].filter(([one]) => one !== key)
      if (others.reduce((sum, [, stored]) => sum + stored.length, text.length) > room) throw new Error("full")
      store.set(key, text)
    },
  })
})

function replace(title: string, short: boolean, size = 0): void {
  writeStored("pn_a_save", { title, moves: "x".repeat(size) })
  giveUp(storedIn("pn_a_save"), { title, short })
}

const titles = () =>
  JSON.parse(store.get(GIVEN_UP_KEY) ?? "[]")
    .map(({ title }: { title: string }) => title)
    .join(" ")

test("games that had hardly begun never push out one that had got somewhere", () => {
  for (const title of "abc") replace(title, false)
  for (const title of "123456789") replace(title, true)
  expect(titles()).toBe("c b a 9 8 7 6 5")
  for (const title of "defghi") replace(title, false)
  expect(titles()).toBe("i h g f e d c b")
})

test("in a full store they make way before the history does, and never for nothing", () => {
  replaySave({ game: "a", when: "", title: "", summary: {}, data: "x".repeat(1000) })
  for (const title of "abc") replace(title, false, 1000)
  room = [...store.values()].join("").length + 500
  expect(writeStored("pn_b_save", "x".repeat(1000))).toBe(true)
  expect(titles()).toBe("c b")
  expect(writeStored("pn_b_save", "x".repeat(20_000))).toBe(false)
  expect(titles()).toBe("c b")
  expect(replayLoad()).toHaveLength(1)
  room += 20_000
  replace("huge", false, 20_000)
  expect(titles()).toBe("c b")
})
