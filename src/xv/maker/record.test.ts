import { afterEach, beforeEach, describe, expect, test, vi } from "vitest"
import { change } from "../../kit/records.ts"
import { S } from "../../shell/settings.ts"
import { openZip } from "../../shell/zip.ts"
import { XV_DEFAULTS } from "../defaults.ts"
import { sampleBook } from "../fixtures.testing.ts"
import { type BookData, xvPaths } from "../model/description.ts"
import { FILE, STORE } from "../objects.testing.ts"
import { sizeOf } from "../removed.ts"
import { storedBook } from "../sources.ts"
import { xvt } from "../texts.ts"
import { xvmBuildFile } from "./book-file.ts"
import { fileOf, removedPages } from "./files.ts"
import { keepOriginal, xvmAddPage, xvmDeletePage, xvmMovePage, xvmMoveTo, xvmReplacePhoto } from "./pages.ts"
import { followOtherTab, overwriteRecord, queueSave, tell, xvmEnqueue } from "./queue.ts"
import { dropOldTries, xvmAudioRef } from "./readings.ts"
import {
  isBlank,
  myRemovedBooks,
  saveRefused,
  takeBack,
  xvmFileName,
  xvmLoadRecord,
  xvmMyBooks,
  xvmNewRecord,
  xvmSlug,
} from "./record.ts"
import { queueTake } from "./recordings.ts"
import { removePage } from "./removed-pages.ts"
import { type Draft, setOpenBook, XVM } from "./state.ts"
import { xvmAddTrack, xvmRemoveTrack, xvmSetTrack, xvmTrack, xvmTrackName } from "./tracks.ts"
import { takePhotoAgain, xvmPicPush, xvmPicSnap, xvmPicUndo } from "./undo.ts"

vi.mock("../../shell/objects.ts", () => import("../objects.testing.ts"))
vi.mock("../../shell/disk.ts", () => import("../objects.testing.ts"))
vi.mock("../../shell/screens.ts", () => ({ onTop: () => true }))
vi.stubGlobal("document", { hidden: true, getElementById: () => null })

beforeEach(() => {
  Object.assign(STORE, { records: new Map(), writes: 0, broken: false, room: Number.POSITIVE_INFINITY })
  S.xv = structuredClone(XV_DEFAULTS)
  setOpenBook(null)
})

async function loaded(more: Partial<BookData> = {}): Promise<Draft> {
  const data = sampleBook(more)
  const files = Object.fromEntries(xvPaths(data).map(path => [path, new Blob([path])]))
  STORE.records.set("cat", { data, files, at: "", feed: { id: "cat", sha: "a" } })
  return (await xvmLoadRecord("cat"))!
}

const photo = () => ({ blob: new Blob(["new"]), ar: 1 })
const ids = (book: Draft) => book.data.pages.map(page => page.id).join(" ")
const spoken = { raw: new Float32Array(66150).fill(0.3, 30000, 40000), rate: 22050 }

test.each([
  ["30/12/2026", true],
  ["2026-12-30", true],
  ["2", false],
])("a book without pages that is called as suggested, with %s behind it, is blank: %s", (end, expected) => {
  const book = xvmNewRecord(`${xvt("mk.deftitle")} ${end}`, "en")
  expect(isBlank(book)).toBe(expected)
  xvmAddPage(book, photo())
  expect(isBlank(book)).toBe(false)
})

test.each([
  ["Åsa's Bok!", "asa-s-bok"],
  ["Кот", "book"],
  ["a".repeat(40), "a".repeat(30)],
])("the slug of %s", (title, slug) => {
  expect(xvmSlug(title)).toBe(slug)
  expect(xvmFileName(xvmNewRecord(title, "sv"))).toMatch(new RegExp(`^${slug}-\\w{5}\\.xvel$`))
})

test("a page never gets an id that another has or had", async () => {
  const book = await loaded({
    pages: ["p01", "p07", "cover", "P09", "p01"].map(id => ({ id })),
    made: { next: 3, removed: [{ page: { id: "p11" }, sounds: {}, order: [], slot: -1, since: 0 }] },
  })
  xvmDeletePage(book, xvmAddPage(book, photo()))
  xvmAddPage(book, photo())
  expect(ids(book)).toBe("p01 p07 cover P09 p08 p12")
})

test("the layout and the cover follow the pages", async () => {
  const book = await loaded({ slots: [null, "p1", "p2", "p3", "p4"] })
  xvmAddPage(book, photo())
  expect([xvmMovePage(book, 0, -1), xvmMoveTo(book, 0, 3)]).toEqual([0, 3])
  xvmDeletePage(book, book.data.pages[1])
  expect(ids(book)).toBe("p2 p4 p1 p05")
  expect(book.data).toMatchObject({ slots: [null, "p2", null, "p4", "p1", "p05"], cover: "img/1.png" })
  expect(Object.keys(book.files).sort()).toEqual([...new Set(xvPaths(book.data))].sort())
})

test("a file that something else names is neither deleted nor written over", async () => {
  const sound = { f: "a/plain/a.wav", ms: 1 }
  const book = await loaded({
    cover: "same.png",
    pages: ["a", "b", "c"].map(id => ({ id, img: "same.png" })),
    media: { audio: { plain: { a: sound, b: sound, c: sound }, "t-ru": { a: sound } } },
  })
  const [a, b, c] = book.data.pages
  xvmReplacePhoto(book, a, photo())
  await queueTake(book, "a", "plain", spoken)
  xvmDeletePage(book, b)
  xvmRemoveTrack(book, "t-ru")
  const paths = [book.data.cover, a.img, c.img, xvmAudioRef(book, c, "plain")!.f]
  expect(await Promise.all(paths.map(path => fileOf(book, path)?.text()))).toEqual([
    "new",
    "new",
    "same.png",
    sound.f,
  ])
  expect(fileOf(book, xvmAudioRef(book, a, "plain")!.f)!.type).toBe("audio/wav")
})

test("every language gets a track of its own, once", async () => {
  const book = await loaded({ tracks: [{ id: "plain", name: "Reading" }], default_track: "plain" })
  const wishes = [
    ["sv", ""],
    ["en", "English"],
    ["", "Татарча"],
    ["", "Қазақша"],
    ["", "татарча"],
    ["", "svenska"],
  ]
  const added = wishes.map(([code, name]) => xvmAddTrack(book, code, name))
  expect(added).toEqual(["t-sv", "plain", "t-book", "t-book-2", "t-book", "t-sv"])
  expect(book.data.tracks[0]).toEqual({ id: "plain", name: "English", lang: "en" })
  xvmSetTrack(book, "plain")
  for (const id of ["plain", "t-book", "t-book-2", "t-sv"]) xvmRemoveTrack(book, id)
  expect([book.data.tracks.length, book.data.default_track, xvmTrack(book)]).toEqual([1, "t-sv", "t-sv"])
  expect(xvmTrackName(book, "t-book")).toBe("Татарча")
})

test("a waiting take goes to the book, page and track of its press, and gets a page if that one has gone", async () => {
  const book = await loaded()
  setOpenBook(book)
  const takes = [
    queueTake(book, "p2", "t-ru", spoken),
    queueTake(book, "p1", "plain", spoken),
    queueTake(book, "p3", "plain", { raw: new Float32Array(22050), rate: 22050 }),
  ]
  xvmDeletePage(book, book.data.pages[0])
  xvmSetTrack(book, "plain")
  setOpenBook(xvmNewRecord("Other", "sv"))
  expect((await Promise.all(takes)).map(take => take.voice)).toEqual([true, true, false])
  expect([...STORE.records.keys()]).toEqual(["cat"])
  const { data, ...rest } = STORE.records.get("cat")!
  expect(Object.keys(rest)).toEqual(["files", "at", "copied"])
  expect(data.default_level).toBe("child")
  expect(data.media.audio).toMatchObject({
    "t-ru": { p2: { f: "a/t-ru/p2.wav", span: [250, expect.any(Number)] } },
    plain: { p2: { f: "sounds/en1-900.wav" }, p3: { f: "sounds/en2-900.wav" } },
  })
})

test("waiting saves are merged, and a failed one is told and made good by the next", async () => {
  const book = await loaded()
  setOpenBook(book)
  STORE.broken = true
  book.data.title = "First"
  await expect(queueSave(book)).rejects.toThrow("broken")
  expect([XVM.msg, book.unsaved]).toEqual(["mk.error", true])
  STORE.broken = false
  await Promise.all([queueSave(book), queueSave(book), queueSave(book)])
  expect([STORE.writes, STORE.records.get("cat")!.data.title, book.unsaved]).toEqual([1, "First", false])
  expect(XVM.msg).toBe("")
  STORE.broken = true
  await expect(queueSave(book)).rejects.toThrow("broken")
  tell(book, "newer")
  STORE.broken = false
  await queueSave(book)
  expect(XVM.msg).toBe("newer")
})

test("a record is replaced or removed after the waiting changes, and the open book follows", async () => {
  const book = await loaded()
  setOpenBook(book)
  const newer = { data: sampleBook({ title: "Newer" }), files: {}, at: "" }
  xvmEnqueue(() => new Promise(done => setTimeout(done, 5)))
  queueSave(book)
  await overwriteRecord("cat", async () => STORE.records.set("cat", newer))
  await queueSave(book)
  expect(STORE.records.get("cat")!.data.title).toBe("Newer")
  overwriteRecord("cat", async () => STORE.records.delete("cat"))
  await queueSave(book)
  expect([STORE.records.size, XVM.rec]).toEqual([0, null])
})

test("what a full store refused doesn't bring back a book that was removed", async () => {
  const book = await loaded()
  setOpenBook(book)
  const safe = { key: "one", drop: vi.fn() }
  STORE.broken = true
  await expect(queueTake(book, "p1", "plain", { ...spoken, safe })).rejects.toThrow("broken")
  book.data.pages = []
  await overwriteRecord("cat", async () => STORE.records.delete("cat"), true)
  expect(safe.drop).toHaveBeenCalledOnce()
})

test("what a full store refused keeps its book from being replaced, and comes back with a removed one", async () => {
  const book = await loaded()
  setOpenBook(book)
  STORE.broken = true
  book.data.title = "Newest"
  await expect(queueSave(book)).rejects.toThrow("broken")
  await expect(overwriteRecord("cat", async () => STORE.records.clear())).rejects.toThrow("broken")
  await overwriteRecord("cat", async () => STORE.records.delete("cat"), true)
  expect([XVM.rec, await xvmMyBooks()]).toEqual([null, []])
  const [[id, { title }]] = await myRemovedBooks()
  expect(title).toBe("Newest")
  STORE.broken = false
  await saveRefused()
  expect([await xvmMyBooks(), (await myRemovedBooks()).length]).toEqual([[], 1])
  await takeBack(id)
  expect(await xvmMyBooks()).toEqual([{ id, title, pages: 4 }])
})

test("for a full store a recording gives back the room that it takes by itself, if that is enough", async () => {
  const book = await loaded()
  const size = sizeOf(book)
  const drop = vi.fn(() => void (STORE.room += 10))
  book.fresh = [{ key: "one", size: 10, drop }]
  STORE.room = 2 * size - 11
  await expect(queueSave(book)).rejects.toThrow()
  expect(drop).not.toHaveBeenCalled()
  STORE.room++
  await queueSave(book)
  expect(drop).toHaveBeenCalled()
})

test("the open book follows another tab, unless it holds a change that the store hasn't got", async () => {
  const book = await loaded()
  setOpenBook(book)
  const elsewhere = (title: string) =>
    STORE.records.set("cat", { data: sampleBook({ title }), files: {}, at: title })
  elsewhere("Newer")
  followOtherTab()
  await queueSave(book)
  expect(STORE.records.get("cat")!.data.title).toBe("Newer")
  elsewhere("Newest")
  change(book, { data: { ...book.data, title: "Mine" }, unsaved: true })
  followOtherTab()
  await queueSave(book)
  expect(STORE.records.get("cat")!.data.title).toBe("Mine")
})

test("undo brings back the very photos, and never takes away the last half of a split", async () => {
  const book = await loaded()
  const [page, other] = book.data.pages
  const [cropped, original] = [fileOf(book, page.img), new Blob(["original"])]
  keepOriginal(book, page, original)
  xvmPicPush(XVM.picUndo, [xvmPicSnap(book, page)])
  xvmReplacePhoto(book, page, photo())
  expect(Object.values(book.files)).not.toContain(original)
  const split = {
    snap: xvmPicSnap(book, other),
    wide: false,
    bId: xvmAddPage(book, photo(), "half", other.id).id,
  }
  xvmPicPush(XVM.picUndo, { splits: [split], firstAlone: true })
  xvmDeletePage(book, other)
  expect(await Promise.all([1, 2, 3].map(() => xvmPicUndo(book)))).toEqual([true, true, false])
  expect(ids(book)).toBe("p1 half p3 p4")
  expect(fileOf(book, page.img)).toBe(cropped)
  expect(fileOf(book, page.orig)).toBe(original)
})

test("a photo that was taken again comes back after its book was closed, and so does the new one", async () => {
  let book = await loaded()
  const photos = () =>
    Promise.all([book.data.pages[0].img, book.data.pages[0].orig].map(path => fileOf(book, path)?.text()))
  keepOriginal(book, book.data.pages[0], new Blob(["uncropped"]))
  const before = await photos()
  takePhotoAgain(book, book.data.pages[0], photo())
  await queueSave(book)
  book = (await xvmLoadRecord("cat"))!
  const undo = () => xvmPicUndo(book, [], "p1")
  expect([await photos(), await undo(), await photos()]).toEqual([["new", undefined], true, before])
  expect([await undo(), await photos()]).toEqual([true, ["new", undefined]])
  const members = await openZip(new File([await xvmBuildFile(book)], ""))
  expect(members.filter(({ path }) => path.startsWith("orig/"))).toEqual([])
  expect(await members[0].text()).not.toContain("former")
})

test("of the photos that a page had, the first and the last eight stay", async () => {
  const book = await loaded()
  const [page] = book.data.pages
  for (let n = 0; n < 10; n++) takePhotoAgain(book, page, photo())
  dropOldTries(book)
  const texts = page.former!.map(({ jpg }) => fileOf(book, jpg)!.text())
  expect(await Promise.all(texts)).toEqual(["img/0.png", ...Array(8).fill("new")])
})

describe("in a browser that forgets files with the record that had them", () => {
  beforeEach(() => void vi.stubGlobal("navigator", { vendor: "Apple Computer, Inc." }))
  afterEach(() => void vi.stubGlobal("navigator", undefined))

  test("two windows go on with a book, and each has its own", async () => {
    const windows = [await loaded(), (await xvmLoadRecord("cat"))!]
    for (const book of [...windows, ...windows]) {
      xvmAddPage(book, photo())
      await queueSave(book)
    }
    const books = await Promise.all([...STORE.records.keys()].map(xvmLoadRecord))
    expect(books.map(book => book!.data.pages.length)).toEqual([6, 6])
  })

  test("a book opens while another window stores it, and without a damaged file, but not without one that may be back", async () => {
    await loaded()
    const opening = xvmLoadRecord("cat")
    const { files } = (await storedBook("cat"))!
    const newer = { ...STORE.records.get("cat")!, at: "newer" }
    STORE.records.set("cat", newer)
    expect(await opening).toMatchObject({ at: "newer" })
    const damaged = { ...newer, files: { ...newer.files, "img/1.png": files["img/1.png"] } }
    STORE.records.set("cat", { ...damaged, copied: true })
    expect((await xvmLoadRecord("cat"))!.files).not.toHaveProperty(["img/1.png"])
    STORE.records.set("cat", { ...newer, files, copied: true })
    expect(await xvmLoadRecord("cat")).toMatchObject({ at: "newer", files: {} })
    // a busy phone, and one that has ended the store: all may be there again later
    for (const [error, isStoreThere] of [["NotReadableError", true], ["NotFoundError"]] as const) {
      vi.spyOn(Blob.prototype, "arrayBuffer").mockImplementation(async function (this: Blob) {
        if (this === FILE && isStoreThere) return new ArrayBuffer(0)
        throw new DOMException("", error)
      })
      await expect(xvmLoadRecord("cat")).rejects.toThrow()
      vi.restoreAllMocks()
    }
    // an earlier version of the app took no copies, and the browser finds that file again when it's started anew
    STORE.records.set("cat", damaged)
    await expect(xvmLoadRecord("cat")).rejects.toThrow()
  })
})

test("a removed book stays away, whatever is left to save when the maker is left at once", async () => {
  const book = await loaded()
  setOpenBook(book)
  const removed = overwriteRecord("cat", async () => STORE.records.delete("cat"), true)
  setOpenBook(null)
  await Promise.all([removed, queueSave(book)])
  expect(STORE.records.size).toBe(0)
})

test("a page that was removed while the phone had lost the date stays for a month all the same", async () => {
  const book = await loaded()
  removePage(book, book.data.pages[0]).since = 0
  const month = 31 * 86_400_000
  for (const left of [1, 0]) {
    dropOldTries(book)
    expect(removedPages(book)).toHaveLength(left)
    vi.setSystemTime(Date.now() + month)
  }
  vi.useRealTimers()
})
