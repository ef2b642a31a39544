import { own } from "../kit/records.ts"
import { fillNames, fillPlaces, type Language } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import { lookup } from "../shell/texts.ts"

/** The options, buttons and tips. */
export const LUX: Record<string, Record<Language, string>> = {
  lang: { sv: "Språk", en: "Language", ru: "Язык" },
  case: { sv: "Bokstäver", en: "Letters", ru: "Буквы" },
  more: { sv: "Fler val", en: "More options", ru: "Ещё настройки" },
  decoys: { sv: "Extra bokstäver", en: "Extra letters", ru: "Лишние буквы" },
  help: { sv: "Hjälp efter fel val", en: "Help after wrong picks", ru: "Помощь после ошибок" },
  show: { sv: "Visa ordet (att skriva av)", en: "Show the word (copying)", ru: "Показать слово (списывать)" },
  shuffle: { sv: "Orden i slumpad ordning", en: "Words in random order", ru: "Слова в случайном порядке" },
  none: { sv: "Inga", en: "None", ru: "Нет" },
  few: { sv: "Några", en: "A few", ru: "Немного" },
  many: { sv: "Många", en: "Many", ru: "Много" },
  hint: { sv: "Visa mig", en: "Show me", ru: "Покажи мне" },
  undo: { sv: "Ta tillbaka", en: "Take back", ru: "Вернуть" },
  next: { sv: "Nästa ord", en: "Next word", ru: "Следующее слово" },
  mix: { sv: "Tio slumpade ord", en: "Ten random words", ru: "Десять случайных слов" },
  off: { sv: "Av", en: "Off", ru: "Выкл" },
  tip_later: {
    sv: "Tips: {l} finns i ordet, men kommer senare. Nästa bokstav är {x}.",
    en: "Tip: {l} is in the word, but it comes later. The next letter is {x}.",
    ru: "Подсказка: {l} есть в слове, но позже. Следующая буква: {x}.",
  },
  tip_decoy: {
    sv: "Tips: {l} finns inte i det här ordet alls. Nästa bokstav är {x}.",
    en: "Tip: {l} is not in this word at all. The next letter is {x}.",
    ru: "Подсказка: буквы {l} в этом слове нет. Следующая буква: {x}.",
  },
}

const text = lookup("lu")

/** A text with its values by position. */
export const pt = (key: string, ...values: unknown[]): string => text(key, values, fillPlaces)

/** An option or a tip, with its values by name. */
export function px(key: string, vars: Record<string, unknown> = {}): string {
  const texts = own(LUX, key)
  return fillNames(texts?.[S.ui] ?? texts?.en ?? key, vars)
}

/** Every letter that a child sees passes here. */
export const luShown = (letters: string, upper: boolean): string => (upper ? letters : letters.toLowerCase())
