import { twoDigits } from "../../kit/numbers.ts"
import { isRecord, isText, whole } from "../../kit/records.ts"
import { fits, isFull, writeIfFits } from "../../shell/disk.ts"
import { answer, idbTogether } from "../../shell/objects.ts"
import { type BookData, recordsOf, textOr } from "../model/description.ts"
import { bringBookBack, noteRemoval, type Removal, removedBooks, sizeOf } from "../removed.ts"
import { type BookRecord, isOwnWork, ownBook, storedBooks } from "../sources.ts"
import { noteSeen, removeBook, storeBook } from "../store.ts"
import { xvt } from "../texts.ts"
import { removedPages } from "./files.ts"
import type { Safe } from "./fresh.ts"
import { withoutOldTries } from "./readings.ts"
import { type Draft, XVM } from "./state.ts"

/* A made book is the very record that the shelf reads. */

/** The first reading language of a new book. */
export const XVM_TRACK = "plain"

export const XVM_LANGS = [
  ["sv", "Svenska"],
  ["en", "English"],
  ["ru", "Русский"],
] as const

export const xvmLangName = (code: string): string => XVM_LANGS.find(([one]) => one === code)?.[1] ?? code

export const xvmSlug = (text?: string): string =>
  textOr(text)
    .normalize("NFKD")
    .replace(/[\u0300-\u036f]/g, "")
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, "-")
    .replace(/^-|-$/g, "")
    .slice(0, 30) || "book"

export const xvmPad = twoDigits

export function xvmNewRecord(title: string, language: string): Draft {
  const data = {
    xvel: 1,
    id: `${xvmSlug(title)}-${Date.now().toString(36).slice(-5)}`,
    title,
    language,
    first_alone: true,
    tracks: [{ id: XVM_TRACK, name: xvmLangName(language), lang: language }],
    default_track: XVM_TRACK,
    default_level: "child",
    silent_ms: null,
    turn_sound: "",
    effect_levels: {},
    word_effects: {},
    slots: null,
    cover: "",
    pages: [],
    media: {
      audio: { [XVM_TRACK]: {} },
      words: { [XVM_TRACK]: {} },
      moments: { [XVM_TRACK]: {} },
      effects: {},
      music: { [XVM_TRACK]: null },
    },
    made: { next: 1 },
  }
  return { data, files: {} }
}

/** An id that no page of the book has or had. */
export function newPageId({ data }: Pick<Draft, "data">): string {
  for (;;) {
    const id = `p${xvmPad(data.made.next++)}`
    const pages = [...data.pages, ...removedPages({ data }).map(({ page }) => page)]
    // recordings go by the id in lower case
    if (!pages.some(page => textOr(page.id).toLowerCase() === id)) return id
  }
}

/** Gives a book from elsewhere what the maker relies on: a track, pages with ids of their own, a counter. */
function fitted(id: string, stored: BookData): Draft["data"] {
  const pages = recordsOf(stored.pages)
  const tracks = recordsOf(stored.tracks).filter(track => isText(track.id))
  const made = isRecord(stored.made) ? stored.made : {}
  const next = pages.reduce(
    (least, page) => Math.max(least, Number(/^p(\d{1,9})$/.exec(textOr(page.id))?.[1] ?? 0) + 1),
    whole(made.next, 1, 1e9) ?? 1,
  )
  const data = {
    ...stored,
    id,
    title: textOr(stored.title, id),
    pages,
    tracks: tracks.length ? tracks : [{ id: XVM_TRACK, name: "Reading" }],
    media: isRecord(stored.media) ? stored.media : {},
    made: { ...made, next },
  }
  const seen = new Set<string>()
  for (const page of pages) {
    if (!textOr(page.id) || seen.has(page.id)) page.id = newPageId({ data })
    seen.add(page.id)
  }
  return data
}

/** It was begun, and has neither a page nor a name of its own. */
export function isBlank({ data }: Draft): boolean {
  const name = /^(.+) \d+([./-]\d+){2}$/.exec(data.title)?.[1] ?? ""
  return !data.pages.length && [xvt("mk.deftitle"), xvt("vid.deftitle")].includes(name)
}

/** By id: the books whose last save failed. Closed or not, they are held until the store takes them. */
export const REFUSED = new Map<string, Draft>()

/** The caller waits for the change queue first. */
export async function xvmLoadRecord(id: string): Promise<Draft | null> {
  if (REFUSED.has(id)) return REFUSED.get(id)!
  // another window may have written over it meanwhile: what is missing at first may be there
  const record = await ownBook(id, false).catch(() => ownBook(id))
  if (!record || !isRecord(record.data)) return null
  noteSeen(id, record)
  return { data: fitted(id, record.data), files: record.files, at: record.at, came: !isOwnWork(record) }
}

/** The book has taken in a recording, which is stored by itself until the book is. */
export function holdSafe(book: Draft, safe: Safe | undefined): void {
  if (safe) book.fresh = [...(book.fresh ?? []), safe]
}

/** The book has them now, or is gone itself. */
export async function dropSafe(book: Draft, held = book.fresh ?? []): Promise<void> {
  book.fresh = book.fresh?.filter(one => !held.includes(one))
  await Promise.all(held.map(one => one.drop()))
}

async function write(book: Draft, { data, files }: Draft = book): Promise<void> {
  const record = { data, files, at: new Date().toISOString() }
  const [size, held] = [sizeOf(record), book.fresh?.reduce((sum, { size = 0 }) => sum + size, 0) ?? 0]
  // before any removed book, the recordings that it has taken in give back the room that they take by themselves
  await storeBook(data.id, record, { at: book.at, unasked: held > 0 }).catch(async error => {
    if (!held || !isFull(error)) throw error
    if (!(await fits(size)) && (await fits(size - held))) await dropSafe(book)
    await storeBook(data.id, record, book)
  })
  book.at = record.at
}

/**
 * Takes the old tries out of other books, if there is room then. Their versions stay the same, so whoever has one
 * open just goes on.
 */
async function thinOthers({ data: { id }, files }: Draft): Promise<boolean> {
  const lean = (other: string, record: BookRecord | undefined) =>
    isRecord(record?.data) ? withoutOldTries({ ...record, data: fitted(other, record.data) }) : null
  const others = (await storedBooks()).flatMap(([other, record]) => {
    const rest = other === id ? null : lean(other, record)
    return rest ? [{ other, size: sizeOf(rest), spare: sizeOf(record) - sizeOf(rest) }] : []
  })
  const missing = others.reduce((size, { spare }) => size - spare, sizeOf({ files }))
  // each of them is written anew
  if (!others.length || !(await fits(Math.max(missing, ...others.map(({ size }) => size))))) return false
  for (const { other, size } of others) {
    const record = await ownBook(other, false).catch(() => undefined)
    const rest = lean(other, record)
    if (!rest) continue
    const thin = () =>
      idbTogether(["xvels"], "readwrite", async ({ xvels }) => {
        const there: BookRecord | undefined = await answer(xvels.get(other))
        if (there?.at === record?.at) xvels.put({ ...record, ...rest, copied: true }, other)
      })
    await writeIfFits(size, thin)
  }
  return true
}

/** In a store that is full, no old tries keep new work out: first the book's own go, then those of others. */
async function squeezeIn(book: Draft, refusal: unknown): Promise<void> {
  const lean = withoutOldTries(book)
  const first = lean && isFull(refusal) ? write(book, lean) : Promise.reject(refusal)
  await first.catch(async error => {
    if (!isFull(error) || !(await thinOthers(lean ?? book))) throw error
    await write(book, lean ?? book)
  })
}

/** Stores the whole book. Where it once came from is dropped: it is this phone's own now. */
export async function xvmSave(book: Draft): Promise<void> {
  if (book.gone) return dropSafe(book)
  XVM.dirty = true
  book.unsaved = false
  const held = book.fresh ?? []
  try {
    await write(book).catch(refusal => squeezeIn(book, refusal))
    book.came = false
    REFUSED.delete(book.data.id)
    dropSafe(book, held)
    if (book.removed) await removeBook(book.data.id)
  } catch (error) {
    book.unsaved = true
    REFUSED.set(book.data.id, book)
    throw error
  }
}

/** Gives the refused books another chance. They have been told of, so a new refusal says nothing. */
export async function saveRefused(): Promise<void> {
  for (const [id, book] of [...REFUSED])
    if (book.unsaved) await xvmSave(book).catch(() => {})
    else REFUSED.delete(id)
}

/** A book is removed, and the store has no room for its last changes: they become a removed book of their own. */
export function holdRemoved(book: Draft): void {
  const id = `${book.data.id}-${Date.now().toString(36)}`
  const data = { ...book.data, id }
  const removed = noteRemoval(id, { data, files: book.files, at: "" })
  REFUSED.set(id, { data, files: book.files, fresh: book.fresh, unsaved: true, removed })
  delete book.fresh
}

/** The shelf's books that only this page has as they are now. */
export const heldBooks = (): [id: string, book: Draft][] => [...REFUSED].filter(([, book]) => !book.removed)

/** Every book that is stored or held, made or added. */
export async function xvmMyBooks(): Promise<{ id: string; title: string; pages: number }[]> {
  const records = await storedBooks().catch(() => [])
  return [...new Map<string, { data: BookData }>([...records, ...heldBooks()])]
    .filter(([, record]) => isRecord(record?.data))
    .map(([id, { data }]) => ({ id, title: textOr(data.title, id), pages: recordsOf(data.pages).length }))
}

/** The removed ones that can still come back. */
export async function myRemovedBooks(): Promise<[id: string, note: Removal][]> {
  const held = [...REFUSED].flatMap(([id, { removed }]): [string, Removal][] =>
    removed ? [[id, removed]] : [],
  )
  return [...(await removedBooks().catch(() => [])), ...held]
}

/** Opened in the maker, a removed book is on the shelf again. */
export async function takeBack(id: string): Promise<void> {
  delete REFUSED.get(id)?.removed
  await bringBookBack(id)
  XVM.dirty = true
}

export function xvmFileName({ data }: Draft): string {
  const end = data.id.slice(-5).replace(/[^\w-]/g, "-")
  return `${`${xvmSlug(data.title)}-${end}`.replace(/-+$/, "")}.xvel`
}

export const xvmPagesText = (n: number): string => xvt("mk.pages", { n })
