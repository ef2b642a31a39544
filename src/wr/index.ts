import type { Activity } from "../shell/activity.ts"
import { readFile, readTable } from "../shell/content.ts"
import { setWardrobe } from "./data.ts"
import { WR_DEFAULTS, WR_SIDES } from "./defaults.ts"

/** Dressing animals. */
export const door: Activity = {
  code: "wr",
  side: "children",
  defaults: WR_DEFAULTS,
  allowed: { side: WR_SIDES },
  readFirst: readFile("wardrobix.json", setWardrobe),
  read: readTable("wr"),
  tile: {
    id: "tileWr",
    screen: "wrhome",
    tint: "sun",
    name: { sv: "Garderoben", en: "Wardrobix", ru: "Наряжалка" },
    draw: async box => (await import("./tile.ts")).drawTile(box),
  },
  lines: { wr: ({ steps }) => `${Number(steps) || 0} •` },
  open: () => import("./room.ts"),
}
