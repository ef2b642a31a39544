import { eachOf, isText, valuesOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { DATA, readTable } from "../shell/content.ts"
import { loadEmoji } from "../shell/emoji.ts"
import { contentRead } from "../shell/loading.ts"
import { SC_DEFAULTS } from "./defaults.ts"
import { drawTile, scHubLinks } from "./hub.ts"

/** A quiz for school years 1 to 6, in five subjects. */
export const door: Activity = {
  code: "sc",
  side: "children",
  needs: ["emoji"],
  defaults: SC_DEFAULTS,
  allowed: {
    order: ["grade", "subject"],
    best: valuesOf(Number.isFinite),
    last: valuesOf(Number.isFinite),
    recent: eachOf(isText),
  },
  gathers: ["best", "rounds", "last", "tick", "recent"],
  ownTableOnly: true,
  async started() {
    if (DATA.variant !== "kidsweb") return
    await Promise.all([contentRead(), loadEmoji()])
    scHubLinks()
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
