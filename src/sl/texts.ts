import { fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"

const text = lookup("sl")

export const slt = (key: string, values: Record<string, unknown> = {}): string => fillNames(text(key), values)
