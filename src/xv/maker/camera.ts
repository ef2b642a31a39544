import { $, onClick, show } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { back } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { audioCtx } from "../../shell/sound.ts"
import { onPress } from "../../shell/widgets.ts"
import { xvt } from "../texts.ts"
import { xvWake } from "../wake.ts"
import {
  cameraEnded,
  facingOf,
  isRefusal,
  openCamera,
  otherSide,
  vibrate,
  xvmLevelSet,
  xvmMicError,
} from "./capture.ts"
import { fileOf } from "./files.ts"
import { Fresh, type Place, type Safe } from "./fresh.ts"
import { type SafeTake, stopStream, XvMic } from "./mic.ts"
import { pageNumber, pageOf, xvmAddPage } from "./pages.ts"
import { xvmDrawScaled } from "./photo.ts"
import { queueChange, troubleText } from "./queue.ts"
import { xvmMarkNoSound } from "./readings.ts"
import { holdSafe, newPageId } from "./record.ts"
import { queueTake } from "./recordings.ts"
import { type CameraState, type Photo, takeParam, XVM, xvmUrl } from "./state.ts"
import { placeOf, xvmTrack } from "./tracks.ts"
import { takePhotoAgain, xvmPicPush } from "./undo.ts"
import {
  askCamera,
  canFocus,
  flash,
  showCamMsg,
  viewfinder,
  xvmCamMask,
  xvmCamNote,
  xvmCamTap,
  xvmShapeCrop,
} from "./viewfinder.ts"
import { setControls } from "./widgets.ts"

/* Every photo becomes a page. With Talk on, one long take is cut into their recordings at the presses. */

export async function xvmCamStart(): Promise<void> {
  const { replace } = takeParam()
  if (!XVM.rec) return back()
  const cam: CameraState = {
    book: XVM.rec,
    stream: null,
    facing: facingOf(S.xv.make_facing),
    replace,
    order: S.xv.make_order === "before" ? "before" : "after",
    talk: false,
    mic: null,
    pend: null,
    coming: [],
    busy: false,
    torch: false,
    torchOk: false,
    gone: false,
    shape: S.xv.make_shape === "square" ? "square" : "full",
    focusModes: [],
    focusNoted: false,
  }
  XVM.cam = cam
  await xvmOpenStream(cam)
  if (!cam.gone && !replace && S.xv.make_talk) await xvmCamTalk(cam, true)
}

export async function xvmOpenStream(cam: CameraState): Promise<void> {
  cam.torch = cam.torchOk = false
  showCamMsg("")
  const opening = openCamera(cam, viewfinder(), {
    video: { facingMode: { ideal: cam.facing }, width: { ideal: 1920 }, height: { ideal: 1080 } },
  })
  xvmCamUi()
  try {
    if (!(await opening)) return
    const [track] = cam.stream!.getVideoTracks()
    const offers = (track.getCapabilities?.() ?? {}) as { torch?: boolean; focusMode?: string[] }
    cam.torchOk = !!offers.torch
    cam.focusModes = offers.focusMode ?? []
    if (canFocus(cam)) xvmCamNote(xvt("cam.focus.hint"))
    const isInUse = () => !cam.gone && cam.stream?.getTracks().includes(track)
    track.onended = () => setTimeout(() => isInUse() && xvmOpenStream(cam), 300)
  } catch (error) {
    showCamMsg(xvt(isRefusal(error) ? "cam.denied" : "cam.none"))
  }
  xvmCamUi()
}

export function xvmCamUi(): void {
  const { cam } = XVM
  if (!cam) return
  const { book, replace, talk, order } = cam
  const n = book.data.pages.length + cam.coming.filter(id => !pageOf(book, id)).length
  const again = replace ? `  ·  ${xvt("cam.retake", { n: pageNumber(book, replace) })}` : ""
  const last = replace ? undefined : (cam.last ?? fileOf(book, book.data.pages.at(-1)?.img))
  if (last) $<HTMLImageElement>("xvmLastImg").src = xvmUrl(last)
  const shape = xvt(`cam.shape.${cam.shape}`)
  setControls({
    xvmCamCount: { text: xvt("cam.count", { n }) + again },
    xvmTalk: { text: `🎙 ${xvt("cam.talk")}`, lit: talk, shown: !replace },
    xvmTorch: { text: "💡", label: xvt("cam.light"), lit: cam.torch, shown: cam.torchOk },
    xvmFlip: { text: "⇄", label: xvt("cam.flip") },
    xvmShape: { text: shape, label: `${xvt("cam.shape")}: ${shape}` },
    xvmOrder: { shown: talk },
    xvmOrderBefore: { text: `🎙→📷 ${xvt("cam.order.before")}`, lit: order === "before" },
    xvmOrderAfter: { text: `📷→🎙 ${xvt("cam.order.after")}`, lit: order === "after" },
    xvmOrderHint: { text: xvt(`cam.hint.${order}`) },
    xvmLast: { label: xvt("cam.done"), shown: !!last },
    xvmShutter: {
      text: talk ? "🔇" : "",
      label: xvt(talk ? "cam.nosound" : "cam.photo"),
      enabled: !!cam.stream,
    },
    xvmShutterV: { text: "🎙", label: xvt("cam.withsound"), shown: talk, enabled: !!cam.stream },
    xvmDoneCam: { text: "✓", label: xvt("cam.done") },
  })
  show("xvmCamLevel", talk)
  xvmCamMask()
}

/** The talk before a photo belongs to a page that isn't there yet. */
const talkPlace = ({ book, order, pend }: CameraState): Place | null =>
  pend || order === "before" ? placeOf(book, pend ?? undefined, xvmTrack(book)) : null

/** Gives what is wrong, if anything. */
async function openMic(cam: CameraState): Promise<{ mic: XvMic; trouble: string }> {
  const mic = new XvMic(xvmLevelSet)
  mic.place = () => talkPlace(cam)
  mic.onDeath = () => cam.mic === mic && endTalk(cam, xvt("cam.micdied"))
  mic.onFull = () => cam.gone || showCamMsg(xvt("mk.nearlyfull"))
  const trouble = (await mic.open().catch(xvmMicError)) || ""
  if (trouble) mic.close()
  return { mic, trouble }
}

function endTalk(cam: CameraState, message = ""): void {
  xvmCamEndTake(cam)
  cam.mic?.close()
  change(cam, { mic: null, talk: false })
  void xvWake(false)
  xvmCamUi()
  if (message) showCamMsg(message)
}

export async function xvmCamTalk(cam: CameraState, on: boolean): Promise<void> {
  if (on) {
    audioCtx()
    // whoever starts to tell now isn't heard yet
    setControls({ xvmTalk: { text: "🎙 …" } })
    const { mic, trouble } = await openMic(cam)
    xvmCamUi()
    if (trouble && !cam.gone) showCamMsg(trouble)
    // of two quick presses, the first has its microphone by now
    if (trouble || cam.gone || cam.mic) return mic.close()
    change(cam, { mic, talk: true })
    mic.begin()
    // it may have opened in the background
    if (document.hidden) mic.pause()
    // a screen that dims in the middle of a long tale would end the take
    void xvWake(true)
    xvmCamUi()
  } else endTalk(cam)
  S.xv.make_talk = on
  saveSettings()
}

/** After a trip to the background, the talk goes on where it was. */
async function resumeTalk(cam: CameraState): Promise<void> {
  const before = cam.mic
  if (!before) return
  audioCtx()
  void xvWake(true)
  if (!before.ended) return before.resume()
  const { mic, trouble } = await openMic(cam)
  if (cam.gone || cam.mic !== before) return mic.close()
  if (trouble) return endTalk(cam, trouble)
  mic.resume(before)
  before.close()
  cam.mic = mic
  if (document.hidden) mic.pause()
}

function storeTalk(cam: CameraState, page: string, take: SafeTake, spare = false): void {
  queueTake(cam.book, page, xvmTrack(cam.book), take, { spare }).then(
    ({ voice }) => voice || spare || cam.gone || xvmCamNote(xvt("cam.novoice")),
    error => cam.gone || showCamMsg(troubleText(error)),
  )
}

/** The talk so far goes to the page that it is about. When its photo was never taken, it waits with the last page. */
export function xvmCamEndTake(cam: CameraState): void {
  const { book, coming, mic, order, pend } = cam
  // nobody has told of a page where there is none, and no photo was to follow
  const isTale = pend || order === "before" || coming.length || book.data.pages.length
  if (mic && isTale) storeTalk(cam, pend ?? "", mic.cut(), !pend)
  else mic?.discard()
  cam.pend = null
}

/** A photo is safe before its book is. Its place is made ready while the photo still becomes a file. */
function keepPhoto(drawn: Promise<Photo>, ar: number, place: Place): Promise<{ photo: Photo; safe: Safe }> {
  const safe = new Fresh({ kind: "photo", ar, ...place })
  const keep = (photo: Photo) => {
    safe.add(photo.blob)
    safe.tell({ ar: photo.ar })
    const { type } = photo.blob
    return { photo: { ...photo, blob: new File([photo.blob], safe.key, { type }) }, safe }
  }
  return drawn.then(keep, error => {
    safe.drop()
    throw error
  })
}

export async function xvmShutter(cam: CameraState, withSound: boolean): Promise<void> {
  const picture = viewfinder()
  if (!cam.stream || cam.busy || !picture.videoWidth) return
  const { book, mic, replace, order } = cam
  // a retake is over with its one photo
  cam.busy = !!replace
  const undo = XVM.picUndo
  const track = xvmTrack(book)
  // the page has its id from the press on, so the talk finds it whatever happens meanwhile
  const id = replace ?? newPageId(book)
  // what is said after a photo without sound waits with it, and what is said before the first one with that
  const spare = order === "after" && !cam.pend
  const about = spare ? (cam.coming.at(-1) ?? id) : order === "after" ? cam.pend : withSound ? id : null
  const piece = about ? mic?.cut({ page: about }) : undefined
  if (order === "after") cam.pend = mic && withSound ? id : null
  flash()
  vibrate(25)
  const { videoWidth: w, videoHeight: h } = picture
  const crop = xvmShapeCrop(cam)
  const drawn = keepPhoto(xvmDrawScaled(picture, w, h, crop), crop ? 1 : w / h, placeOf(book, id, track))
  const storing = queueChange(book, async () => {
    const { photo, safe } = await drawn
    const page = replace ? pageOf(book, id) : xvmAddPage(book, photo, id)
    if (page && replace) {
      xvmPicPush(undo, { retaken: id })
      takePhotoAgain(book, page, photo)
    }
    if (page && mic && !withSound) xvmMarkNoSound(book, page, track)
    holdSafe(book, safe)
  })
  if (about && piece) storeTalk(cam, about, piece, spare)
  if (!replace) cam.coming.push(id)
  xvmCamUi()
  storing.catch(error => cam.gone || showCamMsg(troubleText(error)))
  const taken = await drawn.catch(() => null)
  cam.busy = false
  if (taken) cam.last = taken.photo.blob
  else cam.coming = cam.coming.filter(one => one !== id)
  if (cam.gone) return
  xvmCamUi()
  if (taken && replace) back()
}

export function xvmCamOrder(cam: CameraState, order: CameraState["order"]): void {
  if (cam.order === order) return
  // talk without a photo goes on, and finds the next one
  if (cam.pend) xvmCamEndTake(cam)
  S.xv.make_order = cam.order = order
  saveSettings()
  xvmCamUi()
}

export function xvmCamShape(cam: CameraState): void {
  S.xv.make_shape = cam.shape = cam.shape === "full" ? "square" : "full"
  saveSettings()
  xvmCamUi()
}

export function xvmCamFlip(cam: CameraState): void {
  S.xv.make_facing = cam.facing = otherSide(cam.facing)
  saveSettings()
  void xvmOpenStream(cam)
}

export async function xvmCamTorch(cam: CameraState): Promise<void> {
  if (!cam.stream) return
  cam.torch = !cam.torch
  if (!(await askCamera(cam, { torch: cam.torch }))) cam.torch = false
  xvmCamUi()
}

export function xvmCamStop(): void {
  const { cam } = XVM
  if (!cam) return
  cam.gone = true
  XVM.cam = null
  xvmCamEndTake(cam)
  cam.mic?.close()
  void xvWake(false)
  stopStream(cam.stream)
  viewfinder().srcObject = null
}

function followVisibility(cam: CameraState): void {
  if (document.hidden) {
    cam.mic?.pause()
    return
  }
  if (cameraEnded(cam.stream)) void xvmOpenStream(cam)
  void resumeTalk(cam)
}

export function wireCamera(): void {
  const withCamera = (action: (cam: CameraState) => unknown) => () => XVM.cam && action(XVM.cam)
  const presses: Record<string, (cam: CameraState) => unknown> = {
    xvmOrderBefore: cam => xvmCamOrder(cam, "before"),
    xvmOrderAfter: cam => xvmCamOrder(cam, "after"),
    xvmFlip: xvmCamFlip,
    xvmTorch: xvmCamTorch,
    xvmShape: xvmCamShape,
    xvmTalk: cam => xvmCamTalk(cam, !cam.talk),
  }
  for (const [id, action] of Object.entries(presses)) onPress($(id), withCamera(action))
  onClick("xvmShutter", () => XVM.cam && xvmShutter(XVM.cam, false))
  onClick("xvmShutterV", () => XVM.cam && xvmShutter(XVM.cam, true))
  onClick("xvmCamStage", xvmCamTap)
  for (const change of ["loadedmetadata", "resize"]) viewfinder().addEventListener(change, xvmCamMask)
  new ResizeObserver(xvmCamMask).observe($("xvmCamStage"))
  document.addEventListener("visibilitychange", withCamera(followVisibility))
}
