import type { Language } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import type { MadeQuestion } from "./question.ts"
import { unitsInWords } from "./units.ts"
import { menuTag, SC_LANG, type Spoken } from "./voice.ts"

/** Topics whose answers are English words. */
export const SC_EN_ANS = ["en_words", "en_num", "en_opp", "en_gram"]

const ENGLISH = SC_LANG.en

const SIGNS: Record<Language, Record<string, string>> = {
  sv: { "+": "plus", "−": "minus", "×": "gånger", "÷": "delat med", "=": "är lika med", "?": "vad?" },
  en: { "+": "plus", "−": "minus", "×": "times", "÷": "divided by", "=": "equals", "?": "what?" },
  ru: { "+": "плюс", "−": "минус", "×": "умножить на", "÷": "разделить на", "=": "равно", "?": "сколько?" },
}

/** Signs as words; a question mark that stands alone asks for the missing number. */
export function spokenForm(text: string): string {
  const words = SIGNS[S.ui]
  // "сколько?" asks for a number, but between two numbers or letters a sign or a letter is missing
  const plain = S.ui === "ru" ? unitsInWords(text).replace(/([\p{L}\d]\s+)\?(?=\s)/gu, "$1...") : text
  return plain
    .replace(/(^|[\s=])\?(?=\s|$)/g, `$1 ${words["?"]} `)
    .replace(/[+−×÷=]/g, sign => ` ${words[sign]} `)
    .replace(/__+/g, " ... ")
}

const PICTOGRAM = /\p{Extended_Pictographic}/u

export const hasPictogram = (text: string): boolean => PICTOGRAM.test(text)

/** The question line, with a quoted English word said in English. */
function questionLine(text: string, topic: string): Spoken[] {
  const around = topic === "en_opp" ? ENGLISH : menuTag()
  if (topic === "en_trans" || topic === "en_opp") {
    // the odd pieces stood in quotation marks; a question mark left over is nothing to say
    const pieces = text
      .split(/[“”«]([^”»]*)[”»]/)
      .map((piece, i): Spoken => [piece, i % 2 ? ENGLISH : around])
    if (pieces.length > 1) return pieces.filter(([piece]) => /[\p{L}\d]/u.test(piece))
  }
  return [[text, topic === "en_gram" ? ENGLISH : around]]
}

/** What is said of a question: its line, what is shown large, and its choices. */
export function questionSpeech({ text, big, svg, kind, choices = [], topic }: MadeQuestion): Spoken[] {
  const parts = text ? questionLine(text, topic.id) : []
  if (big && !svg && !hasPictogram(big)) parts.push([big, topic.id === "en_gram" ? ENGLISH : menuTag()])
  if (kind === "choice" && choices.every(choice => choice.length <= 40)) {
    const tag = SC_EN_ANS.includes(topic.id) ? ENGLISH : menuTag()
    for (const choice of choices) parts.push([choice, tag])
  }
  // a question mark among the choices asks for nothing
  return parts.map(([said, tag]) => [said === "?" ? said : spokenForm(said), tag])
}
