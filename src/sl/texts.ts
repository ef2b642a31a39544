import { lookup } from "../shell/texts.ts"

export const slt = lookup("sl")
