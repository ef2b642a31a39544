import { isRecord } from "../kit/records.ts"
import { fits, SPARE } from "../shell/disk.ts"
import { answer, idbDo, idbOpen, idbTogether } from "../shell/objects.ts"
import { recordsOf, textOr } from "./model/description.ts"
import { type BookRecord, removalOf } from "./sources.ts"

/*
 * A removed book that somebody made here can't be made again, so it stays in the store for a while. A note beside it
 * keeps it off the shelf: to write the book itself once more takes long, and room that a full phone hasn't got.
 */

const STAYS_MS = 30 * 86_400_000

export interface Removal {
  /** The version that was removed. */
  at: string
  /** When, in ms. */
  since: number
  title: string
  pages: number
  /** In bytes. */
  size: number
}

export const sizeOf = ({ files }: Partial<BookRecord>): number =>
  Object.values(files ?? {}).reduce((sum, file) => sum + (file?.size ?? 0), 0)

export const noteRemoval = (id: string, record: Pick<BookRecord, "data" | "files" | "at">): Removal => ({
  at: record.at,
  since: Date.now(),
  title: textOr(record.data.title, id),
  pages: recordsOf(record.data.pages).length,
  size: sizeOf(record),
})

async function removals(store: IDBObjectStore): Promise<[id: string, note: Removal][]> {
  const keys = (await answer(store.getAllKeys())).map(String).filter(key => key.startsWith(removalOf("")))
  const notes = await Promise.all(keys.map(key => answer<Removal>(store.get(key))))
  return keys
    .map((key, i): [string, Removal] => [key.slice(removalOf("").length), notes[i]])
    .filter(([, note]) => isRecord(note))
    .sort(([, one], [, other]) => one.since - other.since)
}

/** Those that went first come first. */
export async function removedBooks(): Promise<[id: string, note: Removal][]> {
  await idbOpen(true)
  return idbTogether(["xvels"], "readonly", ({ xvels }) => removals(xvels))
}

type Since = Pick<Removal, "since">

/** A phone whose battery was empty may have noted 1970; then the month begins now. */
export const inThisYear = <T extends Since>(one: T): T =>
  Date.now() - one.since > 12 * STAYS_MS ? { ...one, since: Date.now() } : one

/** It stays until that day is over. */
export const lastDay = ({ since }: Since): Date => new Date(new Date(since + STAYS_MS).setHours(23, 59))

/** Puts it back on the shelf, if it is there. */
export async function bringBookBack(id: string): Promise<void> {
  await idbOpen(true)
  await idbDo("xvels", "readwrite", store => store.delete(removalOf(id)))
}

function deleteForGood(store: IDBObjectStore, id: string): void {
  store.delete(id)
  store.delete(removalOf(id))
}

/** At the start. An older version of the app shows removed books, and may have gone on with one. */
export const dropExpired = (): Promise<void> =>
  idbTogether(["xvels"], "readwrite", async ({ xvels }) => {
    for (const [id, noted] of await removals(xvels)) {
      const book: BookRecord | undefined = await answer(xvels.get(id))
      const note = inThisYear(noted)
      if (book?.at !== note.at) xvels.delete(removalOf(id))
      else if (note !== noted) xvels.put(note, removalOf(id))
      else if (lastDay(note).getTime() < Date.now()) deleteForGood(xvels, id)
    }
  })

/**
 * For a store that is full: the books that were removed first go for good, as many as it takes. None goes when there
 * is room by now, or none even without all of them. Tells whether there is.
 */
export async function makeRoom(size: number, except?: string): Promise<boolean> {
  if (await fits(size, false)) return true
  const spare = (all: [id: string, note: Removal][]) =>
    all.filter(([, note]) => note.size && note.at !== except)
  const most = spare(await removedBooks()).reduce((sum, [, note]) => sum + note.size, 0)
  if (!most || !(await fits(size - most))) return false
  await idbTogether(["xvels"], "readwrite", async ({ xvels }) => {
    let freed = 0
    for (const [id, note] of spare(await removals(xvels))) {
      if (freed >= size + SPARE) break
      deleteForGood(xvels, id)
      freed += note.size
    }
  })
  return true
}
