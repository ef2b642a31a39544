import { draw } from "../kit/markup.ts"
import { between, eachOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { isName } from "../table/seats.ts"
import { rkHubSvg } from "./art.ts"
import { RK_DEFAULTS, RK_KINDS } from "./defaults.ts"

/** Rack-O, for two to four, people and computers mixed. */
export const door: Activity = {
  code: "rk",
  side: "table",
  defaults: RK_DEFAULTS,
  allowed: {
    n: [2, 3, 4],
    kinds: eachOf(RK_KINDS, 4),
    names: eachOf(isName, 4),
    mrounds: between(1, 12),
  },
  read: readTable("rk"),
  tile: {
    id: "tileRk",
    screen: "rkhome",
    tint: "leaf",
    name: { sv: "Rack-O", en: "Rack-O", ru: "Rack-O" },
    draw: box => draw(box, rkHubSvg()),
  },
  lines: { rk: totalsLine },
  open: () => import("./room.ts"),
}
