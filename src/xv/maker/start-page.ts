import { element, html } from "../../kit/markup.ts"
import { onTop } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { audioCtx } from "../../shell/sound.ts"
import { chip, onPress } from "../../shell/widgets.ts"
import { XV_HOOKS } from "../hooks.ts"
import { xvChipRow, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { enter } from "./page-sheet.ts"
import { xvmAiSheet } from "./prompt.ts"
import { queueSave, showTrouble, worked } from "./queue.ts"
import { XVM_LANGS, xvmLoadRecord, xvmMyBooks, xvmNewRecord, xvmPagesText } from "./record.ts"
import { setOpenBook, XVM } from "./state.ts"
import { box, button, heading, textField } from "./widgets.ts"

/** The id of the book that is on its way from the store. */
let opening = ""

/** The caller shows "xvmake". */
export async function xvmOpenBook(id: string): Promise<void> {
  opening = id
  await XVM.q
  const book = await xvmLoadRecord(id).catch(showTrouble)
  if (opening !== id) return
  opening = ""
  if (book && !XVM.rec && onTop("xvmake")) setOpenBook(book)
  XVM.redraw()
}

const newLanguage = (): string =>
  [S.xv.make_lang, S.ui].find(wish => XVM_LANGS.some(([code]) => code === wish)) ?? "sv"

/** When the first save fails, the overview says so. */
async function begin(typed: string, filmed: boolean): Promise<void> {
  if (XVM.rec) return
  audioCtx()
  // else a browser that runs short of room may empty the store unasked
  navigator.storage?.persist?.().catch(() => {})
  const title =
    typed.trim() || `${xvt(filmed ? "vid.deftitle" : "mk.deftitle")} ${new Date().toLocaleDateString()}`
  const book = xvmNewRecord(title, newLanguage())
  setOpenBook(book)
  const stored = await worked(queueSave(book))
  if (stored && filmed && XVM.rec === book && onTop("xvmake")) enter("xvmvid")
  else XVM.redraw()
}

export async function xvmRenderStart(body: HTMLElement): Promise<void> {
  body.replaceChildren()
  await XVM.q
  const books = await xvmMyBooks()
  if (XVM.rec || opening) return
  const page = box("xvmstart", element(html`<p id="xvmMsg" class="xvmmsg" role="status">${XVM.msg}</p>`))
  const { field, holder } = textField(xvt("mk.newtitle"), 60, "", xvt("mk.deftitle"))
  xvParagraph(page, xvt("mk.intro"))
  page.append(heading(xvt("mk.newtitle")), holder)
  xvChipRow<string>(page, xvt("mk.lang"), XVM_LANGS, newLanguage(), code => {
    S.xv.make_lang = code
    saveSettings()
  })
  const { sending } = XV_HOOKS
  page.append(
    box(
      "xvmlist",
      button("bigbtn start", xvt("mk.start"), () => begin(field.value, false)),
      button("bigbtn", `🎬 ${xvt("vid.start")}`, () => begin(field.value, true)),
      chip(xvt("ai.btn"), false, xvmAiSheet),
      books.length > 0 &&
        sending?.available() &&
        chip(`📨 ${xvt("drop.btn")}`, false, () => sending.start("")),
    ),
  )
  if (books.length) page.append(heading(xvt("mk.mybooks")))
  for (const { id, title, pages } of books) {
    const row = element(html`<button type="button" class="histrow">
      <span class="h1">${title}</span><span class="h2">${xvmPagesText(pages)}</span></button>`)
    onPress(page.appendChild(row), () => xvmOpenBook(id))
  }
  body.replaceChildren(page)
}
