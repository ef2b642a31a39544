/* A recorder watches a small canvas, onto which every picture of the world is copied. */
import { recordableType } from "../kit/film.ts"
import { $ } from "../kit/page.ts"
import { SLR } from "./draw/sprites.ts"
import type { SlView } from "./draw/view.ts"
import { SL } from "./state.ts"

export interface Film {
  rec: MediaRecorder
  rc: HTMLCanvasElement
  rctx: CanvasRenderingContext2D
  mime: string
  chunks: Blob[]
  ending: boolean
}

export const SLF = { rec: null as Film | null, starting: false }

const LONGER_SIDE = 720

const TYPES = [
  "video/mp4;codecs=avc1.42E01E",
  "video/mp4",
  "video/webm;codecs=vp9",
  "video/webm;codecs=vp8",
  "video/webm",
]

export const slFilmOk = (): boolean =>
  typeof MediaRecorder !== "undefined" && "captureStream" in HTMLCanvasElement.prototype

export const slFilmMime = (): string => recordableType(TYPES)

/** Tells whether the device could begin. */
export function startRecording({ world }: SlView): boolean {
  const mime = slFilmMime()
  if (!mime) return false
  const rc = document.createElement("canvas")
  const cell = LONGER_SIDE / Math.max(world.cols, world.rows)
  rc.width = world.cols * cell
  rc.height = world.rows * cell
  try {
    const rctx = rc.getContext("2d", { alpha: false })!
    const rec = new MediaRecorder(rc.captureStream(30), { mimeType: mime, videoBitsPerSecond: 2_500_000 })
    const chunks: Blob[] = []
    rec.ondataavailable = ({ data }) => chunks.push(data)
    rec.start(1000)
    SLF.rec = { rec, rc, rctx, mime, chunks, ending: false }
    return true
  } catch {
    return false
  }
}

/** The world is looked up anew for each picture, since the device may be turned meanwhile. */
export function slFilmFrame(): void {
  if (!SLF.rec || !SL.view) return
  const { rc, rctx } = SLF.rec
  const { ox, oy, cell, world } = SL.view
  const [sx, sy, sw, sh] = [ox, oy, world.cols * cell, world.rows * cell].map(length => length * SLR.dpr)
  try {
    rctx.drawImage($<HTMLCanvasElement>("slCanvas"), sx, sy, sw, sh, 0, 0, rc.width, rc.height)
  } catch {
    // one lost picture doesn't spoil the film
  }
}

/** Lets go of the film under way, and of its recorder. */
export function slFilmAbort(): void {
  if (!SLF.rec) return
  const { rec } = SLF.rec
  SLF.rec = null
  rec.ondataavailable = null
  rec.onstop = null
  try {
    if (rec.state !== "inactive") rec.stop()
    for (const track of rec.stream.getTracks()) track.stop()
  } catch {
    // nobody wants its pieces any more
  }
}
