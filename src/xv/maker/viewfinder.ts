import { $, show } from "../../kit/page.ts"
import { xvt } from "../texts.ts"
import { fitted, type Rect } from "./photo.ts"
import { type CameraState, XVM } from "./state.ts"

/* The camera's live picture and what lies over it: notes, the square frame, the focus ring, the flash. */

export const viewfinder = () => $<HTMLVideoElement>("xvmVideo")

let noteTimer: ReturnType<typeof setTimeout> | undefined

/** A message that stays. */
export function showCamMsg(text: string): void {
  clearTimeout(noteTimer)
  $("xvmCamMsg").textContent = text
}

export function xvmCamNote(text: string): void {
  showCamMsg(text)
  noteTimer = setTimeout(() => showCamMsg(""), 2600)
}

export function flash(): void {
  $("xvmFlash").animate({ opacity: [0.9, 0] }, 120)
}

export function xvmVideoRect(): Rect {
  const { videoWidth, videoHeight, clientWidth, clientHeight } = viewfinder()
  return fitted(videoWidth || clientWidth, videoHeight || clientHeight, clientWidth, clientHeight)
}

/** The part of the camera's picture that becomes the photo, unless it is all of it. */
export function xvmShapeCrop(cam: CameraState): Rect | null {
  const { videoWidth, videoHeight } = viewfinder()
  if (cam.shape !== "square" || !videoWidth) return null
  const side = Math.min(videoWidth, videoHeight)
  return { x: Math.round((videoWidth - side) / 2), y: Math.round((videoHeight - side) / 2), w: side, h: side }
}

export function xvmCamMask(): void {
  const square = !!XVM.cam && !!xvmShapeCrop(XVM.cam)
  show("xvmSqMask", square)
  if (!square) return
  const { w, h } = xvmVideoRect()
  const side = `${Math.min(w, h)}px`
  Object.assign($("xvmSqMask").style, { width: side, height: side })
}

/** Tells whether the camera did as it was asked. */
export async function askCamera(cam: CameraState, wish: object): Promise<boolean> {
  try {
    await cam.stream!.getVideoTracks()[0].applyConstraints({ advanced: [wish] })
    return true
  } catch {
    return false
  }
}

const focusMode = (cam: CameraState) =>
  ["single-shot", "continuous"].find(mode => cam.focusModes.includes(mode))

export const canFocus = (cam: CameraState): boolean => !!focusMode(cam)

export async function xvmFocusAt(cam: CameraState, x: number, y: number): Promise<boolean> {
  if (!canFocus(cam)) return false
  const point = { pointsOfInterest: [{ x, y }] }
  const focused =
    (await askCamera(cam, { ...point, focusMode: focusMode(cam) })) || (await askCamera(cam, point))
  if (focused) await askCamera(cam, { ...point, exposureMode: "continuous" })
  return focused
}

export async function xvmCamTap(event: MouseEvent): Promise<void> {
  const { cam } = XVM
  if (!cam?.stream || (event.target as Element).closest("button")) return
  const stage = viewfinder().getBoundingClientRect()
  const [left, top] = [event.clientX - stage.left, event.clientY - stage.top]
  const { x, y, w, h } = xvmVideoRect()
  const [nx, ny] = [(left - x) / w, (top - y) / h]
  if (nx < 0 || nx > 1 || ny < 0 || ny > 1) return
  const ring = $("xvmFocusRing")
  Object.assign(ring.style, { left: `${left}px`, top: `${top}px` })
  ring.animate({ opacity: [1, 1, 1, 0], scale: [1.5, 1, 1, 1] }, 900)
  const focused = await xvmFocusAt(cam, nx, ny)
  if (cam.gone) return
  if (focused) ring.animate({ opacity: [1, 1], color: ["var(--green)", "var(--green)"] }, 1200)
  else if (!cam.focusNoted) {
    cam.focusNoted = true
    xvmCamNote(xvt("cam.focus.no"))
  }
}
