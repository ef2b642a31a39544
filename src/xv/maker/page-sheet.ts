import { $ } from "../../kit/page.ts"
import { go } from "../../shell/screens.ts"
import { audioCtx } from "../../shell/sound.ts"
import { oneDecimal } from "../../shell/texts.ts"
import { chip } from "../../shell/widgets.ts"
import { numberOr, type Page } from "../model/description.ts"
import { askRemove, xvCloseSheet, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { xvmClock } from "./capture.ts"
import { xvmCropOpen } from "./crop.ts"
import { filmOf, pageNumber, pageOf, xvmMovePage, xvmMoveTo } from "./pages.ts"
import { sheetButton, xvmSplitSheet, xvmTurnAllSheet } from "./photo-sheets.ts"
import { hasPhoto, xvmTurnPages } from "./photo-tools.ts"
import { queueSave, showAfter, xvmEnqueue } from "./queue.ts"
import { otherVoices, readingLengths, swapReading, takeAwayReading, xvmHasAudio } from "./readings.ts"
import { removePage } from "./removed-pages.ts"
import { xvvRestoreSound, xvvWatchSheet } from "./scenes.ts"
import { type Draft, XVM } from "./state.ts"
import { xvmTrack, xvmTrackName } from "./tracks.ts"
import { undoSteps, xvmPicUndo } from "./undo.ts"
import { box } from "./widgets.ts"

/** Goes to a screen with a camera or a microphone, inside the tap: only a tap wakes the sound. */
export function enter(screen: "xvmcam" | "xvmvid" | "xvmread", param: typeof XVM.param = {}): void {
  audioCtx()
  // it may be untrue when the screen is left again
  XVM.msg = ""
  XVM.param = param
  go(screen)
}

/** The overview shows a change at once; the store follows, and then the line that tells of it. */
export function changed(book: Draft, line?: string): void {
  const saving = queueSave(book)
  XVM.redraw()
  if (line) showAfter(book, saving, () => line)
}

export function xvmPageSheet(book: Draft, id: string): void {
  const shown = pageOf(book, id)
  if (!shown) return
  const n = pageNumber(book, id)
  const count = book.data.pages.length
  const track = xvmTrack(book)
  const scene = !!filmOf(book, shown)
  const photo = hasPhoto(book, shown)
  const photos = book.data.pages.some(page => hasPhoto(book, page))
  const steps = undoSteps(book, shown)
  const entry = (sign: string, label: string, action: (page: Page) => unknown, enabled = true) =>
    sheetButton(`${sign} ${label}`, () => pageOf(book, id) && action(pageOf(book, id)!), enabled)
  const read = () => enter("xvmread", { start: id })
  const turn = (quarters: number) => () => showAfter(book, xvmTurnPages(book, [id], quarters))
  let scrolled = 0
  const move = (step: number) => () => {
    xvmMovePage(book, pageNumber(book, id) - 1, step)
    changed(book)
    xvmPageSheet(book, id)
    // the same button lies under the finger for the next step
    $("xvDlgBody").scrollTop = scrolled
  }
  const ownSound = () =>
    showAfter(
      book,
      xvmEnqueue(() => xvvRestoreSound(book, id, track)),
      done => xvt(done ? "vid.ownsound.done" : "vid.ownsound.no", { n }),
    )
  const undo = () =>
    showAfter(book, xvmPicUndo(book, undefined, id), done => xvt(done ? "pg.picundone" : "pg.nopicundo"))
  const toggleWide = (page: Page) => {
    page.wide = !page.wide
    changed(book)
  }
  const silence = (page: Page) => {
    takeAwayReading(book, page, track)
    changed(book, xvt("pg.nosound.done", { n }))
  }
  const swap = (page: Page) => {
    const s = oneDecimal(swapReading(book, page, track) / 1000)
    changed(book, xvt("pg.other.done", { n, s }))
  }

  const own = scene
    ? [
        entry("▶", xvt("vid.watchbtn"), page => xvvWatchSheet(book, page)),
        entry("🎬", xvt("vid.redoscene"), () => enter("xvmvid", { replace: id })),
        entry("🎙", xvt("vid.dub"), read),
        entry("🔊", xvt("vid.ownsound"), ownSound),
      ]
    : [
        entry("🎙", xvt("pg.record"), read),
        entry("📷", xvt("pg.retake"), () => enter("xvmcam", { replace: id })),
        entry("✂", xvt("pg.crop"), () => xvmCropOpen(book, id), photo),
        entry("↻", xvt("pg.rotright"), turn(1), photo),
        entry("↺", xvt("pg.rotleft"), turn(3), photo),
      ]
  const menu = box(
    "xvmlist xvmmenu",
    ...own,
    entry("⟳", xvt("pg.rotall"), () => xvmTurnAllSheet(book), photos),
    !scene && entry("◧", xvt("pg.split"), page => xvmSplitSheet(book, page), photo),
    entry("↶", xvt("pg.picundo") + (steps ? ` (${steps})` : ""), undo, steps > 0),
    !scene && entry(shown.wide ? "☑" : "☐", xvt("pg.wide"), toggleWide),
    entry("←", xvt("pg.left"), move(-1), n > 1),
    entry("→", xvt("pg.right"), move(1), n < count),
    entry("⇄", xvt("pg.moveto"), () => xvmMoveSheet(book, id), count > 2),
    entry("🔇", xvt("pg.nosound"), silence, xvmHasAudio(book, shown, track)),
    otherVoices(book, shown, track).length > 0 && entry("🗣", xvt("pg.other"), swap),
    entry("🗑", xvt("pg.delete"), page => askRemovePage(book, page)),
  )
  xvOpenSheet(xvt("pg.title", { n }), body => {
    body.append(menu)
    body.addEventListener("click", () => (scrolled = body.scrollTop), true)
  })
}

/** What goes with the page is named first. */
function askRemovePage(book: Draft, page: Page): void {
  const n = pageNumber(book, page.id)
  const remove = () => {
    const there = pageOf(book, page.id)
    if (!there) return
    removePage(book, there)
    changed(book, xvt("pg.deleted", { n }))
  }
  const film = filmOf(book, page) && `🎬 ${xvmClock(numberOr(page.video?.ms, 0) / 1000)}`
  const readings = [...readingLengths(book, page)].map(
    ([track, ms]) => `🎙 ${xvmTrackName(book, track)} ${xvmClock(ms / 1000)}`,
  )
  const parts = [xvt("pg.deleteask", { n }), film || `🖼 ${xvt("pg.picture")}`, ...readings]
  askRemove(parts.join("\n"), remove, xvt("pg.deleteask.back"))
}

export function xvmMoveSheet(book: Draft, id: string): void {
  const n = pageNumber(book, id)
  const place = (m: number) => {
    const made = chip(String(m), m === n, () => {
      xvCloseSheet()
      xvmMoveTo(book, pageNumber(book, id) - 1, m - 1)
      changed(book, xvt("pg.moved", { n, m }))
    })
    made.disabled = m === n
    return made
  }
  xvOpenSheet(xvt("pg.movetitle", { n }), body => {
    xvParagraph(body, xvt("pg.moveinfo"))
    body.append(box("xvmplaces", ...book.data.pages.map((_, i) => place(i + 1))))
  })
}
