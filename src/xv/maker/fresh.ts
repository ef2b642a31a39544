import { fill, isFull, openRoot, writeSoon } from "../../shell/disk.ts"
import type { BookData, Track } from "../model/description.ts"

/*
 * What was just recorded can't wait for its book: a save writes the whole book, and until then a phone may end the
 * app. So it is stored by itself as it comes, and goes from there when the book is stored. That place is a folder
 * of the page's own file system, since a database lets everything wait for the book that is just being saved.
 */

/** Where a recording belongs. */
export interface Place {
  book: Pick<BookData, "id" | "title" | "language">
  /** The page's id; of a film, the one that it is filmed over. */
  page?: string
  track?: Track
}

export interface About extends Place {
  kind: "voice" | "photo" | "film"
  /** Of a voice, in samples a second. */
  rate?: number
  /** Of a voice that takes its page's place, however short it is. */
  meant?: boolean
  /** Of a film or photo. */
  ar?: number
  /** Of a film. */
  type?: string
  ms?: number
  size?: { w: number; h: number }
}

export interface Found extends About {
  pieces: Blob[]
  /** Of a film. */
  still?: Blob
}

/** What a book that has the recording needs of it. */
export interface Safe {
  /** The name of the file that it becomes, by which the book tells whether it has it. */
  key: string
  /** How much room it takes, in bytes. */
  size?: number
  /** The store has the book, or nobody wants the recording. */
  drop(): unknown
}

/** Names the window that records; it is in the name of all that it stores. */
const OWNER = `${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`

const ownerOf = (key: string): string => key.split("-")[2]

const lockOf = (owner: string): string => `playnook-recording-${owner}`

const FOLDER = "recordings"

let folder: Promise<FileSystemDirectoryHandle> | undefined

const openFolder = (): Promise<FileSystemDirectoryHandle> =>
  (folder ??= openRoot()
    .then(root => root.getDirectoryHandle(FOLDER, { create: true }))
    .catch(error => {
      folder = undefined
      throw error
    }))

const remove = (key: string): Promise<void> =>
  openFolder()
    .then(all => all.removeEntry(key, { recursive: true }))
    .catch(() => {})

let made = 0

/** One recording on its way. Where there is no room for it, the book's save is all there is. */
export class Fresh implements Safe {
  size = 0
  readonly key = `${Date.now().toString(36).padStart(9, "0")}-${String(made++).padStart(5, "0")}-${OWNER}`
  private pieces = 0
  private ended = false
  private last: Promise<unknown> = Promise.resolve()
  /** On a slow disk, all that has come meanwhile is stored at one go. */
  private waiting: [name: string, content: Blob][] = []

  /** `whenFull` hears at most once that the recording goes on without being stored by itself. */
  constructor(
    private about: About,
    private whenFull = () => {},
  ) {
    this.tell({})
  }

  private end(error?: unknown): void {
    this.ended = true
    this.waiting = []
    if (isFull(error)) this.whenFull()
  }

  private write(name: string, part: BlobPart): void {
    if (this.ended) return
    this.waiting.push([name, new Blob([part])])
    this.last = this.last
      .then(() => this.storeWaiting())
      // what comes after a gap would be of no use
      .catch(error => this.end(error))
  }

  private async storeWaiting(): Promise<void> {
    if (!this.waiting.length) return
    const size = this.waiting.reduce((sum, [, content]) => sum + content.size, 0)
    await writeSoon(size, async () => {
      const own = await (await openFolder()).getDirectoryHandle(this.key, { create: true })
      for (const [name, content] of this.waiting.splice(0)) {
        const file = await own.getFileHandle(name, { create: true })
        await fill(file, [FOLDER, this.key, name], content)
        this.size += content.size
      }
    })
  }

  tell(more: Partial<About>): void {
    Object.assign(this.about, more)
    this.write("about", JSON.stringify(this.about))
  }

  add(piece: Float32Array<ArrayBuffer> | Blob): void {
    this.write(String(this.pieces++), piece)
  }

  addStill(still: Blob): void {
    this.write("still", still)
  }

  drop(): Promise<void> {
    this.end()
    return this.last.then(() => remove(this.key))
  }
}

/** Gives nothing when the app was ended before anything was recorded. */
async function readFolder(own: FileSystemDirectoryHandle): Promise<Found | null> {
  const entries: FileSystemFileHandle[] = []
  for await (const entry of own.values()) entries.push(entry as FileSystemFileHandle)
  // a copy, since the file itself goes when the book is stored
  const read = async (entry: FileSystemFileHandle) =>
    [entry.name, new Blob([await (await entry.getFile()).arrayBuffer()])] as const
  // a long tale has thousands of pieces
  const files = new Map(await Promise.all(entries.map(read)))
  const pieces: Blob[] = []
  for (let piece = files.get("0"); piece; piece = files.get(String(pieces.length))) pieces.push(piece)
  if (!pieces.some(({ size }) => size)) return null
  const about = JSON.parse(await files.get("about")!.text())
  return { ...about, pieces, still: files.get("still") }
}

export type Enter = (found: Found, safe: Safe) => Promise<unknown>

const PAGES_FIRST = (one: { found: Found }, other: { found: Found }): number =>
  Number(one.found.kind === "voice") - Number(other.found.kind === "voice")

async function findOf(owner: string, enter: Enter): Promise<void> {
  const all = await openFolder()
  const left: { key: string; found: Found }[] = []
  for (const key of (await keys()).filter(one => ownerOf(one) === owner)) {
    // what can't be read just now waits for the next start
    const found = await readFolder(await all.getDirectoryHandle(key)).catch(() => undefined)
    if (found) left.push({ key, found })
    else if (found === null) await remove(key)
  }
  for (const { key, found } of left.sort(PAGES_FIRST)) {
    const size = found.pieces.reduce((sum, piece) => sum + piece.size, 0)
    await enter(found, { key, size, drop: () => remove(key) }).catch(() => {})
  }
}

/** In the order in which they were begun. */
async function keys(): Promise<string[]> {
  const found: string[] = []
  for await (const key of (await openFolder()).keys()) found.push(key)
  return found.sort()
}

/** Hands over what windows that are gone have left behind, now or as soon as they go. */
export async function findFresh(enter: Enter): Promise<void> {
  const { locks } = navigator
  void locks.request(lockOf(OWNER), () => new Promise(() => {}))
  const owners = new Set((await keys()).map(ownerOf))
  owners.delete(OWNER)
  for (const owner of owners) locks.request(lockOf(owner), () => findOf(owner, enter)).catch(() => {})
}
