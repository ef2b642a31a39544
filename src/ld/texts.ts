import { lookup } from "../shell/texts.ts"

/** A text of this activity's own table, in the menu language. */
export const ldt = lookup("ld")
