import { errorText } from "../../kit/texts.ts"
import { dash } from "../../shell/texts.ts"
import { bigButton } from "../../shell/widgets.ts"
import { xvmSendToNative } from "../handover.ts"
import { xvmBuildFile } from "../maker/book-file.ts"
import { xvmFileName, xvmLoadRecord, xvmMyBooks, xvmPagesText } from "../maker/record.ts"
import { XVM } from "../maker/state.ts"
import { FEED, xvfCall } from "../native.ts"
import { takeUntold, tellResult, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { TickList } from "../shelf/ticks.ts"
import { xvt } from "../texts.ts"
import { unlessRefused } from "./answers.ts"
import { type Code, checkCode, failed, useAnotherCode, withCode, XVDR, xvdrDate } from "./drop.ts"
import { addChips, addProgress, fillList } from "./parts.ts"
import { Run } from "./run.ts"
import { xvdrNoteSent } from "./shared.ts"

/* Books go to the person who gave the invitation. */

type Offered = Awaited<ReturnType<typeof xvmMyBooks>>[number]

async function sendOne(run: Run, id: string, say: (key: string, p: number) => void): Promise<void> {
  say("drop.preparing", 0)
  const book = await run.wait(xvmLoadRecord(id))
  if (!book) throw new Error("export")
  const file = await run.wait(xvmBuildFile(book))
  // the native side keeps one file, so keeping and uploading are one turn
  await run.turn(async () => {
    const keeping = xvmSendToNative(file, xvmFileName(book), "keep", p => {
      run.goOn()
      say("drop.preparing", p)
    })
    unlessRefused(await keeping)
    run.goOn()
    say("drop.sending", 0)
    await xvfCall("dropSend", [], p => say("drop.sending", p))
  })
}

/** Sends the ticked books until one fails, takes the sent ones off the list, and gives the last word. */
async function sendTicked(run: Run, ticks: TickList<Offered>): Promise<string> {
  const books = ticks.ticked()
  let done = 0
  try {
    for (const book of books) {
      const which = xvt("drop.which", { i: done + 1, m: books.length, title: book.title })
      const head = books.length > 1 ? which + dash() : ""
      await sendOne(run, book.id, (key, p) => run.say(head + xvt(key, { p })))
      done++
      ticks.remove(book)
      void xvdrNoteSent(book.id)
    }
    return xvt(done === 1 ? "drop.sent.book" : "drop.sent")
  } catch (error) {
    const why = run.stop || errorText(error).includes("cancelled") ? xvt("drop.cancelled") : failed(error)
    return done ? `${xvt("drop.partial", { done, n: books.length })} ${why}` : why
  }
}

function sendLabel(books: Offered[]): string {
  if (books.length === 1) return xvt("drop.send.title", { title: books[0].title })
  return xvt(books.length ? "drop.send" : "drop.send.none", { n: books.length })
}

function invitationText({ name, left, exp }: Code): string {
  const allowed = xvt(left < 0 ? "drop.ok" : "drop.ok.n", { name, n: left })
  return [allowed, exp && xvt("drop.until", { date: xvdrDate(exp) }), xvt("drop.sure")]
    .filter(Boolean)
    .join(" ")
}

/** `pre` is the id of the book that starts ticked. */
export function xvdrSendSheet(pre: string): void {
  const title = xvt("drop.title")
  if (XVDR.run?.reopen(title)) return
  xvOpenSheet(title, body => {
    const info = xvParagraph(body, xvt("drop.checking"), "xvnote")
    const pick = xvParagraph(body, xvt("import.working"))
    const button = bigButton("", "start", send)
    const ticks = new TickList(button, sendLabel)
    ticks.barred = true
    body.append(ticks.list)
    const status = addProgress(body, takeUntold(title).join("\n"))
    body.append(button)
    const another = addChips(body, ["drop.forget", () => useAnotherCode(() => xvdrSendSheet(pre))])

    function offer(books: Offered[]): string {
      for (const item of books.filter(book => book.pages > 0))
        ticks.add({
          item,
          title: item.title,
          note: `(${xvmPagesText(item.pages)})`,
          status: "",
          ticked: item.id === pre,
        })
      ticks.count()
      if (ticks.list.childElementCount) return xvt("drop.pick")
      button.remove()
      return xvt("drop.nobooks")
    }

    async function send(): Promise<void> {
      const run = (XVDR.run = new Run(FEED))
      run.sheet = body
      ticks.lock()
      another.classList.add("hidden")
      status.textContent = ""
      const line = await run.during(() => sendTicked(run, ticks))
      tellResult(status, line, title)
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
    // what the maker still has in hand is sent too
    void fillList(pick, XVM.q.then(xvmMyBooks), offer, failed)
  })
}

export const xvdrSendFlow = (pre: string): void => withCode(() => xvdrSendSheet(pre))
