import { element, html } from "../../kit/markup.ts"
import { SFX } from "../../shell/sound.ts"
import { bigButton, chip } from "../../shell/widgets.ts"
import { askRemove, xvCloseSheet, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { queueSave, showAfter } from "./queue.ts"
import { xvmHasAudio } from "./readings.ts"
import { XVM_LANGS } from "./record.ts"
import { type Draft, XVM } from "./state.ts"
import {
  findTrack,
  hasTrack,
  xvmAddTrack,
  xvmRemoveTrack,
  xvmSetTrack,
  xvmTrack,
  xvmTrackName,
} from "./tracks.ts"
import { box, heading, textField } from "./widgets.ts"

/** The screen follows at once, so that it never shows another language than the one that is recorded. */
function switchTo(book: Draft, track: string, after: () => void): void {
  xvmSetTrack(book, track)
  queueSave(book)
  after()
}

export function xvmFillTrackChips(book: Draft, chips: HTMLElement, after: () => void): void {
  const current = xvmTrack(book)
  const trackChip = (id: string) =>
    chip(xvmTrackName(book, id), id === current, () => {
      if (id !== current && !XVM.read?.rec) switchTo(book, id, after)
    })
  chips.replaceChildren(
    ...book.data.tracks.map(track => trackChip(track.id)),
    chip(xvt("tr.add"), false, () => xvmAddTrackSheet(book, after)),
  )
}

export function xvmAddTrackSheet(book: Draft, after: () => void): void {
  if (XVM.read?.rec) return
  const add = (code: string, name: string) => {
    xvCloseSheet()
    switchTo(book, xvmAddTrack(book, code, name), after)
  }
  xvOpenSheet(xvt("tr.addtitle"), body => {
    xvParagraph(body, xvt("tr.addinfo"))
    const listed = XVM_LANGS.map(([code, name]) =>
      bigButton(hasTrack(book, findTrack(book, code)?.id) ? `${name}  ✓` : name, "", () => add(code, name)),
    )
    const { field, holder } = textField(xvt("tr.other"), 24, "", xvt("tr.othername"))
    const addOther = element(html`<button type="button" class="mbtn go">${xvt("tr.otheradd")}</button>`)
    addOther.addEventListener("click", () => {
      if (!field.value.trim()) return
      SFX.click()
      add("", field.value.trim())
    })
    body.append(box("xvmlist", ...listed), heading(xvt("tr.other")), box("xvmrow", holder, addOther))
  })
}

export function xvmAskRemoveTrack(book: Draft): void {
  const track = xvmTrack(book)
  const name = xvmTrackName(book, track)
  const read = book.data.pages.filter(page => xvmHasAudio(book, page, track)).length
  const remove = () => {
    xvmRemoveTrack(book, track)
    showAfter(book, queueSave(book))
  }
  const note = read ? `${xvt("tr.removed.pages", { n: read })}\n${xvt("tr.removed.back")}` : ""
  askRemove(xvt("tr.removeask", { name }), remove, note)
}
