import { append, html } from "../../kit/markup.ts"
import { $, onClick } from "../../kit/page.ts"
import type { Room } from "../../shell/activity.ts"
import { idbOpen } from "../../shell/objects.ts"
import { back, go, onTop } from "../../shell/screens.ts"
import { withSigns } from "../../shell/signs.ts"
import { onPress } from "../../shell/widgets.ts"
import { XV_HOOKS } from "../hooks.ts"
import { tellLate, xvCloseSheet, xvOpenSheet } from "../sheet.ts"
import { xvLoadIndex } from "../shelf/list.ts"
import { xvRenderHome, xvShelfButton } from "../shelf/shelf.ts"
import { removeBook } from "../store.ts"
import { xvt } from "../texts.ts"
import { wireCamera, xvmCamStart, xvmCamStop } from "./camera.ts"
import { wireCrop, xvmCropEnter, xvmCropLeave } from "./crop.ts"
import { XVV, xvvEnter, xvvStop, xvvWire } from "./filming.ts"
import { guardPage } from "./leaving.ts"
import { xvmRenderOverview } from "./overview.ts"
import { xvmAddFiles } from "./photo-tools.ts"
import {
  followOtherTab,
  isChanging,
  latestRecord,
  overwriteRecord,
  queueBusy,
  queueSave,
  showAfter,
  xvmEnqueue,
} from "./queue.ts"
import { wireReading, xvmReadEnter, xvmReadStopAll } from "./reading.ts"
import { dropOldTries } from "./readings.ts"
import { heldBooks, isBlank, REFUSED, saveRefused, xvmSave } from "./record.ts"
import { recover } from "./recovery.ts"
import markup from "./screens.html?raw"
import { stopOpening, xvmOpenBook, xvmRenderStart } from "./start-page.ts"
import { type Draft, setOpenBook, XVM, xvmForgetUndo, xvmFreeUrls } from "./state.ts"
import "./style.css"
import { addMakerSigns } from "./widgets.ts"

export function xvmRender(): void {
  if (!onTop("xvmake")) return
  $("xvmTitle").textContent = xvt("mk.title")
  if (XVM.rec) xvmRenderOverview(XVM.rec, $("xvmBody"))
  else void xvmRenderStart($("xvmBody"))
}

export function xvmHelp(): void {
  xvOpenSheet(xvt("mk.helptitle"), body => {
    for (const line of xvt("mk.help").split("\n"))
      if (line.startsWith("# ")) append(body, html`<h3 class="xvmlabel">${line.slice(2)}</h3>`)
      else if (line.trim()) append(body, html`<p class="xvtext">${withSigns(line)}</p>`)
  })
}

export function xvmStartMaking(): void {
  setOpenBook(null)
  go("xvmake")
}

/** A title just typed, or a change that the store refused, gets its chance before it could be lost. */
function saveLeftovers(): void {
  const { rec } = XVM
  // while a refused book is tried again, it passes for saved
  if (rec && (rec.unsaved || REFUSED.has(rec.data.id))) queueSave(rec)
  else if (REFUSED.size) xvmEnqueue(saveRefused)
}

/** The screen is drawn at once, and again when what was left in the queue has been stored. */
function enterOverview(): void {
  xvmRender()
  if (XVM.rec && queueBusy()) XVM.q.then(xvmRender)
}

async function enterShelf(): Promise<void> {
  const left = XVM.rec
  XVM.rec = null
  if (!XVM.dirty) return
  await XVM.q
  XVM.dirty = false
  await xvLoadIndex()
  if (!onTop("xvhome")) return
  xvRenderHome()
  if (left?.unsaved && XVM.msg) tellLate([XVM.msg], undefined, left.data.title)
}

/** Nobody looks for so many tries any more, nor for a blank book. */
function tidy(book: Draft): void {
  if (queueBusy() || isBlank(book))
    xvmEnqueue(async () => {
      if (isBlank(book) && !book.unsaved) await removeBook(book.data.id, book.at)
      else if (dropOldTries(book)) await xvmSave(book)
    }, book)
  else if (dropOldTries(book)) queueSave(book)
}

/** The screens that keep the open book with its addresses and its undo. */
const KEEPING = new Map<string, (() => void) | null>([
  ["xvmake", enterOverview],
  ["xvmcam", xvmCamStart],
  ["xvmvid", xvvEnter],
  ["xvmread", xvmReadEnter],
  ["xvmcrop", xvmCropEnter],
  ["xvgame", null],
])

/** Whatever is being recorded ends, and is kept. */
function stopRecording(): void {
  xvmCamStop()
  xvmReadStopAll()
  xvvStop()
}

/** Would something be lost if the page went now? */
function unfinished(): boolean {
  const { cam, leftScene, read, rec } = XVM
  const telling = cam?.mic && (cam.pend || cam.order === "before")
  const filming = leftScene || (XVV.st && XVV.st.phase !== "live")
  return !!(telling || read?.rec || filming || rec?.unsaved || REFUSED.size || queueBusy())
}

function storeAll(): void {
  stopRecording()
  // the question about a scene that was left then goes unanswered
  xvCloseSheet()
  saveLeftovers()
}

export function xvmOnScreen(id: string): void {
  stopRecording()
  if (id !== "xvmcrop") xvmCropLeave()
  saveLeftovers()
  KEEPING.get(id)?.()
  if (KEEPING.has(id)) return
  stopOpening()
  if (XVM.rec) tidy(XVM.rec)
  $("xvmBody").replaceChildren()
  xvmFreeUrls()
  xvmForgetUndo()
  if (id === "xvhome") void enterShelf()
}

const DONE_BUTTONS = ["xvmDoneCam", "xvmLast", "xvvDone"]

function wireGallery(): void {
  const gallery = (XVM.gallery = $<HTMLInputElement>("xvmGallery"))
  gallery.addEventListener("change", () => {
    const [book, files] = [XVM.rec, [...(gallery.files ?? [])]]
    // emptied, so that the same pictures can be chosen again
    gallery.value = ""
    if (book && files.length) showAfter(book, xvmAddFiles(book, files), n => xvt("mk.added", { n }))
  })
}

export function xvmWire(): void {
  addMakerSigns()
  XVM.redraw = xvmRender
  XV_HOOKS.shelf.push(() => xvShelfButton("xvMake", `📷 ${xvt("mk.btn")}`))
  XV_HOOKS.language.push(xvmRender)
  XV_HOOKS.overwrite = overwriteRecord
  XV_HOOKS.changing = isChanging
  XV_HOOKS.latest = latestRecord
  XV_HOOKS.held = heldBooks
  XV_HOOKS.editBook = id => {
    // first, or else the form for a new book shows until this one is read
    void xvmOpenBook(id)
    xvmStartMaking()
  }
  onPress($("xvMake"), xvmStartMaking)
  onPress($("xvmHelp"), xvmHelp)
  for (const id of DONE_BUTTONS) onClick(id, back)
  wireGallery()
  wireCamera()
  wireReading()
  wireCrop()
  xvvWire()
  document.addEventListener("visibilitychange", () => {
    saveLeftovers()
    // what a page that is being left still reads would hold up the next one's writes
    if (!document.hidden) followOtherTab()
  })
  // two windows side by side are both in sight
  window.addEventListener("focus", followOtherTab)
  guardPage(unfinished, storeAll)
  // what was made before a slow browser had opened the store
  idbOpen(true).then(saveLeftovers, () => {})
  // without a store for them, there is nothing to recover
  recover().catch(() => {})
}

export const maker: Room = { markup, wire: xvmWire, onScreen: xvmOnScreen }
