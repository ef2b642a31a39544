import { expect, test, vi } from "vitest"
import { S } from "../../shell/settings.ts"
import { XV_DEFAULTS } from "../defaults.ts"
import { pkfSlug, xvdSlug, xvfSlug } from "../slugs.ts"
import { LISTED, listedOf } from "./answers.ts"
import { ENTRY, xvdOnePackRule, xvdStatus } from "./drive-rules.ts"
import { feedStatus, isRefused, quietLook, refuse } from "./looks.ts"
import { readSentReplay, sbBlob, sbFileName } from "./replay-file.ts"

test.each([
  ["Farm_Animals 2", "farm-animals-2", "farm-animals-2", "farm_animals-2"],
  ["-A--b.XVEL", "a--b-xvel", "a-b", "a--b-xvel"],
  ["Кот", "", "", ""],
  [undefined, "", "", ""],
])("the slugs of %s", (id, ...slugs) => {
  expect([xvfSlug(id), xvdSlug(id), pkfSlug(id)]).toEqual(slugs)
})

test("a server's rows are read whatever they hold", () => {
  expect(listedOf([null, { id: 7, title: {}, size: "big" }])).toEqual([{ ...LISTED, id: "7", title: "7" }])
  expect(listedOf("none")).toEqual([])
})

test.each([
  [{ id: "Cat", sha: "1" }, "same"],
  [{ id: "Cat", sha: "0" }, "newer"],
  [{ id: "CAT", sha: "0" }, "have"],
  [{ id: "Cat", sha: "" }, "have"],
  [undefined, "have"],
])("what is kept with the note %o is %s", (note, status) => {
  const book = { ...LISTED, id: "Cat", sha256: "1" }
  expect(feedStatus(new Map([["cat", note]]), "cat", book)).toBe(status)
})

test("a bad file isn't fetched by itself again, but one that broke off is", () => {
  S.xv = structuredClone(XV_DEFAULTS)
  const book = { ...LISTED, sha256: "1", size: 4 }
  refuse(book, new Blob(["bro"]))
  expect(isRefused(book)).toBe(false)
  refuse(book, new Blob(["junk"]))
  expect(isRefused(book)).toBe(true)
})

test("a quiet look rests after a list has come, but not after a failed one", async () => {
  const state = { busy: false, last: 0 }
  const look = vi.fn().mockRejectedValueOnce(new Error("offline")).mockResolvedValue([])
  const calls: number[] = []
  for (const force of [false, false, false, true]) {
    await Promise.all([1, 2].map(() => quietLook(state, force, look, async () => {})))
    calls.push(look.mock.calls.length)
  }
  expect(calls).toEqual([1, 2, 2, 3])
})

const file = (name: string, id = name, mod = "1") => ({ ...ENTRY, id, name, mod })

test.each([
  [file("renamed.xvel", "f1"), "same"],
  [file("cat.xvel", "elsewhere", "2"), "newer"],
  [file("My Book.xvel"), "have"],
  [file("A dog!.xvel"), "have"],
  [file("my-book.XVPACK"), "pack"],
  [file("Ёж.xvel"), "new"],
])("the Drive file %o is %s", (entry, status) => {
  const installed = [
    { id: "cat", title: "Кот", drive: { fid: "f1", name: "cat.xvel", mod: "1" } },
    { id: "my-book", title: "A dog" },
  ]
  expect(xvdStatus(entry, installed)).toBe(status)
})

test("a pack is never ticked together with books", () => {
  const [book, pack, second] = ["a.xvel", "b.xvpack", "c.xvpack"].map(name => file(name))
  expect(xvdOnePackRule([book, pack, second], second)).toEqual([pack, second])
  expect(xvdOnePackRule([book, pack], book)).toEqual([book])
  expect(xvdOnePackRule([book, pack, second])).toEqual([pack])
})

const entry = { game: "memory", when: "2026-03-05T14:07:33.000Z", title: "Å", summary: {}, data: [1] }

test("a sent replay is named by its game and its time, and is read back", async () => {
  expect(sbFileName(entry)).toBe("memory-202603051407.pnreplay")
  expect(sbFileName({ game: "../Cg_1", when: "never" })).toMatch(/^Cg1-\d{13}\.pnreplay$/)
  expect(sbFileName({ ...entry, game: "" })).toMatch(/^game-/)
  expect(await sbBlob(entry).text()).toMatch(/^\{"pnreplay":1,"made":"[^"]+\.\d{3}Z","entry":\{/)
  expect(await readSentReplay(new Blob(["\uFEFF", sbBlob(entry)]))).toEqual(entry)
})

test.each([
  ["no JSON", "{"],
  ["a mark that is a text", JSON.stringify({ pnreplay: "1", entry })],
  ["no data", JSON.stringify({ pnreplay: 1, entry: { ...entry, data: 0 } })],
  ["a game that is no text", JSON.stringify({ pnreplay: 1, entry: { ...entry, game: ["memory"] } })],
  ["brackets for ever", `{"pnreplay":1,"entry":{"game":"a","data":${"[".repeat(99)}${"]".repeat(99)}}}`],
  ["over 5 MB", JSON.stringify({ pnreplay: 1, entry }).padEnd(5 * 1048576 + 1)],
])("a file with %s is no replay", async (_, text) => {
  expect(await readSentReplay(new Blob([text]))).toBeNull()
})
