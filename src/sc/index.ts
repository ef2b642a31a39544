import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { SC_DEFAULTS } from "./defaults.ts"
import { drawTile } from "./hub.ts"

/** A quiz for school years 1 to 6, in five subjects. */
export const door: Activity = {
  code: "sc",
  defaults: SC_DEFAULTS,
  complete(sub) {
    if (typeof sub.tick !== "number") sub.tick = 0
  },
  read: readTable("sc"),
  tile: {
    id: "tileSc",
    screen: "schome",
    tint: "sky",
    name: { sv: "Skolträning", en: "School training", ru: "Школьная тренировка" },
    draw: drawTile,
  },
  open: () => import("./room.ts"),
}
