import { shuffle } from "../kit/random.ts"
import { DATA, type WordLanguage, wordOf } from "../shell/content.ts"

/** The letters of each language, in alphabet order. */
export const LU_ALPHA: Record<WordLanguage, readonly string[]> = {
  en: [..."ABCDEFGHIJKLMNOPQRSTUVWXYZ"],
  sv: [..."ABCDEFGHIJKLMNOPQRSTUVWXYZÅÄÖ"],
  ru: [..."АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ"],
}

/** The course that draws its words from every card. */
export const MIX = "*mix"
export const MIX_WORDS = 10

/** With fewer letters in use than this, decoys come from the whole alphabet. */
const LEAST_POOL = 8

export function isPlayable(word: string, lang: WordLanguage): boolean {
  const letters = [...word]
  return letters.length >= 2 && letters.length <= 12 && letters.every(one => LU_ALPHA[lang].includes(one))
}

/** The card's word in upper case, or nothing when it can't be spelled with the letters of its language. */
export function luWordOf(key: string, lang: WordLanguage): string {
  const word = wordOf(key, lang).toUpperCase()
  return isPlayable(word, lang) ? word : ""
}

/** Each language's pool, and how many cards were known when it was made. */
export const LU_POOL: Partial<Record<WordLanguage, { letters: readonly string[]; cards: number }>> = {}

/** The letters that decoys are drawn from: those that the known words use. */
export function luLetterPool(lang: WordLanguage): readonly string[] {
  const cards = DATA.order.length
  const kept = LU_POOL[lang]
  if (kept?.cards === cards) return kept.letters
  const used = new Set(DATA.order.flatMap(key => [...luWordOf(key, lang)]))
  const letters = used.size < LEAST_POOL ? LU_ALPHA[lang] : LU_ALPHA[lang].filter(letter => used.has(letter))
  LU_POOL[lang] = { letters, cards }
  return letters
}

/** Every card of the course that has a word to spell. */
export function playableCards(course: string, lang: WordLanguage): string[] {
  const keys = course === MIX ? DATA.order : (DATA.courses.get(course)?.cards ?? [])
  return keys.filter(key => luWordOf(key, lang))
}

/** The cards of one run. */
export function luCourseCards(course: string, lang: WordLanguage): string[] {
  const cards = playableCards(course, lang)
  return course === MIX ? shuffle(cards).slice(0, MIX_WORDS) : cards
}
