import { $ } from "../../kit/page.ts"
import { errorText } from "../../kit/texts.ts"
import { S } from "../../shell/settings.ts"
import { onPress } from "../../shell/widgets.ts"
import { xvmPagesText } from "../maker/record.ts"
import { FEED, nativeSays } from "../native.ts"
import { onShelf, tellLate, whenReady, xvOpenSheet, xvTell } from "../sheet.ts"
import { BadBook, xvImportFile, xvImportLine } from "../shelf/import.ts"
import { xvFinish, xvShelfButton } from "../shelf/shelf.ts"
import { isNews, tickList } from "../shelf/ticks.ts"
import { spareName, xvfSlug } from "../slugs.ts"
import { hasShelf, storedBooks } from "../sources.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Listed, listedOf } from "./answers.ts"
import {
  type FeedNotes,
  type FeedStatus,
  feedStatus,
  isRefused,
  keepLooking,
  keptAs,
  quietLook,
  refuse,
} from "./looks.ts"
import { addChips, addProgress, fillList } from "./parts.ts"
import { Run, type Steps } from "./run.ts"

/* Books from the owner's server. */

export interface FeedRow {
  book: Listed
  status: FeedStatus
}

/** `waiting` is the number on the badge, `run` the fetching that was started last. */
export const XVF = { busy: false, last: 0, waiting: 0, run: undefined as Run | undefined }

export const xvfAvailable = (): boolean => nativeSays("feedAvailable")

async function storedNotes(): Promise<FeedNotes> {
  const records = await storedBooks().catch(() => [])
  return new Map(records.map(([id, record]) => [id, record?.feed]))
}

/** Empty leaves the id that the book's file carries. */
const shelfId = (book: Listed, notes: FeedNotes): string => keptAs(notes, book.id) ?? xvfSlug(book.id)

export const xvfStatus = (book: Listed, notes: FeedNotes): FeedStatus =>
  feedStatus(notes, shelfId(book, notes), book)

export async function xvfLook(): Promise<FeedRow[]> {
  const [answer, notes] = await Promise.all([FEED.ask("feedList"), storedNotes()])
  return listedOf(answer.books).map(book => ({ book, status: xvfStatus(book, notes) }))
}

/** The book that was begun last, whoever wanted it. */
let latest: Promise<unknown> = Promise.resolve()

/** What others have downloaded must be on the shelf, or it would be fetched twice. */
const oneByOne =
  (run: Run, work: Steps<FeedRow>["work"]): typeof work =>
  (row, progress) => {
    const earlier = latest
    const mine = run.wait(earlier).then(() => work(row, progress))
    latest = mine.catch(() => earlier)
    return mine
  }

export async function xvfGet(
  rows: FeedRow[],
  say: (text: string) => void,
  noAsk: boolean,
  run = new Run(FEED),
): Promise<string[]> {
  const lines = await run.each(rows, {
    title: row => row.book.title,
    progress: (about, bytes) =>
      say(xvt("feed.getting", { ...about, mb: bytes === undefined ? "0" : megabytes(bytes) })),
    cancelled: xvt("feed.cancelled"),
    work: oneByOne(run, async ({ book, status }, progress) => {
      const file = await run.turn(async () => {
        // while this waited, the book may have come by itself
        const isHere = status !== "same" && xvfStatus(book, await storedNotes()) === "same"
        return isHere ? null : run.download("feedGet", [book.id], `${book.id}.xvel`, progress)
      })
      if (!file) return xvt("import.done", { title: book.title, pages: book.pages })
      // an earlier row, or the user, may have taken the book's place since the list was read
      const notes = await storedNotes()
      const ask = xvfStatus(book, notes) === "have"
      if (ask && noAsk) return
      const done = await xvImportFile(file, null, {
        forceId: shelfId(book, notes),
        placeOf: id => (notes.has(id) ? spareName(id, book.id) : id),
        ask,
        feed: { id: book.id, sha: book.sha256 },
        unasked: noAsk,
      }).catch(error => {
        if (error instanceof BadBook) refuse(book, file)
        throw error
      })
      return xvImportLine(done)
    }),
  })
  await xvFinish([])
  return lines
}

export function xvfBadge(n: number): void {
  XVF.waiting = n
  xvShelfButton("xvFeedBadge", xvt("feed.badge", { n }), n > 0)
}

/** What could not be fetched stays on the badge. */
async function countLeft(rows: FeedRow[]): Promise<void> {
  const notes = await storedNotes()
  xvfBadge(rows.filter(({ book }) => isNews({ status: xvfStatus(book, notes) }) && !isRefused(book)).length)
}

export const xvfTell = (lines: string[], mine?: HTMLElement): void => tellLate(lines, mine, xvt("feed.title"))

function sizeNote({ pages, size }: Listed): string {
  const weight = xvt("feed.mb", { mb: megabytes(size) })
  return pages ? `${xvmPagesText(pages)} · ${weight}` : weight
}

function buildList(body: HTMLElement): void {
  const head = addChips(body, ["drive.refresh", xvfOpen])
  const ticks = tickList<FeedRow>(body, [], n => xvt("feed.fetch", { n }), get)
  const message = addProgress(body, xvt("feed.reading"))

  async function get(rows: FeedRow[]): Promise<void> {
    const run = (XVF.run = new Run(FEED))
    run.sheet = body
    head.remove()
    const lines = await run.during(() => xvfGet(rows, run.say, false, run))
    await countLeft(rows)
    xvfTell(lines, message)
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
  if (!xvfAvailable()) xvTell([xvt("feed.native")], xvt("feed.title"))
  else if (!XVF.run?.reopen(xvt("feed.title"))) xvOpenSheet(xvt("feed.title"), buildList)
}

export async function xvfAuto(force: boolean): Promise<void> {
  if (!xvfAvailable()) return
  await quietLook(XVF, force, xvfLook, async rows => {
    const work = rows.filter(row => isNews(row) && !isRefused(row.book))
    xvfBadge(work.length)
    if (!work.length || S.xv.feed_auto === false || !nativeSays("feedUnmetered")) return
    const run = new Run(FEED)
    const lines = await run.during(() => xvfGet(work, run.say, true, run))
    await countLeft(work)
    // news, unlike a result, doesn't come into the making of a book either
    whenReady(onShelf, () => xvfTell(lines))
  })
}

export function xvfWire(): void {
  onPress($("xvFeed"), xvfOpen)
  onPress($("xvFeedBadge"), xvfOpen)
  if (hasShelf() && xvfAvailable()) keepLooking(2500, xvfAuto)
}
