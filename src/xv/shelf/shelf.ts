import { draw, html, type Markup } from "../../kit/markup.ts"
import { $, show } from "../../kit/page.ts"
import { DATA } from "../../shell/content.ts"
import { stillWanted } from "../../shell/rooms.ts"
import { go } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { withSigns, writeText } from "../../shell/signs.ts"
import { audioCtx, SFX } from "../../shell/sound.ts"
import { bigButton, fillChips } from "../../shell/widgets.ts"
import { XV_HOOKS } from "../hooks.ts"
import type { XvBook } from "../model/book.ts"
import { textOr } from "../model/description.ts"
import { xvLevelIds } from "../model/levels.ts"
import { xvHubSvg, xvIcon } from "../pictures.ts"
import { bookmarkOf, xvOpenBook, xvTrackFor } from "../reader/reader.ts"
import { askRemove, inSight, tellLate, xvButtonRow, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { SOURCES } from "../sources.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"
import { failureLine } from "./import.ts"
import { bookAsStored, followLanguage, isOutdated, xvLoadIndex, xvRemoveImported } from "./list.ts"

/** Writes the shelf's status line. */
export function xvSay(text: string): void {
  $("xvMsg").firstElementChild!.textContent = text
}

/** Ends a batch of imports: one reload of the list, and a line for each book, in place of the batch's own sheet. */
export async function xvFinish(lines: string[], mine?: HTMLElement): Promise<void> {
  await xvLoadIndex()
  xvSay("")
  xvRenderHome()
  tellLate(lines, mine)
}

export function xvReplaceSheet(book: XvBook): void {
  xvOpenSheet(xvt("rep.title"), body => {
    xvParagraph(body, xvt("rep.intro", { title: book.title }))
    if (book.made) xvParagraph(body, xvt("rep.back"), "xvnote")
    const fromFile = bigButton(xvt("rep.file"), "start", () => {
      XV.replaceId = book.id
      $("xvFileRep").click()
    })
    const buttons = xvButtonRow(body, fromFile)
    for (const add of XV_HOOKS.replaceChoices) add(buttons, book)
  })
}

export function xvAskRemove(book: XvBook): void {
  const remove = async () => {
    const failures: string[] = []
    await xvRemoveImported(book.id).catch(error => failures.push(failureLine(error)))
    await xvFinish(failures)
  }
  const note = book.made ? xvt("remove.made") : ""
  askRemove(xvt("remove.ask", { title: book.title }), remove, note)
}

async function read(listed: XvBook, restart: boolean, button: HTMLElement): Promise<void> {
  let book = listed
  if (isOutdated(listed)) {
    audioCtx()
    const coming = bookAsStored(listed).catch(() => listed)
    if (!(await stillWanted(button, coming))) return
    book = await coming
  }
  go("xvgame")
  xvOpenBook(book, restart)
}

/** What the buttons of a book's tile do. */
const ACTIONS = {
  open: (book: XvBook, button: HTMLElement) => read(book, false, button),
  restart: (book: XvBook, button: HTMLElement) => read(book, true, button),
  remove: xvAskRemove,
  replace: xvReplaceSheet,
  edit: (book: XvBook) => XV_HOOKS.editBook?.(book.id),
}

const badge = (action: keyof typeof ACTIONS, key: string, sign: Markup): Markup =>
  html`<button type="button" class="xvcorner" data-do="${action}" title="${xvt(key)}"
    aria-label="${xvt(key)}">${sign}</button>`

const TINTS = ["sky", "rose", "leaf", "sun", "grape", "orange"]

/** The badges stand beside the tile, not in it, so that a tap on one never opens the book. */
function tileHtml(book: XvBook, i: number): Markup {
  const track = xvTrackFor(book)
  const sounds = book.levelAvailable(book.startLevel(S.xv.level, track), track)
  const n = book.pages.length
  const line = `${xvt("shelf.pages", { n })}  ${sounds ? "🔊" : `· ${xvt("shelf.nosound")}`}`
  return html`<div class="xvbook${book.id === XV.newest && " xvnewest"}" data-id="${book.id}">
    <button type="button" class="tile ${TINTS[i % TINTS.length]}" data-do="open">
      <span class="xvcover">${textOr(book.d.cover) ? html`<img alt="" loading="lazy" draggable="false" />` : xvHubSvg()}</span>
      <span class="name">${book.title}</span><small>${withSigns(line)}</small>
    </button>
    ${book.imported && XV_HOOKS.editBook && badge("edit", "mk.edit", withSigns("✎"))}
    ${book.imported && [badge("replace", "rep.btn", withSigns("⟳")), badge("remove", "remove.btn", withSigns("✕"))]}
    ${bookmarkOf(book) > 0 && badge("restart", "tip.restartbook", xvIcon("first"))}
  </div>`
}

/** Names one of the buttons above the books, and shows or hides it. */
export function xvShelfButton(id: string, label: string, shown = true): void {
  writeText($(id), label)
  show(id, shown)
}

/** The stored books take the place of the line that told of them. */
function showLate(line: HTMLElement): void {
  if (!inSight(line)) return
  if (SOURCES.stored.length || !XV.books.length) xvRenderHome()
  // with one part less, a tablet's few books would grow under the finger
  else line.classList.add("hidden")
}

export function xvRenderHome(): void {
  followLanguage()
  const alone = DATA.variant === "xavel"
  if (alone) document.title = xvt("title")
  show("xvBack0", !alone)
  $("xvTitle0").textContent = xvt("title")
  xvShelfButton("xvImport", xvt("import.btn"))
  const levels = xvLevelIds().map(id => [id, xvt(`level.${id}`)] as const)
  fillChips($("xvLevelChips"), levels, S.xv.level, level => {
    S.xv.level = level
    saveSettings()
    xvRenderHome()
  })
  for (const add of XV_HOOKS.shelf) add()
  const shelf = $("xvShelf")
  const line = SOURCES.late
    ? html`<p class="xvlate">${xvt("shelf.late")}</p>`
    : !XV.books.length && html`<p class="xvnone">${xvt("shelf.none")}</p>`
  draw(shelf, html`${XV.books.map(tileHtml)}${line}`)
  const last = shelf.lastElementChild as HTMLElement
  SOURCES.late?.then(() => showLate(last))
  XV.books.forEach((book, i) => {
    const cover = shelf.children[i].querySelector("img")
    if (!cover) return
    cover.addEventListener("error", () => draw(cover.parentElement!, xvHubSvg()))
    cover.src = textOr(book.d.cover)
  })
  // it may stand far down, as if it were gone
  shelf.querySelector(".xvnewest")?.scrollIntoView({ block: "nearest" })
}

export function wireShelf(): void {
  $("xvShelf").addEventListener("animationend", () => (XV.newest = ""))
  $("xvShelf").addEventListener("click", event => {
    const button = (event.target as Element).closest<HTMLElement>("[data-do]")
    const book = XV.books.find(one => one.id === button?.parentElement?.dataset.id)
    if (!button || !book) return
    SFX.click()
    ACTIONS[button.dataset.do as keyof typeof ACTIONS](book, button)
  })
}
