import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { SU_DEFAULTS } from "./defaults.ts"
import texts from "./texts.json"

/** Sumfest as it starts, with English menus. */
export function startInEnglish(): void {
  S.ui = "en"
  S.voice = true
  S.su = { ...SU_DEFAULTS }
  TABLES.su = inEnglish(texts)
}
