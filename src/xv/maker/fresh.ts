import type { BookData, Track } from "../model/description.ts"
import type { Draft, Photo } from "./state.ts"

/*
 * What was just recorded can't wait for its book: a save writes the whole book, and until then a phone may end the
 * app. So it is stored by itself as it comes, in a small store of its own, and leaves it when the book is stored.
 */

/** Where a recording belongs. */
export interface Place {
  book: Pick<BookData, "id" | "title" | "language">
  /** The page's id; of a film, the one that it is filmed over. */
  page?: string
  track?: Track
}

export function placeOf({ data }: Draft, page: string | undefined, track: string): Place {
  const { id, title, language } = data
  return { book: { id, title, language }, page, track: data.tracks.find(one => one.id === track) }
}

export interface Found extends Place {
  /** Names the file that it becomes, so the book tells whether it has it. */
  key: string
  kind: "voice" | "photo" | "film"
  /** The window that records it. */
  owner: string
  /** Of a voice, in samples a second. */
  rate?: number
  /** Of a film or photo. */
  type?: string
  ar?: number
  ms?: number
  poster?: Photo
  size?: { w: number; h: number }
}

const OWNER = `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`

const lockOf = (owner: string): string => `playnook-recording-${owner}`

let database: IDBDatabase | null = null
let opening: Promise<IDBDatabase> | null = null

const openStore = (): Promise<IDBDatabase> =>
  (opening ??= new Promise((done, fail) => {
    const request = indexedDB.open("playnook-fresh", 1)
    request.onupgradeneeded = () => {
      for (const name of ["heads", "pieces"]) request.result.createObjectStore(name)
    }
    request.onerror = () => {
      opening = null
      fail(request.error)
    }
    request.onsuccess = () => {
      database = request.result
      const close = () => {
        database?.close()
        database = opening = null
      }
      Object.assign(database, { onclose: close, onversionchange: close })
      done(database)
    }
  }))

type Stores = Record<"heads" | "pieces", IDBObjectStore>

/** Without a wait when the store is open, since a page that is being closed gets no answers. */
function write(work: (stores: Stores) => void): Promise<boolean> {
  const now = (open: IDBDatabase) =>
    new Promise<boolean>(done => {
      const transaction = open.transaction(["heads", "pieces"], "readwrite")
      transaction.oncomplete = () => done(true)
      transaction.onabort = () => done(false)
      work({ heads: transaction.objectStore("heads"), pieces: transaction.objectStore("pieces") })
      transaction.commit()
    })
  try {
    return (database ? now(database) : openStore().then(now)).catch(() => false)
  } catch {
    return Promise.resolve(false)
  }
}

const piecesOf = (key: string): IDBKeyRange => IDBKeyRange.bound([key, 0], [key, Number.POSITIVE_INFINITY])

const forget = (key: string): void =>
  void write(({ heads, pieces }) => {
    heads.delete(key)
    pieces.delete(piecesOf(key))
  })

let made = 0

/** What a book that has the recording needs of it. */
export interface Safe {
  key: string
  /** The store has the book, or nobody wants the recording. */
  drop(): void
}

/** One recording on its way. A full store takes none, and then the book's save is all there is. */
export class Fresh implements Safe {
  readonly key = `${Date.now().toString(36).padStart(9, "0")}-${String(made++).padStart(4, "0")}-${OWNER}`
  private count = 0
  private refused = false

  constructor(private about: Omit<Found, "key" | "owner">) {
    this.tell({})
  }

  private put(work: (stores: Stores) => void): void {
    // what comes after a gap would be of no use
    if (!this.refused) void write(work).then(stored => (this.refused ||= !stored))
  }

  tell(more: Partial<Found>): void {
    Object.assign(this.about, more)
    this.put(({ heads }) => heads.put({ ...this.about, key: this.key, owner: OWNER }, this.key))
  }

  add(piece: Float32Array | Blob): void {
    const n = this.count++
    this.put(({ pieces }) => pieces.put(piece, [this.key, n]))
  }

  drop(): void {
    this.refused = true
    forget(this.key)
  }
}

async function read<T>(name: keyof Stores, keys?: IDBKeyRange): Promise<T[]> {
  const request = (await openStore()).transaction(name).objectStore(name).getAll(keys)
  return new Promise((done, fail) => {
    request.onsuccess = () => done(request.result)
    request.onerror = () => fail(request.error)
  })
}

export type Enter = (found: Found, pieces: (Float32Array | Blob)[], safe: Safe) => Promise<unknown>

/** Pages come before their voices. */
async function findOf(owner: string, enter: Enter): Promise<void> {
  const all = (await read<Found>("heads")).filter(one => one.owner === owner)
  for (const found of all.sort((a, b) => Number(a.kind === "voice") - Number(b.kind === "voice"))) {
    const { key } = found
    await enter(found, await read("pieces", piecesOf(key)), { key, drop: () => forget(key) }).catch(() => {})
  }
}

/** Hands over what windows that are gone have left behind, now or as soon as they go. */
export async function findFresh(enter: Enter): Promise<void> {
  const { locks } = navigator
  void locks?.request(lockOf(OWNER), () => new Promise(() => {}))
  const owners = new Set((await read<Found>("heads")).map(one => one.owner))
  owners.delete(OWNER)
  for (const owner of owners)
    if (locks) locks.request(lockOf(owner), () => findOf(owner, enter)).catch(() => {})
    else await findOf(owner, enter)
}
