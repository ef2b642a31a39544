import { lookup, oneDecimal } from "../shell/texts.ts"

/** A text of the player, the maker or the library, in the menu language. */
export const xvt = lookup("xv")

/** A size in MB, with one decimal. */
export const megabytes = (bytes: number): string => oneDecimal(bytes / 1048576)
