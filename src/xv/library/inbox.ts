import { $ } from "../../kit/page.ts"
import { onPress } from "../../shell/widgets.ts"
import { type BridgeAnswer, FEED, nativeCall, type Progress, xvfCall } from "../native.ts"
import { xvOpenSheet, xvTell } from "../sheet.ts"
import { xvImportFile, xvImportLine } from "../shelf/import.ts"
import { xvFinish, xvShelfButton } from "../shelf/shelf.ts"
import { asText, xvfSlug } from "../slugs.ts"
import { xvt } from "../texts.ts"
import { type Listed, listedOf, unlessRefused } from "./answers.ts"
import { xvdOpen } from "./drive.ts"
import { bookFacts, changeListed, type failed, failedPlainly, fetchOne, LEVELS } from "./drop.ts"
import { xvdrDoors, xvdrInvites } from "./invitations.ts"
import { type Action, addCard, addChips, addComingList, askFirst, fillList } from "./parts.ts"
import type { Run } from "./run.ts"
import { xvdrLibrary } from "./shared.ts"

/* The owner's inbox: the books that invited people have sent. */

export const xvdrOwnerAvailable = (): boolean => Object.values(xvdrDoors()).includes(true)

type Way = (book: Listed, run: Run, progress: Progress) => Promise<string>

const toShelf: Way = async ({ id }, run, progress) => {
  const file = await run.file("dropOwnerGet", [id], `${id}.xvel`, progress)
  const done = await xvImportFile(file, null, { ask: true })
  await xvFinish([])
  return xvImportLine(done)
}

const toDownloads: Way = ({ id, title }, run, progress) =>
  run.turn(async () => {
    const { path } = await xvfCall("dropOwnerGet", [id], progress)
    const name = `${xvfSlug(title)}-${xvfSlug(id.slice(-5))}.xvel`
    return xvt("drop.inbox.saved", { where: unlessRefused(nativeCall("dropSaveCopy", path, name)) })
  })

function actionsOf(book: Listed, message: HTMLElement): Action[] {
  const get = (way: Way) => () => fetchOne(book, message, (run, progress) => way(book, run, progress))
  const doing = (key: string, call: string[], tell?: typeof failed): Action => [
    key,
    () => changeListed(book, key, message, call, xvdrInbox, tell),
  ]
  const remove = doing("drop.inbox.del", ["dropOwnerDelete", book.id], failedPlainly)
  return [
    ["drop.inbox.shelf", get(toShelf)],
    ["drop.inbox.pc", get(toDownloads)],
    ...LEVELS.map(level => doing(`lib.approve.${level}`, ["dropOwnerApprove", book.id, level])),
    ["drop.inbox.del", () => askFirst(xvt("drop.inbox.delask", { title: book.title }), remove)],
  ]
}

function build(body: HTMLElement, note: string): void {
  addChips(body, ["drive.refresh", xvdrInbox], ["drop.inv.title", xvdrInvites], ["lib.title", xvdrLibrary])
  const { list, message } = addComingList(body)
  function draw(answer: BridgeAnswer): string {
    const books = listedOf(answer.books)
    for (const book of books)
      addCard(list, book, xvt("drop.inbox.row", bookFacts(book)), ...actionsOf(book, message))
    const folder = asText(answer.folder)
    if (folder) addCard(list, {}, xvt("drop.drive.info"), ["drop.drive.open", () => xvdOpen({ folder })])
    return books.length ? note : xvt("drop.inbox.empty")
  }
  void fillList(message, FEED.ask("dropOwnerInbox"), draw, failedPlainly)
}

/** `note` stands below the books. */
export function xvdrInbox(note = ""): void {
  if (xvdrOwnerAvailable()) xvOpenSheet(xvt("drop.inbox.title"), body => build(body, note))
  else xvTell([xvt("drop.owner.native")], xvt("drop.inbox.title"))
}

export const showInboxButton = (): void =>
  xvShelfButton("xvInbox", xvt("drop.inbox.btn"), xvdrOwnerAvailable())

export function xvdrWire(): void {
  showInboxButton()
  onPress($("xvInbox"), xvdrInbox)
}
