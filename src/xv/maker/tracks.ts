import { change, isRecord } from "../../kit/records.ts"
import {
  lookUp,
  type Page,
  type RemovedTrack,
  recordsOf,
  type Track,
  textOr,
  xvPaths,
} from "../model/description.ts"
import { put, releaseFiles, tableAt } from "./files.ts"
import type { Place } from "./fresh.ts"
import { letWait, swapReading, takeAwayReading, xvmAudioKey, xvmAudioOf, xvmAudioRef } from "./readings.ts"
import { XVM_TRACK, xvmLangName, xvmSlug } from "./record.ts"
import { type Draft, XVM } from "./state.ts"

/* A track is one reading of the whole book, in one language. The caller saves. */

export const hasTrack = (book: Draft, id: unknown): boolean => book.data.tracks.some(track => track.id === id)

/** The track that is worked on in the open book. Late work takes it along from the moment of the press. */
export function xvmTrack(book: Draft): string {
  const { made, default_track, tracks } = book.data
  XVM.track = [XVM.track, made.track, default_track].find(id => hasTrack(book, id)) ?? tracks[0].id
  return XVM.track
}

export function xvmSetTrack(book: Draft, id: string): void {
  XVM.track = book.data.made.track = id
}

/** Where a recording for that track belongs. */
export function placeOf({ data }: Draft, page: string | undefined, track: string): Place {
  const { id, title, language } = data
  return { book: { id, title, language }, page, track: data.tracks.find(one => one.id === track) }
}

/** Their readings wait with the pages for the day when the language is added again. */
export const removedTracks = ({ data }: Draft): RemovedTrack[] => recordsOf(data.made.kept)

function setRemoved({ data }: Draft, tracks: RemovedTrack[]): void {
  if (tracks.length) data.made.kept = tracks
  else delete data.made.kept
}

const plainly = (name: unknown): string => textOr(name).trim().toLowerCase()

const allTracks = (book: Draft): RemovedTrack[] => [...book.data.tracks, ...removedTracks(book)]

export const xvmTrackName = (book: Draft, id: string): string =>
  textOr(allTracks(book).find(track => track.id === id)?.name) || id

/** The track in one of the listed languages or, without its code, of that name. It may be a removed one. */
export function findTrack(book: Draft, code: string, name = ""): RemovedTrack | undefined {
  const isFirst = ({ id, lang }: Track) => id === XVM_TRACK && !lang && book.data.language === code
  const speaks = (track: Track) => track.lang === code || track.id === `t-${code}` || isFirst(track)
  return allTracks(book).find(track => (code ? speaks(track) : plainly(track.name) === plainly(name)))
}

/** What a book from elsewhere may have in a language beside its page recordings. */
const OTHER_SOUNDS = ["words", "moments", "music"] as const

/** The only reading of a book from elsewhere may have no name; beside another one it needs its language's. */
function nameFirstTrack({ data: { tracks, language } }: Draft): void {
  const [first] = tracks
  if (first.id === XVM_TRACK && !first.lang && language && (!first.name || first.name === "Reading"))
    change(first, { name: xvmLangName(language), lang: language })
}

/** With its tables, which are empty. */
function enterTrack(book: Draft, track: Track): void {
  const { tracks, media } = book.data
  tracks.push(track)
  xvmAudioOf(book, track.id)
  for (const table of [media.words, media.moments]) if (isRecord(table)) tableAt(table, track.id)
  if (isRecord(media.music) && !lookUp(media.music, track.id)) put(media.music, track.id, null)
}

function bringTrackBack(book: Draft, { sounds, ...track }: RemovedTrack): void {
  const { media, pages } = book.data
  enterTrack(book, track)
  for (const table of OTHER_SOUNDS) {
    const found = lookUp(sounds, table)
    if (isRecord(found)) put(tableAt(media, table), track.id, found)
  }
  setRemoved(
    book,
    removedTracks(book).filter(({ id }) => id !== track.id),
  )
  for (const page of pages) swapReading(book, page, track.id, false)
}

function newTrack(book: Draft, code: string, name: string): string {
  const wanted = `t-${code || xvmSlug(name)}`
  let id = wanted
  for (let n = 2; allTracks(book).some(track => track.id === id); n++) id = `${wanted}-${n}`
  enterTrack(book, { id, name: name || xvmLangName(code), lang: code })
  return id
}

/** Gives the track's id. One that the book has, or had, is not made anew. */
export function xvmAddTrack(book: Draft, code: string, name: string): string {
  nameFirstTrack(book)
  const known = findTrack(book, code, name)
  if (!known) return newTrack(book, code, name)
  if (!hasTrack(book, known.id)) bringTrackBack(book, known)
  return known.id
}

/**
 * A language without a sound of its own for a scene has the one that the film came with, so that finds another
 * home.
 */
export function removeReading(book: Draft, page: Page, id: string, others: Track[]): void {
  const sound = xvmAudioRef(book, page, id)
  const filmed = page.video?.track === id
  const heir = filmed && sound && others.find(track => !xvmAudioRef(book, page, track.id))
  if (heir) put(xvmAudioOf(book, heir.id), xvmAudioKey(page), { ...sound })
  letWait(page, id)
  takeAwayReading(book, page, id)
  if (filmed) page.video!.track = (heir || others[0]).id
}

/** The last track stays. Of the removed one, the pages keep what was read, and the book the rest. */
export function xvmRemoveTrack(book: Draft, id: string): void {
  const { data } = book
  const others = data.tracks.filter(track => track.id !== id)
  if (!others.length) return
  for (const page of data.pages) removeReading(book, page, id, others)
  const rest = OTHER_SOUNDS.map(table => [table, lookUp(data.media[table], id)] as const)
  const sounds = Object.fromEntries(rest.filter(([, found]) => xvPaths(found).length))
  const removed = data.tracks.filter(track => track.id === id).map(track => ({ ...track, sounds }))
  setRemoved(book, [...removedTracks(book), ...removed])
  const { audio, words, moments, music } = data.media
  const paths = [audio, words, moments].flatMap(table => xvPaths(lookUp(table, id)))
  for (const table of [audio, words, moments, music]) if (isRecord(table)) delete table[id]
  releaseFiles(book, ...paths)
  data.tracks = others
  if (data.default_track === id) data.default_track = others[0].id
  if (XVM.track === id) xvmSetTrack(book, data.default_track || others[0].id)
}
