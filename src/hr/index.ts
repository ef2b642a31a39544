import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readAll, readFile, readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { LEVELS } from "../table/seats.ts"
import { storeShapes } from "./art.ts"
import { HR_DEFAULTS } from "./defaults.ts"

/** Hare & Tortoise, a betting race: one person against one to four computers. */
export const door: Activity = {
  code: "hr",
  side: "table",
  defaults: HR_DEFAULTS,
  allowed: {
    n: between(2, 5),
    diff: LEVELS,
    series: [1, 3],
    speed: between(0, 5000),
    wins: between(0, 1e9),
    games: between(0, 1e9),
  },
  gathers: ["wins", "games"],
  read: readAll(readTable("hr"), readFile("hr_shapes.json", storeShapes)),
  tile: {
    id: "tileHr",
    screen: "hrhome",
    tint: "leaf",
    name: { sv: "Haren och sköldpaddan", en: "Hare & Tortoise", ru: "Заяц и черепаха" },
    draw: async box => (await import("./tile.ts")).drawTile(box),
  },
  lines: { hr: totalsLine },
  open: () => import("./room.ts"),
}
