import { element, html } from "../../kit/markup.ts"
import { clamp } from "../../kit/numbers.ts"
import { $ } from "../../kit/page.ts"
import { change, own } from "../../kit/records.ts"
import { laterOn, onResize } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { audioCtx, soundPassesFor } from "../../shell/sound.ts"
import { onPress } from "../../shell/widgets.ts"
import { type XvBook, xvUnitIndex } from "../model/book.ts"
import { lookUp, xvPaths } from "../model/description.ts"
import { xvLevelIds } from "../model/levels.ts"
import { xvCloseSheet } from "../sheet.ts"
import { XV_SPEED_STEPS, XvEngine } from "../sound/engine.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"
import { xvWake } from "../wake.ts"
import { type ConductorUi, XvConductor } from "./conductor.ts"
import { xvBtn, xvSpeedLabel, xvStatus, xvUpdateControls } from "./controls.ts"
import { xvVideoTick } from "./films.ts"
import { xvRender, xvShowLit, xvShowMega, xvStageTap } from "./stage.ts"

/* The screen on which a book is read. What is read when is the conductor's matter. */

/** Photographed pages may have been read in another language alone than the book was begun in. */
export function xvTrackFor(book: XvBook): string {
  const chosen = own(S.xv.tracks, book.id)
  if (chosen !== undefined && book.trackIds().includes(chosen)) return chosen
  const first = book.defaultTrack()
  // readings alone: a film is heard in every language
  const isRead = (track: string) => xvPaths(lookUp(book.media.audio, track)).length > 0
  return book.hasText(first) ? first : ([first, ...book.trackIds()].find(isRead) ?? first)
}

export const bookmarkOf = (book: XvBook): number => own(S.xv.bookmarks, book.id) ?? 0

const xvFirstPage = (): number => XV.cond?.currentPages()[0] ?? 0

/** The bookmark is a page, not a unit, so that it outlasts a change of the page view. */
function writeBookmark(): void {
  if (!XV.book) return
  S.xv.bookmarks[XV.book.id] = xvFirstPage()
  saveSettings()
}

export function xvEffectiveMode(): "spread" | "single" {
  if (S.xv.page_view !== "auto") return S.xv.page_view
  const { clientWidth, clientHeight } = $("xvStage")
  const width = clientWidth > 50 ? clientWidth : innerWidth
  const height = clientHeight > 50 ? clientHeight : innerHeight
  return width / height >= 1.1 ? "spread" : "single"
}

export function applyVolumes(): void {
  for (const channel of ["speech", "music", "fx"] as const)
    XV.engine?.setVolume(channel, S.xv[`vol_${channel}`])
}

export function xvRedraw(): void {
  xvUpdateControls()
  xvRender()
}

export function xvAfterMove(): void {
  writeBookmark()
  xvRedraw()
}

const SCREEN_FOLLOWS: ConductorUi = {
  word_lit: xvShowLit,
  mega_changed: xvShowMega,
  unit_changed: xvAfterMove,
  state_changed(state) {
    xvUpdateControls()
    void xvWake(state === "playing")
  },
  message: key => xvStatus(xvt(`msg.${key}`), key.startsWith("no_audio") ? 9000 : 3500),
}

export const xvNewConductor = (): XvConductor =>
  new XvConductor(XV.engine!, XV.book!, XV.units, XV.level, XV.track, S.xv, SCREEN_FOLLOWS)

function conductFrom(book: XvBook, page: number): void {
  XV.mode = xvEffectiveMode()
  XV.units = book.units(XV.mode)
  XV.cond = xvNewConductor()
  XV.cond.goto(xvUnitIndex(XV.units, Math.min(page, book.pages.length - 1)))
}

/** After a change of level, track or page view: the reading stops, and the same page stays on show. */
export function xvRebuild(): void {
  if (!XV.book) return
  const page = xvFirstPage()
  XV.cond?.shutdown()
  conductFrom(XV.book, page)
  xvRedraw()
}

function setFullScreen(on: boolean): void {
  XV.fs = on
  $("xvgame").classList.toggle("xvfull", on)
  $("xvgame").toggleAttribute("data-full", on)
}

function tick(): void {
  try {
    XV.cond?.tick()
    if (XV.cond) xvVideoTick($("xvStage").getElementsByTagName("video"), XV.cond)
  } catch {
    // a story never stops for a fault
  }
}

/** The caller shows "xvgame" first, and calls inside the user's tap: only a tap wakes the sound. */
export function xvOpenBook(book: XvBook, restart = false, track = xvTrackFor(book)): void {
  xvStop()
  soundPassesFor("playback")
  audioCtx()
  XV.active = true
  XV.book = book
  XV.track = track
  XV.level = book.startLevel(S.xv.level, XV.track)
  XV.engine ??= new XvEngine()
  XV.engine.setSpeed(100)
  applyVolumes()
  // the controls first: what they leave of the screen decides between one page and two
  xvBuildControls()
  conductFrom(book, restart ? 0 : bookmarkOf(book))
  S.xv.last_book = book.id
  saveSettings()
  xvUpdateControls()
  laterOn("xvgame", 40, xvRender)
  XV.timer = setInterval(tick, 30)
}

/** Closes the book, if one is open, and the sheet. */
export function xvStop(): void {
  clearInterval(XV.timer)
  if (XV.cond) {
    // a book that was just read to its end begins anew next time
    if (XV.cond.returnAt) XV.cond.goto(0)
    writeBookmark()
    XV.cond.shutdown()
  }
  change(XV, { timer: 0, cond: null, book: null, active: false, layout: [] })
  $("xvStage").replaceChildren()
  void xvWake(false)
  setFullScreen(false)
  xvCloseSheet()
}

export function xvGoto(unit: number): void {
  if (!XV.cond || !XV.units.length || clamp(unit, 0, XV.units.length - 1) === XV.cond.unit) return
  XV.cond.goto(unit, true)
  xvAfterMove()
}

export function xvRestart(): void {
  const moves = !!XV.cond?.unit
  XV.cond?.goto(0)
  if (moves) xvAfterMove()
}

export function xvSetLevel(level: string): void {
  if (level === XV.level) return
  S.xv.level = XV.level = level
  saveSettings()
  xvRebuild()
}

export function xvSetTrack(track: string): void {
  if (!XV.book || track === XV.track) return
  S.xv.tracks[XV.book.id] = XV.track = track
  saveSettings()
  xvRebuild()
}

export function xvTogglePageView(): void {
  S.xv.page_view = XV.mode === "spread" ? "single" : "spread"
  saveSettings()
  xvRebuild()
}

export function xvChangeText(d: number): void {
  S.xv.text_size = clamp(S.xv.text_size + d, 0, 4)
  saveSettings()
  xvRedraw()
}

export function xvToggleFs(): void {
  setFullScreen(!XV.fs)
  xvStatus(XV.fs ? xvt("msg.fs_hint") : "", 2600)
  laterOn("xvgame", 60, xvRender)
}

/** A step slower or faster; 0 is the normal speed. */
export function xvStepSpeed(d: number): void {
  const distances = XV_SPEED_STEPS.map(step => Math.abs(step - (XV.engine?.speed ?? 100)))
  const nearest = distances.indexOf(Math.min(...distances))
  XV.cond?.setSpeed(d ? XV_SPEED_STEPS[clamp(nearest + d, 0, XV_SPEED_STEPS.length - 1)] : 100)
  xvUpdateControls()
  xvStatus(xvt("msg.speed", { speed: xvSpeedLabel() }), 1800)
}

function toggleAuto(): void {
  S.xv.auto_turn = !S.xv.auto_turn
  saveSettings()
  xvUpdateControls()
}

function xvBuildControls(): void {
  const group = (kind: string, ...buttons: HTMLElement[]) => {
    const box = element(html`<div class="${kind}"></div>`)
    box.append(...buttons)
    return box
  }
  const turn = (by: number) => () => xvGoto((XV.cond?.unit ?? 0) + by)
  $("xvCtl").replaceChildren(
    element(html`<p id="xvStatus" aria-live="polite"></p>`),
    group(
      "xvmain",
      xvBtn("xvFirst", "first", xvRestart),
      xvBtn("xvPrev", "prev", turn(-1)),
      xvBtn("xvPlay", "play", () => XV.cond?.toggle()),
      xvBtn("xvNext", "next", turn(1)),
      xvBtn("xvReplay", "replay", () => XV.cond?.replay()),
    ),
    group(
      "xvmore",
      xvBtn("xvAuto", "auto", toggleAuto),
      xvBtn("xvView", "two", xvTogglePageView),
      xvBtn("xvSmaller", "A−", () => xvChangeText(-1)),
      xvBtn("xvBigger", "A+", () => xvChangeText(1)),
      group(
        "xvspeed",
        xvBtn("xvSlow", "«", () => xvStepSpeed(-1)),
        xvBtn("xvSpeed", "1×", () => xvStepSpeed(0)),
        xvBtn("xvFast", "»", () => xvStepSpeed(1)),
      ),
      xvBtn("xvFs", "fs", xvToggleFs),
    ),
  )
}

export function wireReader(): void {
  onPress($("xvLevelBtn"), () => {
    const levels = xvLevelIds()
    xvSetLevel(levels[(levels.indexOf(XV.level) + 1) % levels.length])
  })
  onPress($("xvFsExit"), () => XV.fs && xvToggleFs())
  $("xvStage").addEventListener("pointerdown", xvStageTap)
  onResize("xvgame", () => (xvEffectiveMode() === XV.mode ? xvRedraw() : xvRebuild()))
  // letters of another alphabet come late, and wrap otherwise than those they were measured with
  void Promise.allSettled(Array.from(document.fonts, face => face.load())).then(xvRender)
  document.addEventListener("visibilitychange", () => {
    if (document.hidden) XV.cond?.pause()
  })
}
