import { lookup } from "../shell/texts.ts"

export const ntt = lookup("nt")
