import { type OldPhoto, type Page, recordsOf, textOr } from "../model/description.ts"
import { addFile, fileOf, ownPaths, pathPart, releaseFiles } from "./files.ts"
import { keepOriginal, pageOf, slotsOf, xvmDeletePage, xvmRefreshCover, xvmReplacePhoto } from "./pages.ts"
import { queueChange } from "./queue.ts"
import { handOverReadings } from "./readings.ts"
import { setPageAside } from "./removed-pages.ts"
import { type Draft, type Photo, type Snapshot, type SplitEntry, type UndoList, XVM } from "./state.ts"

/*
 * Turns, splits and crops can be taken back while their book is open. A photo that was taken again or cut in two
 * waits with its page, also after that.
 */

export const XVM_UNDO_MAX = 30

export const xvmPicSnap = (book: Draft, page: Page): Snapshot => ({
  id: page.id,
  img: fileOf(book, page.img),
  ar: page.ar,
  orig: fileOf(book, page.orig),
  origPath: textOr(page.orig),
  marks: JSON.stringify({ h: recordsOf(page.hotspots), m: recordsOf(page.megaphones) }),
})

export function xvmPicPush(list: UndoList, entry: UndoList[number]): void {
  list.push(entry)
  if (list.length > XVM_UNDO_MAX) list.shift()
}

/** The photo waits beside its page, with its marks: with the newest ones, or behind all others. */
export function setPhotoAside(
  book: Draft,
  page: Page,
  { img, ar, orig, marks } = xvmPicSnap(book, page),
  behind = false,
): void {
  if (!img) return
  const others = recordsOf(page.former)
  const old: OldPhoto = { jpg: addFile(book, `orig/${pathPart(page.id)}-before.jpg`, img), ar, marks }
  page.former = behind ? [old, ...others] : [...others, old]
  if (orig) old.orig = addFile(book, `orig/${pathPart(page.id)}-whole.jpg`, orig)
}

const oldPhotoSnap = (book: Draft, { id }: Page, { jpg, ar, orig, marks }: OldPhoto): Snapshot => ({
  id,
  img: fileOf(book, jpg),
  ar,
  orig: fileOf(book, orig),
  origPath: "",
  marks,
})

/** The page is photographed again. */
export function takePhotoAgain(book: Draft, page: Page, photo: Photo): void {
  setPhotoAside(book, page)
  xvmReplacePhoto(book, page, photo)
}

const formerPhoto = (book: Draft, page: Page | undefined): OldPhoto | undefined =>
  recordsOf(page?.former).findLast(({ jpg }) => fileOf(book, jpg))

/** The photo that the page had comes back, and after the oldest the newest again. Tells whether there was one. */
function swapPhoto(book: Draft, page: Page | undefined): boolean {
  const old = formerPhoto(book, page)
  if (!page || !old) return false
  const snap = oldPhotoSnap(book, page, old)
  setPhotoAside(book, page, undefined, true)
  xvmPicRestore(book, snap)
  return true
}

/** It is in use again. */
function waitsNoMore(book: Draft, page: Page, photo: Blob): void {
  const before = ownPaths(page)
  page.former = recordsOf(page.former).filter(({ jpg }) => fileOf(book, jpg) !== photo)
  if (!page.former.length) delete page.former
  releaseFiles(book, ...before)
}

/** Gives the page, unless it has been deleted or filmed over since. */
export function xvmPicRestore(book: Draft, snap: Snapshot): Page | undefined {
  const page = pageOf(book, snap.id)
  if (!page || page.video || !snap.img) return
  xvmReplacePhoto(book, page, { blob: snap.img, ar: snap.ar })
  if (snap.orig) keepOriginal(book, page, snap.orig, snap.origPath)
  waitsNoMore(book, page, snap.img)
  const { h, m } = JSON.parse(snap.marks)
  if (page.hotspots || h.length) page.hotspots = h
  if (page.megaphones || m.length) page.megaphones = m
  return page
}

export function xvmUndoSplit(book: Draft, { splits, firstAlone }: SplitEntry): void {
  for (const { snap, wide, bId } of [...splits].reverse()) {
    const page = xvmPicRestore(book, snap)
    // with the first half deleted, the second is all that is left of the photo
    if (!page) continue
    page.wide = wide
    const slots = slotsOf(book)
    if (slots.includes(bId)) slots.splice(slots.indexOf(bId), 1)
    const second = pageOf(book, bId)
    if (!second) continue
    handOverReadings(book, second, page)
    // it was photographed again, or filmed over
    if (second.former || second.video) setPageAside(book, second)
    xvmDeletePage(book, second)
  }
  book.data.first_alone = firstAlone
  xvmRefreshCover(book)
}

/** How much can be taken back on a page: the changes of this visit, or else the photo that it had before. */
export const undoSteps = (book: Draft, page: Page): number =>
  XVM.picUndo.length || Number(!!formerPhoto(book, page))

/** Tells whether there was anything to take back. */
export const xvmPicUndo = (book: Draft, list = XVM.picUndo, id = ""): Promise<boolean> =>
  queueChange(book, () => {
    const entry = list.pop() ?? { retaken: id }
    // its pages may have been removed since
    if (Array.isArray(entry)) return entry.filter(snap => xvmPicRestore(book, snap)).length > 0
    if ("retaken" in entry) return swapPhoto(book, pageOf(book, entry.retaken))
    xvmUndoSplit(book, entry)
    return true
  })
