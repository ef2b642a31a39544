import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { rkStop } from "./flow.ts"
import { rkRenderHome } from "./home.ts"
import { rkReplayPlayer } from "./replay.ts"
import { rkWire } from "./screen.ts"
import markup from "./screens.html?raw"
import { RK_DIALOG } from "./sheets.ts"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("rk") + markup,
  wire: rkWire,
  stop: rkStop,
  screens: { rkhome: rkRenderHome },
  dialogs: [RK_DIALOG],
  players: { rk: rkReplayPlayer },
}
