import { own } from "../kit/records.ts"
import { lookup } from "../shell/texts.ts"

const find = lookup("cg")

/** Numbers: "+d" with a sign, "d" whole, ".1f" with that many decimals. */
function formatted(value: unknown, format: string | undefined): string {
  const decimals = /^\.(\d)f$/.exec(format ?? "")
  if (decimals) return Number(value).toFixed(Number(decimals[1]))
  if (format !== "d" && format !== "+d") return String(value)
  const whole = String(Math.trunc(Number(value)))
  return format === "+d" && Number(value) >= 0 ? `+${whole}` : whole
}

/** Fills `{name}` and `{name:format}`; one without a value stays as it is. */
export const fillFormats = (text: string, values: Record<string, unknown>): string =>
  text.replace(/\{(\w+)(?::([^}]*))?\}/g, (place, name, format) => {
    const value = own(values, name)
    return value === undefined ? place : formatted(value, format)
  })

/** A text of the card games in the menu language, else in English, else its key. */
export const cgt = (key: string, values?: Record<string, unknown>): string =>
  values ? find(key, values, fillFormats) : find(key)

/** A seat's name inside a sentence, after "by" or "to": a person without a name is "dig" there, not "Du". */
export const asObject = (name: string): string => (name === cgt("seat_you") ? cgt("seat_you_object") : name)
