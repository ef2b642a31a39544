import { countedText, fillNames, textOf, type Values } from "../kit/texts.ts"
import { TABLES } from "./content.ts"
import { S } from "./settings.ts"

/** Where a language stands in a three-name list of a card theme. */
export const LANG_IDX = { en: 0, sv: 1, ru: 2 } as const

/**
 * The text lookup of one language table, in the menu language. Values fill its `{name}` placeholders, or others by
 * another `fill`; a `key.one` gives the singular after a figure of one.
 */
export const lookup =
  (table: string) =>
  <V extends Values = Record<string, unknown>>(
    key: string,
    values?: V,
    fill: (text: string, values: V) => string = fillNames as never,
  ): string =>
    values ? fill(countedText(TABLES[table], S.ui, key, values), values) : textOf(TABLES[table], S.ui, key)

/** A number with one decimal, as the menu language writes it. */
export const oneDecimal = (value: number): string =>
  value.toLocaleString(S.ui, { minimumFractionDigits: 1, maximumFractionDigits: 1, useGrouping: false })

/** How the menu language writes dates. The day comes first in English too, as in the other languages. */
export const dateLocale = (): string => (S.ui === "en" ? "en-GB" : S.ui)

/** A dash between words, as the menu language writes it. In Swedish and Russian it never begins a line. */
export const dash = (): string => ({ sv: "\u00a0– ", en: " - ", ru: "\u00a0— " })[S.ui]

export const t = lookup("ui")

export const tf: (key: string, values: Record<string, unknown>) => string = t
