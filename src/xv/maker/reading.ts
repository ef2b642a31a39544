import { $, onClick } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { covered } from "../../shell/layers.ts"
import { back } from "../../shell/screens.ts"
import { audioCtx, soundPassesFor } from "../../shell/sound.ts"
import { oneDecimal } from "../../shell/texts.ts"
import { onPress } from "../../shell/widgets.ts"
import { xvCloseSheet, xvOpenSheet } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { xvWake } from "../wake.ts"
import { xvmClock, xvmLevelSet, xvmMicError } from "./capture.ts"
import { fileOf } from "./files.ts"
import { XvMic } from "./mic.ts"
import { pageNumber, pageOf } from "./pages.ts"
import { tell, troubleText } from "./queue.ts"
import { xvmAudioRef, xvmHasAudio } from "./readings.ts"
import { queueTake, type Stored } from "./recordings.ts"
import { xvvReadPause, xvvReadPlay, xvvReadShow } from "./scenes.ts"
import { type Draft, type ReadingState, takeParam, XVM, xvmUrl } from "./state.ts"
import { xvmFillTrackChips } from "./track-sheets.ts"
import { placeOf, xvmTrack, xvmTrackName } from "./tracks.ts"
import { box, setControls } from "./widgets.ts"

/* The whole book is read in one take: "Page done" cuts it, and the microphone runs on for the next page. */

/** More than this was a pause worth telling of. */
const LONG_CUT_MS = 600

/** A slow finger's second press comes within this time. */
const TWICE_MS = 1500

/** A phone that was locked is waited for no longer. */
const HIDDEN_MS = 5000

/** Right after the device's question about the microphone, a page may still count as hidden. */
const pageShown = (): Promise<unknown> =>
  new Promise(done => {
    document.addEventListener("visibilitychange", done, { once: true })
    setTimeout(done, HIDDEN_MS)
  })

export function xvmReadEnter(): void {
  const { start } = takeParam()
  const book = XVM.rec
  const page = book && (pageOf(book, start) ?? book.data.pages[0])
  if (!page) {
    back()
    return
  }
  XVM.read = {
    book,
    page: page.id,
    mic: null,
    rec: false,
    timer: 0,
    msg: "",
    busy: false,
    vidKey: "",
    ranOn: false,
    since: 0,
  }
  xvmLevelSet(0)
  xvmReadRender()
}

const clockText = (R: ReadingState): string => (R.mic ? xvmClock(R.mic.seconds()) : "")

/** With several languages, whoever reads must see which one it is. */
const languageMark = (book: Draft): string =>
  book.data.tracks.length > 1 ? `${xvmTrackName(book, xvmTrack(book))}: ` : ""

export function xvmReadRender(): void {
  const R = XVM.read
  if (!R) return
  const { book, rec, busy } = R
  const page = pageOf(book, R.page)
  if (!page) {
    back()
    return
  }
  const track = xvmTrack(book)
  const has = xvmHasAudio(book, page, track)
  const [a, n] = [pageNumber(book, page.id), book.data.pages.length]
  const hint = languageMark(book) + xvt(`rd.hint.${rec ? "rec" : has ? "has" : "idle"}`)
  const photo = fileOf(book, page.img)
  if (photo) $<HTMLImageElement>("xvmReadImg").src = xvmUrl(photo)
  else $("xvmReadImg").removeAttribute("src")
  xvvReadShow(R, page)
  $("xvmReadStage").classList.toggle("xvmlive", rec)
  $("xvmReadHint").classList.toggle("xvmlive", rec && !R.msg)
  setControls({
    xvmReadPage: { text: xvt("rd.page", { a, n }) + (has ? "  🔊" : page.no_sound ? "  🔇" : "") },
    xvmTime: { text: clockText(R) },
    xvmReadLang: { text: `🌐 ${xvmTrackName(book, track)}`, enabled: !rec },
    xvmReadHint: { text: busy ? xvt("rd.opening") : R.msg || hint },
    xvmPrev: { label: xvt("rd.previous"), enabled: a > 1 },
    xvmRecBtn: { text: busy ? "…" : "", label: xvt(busy ? "rd.opening" : "mk.record"), shown: !rec },
    xvmDoneBtn: { text: xvt(a === n ? "rd.finish" : "rd.done"), shown: rec },
    xvmSkip: { text: "▶▶", label: xvt("rd.skip") },
    xvmListen: {
      text: xvt(XVM.play ? "rd.listenstop" : "rd.listen"),
      lit: !!XVM.play,
      enabled: !rec && (has || !!XVM.play),
    },
    xvmAgain: { text: xvt("rd.again"), enabled: rec },
    xvmStopBtn: { text: xvt("rd.stop"), enabled: rec },
  })
}

function say(R: ReadingState, text: string): void {
  R.msg = text
  if (XVM.read === R) xvmReadRender()
}

export async function xvmReadRecord(): Promise<void> {
  const R = XVM.read
  if (!R || R.rec || R.busy) return
  xvmPlayStop()
  audioCtx()
  R.busy = true
  xvmReadRender()
  const mic = new XvMic(xvmLevelSet)
  mic.place = () => placeOf(R.book, R.page, xvmTrack(R.book))
  mic.onDeath = () => lostMic(R)
  mic.onFull = () => R.rec && say(R, xvt("mk.nearlyfull"))
  const trouble = await mic.open().catch(xvmMicError)
  // in the background nobody would know that it records
  if (!trouble && document.hidden) await pageShown()
  R.busy = false
  if (trouble || XVM.read !== R || document.hidden) {
    mic.close()
    return say(R, trouble || "")
  }
  xvmPlayStop()
  change(R, { mic, rec: true, ranOn: false, since: performance.now() })
  mic.begin()
  void xvWake(true)
  R.timer = setInterval(() => setControls({ xvmTime: { text: clockText(R) } }), 250)
  say(R, "")
}

function outcomeKey({ voice, cut, aside }: Stored, broken: boolean): string {
  if (!voice) return "rd.silent"
  if (aside) return aside === "new" ? "rd.short" : "rd.again.saved"
  if (broken) return "rd.broken"
  return cut > LONG_CUT_MS ? "rd.saved.cut" : "rd.saved"
}

/** How a piece ended: with "Page done", or because the phone broke it off. */
type End = "done" | "broken"

/** Cuts the take at once, and stores the piece for the page on show. Gives the line that tells what became of it. */
async function storePiece(R: ReadingState, end?: End): Promise<Stored & { line: string }> {
  const { book, page, ranOn, mic } = R
  const [n, mark] = [pageNumber(book, page), languageMark(book)]
  const meant = end === "done" || !ranOn
  const stored = await queueTake(book, page, xvmTrack(book), mic!.cut({ meant }), { meant })
  const text = xvt(outcomeKey(stored, end === "broken"), { n, s: oneDecimal(stored.ms / 1000) })
  return { ...stored, line: mark + text }
}

/** The same, and tells it. Gives nothing after a failure. */
export async function xvmReadSave(R: ReadingState, end?: End) {
  try {
    const stored = await storePiece(R, end)
    say(R, stored.line)
    return stored
  } catch (error) {
    say(R, troubleText(error))
    return null
  }
}

/** Until the outcome is there, so that nobody reads the page again. */
const savingText = ({ book, page }: ReadingState): string => xvt("rd.saving", { n: pageNumber(book, page) })

const pageBeside = ({ book, page }: ReadingState, delta: number): string | undefined =>
  book.data.pages[pageNumber(book, page) - 1 + delta]?.id

/** The page has hardly been seen, and nobody has read of it: the press was meant for what stood there before. */
const isSecondPress = ({ since, mic }: ReadingState): boolean =>
  performance.now() - since < TWICE_MS && !mic!.hasVoice()

export async function xvmReadDone(): Promise<void> {
  const R = XVM.read
  if (!R?.rec || isSecondPress(R)) return
  const { book, page } = R
  const track = xvmTrack(book)
  const saving = xvmReadSave(R, "done")
  const next = pageBeside(R, 1)
  if (next) change(R, { page: next, ranOn: true, since: performance.now() })
  else xvmReadHalt(R)
  say(R, next ? "" : savingText(R))
  const stored = !next && (await saving)
  if (!stored || XVM.read !== R || R.rec || R.busy) return
  // whoever has turned to another page or language meanwhile stays
  if (R.page !== page || xvmTrack(book) !== track || covered()) return
  const all = book.data.pages.every(page => page.no_sound || xvmHasAudio(book, page, track))
  tell(book, all && stored.voice ? languageMark(book) + xvt("rd.allsaved") : stored.line)
  back()
}

/** What was read on the page that is left is stored; the microphone runs on. */
export function xvmReadMove(delta: number): void {
  const R = XVM.read
  if (!R) return
  const page = pageBeside(R, delta)
  xvmPlayStop()
  if (page) {
    if (R.rec) void xvmReadSave(R)
    change(R, { page, ranOn: true })
    say(R, "")
  } else if (delta > 0) back()
}

/** What was read waits beside the page: the button may have been a slip. */
export function xvmReadAgain(): void {
  const R = XVM.read
  if (!R?.rec) return
  const { book, page, mic } = R
  const explain = ({ voice }: Stored) => voice && R.rec && R.page === page && say(R, xvt("rd.again.kept"))
  queueTake(book, page, xvmTrack(book), mic!.cut(), { spare: true }).then(explain, () => {})
  // a scene's film starts over with the voice
  R.vidKey = ""
  say(R, "")
}

export function xvmReadStop(broken?: boolean): void {
  const R = XVM.read
  if (!R?.rec) return
  void xvmReadSave(R, broken ? "broken" : undefined)
  xvmReadHalt(R)
  say(R, savingText(R))
}

/** What came before is stored. */
function lostMic(R: ReadingState): void {
  if (XVM.read !== R || !R.rec) return
  const read = R.mic!.seconds() > 0
  const saving = storePiece(R)
  xvmReadHalt(R)
  say(R, xvt(read ? "mic.died" : "mic.none"))
  saving.then(xvmReadRender, error => say(R, troubleText(error)))
}

export function xvmReadHalt(R: ReadingState): void {
  clearInterval(R.timer)
  R.mic?.close()
  change(R, { timer: 0, mic: null, rec: false })
  void xvWake(false)
}

export function xvmReadStopAll(): void {
  xvmPlayStop()
  const R = XVM.read
  if (!R) return
  if (R.rec)
    storePiece(R).then(
      ({ voice, line }) => voice && tell(R.book, line),
      () => {},
    )
  xvmReadHalt(R)
  xvvReadPause()
  XVM.read = null
}

export function xvmPlayStop(): void {
  const { play } = XVM
  if (!play) return
  xvvReadPause()
  XVM.play = null
  play.src.stop()
  play.src.disconnect()
}

export async function xvmListen(): Promise<void> {
  const R = XVM.read
  if (!R || R.rec) return
  if (XVM.play) {
    xvmPlayStop()
    return say(R, "")
  }
  const { book, page: id } = R
  const track = xvmTrack(book)
  soundPassesFor("play-and-record")
  const ctx = audioCtx()
  const overtaken = () =>
    XVM.read !== R || R.rec || document.hidden || !!XVM.play || R.page !== id || XVM.track !== track
  // the piece that was just cut may still be on its way
  await XVM.q
  const page = pageOf(book, id)
  if (!page || overtaken()) return
  const n = pageNumber(book, id)
  const file = fileOf(book, xvmAudioRef(book, page, track)?.f)
  if (!file) return say(R, xvt("rd.noaudio", { n }))
  try {
    if (!ctx) throw new Error("no audio")
    const buffer = await ctx.decodeAudioData(await file.arrayBuffer())
    if (overtaken()) return
    const src = new AudioBufferSourceNode(ctx, { buffer })
    src.connect(ctx.destination)
    src.onended = () => {
      if (XVM.play?.src !== src) return
      xvmPlayStop()
      say(R, "")
    }
    src.start()
    XVM.play = { src }
    xvvReadPlay()
    say(R, xvt("rd.playing", { n }))
  } catch (error) {
    say(R, troubleText(error))
  }
}

function languageSheet(): void {
  const R = XVM.read
  if (!R || R.rec || R.busy) return
  xvOpenSheet(xvt("tr.switch"), body => {
    const chips = body.appendChild(box("chips"))
    xvmFillTrackChips(R.book, chips, () => {
      xvmPlayStop()
      xvCloseSheet()
      say(R, "")
    })
  })
}

export function wireReading(): void {
  onClick("xvmRecBtn", xvmReadRecord)
  onClick("xvmDoneBtn", xvmReadDone)
  onClick("xvmReadImg", xvmListen)
  onClick("xvmReadVid", xvmListen)
  onPress($("xvmListen"), xvmListen)
  onPress($("xvmReadLang"), languageSheet)
  onPress($("xvmAgain"), xvmReadAgain)
  onPress($("xvmStopBtn"), xvmReadStop)
  onPress($("xvmPrev"), () => xvmReadMove(-1))
  onPress($("xvmSkip"), () => xvmReadMove(1))
  document.addEventListener("visibilitychange", () => {
    if (!document.hidden) return
    // in the background the device may switch the microphone off
    xvmReadStop(true)
    if (XVM.play) void xvmListen()
  })
}
