import { audioCtx } from "../../shell/sound.ts"
import { numberOr, type Page } from "../model/description.ts"
import { xvt } from "../texts.ts"
import { emptyPlayer, xvvExt, xvvMime } from "./capture.ts"
import { fileOf } from "./files.ts"
import { stopStream } from "./mic.ts"
import { decodePicture, fitted } from "./photo.ts"
import { xvmAudioRef } from "./readings.ts"
import type { Draft } from "./state.ts"

/* The book as a film: a recorder watches it being shown and read, so it takes as long as the book. */

export const XVM_VIDEO = { lead: 500, tail: 600, silent: 3000, fade: 300, fps: 30 }

const CANCEL_STEP_MS = 80
const CHECK_MS = 15_000

export function xvmVideoFormat(): { mime: string; ext: string } | null {
  const mime = "captureStream" in HTMLCanvasElement.prototype ? xvvMime() : ""
  return mime ? { mime, ext: xvvExt(mime) } : null
}

/** The middle one of the pages' shapes, by width / height, decides. */
export function frameSize(pages: Page[]): [width: number, height: number] {
  const ratios = pages.map(page => numberOr(page.ar, 1)).sort((a, b) => a - b)
  const middle = ratios[Math.floor(ratios.length / 2)]
  return middle > 1.25 ? [1280, 720] : middle >= 0.85 ? [800, 800] : [720, 1280]
}

/** A canvas on which each picture fades in over the one before. */
function slides([width, height]: [number, number]) {
  const canvas = Object.assign(document.createElement("canvas"), { width, height })
  const pen = canvas.getContext("2d")!
  let pictures: [before?: ImageBitmap, current?: ImageBitmap] = []
  let since = 0
  const paint = (picture: ImageBitmap | undefined, opacity: number) => {
    if (!picture) return
    const { x, y, w, h } = fitted(picture.width, picture.height, width, height)
    pen.globalAlpha = opacity
    pen.drawImage(picture, x, y, w, h)
    pen.globalAlpha = 1
  }
  const frame = () => {
    const k = Math.min(1, (performance.now() - since) / XVM_VIDEO.fade)
    pen.fillRect(0, 0, width, height)
    if (k < 1) paint(pictures[0], 1)
    paint(pictures[1], k)
  }
  const clock = setInterval(frame, Math.round(1000 / XVM_VIDEO.fps))
  return {
    stream: canvas.captureStream(XVM_VIDEO.fps),
    show(picture?: ImageBitmap) {
      pictures[0]?.close()
      pictures = [pictures[1], picture]
      since = performance.now()
    },
    close() {
      clearInterval(clock)
      for (const picture of pictures) picture?.close()
    },
  }
}

/** An encoder that can't keep up may give the sound alone, and tells nothing of it. */
async function hasPicture(film: Blob): Promise<boolean> {
  const settings = { muted: true, preload: "auto", playsInline: true }
  const player = Object.assign(document.createElement("video"), settings)
  const address = URL.createObjectURL(film)
  await new Promise(done => {
    player.onloadeddata = player.onerror = done
    setTimeout(done, CHECK_MS)
    player.src = address
    // an iPhone loads the pictures of no film that stands still
    player.play().catch(() => {})
  })
  const found = player.videoWidth > 0 && !player.error
  emptyPlayer(player)
  URL.revokeObjectURL(address)
  return found
}

/** Fails with "cancelled" as soon as `cancelled` says so. */
export async function xvmRenderVideo(
  book: Draft,
  track: string,
  progress: (i: number, n: number) => void,
  cancelled: () => boolean,
): Promise<{ blob: Blob; ext: string }> {
  const format = xvmVideoFormat()
  const ctx = audioCtx()
  if (!format || !ctx) throw new Error(xvt("vid.nosupport"))
  const pages = book.data.pages.map(page => ({
    photo: fileOf(book, page.img),
    recording: fileOf(book, xvmAudioRef(book, page, track)?.f),
  }))
  const size = frameSize(book.data.pages)
  await ctx.resume()
  const screen = slides(size)
  const sound = ctx.createMediaStreamDestination()
  // with nothing playing into it, the sound track would pause and the film get out of step
  const hum = new ConstantSourceNode(ctx, { offset: 0 })
  hum.connect(sound)
  hum.start()
  const stream = new MediaStream([...screen.stream.getVideoTracks(), ...sound.stream.getAudioTracks()])
  let recorder: MediaRecorder | undefined

  async function wait(ms: number): Promise<void> {
    for (const end = performance.now() + ms; ; ) {
      if (cancelled()) throw new Error("cancelled")
      // a recorder that has given up would leave half a film, and in the background nothing is drawn
      if (recorder?.state === "inactive" || document.hidden) throw new Error(xvt("vid.norec"))
      const left = end - performance.now()
      if (left <= 0) return
      await new Promise(done => setTimeout(done, Math.min(CANCEL_STEP_MS, Math.ceil(left))))
    }
  }

  try {
    const pieces: Blob[] = []
    const settings = { mimeType: format.mime, videoBitsPerSecond: 1_500_000, audioBitsPerSecond: 96_000 }
    recorder = new MediaRecorder(stream, settings)
    recorder.ondataavailable = ({ data }) => pieces.push(data)
    const stopped = new Promise(done => recorder?.addEventListener("stop", done))
    recorder.start(1000)
    for (const [i, { photo, recording }] of pages.entries()) {
      await wait(0)
      progress(i, pages.length)
      // a book from elsewhere may have pages without one
      screen.show(photo && (await decodePicture(photo)))
      await wait(XVM_VIDEO.lead)
      const buffer = await recording
        ?.arrayBuffer()
        .then(bytes => ctx.decodeAudioData(bytes))
        .catch(() => undefined)
      if (buffer) {
        const voice = new AudioBufferSourceNode(ctx, { buffer })
        voice.connect(sound)
        voice.start()
      }
      await wait(buffer ? buffer.duration * 1000 + XVM_VIDEO.tail : XVM_VIDEO.silent - XVM_VIDEO.lead)
    }
    recorder.stop()
    await stopped
    const blob = new Blob(pieces, { type: format.mime.split(";")[0] })
    if (!(await hasPicture(blob))) throw new Error(xvt("vid.norec"))
    return { blob, ext: format.ext }
  } finally {
    screen.close()
    if (recorder?.state === "recording") recorder.stop()
    stopStream(stream)
    hum.stop()
    sound.disconnect()
  }
}
