import { wardrobe } from "./art/wardrobe.ts"
import { setWardrobe, wrItemsIn } from "./data.ts"
import { type Outfit, wrPutOn } from "./outfit.ts"
import { type Layer, wrLayers } from "./place.ts"

export const made: Record<string, () => unknown> = { "wardrobix.json": wardrobe }

/** The bear in the first hat, top and glasses. */
export function tile(): Layer[] {
  setWardrobe(wardrobe())
  const outfit: Outfit = {}
  for (const [category, slot] of Object.entries({ hats: "head", tops: "top", glasses: "glasses" }))
    wrPutOn(outfit, slot, wrItemsIn(category)[0])
  return wrLayers("bear", outfit)
}
