import { fillMarks, type TextTable, textOf } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import { lookup } from "../shell/texts.ts"
import type { LogEntry } from "./rules.ts"
import { M_PATTERNS, type Pattern } from "./tables.ts"

/** The texts that show also without the language table. */
export const MX: TextTable = {
  en: {
    tap_pick: "Tap a tile in the market - or take the sand dollars from one row.",
    tap_spot: "Tap a green number in your next column: it shows what that spot gives.",
    tap_token: "It fits only with a towel token: tap a pattern in the large picture.",
    no_fit_tokens: "It fits nowhere like this.",
    place_here: "Place here",
    others: "The other beaches",
    resume: "Continue the game",
    rules: "Rules",
    spare_tap: "Nothing fits: tap any tile in the market to lay it as a spare towel.",
    deva_title: "Deva",
  },
  sv: {
    tap_pick: "Tryck på en bricka på marknaden – eller ta sanddollarna från en rad.",
    tap_spot: "Tryck på en grön siffra i din nästa kolumn: den visar vad platsen ger.",
    tap_token: "Den passar bara med en handdukslapp: tryck på ett mönster i den stora bilden.",
    no_fit_tokens: "Så här passar den ingenstans.",
    place_here: "Lägg här",
    others: "De andra stränderna",
    resume: "Fortsätt spelet",
    rules: "Regler",
    spare_tap: "Inget passar: tryck på valfri bricka på marknaden för att lägga den som reservhandduk.",
    deva_title: "Deva",
  },
  ru: {
    tap_pick: "Нажми на плитку на рынке — или забери песчаные доллары из одного ряда.",
    tap_spot: "Нажми на зелёное число в следующей колонке: оно показывает, что даёт это место.",
    tap_token: "Она подойдёт только с заплаткой: нажми на узор на большой картинке.",
    no_fit_tokens: "Так она никуда не подходит.",
    place_here: "Положить сюда",
    others: "Другие пляжи",
    resume: "Продолжить игру",
    rules: "Правила",
    spare_tap:
      "Ничего не подходит: нажми на любую плитку на рынке, чтобы положить её как запасное полотенце.",
    deva_title: "Deva",
  },
}

const text = lookup("deva")

export const mt = (key: string, ...values: unknown[]): string =>
  text(key) === key ? fillMarks(textOf(MX, S.ui, key), values) : text(key, values, fillMarks)

/** A label that names its key only where there is likely to be one. */
export const keyLabel = (key: string): string =>
  matchMedia("(any-pointer: fine)").matches ? mt(key) : mt(key).replace(/\s*\(Esc\)/, "")

export const patternName = (pattern: Pattern): string => mt(`pat_${pattern}`)

export const mLogLine = ([key, args]: LogEntry): string =>
  mt(key, ...args.map(arg => (M_PATTERNS.includes(arg as Pattern) ? patternName(arg as Pattern) : arg)))
