import { beforeEach, expect, test, vi } from "vitest"
import { TABLES } from "../shell/content.ts"
import { STORE } from "./objects.testing.ts"
import type { BookRecord } from "./sources.ts"
import { earlierId, earlierTitle, isFull, removeBook, storeBook } from "./store.ts"

vi.mock("../shell/objects.ts", () => import("./objects.testing.ts"))

/** A book made here, with one file that tells who read what. */
const version = (at: number, reading: string, more: Partial<BookRecord> = {}): BookRecord => ({
  data: {
    id: "cat",
    title: "Cat",
    made: { next: 1 },
    pages: [],
    tracks: [],
  } as unknown as BookRecord["data"],
  files: { "a.wav": new Blob([reading]) },
  at: new Date(at).toISOString(),
  ...more,
})

const shelf = async () =>
  Object.fromEntries(
    await Promise.all(
      [...STORE.records].map(async ([id, { data, files }]) => {
        expect(data.id).toBe(id)
        return [id, `${data.title}: ${await files["a.wav"].text()}`]
      }),
    ),
  )

beforeEach(() => {
  TABLES.xv = {
    ru: { "rep.earlier": "{title} (прежняя)" },
    en: { "rep.earlier": "{title} (earlier)", "rep.earlier.nth": "{title} (earlier {n})" },
  }
  Object.assign(STORE, { records: new Map(), writes: 0, broken: false })
})

const feed = { id: "cat", sha: "a" }
const waiting = { ...version(2, "").data, pages: [{ id: "p1", kept: {} }] }

test.each<[what: string, there: Partial<BookRecord> & object, known: number | undefined, kept: boolean]>([
  ["work that the writer hasn't seen", {}, undefined, true],
  ["work that has gone on since the writer saw it", {}, 1, true],
  ["the very version that the writer goes on from", {}, 2, false],
  ["a backup that an earlier version of the app took in", { untouched: true } as object, undefined, true],
  ["a book of the server", { feed }, undefined, false],
  ["a book of the server with readings that no file holds", { feed, data: waiting }, undefined, true],
  ["a book of the shared library", { library: true }, undefined, false],
])("%s, when another version is stored", async (_, there, known, kept) => {
  await storeBook("cat", version(2, "grandma", there))
  const aside = await storeBook(
    "cat",
    version(3, "new"),
    known ? { at: new Date(known).toISOString() } : undefined,
  )
  expect(aside).toBe(kept ? "Cat (earlier)" : "")
  expect(await shelf()).toEqual({
    cat: "Cat: new",
    ...(kept && { "cat-earlier": "Cat (earlier): grandma" }),
  })
})

test("two windows that save by turns keep the readings of both, in two books", async () => {
  const start = version(1, "start")
  await storeBook("cat", start)
  const windows = [1, 2].map(() => ({ at: start.at, read: "" }))
  for (let turn = 0; turn < 6; turn++) {
    const [mine, name] = [windows[turn % 2], "ab"[turn % 2]]
    mine.read += name
    // both in the same millisecond
    const record = version(10 + (turn >> 1), mine.read)
    await storeBook("cat", record, mine)
    mine.at = record.at
  }
  expect(await shelf()).toEqual({ cat: "Cat: bbb", "cat-earlier": "Cat (earlier): aaa" })
})

test("each book that is put aside has a place of its own, and a full store changes nothing", async () => {
  for (const at of [1, 2, 3]) await storeBook("cat", version(at, `${at}`))
  const books = { cat: "Cat: 3", "cat-earlier": "Cat (earlier): 1", "cat-earlier-2": "Cat (earlier 2): 2" }
  expect(await shelf()).toEqual(books)
  STORE.broken = true
  await expect(storeBook("cat", version(4, "4"))).rejects.toThrow("broken")
  expect(await shelf()).toEqual(books)
})

test.each([
  ["cat", "Cat (my own)", "Cat (my own) (earlier 2)"],
  ["cat-earlier", "Cat (earlier)", "Cat (earlier 2)"],
  ["cat-earlier-3", "Cat (прежняя 3)", "Cat (earlier 2)"],
])("an earlier version of %s, called %s, is called %s", async (id, title, result) => {
  const place = earlierId(id, ["cat", "cat-earlier", "cat-earlier-3"])
  expect([place, earlierTitle(title, place)]).toEqual(["cat-earlier-2", result])
})

test("a book that somebody has gone on with is removed only by those who have seen that", async () => {
  const seen = version(1, "seen")
  await storeBook("cat", seen)
  // as another window does it
  STORE.records.set("cat", version(2, "newer"))
  expect(await removeBook("cat", seen.at)).toBe(false)
  expect(await shelf()).toEqual({ cat: "Cat: newer" })
  expect(await removeBook("cat", version(2, "").at)).toBe(true)
  expect(STORE.records.size).toBe(0)
})

test.each([
  [new DOMException("", "QuotaExceededError"), true],
  [new DOMException("Failed to write blobs (IOError)", "DataError"), true],
  [new Error("no picture"), false],
  [undefined, false],
])("%s tells of a full phone: %s", (error, full) => {
  expect(isFull(error)).toBe(full)
})
