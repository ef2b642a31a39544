import { isRecord, own } from "../../kit/records.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import type { Progress } from "../native.ts"
import { xvOpenSheet } from "../sheet.ts"
import { type ImportResult, xvImportFile, xvImportLine } from "../shelf/import.ts"
import { xvFinish } from "../shelf/shelf.ts"
import { xvfSlug } from "../slugs.ts"
import { xvt } from "../texts.ts"
import { type Listed, listedOf, listing } from "./answers.ts"
import {
  bookFacts,
  change,
  failed,
  gettingInto,
  LEVELS,
  levelText,
  SHEETS,
  withCode,
  XVDR,
  xvdrMine,
} from "./drop.ts"
import { type Action, addCard, addChips, addComingList, askFirst, fillList, tellResult } from "./parts.ts"

/* The shared library: the books that the owner has approved for a code's level. */

/** The library's books that are new or changed for this phone, and when it last looked. */
export const XVDN = { rows: null as Listed[] | null, at: 0, busy: false }

const seen = (): Record<string, string> => (isRecord(S.xv.libseen) ? S.xv.libseen : {})

export const isUnseen = ({ key, sha256 }: Listed): boolean => !!key && (own(seen(), key) ?? "") !== sha256

function markSeen({ key, sha256 }: Listed): void {
  if (!key || !sha256) return
  S.xv.libseen = { ...seen(), [key]: sha256 }
  saveSettings()
}

export const libraryBooks = async (): Promise<Listed[]> => listedOf((await listing("dropLibrary")).books)

/** A book that was kept at the question leaves the news too, but only until the next look. */
export async function fetchFromLibrary(
  book: Listed,
  ask: boolean,
  progress: Progress,
): Promise<ImportResult> {
  const file = await XVDR.file("dropLibGet", [book.id], `${book.id}.xvel`, progress)
  const done = await xvImportFile(file, null, { ask })
  if (!done.kept) markSeen(book)
  XVDN.rows &&= XVDN.rows.filter(row => row.key !== book.key)
  return done
}

async function toShelf(book: Listed, message: HTMLElement): Promise<void> {
  XVDR.stop = false
  const line = await fetchFromLibrary(book, true, gettingInto(message, book)).then(xvImportLine, failed)
  await xvFinish([])
  tellResult(message, line)
}

function ownerActions(book: Listed, message: HTMLElement): Action[] {
  const setLevel = (level: string): Action => [
    `lib.set.${level}`,
    () => change(message, ["dropOwnerLevel", book.id, level], xvdrLibrary),
  ]
  const remove: Action = ["lib.del", () => change(message, ["dropOwnerLibDelete", book.id], xvdrLibrary)]
  return [
    ...LEVELS.filter(level => level !== book.level).map(setLevel),
    ["lib.del", () => askFirst(xvt("lib.delask", { title: book.title }), remove)],
  ]
}

function build(body: HTMLElement): void {
  addChips(body, ["drive.refresh", xvdrLibrary], ["code.title", SHEETS.code])
  const { list, message } = addComingList(body)
  function draw(books: Listed[]): string {
    const { owner } = xvdrMine()
    for (const book of books) {
      const note = xvt("lib.row", { ...bookFacts(book), level: levelText(book.level) })
      const more = owner ? ownerActions(book, message) : []
      addCard(list, book.title, note, ["lib.shelf", () => toShelf(book, message)], ...more)
    }
    return books.length ? "" : xvt("lib.empty")
  }
  void fillList(message, libraryBooks(), draw, failed)
}

export function xvdrLibrary(): void {
  withCode(() => xvOpenSheet(xvt("lib.title"), build))
}

/** What the owner sends is in the library at once, and is no news on the phone that sent it. */
export async function xvdrNoteSent(id: string): Promise<void> {
  const books = xvdrMine().owner && (await libraryBooks().catch(() => null))
  if (!books) return
  const sent = books.find(book => book.key === xvfSlug(id))
  if (sent) markSeen(sent)
  XVDN.rows = null
  XVDN.at = 0
}
