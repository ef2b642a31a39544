/** A whole number; too long a one for a plain number comes as a BigInt or as its digits. */
export type Numeral = number | bigint | string

/** The most digits that can be typed. */
export const SU_MAX_DIGITS = 15
/** The most digits that the languages have words for. */
export const SAYABLE_DIGITS = 24

export const isNegative = (n: Numeral): boolean => String(n).startsWith("-")

/** The digits without sign and leading zeros. */
export const digitsOf = (n: Numeral): string => String(n).replace(/^-?0*(?=\d)/, "")

/** The digits of a typed number, however it was grouped; null when it is none. */
export function suParse(text: string): string | null {
  const bare = text.replace(/[\s.,_'’]/g, "")
  return /^\d+$/.test(bare) && bare.length <= SU_MAX_DIGITS ? digitsOf(bare) : null
}

/** In threes, without the sign. */
export const suGroupDigits = (n: Numeral): string =>
  String(n)
    .replace("-", "")
    .replace(/\B(?=(\d{3})+$)/g, "\u00a0")

/** The 3 of 345 is worth 300. */
export const worthOf = (digits: string, i: number): string => digits[i].padEnd(digits.length - i, "0")

/** Ones, tens and hundreds, then the same three paler. */
export const SU_PV = ["#2e9e4f", "#2b6fd6", "#d63a3a", "#6bbf7f", "#6ea4ee", "#ee8080"]

export const suPlaceColor = (place: number): string => SU_PV[place % SU_PV.length]
