import { roundHalfEven } from "../../kit/numbers.ts"

/* What a word is. Reading, drawing and cues all count a page's words by `xvTokenize`. */

export const XV_PAUSE_NONE = 0
export const XV_PAUSE_COMMA = 1
export const XV_PAUSE_SENTENCE = 2
export const XV_PAUSE_PARA = 3

/** The extra ms after a word, by the kind of its pause. */
export const XV_PAUSE_EXTRA = [0, 220, 520, 900]

export type WordToken = [start: number, end: number, word: string, key: string, pause: number]

const WORD = /[\p{L}\p{N}]+(?:['’-][\p{L}\p{N}]+)*/gu

function pauseOf(gap: string): number {
  if (gap.indexOf("\n") !== gap.lastIndexOf("\n")) return XV_PAUSE_PARA
  if (/[.!?…]/.test(gap)) return XV_PAUSE_SENTENCE
  return /[,;:–—\n]/.test(gap) ? XV_PAUSE_COMMA : XV_PAUSE_NONE
}

export const xvWordKey = (word: string): string => word.replaceAll("’", "'").toLowerCase()

export function xvTokenize(text?: string | null): WordToken[] {
  if (!text) return []
  const words = [...text.matchAll(WORD)]
  return words.map(({ 0: word, index }, i) => {
    const end = index + word.length
    return [index, end, word, xvWordKey(word), pauseOf(text.slice(end, words[i + 1]?.index))]
  })
}

/** "bank{2}" is the second meaning of a word, with a recording of its own. Gives the senses by token. */
export function xvSplitSenses(raw?: string | null): [text: string, senses: Record<number, number>] {
  if (!raw?.includes("{")) return [raw ?? "", {}]
  const marks = new Map<number, number>()
  let removed = 0
  const text = raw.replace(/\{(\d{1,2})\}/g, (mark, sense, at) => {
    marks.set(at - removed, Number(sense))
    removed += mark.length
    return ""
  })
  const senses: Record<number, number> = {}
  xvTokenize(text).forEach(([, end], i) => {
    if (marks.has(end)) senses[i] = marks.get(end)!
  })
  return [text, senses]
}

export function xvTokensWithSenses(raw?: string | null): WordToken[] {
  const [text, senses] = xvSplitSenses(raw)
  const tokens = xvTokenize(text)
  tokens.forEach((token, i) => {
    if (senses[i] >= 2) token[3] += `_${senses[i]}`
  })
  return tokens
}

export const xvBaseKey = (key: string): string => key.replace(/_\d+$/, "")

/** Names that some file systems keep for themselves. */
export const XV_RESERVED = "con prn aux nul com1 com2 com3 com4 lpt1 lpt2 lpt3".split(" ")

/** A word's key as a file name. */
export function xvWordStem(key: string): string {
  const stem = key.replace(/[<>:"/\\|?*]|[^ -\uffff]/g, "_").replace(/^[. ]+|[. ]+$/g, "")
  return !stem || XV_RESERVED.includes(stem.toLowerCase()) ? `${stem}_` : stem
}

export const xvEstimateWordMs = (word: string, base: number): number =>
  Math.trunc(base + 18 * Math.max(0, word.length - 4))

export const xvRound = roundHalfEven
