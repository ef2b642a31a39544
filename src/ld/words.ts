import { own } from "../kit/records.ts"
import { capitalised, type Language, partOf } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import type { Lesson, MadeLesson, TriLangText, TriLangValue, Values } from "./model.ts"

const menuLanguage = (): Language => S.ui || "sv"

const PLACES: Record<string, number[]> = { en: [1, 0], ru: [2, 1, 0] }

/** The language's part of a text. A dash in it stays with the word before it, and never begins a line. */
export const ldL = (text: TriLangText, language = menuLanguage()): string =>
  partOf(text, own(PLACES, language) ?? [0]).replace(/(?<=\S) (?=[–—] )/g, "\u00a0")

/** The one of three texts that the menu language asks for, now. */
export const ldT = (sv: string, en: string, ru: string): string => ldL(`${sv}¦${en}¦${ru}`)

function noun(e: string, e2: string, forms: string) {
  const [sv, en, ru] = forms.split("¦").map(part => part.split(" "))
  return { e, e2, sv, en, ru }
}

/** What the maths lessons count. Russian has one, two to four, five and more, and one as a verb's object. */
export const LD_OBJ = {
  apple: noun("🍎", "🍏", "äpple äpplen¦apple apples¦яблоко яблока яблок яблоко"),
  cookie: noun("🍪", "🍪", "kaka kakor¦cookie cookies¦печенье печенья печений печенье"),
  meatball: noun(
    "🟤",
    "🟤",
    "köttbulle köttbullar¦meatball meatballs¦фрикаделька фрикадельки фрикаделек фрикадельку",
  ),
  fish: noun("🐟", "🐠", "fisk fiskar¦fish fish¦рыба рыбы рыб рыбу"),
  flower: noun("🌸", "🌼", "blomma blommor¦flower flowers¦цветок цветка цветков цветок"),
  ball: noun("⚽", "🏀", "boll bollar¦ball balls¦мяч мяча мячей мяч"),
  star: noun("⭐", "🌟", "stjärna stjärnor¦star stars¦звезда звезды звёзд звезду"),
  car: noun("🚗", "🚕", "bil bilar¦car cars¦машина машины машин машину"),
  duck: noun("🦆", "🐤", "anka ankor¦duck ducks¦утка утки уток утку"),
  balloon: noun("🎈", "🎈", "ballong ballonger¦balloon balloons¦шарик шарика шариков шарик"),
}

export type Noun = keyof typeof LD_OBJ

const word = (sv: string, en: string, ru: string): TriLangValue => ({ sv, en, ru })

const eater = (o: Noun, pic: string, eat: TriLangValue, ate: string, hungry: string) => ({
  o,
  eat,
  ate: word("äter upp", "eats up", ate),
  hungry: word("hungrig", "hungry", hungry),
  pic,
})

/** Who eats what. The Russian verbs have the eater's gender. */
export const LD_PAIRS = [
  eater("meatball", "🐶", word("hunden", "the dog", "собака"), "съела", "проголодалась"),
  eater("cookie", "🐻", word("björnen", "the bear", "медведь"), "съел", "проголодался"),
  eater("fish", "🐱", word("katten", "the cat", "кошка"), "съела", "проголодалась"),
  eater("apple", "🐴", word("hästen", "the horse", "лошадь"), "съела", "проголодалась"),
]

/** Each child's name, and the name as it stands after the Russian "у". */
export const LD_KIDS = [
  ["Kalle", "Sam", "Миша", "Миши"],
  ["Jonas", "Max", "Коля", "Коли"],
  ["Lisa", "Amy", "Лена", "Лены"],
  ["Omar", "Ben", "Саша", "Саши"],
].map(([sv, en, ru, genitive]) => [word(sv, en, ru), word(sv, en, genitive)])

/** Which Russian form a whole number takes: that of one (0), of two to four (1), or of five and more (2). */
export function russianForm(n: number): 0 | 1 | 2 {
  const [ones, last] = [n % 10, n % 100]
  if (last >= 11 && last <= 14) return 2
  return ones === 1 ? 0 : ones >= 2 && ones <= 4 ? 1 : 2
}

export function ldNoun(n: number, key: Noun, accusative = false, language = menuLanguage()): string {
  const forms = LD_OBJ[key]
  if (language === "ru") return `${n} ${forms.ru[russianForm(n) || (accusative ? 3 : 0)]}`
  return `${n} ${forms[language === "en" ? "en" : "sv"][n === 1 ? 0 : 1]}`
}

/** Fills "{a}", "{Eater}" (`eater` with a capital), "{a:o}" (a number with the noun in `o`) and "{a:o!}". */
export function ldFill(template: TriLangText, values: Values, language = menuLanguage()): string {
  const text = (name: string) => {
    const value = own(values, name)
    return typeof value === "object" ? value[language] || value.en || value.sv : value?.toString()
  }
  return ldL(template, language).replace(/\{(\w+)(?::(\w+)(!)?)?\}/g, (whole, name, counted, object) => {
    const capital = !Object.hasOwn(values, name) && /^[A-Z]/.test(name)
    const value = text(capital ? name[0].toLowerCase() + name.slice(1) : name)
    if (value === undefined) return whole
    if (counted) return ldNoun(Number(value), text(counted) as Noun, !!object, language)
    return capital ? capitalised(value) : value
  })
}

/** A lesson's steps with their texts filled, in the menu language of this moment. */
export function ldMakeLesson(lesson: Lesson, first: boolean): MadeLesson {
  const { V, steps } = lesson.make(first)
  return {
    V,
    steps: steps.map(({ say, scene, eq }) => ({ say: ldFill(say, V), scene, eq: ldFill(eq ?? "", V) })),
  }
}
