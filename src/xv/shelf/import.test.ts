import { expect, test, vi } from "vitest"
import { bookFile, sampleBook } from "../fixtures.testing.ts"
import { xvmAddPage } from "../maker/pages.ts"
import { queueSave } from "../maker/queue.ts"
import { myRemovedBooks, takeBack, xvmLoadRecord } from "../maker/record.ts"
import { sizeOf } from "../removed.ts"
import { storedBook } from "../sources.ts"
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
