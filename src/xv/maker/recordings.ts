import { S } from "../../shell/settings.ts"
import { type MediaRef, type Page, soundAt } from "../model/description.ts"
import { addFile, pathPart, put, releaseFiles } from "./files.ts"
import { unlessLeaving } from "./leaving.ts"
import { xvmEnqueue } from "./queue.ts"
import { xvmSave } from "./record.ts"
import type { Draft } from "./state.ts"
import { hasTrack, xvmAudioOf } from "./tracks.ts"
import { type Prepared, type Take, XVR, xvrPrepare, xvrWavBytes } from "./voice.ts"

export const xvmAudioKey = (page: Page): string => page.id.toLowerCase()

export const xvmAudioRef = (book: Draft, page: Page, track: string): MediaRef | null =>
  soundAt(book.data.media.audio, track, xvmAudioKey(page))

export const xvmHasAudio = (book: Draft, page: Page, track: string): boolean =>
  !!xvmAudioRef(book, page, track)

export function xvmClearAudio(book: Draft, page: Page, track: string): void {
  const old = xvmAudioRef(book, page, track)
  if (!old) return
  delete xvmAudioOf(book, track)[xvmAudioKey(page)]
  releaseFiles(book, old.f)
}

export function clearAllAudio(book: Draft, page: Page): void {
  for (const { id } of book.data.tracks) xvmClearAudio(book, page, id)
}

export function xvmMarkNoSound(book: Draft, page: Page, track: string): void {
  xvmClearAudio(book, page, track)
  page.no_sound = true
}

export function xvmSetAudio(book: Draft, page: Page, track: string, { pcm, ms, span }: Prepared): void {
  xvmClearAudio(book, page, track)
  const wav = new Blob([xvrWavBytes(pcm, XVR.RATE)], { type: "audio/wav" })
  const f = addFile(book, `a/${pathPart(track)}/${pathPart(page.id)}.wav`, wav)
  put(xvmAudioOf(book, track), xvmAudioKey(page), span ? { f, ms, span } : { f, ms })
  delete page.no_sound
  // page recordings are heard at this level only
  book.data.default_level ||= "child"
}

export type Stored = Pick<Prepared, "voice" | "ms" | "cut">

const NOTHING: Stored = { voice: false, ms: 0, cut: 0 }

/** A task of the queue. Without a voice in the take, the page keeps the recording it has. */
export async function xvmStoreSegment(book: Draft, id: string, track: string, take: Take): Promise<Stored> {
  const page = book.data.pages.find(one => one.id === id)
  if (!page || !hasTrack(book, track)) return NOTHING
  // a scene's sound stays as long as its film
  const sound = xvrPrepare(take.raw, take.rate, !page.video && S.xv.make_trim)
  if (!sound.voice) return NOTHING
  xvmSetAudio(book, page, track, sound)
  if (page.video) delete page.video.own_sound
  await xvmSave(book)
  return { voice: true, ms: sound.ms, cut: sound.cut }
}

/** Time for the next page to be painted before the arithmetic begins. */
const PAINT_MS = 50

export const queueTake = (book: Draft, id: string, track: string, take: Take): Promise<Stored> =>
  xvmEnqueue(async () => {
    // in the background a timer may never come
    if (!document.hidden) await unlessLeaving(new Promise(done => setTimeout(done, PAINT_MS)))
    return xvmStoreSegment(book, id, track, take)
  }, book)
