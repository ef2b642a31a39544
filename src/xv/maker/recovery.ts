import { onTop } from "../../shell/screens.ts"
import { bringBookBack } from "../removed.ts"
import { tellLate } from "../sheet.ts"
import { xvLoadIndex } from "../shelf/list.ts"
import { xvRenderHome } from "../shelf/shelf.ts"
import { type Found, findFresh, type Safe } from "./fresh.ts"
import { pageOf, xvmAddPage } from "./pages.ts"
import { draftOf, troubleText, xvmEnqueue } from "./queue.ts"
import { holdSafe, xvmNewRecord, xvmSave } from "./record.ts"
import { xvmStoreSegment } from "./recordings.ts"
import { addScene, hasFilm, noStill, type Still, xvvClipSound } from "./scenes.ts"
import { type Draft, XVM } from "./state.ts"
import { hasTrack, removedTracks } from "./tracks.ts"
import { takePhotoAgain } from "./undo.ts"

/* What an app that was ended has left behind goes into its book, onto its page and into its language. */

const holds = (book: Draft, key: string): boolean =>
  Object.values(book.files).some(file => file instanceof File && file.name === key)

const stillOf = ({ still, size, ar = 1 }: Found): Still =>
  still && size ? { poster: { blob: still.slice(0, still.size, "image/jpeg"), ar }, size } : noStill()

/** A task of the queue. */
export async function enterFound(book: Draft, found: Found, safe: Safe): Promise<void> {
  const { kind, page: id = "", ms = 0, ar = 1, pieces } = found
  if (holds(book, safe.key)) return void safe.drop()
  const track = found.track ?? book.data.tracks[0]
  // the language may be newer than the stored book; one that was removed since takes the voice with it
  if (!hasTrack(book, track.id) && !removedTracks(book).some(({ id }) => id === track.id))
    book.data.tracks.push(track)
  if (kind === "voice") {
    const take = { raw: new Float32Array(await new Blob(pieces).arrayBuffer()), rate: found.rate!, safe }
    await xvmStoreSegment(book, id, track.id, take, { meant: found.meant })
    return
  }
  const file = new File(pieces, safe.key, { type: found.type })
  if (kind === "photo") {
    const page = pageOf(book, id)
    if (page) takePhotoAgain(book, page, { blob: file, ar })
    else xvmAddPage(book, { blob: file, ar }, id)
    holdSafe(book, safe)
  } else if (hasFilm(file)) {
    const scene = { film: file, ms, safe, ...stillOf(found) }
    addScene(book, track.id, scene, await xvvClipSound(file, ms), { after: id })
  } else return void safe.drop()
  await xvmSave(book)
}

/** A book whose very first save didn't come through. */
function newBook({ book: { id, title, language = "" } }: Found): Draft {
  const book = xvmNewRecord(title, language)
  book.data.id = id
  return book
}

const told = new Set<string>()

/** The shelf shows such a book without what waits, so it tells why, once. */
function tellRefusal({ data: { id, title } }: Draft, error: unknown): void {
  if (!told.has(id)) tellLate([troubleText(error)], undefined, title)
  told.add(id)
}

export const recover = (): Promise<void> =>
  findFresh(async (found, safe) => {
    // what was recorded for a removed book brings that back
    await bringBookBack(found.book.id)
    const book = (await draftOf(found.book.id)) ?? newBook(found)
    await xvmEnqueue(() => enterFound(book, found, safe), book).catch(error => tellRefusal(book, error))
    if (book === XVM.rec) XVM.redraw()
    if (!onTop("xvhome")) return
    await xvLoadIndex()
    if (onTop("xvhome")) xvRenderHome()
  })
