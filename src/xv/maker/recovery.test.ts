import { beforeEach, expect, test, vi } from "vitest"
import { S } from "../../shell/settings.ts"
import { XV_DEFAULTS } from "../defaults.ts"
import { sampleBook } from "../fixtures.testing.ts"
import { xvPaths } from "../model/description.ts"
import { STORE } from "../objects.testing.ts"
import { fileOf, otherReadings } from "./files.ts"
import type { Found } from "./fresh.ts"
import { queueSave } from "./queue.ts"
import { xvmAudioRef } from "./readings.ts"
import { xvmLoadRecord } from "./record.ts"
import { enterFound } from "./recovery.ts"
import type { Draft } from "./state.ts"
import { placeOf, xvmAddTrack, xvmRemoveTrack } from "./tracks.ts"

vi.mock("../../shell/objects.ts", () => import("../objects.testing.ts"))
vi.mock("../../shell/disk.ts", () => import("../objects.testing.ts"))
vi.mock("../../shell/screens.ts", () => ({ onTop: () => false, shellScreens: { dialogs: [] } }))
vi.mock("../shelf/list.ts", () => ({}))
vi.mock("../shelf/shelf.ts", () => ({}))
vi.stubGlobal("document", { hidden: true, getElementById: () => null })

beforeEach(() => {
  Object.assign(STORE, { records: new Map(), broken: false })
  S.xv = structuredClone(XV_DEFAULTS)
})

async function loaded(): Promise<Draft> {
  const data = sampleBook({ pages: sampleBook().pages.slice(0, 2) })
  const files = Object.fromEntries(xvPaths(data).map(path => [path, new Blob([path])]))
  STORE.records.set("cat", { data, files, at: "" })
  return (await xvmLoadRecord("cat"))!
}

/** Half a second of voice in three seconds, in three pieces. */
const voice = [0, 1, 2].map(i => new File([new Float32Array(22050).fill(i === 1 ? 0.3 : 0, 0, 11025)], ""))

const word = [new File([new Float32Array(6000).fill(0.3, 0, 4000)], "")]

const film = [new File([new Uint8Array(3000)], ""), new File(["the end"], "")]

const found = (book: Draft, more: Partial<Found>): Found => ({
  kind: "voice",
  rate: 22050,
  pieces: more.kind ? film : voice,
  ...placeOf(book, "p1", "plain"),
  ...more,
})

/** What a page shows and says, in a word. */
const told = (book: Draft) =>
  book.data.pages.map(page => {
    const name = (path: unknown) => (fileOf(book, path) as File | undefined)?.name
    const readings = book.data.tracks.map(({ id }) => [
      name(xvmAudioRef(book, page, id)?.f),
      ...otherReadings(page, id).map(({ wav }) => `(${name(wav) ?? "old"})`),
    ])
    return [page.id, name(page.img), name(page.video?.f), ...readings.flat()].filter(Boolean).join(" ")
  })

test.each<[string, Partial<Found>, string[]]>([
  ["a reading", {}, ["p1 one (old)", "p2"]],
  ["a word of a reading that wasn't meant", { pieces: word }, ["p1 (one)", "p2"]],
  ["a reading of one word", { pieces: word, meant: true }, ["p1 one (old)", "p2"]],
  ["a reading whose page has gone", { page: "p7" }, ["p1", "p2", "p7 one"]],
  ["talk before a photo that was never taken", { page: undefined }, ["p1", "p2", "p03 one"]],
  ["a reading in a new language", { track: { id: "t-sv", name: "Svenska" } }, ["p1 one", "p2"]],
  ["a photo", { kind: "photo", page: "p03" }, ["p1", "p2", "p03 one"]],
  ["a photo in place of another", { kind: "photo" }, ["p1 one", "p2"]],
  ["a film", { kind: "film", page: undefined, type: "video/webm" }, ["p1", "p2", "p03 one"]],
  ["a film that was to replace another", { kind: "film", type: "video/webm" }, ["p1", "p03 one", "p2"]],
])("%s that was left behind is entered once, and leaves when its book is stored", async (_, more, pages) => {
  const book = await loaded()
  const safe = { key: "one", drop: vi.fn() }
  STORE.broken = true
  await expect(enterFound(book, found(book, more), safe)).rejects.toThrow("broken")
  expect(told(book)).toEqual(pages)
  expect(safe.drop).not.toHaveBeenCalled()
  STORE.broken = false
  await queueSave(book)
  expect(safe.drop).toHaveBeenCalledOnce()
  await enterFound(book, found(book, more), safe)
  expect(told(book)).toEqual(pages)
})

test("a voice whose language was removed comes back with it", async () => {
  const book = await loaded()
  const left = found(book, { track: { id: "t-ru", name: "Русский" } })
  xvmRemoveTrack(book, "t-ru")
  await enterFound(book, left, { key: "one", drop() {} })
  expect(book.data.tracks.map(({ id }) => id)).toEqual(["plain"])
  xvmAddTrack(book, "", "Русский")
  expect(told(book)[0]).toBe("p1 one (old)")
})
