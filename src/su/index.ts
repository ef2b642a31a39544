import { draw } from "../kit/markup.ts"
import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { CLOCK_MODES, LARGEST_TYPED, SU_DEFAULTS } from "./defaults.ts"
import { countPicture } from "./tile.ts"
import { suLoadIndex } from "./voice-state.ts"

/** Counting, saying numbers, the apple calculator and the clock. */
export const door: Activity = {
  code: "su",
  side: "children",
  needs: ["sounds", "numsounds"],
  defaults: SU_DEFAULTS,
  allowed: {
    nlang: ["sv", "en", "ru"],
    from: between(0, LARGEST_TYPED),
    to: between(0, LARGEST_TYPED),
    step: between(1, LARGEST_TYPED),
    pause: between(0, 60_000),
    sayRange: between(1, LARGEST_TYPED),
    clockMode: CLOCK_MODES,
  },
  complete(sub, _stored, { lang }) {
    // the numbers follow Russian cards, there and back, until somebody has picked their language
    if (sub.touched === true) return
    if (lang === "ru") sub.nlang = "ru"
    else if (sub.nlang === "ru") sub.nlang = SU_DEFAULTS.nlang
  },
  read: async now => (await Promise.all([readTable("su")(now), suLoadIndex(now)]))[0],
  tile: {
    id: "tileSu",
    screen: "suhome",
    tint: "orange",
    name: { sv: "Talfest", en: "Sumfest", ru: "Праздник чисел" },
    draw: box => draw(box, countPicture()),
  },
  lines: {
    su: ({ n, right, tried }) =>
      `${Number(n) || 0} •${tried ? ` · ${Number(right) || 0}/${Number(tried) || 0}` : ""}`,
  },
  open: () => import("./room.ts"),
}
