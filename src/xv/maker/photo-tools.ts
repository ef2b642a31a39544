import { clamp } from "../../kit/numbers.ts"
import { change } from "../../kit/records.ts"
import type { Page } from "../model/description.ts"
import { xvt } from "../texts.ts"
import { fileOf } from "./files.ts"
import { xvmSplitMarks, xvmTurnMarks } from "./marks.ts"
import { keepOriginal, pageOf, xvmAddPage, xvmReplacePhoto } from "./pages.ts"
import { cutPhoto, ratioOf, turnPhoto, withPicture, xvmFileToJpeg } from "./photo.ts"
import { queueChange, tell, worked, xvmEnqueue } from "./queue.ts"
import { xvmSave } from "./record.ts"
import { type Draft, type Photo, type Snapshot, type Split, type SplitEntry, XVM } from "./state.ts"
import { setPhotoAside, xvmPicPush, xvmPicSnap } from "./undo.ts"

/* Each tool is one task of the queue, decoding and all, so it sees the photo that the task before it left. */

/** Gives how many of the files were pictures. */
export function xvmAddFiles(book: Draft, files: Blob[]): Promise<number> {
  tell(book, xvt("mk.working"))
  return xvmEnqueue(async () => {
    let added = 0
    let saved = Promise.resolve()
    for (const [i, file] of files.entries()) {
      if (i) tell(book, `${xvt("mk.working")} ${i}/${files.length}`)
      const photo = await xvmFileToJpeg(file).catch(() => null)
      if (!photo) continue
      xvmAddPage(book, photo)
      saved = xvmSave(book)
      // the book has the other pictures, too, when the store refuses one
      await worked(saved)
      // the first row is enough: a redraw can swallow a tap
      if (added++ < 3) XVM.redraw()
    }
    await saved
    return added
  }, book)
}

/** A scene has only a still, and books from elsewhere have pages without a picture. */
export const hasPhoto = (book: Draft, page: Page): boolean => !page.video && !!fileOf(book, page.img)

/** Those of the pages that are still there and have a photo, in the book's order. */
const photoPages = (book: Draft, ids: string[]): Page[] =>
  book.data.pages.filter(page => ids.includes(page.id) && hasPhoto(book, page))

/** Works on the pages one by one, and tells how far it has come. */
async function inTurn(book: Draft, pages: Page[], progress: string, work: (page: Page) => Promise<void>) {
  for (const [i, page] of pages.entries()) {
    if (pages.length > 1) tell(book, xvt(progress, { a: i + 1, n: pages.length }))
    if (pageOf(book, page.id)) await work(page)
  }
}

/** Clockwise. */
export function xvmTurnPages(
  book: Draft,
  ids: string[],
  quarters: number,
  undo = XVM.picUndo,
): Promise<void> {
  const q = ((quarters % 4) + 4) % 4
  const entry: Snapshot[] = []
  const turn = (page: Page) =>
    withPicture(fileOf(book, page.img), async picture => {
      const photo = await turnPhoto(picture, q)
      // the uncropped one turns along, so that a crop can still be made larger
      const original = fileOf(book, page.orig)
      const whole = original && (await withPicture(original, uncropped => turnPhoto(uncropped, q)))
      if (!pageOf(book, page.id)) return
      if (entry.push(xvmPicSnap(book, page)) === 1) xvmPicPush(undo, entry)
      xvmTurnMarks(page, q, picture.width / picture.height)
      xvmReplacePhoto(book, page, photo)
      if (whole) keepOriginal(book, page, whole.blob)
    })
  return queueChange(book, () => inTurn(book, q ? photoPages(book, ids) : [], "pg.rotall.working", turn))
}

/** The page keeps the first half with its text and recordings; the second becomes a new page after it. */
export const xvmSplitOne = (book: Draft, page: Page, vertical: boolean, f: number): Promise<Split | null> =>
  withPicture(fileOf(book, page.img), async picture => {
    const { width: w, height: h } = picture
    const length = vertical ? w : h
    const cut = clamp(Math.round(length * f), 1, length - 1)
    const [first, second] = await Promise.all([
      cutPhoto(picture, vertical ? { x: 0, y: 0, w: cut, h } : { x: 0, y: 0, w, h: cut }),
      cutPhoto(picture, vertical ? { x: cut, y: 0, w: w - cut, h } : { x: 0, y: cut, w, h: h - cut }),
    ])
    if (!pageOf(book, page.id)) return null
    const before = { snap: xvmPicSnap(book, page), wide: page.wide }
    setPhotoAside(book, page)
    const added = xvmAddPage(book, second, undefined, page.id)
    change(added, xvmSplitMarks(page, vertical, cut / length, true))
    change(page, { ...xvmSplitMarks(page, vertical, cut / length, false), wide: false })
    xvmReplacePhoto(book, page, first)
    return { ...before, bId: added.id }
  })

/** Gives how many pages were added. */
export function xvmSplitPages(
  book: Draft,
  ids: string[],
  vertical: boolean,
  f: number,
  firstAlone?: boolean,
) {
  const undo = XVM.picUndo
  return queueChange(book, async () => {
    const entry: SplitEntry = { splits: [], firstAlone: book.data.first_alone }
    await inTurn(book, photoPages(book, ids).reverse(), "pg.split.working", async page => {
      const split = await xvmSplitOne(book, page, vertical, f)
      if (split && entry.splits.push(split) === 1) xvmPicPush(undo, entry)
    })
    if (entry.splits.length && firstAlone !== undefined) book.data.first_alone = firstAlone
    return entry.splits.length
  })
}

/** Puts a crop in the photo's place, and keeps the uncropped one. Without a crop that one comes back. */
export function storeCrop(book: Draft, id: string, crop: Promise<Photo> | null, undo = XVM.picUndo) {
  return queueChange(book, async () => {
    const page = pageOf(book, id)
    const original = page && (fileOf(book, page.orig) ?? fileOf(book, page.img))
    if (!original) return
    const photo = await (crop ?? withPicture(original, picture => ({ blob: original, ar: ratioOf(picture) })))
    if (!pageOf(book, id)) return
    xvmPicPush(undo, [xvmPicSnap(book, page)])
    xvmReplacePhoto(book, page, photo)
    if (crop) keepOriginal(book, page, original)
  })
}
