import { isRecord, own } from "../../kit/records.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { FEED, type Progress } from "../native.ts"
import { xvOpenSheet } from "../sheet.ts"
import { type ImportResult, xvImportFile, xvImportLine } from "../shelf/import.ts"
import { xvFinish, xvRenderHome } from "../shelf/shelf.ts"
import { xvfSlug } from "../slugs.ts"
import { xvt } from "../texts.ts"
import { type Listed, listedOf } from "./answers.ts"
import {
  bookFacts,
  changeListed,
  failed,
  fetchOne,
  forgetNews,
  LEVELS,
  levelText,
  SHEETS,
  withCode,
  XVDN,
  xvdrMine,
} from "./drop.ts"
import { type Action, addCard, addChips, addComingList, askFirst, fillList } from "./parts.ts"
import type { Run } from "./run.ts"

/* The shared library: the books that the owner has approved for a code's level. */

const seen = (): Record<string, string> => (isRecord(S.xv.libseen) ? S.xv.libseen : {})

export const isUnseen = ({ key, sha256 }: Listed): boolean => !!key && (own(seen(), key) ?? "") !== sha256

function markSeen({ key, sha256 }: Listed): void {
  if (!key || !sha256) return
  S.xv.libseen = { ...seen(), [key]: sha256 }
  saveSettings()
}

export const libraryBooks = async (): Promise<Listed[]> => listedOf((await FEED.ask("dropLibrary")).books)

/** A book that was kept at the question leaves the news too, but only until the next look. */
export async function fetchFromLibrary(
  run: Run,
  book: Listed,
  ask: true | undefined,
  progress: Progress,
): Promise<ImportResult> {
  const file = await run.file("dropLibGet", [book.id], `${book.id}.xvel`, progress)
  const done = await xvImportFile(file, null, { ask, library: true })
  if (!done.kept) markSeen(book)
  XVDN.rows &&= XVDN.rows.filter(row => row.key !== book.key)
  return done
}

const toShelf = (book: Listed, message: HTMLElement): Promise<void> =>
  fetchOne(book, message, async (run, progress) => {
    const done = await fetchFromLibrary(run, book, true, progress)
    await xvFinish([])
    return xvImportLine(done)
  })

function ownerActions(book: Listed, message: HTMLElement): Action[] {
  const doing = (key: string, ...call: string[]): Action => [
    key,
    () => changeListed(book, key, message, call, xvdrLibrary),
  ]
  return [
    ...LEVELS.filter(level => level !== book.level).map(level =>
      doing(`lib.set.${level}`, "dropOwnerLevel", book.id, level),
    ),
    [
      "lib.del",
      () =>
        askFirst(xvt("lib.delask", { title: book.title }), doing("lib.del", "dropOwnerLibDelete", book.id)),
    ],
  ]
}

function build(body: HTMLElement, note: string): void {
  addChips(body, ["drive.refresh", xvdrLibrary], ["code.title", SHEETS.code])
  const { list, message } = addComingList(body)
  function draw(books: Listed[]): string {
    const { owner } = xvdrMine()
    for (const book of books) {
      const facts = xvt("lib.row", { ...bookFacts(book), level: levelText(book.level) })
      const more = owner ? ownerActions(book, message) : []
      addCard(list, book, facts, ["lib.shelf", () => toShelf(book, message)], ...more)
    }
    return books.length ? note : xvt("lib.empty")
  }
  void fillList(message, libraryBooks(), draw, failed)
}

/** `note` stands below the books. */
export function xvdrLibrary(note = ""): void {
  withCode(() => xvOpenSheet(xvt("lib.title"), body => build(body, note)))
}

/** What the owner sends is in the library at once, and is no news on the phone that sent it. */
export async function xvdrNoteSent(id: string): Promise<void> {
  const books = xvdrMine().owner && (await libraryBooks().catch(() => null))
  if (!books) return
  const sent = books.find(book => book.key === xvfSlug(id))
  if (sent) markSeen(sent)
  forgetNews()
  xvRenderHome()
}
