import { parseForeign } from "../../kit/json.ts"
import { change, isRecord, isText, own } from "../../kit/records.ts"
import { errorText } from "../../kit/texts.ts"
import { dialogOpen, keepOrLose, openDialog } from "../../shell/dialog.ts"
import { isFull } from "../../shell/disk.ts"
import { idbOpen } from "../../shell/objects.ts"
import { openZip } from "../../shell/zip.ts"
import { XV_HOOKS } from "../hooks.ts"
import { XvBook } from "../model/book.ts"
import { type BookData, numberOr, recordsOf, xvPaths } from "../model/description.ts"
import { atRest, whenReady, xvParagraph } from "../sheet.ts"
import { asText, titleSlug, xvfSlug } from "../slugs.ts"
import { type BookRecord, isOwnWork } from "../sources.ts"
import { XV } from "../state.ts"
import { storeBook } from "../store.ts"
import { xvt } from "../texts.ts"
import { isTooLarge } from "./picture-size.ts"

/* A book file (".xvel") is a zip of "book.json" and every file that it names. */

export const XV_MIME: Record<string, string> = {
  mp3: "audio/mpeg",
  wav: "audio/wav",
  ogg: "audio/ogg",
  m4a: "audio/mp4",
  jpg: "image/jpeg",
  jpeg: "image/jpeg",
  png: "image/png",
  mp4: "video/mp4",
  webm: "video/webm",
}

const mediaTypeOf = (path: string): string =>
  own(XV_MIME, path.slice(path.lastIndexOf(".") + 1).toLowerCase()) ?? "application/octet-stream"

export interface ImportOptions {
  /** The file replaces this book, whatever id it carries. */
  forceId?: string
  /** Without `forceId`: the id on the shelf for the one that the file carries. */
  placeOf?(id: string): string
  /**
   * Ask before replacing a book of the same id; a function decides by that id. Work of this phone is always
   * asked about, unless `false` tells that the user has chosen that very book.
   */
  ask?: boolean | ((id: string) => boolean)
  drive?: Partial<BookRecord["drive"]>
  feed?: Partial<BookRecord["feed"]>
  /** It comes from the shared library. */
  library?: true
  /** It came without a tap. */
  unasked?: boolean
}

export interface ImportResult {
  id: string
  title: string
  pages: number
  replaced: boolean
  /** The title of the book that was there. */
  old?: string
  /** The user kept that book; title and pages are that one's. */
  kept?: true
  /** The title under which that book goes on, because nobody was asked about it. */
  aside?: string
}

export const bookIdOf = (data: BookData): string => xvfSlug(data.id) || titleSlug(data.title) || "book"

const isBook = (data: unknown): data is BookData =>
  isRecord(data) &&
  Array.isArray(data.pages) &&
  data.pages.length > 0 &&
  !!data.media &&
  Array.isArray(data.tracks) &&
  isText(data.title)

/** A larger description is no book's: it would freeze the shelf. */
const LARGEST_DESCRIPTION = 8 * 1048576
/** In letters; the reader would freeze over more on one page. */
const LONGEST_TEXT = 20_000

const isLong = (text: unknown): boolean => isText(text) && text.length > LONGEST_TEXT

const hasLongPage = ({ pages }: BookData): boolean =>
  recordsOf(pages).some(({ text, texts }) => isLong(text) || Object.values(texts ?? {}).some(isLong))

/** The file itself is no whole book. */
export class BadBook extends Error {}

/** Checks a book file. Its pictures and sounds are unpacked only when `files` is called. */
async function openBookFile(file: File) {
  const bad = (): never => {
    throw new BadBook(xvt("import.bad", { name: file.name }))
  }
  const read = async () => {
    const members = new Map((await openZip(file)).map(member => [member.path, member]))
    const description = members.get("book.json")
    if (!description || description.size > LARGEST_DESCRIPTION) return bad()
    // reading a text drops its byte-order mark
    const data = parseForeign(await description.text())
    if (!isBook(data)) return bad()
    return { members, data, paths: [...new Set(xvPaths(data))] }
  }
  const { members, data, paths } = await read().catch(bad)
  const missing = paths.filter(path => !members.has(path))
  if (missing.length) {
    const what = missing.slice(0, 3).join(", ") + (missing.length > 3 ? " ..." : "")
    throw new BadBook(xvt("import.missing", { name: file.name, what }))
  }
  if (hasLongPage(data)) throw new BadBook(xvt("import.long", { name: file.name }))
  const files = async () => {
    const blobs = new Map<string, Blob>()
    for (const path of paths) {
      const blob = await members.get(path)!.blob(mediaTypeOf(path)).catch(bad)
      if (await isTooLarge(blob)) throw new BadBook(xvt("import.vast", { name: file.name }))
      blobs.set(path, blob)
    }
    return Object.fromEntries(blobs)
  }
  return { data, files }
}

/** The store knows best: the list lacks a book that was just made or added, and has one that was removed elsewhere. */
function bookAt(id: string, record?: Partial<BookRecord>): XvBook | undefined {
  if (!isRecord(record?.data)) return XV.books.find(book => book.id === id && !book.imported)
  const made = isOwnWork(record) && !record.untouched
  return change(new XvBook({ ...record.data, id }), { made, at: record.at })
}

/** Stores a book file, or fails with what `failureLine` can tell. The caller reloads the list after its batch. */
export async function xvImportFile(
  file: File,
  pack: Partial<BookRecord["pack"]> | null = null,
  { forceId, placeOf = id => id, ask, drive, feed, library, unasked }: ImportOptions = {},
): Promise<ImportResult> {
  const { data, files } = await openBookFile(file)
  const id = (data.id = forceId || placeOf(bookIdOf(data)))
  // a file may have started the app, on a phone that takes long to open the store
  await idbOpen(true)
  const there = await XV_HOOKS.latest(id)
  const old = bookAt(id, there)
  const asks = ask !== false && (isOwnWork(there ?? {}) || (typeof ask === "function" ? ask(id) : ask))
  if (old && asks && !(await xvAskReplace(old, data)))
    return { id, title: old.title, pages: old.pages.length, replaced: false, kept: true }
  const record: BookRecord = { data, files: await files(), at: new Date().toISOString(), untouched: true }
  if (pack?.sig) record.pack = { sig: asText(pack.sig), modified: numberOr(pack.modified, 0) }
  if (drive) record.drive = { fid: asText(drive.fid), name: asText(drive.name), mod: asText(drive.mod) }
  if (feed) record.feed = { id: asText(feed.id), sha: asText(feed.sha) }
  if (library) record.library = library
  // an update from the server doesn't know of work that has just begun
  const chosen = asks || (ask === false && !feed)
  const known = chosen ? { at: old?.at, stays: true } : { unasked }
  let aside = ""
  await XV_HOOKS.overwrite(id, async () => {
    aside = await storeBook(id, record, known)
  })
  if (!unasked) XV.newest = id
  return { id, title: data.title, pages: data.pages.length, replaced: !!old, old: old?.title, aside }
}

const asideLine = ({ aside }: ImportResult): string => (aside ? ` ${xvt("rep.aside", { title: aside })}` : "")

/** For a book that was chosen to be replaced: the file may be another book's by mistake. */
export const xvReplaceLine = (done: ImportResult): string =>
  xvt("rep.done", { ...done, title: done.old ?? done.title }) + asideLine(done)

export function xvImportLine(done: ImportResult): string {
  const { title, pages, replaced, kept } = done
  if (kept) return xvt("rep.kept", { title })
  return (
    xvt("import.done", { title, pages }) + (replaced ? ` ${xvt("import.replaced")}` : "") + asideLine(done)
  )
}

/** What to tell of a failure. A full store has no message of its own. */
export const failureLine = (error: unknown): string => (isFull(error) ? xvt("import.full") : errorText(error))

let asked: Promise<unknown> = Promise.resolve()

/** Above the sheet that is in use, one question at a time. Unanswered, it keeps the book that is there. */
export function xvAskReplace(book: XvBook, data: BookData): Promise<boolean> {
  const answered = asked.then(
    () => new Promise<boolean>(answer => whenReady(mayAsk, () => ask(book, data, answer))),
  )
  asked = answered
  return answered
}

/** Where the work is being watched, it may also ask. */
const mayAsk = (): boolean => atRest() || !!document.querySelector("#xvDlg:not(.hidden) .xvrun")

function ask(book: XvBook, data: BookData, answer: (replace: boolean) => void): void {
  const { made, title } = book
  openDialog("xvRepDlg", {
    title: xvt("rep.title"),
    body(box) {
      xvParagraph(box, xvt("rep.ask", { title }))
      const [a, b] = [book.pages.length, data.pages.length]
      xvParagraph(box, xvt("rep.info", { a, b, made: made ? xvt("rep.made") : "" }))
      if (made) xvParagraph(box, `${xvt("rep.warn")} ${xvt("rep.back")}`, "xvnote")
    },
    buttons: made
      ? keepOrLose([xvt("rep.no"), () => answer(false)], [xvt("rep.yes"), () => answer(true)])
      : [
          { label: xvt("rep.yes"), kind: "start", action: () => answer(true) },
          { label: xvt("rep.no"), action: () => answer(false), closes: true },
        ],
  })
  whenReady(
    () => !dialogOpen("xvRepDlg"),
    () => answer(false),
  )
}
