import { beforeEach, expect, test, vi } from "vitest"
import { S } from "../../shell/settings.ts"
import { openZip } from "../../shell/zip.ts"
import { XV_DEFAULTS } from "../defaults.ts"
import { sampleBook } from "../fixtures.testing.ts"
import { type BookData, xvPaths } from "../model/description.ts"
import { STORE } from "../objects.testing.ts"
import { sizeOf } from "../removed.ts"
import { removeBook } from "../store.ts"
import { xvmBuildFile } from "./book-file.ts"
import { fileOf, removedPages } from "./files.ts"
import { pageOf, xvmAddPage } from "./pages.ts"
import { queueSave } from "./queue.ts"
import { dropOldTries, takeAwayReading, xvmAudioRef } from "./readings.ts"
import { myRemovedBooks, xvmLoadRecord } from "./record.ts"
import { queueTake } from "./recordings.ts"
import { bringPageBack, removePage } from "./removed-pages.ts"
import { type Draft, setOpenBook } from "./state.ts"
import { xvmAddTrack, xvmRemoveTrack } from "./tracks.ts"
import { takePhotoAgain } from "./undo.ts"

vi.mock("../../shell/objects.ts", () => import("../objects.testing.ts"))
vi.mock("../../shell/disk.ts", () => import("../objects.testing.ts"))
vi.stubGlobal("document", { hidden: true, getElementById: () => null })

beforeEach(() => {
  Object.assign(STORE, { records: new Map(), room: Number.POSITIVE_INFINITY })
  S.xv = structuredClone(XV_DEFAULTS)
  setOpenBook(null)
})

const photo = (name = "new") => ({ blob: new Blob([name]), ar: 1 })

async function loaded(more: Partial<BookData> = {}): Promise<Draft> {
  const data = sampleBook({ ...more, made: {} })
  const files = Object.fromEntries(xvPaths(data).map(path => [path, new Blob([path])]))
  STORE.records.set("cat", { data, files, at: "" })
  return (await xvmLoadRecord("cat"))!
}

const reopened = async (book: Draft): Promise<Draft> => {
  dropOldTries(book)
  await queueSave(book)
  return (await xvmLoadRecord("cat"))!
}

const ids = (book: Draft) => book.data.pages.map(({ id }) => id.slice(1)).join("")
const remove = (book: Draft, id: string) => removePage(book, pageOf(book, id)!)
const bringBackById = (book: Draft, id: string) =>
  bringPageBack(book, removedPages(book).find(({ page }) => page.id === id)!)

/** Everything of a page, with its files' texts in place of their paths. */
const whole = async (book: Draft, id: string) => {
  const page = pageOf(book, id)!
  const sounds = book.data.tracks.map(track => xvmAudioRef(book, page, track.id))
  const text = JSON.stringify([page, sounds])
  const texts = await Promise.all(
    Object.entries(book.files).map(async ([path, file]) => [path, await file.text()]),
  )
  return texts.reduce((all, [path, content]) => all.replaceAll(`"${path}"`, `"<${content}>"`), text)
}

test("a removed page comes back after a restart with its photos, marks and readings", async () => {
  let book = await loaded()
  takePhotoAgain(book, pageOf(book, "p1")!, photo())
  takeAwayReading(book, pageOf(book, "p1")!, "t-ru")
  const before = await whole(book, "p1")
  remove(book, "p1")
  xvmAddPage(book, photo("another"))
  book = await reopened(book)
  expect([ids(book), book.data.cover]).toEqual(["23405", "img/1.png"])
  bringBackById(book, "p1")
  book = await reopened(book)
  expect([ids(book), book.data.cover, removedPages(book)]).toEqual(["123405", "img/0.png", []])
  expect((await whole(book, "p1")).replace(/,"waits":true/g, "")).toBe(before)
})

test.each([
  ["23", "23"],
  ["23", "32"],
  ["32", "23"],
  ["32", "32"],
  ["1234", "3142"],
  ["4312", "1234"],
])("pages removed as %s and brought back as %s stand in their old order", async (gone, back) => {
  const slots = [null, "p1", "p2", "p3", "p4"]
  const book = await loaded({ slots: [...slots] })
  for (const n of gone) remove(book, `p${n}`)
  for (const n of back) bringBackById(book, `p${n}`)
  expect([ids(book), book.data.slots]).toEqual(["1234", slots])
})

test("a page comes back beside its neighbours, whatever was added or moved since", async () => {
  const book = await loaded()
  for (const id of ["p2", "p4"]) remove(book, id)
  xvmAddPage(book, photo(), "p5", "p1")
  xvmAddPage(book, photo(), "p6")
  for (const id of ["p4", "p2"]) bringBackById(book, id)
  expect(ids(book)).toBe("152346")
})

test("languages that come and go leave a removed page its readings", async () => {
  const book = await loaded()
  const heard = (track: string) => fileOf(book, xvmAudioRef(book, pageOf(book, "p1")!, track)?.f)?.text()
  const { words } = structuredClone(book.data.media)
  xvmRemoveTrack(book, "t-ru")
  remove(book, "p1")
  xvmAddTrack(book, "", "Русский")
  xvmRemoveTrack(book, "plain")
  bringBackById(book, "p1")
  expect(await heard("t-ru")).toBe("sounds/ru0-900.wav")
  xvmAddTrack(book, "", "English")
  expect(await heard("plain")).toBe("sounds/en0-900.wav")
  expect(book.data.media.words).toMatchObject(words!)
  expect(fileOf(book, words!.plain.cat.f)).toBeDefined()
})

test("a reading that comes late brings its page back", async () => {
  const book = await loaded()
  const raw = new Float32Array(66150).fill(0.3, 30000, 40000)
  const take = queueTake(book, "p2", "plain", { raw, rate: 22050 })
  remove(book, "p2")
  await take
  expect([ids(book), pageOf(book, "p2")!.img, removedPages(book)]).toEqual(["1234", "img/1.png", []])
})

test("a removed page is in no exported file", async () => {
  const book = await loaded()
  remove(book, "p1")
  const members = await openZip(new File([await xvmBuildFile(book)], ""))
  const paths = members.map(({ path }) => path)
  expect(paths.filter(path => /img\/0|en0|ru0/.test(path))).toEqual([])
  expect(await members[0].text()).not.toContain("removed")
})

test("removed pages go after 30 days, or when the store needs their room", async () => {
  const book = await loaded()
  remove(book, "p1").since -= 31 * 86_400_000
  remove(book, "p2").since -= 29.9 * 86_400_000
  expect(removedPages(await reopened(book)).map(({ page }) => page.id)).toEqual(["p2"])
  expect(book.files["img/0.png"]).toBeUndefined()
  xvmAddPage(book, photo())
  STORE.room = sizeOf(STORE.records.get("cat")!) + sizeOf(book) - 1
  await queueSave(book)
  expect(removedPages((await xvmLoadRecord("cat"))!)).toEqual([])
  expect(removedPages(book)).toHaveLength(1)
})

test("a book without pages is kept for its removed ones", async () => {
  const book = await loaded()
  for (const { id } of book.data.pages) remove(book, id)
  await queueSave(book)
  await removeBook("cat", book.at)
  expect((await myRemovedBooks()).map(([id]) => id)).toEqual(["cat"])
})
