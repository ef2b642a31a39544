import { expect, test } from "vitest"
import { fillMarks, fillNames, fillPlaces, textOf } from "./texts.ts"

test("a text comes in the wished language, else in English, else as its key", () => {
  const table = { en: { a: "yes", b: "no" }, ru: { a: "да", b: "" } }
  expect(textOf(table, "ru", "a")).toBe("да")
  expect(textOf(table, "ru", "b")).toBe("")
  expect(textOf(table, "sv", "a")).toBe("yes")
  expect(textOf(table, "sv", "constructor")).toBe("constructor")
  expect(textOf(undefined, "sv", "a")).toBe("a")
})

test("placeholders are filled in one pass, so names with signs stay as typed", () => {
  expect(fillNames("{who} beats {n}, {x}", { who: "$& {n}", n: 3 })).toBe("$& {n} beats 3, {x}")
  expect(fillPlaces("{1} {0} {2}", ["{1}", "b"])).toBe("b {1} {2}")
  expect(fillMarks("%s: %+d of %d, 100%% %s", ["%d $1", 0, 7])).toBe("%d $1: +0 of 7, 100% %s")
})

test("one of a thing is told in the singular", () => {
  expect(fillMarks("%s puts %s dice and %+d tokens there", ["Player 1", 1, 1])).toBe(
    "Player 1 puts 1 die and +1 token there",
  )
  expect(fillNames("{who} cards: from {a} to {b} cards", { who: "Player 1", a: 1, b: 1 })).toBe(
    "Player 1 cards: from 1 to 1 card",
  )
  expect(fillNames("{n} points", { n: 11 })).toBe("11 points")
  expect(fillPlaces("{0} tries, {1} more books", [1, 1])).toBe("1 try, 1 more book")
  for (const [n, told] of [
    [1, "1 hole was, 1 new or changed book is, 1 gång"],
    [2, "2 holes were, 2 new or changed books are, 2 gånger"],
  ] as const)
    expect(fillNames("{n} holes were, {n} new or changed book(s) are, {n} gång(er)", { n })).toBe(told)
})
