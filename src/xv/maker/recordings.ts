import { S } from "../../shell/settings.ts"
import { unlessLeaving } from "./leaving.ts"
import type { SafeTake } from "./mic.ts"
import { pageOf, xvmAddPage } from "./pages.ts"
import { xvmEnqueue } from "./queue.ts"
import { addReading } from "./readings.ts"
import { holdSafe, xvmSave } from "./record.ts"
import { recordedPage } from "./removed-pages.ts"
import type { Draft, Photo } from "./state.ts"
import { type Prepared, xvrPrepare } from "./voice.ts"

export interface Stored extends Pick<Prepared, "voice" | "ms" | "cut"> {
  /** Which reading was set aside, if any. */
  aside?: "old" | "new"
}

const NOTHING: Stored = { voice: false, ms: 0, cut: 0 }

/** Stands in for a page that went while it was being read, or whose photo was never taken: one white point. */
const PAPER = atob("R0lGODlhAQABAIAAAP///wAAACwAAAAAAQABAAACAkQBADs=")

export const plainPhoto = (): Photo => ({
  blob: new Blob([Uint8Array.from(PAPER, sign => sign.charCodeAt(0))], { type: "image/gif" }),
  ar: 1,
})

interface Ending {
  /** It waits with its page, or with the last one when it has none. */
  spare?: boolean
  /** It takes the page's place, however short it is. */
  meant?: boolean
}

/** A task of the queue. Without a voice in the take, the page keeps the recording it has. */
export async function xvmStoreSegment(
  book: Draft,
  id: string,
  track: string,
  { raw, rate, safe }: SafeTake,
  { spare, meant }: Ending = {},
): Promise<Stored> {
  // a scene's sound stays as long as its film
  const sound = xvrPrepare(raw, rate, !pageOf(book, id)?.video && S.xv.make_trim)
  if (!sound.voice) {
    safe?.drop()
    return NOTHING
  }
  const last = spare ? book.data.pages.at(-1) : undefined
  const page =
    pageOf(book, id) ?? last ?? recordedPage(book, id) ?? xvmAddPage(book, plainPhoto(), id || undefined)
  const aside = addReading(book, page, track, sound, { name: safe?.key, spare: !!last, meant })
  holdSafe(book, safe)
  await xvmSave(book)
  return { voice: true, ms: sound.ms, cut: sound.cut, aside }
}

/** Time for the next page to be painted before the arithmetic begins. */
const PAINT_MS = 50

export const queueTake = (
  book: Draft,
  id: string,
  track: string,
  take: SafeTake,
  ending?: Ending,
): Promise<Stored> =>
  xvmEnqueue(async () => {
    // in the background a timer may never come
    if (!document.hidden) await unlessLeaving(new Promise(done => setTimeout(done, PAINT_MS)))
    return xvmStoreSegment(book, id, track, take, ending)
  }, book)
