import { element, html } from "../../kit/markup.ts"
import { covered } from "../../shell/layers.ts"
import { awaitScreen, onTop } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { audioCtx } from "../../shell/sound.ts"
import { dateLocale } from "../../shell/texts.ts"
import { chip, onPress } from "../../shell/widgets.ts"
import { XV_HOOKS } from "../hooks.ts"
import { lastDay } from "../removed.ts"
import { xvChipRow, xvParagraph } from "../sheet.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"
import { enter } from "./page-sheet.ts"
import { xvmAiSheet } from "./prompt.ts"
import { draftOf, queueSave, showTrouble, tell, worked, xvmEnqueue, xvmShowMsg } from "./queue.ts"
import {
  isBlank,
  myRemovedBooks,
  takeBack,
  XVM_LANGS,
  xvmMyBooks,
  xvmNewRecord,
  xvmPagesText,
} from "./record.ts"
import { hearScenes } from "./scenes.ts"
import { setOpenBook, XVM } from "./state.ts"
import { box, button, heading, textField } from "./widgets.ts"

/** The id of the book that is on its way from the store. */
let opening = ""

/** Whoever has left the maker meanwhile may want another one next. */
export function stopOpening(): void {
  opening = ""
}

/** The caller shows "xvmake". */
export async function xvmOpenBook(id: string): Promise<void> {
  opening = id
  const book = await draftOf(id).catch(showTrouble)
  if (opening !== id) return
  opening = ""
  if (book && !XVM.rec && onTop("xvmake")) {
    setOpenBook(book)
    hearScenes(book)
  }
  XVM.redraw()
}

const newLanguage = (): string =>
  [S.xv.make_lang, S.ui].find(wish => XVM_LANGS.some(([code]) => code === wish)) ?? "sv"

/** Without a name of its own it is stored with its first page. When the first save fails, the overview says so. */
async function begin(typed: string, filmed: boolean): Promise<void> {
  if (XVM.rec) return
  audioCtx()
  if (filmed) awaitScreen()
  const title =
    typed.trim() ||
    `${xvt(filmed ? "vid.deftitle" : "mk.deftitle")} ${new Date().toLocaleDateString(dateLocale())}`
  const book = xvmNewRecord(title, newLanguage())
  setOpenBook(book)
  XV.newest = book.data.id
  XVM.redraw()
  const stored = isBlank(book) || (await worked(queueSave(book)))
  if (stored && filmed && XVM.rec === book && onTop("xvmake") && !covered()) enter("xvmvid")
  else XVM.redraw()
}

function startForm(): HTMLElement {
  const { field, holder } = textField(xvt("mk.newtitle"), 60, "", xvt("mk.deftitle"))
  const page = box("xvmstart", element(html`<p id="xvmMsg" class="xvmmsg" role="status"></p>`))
  xvParagraph(page, xvt("mk.intro"))
  page.append(heading(xvt("mk.newtitle")), holder)
  xvChipRow<string>(page, xvt("mk.lang"), XVM_LANGS, newLanguage(), code => {
    S.xv.make_lang = code
    saveSettings()
  })
  page.append(
    box(
      "xvmlist",
      button("bigbtn start", xvt("mk.start"), () => begin(field.value, false)),
      button("bigbtn", `🎬 ${xvt("vid.start")}`, () => begin(field.value, true)),
      chip(xvt("ai.btn"), false, xvmAiSheet),
    ),
    box("xvmmine"),
  )
  return page
}

/** A removed book is put back on the shelf, and opened. */
async function openRemoved(id: string): Promise<void> {
  if (!(await worked(xvmEnqueue(() => takeBack(id))))) return
  XV.newest = id
  await xvmOpenBook(id)
  if (XVM.rec?.data.id === id) tell(XVM.rec, xvt("mk.isback"))
}

function myBooks(
  books: Awaited<ReturnType<typeof xvmMyBooks>>,
  removed: Awaited<ReturnType<typeof myRemovedBooks>>,
): HTMLElement {
  const mine = box("xvmmine")
  const { sending } = XV_HOOKS
  if (books.length && sending?.available())
    mine.append(
      box(
        "xvmlist",
        chip(`📨 ${xvt("drop.btn")}`, false, () => sending.start("")),
      ),
    )
  if (books.length || removed.length) mine.append(heading(xvt("mk.mybooks")))
  const add = (title: string, line: string, open: () => Promise<void>, kind = "") => {
    const row = element(html`<button type="button" class="histrow ${kind}">
      <span class="h1">${title}</span><span class="h2">${line}</span></button>`)
    onPress(mine.appendChild(row), open)
  }
  for (const { id, title, pages } of books) add(title, xvmPagesText(pages), () => xvmOpenBook(id))
  for (const [id, note] of removed) {
    const date = lastDay(note).toLocaleDateString(dateLocale(), { day: "numeric", month: "long" })
    const line = `${xvmPagesText(note.pages)} · ${xvt("mk.removed", { date })}`
    add(note.title, line, () => openRemoved(id), "xvmremoved")
  }
  return mine
}

/** The form comes at once, and keeps what is typed; the books follow when all changes are stored. */
export async function xvmRenderStart(body: HTMLElement): Promise<void> {
  if (opening) return body.replaceChildren()
  const shown = body.querySelector<HTMLElement>(".xvmstart")
  const page = shown?.lang === S.ui ? shown : startForm()
  page.lang = S.ui
  if (page !== shown) body.replaceChildren(page)
  xvmShowMsg()
  await XVM.q
  const [books, removed] = await Promise.all([xvmMyBooks(), myRemovedBooks()])
  if (page.isConnected) page.querySelector(".xvmmine")!.replaceWith(myBooks(books, removed))
}
