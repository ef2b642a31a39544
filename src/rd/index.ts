import { draw } from "../kit/markup.ts"
import { change, whole } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { RD_ALLOWED, RD_DEFAULTS } from "./defaults.ts"
import { rdHubSvg } from "./fish.ts"
import { rdFill, rdName } from "./texts.ts"

/** Reefdash: schools of guppies race to the beach, and the big ones gobble the small. */
export const door: Activity = {
  code: "rd",
  side: "children",
  needs: ["sounds"],
  defaults: RD_DEFAULTS,
  allowed: RD_ALLOWED,
  complete(sub) {
    if (sub.v !== RD_DEFAULTS.v) change(sub, { v: RD_DEFAULTS.v, easy: RD_DEFAULTS.easy })
  },
  tile: {
    id: "tileFish",
    screen: "rdhome",
    tint: "sky",
    name: { sv: "Reefdash", en: "Reefdash", ru: "Гонка рыбок" },
    draw: box => draw(box, rdHubSvg()),
  },
  lines: {
    reefdash({ winner, turns }) {
      const who = rdName(whole(winner, 0, 3) ?? 0)
      return `${rdFill("rd_win", { who })} · ${rdFill("hist_turns", { n: Number(turns) || 0 })}`
    },
  },
  open: () => import("./room.ts"),
}
