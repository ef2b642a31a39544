import { isRecord } from "../../kit/records.ts"
import { errorText } from "../../kit/texts.ts"
import { isWebKit } from "../../shell/device.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { XV_HOOKS } from "../hooks.ts"
import { type Draft, XVM } from "../maker/state.ts"
import { XvBook } from "../model/book.ts"
import { type BookData, recordsOf, xvResolveUrls } from "../model/description.ts"
import {
  type BookRecord,
  hasPages,
  isOwnWork,
  readSources,
  reportUnreadable,
  SOURCES,
  storedBook,
} from "../sources.ts"
import { XV } from "../state.ts"
import { removeBook } from "../store.ts"
import { xvt } from "../texts.ts"

/**
 * The stored books with their files' addresses, by what tells one version from another. Making an address is
 * slow and a book has hundreds, so an unchanged book keeps them from one list to the next.
 */
const resolved = new Map<string, { book: XvBook; addresses: Map<string, string> }>()

type Added = Pick<BookRecord, "data" | "files"> & Partial<BookRecord> & Pick<Draft, "came">

function addedBook(id: string, record: Added): XvBook {
  const { data, files, at, came } = record
  const version = JSON.stringify([id, at, data, Object.values(files ?? {}).map(file => file?.size)])
  if (!resolved.has(version)) {
    const addresses = new Map<string, string>()
    // what was removed is for the maker alone
    const book = new XvBook(xvResolveUrls({ ...data, id, made: undefined }, files, addresses))
    book.imported = true
    book.made = !came && isOwnWork(record) && hasPages(data)
    book.at = at
    resolved.set(version, { book, addresses })
  }
  return resolved.get(version)!.book
}

/** A built-in book begins with its title page, and is named and read in the menu language when it has that. */
function builtInBook(data: BookData): XvBook {
  const book = new XvBook(data)
  const track = recordsOf(data.tracks).find(({ lang }) => lang === S.ui)
  if (!track || !book.pages.length) return book
  return new XvBook({ ...data, default_track: track.id, title: book.pageText(0, track.id) || book.title })
}

let loads = 0

/** WebKit can't read a listed book's files any more once it was stored anew, here or in another window. */
export const isOutdated = ({ id, imported }: XvBook): boolean =>
  imported && isWebKit() && (XVM.dirty || loads > 0 || XV_HOOKS.changing(id))

export async function bookAsStored(listed: XvBook): Promise<XvBook> {
  const { id } = listed
  const record = await (XV_HOOKS.changing(id) ? XV_HOOKS.latest(id) : storedBook(id))
  if (!record) return listed
  const book = addedBook(id, record as Added)
  XV.books = XV.books.map(one => (one.id === id ? book : one))
  return book
}

let listedIn = ""

/** The built-in books, then the added ones; an added book puts a built-in one of its id aside. */
function swapList(): void {
  listedIn = S.ui
  const books = new Map(recordsOf(SOURCES.builtIn).map(data => [data.id, builtInBook(data)]))
  for (const [id, record] of new Map([...SOURCES.stored, ...XV_HOOKS.held()])) {
    if (!isRecord(record?.data)) continue
    try {
      const book = addedBook(id, record)
      books.delete(id)
      books.set(id, book)
    } catch (error) {
      reportUnreadable(`${id}: ${errorText(error)}`)
    }
  }
  XV.books = [...books.values()]
  for (const [version, { book, addresses }] of resolved) {
    if (books.get(book.id) === book || book === XV.book) continue
    for (const address of addresses.values()) URL.revokeObjectURL(address)
    resolved.delete(version)
  }
}

/** Makes the book list, now and after every load of the content. */
export function followSources(): void {
  SOURCES.changed = swapList
  swapList()
}

export function followLanguage(): void {
  if (listedIn !== S.ui) swapList()
}

/** Reads texts, pool and books anew. It never fails: what went wrong is a line of the pack report. */
export async function xvLoadIndex(): Promise<void> {
  loads++
  const store = await readSources(true)
  store()
  loads--
}

/**
 * Another window may have gone on with it since it was listed here; then it stays, and the error says so. What was
 * made here can come back, to its bookmark.
 */
export async function xvRemoveImported(id: string, title?: string): Promise<void> {
  const listed = XV.books.find(book => book.id === id)
  const remove = async () => {
    if (!(await removeBook(id, listed?.at)))
      throw new Error(xvt("remove.newer", { title: title ?? listed?.title ?? id }))
  }
  await XV_HOOKS.overwrite(id, remove, true)
  if (!listed?.made) delete S.xv.bookmarks[id]
  saveSettings()
}
