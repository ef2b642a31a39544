import { fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"

const ownText = lookup("ld")

/** A text of this activity's own table, in the menu language. */
export const ldt = (key: string, values?: Record<string, unknown>): string =>
  values ? fillNames(ownText(key), values) : ownText(key)
