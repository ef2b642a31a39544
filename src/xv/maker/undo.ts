import { type Page, recordsOf, textOr } from "../model/description.ts"
import { fileOf } from "./files.ts"
import { keepOriginal, pageOf, slotsOf, xvmDeletePage, xvmRefreshCover, xvmReplacePhoto } from "./pages.ts"
import { queueChange } from "./queue.ts"
import { type Draft, type Snapshot, type SplitEntry, type UndoList, XVM } from "./state.ts"

/* Turns, splits and crops can be taken back while their book is open. */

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

/** Gives the page, unless it has been deleted since. */
export function xvmPicRestore(book: Draft, snap: Snapshot): Page | undefined {
  const page = pageOf(book, snap.id)
  if (!page || !snap.img) return
  xvmReplacePhoto(book, page, { blob: snap.img, ar: snap.ar })
  if (snap.orig) keepOriginal(book, page, snap.orig, snap.origPath)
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
    if (second) xvmDeletePage(book, second)
  }
  book.data.first_alone = firstAlone
  xvmRefreshCover(book)
}

/** Tells whether there was anything to take back. */
export const xvmPicUndo = (book: Draft, list = XVM.picUndo): Promise<boolean> =>
  queueChange(book, () => {
    const entry = list.pop()
    if (Array.isArray(entry)) for (const snap of entry) xvmPicRestore(book, snap)
    else if (entry) xvmUndoSplit(book, entry)
    return !!entry
  })
