import { fillNames, fillPlaces } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"

const text = lookup("lu")

/** A text with its values by position. */
export const pt = (key: string, ...values: unknown[]): string => fillPlaces(text(key), values)

/** An option or a tip, with its values by name. */
export const px = (key: string, vars: Record<string, unknown> = {}): string => fillNames(text(key), vars)

/** Every letter that a child sees passes here. */
export const luShown = (letters: string, upper: boolean): string => (upper ? letters : letters.toLowerCase())
