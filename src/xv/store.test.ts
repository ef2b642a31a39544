import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { TABLES } from "../shell/content.ts"
import { isFull } from "../shell/disk.ts"
import { STORE } from "./objects.testing.ts"
import { bringBookBack, dropExpired } from "./removed.ts"
import { type BookRecord, storedBook, storedBooks } from "./sources.ts"
import { earlierId, earlierTitle, removeBook, storeBook } from "./store.ts"

vi.mock("../shell/objects.ts", () => import("./objects.testing.ts"))
vi.mock("../shell/disk.ts", () => import("./objects.testing.ts"))

/** A book made here, with one file that tells who read what. */
const version = (at: number, reading: string, more: Partial<BookRecord> = {}): BookRecord => ({
  data: {
    id: "cat",
    title: "Cat",
    made: { next: 1 },
    pages: [{}],
    tracks: [],
  } as unknown as BookRecord["data"],
  files: { "a.wav": new Blob([reading]) },
  at: new Date(at).toISOString(),
  ...more,
})

/** By id: what the store has, the removed books in brackets. */
async function shelf(): Promise<Record<string, string>> {
  const here = new Set((await storedBooks()).map(([id]) => id))
  const books = [...STORE.records].filter(([id]) => !id.startsWith("~"))
  const lines = books.map(async ([id, { data, files }]) => {
    expect(data.id).toBe(id)
    const line = `${data.title}: ${await files["a.wav"].text()}`
    return [id, here.has(id) ? line : `(${line})`]
  })
  return Object.fromEntries(await Promise.all(lines))
}

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

beforeEach(() => {
  TABLES.xv = {
    ru: { "rep.earlier": "{title} (прежняя)" },
    en: { "rep.earlier": "{title} (earlier)", "rep.earlier.nth": "{title} (earlier {n})" },
  }
  Object.assign(STORE, { records: new Map(), writes: 0, broken: false, room: Number.POSITIVE_INFINITY })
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
  // else the server's next update would take its place
  expect(STORE.records.get("cat-earlier")?.feed).toBeUndefined()
  expect(await shelf()).toEqual({
    cat: "Cat: new",
    ...(kept && { "cat-earlier": "Cat (earlier): grandma" }),
  })
})

test("two windows that save by turns keep the readings of both, in two books", async () => {
  const start = version(1, "start")
  await storeBook("cat", start)
  const windows = [1, 2].map(() => ({ at: start.at, read: "" }))
  for (let turn = 0; turn < 5; turn++) {
    const [mine, name] = [windows[turn % 2], "ab"[turn % 2]]
    mine.read += name
    // both in the same millisecond
    const record = version(10 + (turn >> 1), mine.read)
    await storeBook("cat", record, mine)
    mine.at = record.at
  }
  expect(await shelf()).toEqual({ cat: "Cat: aaa", "cat-earlier": "Cat (earlier): bb" })
})

test("each book that is put aside has a place of its own, and a full store changes nothing", async () => {
  for (const at of [1, 2, 3]) await storeBook("cat", version(at, `${at}`), { at: "another" })
  const books = { cat: "Cat: 3", "cat-earlier": "Cat (earlier): 1", "cat-earlier-2": "Cat (earlier 2): 2" }
  expect(await shelf()).toEqual(books)
  STORE.broken = true
  await expect(storeBook("cat", version(4, "4"))).rejects.toThrow("broken")
  expect(await shelf()).toEqual(books)
})

test("a book that was removed while the phone had lost the date stays for a month all the same", async () => {
  vi.useFakeTimers({ now: 0 })
  await storeBook("cat", version(1, "a"))
  await removeBook("cat")
  const later = async (at: Date) => {
    vi.setSystemTime(at)
    await dropExpired()
    return Object.keys(await shelf())
  }
  expect(await later(new Date(2026, 0, 1))).toEqual(["cat"])
  expect(await later(new Date(2026, 0, 31))).toEqual(["cat"])
  expect(await later(new Date(2026, 1, 1))).toEqual([])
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
  expect(await storedBooks()).toEqual([])
})

test("a removed book comes back as it was, also when another took its id meanwhile", async () => {
  const made = version(1, "grandma")
  await storeBook("cat", made)
  await removeBook("cat")
  expect([await storedBooks(), await storedBook("cat")]).toEqual([[], undefined])
  await bringBookBack("cat")
  expect(await storedBook("cat")).toEqual(made)
  await removeBook("cat")
  expect(await storeBook("cat", version(2, "file"))).toBe("")
  expect(await shelf()).toEqual({ cat: "Cat: file", "cat-earlier": "(Cat (earlier): grandma)" })
  await bringBookBack("cat-earlier")
  expect(await shelf()).toEqual({ cat: "Cat: file", "cat-earlier": "Cat (earlier): grandma" })
})

test("a version that the user let go for another stays among the removed ones, or nothing is replaced", async () => {
  const old = version(1, "grandma")
  const replace = () => storeBook("cat", version(2, "file"), { at: old.at, stays: true })
  await storeBook("cat", old)
  STORE.room = 2 * "grandma".length
  await expect(replace()).rejects.toThrow()
  expect(await shelf()).toEqual({ cat: "Cat: grandma" })
  STORE.room += "file".length
  expect(await replace()).toBe("")
  expect(await shelf()).toEqual({ cat: "Cat: file", "cat-earlier": "(Cat (earlier): grandma)" })
})

test("a version that was only received stays where there is room, and never beside itself", async () => {
  const received = (at: number, reading: string) => version(at, reading, { untouched: true })
  await storeBook("dog", { ...version(1, "dog"), data: { ...version(1, "").data, id: "dog" } })
  await removeBook("dog")
  const dog = { dog: "(Cat: dog)" }
  const replace = async (at: number, reading: string) => {
    await storeBook("cat", received(at, reading), { at: received(at - 1, "").at, stays: true })
    return shelf()
  }
  await storeBook("cat", received(1, "one"))
  expect(await replace(2, "one")).toEqual({ ...dog, cat: "Cat: one" })
  STORE.room = "dog".length + "one".length + "three".length
  expect(await replace(3, "three")).toEqual({ ...dog, cat: "Cat: three" })
  STORE.room = Number.POSITIVE_INFINITY
  expect(await replace(4, "four")).toEqual({
    ...dog,
    cat: "Cat: four",
    "cat-earlier": "(Cat (earlier): three)",
  })
})

test("an earlier version on the shelf stays as well when a file takes its place", async () => {
  const data = { ...version(1, "").data, id: "cat-earlier" }
  const old = version(1, "grandma", { data })
  await storeBook("cat-earlier", old)
  await storeBook("cat-earlier", version(2, "file", { data }), { at: old.at, stays: true })
  const places = { "cat-earlier": "Cat: file", "cat-earlier-2": "(Cat (earlier 2): grandma)" }
  expect(await shelf()).toEqual(places)
})

test.each<[what: string, book: Partial<BookRecord>]>([
  ["a book from elsewhere", { feed }],
  ["an empty one", { data: { ...version(1, "").data, pages: [] } }],
])("%s is gone once it is removed", async (_, book) => {
  await storeBook("cat", version(1, "", book))
  await removeBook("cat")
  expect(STORE.records.size).toBe(0)
})

test("a removed book is on the shelf again when another window, or an older app, goes on with it", async () => {
  const seen = version(1, "one")
  for (const id of ["cat", "dog"]) {
    await storeBook(id, { ...seen, data: { ...seen.data, id } })
    await removeBook(id)
  }
  await storeBook("cat", version(2, "one, two"), seen)
  STORE.records.set("dog", { ...version(2, "one, two"), data: { ...seen.data, id: "dog" } })
  await dropExpired()
  expect(await shelf()).toEqual({ cat: "Cat: one, two", dog: "Cat: one, two" })
})

test("removed books go after a month, or for a store that is full: the oldest first, and only as many", async () => {
  vi.useFakeTimers({ now: new Date(2026, 0, 1, 9) })
  const book = (id: string) => ({ ...version(1, id), data: { ...version(1, id).data, id } })
  const days = (n: number) => vi.setSystemTime(Date.now() + n * 86_400_000)
  for (const id of ["c", "a", "b", "d"]) await storeBook(id, book(id))
  for (const id of ["c", "a", "b"]) {
    await removeBook(id)
    days(10)
  }
  // the evening of the day that the list names
  days(0.5)
  await dropExpired()
  expect(Object.keys(await shelf())).toEqual(["c", "a", "b", "d"])
  days(0.5)
  await dropExpired()
  expect(Object.keys(await shelf())).toEqual(["a", "b", "d"])
  STORE.room = 3
  await expect(storeBook("e", book("e"), { unasked: true })).rejects.toThrow()
  // one that doesn't fit even then takes none of them away
  await expect(storeBook("e", version(1, "eee"))).rejects.toThrow()
  expect(Object.keys(await shelf())).toEqual(["a", "b", "d"])
  await storeBook("e", book("e"))
  expect(await shelf()).toEqual({ b: "(Cat: b)", d: "Cat: d", e: "Cat: e" })
  // nor does a book need more than their room and what is free
  STORE.room = 5
  await storeBook("f", { ...book("f"), files: book("fff").files })
  expect(await shelf()).toEqual({ d: "Cat: d", e: "Cat: e", f: "Cat: fff" })
})

test("what is refused for a moment is stored at the second try, and no removed book goes for it", async () => {
  await storeBook("cat", version(1, "cat"))
  await removeBook("cat")
  let refusals = 1
  vi.spyOn(STORE, "room", "get").mockImplementation(() => (refusals-- > 0 ? 0 : 99))
  await storeBook("dog", version(2, "dog", { data: { ...version(2, "").data, id: "dog" } }))
  expect(await shelf()).toEqual({ cat: "(Cat: cat)", dog: "Cat: dog" })
})

test.each([
  [new DOMException("", "QuotaExceededError"), true],
  [new DOMException("Failed to write blobs (IOError)", "DataError"), true],
  [new Error("no picture"), false],
  [undefined, false],
])("%s tells of a full phone: %s", (error, full) => {
  expect(isFull(error)).toBe(full)
})
