import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { lvStop } from "./flow.ts"
import { lvRenderHome } from "./home.ts"
import { lvReplayPlayer } from "./replay.ts"
import { lvWire } from "./screen.ts"
import markup from "./screens.html?raw"
import { LV_DIALOG } from "./sheets.ts"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("lv") + markup,
  wire: lvWire,
  stop: lvStop,
  screens: { lvhome: lvRenderHome },
  dialogs: [LV_DIALOG],
  players: { lv: lvReplayPlayer },
}
