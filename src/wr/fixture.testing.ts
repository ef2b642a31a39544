import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { wardrobe } from "./art/wardrobe.ts"
import { setWardrobe, type Wardrobe } from "./data.ts"
import texts from "./texts.json"
import captions from "./texts.ui.json"

/** The shipped wardrobe and its texts, as if the page had read them. */
export function openWardrobe(): Wardrobe {
  const made = wardrobe()
  setWardrobe(made)
  S.ui = "en"
  Object.assign(TABLES, { wr: inEnglish(texts), ui: inEnglish(captions) })
  return made
}
