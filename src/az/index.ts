import { draw } from "../kit/markup.ts"
import { between, eachOf, isRecord, isText } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { storedWins } from "../table/wins.ts"
import { azHubSvg } from "./art.ts"
import { AZ_DEFAULTS } from "./defaults.ts"

/** Azul, for two to four at one table, people and computers mixed. */
export const door: Activity = {
  code: "az",
  side: "table",
  defaults: AZ_DEFAULTS,
  allowed: {
    n: [2, 3, 4],
    names: eachOf(isText, 4),
    types: eachOf(["human", "computer"], 4),
    skills: eachOf(["easy", "normal", "hard"], 4),
    starter: ["0", "1", "2", "3", "random"],
    mode: ["base", "grey", "crystal1", "crystal2"],
    look: ["azul", "chocolate"],
    delay: between(0, 5000),
    think: [0.5, 1, 2],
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
