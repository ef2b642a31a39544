import { createHash } from "node:crypto"
import { beforeEach, expect, test, vi } from "vitest"
import { S } from "../../shell/settings.ts"
import { openZip } from "../../shell/zip.ts"
import { XV_DEFAULTS } from "../defaults.ts"
import { sampleBook } from "../fixtures.testing.ts"
import { XvBook } from "../model/book.ts"
import { xvPaths } from "../model/description.ts"
import { STORE } from "../objects.testing.ts"
import { sizeOf } from "../removed.ts"
import { xvmBuildFile } from "./book-file.ts"
import { fileOf, otherReadings, removedPages } from "./files.ts"
import { pageOf, xvmAddPage } from "./pages.ts"
import { queueChange, queueSave } from "./queue.ts"
import { dropOldTries, swapReading, takeAwayReading, withoutOldTries, xvmAudioRef } from "./readings.ts"
import { xvmLoadRecord } from "./record.ts"
import { queueTake } from "./recordings.ts"
import { bringPageBack, removePage } from "./removed-pages.ts"
import { xvvRestoreSound, xvvStoreScene } from "./scenes.ts"
import { type Draft, setOpenBook, XVM } from "./state.ts"
import { xvmAddTrack, xvmRemoveTrack } from "./tracks.ts"
import { takePhotoAgain, xvmPicPush, xvmPicSnap, xvmPicUndo } from "./undo.ts"
import { xvrPrepare, xvrWavBytes } from "./voice.ts"

vi.mock("../../shell/objects.ts", () => import("../objects.testing.ts"))
vi.mock("../../shell/disk.ts", () => import("../objects.testing.ts"))
vi.stubGlobal("document", { hidden: true, getElementById: () => null })

const RATE = 22050

/** So many seconds of words and pauses. */
const voice = (seconds: number) => {
  const raw = new Float32Array(seconds * RATE)
  return { raw: raw.map((_, i) => (i % RATE < RATE / 2 ? 0.3 * Math.sin(i / 9) : 0)), rate: RATE }
}

const digest = (bytes: Uint8Array) => createHash("sha1").update(bytes).digest("hex")

/** By the digest of its bytes: how many seconds a reading lasts. */
const NAMES = new Map(
  [1, 2, 3, 5, 9, 10, 11, 12, 21, 22].map(seconds => {
    const { raw, rate } = voice(seconds)
    return [digest(xvrWavBytes(xvrPrepare(raw, rate, false).pcm, rate)), seconds]
  }),
)

const seconds = async (book: Draft, path: string | undefined) => {
  const file = fileOf(book, path)
  return file && (NAMES.get(digest(new Uint8Array(await file.arrayBuffer()))) ?? (await file.text()))
}

/** What is heard on a page, and what waits beside it. */
async function heard(book: Draft, id = "p2", track = "plain") {
  const page = pageOf(book, id)
  if (!page) return "no page"
  const inUse = await seconds(book, xvmAudioRef(book, page, track)?.f)
  const others = await Promise.all(otherReadings(page, track).map(({ wav }) => seconds(book, wav)))
  return [inUse, ...others.sort()]
}

beforeEach(() => {
  Object.assign(STORE, { records: new Map(), room: Number.POSITIVE_INFINITY })
  S.xv = { ...structuredClone(XV_DEFAULTS), make_trim: false }
})

/** A book whose second page has just been read, for ten seconds. */
async function opened(): Promise<Draft> {
  const data = sampleBook({ default_track: "plain", media: {} })
  const files = Object.fromEntries(xvPaths(data).map(path => [path, new Blob([path])]))
  STORE.records.set("cat", { data, files, at: "" })
  const book = (await xvmLoadRecord("cat"))!
  setOpenBook(book)
  await queueTake(book, "p2", "plain", voice(10))
  return book
}

const read =
  (length: number, id = "p2", track = "plain") =>
  (book: Draft) =>
    queueTake(book, id, track, voice(length))
const meant = (length: number) => (book: Draft) =>
  queueTake(book, "p2", "plain", voice(length), { meant: true })
const startOver = (length: number) => (book: Draft) =>
  queueTake(book, "p2", "plain", voice(length), { spare: true })
const change = (work: (book: Draft) => unknown) => (book: Draft) => queueChange(book, () => work(book))
const page2 = (book: Draft) => pageOf(book, "p2")!
const swap = change(book => swapReading(book, page2(book), "plain"))
const leave = change(book => dropOldTries(book))
const undo = (book: Draft) => xvmPicUndo(book)
const photo = () => ({ blob: new Blob(["new"]), ar: 1 })
const photographAgain = change(book => takePhotoAgain(book, page2(book), photo()))
const removeReading = change(book => takeAwayReading(book, page2(book), "plain"))
const pageGoes = change(book => removePage(book, page2(book)))
const pageComes = change(book => bringPageBack(book, removedPages(book)[0]))
const split = change(book => {
  const before = { snap: xvmPicSnap(book, page2(book)), wide: false }
  const { id } = xvmAddPage(book, photo(), "half", "p2")
  xvmPicPush(XVM.picUndo, { splits: [{ ...before, bId: id }], firstAlone: true })
})
const hasOwnSound = change(book => {
  page2(book).video = { f: "", track: "plain", own_sound: true }
})
const languageGoes = change(book => xvmRemoveTrack(book, "plain"))
const languageComes = change(book => xvmAddTrack(book, "en", ""))
const film = (name: string) => ({
  film: new File([name], name, { type: "video/webm" }),
  // more than twice as long as what is read over it
  ms: 21_000,
  poster: photo(),
  size: { w: 4, h: 3 },
  safe: { key: name, drop() {} },
})
const times = <T>(n: number, step: T): T[] => Array(n).fill(step)

test.each<[string, ((book: Draft) => Promise<unknown>)[], unknown]>([
  ["a word on a page that the recording ran on to", [read(1)], [10, 1]],
  ["a short one that was meant", [meant(1)], [1, 10]],
  ["one that is half as long", [read(5)], [5, 10]],
  ["a short one that was wanted after all", [read(1), swap], [1, 10]],
  ["a change of mind", [read(9), swap, swap], [9, 10]],
  [
    "all of four, one after the other",
    [read(9), read(11), read(12), swap, swap, swap, swap],
    [12, 10, 11, 9],
  ],
  ["a reading that was removed", [removeReading], [undefined, 10]],
  ["its way back", [read(9), swap, removeReading, swap], [10, 9]],
  ["a removed page", [pageGoes], "no page"],
  ["the page's way back", [read(9), pageGoes, pageComes], [9, 10]],
  [
    "the way back of a page whose language went meanwhile",
    [pageGoes, languageGoes, pageComes, pageGoes, pageComes, languageComes],
    [10],
  ],
  ["a voice over a film whose own sound can't be taken out", [hasOwnSound, removeReading], [undefined, 10]],
  ["a second half that was read before its split was undone", [split, read(2, "half"), undo], [10, 2]],
  ["a language that was removed", [languageGoes], [undefined, 10]],
  ["the language's way back", [read(9), swap, languageGoes, languageComes], [10, 9]],
  [
    "the language's way back to a page that was silenced",
    [removeReading, languageGoes, languageComes],
    [undefined, 10],
  ],
  ["one that was started over", [startOver(12), read(3), leave], [10, 12, 3]],
  ["many short tries after two good ones", [read(9), ...times(20, read(1)), leave], [9, 10, ...times(8, 1)]],
  [
    "one that was chosen among many, and read over",
    [read(9), ...times(9, read(11)), ...times(9, swap), read(11), leave],
    [11, 10, 9, ...times(8, 11)],
  ],
  ["many long tales after a good one", [...times(12, read(21)), leave], [21, 10, ...times(8, 21)]],
])("what stays of a reading after %s", async (_, steps, expected) => {
  const book = await opened()
  for (const step of steps) await step(book)
  await queueSave(book)
  const sorted = ([inUse, ...others]: unknown[]) => [inUse, ...others.sort()]
  const wanted = Array.isArray(expected) ? sorted(expected) : expected
  expect(await heard(book)).toEqual(wanted)
  expect(await heard((await xvmLoadRecord("cat"))!)).toEqual(wanted)
  if (Array.isArray(expected)) {
    const named = new Set([
      ...xvPaths(book.data),
      ...book.data.pages.flatMap(page =>
        Object.values(page.kept ?? {})
          .flat()
          .map(one => one.wav),
      ),
    ])
    expect(Object.keys(book.files).filter(path => !named.has(path))).toEqual([])
  }
})

test("old tries never keep new work out of a full store, and stay until the book is closed", async () => {
  const book = await opened()
  for (const step of [read(11), ...times(5, read(3))]) await step(book)
  const leave = (room: number) => {
    STORE.room = [...STORE.records.values()].reduce((sum, one) => sum + sizeOf(one), room)
  }
  leave(sizeOf(book))
  await read(12)(book)
  expect(await heard((await xvmLoadRecord("cat"))!)).toEqual([12, 10, 11])
  expect(await heard(book)).toEqual([12, 10, 11, ...times(5, 3)])
  // those of other books make room too, if it is enough
  const dog = { ...structuredClone(book), at: "" }
  STORE.records.set("dog", dog)
  leave(9)
  await expect(read(12)(book)).rejects.toThrow()
  expect(book.unsaved).toBe(true)
  expect(STORE.records.get("dog")).toBe(dog)
  leave(sizeOf(withoutOldTries(dog)!))
  await queueSave(book)
  expect(await heard((await xvmLoadRecord("dog"))!)).toEqual([12, 10, 11])
})

test("a scene keeps its sound in the other languages when the one that it was filmed in is removed", async () => {
  const book = await opened()
  const heardIn = (track: string) => new XvBook(book.data).pageAudio(1, track)?.ms
  page2(book).video = { f: "", track: "plain" }
  expect(heardIn("t-ru")).toBe(10000)
  await languageGoes(book)
  expect([heardIn("t-ru"), heardIn("t-sv")]).toEqual([10000, 10000])
  expect(await heard(book, "p2", "t-ru")).toEqual([10])
})

test("a scene that was filmed over comes back, and the new one stays beside it", async () => {
  const book = await opened()
  const films = async () =>
    Promise.all(book.data.pages.map(({ video }) => fileOf(book, video?.f)?.text() ?? "-"))
  const id = await xvvStoreScene(book, "plain", film("old"), {})
  await queueTake(book, id, "plain", voice(10))
  const before = structuredClone(book.data)
  STORE.broken = true
  await expect(xvvStoreScene(book, "plain", film("new"), { replace: id })).rejects.toThrow()
  expect(book.data).toEqual(before)
  STORE.broken = false
  await xvvStoreScene(book, "plain", film("new"), { replace: id })
  expect(await films()).toEqual(["-", "-", "-", "-", "new"])
  // the voice was spoken over the old film
  expect(await heard(book, id)).toEqual([expect.anything()])
  bringPageBack(book, removedPages(book)[0])
  expect(await films()).toEqual(["-", "-", "-", "-", "old", "new"])
  expect(await heard(book, id)).toEqual([10])
})

test.each(["p2", "half"])("an undo of pictures takes nothing from a film over %s", async id => {
  const book = await opened()
  for (const step of [photographAgain, split]) await step(book)
  const scene = film("film")
  await xvvStoreScene(book, "plain", scene, { replace: id })
  await undo(book)
  expect(await xvmPicUndo(book, [], id)).toBe(false)
  const pages = [...book.data.pages, ...removedPages(book).map(({ page }) => page)]
  const { video, img } = pages.find(page => page.video)!
  expect(fileOf(book, video!.f)).toBe(scene.film)
  expect(fileOf(book, img)).toBe(scene.poster.blob)
})

test("an export takes along every word, but nothing that waits beside a page", async () => {
  const book = await opened()
  await read(9)(book)
  await photographAgain(book)
  await languageGoes(book)
  const words = { kept: {}, former: {}, nth: {}, orig: {} }
  Object.assign(book.data, { word_effects: words })
  const members = await openZip(new File([await xvmBuildFile(book)], ""))
  const description = await members.find(({ path }) => path === "book.json")!.text()
  expect(JSON.parse(description).word_effects).toEqual(words)
  expect(description.replace(JSON.stringify(words), "")).not.toMatch(/kept|former|nth|orig/)
  expect(members.map(({ path }) => path).filter(path => path.endsWith(".wav"))).toEqual([])
})

test("another reading of a scene is a voice, and the film's sound comes back as often as it is wanted", async () => {
  const { raw, rate } = voice(2)
  const sound = { length: raw.length, numberOfChannels: 1, sampleRate: rate, getChannelData: () => raw }
  vi.stubGlobal(
    "AudioContext",
    class {
      state = "running"
      decodeAudioData = async () => sound
    },
  )
  const book = await opened()
  const id = await xvvStoreScene(book, "plain", film("film"), {})
  const dub = (length: number) => () => queueTake(book, id, "plain", voice(length))
  const another = () => swapReading(book, pageOf(book, id)!, "plain")
  const filmSound = () => xvvRestoreSound(book, id, "plain")
  // nobody had read it yet, so there is no earlier reading to tell of
  expect((await dub(9)()).aside).toBeUndefined()
  for (const [step, expected] of [
    [another, [9, 2]],
    [filmSound, [2, 9]],
    [filmSound, [2, 9]],
    [another, [9, 2]],
    [dub(10), [10, 2, 9]],
    [another, [9, 10, 2]],
    [another, [10, 2, 9]],
    [filmSound, [2, 10, 9]],
    [() => languageGoes(book), [undefined, 10, 2, 9]],
    [() => languageComes(book), [2, 10, 9]],
  ] as const) {
    await step()
    expect(await heard(book, id)).toEqual(expected)
  }
})
