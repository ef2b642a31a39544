import type { Activity } from "../shell/activity.ts"
import { readFile, readTable } from "../shell/content.ts"
import { setWardrobe } from "./data.ts"
import { WR_DEFAULTS, WR_SIDES } from "./defaults.ts"

/** Dressing animals. */
export const door: Activity = {
  code: "wr",
  defaults: WR_DEFAULTS,
  allowed: { side: WR_SIDES },
  readFirst: readFile("wardrobix.json", setWardrobe),
  read: readTable("wr"),
  tile: {
    id: "tileWr",
    screen: "wrhome",
    tint: "sun",
    name: { sv: "Garderoben", en: "Wardrobix", ru: "Наряжалка" },
    fromContent: true,
    draw: () => void import("./tile.ts").then(({ wrPicHub }) => wrPicHub()).catch(console.warn),
  },
  lines: { wr: ({ steps }) => `${Number(steps) || 0} •` },
  open: () => import("./room.ts"),
}
