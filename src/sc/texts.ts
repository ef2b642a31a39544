import { fillPlaces, type Language, partOf } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import { lookup } from "../shell/texts.ts"

/** A text of this activity's own table, in the menu language. */
export const sct = lookup("sc")

/** Which part of a text to read first. Two parts are plain vocabulary: Swedish and Russian. */
const PLACES: Record<"two" | "three", Record<Language, number[]>> = {
  two: { sv: [0, 1], en: [0, 1], ru: [1, 0] },
  three: { sv: [0, 1], en: [1, 0], ru: [2, 1, 0] },
}

/** The menu language's part of a text "Swedish¦English¦Russian" or "Swedish¦Russian". */
export function scL(text: string): string {
  const first = text.indexOf("¦")
  if (first < 0) return text
  return partOf(text, PLACES[text.includes("¦", first + 1) ? "three" : "two"][S.ui])
}

export const decimalSign = (): string => (S.ui === "en" ? "." : ",")

/** A number as the menu language writes it. */
export const scFmt = (n: number): string => String(Math.round(n * 1e9) / 1e9).replace(".", decimalSign())

export const scFill = fillPlaces

/** A three-language prompt with its values, numbers written as the menu language does. */
export const prompt = (text: string, ...values: (string | number)[]): string =>
  scFill(
    scL(text),
    values.map(value => (typeof value === "number" ? scFmt(value) : value)),
  )
