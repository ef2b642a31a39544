import { draw } from "../kit/markup.ts"
import { between, eachOf, isRecord, isText } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { LEVELS, SEAT_TYPES } from "../table/seats.ts"
import { storedWins } from "../table/wins.ts"
import { azHubSvg } from "./art.ts"
import { AZ_DEFAULTS, AZ_LOOKS, AZ_MODE_ORDER, AZ_STARTERS, AZ_THINKING } from "./defaults.ts"

/** Azul, for two to four at one table, people and computers mixed. */
export const door: Activity = {
  code: "az",
  side: "table",
  defaults: AZ_DEFAULTS,
  allowed: {
    n: [2, 3, 4],
    names: eachOf(isText, 4),
    types: eachOf(SEAT_TYPES, 4),
    skills: eachOf(LEVELS, 4),
    starter: AZ_STARTERS,
    mode: AZ_MODE_ORDER,
    look: AZ_LOOKS,
    delay: between(0, 5000),
    think: AZ_THINKING,
  },
  gathers: ["stats"],
  complete(sub, { stats }) {
    Object.assign(sub.stats as object, { wins: storedWins(isRecord(stats) && stats.wins) })
  },
  read: readTable("az"),
  tile: {
    id: "tileAz",
    screen: "azhome",
    tint: "sky",
    name: { sv: "Azul", en: "Azul", ru: "Azul" },
    draw: box => draw(box, azHubSvg()),
  },
  lines: { az: totalsLine },
  open: () => import("./room.ts"),
}
