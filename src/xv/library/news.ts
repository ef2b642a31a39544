import { element, html } from "../../kit/markup.ts"
import { $, show } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { bigButton, chip } from "../../shell/widgets.ts"
import { xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvFinish } from "../shelf/shelf.ts"
import { xvt } from "../texts.ts"
import { reasonOf, XVDR, xvdrAvailable, xvdrMine } from "./drop.ts"
import { addList, addMessage } from "./parts.ts"
import { fetchFromLibrary, isUnseen, libraryBooks, XVDN, xvdrLibrary } from "./shared.ts"

/* Above the shelf: what is new in the shared library. */

const LOOK_EVERY = 90_000

export function xvdrNewsDraw(): void {
  if (!$("xvShelf")) return
  if (!$("xvNews")) $("xvShelf").before(element(html`<div id="xvNews" class="chips"></div>`))
  const n = XVDN.rows?.length
  $("xvNews").replaceChildren(
    ...(n ? [chip(xvt("news.chip", { n }), true, xvdrNewsGet)] : []),
    chip(`📚 ${xvt("code.library")}`, false, xvdrLibrary),
  )
  show("xvNews", xvdrMine().has)
}

export async function xvdrNews(): Promise<void> {
  const invited = xvdrAvailable() && xvdrMine().has
  // the next code may see other books
  if (!invited) change(XVDN, { rows: null, at: 0 })
  xvdrNewsDraw()
  if (!invited || XVDN.busy || Date.now() - XVDN.at < LOOK_EVERY) return
  XVDN.busy = true
  const books = await libraryBooks().catch(() => null)
  change(XVDN, { rows: books?.filter(isUnseen) ?? XVDN.rows, at: Date.now(), busy: false })
  if (books) xvdrNewsDraw()
}

export function xvdrNewsGet(): void {
  const books = XVDN.rows ?? []
  if (!books.length) return
  xvOpenSheet(xvt("news.title"), body => {
    xvParagraph(body, xvt("news.ask", { n: books.length }))
    const list = addList(body)
    for (const { title } of books) xvParagraph(list, `• ${title}`)
    const message = addMessage(body)
    const button = bigButton(xvt("news.get"), "start", async () => {
      button.disabled = true
      const failures = await XVDR.each(books.filter(isUnseen), {
        title: book => book.title,
        progress: ({ title }, p = 0) => (message.textContent = xvt("drop.inbox.getting", { title, p })),
        work: (book, progress) => fetchFromLibrary(book, false, progress).then(() => undefined),
        why: reasonOf,
      })
      await xvFinish([])
      message.textContent = failures.length
        ? xvt("drop.err", { why: failures.join("\n") })
        : xvt("news.done", { n: books.length })
      button.disabled = !failures.length
    })
    body.append(button)
  })
}
