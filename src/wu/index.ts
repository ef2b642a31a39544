import { draw } from "../kit/markup.ts"
import { between, eachOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { SEAT_TYPES } from "../table/seats.ts"
import { wuHubSvg } from "./art.ts"
import { WU_SETTINGS_DEFAULTS, WU_SKILLS } from "./defaults.ts"
import { wormNames } from "./texts.ts"

/** The worms: they grow by the throw of a colour die, and everybody guesses which one shows up first. */
export const door: Activity = {
  code: "wu",
  side: "children",
  defaults: WU_SETTINGS_DEFAULTS,
  allowed: { n: [2, 3, 4], types: eachOf(SEAT_TYPES, 4), skills: eachOf(WU_SKILLS, 4) },
  read: readTable("wu"),
  tile: {
    id: "tileWu",
    screen: "wuhome",
    tint: "leaf",
    name: { sv: "Maskarna", en: "The worms", ru: "Червячки" },
    draw: box => draw(box, wuHubSvg()),
  },
  lines: {
    wu({ moves, winners }) {
      const names = eachOf(between(0, 3))(winners) && wormNames(winners as number[])
      return `${Number(moves) || 0} •${names ? ` · 🏆 ${names}` : ""}`
    },
  },
  open: () => import("./room.ts"),
}
