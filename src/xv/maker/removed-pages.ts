import type { Page, RemovedPage } from "../model/description.ts"
import { put, removedPages, setRemovedPages } from "./files.ts"
import { pageOf, slotsOf, xvmDeletePage, xvmRefreshCover, xvmSlotsAdd } from "./pages.ts"
import { letWait, swapReading, xvmAudioKey, xvmAudioOf, xvmAudioRef } from "./readings.ts"
import { newPageId } from "./record.ts"
import type { Draft } from "./state.ts"
import { hasTrack, removeReading } from "./tracks.ts"

/* A page that is removed or filmed over stays with its book for a while. The caller saves. */

/** Where a page belongs among others: before the one that followed it, or else after the one that it followed. */
function placeAmong(ids: string[], { page, order }: RemovedPage): number {
  const at = order.indexOf(page.id)
  const next = order.slice(at + 1).find(id => ids.includes(id))
  const last = order.slice(0, Math.max(0, at)).findLast(id => ids.includes(id))
  return next === undefined ? ids.indexOf(last ?? "") + 1 : ids.indexOf(next)
}

/** The ids of all pages in their order, the removed ones too. */
function wholeOrder(book: Draft): string[] {
  const ids = book.data.pages.map(({ id }) => id)
  for (const removed of removedPages(book))
    if (!ids.includes(removed.page.id)) ids.splice(placeAmong(ids, removed), 0, removed.page.id)
  return ids
}

/** Keeps the page as it is now. What was read for it goes along, and so does what waits beside it. */
export function setPageAside(book: Draft, shown: Page): RemovedPage {
  const page = structuredClone(shown)
  const sounds: RemovedPage["sounds"] = {}
  for (const { id } of book.data.tracks) {
    const sound = xvmAudioRef(book, page, id)
    if (sound) put(sounds, id, sound)
    delete xvmAudioOf(book, id)[xvmAudioKey(page)]
    // of the others, only those in a language that is removed now come into use by themselves
    letWait(page, id)
  }
  delete shown.kept
  delete shown.former
  const removed: RemovedPage = {
    page,
    sounds,
    order: wholeOrder(book),
    slot: slotsOf(book).indexOf(page.id),
    since: Date.now(),
  }
  setRemovedPages(book, [...removedPages(book), removed])
  return removed
}

export function removePage(book: Draft, page: Page): RemovedPage {
  const removed = setPageAside(book, page)
  xvmDeletePage(book, page)
  return removed
}

/** Gives a page another id. */
function renamePage(book: Draft, page: Page, id: string): void {
  const sounds = book.data.tracks.map(track => [track.id, xvmAudioRef(book, page, track.id)] as const)
  for (const [track] of sounds) delete xvmAudioOf(book, track)[xvmAudioKey(page)]
  xvmSlotsAdd(book, id, page.id)
  page.id = id
  for (const [track, sound] of sounds) if (sound) put(xvmAudioOf(book, track), xvmAudioKey(page), sound)
}

/** What has taken its place meanwhile stays, right after it. */
export function bringPageBack(book: Draft, removed: RemovedPage): void {
  const others = removedPages(book).filter(one => one !== removed)
  if (others.length === removedPages(book).length) return
  setRemovedPages(book, others)
  const { page, sounds, slot } = structuredClone(removed)
  const { pages, tracks } = book.data
  const now = pageOf(book, page.id)
  const ids = pages.map(({ id }) => id)
  const place = now ? ids.indexOf(page.id) : placeAmong(ids, removed)
  if (now) renamePage(book, now, newPageId(book))
  pages.splice(place, 0, page)
  for (const [track, sound] of Object.entries(sounds)) put(xvmAudioOf(book, track), xvmAudioKey(page), sound)
  // a language that was removed meanwhile finds its reading when it comes back, and the other way round
  for (const track of Object.keys(sounds))
    if (!hasTrack(book, track)) removeReading(book, page, track, tracks)
  for (const { id } of tracks) if (!xvmAudioRef(book, page, id)) swapReading(book, page, id, false)
  const slots = slotsOf(book)
  if (!now && slots[slot] === null) slots[slot] = page.id
  else if (!now) xvmSlotsAdd(book, page.id, pages[place - 1]?.id)
  xvmRefreshCover(book)
}

/** What was recorded for a page brings it back. */
export function recordedPage(book: Draft, id: string): Page | undefined {
  const removed = removedPages(book).findLast(({ page }) => page.id === id)
  if (removed) bringPageBack(book, removed)
  return pageOf(book, id)
}
