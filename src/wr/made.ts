import { wardrobe } from "./art/wardrobe.ts"

export const made: Record<string, () => unknown> = { "wardrobix.json": wardrobe }
