import { textOf } from "../kit/texts.ts"
import { TABLES } from "../shell/content.ts"
import { isFull, writeIfFits } from "../shell/disk.ts"
import { answer, idbDo, idbTogether } from "../shell/objects.ts"
import { XVM } from "./maker/state.ts"
import { dropExpired, makeRoom, noteRemoval, type Removal, sizeOf } from "./removed.ts"
import { type BookRecord, hasPages, isOwnWork, ownFiles, removalOf, SOURCES } from "./sources.ts"
import { xvt } from "./texts.ts"

/*
 * Every new version of a book enters the store here. What a family made can't be made again, so it is never
 * written over by somebody who hasn't seen it: it is put aside first, as a book of its own, in the same transaction.
 */

/** By id: the version that this page wrote or opened last. */
const SEEN = new Map<string, string>()

export const noteSeen = (id: string, { at }: Partial<BookRecord>): void => void (at && SEEN.set(id, at))

/** An earlier version of a book that was put aside is one of the book, too. */
const asideId = (id: string): string => `${id.replace(/-earlier(-\w+)?$/, "")}-earlier`

/** A free id for an earlier version of a book. */
export function earlierId(id: string, taken: string[]): string {
  const stem = asideId(id)
  let place = stem
  for (let n = 2; taken.includes(place); n++) place = `${stem}-${n}`
  return place
}

/** Its title there. The menu may have had another language when the book itself was put aside. */
export function earlierTitle(title: string, place: string): string {
  const isMark = (word: string) =>
    (["sv", "en", "ru"] as const).some(one => textOf(TABLES.xv, one, "rep.earlier").endsWith(`(${word})`))
  const plain = title.replace(/ \(([^()]+?)( \d+)?\)$/, (mark, word) => (isMark(word) ? "" : mark))
  const n = /-earlier-(\d+)$/.exec(place)?.[1]
  return xvt(n ? "rep.earlier.nth" : "rep.earlier", { title: plain, n })
}

/**
 * The place of a book that is put aside: the copy from which the writer went on, since the new version holds all
 * of that, or else a free one. So two windows that save by turns have one copy between them, not one a save.
 */
async function placeAside(store: IDBObjectStore, id: string, known?: string): Promise<string> {
  const keys = (await answer(store.getAllKeys())).map(String)
  for (const key of keys)
    if (known && key !== id && key.startsWith(asideId(id))) {
      const copy: BookRecord | undefined = await answer(store.get(key))
      if (copy?.at === known) return key
    }
  return earlierId(id, keys)
}

/** No two versions of a book have the same time. */
const later = (at: string): string => new Date(Date.parse(at) + 1).toISOString()

let asked = false

/** A browser that runs short of room may else empty the store unasked. It agrees once the page has been used for long. */
function protect(): void {
  if (!asked) globalThis.navigator?.storage?.persist?.().catch(() => {})
  asked = true
}

/** The version that a writer went on from, or that the user agreed to lose. */
interface Known {
  at?: string
  /** That one stays among the removed books. */
  stays?: boolean
  /** Nobody asked for the new version, so no removed book makes room for it. */
  unasked?: boolean
}

interface Write {
  id: string
  record: BookRecord
  known: Known
  /** There is no room for a version that some file has. */
  tight?: boolean
  /** In bytes; with that of the version that is put aside, once there is one. */
  size: number
  /** That version, with files that outlast its record. */
  old?: BookRecord
}

/** The writes that wait to hear whether there is room, and then, with their transactions, what is there. */
const waiting = new Map<Write, IDBTransaction | null>()

/** By id: the version that another window wrote last, until this one has looked at it. */
const ELSEWHERE = new Map<string, string>()

let channel: BroadcastChannel | undefined
let leaving = false

/**
 * A page that is being closed gets no answers any more, so it goes by what it has heard. That is for new work only:
 * a file can be added again, and would write over what it hasn't seen.
 */
const storeBlindly = ({ id, record, known }: Write): Promise<unknown> => {
  // a phone's clock may be set back, so no time is later than another
  const isNewer = ELSEWHERE.has(id) && ELSEWHERE.get(id) !== known.at
  const place = isNewer ? `${asideId(id)}-${Date.now().toString(36)}` : id
  const title = isNewer ? earlierTitle(record.data.title, place) : record.data.title
  return idbDo("xvels", "readwrite", store => {
    const stored = store.put({ ...record, data: { ...record.data, id: place, title } }, place)
    store.delete(removalOf(place))
    return stored
  })
}

export function wireStore(): void {
  dropExpired().catch(() => {})
  if (SOURCES.stored.some(([, record]) => isOwnWork(record ?? {}))) protect()
  try {
    channel = new BroadcastChannel("playnook-books")
    channel.onmessage = ({ data: [id, at] }: MessageEvent<[string, string]>) => {
      ELSEWHERE.set(id, at)
      XVM.dirty = true
    }
  } catch {
    // Firefox refuses it together with cookies
  }
  addEventListener("pageshow", () => {
    leaving = false
  })
  addEventListener("pagehide", () => {
    leaving = true
    for (const [write, transaction] of waiting) {
      transaction?.abort()
      if (!write.record.untouched) void storeBlindly(write)
    }
    waiting.clear()
  })
}

/** Somebody else has a book that was only received. It isn't kept beside itself, nor when there is no room. */
const isSpare = (old: BookRecord, { record, tight }: Write): boolean =>
  !!old.untouched &&
  (tight || (sizeOf(old) === sizeOf(record) && JSON.stringify(old.data) === JSON.stringify(record.data)))

/** Is the version that is there put aside, so that it's written once more? */
const goesAside = (old: BookRecord, write: Write): boolean =>
  isOwnWork(old) && (old.at !== write.known.at || (!!write.known.stays && !isSpare(old, write)))

/**
 * Gives the title of the book that was put aside, and when the one that was there had been written. One that has to be
 * put aside is first given as `more`, and nothing is written: it takes more room, and its files may need copies.
 */
const replace = (write: Write): Promise<{ aside?: string; there?: string; more?: BookRecord }> =>
  idbTogether(["xvels"], "readwrite", async ({ xvels }) => {
    const { id, record, known } = write
    waiting.set(write, xvels.transaction)
    const old: BookRecord | undefined = await answer(xvels.get(id))
    let removal: Removal | undefined = await answer(xvels.get(removalOf(id)))
    let aside = ""
    if (old && goesAside(old, write)) {
      if (!write.old || write.old.at !== old.at) {
        waiting.set(write, null)
        return { more: old }
      }
      if (old.at === known.at) removal ??= noteRemoval(id, write.old)
      const place = await placeAside(xvels, id, known.at)
      aside = earlierTitle(old.data.title, place)
      const { data, files, at } = write.old
      // without the notes of where it came from, or else the next update would take its place
      xvels.put({ data: { ...data, id: place, title: aside }, files, at, copied: true }, place)
      // one that was removed stays so
      if (removal) xvels.put({ ...removal, title: aside }, removalOf(place))
      else xvels.delete(removalOf(place))
      if (at === record.at) record.at = later(at)
    }
    // WebKit hangs when it refuses a picture before it has answered what came earlier
    await answer(xvels.delete(removalOf(id)))
    // after commit(), WebKit would keep the rest when this fails
    await answer(xvels.put(record, id))
    // a page that is being closed no longer gets the answer after which it would be written by itself
    xvels.transaction.commit()
    waiting.delete(write)
    return { aside: removal ? "" : aside, there: old?.at }
  })

/** Stores a book under its id. Gives the title of the one that was put aside, if there was one to save. */
export async function storeBook(
  id: string,
  record: BookRecord,
  { at, stays, unasked }: Known = {},
): Promise<string> {
  if (isOwnWork(record)) protect()
  record.copied = true
  const write: Write = { id, record, known: { at, stays }, size: sizeOf(record) }
  const store = async (): ReturnType<typeof replace> => {
    if (leaving && !record.untouched) {
      await storeBlindly(write)
      return {}
    }
    waiting.set(write, null)
    try {
      const done = await writeIfFits(write.size, async () => {
        if (!waiting.has(write)) throw new DOMException("The page was closed", "AbortError")
        const done = await replace(write)
        // in the same turn, or else another window could write it over meanwhile
        if (done.more) write.old = { ...done.more, files: await ownFiles(done.more) }
        return done
      })
      if (!done.more) return done
      // what the browser has lost takes no room
      write.size = sizeOf(record) + sizeOf(write.old!)
      return await store()
    } finally {
      waiting.delete(write)
    }
  }
  const done = await store()
    .catch(error => {
      if (!isFull(error) || !stays) throw error
      Object.assign(write, { tight: true, size: sizeOf(record), old: undefined })
      return store()
    })
    .catch(async error => {
      if (!isFull(error) || unasked || !(await makeRoom(write.size, at))) throw error
      return store()
    })
  if (ELSEWHERE.get(id) === done.there) ELSEWHERE.delete(id)
  noteSeen(id, record)
  channel?.postMessage([id, record.at])
  return done.aside ?? ""
}

/**
 * Removes a book, unless somebody has gone on with it since it was read at one of these times. What was made here
 * stays in the store for a while, if there is anything in it.
 */
export const removeBook = (id: string, ...known: (string | undefined)[]): Promise<boolean> =>
  idbTogether(["xvels"], "readwrite", async ({ xvels }) => {
    const old: BookRecord | undefined = await answer(xvels.get(id))
    const isOwn = !!old && isOwnWork(old)
    const mayGo = !isOwn || [...known, SEEN.get(id)].includes(old.at)
    if (isOwn && mayGo && hasPages(old.data)) xvels.put(noteRemoval(id, old), removalOf(id))
    else if (mayGo) xvels.delete(id)
    xvels.transaction.commit()
    return mayGo
  })
