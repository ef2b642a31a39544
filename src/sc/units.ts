import { own } from "../kit/records.ts"
import { S } from "../shell/settings.ts"

/** How Russian writes a unit, and what it says after 1, 2 and 5. */
const RUSSIAN: Record<string, [written: string, one: string, two: string, five: string]> = {
  kr: ["кр.", "крона", "кроны", "крон"],
  km: ["км", "километр", "километра", "километров"],
  m: ["м", "метр", "метра", "метров"],
  cm: ["см", "сантиметр", "сантиметра", "сантиметров"],
  "cm²": ["см²", "квадратный сантиметр", "квадратных сантиметра", "квадратных сантиметров"],
  mm: ["мм", "миллиметр", "миллиметра", "миллиметров"],
  kg: ["кг", "килограмм", "килограмма", "килограммов"],
  hg: ["гг", "гектограмм", "гектограмма", "гектограммов"],
  g: ["г", "грамм", "грамма", "граммов"],
  l: ["л", "литр", "литра", "литров"],
  dl: ["дл", "децилитр", "децилитра", "децилитров"],
  cl: ["сл", "сантилитр", "сантилитра", "сантилитров"],
  ml: ["мл", "миллилитр", "миллилитра", "миллилитров"],
  h: ["ч", "час", "часа", "часов"],
  min: ["мин", "минута", "минуты", "минут"],
  s: ["с", "секунда", "секунды", "секунд"],
}

/** A unit as the menu language writes it. Tables and keys hold its Latin name. */
export const scUnit = (unit: string): string => (S.ui === "ru" && own(RUSSIAN, unit)?.[0]) || unit

const SPOKEN = new Map(Object.values(RUSSIAN).map(([written, ...forms]) => [written.replace(".", ""), forms]))
const FORM: Partial<Record<Intl.LDMLPluralRule, number>> = { one: 0, few: 1, other: 1 }

/** Russian units in full after a number or its question mark: a voice takes "с" and "г" for other words. */
export const unitsInWords = (text: string): string =>
  // the point of "кр." goes, unless it ends the sentence
  text.replace(
    /(\d[\d,]*|\?)(\s)([а-я]+)(?![\p{L}\d²])(?:\.(?!\s+\p{Lu}))?/gu,
    (all, amount, space, unit) => {
      const forms = SPOKEN.get(unit)
      if (!forms) return all
      const rule =
        amount === "?" ? "many" : new Intl.PluralRules("ru").select(Number(amount.replace(",", ".")))
      return amount + space + forms[FORM[rule] ?? 2]
    },
  )
