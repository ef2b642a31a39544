import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { wuStop } from "./flow.ts"
import { wuReplayPlayer } from "./replay.ts"
import { wuRenderSetup, wuWire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("wu", { paper: "" }) + markup,
  wire: wuWire,
  stop: wuStop,
  screens: { wuhome: wuRenderSetup },
  dialogs: ["wuDlg"],
  players: { wu: wuReplayPlayer },
}
