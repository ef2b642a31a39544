/*
 * Checks the book lists in the public folder against the files beside them and against the book
 * model. The lists are read from disk as they stand, so a sound that is replaced without its new
 * length in the list fails here. Files and lengths are checked for both lists, recordings and
 * opening levels for the built-in books alone.
 */
import { existsSync, readFileSync } from "node:fs"
import { join } from "node:path"
import { expect, test } from "vitest"
import { XvBook } from "../model/book.ts"
import { type BookData, type MediaRef, xvPaths } from "../model/description.ts"
import { xvLevelIds } from "../model/levels.ts"
import { lengthMs } from "./sound/files.mjs"

const shipped = (path: string) => join(import.meta.dirname, "../../../public", path)
const read = (path: string) => JSON.parse(readFileSync(shipped(path), "utf8"))

/**
 * Walks arrays and objects alike. Anything with an f counts as a sound and isn't searched further.
 */
const soundsIn = (value: unknown): MediaRef[] => {
  if (typeof value !== "object" || !value) return []
  return "f" in value ? [value as MediaRef] : Object.values(value).flatMap(soundsIn)
}

test.each(["xv/index.json", "xv/pool.json"])("%s names files that exist, with their true lengths", list => {
  const named = read(list)
  expect(xvPaths(named).filter(path => !existsSync(shipped(path)))).toEqual([])
  const sounds = soundsIn(named)
  // Without this, a list in which no sounds were found would pass the next check.
  expect(sounds).not.toEqual([])
  // The negated comparison also catches a length of NaN, and a missing ms counts as 0.
  expect(sounds.filter(({ f, ms = 0 }) => !(Math.abs(lengthMs(shipped(f)) - ms) <= 30))).toEqual([])
})

test("every page and every word of a built-in book is recorded in all three languages", () => {
  for (const data of read("xv/index.json").books as BookData[])
    for (const track of ["sv", "en", "ru"]) {
      const [pages, , words, recorded] = new XvBook(data).coverage(track)
      expect([pages, recorded], `${data.id} in ${track}`).toEqual([data.pages.length, words])
    }
})

test("a built-in book opens at the level that the shelf is set to", () => {
  const books = (read("xv/index.json").books as BookData[]).map(data => new XvBook(data))
  for (const level of xvLevelIds())
    expect(books.map(book => book.startLevel(level, "sv"))).toEqual(books.map(() => level))
})
