import { fillNames, textOf } from "../kit/texts.ts"
import { TABLES } from "./content.ts"
import { S } from "./settings.ts"

/** Where a language stands in a three-name list of a card theme. */
export const LANG_IDX = { en: 0, sv: 1, ru: 2 } as const

/** The text lookup of one language table, in the menu language. Values fill the `{name}` placeholders. */
export const lookup =
  (table: string) =>
  (key: string, values?: Record<string, unknown>): string => {
    const text = textOf(TABLES[table], S.ui, key)
    return values ? fillNames(text, values) : text
  }

/** A number with one decimal, as the menu language writes it. */
export const oneDecimal = (value: number): string =>
  value.toLocaleString(S.ui, { minimumFractionDigits: 1, maximumFractionDigits: 1, useGrouping: false })

/** A dash between words, as the menu language writes it. */
export const dash = (): string => ({ sv: " – ", en: " - ", ru: " — " })[S.ui]

export const t = lookup("ui")

export const tf: (key: string, values: Record<string, unknown>) => string = t
