import { draw } from "../kit/markup.ts"
import { cdHtml } from "../pk/card-face.ts"
import "../pk/card-face.css"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { CG_DEFAULTS, cgComplete } from "./defaults.ts"
import "./tile.css"

export const door: Activity = {
  code: "cg",
  side: "table",
  needs: ["rules"],
  defaults: CG_DEFAULTS,
  complete: cgComplete,
  read: readTable("cg"),
  tile: {
    id: "tileCg",
    screen: "cghub",
    tint: "leaf",
    name: { sv: "Kortspel", en: "Card games", ru: "Карточные игры" },
    draw: box =>
      draw(
        box,
        [..."SHDC"].map((suit, i) => cdHtml(14 - i, suit, { size: "lg" })),
      ),
  },
  lines: { cg: summary => totalsLine(summary, "scores") },
  open: () => import("./room.ts"),
}
