import { isRecord, own } from "./records.ts"

export type Language = "sv" | "en" | "ru"

/** A language table as the content files hold it: a record of texts for each language. */
export type TextTable = Partial<Record<Language, Record<string, string>>>

/** The text in the wished language, else the English one, else the key itself. */
export function textOf(table: TextTable | undefined, language: Language, key: string): string {
  for (const texts of [table?.[language], table?.en]) {
    const text = isRecord(texts) ? own(texts, key) : undefined
    if (typeof text === "string") return text
  }
  return key
}

/** A text with one part for each language, parted by "¦": the first of the wished places that isn't empty. */
export function partOf(text: string, places: readonly number[]): string {
  const parts = text.split("¦")
  for (const place of places) if (parts[place]) return parts[place]
  return ""
}

export const capitalised = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)

/** English nouns that a figure may stand before. In Swedish and Russian texts the figure follows its noun. */
const NOUNS = `attempts books cards codes colours columns dice dollars exchanges holes markers moves notes numbers pages pictures
  players points rows sounds spins stars steps themes tiles times tokens tricks tries turns words`
const COUNTED = `(?: more| new| sand)? (?:${NOUNS.split(/\s+/).join("|")})\\b|(?: [a-zåäö]+){1,4}\\((?:s|er)\\)`
export const NOUN = `((?:${COUNTED})(?: are\\b| were\\b)?)?`
const NAMED = new RegExp(`\\{(\\w+)\\}${NOUN}`, "g")
const PLACED = new RegExp(`\\{(\\d+)\\}${NOUN}`, "g")
const MARKED = new RegExp(`(%%|%s|%\\+?d)${NOUN}`, "g")

/** "1 card is" for "cards are"; of "card(s)" it takes the form that fits. */
const singular = (noun: string): string =>
  noun
    .replace(/dice\b/, "die")
    .replace(/ies\b/, "y")
    .replace(/s\b(?!\))|\(\w+\)/, "")
    .replace(/ are$/, " is")
    .replace(/ were$/, " was")

/** A value with the noun that follows it. */
export const counted = (value: unknown, noun = ""): string =>
  value + (value === 1 ? singular(noun) : noun.replace(/\((\w+)\)/, "$1"))

/** Fills `{name}` placeholders; one without a value stays as it is. */
export function fillNames(text: string, values: Record<string, unknown>): string {
  return text.replace(NAMED, (whole, name, noun) => {
    const value = own(values, name)
    return value === undefined ? whole : counted(value, noun)
  })
}

/** Fills `{0}`, `{1}` ... by position. */
export const fillPlaces = (text: string, values: readonly unknown[]): string =>
  text.replace(PLACED, (whole, place, noun) => (place in values ? counted(values[place], noun) : whole))

/** Fills `%s`, `%d` and `%+d` (a sign before every number) in their order; `%%` is a percent sign. */
export function fillMarks(text: string, values: readonly unknown[]): string {
  let next = 0
  return text.replace(MARKED, (whole, mark, noun) => {
    if (mark === "%%") return `%${noun ?? ""}`
    if (next >= values.length) return whole
    const value = values[next++]
    return (mark === "%+d" && Number(value) >= 0 ? "+" : "") + counted(value, noun)
  })
}

export const errorText = (error: unknown): string => (error instanceof Error ? error.message : String(error))
