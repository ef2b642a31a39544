import { draw, element, html, type Markup } from "../../kit/markup.ts"
import { stillWanted } from "../../shell/rooms.ts"
import { go } from "../../shell/screens.ts"
import { withSigns } from "../../shell/signs.ts"
import { audioCtx, SFX } from "../../shell/sound.ts"
import { chip } from "../../shell/widgets.ts"
import type { Page, Track } from "../model/description.ts"
import { xvOpenBook } from "../reader/reader.ts"
import { askRemove, xvCloseSheet, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvLoadIndex, xvRemoveImported } from "../shelf/list.ts"
import { hasPages } from "../sources.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"
import { xvmExport, xvmVideoSheet } from "./export-sheets.ts"
import { fileOf, removedPages } from "./files.ts"
import { changed, enter, xvmPageSheet } from "./page-sheet.ts"
import { pageNumber } from "./pages.ts"
import { xvmAiSheet } from "./prompt.ts"
import { queueSave, showTrouble, xvmShowMsg } from "./queue.ts"
import { otherVoices, xvmHasAudio } from "./readings.ts"
import { bringPageBack } from "./removed-pages.ts"
import { type Draft, XVM, xvmUrl } from "./state.ts"
import { xvmAskRemoveTrack, xvmFillTrackChips } from "./track-sheets.ts"
import { xvmTrack, xvmTrackName } from "./tracks.ts"
import { box, button, heading, textField } from "./widgets.ts"

/** A pause in the typing after which the title is stored. */
const TYPING_MS = 800

/** The book has the title as it is typed, so no way of leaving loses it. An emptied field changes nothing. */
function titleField(book: Draft): HTMLElement {
  let settled = book.data.title
  let timer: ReturnType<typeof setTimeout> | undefined
  const { field, holder } = textField(xvt("mk.newtitle"), 60, settled)
  const save = () => book.unsaved && book === XVM.rec && queueSave(book)
  field.addEventListener("input", () => {
    book.data.title = field.value.trim() || settled
    book.unsaved = true
    clearTimeout(timer)
    timer = setTimeout(save, TYPING_MS)
  })
  field.addEventListener("change", () => {
    field.value = settled = book.data.title
    save()
  })
  holder.classList.add("xvmname")
  return holder
}

export async function xvmPlay(book: Draft, button: HTMLElement): Promise<void> {
  audioCtx()
  // photos may still be on their way into the book
  if (!(await stillWanted(button, XVM.q.then(xvLoadIndex)))) return
  const shelved = XV.books.find(one => one.id === book.data.id)
  if (!shelved || XVM.rec !== book) return
  XVM.dirty = false
  go("xvgame")
  // this time only: what was chosen in the reader stays
  xvOpenBook(shelved, true, xvmTrack(book))
}

export function xvmAskDelete(book: Draft): void {
  const { id, title } = book.data
  const question = xvt(hasPages(book.data) && !book.came ? "mk.deleteask" : "remove.ask", { title })
  askRemove(question, () => xvRemoveImported(id, title).catch(showTrouble))
}

/** Photographing, reading, playing: the one that comes next is green. */
function steps(book: Draft, track: string): HTMLElement {
  const { pages } = book.data
  const some = pages.length > 0
  const unread = pages.filter(page => !xvmHasAudio(book, page, track))
  const play = button("mbtn", `▶ ${xvt("mk.play")}`, () => xvmPlay(book, play), some)
  const made = box(
    "xvmsteps",
    button("mbtn", `📷 ${xvt("mk.photos")}`, () => enter("xvmcam")),
    button("mbtn", `🎙 ${xvt("mk.record")}`, () => enter("xvmread", { start: unread[0]?.id }), some),
    play,
  )
  const next = !some ? 0 : unread.some(page => !page.no_sound) ? 1 : 2
  made.children[next].classList.add("go")
  return made
}

interface Thumbnail {
  page: Page
  n: number
  signs: (string | false | undefined)[]
}

function thumbnails(book: Draft, pages: Thumbnail[], press: (page: Page) => void): HTMLElement {
  const thumbnail = ({ page, n, signs }: Thumbnail, i: number): Markup => {
    const photo = fileOf(book, page.img)
    const mark = signs.filter(sign => sign).join("")
    return html`<button type="button" class="tile" data-page="${i}" aria-label="${xvt("pg.title", { n })} ${mark}">
      ${photo && html`<img src="${xvmUrl(photo)}" alt="" loading="lazy" draggable="false" />`}
      <b>${n}</b>${mark && html`<i>${withSigns(mark)}</i>`}
    </button>`
  }
  const grid = box("xvmgrid")
  draw(grid, pages.map(thumbnail))
  grid.addEventListener("click", event => {
    const pressed = (event.target as Element).closest<HTMLElement>("[data-page]")
    if (!pressed) return
    SFX.click()
    press(pages[Number(pressed.dataset.page)].page)
  })
  return grid
}

function pageGrid(book: Draft, track: string): HTMLElement {
  const signs = (page: Page) => [
    page.video && "🎬",
    xvmHasAudio(book, page, track) ? "🔊" : page.no_sound && "🔇",
    otherVoices(book, page, track).length > 0 && "🗣",
  ]
  const pages = book.data.pages.map((page, i) => ({ page, n: i + 1, signs: signs(page) }))
  return thumbnails(book, pages, ({ id }) => xvmPageSheet(book, id))
}

/** The page that went last comes first, with the number that it had. */
function removedSheet(book: Draft): void {
  const removed = removedPages(book).reverse()
  const pages = removed.map(({ page, sounds, order }) => ({
    page,
    n: order.indexOf(page.id) + 1,
    signs: [page.video && "🎬", Object.keys(sounds).length > 0 && "🔊"],
  }))
  const putBack = (page: Page) => {
    xvCloseSheet()
    bringPageBack(book, removed.find(one => one.page === page)!)
    changed(book, xvt("pg.back", { n: pageNumber(book, page.id) }))
  }
  xvOpenSheet(xvt("pg.removed"), body => {
    xvParagraph(body, xvt("pg.removed.info"))
    body.append(thumbnails(book, pages, putBack))
  })
}

/** With several languages it tells of each: what was read in another one isn't gone. */
function count(book: Draft): string {
  const { pages, tracks } = book.data
  const read = ({ id }: Track) => pages.filter(page => xvmHasAudio(book, page, id)).length
  const n = pages.length
  if (tracks.length < 2) return xvt("mk.count", { n, v: read(tracks[0]) })
  const each = tracks.map(track => `${xvmTrackName(book, track.id)}\u00a0${read(track)}`)
  return xvt("mk.count.each", { n, v: each.join(", ") })
}

const note = (text: string): HTMLElement => element(html`<p class="xvnote">${text}</p>`)

export function xvmRenderOverview(book: Draft, body: HTMLElement): void {
  const { pages, tracks } = book.data
  const track = xvmTrack(book)
  const languages = box("chips")
  xvmFillTrackChips(book, languages, XVM.redraw)
  const some = pages.length > 0
  const tools = box(
    "xvmtools",
    heading(xvt("tr.label")),
    languages,
    steps(book, track),
    box(
      "xvmactions",
      button("mbtn", `🖼 ${xvt("mk.gallery")}`, () => XVM.gallery?.click()),
      button("mbtn", `🎬 ${xvt("vid.record")}`, () => enter("xvmvid")),
    ),
  )
  const removed = removedPages(book).length
  const shown = box(
    "xvmpages",
    some ? heading(count(book)) : element(html`<p class="xvmnone">${xvt("mk.nopages")}</p>`),
    some && pageGrid(book, track),
    removed > 0 &&
      box(
        "chips",
        chip(`🗑 ${xvt("pg.removed")} (${removed})`, false, () => removedSheet(book)),
      ),
    some && note(xvt("mk.hint")),
  )
  const removeTrack = xvt("tr.remove", { name: xvmTrackName(book, track) })
  const end = box(
    "xvmend",
    box(
      "xvmactions",
      button("mbtn", `📤 ${xvt("mk.export")}`, () => xvmExport(book), some),
      button("mbtn", xvt("vid.btn"), () => xvmVideoSheet(book), some),
      button("mbtn", xvt("ai.btn"), xvmAiSheet),
    ),
    box(
      "chips",
      tracks.length > 1 && chip(removeTrack, false, () => xvmAskRemoveTrack(book)),
      chip(xvt("mk.delete"), false, () => xvmAskDelete(book)),
    ),
  )
  const parts = [tools, shown, end]
  // a title that is being typed keeps its field, and the keyboard stays up
  const typing = document.activeElement?.closest(".xvmname")
  if (typing)
    for (const part of parts) typing.parentElement!.querySelector(`.${part.className}`)!.replaceWith(part)
  else {
    const line =
      body.querySelector(":scope > #xvmMsg") ??
      element(html`<p id="xvmMsg" class="xvmmsg" role="status"></p>`)
    const opened = !body.querySelector(".xvmbook")
    body.replaceChildren(line, box("xvmbook", titleField(book), ...parts))
    // not where the last book was left: what comes next stands at the top
    if (opened) body.scrollTop = 0
  }
  xvmShowMsg()
}
