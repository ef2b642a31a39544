import { $, onClick } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { Timers } from "../../kit/timers.ts"
import { isWebKit } from "../../shell/device.ts"
import { back } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { audioCtx } from "../../shell/sound.ts"
import { onPress } from "../../shell/widgets.ts"
import { xvt } from "../texts.ts"
import { xvWake } from "../wake.ts"
import {
  cameraEnded,
  emptyPlayer,
  facingOf,
  isRefusal,
  openCamera,
  otherSide,
  playFromStart,
  setLevel,
  vibrate,
  xvmClock,
  xvvMime,
} from "./capture.ts"
import { Fresh } from "./fresh.ts"
import { unlessLeaving } from "./leaving.ts"
import { stopStream, VOICE_CAPTURE, XVV_MAX_S } from "./mic.ts"
import { pageNumber } from "./pages.ts"
import { xvmDrawScaled } from "./photo.ts"
import { tell, troubleText, xvmEnqueue } from "./queue.ts"
import {
  askAboutLeftScene,
  askToKeep,
  hasFilm,
  keepLeftScene,
  noStill,
  type Scene,
  type Still,
  xvvStoreScene,
} from "./scenes.ts"
import { rms } from "./speech.ts"
import { type Draft, takeParam, XVM } from "./state.ts"
import { placeOf, xvmTrack } from "./tracks.ts"
import { setControls } from "./widgets.ts"

/* One scene at a time is filmed, watched, and then kept or done over. */

export const XVV_Q = {
  normal: { videoBitsPerSecond: 2_000_000, audioBitsPerSecond: 96_000, width: 1280, height: 720 },
  small: { videoBitsPerSecond: 900_000, audioBitsPerSecond: 64_000, width: 854, height: 480 },
}

/** The very first pictures of a film are dark. */
const POSTER_MS = 900

/** How much of a film is lost at most when the app is ended. */
const PIECE_MS = 1000

/** So much is soon filmed again. */
const SOON_FILMED_MS = 10_000

/** Looks at the microphone, four a second. */
const DEAF_LOOKS = 10

const COUNTDOWNS = [3, 5, 0]

interface Filming {
  book: Draft
  /** The id of the page that is filmed over. */
  replace?: string
  stream: MediaStream | null
  /** A recorder that isn't this one has been thrown away. */
  rec: MediaRecorder | null
  phase: "live" | "count" | "rec" | "review" | "saving"
  t0: number
  /** Set when the scene is stopped. */
  ms: number | null
  /** The countdown's, or the running scene's. */
  clocks: Timers
  left: number
  still: Promise<Still | null>
  /** The running scene's film, once its recorder has stopped. */
  film: Promise<File> | null
  /** The same, piece by piece. */
  safe: Fresh | null
  take: Scene | null
  gone: boolean
  facing: "environment" | "user"
  /** Scenes kept during this stay. */
  made: number
  stopMeter(): void
  /** Stands in for the hint. */
  note: string
}

export const XVV = { st: null as Filming | null }

const live = () => $<HTMLVideoElement>("xvvLive")
const review = () => $<HTMLVideoElement>("xvvReview")
const quality = () => (S.xv.vid_q === "small" ? "small" : "normal")
const elapsed = (st: Filming): number => st.ms ?? Math.round(performance.now() - st.t0)

export const xvvCountSetting = (): number => COUNTDOWNS.find(seconds => seconds === S.xv.vid_count) ?? 3

export function xvvEnter(): void {
  const { replace } = takeParam()
  if (!XVM.rec) {
    back()
    return
  }
  XVV.st = {
    book: XVM.rec,
    replace,
    stream: null,
    rec: null,
    phase: "live",
    t0: 0,
    ms: null,
    clocks: new Timers(),
    left: 0,
    still: Promise.resolve(null),
    film: null,
    safe: null,
    take: null,
    gone: false,
    facing: facingOf(S.xv.vid_facing),
    made: 0,
    stopMeter() {},
    note: "",
  }
  audioCtx()
  void xvvOpenStream(XVV.st)
}

/** Gives the step that stops it. */
function startMeter(stream: MediaStream): () => void {
  try {
    const ctx = audioCtx()!
    const source = ctx.createMediaStreamSource(new MediaStream(stream.getAudioTracks()))
    const analyser = new AnalyserNode(ctx, { fftSize: 1024 })
    const samples = new Float32Array(1024)
    source.connect(analyser)
    const clock = setInterval(() => {
      analyser.getFloatTimeDomainData(samples)
      setLevel("xvvLevel", 1.6 * Math.sqrt(rms(samples)))
    }, 100)
    return () => {
      clearInterval(clock)
      source.disconnect()
    }
  } catch {
    return () => {}
  }
}

export async function xvvOpenStream(st: Filming): Promise<void> {
  st.stopMeter()
  $("xvvMsg").textContent = ""
  const { width, height } = XVV_Q[quality()]
  const opening = openCamera(st, live(), {
    video: { facingMode: { ideal: st.facing }, width: { ideal: width }, height: { ideal: height } },
    audio: VOICE_CAPTURE,
  })
  xvvUi(st)
  try {
    if (!(await opening)) return
    st.stopMeter = startMeter(st.stream!)
    for (const track of st.stream!.getTracks())
      track.onended = () => setTimeout(() => st.phase === "live" && reviveCamera(st), 300)
  } catch (error) {
    $("xvvMsg").textContent = xvt(isRefusal(error) ? "vid.denied" : "vid.none")
  }
  xvvUi(st)
}

const soundEnded = (st: Filming): boolean =>
  !!st.stream?.getAudioTracks().some(track => track.readyState === "ended")

function reviveCamera(st: Filming): void {
  if (!st.gone && !document.hidden && (cameraEnded(st.stream) || soundEnded(st))) void xvvOpenStream(st)
}

/** Gives a look at the microphone, which tells once that a film has gone on without it for a while. */
function soundGuard(st: Filming): () => boolean {
  let [heard, deaf] = [false, 0]
  return () => {
    const isDeaf = soundEnded(st) || !!st.stream?.getAudioTracks().some(track => track.muted)
    heard ||= !isDeaf
    deaf = isDeaf ? deaf + 1 : 0
    return heard && deaf === DEAF_LOOKS
  }
}

/** Gives a look at the camera, which tells whether the phone has been turned since. */
function turnGuard(st: Filming): () => boolean {
  const [camera] = st.stream!.getVideoTracks()
  let [width, turned] = [0, false]
  const look = () => {
    // before its first picture a camera may tell another size, and once it is closed it tells none
    const now = (live().videoWidth && camera.getSettings().width) || width
    width ||= now
    turned ||= now !== width
    return turned
  }
  look()
  // the camera may be closed or turned back before anybody asks
  live().onresize = look
  return look
}

/** Ends the countdown, and lets go of the running scene or the one under review. */
function dropScene(st: Filming): void {
  const { rec } = st
  st.clocks.stop()
  change(st, { rec: null, film: null, safe: null, take: null, still: Promise.resolve(null) })
  if (rec && rec.state !== "inactive") rec.stop()
  URL.revokeObjectURL(review().src)
  emptyPlayer(review())
  void xvWake(false)
}

function backToLive(st: Filming, note = ""): void {
  dropScene(st)
  change(st, { phase: "live", note })
  xvvUi(st)
  reviveCamera(st)
}

export function xvvRecPress(st: Filming): void {
  if (st.phase === "live") xvvCountdown(st)
  else if (st.phase === "count") backToLive(st)
  else xvvFinish(st)
}

export function xvvCountdown(st: Filming): void {
  if (!st.stream) return
  // iPads let a film sound by itself only on a player that a tap has loaded
  review().load()
  change(st, { note: "", phase: "count", left: xvvCountSetting() })
  const show = () => (st.left > 0 ? xvvUi(st) : xvvBegin(st))
  st.clocks.every(1000, () => {
    if (--st.left > 0) vibrate(30)
    show()
  })
  show()
}

export function xvvBegin(st: Filming): void {
  st.clocks.stop()
  const mime = xvvMime()
  const { videoBitsPerSecond, audioBitsPerSecond } = XVV_Q[quality()]
  const pieces: Blob[] = []
  try {
    const rec = new MediaRecorder(st.stream!, {
      videoBitsPerSecond,
      audioBitsPerSecond,
      mimeType: mime,
      // a recorder hands over whole groups of pictures, and would else keep several seconds to itself
      videoKeyFrameIntervalDuration: PIECE_MS,
    } as MediaRecorderOptions)
    const type = mime || rec.mimeType || "video/webm"
    const place = placeOf(st.book, st.replace, xvmTrack(st.book))
    const safe = new Fresh({ kind: "film", type, ...place }, () => {
      if (st.rec === rec) st.note = xvt("mk.nearlyfull")
    })
    // Chromium keeps pictures of one size in this format, so its films end where the phone is turned
    const isTurned = type.includes("avc1") && !isWebKit() ? turnGuard(st) : null
    rec.ondataavailable = ({ data }) => {
      pieces.push(data)
      if (!data.size) return
      safe.add(data)
      if (st.rec === rec) safe.tell({ ms: elapsed(st) })
      if (!isTurned?.()) return
      // the first pictures come right behind the film's head
      if (!hasFilm(new Blob(pieces)) && rec.state === "recording") return rec.requestData()
      // the turn began a new group: the last one before it has come, and what follows can't be played
      rec.ondataavailable = null
      if (st.rec === rec) xvvFinish(st)
    }
    const stopped = new Promise(done => {
      rec.onstop = done
      // what has arrived by then is a film too
      rec.onerror = () => setTimeout(done, PIECE_MS)
    })
    st.film = unlessLeaving(stopped).then(() => new File(pieces, safe.key, { type }))
    st.film.then(() => xvvStopped(st, rec))
    // it looks this often whether a whole group is ready: the last one before a turn must not wait for the next
    rec.start(isTurned ? PIECE_MS / 100 : PIECE_MS / 2)
    change(st, { rec, safe, phase: "rec", t0: performance.now(), ms: null })
  } catch {
    backToLive(st, xvt("vid.norec"))
    return
  }
  void xvWake(true)
  st.clocks.later(POSTER_MS, () => xvvGrabPoster(st))
  const soundIsGone = soundGuard(st)
  st.clocks.every(250, () => {
    const deaf = soundIsGone()
    if (deaf) st.note = xvt("vid.micdied")
    if (deaf || elapsed(st) >= XVV_MAX_S * 1000) xvvFinish(st)
    else xvvUi(st)
  })
  xvvUi(st)
}

/** Takes the still, unless an earlier try has worked. */
export function xvvGrabPoster(st: Filming): void {
  const grab = async (): Promise<Still | null> => {
    const { videoWidth: w, videoHeight: h } = live()
    return w ? { poster: await xvmDrawScaled(live(), w, h), size: { w, h } } : null
  }
  const { safe } = st
  st.still = st.still.then(still => still ?? grab()).catch(() => null)
  void st.still.then(still => {
    if (!still) return
    safe?.addStill(still.poster.blob)
    safe?.tell({ size: still.size, ar: still.poster.ar })
  })
}

/** The phase stays until the recorder answers; a second press before that does nothing. */
export function xvvFinish(st: Filming): void {
  if (st.phase !== "rec" || st.ms !== null) return
  st.clocks.stop()
  st.ms = elapsed(st)
  st.safe?.tell({ ms: st.ms })
  xvvGrabPoster(st)
  if (st.rec?.state !== "inactive") st.rec?.stop()
}

/** The scene that was just finished; none when its film is empty. */
async function finishedScene({ film: coming, still: grabbing, ms, safe }: Filming): Promise<Scene | null> {
  const [film, still] = await Promise.all([coming, grabbing])
  if (film && hasFilm(film)) return { film, ms: ms ?? 0, safe: safe!, ...(still ?? noStill()) }
  safe?.drop()
  return null
}

export async function xvvStopped(st: Filming, rec: MediaRecorder): Promise<void> {
  if (st.rec !== rec) return
  // a recorder also stops by itself, when its camera is taken away
  xvvFinish(st)
  void xvWake(false)
  const take = await finishedScene(st)
  if (st.rec !== rec) return
  if (!take) return backToLive(st, xvt("vid.norec"))
  change(st, { take, phase: "review" })
  review().src = URL.createObjectURL(take.film)
  if (!document.hidden) playFromStart(review())
  xvvUi(st)
}

function throwAway(st: Filming): void {
  st.safe?.drop()
  backToLive(st, xvt("vid.redone"))
}

/** A long scene is looked at first, and then asked about: the button lies beside those that stop and show it. */
export function xvvRedo(st: Filming): void {
  const { phase } = st
  const isLong = elapsed(st) > SOON_FILMED_MS
  if (phase === "rec" && isLong) xvvFinish(st)
  else if (phase === "review" && isLong)
    askToKeep(xvt("vid.left.new"), keep => {
      if (keep) void xvvKeep(st)
      else if (keep === false) throwAway(st)
    })
  else if (phase === "rec" || phase === "review") throwAway(st)
}

export async function xvvKeep(st: Filming): Promise<void> {
  const { book, take, replace } = st
  if (st.phase !== "review" || !take) return
  const track = xvmTrack(book)
  change(st, { phase: "saving", note: "" })
  xvvUi(st)
  review().pause()
  try {
    const id = await xvmEnqueue(() => xvvStoreScene(book, track, take, { replace }))
    if (st.gone) return
    const kept = xvt("vid.saved", { n: pageNumber(book, id) })
    st.made++
    if (!replace) return backToLive(st, kept)
    tell(book, kept)
    back()
  } catch (error) {
    if (st.gone) return keepLeftScene(book, track, Promise.resolve(take), { replace })
    change(st, { phase: "review", note: troubleText(error) })
    xvvUi(st)
  }
}

export function xvvUi(st: Filming): void {
  if (st.gone) return
  const { book, phase, replace, note } = st
  const [idle, filming, counting] = [phase === "live", phase === "rec", phase === "count"]
  const watching = phase === "review" || phase === "saving"
  const ready = replace ? "redo" : st.made ? "next" : "idle"
  const hint = idle ? ready : phase === "review" && replace ? "review.redo" : phase
  const n = pageNumber(book, replace)
  const seconds = xvvCountSetting()
  $("xvvStage").classList.toggle("xvmlive", filming)
  $("xvvHint").classList.toggle("xvmlive", filming && !note)
  $("xvvRec").classList.toggle("xvmsquare", filming)
  setControls({
    xvvCount: {
      text: replace ? xvt("vid.redoing", { n }) : xvt("vid.count", { s: st.made, n: book.data.pages.length }),
    },
    xvvLive: { shown: !watching },
    xvvReview: { shown: watching },
    xvvBig: { text: String(st.left), shown: counting },
    xvvRec: {
      text: filming ? "■" : counting ? "✕" : "",
      label: xvt(filming ? "vid.stop" : counting ? "vid.cancel" : "vid.record"),
      shown: !watching,
      enabled: !idle || !!st.stream,
    },
    xvvKeep: {
      text: xvt(replace ? "vid.keepredo" : "vid.keep"),
      shown: watching,
      enabled: phase === "review",
    },
    xvvRedo: { text: `↺ ${xvt("vid.redo")}`, shown: filming || phase === "review" },
    xvvPlay: { text: `▶ ${xvt("vid.again")}`, shown: phase === "review" },
    xvvOptions: { shown: !watching },
    xvvFlip: { text: "⇄", label: xvt("cam.flip"), enabled: idle },
    xvvCountBtn: {
      text: `⏱ ${xvt(seconds ? "vid.seconds" : "vid.countoff", { n: seconds })}`,
      enabled: idle,
    },
    xvvQ: { text: xvt(`vid.q.${quality()}`), enabled: idle },
    xvvTime: { text: filming ? xvmClock(elapsed(st) / 1000) : "" },
    xvvHint: { text: note || xvt(`vid.hint.${hint}`, { n }) },
    xvvDone: { text: "✓", label: xvt("cam.done") },
  })
}

/** A scene that runs or awaits its Keep is asked about; a keep that is under way ends in the queue. */
export function xvvStop(): void {
  const { st } = XVV
  if (!st) return
  st.gone = true
  XVV.st = null
  if (st.phase === "review" || (st.phase === "rec" && elapsed(st) > POSTER_MS)) {
    xvvFinish(st)
    askAboutLeftScene(st.book, finishedScene(st), st.replace)
  } else if (st.phase === "rec") st.safe?.drop()
  dropScene(st)
  st.stopMeter()
  stopStream(st.stream)
  emptyPlayer(live())
}

function followVisibility(st: Filming): void {
  if (!document.hidden) reviveCamera(st)
  else if (st.phase === "count") backToLive(st)
  else xvvFinish(st)
}

export function xvvWire(): void {
  const whileFilming = (action: (st: Filming) => unknown) => () => XVV.st && action(XVV.st)
  const presses: Record<string, (st: Filming) => unknown> = {
    xvvRedo,
    xvvKeep,
    xvvPlay: () => playFromStart(review()),
    xvvFlip(st) {
      S.xv.vid_facing = st.facing = otherSide(st.facing)
      saveSettings()
      void xvvOpenStream(st)
    },
    xvvCountBtn(st) {
      S.xv.vid_count = COUNTDOWNS[(COUNTDOWNS.indexOf(xvvCountSetting()) + 1) % COUNTDOWNS.length]
      saveSettings()
      xvvUi(st)
    },
    xvvQ(st) {
      S.xv.vid_q = quality() === "small" ? "normal" : "small"
      saveSettings()
      void xvvOpenStream(st)
    },
  }
  for (const [id, action] of Object.entries(presses)) onPress($(id), whileFilming(action))
  onClick("xvvRec", whileFilming(xvvRecPress))
  document.addEventListener("visibilitychange", whileFilming(followVisibility))
}
