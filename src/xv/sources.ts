import { isRecord } from "../kit/records.ts"
import { errorText, type Language, type TextTable } from "../kit/texts.ts"
import type { Read } from "../shell/activity.ts"
import { DATA, fetchContent, TABLES } from "../shell/content.ts"
import { isWebKit } from "../shell/device.ts"
import { answer, FILE, idbOpen, idbTogether } from "../shell/objects.ts"
import { type BookData, recordsOf, type WordPool } from "./model/description.ts"
import { XV } from "./state.ts"

/* Reads the texts and the books' descriptions with all other content. The room makes books of them. */

/** A book in the object store "xvels", under its id. */
export interface BookRecord {
  data: BookData
  /** By the paths that `data` names. */
  files: Record<string, Blob>
  /** When it was written. */
  at: string
  /** Where it came from, so that a newer version can be told from the same one. */
  pack?: { sig: string; modified: number }
  drive?: { fid: string; name: string; mod: string }
  feed?: { id: string; sha: string }
  /** The shared library has it. */
  library?: true
  /** It is as its file was. Like the notes above, this goes when the maker stores the book. */
  untouched?: true
  /** Its files came from no other record. Earlier versions of the app took no such copies. */
  copied?: true
}

/**
 * Would replacing it lose work of this phone? A book file carries its maker's `made` wherever it goes. One that
 * was added by hand may be the only copy of what was recorded here, and no file holds the readings that wait.
 */
export const isOwnWork = ({ data, pack, drive, feed, library }: Partial<BookRecord>): boolean =>
  !!data?.made &&
  (!(pack || drive || feed || library) ||
    !!data.made.removed ||
    recordsOf(data.pages).some(({ kept, former }) => kept || former))

/** Is there anything in it that may be missed? */
export const hasPages = ({ pages, made }: BookData): boolean =>
  recordsOf(pages).length + recordsOf(made?.removed).length > 0

/** The key under which the store tells that a book was removed. Older versions show such a book as before. */
export const removalOf = (id: string): string => `~${id}`

/**
 * Every book that wasn't removed, however long the browser takes to open the store: nobody may believe that there are
 * none. The removed ones aren't even read: the page would hold on to their room.
 */
export async function storedBooks(): Promise<[id: string, record: BookRecord][]> {
  await idbOpen(true)
  return idbTogether(["xvels"], "readonly", async ({ xvels }) => {
    const keys = new Set((await answer(xvels.getAllKeys())).map(String))
    const ids = [...keys].filter(key => !key.startsWith("~") && !keys.has(removalOf(key)))
    return Promise.all(
      ids.map(async (id): Promise<[string, BookRecord]> => [id, await answer(xvels.get(id))]),
    )
  })
}

export const storedBook = (id: string): Promise<BookRecord | undefined> =>
  idbTogether(["xvels"], "readonly", async ({ xvels }) =>
    (await answer(xvels.get(removalOf(id)))) ? undefined : answer(xvels.get(id)),
  )

/**
 * Once a record is written over, WebKit can't read the files that came from it any more, and may store others in their
 * place. So whoever goes on with a record's files, or puts them into another record, takes these copies. Other browsers
 * need none, and they cost time and memory.
 *
 * A file that can't be read fails them all, since it may be back later, and the next save would lose it for good. Only of
 * copies, WebKit itself loses some when it's ended in the middle of a save. Those can't be found, and are left out.
 */
export async function ownFiles(
  { files, copied }: BookRecord,
  mayMiss = !!copied,
): Promise<BookRecord["files"]> {
  if (!isWebKit()) return files
  const copies: [path: string, file: Blob][] = []
  // one by one, since all at once would hold up the screen
  for (const [path, file] of Object.entries(files)) {
    const bytes = await file.arrayBuffer().catch(async error => {
      if (!mayMiss || error.name !== "NotFoundError") throw error
      // none is found once the store has ended beside the page, and then this one fails, too
      await FILE.arrayBuffer()
    })
    if (bytes)
      copies.push([path, file instanceof File ? new File([bytes], file.name, file) : new Blob([bytes], file)])
  }
  return Object.fromEntries(copies)
}

/** The stored book with such files. */
export async function ownBook(id: string, mayMiss?: boolean): Promise<BookRecord | undefined> {
  const record = await storedBook(id)
  if (!record) return
  const files = isRecord(record.files) ? record.files : {}
  const own = await ownFiles({ ...record, files }, mayMiss)
  const isWhole = Object.keys(own).length === Object.keys(files).length
  // another window may have written over it meanwhile
  return isWhole || (await storedBook(id))?.at === record.at
    ? { ...record, files: own }
    : ownBook(id, mayMiss)
}

export const SOURCES = {
  builtIn: [] as BookData[],
  stored: [] as Awaited<ReturnType<typeof storedBooks>>,
  /** While the browser takes long to open the store: ends when the stored books are here. */
  late: null as Promise<void> | null,
  /** Set by the room. */
  changed: () => {},
}

function report(line: string): void {
  if (!DATA.report.includes(line)) DATA.report.push(line)
}

export const reportUnreadable = (why: string): void => report(`! added books could not be read (${why})`)

const readRecord = (file: string, now?: boolean) =>
  fetchContent(file, now).then(
    found => (isRecord(found) ? found : undefined),
    () => undefined,
  )

const TEXT_FILES = ["lang/xv.json", "lang/xvm.json"]

/** A file that can't be fetched just now takes nothing away that was read before. */
function storeTexts(tables: (TextTable | undefined)[]): void {
  const joined: TextTable = { en: {}, ...TABLES.xv }
  tables.forEach((table, i) => {
    if (!table) report(`! ${TEXT_FILES[i]} missing`)
    for (const language of Object.keys(table ?? {}) as Language[])
      joined[language] = { ...joined[language], ...table?.[language] }
  })
  TABLES.xv = joined
}

let reads = 0
let newest = 0

/** Takes over the stored books, or reports why they can't be read. */
function take(found: typeof SOURCES.stored | string, mine: number): void {
  SOURCES.late = null
  if (typeof found === "string") reportUnreadable(found)
  // a slow load must not undo an import that came after its start
  else if (mine > newest) [newest, SOURCES.stored] = [mine, found]
  for (const [id, record] of SOURCES.stored)
    if (!isRecord(record?.data)) reportUnreadable(`${id}: no description`)
}

/** Two editions are without books. */
export const hasShelf = (): boolean => DATA.variant !== "games" && DATA.variant !== "kidsweb"

export const readSources: Read = async now => {
  const mine = ++reads
  const hasBuiltIn = hasShelf() && DATA.variant !== "xavel"
  let found: typeof SOURCES.stored | string | undefined
  const reading = (hasShelf() ? storedBooks() : Promise.resolve([])).catch(errorText).then(books => {
    found = books
  })
  const [tables, pool, index] = await Promise.all([
    Promise.all(TEXT_FILES.map(file => readRecord(file, now))),
    hasShelf() ? readRecord("xv/pool.json", now) : {},
    hasBuiltIn ? readRecord("xv/index.json", now) : { books: [] },
    idbOpen().then(
      () => reading,
      () => {},
    ),
  ])
  return () => {
    storeTexts(tables)
    XV.pool = (pool as WordPool | undefined) ?? XV.pool
    if (Array.isArray(index?.books)) SOURCES.builtIn = index.books
    else report("! xv/index.json missing")
    if (found) take(found, mine)
    else
      SOURCES.late = reading.then(() => {
        take(found!, mine)
        SOURCES.changed()
      })
    SOURCES.changed()
  }
}
