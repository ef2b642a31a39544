import { isRecord } from "../../kit/records.ts"
import {
  type MediaRef,
  numberOr,
  type OtherReading,
  type Page,
  recordsOf,
  soundAt,
} from "../model/description.ts"
import { inThisYear, lastDay } from "../removed.ts"
import {
  addFile,
  fileOf,
  namedPaths,
  otherReadings,
  pathPart,
  put,
  releaseFiles,
  removedPages,
  setRemovedPages,
  tableAt,
} from "./files.ts"
import type { Draft } from "./state.ts"
import { type Prepared, XVR, xvrWavBytes } from "./voice.ts"

/*
 * A reading can't be made again, so it never leaves its page: whatever takes its place sets it aside. The caller
 * saves.
 */

export const xvmAudioKey = (page: Page): string => page.id.toLowerCase()

/** A track's page recordings, by page id in lower case. */
export const xvmAudioOf = (book: Draft, track: string): Record<string, MediaRef> =>
  tableAt(tableAt(book.data.media, "audio"), track)

/** Nothing for a reading whose file is lost. */
export function xvmAudioRef(book: Draft, page: Page, track: string): MediaRef | null {
  const sound = soundAt(book.data.media.audio, track, xvmAudioKey(page))
  return fileOf(book, sound?.f) ? sound : null
}

export const xvmHasAudio = (book: Draft, page: Page, track: string): boolean =>
  !!xvmAudioRef(book, page, track)

const msOf = (sound: { ms?: number } | null): number => numberOr(sound?.ms, 0)

/** A film whose sound can't be taken out has silence in its place; a voice has a span. */
const isSilence = ({ video }: Page, { span }: MediaRef): boolean => !!video?.own_sound && !span

function setList(page: Page, track: string, list: OtherReading[]): void {
  if (list.length) put(tableAt(page, "kept"), track, list)
  else if (isRecord(page.kept)) delete page.kept[track]
  if (!Object.keys(page.kept ?? {}).length) delete page.kept
}

function setAside(book: Draft, page: Page, track: string, file: Blob, { f, ...rest }: MediaRef): void {
  const list = otherReadings(page, track)
  const nth = rest.nth ?? 1 + Math.max(0, ...list.map(one => numberOr(one.nth, 0)))
  setList(page, track, [...list, { ...rest, nth, wav: addFile(book, `orig/${f}`, file) }])
}

/** The one way by which a reading leaves its place. */
export function xvmClearAudio(book: Draft, page: Page, track: string): void {
  const old = xvmAudioRef(book, page, track)
  if (!old) return
  const file = fileOf(book, old.f)
  delete xvmAudioOf(book, track)[xvmAudioKey(page)]
  if (file && !isSilence(page, old)) setAside(book, page, track, file, old)
  releaseFiles(book, old.f)
}

/** What was taken away is the first to come back. */
export function takeAwayReading(book: Draft, page: Page, track: string): void {
  delete xvmAudioRef(book, page, track)?.nth
  xvmClearAudio(book, page, track)
}

/** Nothing of what waits beside the page comes into use by itself. */
export function letWait(page: Page, track: string): void {
  for (const one of otherReadings(page, track)) one.waits = true
}

/** Nor does what was read in a language that is removed now. */
export function clearAllAudio(book: Draft, page: Page): void {
  for (const { id } of book.data.tracks) xvmClearAudio(book, page, id)
  for (const track of Object.keys(page.kept ?? {})) letWait(page, track)
}

export function xvmMarkNoSound(book: Draft, page: Page, track: string): void {
  xvmClearAudio(book, page, track)
  page.no_sound = true
}

/** The one way into the place. */
function use(book: Draft, page: Page, track: string, file: Blob, { f, ...rest }: MediaRef): void {
  xvmClearAudio(book, page, track)
  put(xvmAudioOf(book, track), xvmAudioKey(page), { f: addFile(book, f, file), ...rest })
  delete page.no_sound
  delete page.video?.own_sound
  // page recordings are heard at this level only
  book.data.default_level ||= "child"
}

function wavOf(page: Page, track: string, { pcm, ms, span }: Prepared, name: string) {
  const file = new File([xvrWavBytes(pcm, XVR.RATE)], name, { type: "audio/wav" })
  const f = `a/${pathPart(track)}/${pathPart(page.id)}.wav`
  return [file, span ? { f, ms, span } : { f, ms }] as const
}

/** `name` tells the file from every other take. */
export function xvmSetAudio(book: Draft, page: Page, track: string, sound: Prepared, name = ""): void {
  takeAwayReading(book, page, track)
  use(book, page, track, ...wavOf(page, track, sound, name))
}

/**
 * Tells which reading was set aside, if any. Where nobody `meant` to read, what is shorter than half of the reading
 * that stands there doesn't take its place.
 */
export function addReading(
  book: Draft,
  page: Page,
  track: string,
  sound: Prepared,
  { name = "", spare = false, meant = false } = {},
) {
  const old = xvmAudioRef(book, page, track)
  // a silent film asks for a voice, however short
  const stands = old && (!page.video || old.span)
  const removed = !book.data.tracks.some(({ id }) => id === track)
  if (spare || removed || (!meant && stands && 2 * sound.ms < msOf(old))) {
    setAside(book, page, track, ...wavOf(page, track, sound, name))
    return "new"
  }
  const waiting = otherVoices(book, page, track).length
  xvmSetAudio(book, page, track, sound, name)
  return otherVoices(book, page, track).length > waiting ? "old" : undefined
}

/** A book from elsewhere may tell of readings that it hasn't got. */
export const newestFirst = (book: Draft, page: Page, track: string): OtherReading[] =>
  otherReadings(page, track)
    .filter(one => fileOf(book, one.wav))
    .sort((a, b) => numberOr(b.nth, 0) - numberOr(a.nth, 0))

/** What somebody has read, and can choose again. */
export const otherVoices = (book: Draft, page: Page, track: string): OtherReading[] =>
  newestFirst(book, page, track).filter(({ film }) => !film)

/** The sound in use is the film's own. It can be taken out of the film again, so one copy of it is enough. */
export function markFilmSound(book: Draft, page: Page, track: string): void {
  const others = otherReadings(page, track)
  setList(
    page,
    track,
    others.filter(({ film }) => !film),
  )
  releaseFiles(book, ...others.map(({ wav }) => wav))
  xvmAudioRef(book, page, track)!.film = true
}

/**
 * Puts the next older voice into use, and after the oldest the newest again; without a choice, whatever doesn't wait.
 * Gives its length.
 */
export function swapReading(book: Draft, page: Page, track: string, chosen = true): number {
  const others = chosen
    ? otherVoices(book, page, track)
    : newestFirst(book, page, track).filter(({ waits }) => !waits)
  const nth = numberOr(xvmAudioRef(book, page, track)?.nth, Number.POSITIVE_INFINITY)
  const next = others.find(one => numberOr(one.nth, 0) < nth) ?? others[0]
  if (!next) return 0
  const { wav, waits: _, ...rest } = next
  use(book, page, track, fileOf(book, wav)!, { f: wav.replace(/^orig\//, ""), ...rest })
  setList(
    page,
    track,
    otherReadings(page, track).filter(one => one.wav !== wav),
  )
  releaseFiles(book, wav)
  return msOf(next)
}

/**
 * What stays beside a page once the book is left: so many of the newest, as many of the longest, and the very first.
 * So neither many short tries push out a good reading, nor a few long ones.
 */
function lasting(newest: OtherReading[], most: number): OtherReading[] {
  const longest = newest.toSorted((a, b) => msOf(b) - msOf(a))
  return [...new Set([...newest.slice(0, most), ...longest.slice(0, most), ...newest.slice(-1)])]
}

/**
 * Drops the others, all but as many former photos and the first, and the pages that were removed long ago. Tells
 * whether there were any.
 */
export function dropOldTries(book: Draft, most = 8, today = Date.now()): boolean {
  const before = namedPaths(book)
  setRemovedPages(
    book,
    removedPages(book)
      .map(inThisYear)
      .filter(one => lastDay(one).getTime() >= today),
  )
  for (const page of book.data.pages) {
    for (const track of Object.keys(page.kept ?? {}))
      setList(page, track, lasting(newestFirst(book, page, track), most))
    if (page.former)
      page.former = recordsOf(page.former).filter((_, i, { length }) => !i || i >= length - most)
  }
  releaseFiles(book, ...before)
  return namedPaths(book).size < before.size
}

/** The same book for a store that is full, without removed pages. Gives nothing when that makes no room. */
export function withoutOldTries({ data, files }: Draft): Draft | null {
  const lean = { data: structuredClone(data), files: { ...files } }
  return dropOldTries(lean, 1, Number.POSITIVE_INFINITY) ? lean : null
}

/** For a page that goes: its readings wait with the other page. */
export function handOverReadings(book: Draft, from: Page, to: Page): void {
  clearAllAudio(book, from)
  for (const track of Object.keys(from.kept ?? {}))
    for (const { wav, nth: _, ...rest } of newestFirst(book, from, track).reverse())
      setAside(book, to, track, fileOf(book, wav)!, { f: wav.replace(/^orig\//, ""), ...rest })
}

/** By track: how long the readings of a page are, those that aren't in use too. */
export function readingLengths(book: Draft, page: Page): Map<string, number> {
  const lengths = new Map<string, number>()
  for (const track of new Set([...book.data.tracks.map(({ id }) => id), ...Object.keys(page.kept ?? {})])) {
    const sounds = [xvmAudioRef(book, page, track), ...newestFirst(book, page, track)].filter(one => !!one)
    if (sounds.length) lengths.set(track, Math.max(...sounds.map(msOf)))
  }
  return lengths
}
