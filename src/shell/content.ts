import { isRecord, isText, own } from "../kit/records.ts"
import type { TextTable } from "../kit/texts.ts"
import { idle } from "../kit/timers.ts"
import { activities, type Read } from "./activity.ts"
import type { Edition } from "./editions.ts"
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

export function emptySounds(): Map<string, Map<string, string | Blob>> {
  return new Map(["sv", "ru", "en"].map(language => [language, new Map<string, string | Blob>()]))
}

let there = false

/** Has the content been read whole, at least once? */
export const contentThere = (): boolean => there

export const markContentThere = (): void => {
  there = true
}

/** While nobody waits for the content, its files are taken in one by one in idle moments: taps go first. */
let trickle: { last: Promise<unknown>; hurried: Promise<void>; hurry(): void } | null = null

export function slowDown(): void {
  let hurry = () => {}
  const hurried = new Promise<void>(done => (hurry = done))
  trickle = { last: Promise.resolve(), hurried, hurry }
}

export function hurry(): void {
  trickle?.hurry()
  trickle = null
}

/** A server that is busy may answer the next time, as a network that has gone may be back: a TypeError, too. */
export const refusal = (path: string, { status }: Response): Error =>
  new (status >= 429 ? TypeError : Error)(`${path} -> ${status}`)

/** Reads a file that ships beside the page, past every cache. With `now` it waits for no idle moment. */
export async function fetchJson(path: string, now = false): Promise<unknown> {
  const answer = await fetch(path, { cache: "no-store", priority: trickle && !now ? "low" : "auto" })
  if (!answer.ok) throw refusal(path, answer)
  if (now || !trickle) return answer.json()
  const file = Promise.race([trickle.hurried, trickle.last.then(idle)]).then(() => answer.json())
  trickle.last = file.catch(() => {})
  return file
}

const lastRead = new Map<string, unknown>()

/** Files that never came, since the network had gone. */
export const missed = new Set<string>()

/** A file of the content. One that was read before stands in when the network has gone since. */
export async function fetchContent(path: string, now = false): Promise<unknown> {
  // whoever makes up for lost files asks for no others
  if (missed.size && lastRead.has(path)) return lastRead.get(path)
  const ask = () => fetchJson(path, now)
  // a refused request is a TypeError; a file that is gone or damaged is told as such
  const isLost = (error: unknown) => error instanceof TypeError
  // a phone that changes networks drops what is on its way
  const file = ask().catch(error => (isLost(error) ? ask() : Promise.reject(error)))
  const lost = await file.then(
    found => void lastRead.set(path, found),
    error => isLost(error) || void lastRead.delete(path),
  )
  if (lost && lastRead.has(path)) return lastRead.get(path)
  if (lost) missed.add(path)
  else missed.delete(path)
  return file
}

/** A door's `read` for one file. A missing one is a line of the report, and `store` gets nothing. */
export const readFile =
  (file: string, store: (found: Record<string, unknown> | undefined) => void): Read =>
  async now => {
    await fetchContent(file, now).catch(() => {})
    return () => {
      // what this reading has lost, a room may have got meanwhile
      const found = lastRead.get(file)
      store(isRecord(found) ? found : undefined)
      if (!isRecord(found)) DATA.report.push(`! ${file} missing`)
    }
  }

/** A door's `read` for its language table. */
export const readTable = (name: string): Read =>
  readFile(`lang/${name}.json`, table => {
    TABLES[name] = (table ?? { en: {} }) as TextTable
  })

/** Several reads as one: side by side, stored in this order. */
export const readAll =
  (...reads: Read[]): Read =>
  async now => {
    const stores = await Promise.all(reads.map(read => read(now)))
    return () => {
      for (const store of stores) store()
    }
  }

/** The activity whose kind of pack it is; none for the picture cards' own. */
const ownerOf = (pack: Record<string, unknown>) =>
  pack.cards ? undefined : activities.read.find(one => one.packs?.claims(pack))

/** Is there something in it for an activity with packs of its own kind? */
export const isOfUse = (pack: Record<string, unknown>): boolean => !!ownerOf(pack)?.packs?.holds(pack)

/** A card as a pack must have it to be taken over. */
export const isCard = (card: unknown): card is { word: Record<string, unknown>; prims: unknown[] } =>
  isRecord(card) && isRecord(card.word) && Array.isArray(card.prims)

/** A theme as a pack must have it. */
export const isCourse = (course: unknown): course is { key: unknown; name?: unknown; cards: unknown[] } =>
  isRecord(course) && !!course.key && Array.isArray(course.cards)

/** Merges one pack; the first pack to bring a card or a theme's name keeps it. */
export function mergePack(name: string, pack: unknown): void {
  if (!isRecord(pack)) throw new Error("not a pack")
  const owner = ownerOf(pack)
  if (owner) {
    owner.packs?.merge(name, pack)
    return
  }
  let added = 0
  let known = 0
  const cards = isRecord(pack.cards) ? pack.cards : {}
  for (const key of Object.keys(cards)) {
    const card = cards[key]
    if (DATA.cards.has(key)) {
      known++
    } else if (!isCard(card)) {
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
  for (const course of Array.isArray(pack.courses) ? pack.courses.filter(isCourse) : []) {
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

const addresses = new Map<Blob, string>()

/** The address under which an installed recording is played, made when it is first asked for. */
function addressOf(recording: Blob): string {
  const address = addresses.get(recording) ?? URL.createObjectURL(recording)
  addresses.set(recording, address)
  return address
}

export function releaseAddresses(): void {
  for (const address of addresses.values()) URL.revokeObjectURL(address)
  addresses.clear()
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
