import die from "drawing:game-die"
import stopwatch from "drawing:stopwatch"
import type { Room } from "../shell/activity.ts"
import { addSigns } from "../shell/signs.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { tkStop } from "./game.ts"
import { tkRenderHome } from "./home.ts"
import { tkReplayPlayer } from "./replay.ts"
import { tkWire } from "./screen.ts"
import markup from "./screens.html?raw"
import { TK_DIALOG } from "./sheets.ts"
import "./style.css"

addSigns({ "🎲": die, "⏱": stopwatch })

export const room: Room = {
  markup: firstPageHtml("tk") + markup,
  wire: tkWire,
  stop: tkStop,
  screens: { tkhome: tkRenderHome },
  dialogs: [TK_DIALOG],
  players: { tk: tkReplayPlayer },
}
