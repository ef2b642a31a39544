import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { AZ_DIALOG } from "./dialog.ts"
import { azStop } from "./flow.ts"
import { azRenderHome } from "./home.ts"
import { azReplayPlayer } from "./replay.ts"
import { azWire } from "./screen.ts"
import markup from "./screens.html?raw"
import { TILE_SHEET } from "./tiles.ts"
import "./style.css"
import "./phone.css"

export const room: Room = {
  markup: TILE_SHEET + firstPageHtml("az") + markup,
  wire: azWire,
  stop: azStop,
  screens: { azhome: azRenderHome },
  dialogs: [AZ_DIALOG],
  players: { az: azReplayPlayer },
}
