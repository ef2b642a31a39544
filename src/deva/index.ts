import { draw } from "../kit/markup.ts"
import { eachOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { LEVELS, SEAT_TYPES } from "../table/seats.ts"
import { mHubSvg } from "./art.ts"
import { DEVA_DEFAULTS, M_MODES } from "./defaults.ts"

/** Deva: towels are laid side by side on a beach, and matching patterns score. */
export const door: Activity = {
  code: "deva",
  side: "table",
  defaults: DEVA_DEFAULTS,
  allowed: {
    players: [2, 3, 4],
    types: eachOf(SEAT_TYPES, 4),
    skills: eachOf(LEVELS, 4),
    mode: M_MODES,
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
