import { beforeEach, expect, test } from "vitest"
import { DATA, mergePack } from "../shell/content.ts"
import { LU_ALPHA, luCourseCards, luLetterPool, luWordOf, MIX } from "./words.ts"

function cards(words: Record<string, string>, courses: unknown[] = []): void {
  const entries = Object.entries(words).map(([key, sv]) => [key, { word: { sv }, prims: [] }])
  mergePack("test", { cards: Object.fromEntries(entries), courses })
}

beforeEach(() => {
  DATA.cards.clear()
  DATA.order = []
  DATA.courses.clear()
  DATA.courseOrder = []
})

test.each([
  ["älg", "ÄLG"],
  ["bi", "BI"],
  ["sköldpaddaxx", "SKÖLDPADDAXX"],
  ["sköldpaddaxxx", ""],
  ["ö", ""],
  ["is glass", ""],
  ["t-shirt", ""],
  ["кот", ""],
  ["idé", ""],
])("of the card %s, the word to spell is '%s'", (word, spelled) => {
  cards({ one: word })
  expect(luWordOf("one", "sv")).toBe(spelled)
  expect(luWordOf("one", "en")).toBe("")
})

test("decoys come from the letters in use, or from the whole alphabet while those are few", () => {
  cards({ a: "öra", b: "gris" })
  expect(luLetterPool("sv")).toBe(LU_ALPHA.sv)
  cards({ c: "bil", d: "x-ray" })
  expect(luLetterPool("sv").join("")).toBe("ABGILRSÖ")
})

test("a run takes the course's playable cards in order, or ten of all at random", () => {
  cards({ a: "apa", b: "t-shirt", c: "bil", d: "hus" }, [{ key: "one", cards: ["d", "b", "gone", "a"] }])
  expect(luCourseCards("one", "sv")).toEqual(["d", "a"])
  expect(luCourseCards("one", "ru")).toEqual([])
  expect(luCourseCards("none", "sv")).toEqual([])
  expect(luCourseCards(MIX, "sv").sort()).toEqual(["a", "c", "d"])
  cards(Object.fromEntries([..."efghijklmnop"].map(key => [key, `h${key}`])))
  const drawn = luCourseCards(MIX, "sv")
  expect(new Set(drawn).size).toBe(10)
  expect(DATA.order).toHaveLength(16)
})
