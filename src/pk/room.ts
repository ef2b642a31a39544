import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { PK_DIALOG } from "./dialog.ts"
import { pkStop } from "./flow.ts"
import { pkRenderHome } from "./home.ts"
import { pkReplayPlayer } from "./replay.ts"
import { pkWire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"
import "./sheets.css"

export const room: Room = {
  markup: firstPageHtml("pk") + markup,
  wire: pkWire,
  stop: pkStop,
  screens: { pkhome: pkRenderHome },
  dialogs: [PK_DIALOG],
  players: { pk: pkReplayPlayer },
}
