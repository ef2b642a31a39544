import { recordableType } from "../../kit/film.ts"
import { $ } from "../../kit/page.ts"
import { xvt } from "../texts.ts"
import { stopStream } from "./mic.ts"
import { xvmPad } from "./record.ts"

/* What the screens with a camera or a microphone share. */

const errorName = (error: unknown): string => (error as Error | null)?.name ?? ""

export const isRefusal = (error: unknown): boolean => errorName(error) === "NotAllowedError"

export const xvmMicError = (error: unknown): string =>
  xvt(isRefusal(error) || errorName(error) === "SecurityError" ? "mic.denied" : "mic.none")

export const xvmClock = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${xvmPad(Math.floor(seconds % 60))}`

export function setLevel(id: string, part: number): void {
  $(id).style.width = `${Math.min(1, part) * 100}%`
}

export function xvmLevelSet(rms: number): void {
  for (const id of ["xvmLevel", "xvmCamLevel"]) setLevel(id, Math.sqrt(rms) * 2.4)
}

export function vibrate(ms: number): void {
  try {
    navigator.vibrate?.(ms)
  } catch {
    // it is only a nicety
  }
}

export const facingOf = (setting: unknown) => (setting === "user" ? "user" : "environment")

export const otherSide = (facing: string) => (facing === "user" ? "environment" : "user")

export const cameraEnded = (stream: MediaStream | null): boolean =>
  !stream || stream.getVideoTracks().every(track => track.readyState === "ended")

/** Lets go of the film that a player shows. */
export function emptyPlayer(player: HTMLVideoElement): void {
  player.pause()
  player.srcObject = null
  player.removeAttribute("src")
  player.load()
}

export function playFromStart(player: HTMLVideoElement): void {
  player.currentTime = 0
  player.play().catch(() => {})
}

interface Viewer {
  stream: MediaStream | null
  gone: boolean
}

const newest = new WeakMap<Viewer, object>()

/**
 * Shows a camera in the player. Tells whether this is still the wanted one when it arrives; one that comes
 * after the screen was left, or after a later request, is closed at once.
 */
export async function openCamera(viewer: Viewer, player: HTMLVideoElement, wishes: MediaStreamConstraints) {
  stopStream(viewer.stream)
  viewer.stream = null
  newest.set(viewer, wishes)
  const wanted = () => !viewer.gone && newest.get(viewer) === wishes
  try {
    const stream = await navigator.mediaDevices.getUserMedia(wishes)
    if (wanted()) player.srcObject = viewer.stream = stream
    else stopStream(stream)
  } catch (error) {
    if (wanted()) throw error
  }
  if (wanted()) player.play().catch(() => {})
  return wanted()
}

const FILM_TYPES = [
  "video/mp4;codecs=avc1.42E01E,mp4a.40.2",
  "video/mp4",
  "video/webm;codecs=vp9,opus",
  "video/webm;codecs=vp8,opus",
  "video/webm",
]

/** The best film format that this device records; empty when it knows none of them. */
export const xvvMime = (): string => recordableType(FILM_TYPES)

export const xvvExt = (type: string): string => (type.includes("mp4") ? "mp4" : "webm")
