import { isRecord, isText } from "../../kit/records.ts"

/* "book.json": the one description of every book. Places in a picture are fractions of it, times are ms. */

/** One sound. */
export interface MediaRef {
  f: string
  /** Its length, by which the reading keeps time. */
  ms?: number
  /** Where the voice begins and ends. */
  span?: [number, number]
  /** A page's readings are numbered as soon as there are several. */
  nth?: number
  /** Nobody has read it: it came with the page's film. */
  film?: true
}

/** A reading that isn't in use. Its file has a key of its own, so no export takes it along. */
export type OtherReading = Omit<MediaRef, "f"> & {
  wav: string
  /** It goes on waiting when its language is removed and comes back. */
  waits?: boolean
}

/** A photo that was taken again or cut in two, with the marks as they were. It never leaves the phone either. */
export interface OldPhoto {
  jpg: string
  ar?: number
  orig?: string
  marks: string
}

/** A reading language with recordings of its own. */
export interface Track {
  id: string
  name: string
  lang?: string
}

/** Its page recordings wait with the pages. */
export interface RemovedTrack extends Track {
  /** All others, by the tables of `Media` that they belong to. */
  sounds?: Record<string, unknown>
}

export interface WordEffect {
  effect: string
  delay?: number
  /** The reading holds until the effect has sounded. */
  wait?: boolean
  /** "after" the word; else as it begins. */
  when?: string
}

export interface Hotspot {
  /** Left, top, right, bottom. */
  box: [number, number, number, number]
  effect: string
  delay?: number
}

export interface Megaphone {
  id: string
  /** Its centre. */
  x: number
  y: number
  /** Its diameter, as a fraction of the picture's width. */
  size: number
  /** A word whose recording it plays when it has none of its own. */
  label?: string
  effect?: string
}

export interface Cue {
  t: number
  effect: string
  /** A track's id, or "*". */
  track: string
}

export interface WordCue extends WordEffect {
  /** The word's place among the page's tokens. */
  i: number
  after?: boolean
  /** By track: the exact time in the page recording. */
  ts?: Record<string, number>
  track: string
}

export interface Video {
  f: string
  ms?: number
  w?: number
  h?: number
  /** The track whose page recording is the sound that the film came with. */
  track?: string
  own_sound?: boolean
  /** The page was closed while its sound was being taken out, so that is tried again. */
  unheard?: boolean
}

export interface Page {
  id: string
  text?: string
  /** By track; an entry, even an empty one, replaces `text`. */
  texts?: Record<string, string>
  img?: string
  /** Width / height. */
  ar?: number
  wide?: boolean
  no_sound?: boolean
  silent_ms?: number | null
  enter_fx?: string
  enter_delay?: number
  enter_wait?: boolean
  end_fx?: string
  end_delay?: number
  end_wait?: boolean
  hotspots?: Hotspot[]
  megaphones?: Megaphone[]
  cues?: Cue[]
  word_cues?: WordCue[]
  video?: Video
  /** The uncropped photo; it never leaves the phone. */
  orig?: string
  /** By track: the readings that lost their place. They never leave the phone either. */
  kept?: Record<string, OtherReading[]>
  /** The photos that the page had, the newest last. */
  former?: OldPhoto[]
}

/** A page that was removed or filmed over, as it was then. It never leaves the phone. */
export interface RemovedPage {
  page: Page
  /** By track: the readings that were in use. */
  sounds: Record<string, MediaRef>
  /** The ids of all pages, with those that had been removed before it. */
  order: string[]
  /** Its place in the layout. */
  slot: number
  /** When, in ms. */
  since: number
}

type ByTrack = Record<string, Record<string, MediaRef>>

/** Every key but a track's id is in lower case. */
export interface Media {
  /** By page id. */
  audio?: ByTrack
  /** By word stem. */
  words?: ByTrack
  /** By page id, "_" and megaphone id. */
  moments?: ByTrack
  effects?: Record<string, MediaRef>
  /** By track. */
  music?: Record<string, MediaRef | null>
}

export interface BookData {
  xvel?: number
  id: string
  title: string
  language?: string
  tracks: Track[]
  default_track?: string
  default_level?: string
  first_alone?: boolean
  /** Page ids in rows of two; null is an empty place. */
  slots?: (string | null)[] | null
  silent_ms?: number | null
  turn_sound?: string
  effect_levels?: Record<string, number>
  word_effects?: Record<string, WordEffect>
  cover?: string
  pages: Page[]
  media: Media
  /** Present when the book maker has worked on it. `kept` are removed tracks whose readings are still there. */
  made?: { next?: number; track?: string; kept?: RemovedTrack[]; removed?: RemovedPage[] }
}

/** Single words that any book may borrow: by language, track and stem. */
export type WordPool = Record<string, ByTrack>

/* Books come from strangers: whatever the types above say, a value is read through one of these. */

export const numberOr = (value: unknown, otherwise: number): number =>
  Number.isFinite(value) ? (value as number) : otherwise

export const textOr = (value: unknown, otherwise = ""): string => (isText(value) ? value : otherwise)

/** The records of a list; anything else in it becomes an empty one, so that places keep their numbers. */
export const recordsOf = <T>(list: T[] | undefined): T[] =>
  Array.isArray(list) ? list.map(item => (isRecord(item) ? item : ({} as T))) : []

/** What nested tables hold under their own keys. */
export function lookUp(table: unknown, ...keys: string[]): unknown {
  for (const key of keys) table = isRecord(table) && Object.hasOwn(table, key) ? table[key] : undefined
  return table
}

export function soundAt(table: unknown, ...keys: string[]): MediaRef | null {
  const found = lookUp(table, ...keys)
  return isRecord(found) ? (found as unknown as MediaRef) : null
}

const FILE_KEYS = ["f", "img", "cover"]

export function eachFile(
  value: unknown,
  visit: (path: string, holder: Record<string, unknown>, key: string) => void,
) {
  if (typeof value !== "object" || value === null) return
  for (const [key, inner] of Object.entries(value)) {
    if (!isText(inner)) eachFile(inner, visit)
    else if (inner && FILE_KEYS.includes(key)) visit(inner, value as Record<string, unknown>, key)
  }
}

/** Every file that a description names, as often as it is named. */
export function xvPaths(data: unknown): string[] {
  const paths: string[] = []
  eachFile(data, path => paths.push(path))
  return paths
}

/** A copy of the description with addresses in place of its files' paths. `made` gets the addresses. */
export function xvResolveUrls(
  data: BookData,
  files: Record<string, Blob>,
  made = new Map<string, string>(),
): BookData {
  const copy = JSON.parse(JSON.stringify(data))
  eachFile(copy, (path, holder, key) => {
    const file = lookUp(files, path)
    if (!(file instanceof Blob)) return
    if (!made.has(path)) made.set(path, URL.createObjectURL(file))
    holder[key] = made.get(path)
  })
  return copy
}
