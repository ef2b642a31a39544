import { convertArt } from "./art/convert.ts"

export const made: Record<string, () => unknown> = { "sl_art.json": convertArt }
