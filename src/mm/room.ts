import bullseye from "drawing:bullseye"
import puzzle from "drawing:puzzle-piece"
import stopwatch from "drawing:stopwatch"
import type { Room } from "../shell/activity.ts"
import { addSigns } from "../shell/signs.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { mmStop, mmWire } from "./game.ts"
import { mmRenderHome } from "./home.ts"
import { mmReplayPlayer } from "./replay.ts"
import markup from "./screens.html?raw"
import { MM_DIALOG } from "./sheets.ts"
import "./style.css"

addSigns({ "🎯": bullseye, "🧩": puzzle, "⏱": stopwatch })

export const room: Room = {
  markup: firstPageHtml("mm") + markup,
  wire: mmWire,
  stop: mmStop,
  screens: { mmhome: mmRenderHome },
  dialogs: [MM_DIALOG],
  players: { mm: mmReplayPlayer },
}
