import { eachFile, type RemovedTrack, textOr } from "../model/description.ts"
import type { BookRecord } from "../sources.ts"
import { addFile, fileOf, otherReadings, ownFiles, removedPages, setRemovedPages } from "./files.ts"
import { keepOriginal, pageOf } from "./pages.ts"
import { setAside, swapReading, xvmAudioRef } from "./readings.ts"
import { fitted } from "./record.ts"
import type { Draft } from "./state.ts"
import { hasTrack, removedTracks, setRemoved } from "./tracks.ts"
import { formerPhotos, setPhotoAside, xvmPicSnap } from "./undo.ts"

async function isSame(one: Blob | undefined, other: Blob | undefined): Promise<boolean> {
  if (!one || one.size !== other?.size) return false
  const [a, b] = await Promise.all([one, other].map(async file => new Uint8Array(await file.arrayBuffer())))
  return a.every((byte, i) => byte === b[i])
}

const draft = (id: string, { data, files }: Pick<BookRecord, "data" | "files">): Draft => ({
  data: fitted(id, data),
  files,
})

/**
 * A file that comes back from a computer holds no removed pages, nothing that waited beside the others, and no
 * uncropped photos. So the new version takes them over, and whatever was read or photographed since the file was
 * made. Tells whether it has every page for that.
 */
export async function carryOver(id: string, old: BookRecord, record: BookRecord): Promise<boolean> {
  const [from, to] = [draft(id, old), draft(id, record)]
  const tracks: RemovedTrack[] = [...from.data.tracks, ...removedTracks(from)]
  const waiting = new Set<string>()
  for (const before of from.data.pages) {
    const page = pageOf(to, before.id)
    if (!page) continue
    const photos = [...formerPhotos(from, before), xvmPicSnap(from, before)]
    const shown = fileOf(to, page.img)
    const known = photos.flatMap(({ img, orig }) => [img, orig])
    // another phone may have given the same id to a page of its own
    const isSamePage = !shown || (await Promise.all(known.map(one => isSame(one, shown)))).includes(true)
    for (const { id: track } of tracks) {
      const inUse = xvmAudioRef(from, before, track)
      const readings = otherReadings(before, track).map(({ wav, ...rest }) => ({ ...rest, f: wav }))
      // silence stands in for a film's own sound
      if (inUse && (inUse.span || !before.video?.own_sound)) readings.push({ ...inUse, nth: undefined })
      for (const reading of readings) {
        const file = fileOf(from, reading.f)
        if (!file || (await isSame(file, fileOf(to, xvmAudioRef(to, page, track)?.f)))) continue
        setAside(to, page, track, file, { ...reading, f: textOr(reading.f).replace(/^orig\//, "") })
        waiting.add(track)
      }
      // the file is older than the page's only reading
      if (inUse && isSamePage && hasTrack(to, track) && !xvmAudioRef(to, page, track) && !page.no_sound)
        swapReading(to, page, track)
    }
    for (const photo of photos)
      if (!(await isSame(photo.img, shown))) setPhotoAside(to, page, photo)
      else if (photo.orig && !page.orig) keepOriginal(to, page, photo.orig)
  }
  const move = (path: unknown, holder: Record<string, unknown>, key: string) => {
    const file = fileOf(from, path)
    holder[key] = file ? addFile(to, String(path), file) : ""
  }
  // they name their files before those come, so none takes another's place
  const pages = structuredClone(removedPages(from))
  setRemovedPages(to, [...removedPages(to), ...pages])
  for (const { page, sounds } of pages) {
    for (const [holder, key] of ownFiles(page)) if (holder[key]) move(holder[key], holder, key)
    for (const track of Object.keys({ ...sounds, ...page.kept })) waiting.add(track)
  }
  const languages = structuredClone(tracks).filter(
    ({ id, sounds }) => (waiting.has(id) || sounds) && !hasTrack(to, id),
  )
  setRemoved(to, languages)
  eachFile([pages, languages], move)
  record.data = to.data
  return from.data.pages.every(page => pageOf(to, page.id))
}
