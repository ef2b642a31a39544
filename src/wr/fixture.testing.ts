import { TABLES } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { wardrobe } from "./art/wardrobe.ts"
import { setWardrobe, type Wardrobe } from "./data.ts"
import texts from "./texts.json"
import captions from "./texts.ui.json"

const english = (table: Record<string, { en: string }>) => ({
  en: Object.fromEntries(Object.entries(table).map(([key, { en }]) => [key, en])),
})

/** The shipped wardrobe and its texts, as if the page had read them. */
export function openWardrobe(): Wardrobe {
  const made = wardrobe()
  setWardrobe(made)
  S.ui = "en"
  Object.assign(TABLES, { wr: english(texts), ui: english(captions) })
  return made
}
