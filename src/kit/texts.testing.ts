import type { TextTable } from "./texts.ts"

/** The English language table of a `texts.json`. */
export const inEnglish = (texts: Record<string, { en?: string }>): TextTable => ({
  en: Object.fromEntries(Object.entries(texts).flatMap(([key, { en }]) => (en ? [[key, en]] : []))),
})
