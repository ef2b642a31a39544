import { expect, test } from "vitest"
import { countedText, fillMarks, fillNames, fillPlaces, textOf } from "./texts.ts"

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

test("after a figure of one a text takes the words of its singular", () => {
  const table = {
    en: {
      cards: "Here come {n} cards: {a} rows, {b:+d} columns are {who}'s",
      "cards.one": "Here comes {n} card: {a} row, {b:+d} column is {who}'s",
      dice: "%s puts %s dice and %+d tokens there",
      "dice.one": "%s puts %s die and %+d token there",
    },
    sv: { cards: "Kort: {n}" },
  }
  for (const [n, a, b, told] of [
    [1, 5, 1, "Here comes {n} card: {a} rows, {b:+d} column is {who}'s"],
    [0, 1, 21, "Here come {n} cards: {a} row, {b:+d} columns are {who}'s"],
  ] as const)
    expect(countedText(table, "en", "cards", { b, who: "1", a, n })).toBe(told)
  expect(countedText(table, "en", "dice", ["Bo", 1, 2])).toBe("%s puts %s die and %+d tokens there")
  expect(countedText(table, "sv", "cards", { n: 1 })).toBe("Kort: {n}")
  expect(countedText(table, "sv", "dice", ["Bo", 1, 2])).toBe("%s puts %s die and %+d tokens there")
})
