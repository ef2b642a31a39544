import { $ } from "../../kit/page.ts"
import { errorText } from "../../shell/content.ts"
import { idbGetAll } from "../../shell/objects.ts"
import { covered, onTop } from "../../shell/screens.ts"
import { S } from "../../shell/settings.ts"
import { onPress } from "../../shell/widgets.ts"
import { FEED, nativeSays } from "../native.ts"
import { whenSheetFree, xvOpenSheet, xvTell } from "../sheet.ts"
import { xvImportFile, xvImportLine } from "../shelf/import.ts"
import { xvFinish, xvSay, xvShelfButton } from "../shelf/shelf.ts"
import { isNews, tickList } from "../shelf/ticks.ts"
import { spareName, xvfSlug } from "../slugs.ts"
import type { BookRecord } from "../sources.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Listed, listedOf, listing } from "./answers.ts"
import { type FeedNotes, type FeedStatus, feedStatus, keepLooking, keptAs, quietLook } from "./looks.ts"
import { addChips, addMessage, fillList } from "./parts.ts"
import { Run } from "./run.ts"

/* Books from the owner's server. */

export interface FeedRow {
  book: Listed
  status: FeedStatus
}

/** `waiting` is the number on the badge; `untold` are the lines about books that came by themselves. */
export const XVF = Object.assign(new Run(FEED), { busy: false, last: 0, waiting: 0, untold: [] as string[] })

export const xvfAvailable = (): boolean => nativeSays("feedAvailable")

async function storedNotes(): Promise<FeedNotes> {
  const records = await idbGetAll<BookRecord>("xvels").catch(() => [])
  return new Map(records.map(([id, record]) => [id, record?.feed]))
}

/** Empty leaves the id that the book's file carries. */
const shelfId = (book: Listed, notes: FeedNotes): string => keptAs(notes, book.id) ?? xvfSlug(book.id)

export const xvfStatus = (book: Listed, notes: FeedNotes): FeedStatus =>
  feedStatus(notes, shelfId(book, notes), book)

export async function xvfLook(): Promise<FeedRow[]> {
  const [answer, notes] = await Promise.all([listing("feedList"), storedNotes()])
  return listedOf(answer.books).map(book => ({ book, status: xvfStatus(book, notes) }))
}

export async function xvfGet(
  rows: FeedRow[],
  say: (text: string) => void,
  noAsk: boolean,
): Promise<string[]> {
  const lines = await XVF.each(rows, {
    title: row => row.book.title,
    progress: (about, bytes) =>
      say(xvt("feed.getting", { ...about, mb: bytes === undefined ? "0" : megabytes(bytes) })),
    cancelled: xvt("feed.cancelled"),
    async work({ book }, progress) {
      const file = await XVF.file("feedGet", [book.id], `${book.id}.xvel`, progress)
      // an earlier row, or the user, may have taken the book's place since the list was read
      const notes = await storedNotes()
      const ask = xvfStatus(book, notes) === "have"
      if (ask && noAsk) return
      const done = await xvImportFile(file, null, {
        forceId: shelfId(book, notes),
        placeOf: id => (notes.has(id) ? spareName(id, book.id) : id),
        ask,
        feed: { id: book.id, sha: book.sha256 },
      })
      return xvImportLine(done)
    },
  })
  await xvFinish([])
  return lines
}

export function xvfBadge(n: number): void {
  XVF.waiting = n
  xvShelfButton("xvFeedBadge", xvt("feed.badge", { n }), n > 0)
}

export const xvfTell = (lines: string[]): void => xvTell(lines, xvt("feed.title"))

function sizeNote({ pages, size }: Listed): string {
  const weight = xvt("feed.mb", { mb: megabytes(size) })
  return pages ? `${xvt("shelf.pages", { n: pages })} · ${weight}` : weight
}

function buildList(body: HTMLElement): void {
  addChips(body, ["drive.refresh", xvfOpen])
  const ticks = tickList<FeedRow>(body, [], n => xvt("feed.fetch", { n }), get)
  const message = addMessage(body, xvt("feed.reading"))

  async function get(rows: FeedRow[]): Promise<void> {
    const lines = await XVF.cancellable(message, () =>
      xvfGet(rows, text => (message.textContent = text), false),
    )
    xvfBadge(0)
    xvfTell(lines)
  }

  function draw(rows: FeedRow[]): string {
    for (const item of rows) {
      const { book, status } = item
      ticks.add({ item, title: book.title, note: sizeNote(book), status, badge: xvt(`feed.st.${status}`) })
    }
    ticks.count()
    return rows.length ? "" : xvt("feed.empty")
  }

  void fillList(message, xvfLook(), draw, error => xvt("feed.err", { why: errorText(error) }))
}

export function xvfOpen(): void {
  if (xvfAvailable()) xvOpenSheet(xvt("feed.title"), buildList)
  else xvfTell([xvt("feed.native")])
}

/**
 * News waits for the bare hub or shelf. It would interrupt a game or a story, and taking the sheet away would
 * answer its question.
 */
export function tellArrivals(): void {
  const due = () => XVF.untold.length > 0 && (onTop("hub") || onTop("xvhome"))
  if (due()) whenSheetFree(() => due() && !covered() && xvfTell(XVF.untold.splice(0)))
}

export async function xvfAuto(force: boolean): Promise<void> {
  if (!xvfAvailable()) return
  await quietLook(XVF, force, xvfLook, async rows => {
    const work = rows.filter(isNews)
    xvfBadge(work.length)
    if (!work.length || S.xv.feed_auto === false || !nativeSays("feedUnmetered")) return
    const lines = await xvfGet(work, xvSay, true)
    xvfBadge(0)
    XVF.untold.push(...lines)
    tellArrivals()
  })
}

export function xvfWire(): void {
  onPress($("xvFeed"), xvfOpen)
  onPress($("xvFeedBadge"), xvfOpen)
  if (xvfAvailable()) keepLooking(2500, xvfAuto)
}
