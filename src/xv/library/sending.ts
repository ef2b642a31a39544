import { errorText } from "../../shell/content.ts"
import { bigButton } from "../../shell/widgets.ts"
import { xvmSendToNative } from "../handover.ts"
import { xvmBuildFile } from "../maker/book-file.ts"
import { xvmFileName, xvmLoadRecord, xvmMyBooks, xvmPagesText } from "../maker/record.ts"
import { XVM } from "../maker/state.ts"
import { xvfCall } from "../native.ts"
import { xvOpenSheet, xvParagraph } from "../sheet.ts"
import { TickList } from "../shelf/ticks.ts"
import { xvt } from "../texts.ts"
import { unlessRefused } from "./answers.ts"
import { type Code, checkCode, failed, useAnotherCode, withCode, XVDR, xvdrDate } from "./drop.ts"
import { addChips, addMessage, fillList } from "./parts.ts"
import { xvdrNoteSent } from "./shared.ts"

/* Books go to the person who gave the invitation. */

type Offered = Awaited<ReturnType<typeof xvmMyBooks>>[number]

async function sendOne(id: string, say: (key: string, p: number) => void): Promise<void> {
  say("drop.preparing", 0)
  const book = await xvmLoadRecord(id)
  if (!book) throw new Error("export")
  const file = await xvmBuildFile(book)
  // the native side keeps one file, so keeping and uploading are one turn
  await XVDR.turn(async () => {
    unlessRefused(await xvmSendToNative(file, xvmFileName(book), "keep", p => say("drop.preparing", p)))
    XVDR.goOn()
    say("drop.sending", 0)
    await xvfCall("dropSend", [], p => say("drop.sending", p))
  })
}

/** Sends the ticked books until one fails, takes the sent ones off the list, and gives the last word. */
async function sendTicked(ticks: TickList<Offered>, status: HTMLElement): Promise<string> {
  const books = ticks.ticked()
  let done = 0
  XVDR.stop = false
  try {
    for (const book of books) {
      const which = xvt("drop.which", { i: done + 1, m: books.length, title: book.title })
      const head = books.length > 1 ? `${which} - ` : ""
      await sendOne(book.id, (key, p) => (status.textContent = head + xvt(key, { p })))
      done++
      ticks.remove(book)
      await xvdrNoteSent(book.id)
    }
    return xvt(done === 1 ? "drop.sent.1" : "drop.sent")
  } catch (error) {
    const why = XVDR.stop || errorText(error).includes("cancelled") ? xvt("drop.cancelled") : failed(error)
    return done ? `${xvt("drop.partial", { done, n: books.length })} ${why}` : why
  }
}

function sendLabel(books: Offered[]): string {
  if (books.length === 1) return xvt("drop.send.1", { title: books[0].title })
  return xvt(books.length ? "drop.send" : "drop.send.none", { n: books.length })
}

function invitationText({ name, left, exp }: Code): string {
  const allowed = xvt(left < 0 ? "drop.ok" : left === 1 ? "drop.ok.1" : "drop.ok.n", { name, n: left })
  return [allowed, exp && xvt("drop.until", { date: xvdrDate(exp) }), xvt("drop.sure")]
    .filter(Boolean)
    .join(" ")
}

/** `pre` is the id of the book that starts ticked. */
export async function xvdrSendSheet(pre: string): Promise<void> {
  await XVM.q
  const books = (await xvmMyBooks()).filter(book => book.pages > 0)
  xvOpenSheet(xvt("drop.title"), body => {
    const info = xvParagraph(body, xvt("drop.checking"), "xvnote")
    const pick = xvParagraph(body, xvt(books.length ? "drop.pick" : "drop.nobooks"))
    const button = bigButton("", "start", send)
    const ticks = new TickList(button, sendLabel)
    for (const item of books)
      ticks.add({
        item,
        title: item.title,
        note: `(${xvmPagesText(item.pages)})`,
        status: "",
        ticked: item.id === pre,
      })
    ticks.barred = true
    ticks.count()
    body.append(ticks.list)
    const status = addMessage(body)
    if (books.length) body.append(button)
    const another = addChips(body, ["drop.forget", () => useAnotherCode(() => xvdrSendSheet(pre))])

    async function send(): Promise<void> {
      ticks.lock()
      another.classList.add("hidden")
      status.textContent = await XVDR.cancellable(another, () => sendTicked(ticks, status))
      ticks.lock(false)
      another.classList.remove("hidden")
      if (!ticks.list.childElementCount) for (const part of [pick, button]) part.remove()
    }

    function ready(code: Code): string {
      ticks.barred = code.left === 0
      ticks.count()
      return invitationText(code)
    }

    void fillList(info, checkCode(), ready, failed)
  })
}

export const xvdrSendFlow = (pre: string): void => withCode(() => xvdrSendSheet(pre))
