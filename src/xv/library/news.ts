import { element, html } from "../../kit/markup.ts"
import { $, show } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { bigButton, chip } from "../../shell/widgets.ts"
import { FEED } from "../native.ts"
import { tellResult, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvImportLine } from "../shelf/import.ts"
import { xvFinish } from "../shelf/shelf.ts"
import { xvt } from "../texts.ts"
import { forgetNews, getting, reasonOf, XVDN, xvdrAvailable, xvdrMine } from "./drop.ts"
import { addList, addProgress } from "./parts.ts"
import { Run } from "./run.ts"
import { fetchFromLibrary, isUnseen, libraryBooks, xvdrLibrary } from "./shared.ts"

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
  if (!invited) forgetNews()
  xvdrNewsDraw()
  const began = Date.now()
  if (!invited || began - XVDN.at < LOOK_EVERY) return
  XVDN.at = began
  const books = await libraryBooks().catch(() => null)
  // a later look, or another code, has overtaken this one
  if (!books || XVDN.at !== began) return
  change(XVDN, { rows: books.filter(isUnseen), at: Date.now() })
  xvdrNewsDraw()
}

export function xvdrNewsGet(): void {
  const books = XVDN.rows ?? []
  if (XVDN.run?.reopen(xvt("news.title")) || !books.length) return
  xvOpenSheet(xvt("news.title"), body => {
    xvParagraph(body, xvt("news.ask", { n: books.length }))
    const list = addList(body)
    for (const { title } of books) xvParagraph(list, `• ${title}`)
    const message = addProgress(body)
    const button = bigButton(xvt("news.get"), "start", async () => {
      button.disabled = true
      message.textContent = ""
      const run = (XVDN.run = new Run(FEED))
      run.sheet = body
      const kept: string[] = []
      const getAll = () =>
        run.each(books.filter(isUnseen), {
          title: book => book.title,
          progress: ({ title }, p) => run.say(getting(title, p)),
          async work(book, progress) {
            const done = await fetchFromLibrary(run, book, undefined, progress)
            if (done.kept) kept.push(xvImportLine(done))
            return undefined
          },
          why: reasonOf,
        })
      const failures = await run.during(getAll)
      await xvFinish([])
      const left = books.filter(isUnseen).length
      const lines = [
        failures.length > 0 && xvt("drop.err", { why: failures.join("\n") }),
        run.stop && xvt("drive.cancelled"),
        left < books.length && xvt("news.done", { n: books.length - left }),
        ...kept,
      ]
      tellResult(message, lines.filter(Boolean).join("\n"))
      button.disabled = !left
    })
    body.append(button)
  })
}
