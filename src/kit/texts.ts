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

/** Fills `{name}` placeholders; one without a value stays as it is. */
export function fillNames(text: string, values: Record<string, unknown>): string {
  return text.replace(/\{(\w+)\}/g, (whole, name) => {
    const value = own(values, name)
    return value === undefined ? whole : String(value)
  })
}

/** Fills `{0}`, `{1}` ... by position. */
export const fillPlaces = (text: string, values: readonly unknown[]): string =>
  text.replace(/\{(\d+)\}/g, (whole, place) =>
    Number(place) < values.length ? String(values[Number(place)]) : whole,
  )

/** Fills `%s`, `%d` and `%+d` (a sign before every number) in their order; `%%` is a percent sign. */
export function fillMarks(text: string, values: readonly unknown[]): string {
  let next = 0
  return text.replace(/%%|%s|%\+?d/g, mark => {
    if (mark === "%%") return "%"
    if (next >= values.length) return mark
    const value = values[next++]
    return mark === "%+d" && Number(value) >= 0 ? `+${value}` : String(value)
  })
}

export const errorText = (error: unknown): string => (error instanceof Error ? error.message : String(error))
