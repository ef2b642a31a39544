import { type Page, textOr } from "../model/description.ts"
import { addFile, fileOf, ownPaths, pathPart, releaseFiles } from "./files.ts"
import { clearAllAudio } from "./readings.ts"
import { newPageId } from "./record.ts"
import type { Draft, Photo } from "./state.ts"

/* Pages come, go and move. Late work knows a page by its id, never by its place. The caller saves. */

export const pageOf = (book: Draft, id: string | undefined): Page | undefined =>
  book.data.pages.find(page => page.id === id)

/** Counted from 1, as the screens show it. */
export const pageNumber = (book: Draft, id: string | undefined): number =>
  book.data.pages.findIndex(page => page.id === id) + 1

export const filmOf = (book: Draft, page: Page): Blob | undefined => fileOf(book, page.video?.f)

export function xvmRefreshCover({ data }: Draft): void {
  data.cover = textOr(data.pages[0]?.img)
}

/** The layout of a book that has one. */
export const slotsOf = ({ data }: Draft): (string | null)[] => (Array.isArray(data.slots) ? data.slots : [])

export function xvmSlotsAdd(book: Draft, id: string, after?: string): void {
  const slots = slotsOf(book)
  slots.splice((after && slots.indexOf(after) + 1) || slots.length, 0, id)
}

/** The place stays, so that the later rows keep their pairs. */
export function xvmSlotsRemove(book: Draft, id: string): void {
  const slots = slotsOf(book)
  if (slots.includes(id)) slots[slots.indexOf(id)] = null
}

export function xvmSlotsSwap(book: Draft, one: string, other: string): void {
  const slots = slotsOf(book)
  const [a, b] = [slots.indexOf(one), slots.indexOf(other)]
  if (a >= 0 && b >= 0) [slots[a], slots[b]] = [other, one]
}

const photoPath = (id: string): string => `pages/${pathPart(id)}.jpg`

/** A new last page, or one right after another. */
export function xvmAddPage(book: Draft, { blob, ar }: Photo, id = newPageId(book), after?: string): Page {
  const page: Page = {
    id,
    text: "",
    texts: {},
    wide: false,
    enter_fx: "",
    end_fx: "",
    enter_delay: 0,
    end_delay: 0,
    enter_wait: true,
    end_wait: true,
    silent_ms: null,
    hotspots: [],
    megaphones: [],
    cues: [],
    word_cues: [],
    img: addFile(book, photoPath(id), blob),
    ar,
  }
  const { pages } = book.data
  pages.splice(pageNumber(book, after) || pages.length, 0, page)
  xvmSlotsAdd(book, id, after)
  xvmRefreshCover(book)
  return page
}

export function xvmDeletePage(book: Draft, page: Page): void {
  clearAllAudio(book, page)
  xvmSlotsRemove(book, page.id)
  book.data.pages = book.data.pages.filter(other => other !== page)
  xvmRefreshCover(book)
  releaseFiles(book, page.img, page.video?.f, ...ownPaths(page))
}

/** Gives the page's new index; the same one at an end of the book. */
export function xvmMovePage(book: Draft, i: number, step: number): number {
  const { pages } = book.data
  const j = i + step
  if (!pages[i] || !pages[j]) return i
  ;[pages[i], pages[j]] = [pages[j], pages[i]]
  xvmSlotsSwap(book, pages[i].id, pages[j].id)
  xvmRefreshCover(book)
  return j
}

export function xvmMoveTo(book: Draft, i: number, j: number): number {
  const step = Math.sign(j - i)
  for (let left = Math.abs(j - i); left > 0; left--) i = xvmMovePage(book, i, step)
  return i
}

export function xvmDropOriginal(book: Draft, page: Page): void {
  const { orig } = page
  delete page.orig
  releaseFiles(book, orig)
}

export function keepOriginal(book: Draft, page: Page, original: Blob, path = ""): void {
  page.orig = addFile(book, path || `orig/${pathPart(page.id)}.jpg`, original)
}

/** Text, recordings and marks stay; the uncropped photo goes. */
export function xvmReplacePhoto(book: Draft, page: Page, { blob, ar }: { blob: Blob; ar?: number }): void {
  xvmDropOriginal(book, page)
  const old = textOr(page.img)
  page.img = ""
  page.img = addFile(book, old || photoPath(page.id), blob)
  page.ar = ar
  if (book.data.cover === old) xvmRefreshCover(book)
}

export function xvvDropVideo(book: Draft, page: Page): void {
  const film = page.video?.f
  delete page.video
  releaseFiles(book, film)
}
