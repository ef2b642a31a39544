import { draw } from "../kit/markup.ts"
import { between, valuesOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { sdHubSvg } from "./art.ts"
import { SD_CHECKS, SD_DEFAULTS, SD_DIFFS, SD_SIZES } from "./defaults.ts"

const countsFrom = (least: number) => valuesOf(between(least, Number.MAX_SAFE_INTEGER))

/** Colour Sudoku: three sizes, and levels without end that are the same on every device. */
export const door: Activity = {
  code: "sd",
  side: "both",
  defaults: SD_DEFAULTS,
  allowed: {
    size: SD_SIZES,
    diff: SD_DIFFS,
    check: SD_CHECKS,
    lvl: countsFrom(1),
    solved: countsFrom(0),
    best: countsFrom(0),
  },
  gathers: ["lvl", "solved", "best"],
  read: readTable("sd"),
  tile: {
    id: "tileSd",
    screen: "sdhome",
    tint: "leaf",
    name: { sv: "Färgsudoku", en: "Colour Sudoku", ru: "Цветное судоку" },
    draw: box => draw(box, sdHubSvg()),
  },
  open: () => import("./room.ts"),
}
