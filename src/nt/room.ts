import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { ntStop } from "./flow.ts"
import { ntRenderHome } from "./home.ts"
import { ntReplayPlayer } from "./replay.ts"
import { ntWire } from "./screen.ts"
import markup from "./screens.html?raw"
import { NT_DIALOG } from "./sheets.ts"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("nt") + markup,
  wire: ntWire,
  stop: ntStop,
  screens: { nthome: ntRenderHome },
  dialogs: [NT_DIALOG],
  players: { nt: ntReplayPlayer },
}
