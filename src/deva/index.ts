import { draw } from "../kit/markup.ts"
import { eachOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { mHubSvg } from "./art.ts"
import { DEVA_DEFAULTS } from "./defaults.ts"

/** Deva: towels are laid side by side on a beach, and matching patterns score. */
export const door: Activity = {
  code: "deva",
  side: "table",
  defaults: DEVA_DEFAULTS,
  allowed: {
    players: [2, 3, 4],
    types: eachOf(["human", "computer"], 4),
    skills: eachOf(["easy", "normal", "hard"], 4),
    mode: ["base", "crab", "both"],
    maxOut: [1, 2],
  },
  read: readTable("deva"),
  tile: {
    id: "tileDeva",
    screen: "devahome",
    tint: "sky",
    name: { sv: "Deva", en: "Deva", ru: "Deva" },
    draw: box => draw(box, mHubSvg()),
  },
  open: () => import("./room.ts"),
}
