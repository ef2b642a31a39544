import { draw } from "../kit/markup.ts"
import { between, eachOf, isRecord, isText } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { LEVELS, SEAT_TYPES } from "../table/seats.ts"
import { storedWins } from "../table/wins.ts"
import { lvHubSvg } from "./art.ts"
import { LV_DEFAULTS, LV_TIES } from "./defaults.ts"
import { lvMoney } from "./money.ts"

/** Las Vegas, a dice game for two to five at one device, with all its expansions. */
export const door: Activity = {
  code: "lv",
  side: "table",
  defaults: LV_DEFAULTS,
  allowed: {
    n: between(2, 5),
    names: eachOf(name => isText(name) && name.length <= 60, 5),
    types: eachOf(SEAT_TYPES, 5),
    skills: eachOf(LEVELS, 5),
    tie: LV_TIES,
    delay: between(0, 5000),
  },
  gathers: ["stats"],
  complete(sub, { stats }) {
    Object.assign(sub.stats as object, { wins: storedWins(isRecord(stats) && stats.wins) })
  },
  read: readTable("lv"),
  tile: {
    id: "tileLv",
    screen: "lvhome",
    tint: "sun",
    name: { sv: "Las Vegas", en: "Las Vegas", ru: "Лас-Вегас" },
    draw: box => draw(box, lvHubSvg()),
  },
  lines: { lv: summary => totalsLine(summary, "totals", lvMoney) },
  open: () => import("./room.ts"),
}
