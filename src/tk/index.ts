import { draw } from "../kit/markup.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { tkHubSvg } from "./art.ts"
import { TK_DEFAULTS, TK_MODES } from "./defaults.ts"

/** Tickrace: fourteen dice go into four equations, against the clock. */
export const door: Activity = {
  code: "tk",
  side: "table",
  defaults: TK_DEFAULTS,
  allowed: { mode: TK_MODES },
  read: readTable("tk"),
  tile: {
    id: "tileTk",
    screen: "tkhome",
    tint: "orange",
    name: { sv: "Tickrace", en: "Tickrace", ru: "Tickrace" },
    draw: box => draw(box, tkHubSvg()),
  },
  lines: { tk: ({ score, steps }) => `${Number(score) || 0} p · ${Number(steps) || 0} •` },
  open: () => import("./room.ts"),
}
