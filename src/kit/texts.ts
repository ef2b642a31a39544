import { isRecord, own } from "./records.ts"

export type Language = "sv" | "en" | "ru"

/** A language table as the content files hold it: a record of texts for each language. */
export type TextTable = Partial<Record<Language, Record<string, string>>>

const textIn = (table: TextTable | undefined, language: Language, key: string): string | undefined => {
  const texts = table?.[language]
  const text = isRecord(texts) ? own(texts, key) : undefined
  return typeof text === "string" ? text : undefined
}

/** The text in the wished language, else the English one, else the key itself. */
export const textOf = (table: TextTable | undefined, language: Language, key: string): string =>
  textIn(table, language, key) ?? textIn(table, "en", key) ?? key

/** What fills a text: by name, or in order. */
export type Values = Record<string, unknown> | readonly unknown[]

/** `{name}`, `{0}`, `{name:format}`, `%s`, `%d` and `%+d`. */
const PLACEHOLDER = /(\{\w+(?::[^}]*)?\}|%\+?[sd])/

/**
 * The text for those values, not filled yet. Its `key.one`, where the language has one, is the same text with
 * everything in the singular: the words after each figure of one come from there, "{n} card is" for "{n} cards are".
 * Words before the first figure go with it.
 */
export function countedText(
  table: TextTable | undefined,
  language: Language,
  key: string,
  values: Values,
): string {
  const text = textOf(table, language, key)
  const spoken = textIn(table, language, key) === undefined ? "en" : language
  const one = textIn(table, spoken, `${key}.one`)?.split(PLACEHOLDER)
  if (!one) return text
  const parts = text.split(PLACEHOLDER)
  const given = new Map(Object.entries(values))
  let marks = 0
  const isOne = parts.map(
    (part, i) => i % 2 === 1 && given.get(/^\{(\w+)/.exec(part)?.[1] ?? String(marks++)) === 1,
  )
  return parts.map((part, i) => (i % 2 === 0 && isOne[Math.max(1, i - 1)] ? one[i] : part)).join("")
}

/** A text with one part for each language, parted by "¦": the first of the wished places that isn't empty. */
export function partOf(text: string, places: readonly number[]): string {
  const parts = text.split("¦")
  for (const place of places) if (parts[place]) return parts[place]
  return ""
}

export const capitalised = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)

/** Fills `{name}` placeholders; one without a value stays as it is. */
export const fillNames = (text: string, values: Record<string, unknown>): string =>
  text.replace(/\{(\w+)\}/g, (whole, name) => {
    const value = own(values, name)
    return value === undefined ? whole : String(value)
  })

/** Fills `{0}`, `{1}` ... by position. */
export const fillPlaces = (text: string, values: readonly unknown[]): string =>
  text.replace(/\{(\d+)\}/g, (whole, place) => (place in values ? String(values[place]) : whole))

/** Fills `%s`, `%d` and `%+d` (a sign before every number) in their order; `%%` is a percent sign. */
export function fillMarks(text: string, values: readonly unknown[]): string {
  let next = 0
  return text.replace(/%%|%s|%\+?d/g, mark => {
    if (mark === "%%") return "%"
    if (next >= values.length) return mark
    const value = values[next++]
    return (mark === "%+d" && Number(value) >= 0 ? "+" : "") + value
  })
}

export const errorText = (error: unknown): string => (error instanceof Error ? error.message : String(error))
