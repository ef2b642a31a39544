import { isRecord, isText, own } from "../kit/records.ts"
import type { TextTable } from "../kit/texts.ts"
import { activities } from "./activity.ts"
import { addressOf, readInstalled } from "./bundles/installed.ts"
import type { Prims } from "./prims.ts"

export type WordLanguage = "sv" | "en" | "ru"

/** A picture with its words, in upper case; a language without a word is absent. */
export interface PictureCard {
  word: Partial<Record<WordLanguage, string>>
  prims: Prims
}

/** A theme: its names in English, Swedish and Russian, and the keys of its cards. */
export interface Course {
  name: string[]
  cards: string[]
}

export type Edition = "all" | "kids" | "games" | "kidsweb" | "xavel"

/** All content of the app. Keys come from packs, so everything keyed by them is a map. */
export const DATA = {
  cards: new Map<string, PictureCard>(),
  order: [] as string[],
  courses: new Map<string, Course>(),
  courseOrder: [] as string[],
  /** What loading had to say, for the settings sheet. */
  report: [] as string[],
  /** Language -> lower-case base name -> address of a shipped recording, or an installed recording itself. */
  sounds: emptySounds(),
  variant: "all" as Edition,
}

/** The language tables stand in `DATA` too, each under its activity's name; "ui" is the shell's. */
export const TABLES = DATA as unknown as Record<string, TextTable | undefined>

export const SOUND_EXTS = ["wav", "mp3", "ogg", "m4a"]

const WORD_LANGUAGES: WordLanguage[] = ["sv", "en", "ru"]

function emptySounds(): Map<string, Map<string, string | Blob>> {
  return new Map(["sv", "ru", "en"].map(language => [language, new Map<string, string | Blob>()]))
}

export const errorText = (error: unknown): string => (error instanceof Error ? error.message : String(error))

export const contentThere = (): boolean => DATA.report.length > 0

export const idle = () => new Promise(done => (globalThis.requestIdleCallback ?? setTimeout)(done))

let hurry = () => {}
const hurried = new Promise<void>(done => (hurry = done))
/** While nobody waits for the content, its files come one by one in idle moments, so that taps go first. */
let trickle: Promise<unknown> | null = null

/** Reads a file that ships beside the page, past every cache. */
export function fetchJson(path: string, now = false): Promise<unknown> {
  const read = async () => {
    const answer = await fetch(path, { cache: "no-store" })
    if (!answer.ok) throw new Error(`${path} -> ${answer.status}`)
    return answer.json()
  }
  if (now || !trickle) return read()
  const file = Promise.race([hurried, trickle.then(idle)]).then(read)
  trickle = file.catch(() => {})
  return file
}

/** An activity's `read` for its language table: a missing file is a line of the report. */
export const readTable =
  (name: string) =>
  async (now?: boolean): Promise<() => void> => {
    const file = `lang/${name}.json`
    try {
      const table = (await fetchJson(file, now)) as TextTable
      return () => {
        TABLES[name] = table
      }
    } catch {
      return () => {
        TABLES[name] = { en: {} }
        DATA.report.push(`! ${file} missing`)
      }
    }
  }

/** Merges one card pack; the first pack to bring a card or a theme's name keeps it. */
export function mergePack(name: string, pack: unknown): void {
  if (!isRecord(pack)) throw new Error("not a pack")
  let added = 0
  let known = 0
  const cards = isRecord(pack.cards) ? pack.cards : {}
  for (const key of Object.keys(cards)) {
    const card = cards[key]
    if (DATA.cards.has(key)) {
      known++
    } else if (!isRecord(card) || !isRecord(card.word) || !Array.isArray(card.prims)) {
      DATA.report.push(`? ${name}: card ${key} is broken, skipped`)
    } else {
      const word: PictureCard["word"] = {}
      for (const language of WORD_LANGUAGES) {
        const text = String(own(card.word, language) ?? "")
          .trim()
          .toUpperCase()
        if (text) word[language] = text
      }
      DATA.cards.set(key, { word, prims: card.prims as Prims })
      DATA.order.push(key)
      added++
    }
  }
  let themes = 0
  for (const course of Array.isArray(pack.courses) ? pack.courses : []) {
    if (!isRecord(course) || !course.key || !Array.isArray(course.cards)) continue
    const key = String(course.key)
    let theme = DATA.courses.get(key)
    if (!theme) {
      const names = Array.isArray(course.name) ? course.name.map(String) : [key, key, key]
      theme = { name: names, cards: [] }
      DATA.courses.set(key, theme)
      DATA.courseOrder.push(key)
      themes++
    }
    const listed = new Set(theme.cards)
    for (const card of course.cards.filter(isText)) listed.add(card)
    theme.cards = [...listed]
  }
  const doubled = known ? `, ${known} cards already known` : ""
  DATA.report.push(`OK ${name}: ${added} cards, ${themes} new courses${doubled}`)
}

/** Adds shipped recordings; one that is already there keeps its place. */
export function indexSounds(sounds: Record<string, unknown>): void {
  for (const language of Object.keys(sounds)) {
    const names = DATA.sounds.get(language) ?? new Map<string, string | Blob>()
    DATA.sounds.set(language, names)
    const files = sounds[language]
    for (const file of Array.isArray(files) ? files.filter(isText) : []) {
      const dot = file.lastIndexOf(".")
      if (dot < 0 || !SOUND_EXTS.includes(file.slice(dot + 1).toLowerCase())) continue
      const base = file.slice(0, dot).toLowerCase()
      if (!names.has(base)) names.set(base, `sounds/${language}/${file}`)
    }
  }
}

/** The address of a card's recording, by its key or else by its word. */
export function soundPath(language: string, key: string, word?: string): string | null {
  const names = DATA.sounds.get(language)
  const found = names?.get(key.toLowerCase()) ?? (word ? names?.get(word.toLowerCase()) : undefined)
  return found instanceof Blob ? addressOf(found) : (found ?? null)
}

export const wordOf = (key: string, language: WordLanguage): string =>
  DATA.cards.get(key)?.word[language] ?? ""

export const numberWord = (n: number, language: WordLanguage): string => wordOf(`num_${n}`, language)

type Read = { path: string; value?: unknown; error?: unknown }

const attempt = (path: string): Promise<Read> =>
  fetchJson(path).then(
    value => ({ path, value }),
    error => ({ path, error }),
  )

async function readPacks() {
  const manifest = await attempt("manifest.json")
  const listed = isRecord(manifest.value) ? manifest.value : {}
  const paths = Array.isArray(listed.packs) ? listed.packs.filter(isText) : []
  return { manifest, sounds: listed.sounds, packs: await Promise.all(paths.map(attempt)) }
}

let loading: Promise<void> | undefined

/** The content as it is being read, or was read last. */
export function contentRead(): Promise<void> {
  hurry()
  return loading ?? loadAll()
}

export function readQuietly(): Promise<void> {
  if (!loading) trickle = Promise.resolve()
  return (loading ?? loadAll()).then(hurry)
}

/** The little that the hub needs. */
export async function loadHub(): Promise<void> {
  const [edition, ui] = await Promise.all([attempt("variant.json"), readTable("ui")()])
  DATA.variant = ((isRecord(edition.value) && edition.value.variant) || "all") as Edition
  ui()
}

/**
 * Rebuilds `DATA` from scratch. Everything is read first, side by side, then merged in one go, so that a
 * running game never sees half of it. Loads follow one another.
 */
export function loadAll(): Promise<void> {
  loading = (loading ?? Promise.resolve()).then(loadOnce, loadOnce)
  return loading
}

async function loadOnce(): Promise<void> {
  const [shipped, installed, edition, ui, stores] = await Promise.all([
    readPacks(),
    readInstalled(),
    attempt("variant.json"),
    readTable("ui")(),
    Promise.all(
      activities.read.map(async one => {
        try {
          return (await one.read?.()) ?? (() => {})
        } catch (error) {
          return () => console.error(`${one.code}:`, error)
        }
      }),
    ),
  ])
  DATA.cards.clear()
  DATA.order = []
  DATA.courses.clear()
  DATA.courseOrder = []
  DATA.report = []
  DATA.sounds = emptySounds()
  if (shipped.manifest.error)
    DATA.report.push(`! manifest.json is missing (${errorText(shipped.manifest.error)})`)
  for (const { path, value, error } of shipped.packs) {
    try {
      if (error) throw error
      mergePack(path.replace(/^packs\//, ""), value)
    } catch (reason) {
      DATA.report.push(`! ${path} could not be read (${errorText(reason)})`)
    }
  }
  installed()
  if (isRecord(shipped.sounds)) indexSounds(shipped.sounds)
  const counts = [...DATA.sounds].map(([language, names]) => `${language} ${names.size}`)
  DATA.report.push(`sounds: ${counts.join(", ")}`)
  DATA.variant = ((isRecord(edition.value) && edition.value.variant) || "all") as Edition
  for (const store of stores) store()
  ui()
}
