import { expect, test, vi } from "vitest"
import { bookFile, sampleBook } from "../fixtures.testing.ts"
import { xvmBuildFile } from "../maker/book-file.ts"
import { xvmAddPage } from "../maker/pages.ts"
import { queueSave } from "../maker/queue.ts"
import { myRemovedBooks, takeBack, xvmLoadRecord } from "../maker/record.ts"
import { STORE } from "../objects.testing.ts"
import { sizeOf } from "../removed.ts"
import { storedBook } from "../sources.ts"
import { removeBook } from "../store.ts"
import { xvImportFile } from "./import.ts"

vi.mock("../../shell/objects.ts", () => import("../objects.testing.ts"))
vi.mock("../../shell/disk.ts", () => import("../objects.testing.ts"))
vi.stubGlobal("document", { hidden: true, getElementById: () => null })

test("what another phone made of a book takes its place, and what was made here comes back whole", async () => {
  const add = (title: string) => {
    const file = new Uint8Array(bookFile(sampleBook({ title, made: { next: 5 } })))
    return xvImportFile(new File([file], "cat.xvel"), null, { forceId: "cat", ask: false })
  }
  await add("Ours")
  const book = (await xvmLoadRecord("cat"))!
  xvmAddPage(book, { blob: new Blob(["photo"]), ar: 1 })
  await queueSave(book)
  const mine = (await storedBook("cat"))!
  for (const _ of "123") await add("Grandma's")
  expect((await storedBook("cat"))!.data).toMatchObject({ title: "Grandma's", pages: { length: 4 } })
  const removed = await myRemovedBooks()
  expect(removed).toHaveLength(1)
  const [[id]] = removed
  await takeBack(id)
  const back = (await storedBook(id))!
  expect(back).toEqual({ ...mine, data: { ...mine.data, id, title: back.data.title } })
  expect(sizeOf(back)).toBe(sizeOf(mine))
})

test("a book that has lost a picture and its readings leaves as a file that can be added", async () => {
  const book = (await xvmLoadRecord("cat"))!
  const paths = Object.keys(book.files).filter(path => !/1.png|^a\//.test(path))
  book.files = Object.fromEntries(paths.map(path => [path, book.files[path]]))
  const file = new File([await xvmBuildFile(book)], "cat.xvel")
  await xvImportFile(file, null, { forceId: "copy" })
  expect(Object.keys((await storedBook("copy"))!.files).sort()).toEqual(paths.sort())
})

test("a backup takes the place of a book whose files the browser has lost", async () => {
  vi.stubGlobal("navigator", { vendor: "Apple Computer, Inc." })
  const book = (await xvmLoadRecord("copy"))!
  const backup = new File([await xvmBuildFile(book)], "copy.xvel")
  xvmAddPage(book, { blob: new Blob(["photo"]), ar: 1 })
  await queueSave(book)
  const { files, ...rest } = (await storedBook("copy"))!
  // it can read none of them once their record was written over
  STORE.records.set("copy", { ...rest, files, at: "later" })
  expect((await xvmLoadRecord("copy"))!.files).toEqual({})
  // what is lost takes no room, so no removed book has to make way
  await removeBook("cat-earlier")
  STORE.room = [...STORE.records.values()].reduce((sum, one) => sum + sizeOf(one), backup.size)
  await xvImportFile(backup, null, { forceId: "copy", ask: false })
  expect((await xvmLoadRecord("copy"))!.files).toHaveProperty(["img/0.png"])
  expect(await storedBook("cat-earlier")).toBeDefined()
  vi.stubGlobal("navigator", undefined)
})
