import { fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"

const ownText = lookup("xv")

/** A text of the player, the maker or the library, in the menu language. */
export const xvt = (key: string, vars?: Record<string, unknown>): string =>
  vars ? fillNames(ownText(key), vars) : ownText(key)

/** A size in MB, with one decimal. */
export const megabytes = (bytes: number): string => (bytes / 1048576).toFixed(1)
