import { readdirSync } from "node:fs"
import { expect, test } from "vitest"
import type { Prims } from "../src/shell/prims.ts"
import { cardPacks } from "./packs.ts"

interface Pack {
  cards: Record<string, { word: Record<string, string>; prims: Prims }>
  courses: { key: string; name: string[]; cards: string[] }[]
}

const files = cardPacks()
const packs = files.map(file => file.json as Pack)
const cards = new Map(packs.flatMap(pack => Object.entries(pack.cards)))
const courses = packs.flatMap(pack => pack.courses)

test("the program finds the cards it asks for by name, in the first pack", () => {
  expect(files[0].path).toBe("packs/00_builtin.json")
  const numbers = Array.from({ length: 20 }, (_, i) => `num_${i + 1}`)
  expect(Object.keys(packs[0].cards)).toEqual(
    expect.arrayContaining(["cat", "dog", "star", "banana", ...numbers]),
  )
})

test.each([
  ["sv", /^[A-ZÅÄÖ]{2,12}$/],
  ["en", /^[A-Z]{2,12}$/],
  ["ru", /^[А-ЯЁ]{2,12}$/],
])("every word can be spelled and stands for one card only: %s", (language, spelled) => {
  const seen = new Map<string, string>()
  const wrong: string[] = []
  for (const [key, { word }] of cards) {
    const text = word[language]
    if (!spelled.test(text) || seen.has(text)) wrong.push(`${key}: ${text} ${seen.get(text) ?? ""}`)
    seen.set(text, key)
  }
  expect(wrong).toEqual([])
})

test("each of the twelve themes has enough cards for the largest game of pairs", () => {
  expect(courses).toHaveLength(12)
  for (const { name, cards: keys } of courses) {
    expect(name.filter(Boolean)).toHaveLength(3)
    expect(keys.length).toBeGreaterThanOrEqual(12)
    expect(keys.length).toBeLessThanOrEqual(16)
    expect(keys.filter(key => !cards.has(key))).toEqual([])
  }
  const listed = courses.flatMap(course => course.cards)
  expect(new Set(listed).size).toBe(listed.length)
})

test("every card is drawn, inside its square and large enough to see", () => {
  const wrong = [...cards].filter(([, { prims }]) => {
    const points = prims.flatMap(shape => ("pts" in shape ? shape.pts : []))
    const [xs, ys] = [points.map(([x]) => x), points.map(([, y]) => y)]
    const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
    return !(
      left > -0.1 &&
      top > -0.1 &&
      right < 1.1 &&
      bottom < 1.1 &&
      Math.max(right - left, bottom - top) > 0.6
    )
  })
  expect(wrong.map(([key]) => key)).toEqual([])
})

test("every Swedish letter and number has its recording, under a name in composed form", () => {
  const letters = [..."ABCDEFGHIJKLMNOPQRSTUVWXYZÅÄÖ"].map(letter => `Sound-${letter}`)
  const numbers = [...cards.keys()].filter(key => key.startsWith("num_"))
  const names = readdirSync("public/sounds/sv").map(file => file.replace(/\.\w+$/, ""))
  expect(names.sort()).toEqual([...letters, ...numbers].sort())
})
