import { expect, test, vi } from "vitest"
import { bookFile, packFile, sampleBook, zip } from "../fixtures.testing.ts"
import { bookIdOf } from "./import.ts"
import { xvpOpen, xvpSlice, xvpStatus } from "./pack.ts"

const file = (bytes: Buffer) => new File([new Uint8Array(bytes)], "a.xvpack")

const ENTRY = { id: "a", member: "a" }
const members = (more = {}) => ({
  a: "book",
  "pack.json": `\uFEFF${JSON.stringify({ xvpack: 1, kind: "app", books: [ENTRY], ...more })}`,
})

function patched(fromEnd: number, value: number): Buffer {
  const bytes = zip(members())
  bytes.writeUInt16LE(value, bytes.length - fromEnd)
  return bytes
}

test.each([
  ["21 bytes", Buffer.alloc(21), "pk.bad"],
  ["no end record", Buffer.alloc(500), "pk.bad"],
  ["zip64", patched(12, 0xffff), "pk.bad"],
  ["more entries than its directory holds", patched(12, 3), "pk.bad"],
  ["a compressed list", zip(members(), { packed: ["pack.json"] }), "pk.bad"],
  ["a format mark as text", zip(members({ xvpack: "1" })), "pk.bad"],
  ["another kind", zip(members({ kind: "pc" })), "pk.pc"],
  ["no usable entry", zip(members({ books: [null, { member: "a" }, { id: "b", member: "b" }] })), "pk.empty"],
])("a pack with %s is refused", async (_, bytes, key) => {
  await expect(xvpOpen(file(bytes))).rejects.toThrow(key)
})

test("a book is cut out where its local header says, also before a comment", async () => {
  const pack = file(zip(members(), { comment: "made by hand" }))
  const { idx } = await xvpOpen(pack)
  expect(await (await xvpSlice(pack, idx.get("a"))).text()).toBe("book")
  await expect(xvpSlice(pack, { ...idx.get("a")!, off: 1 })).rejects.toThrow("bad member")
})

test("opening a pack and cutting out a book read next to nothing of it", async () => {
  const sample = sampleBook()
  const pack = file(packFile(Array.from({ length: 20 }, (_, i) => [{ ...sample, id: `b${i}` }])))
  const reads = vi.spyOn(Blob.prototype, "arrayBuffer")
  const { idx, manifest } = await xvpOpen(pack)
  const book = await xvpSlice(pack, idx.get(manifest.books[7].member))
  expect(reads.mock.contexts.reduce((sum: number, blob) => sum + (blob as Blob).size, 0)).toBeLessThan(80_000)
  expect(Buffer.from(await book.arrayBuffer()).equals(bookFile({ ...sample, id: "b7" }))).toBe(true)
})

test.each([
  [undefined, "new"],
  [{}, "have"],
  [{ sig: "a", modified: 200 }, "same"],
  [{ sig: "b", modified: 200 }, "older"],
  [{ sig: "b", modified: 100 }, "newer"],
])("beside the stored note %j a pack's book is %s", (note, status) => {
  expect(xvpStatus({ ...ENTRY, sig: "a", modified: 100 }, note)).toBe(status)
})

test.each([
  ["Big Bad--Wolf", "x", "big-bad--wolf"],
  ["", "Big Bad--Wolf", "big-bad-wolf"],
  ["кот", "Åsa & Bo", "sa-bo"],
  ["-", "Кот", "book"],
])("a book with the id %j and the title %j is stored as %s", (id, title, stored) => {
  expect(bookIdOf(sampleBook({ id, title }))).toBe(stored)
})
