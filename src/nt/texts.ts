import { fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"

const text = lookup("nt")

export const ntt = (key: string, values: Record<string, unknown> = {}): string => fillNames(text(key), values)
