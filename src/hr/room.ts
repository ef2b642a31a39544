import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { hrStop } from "./flow.ts"
import { hrRenderHome } from "./home.ts"
import { hrReplayPlayer } from "./replay.ts"
import { hrWire } from "./screen.ts"
import markup from "./screens.html?raw"
import { HR_DIALOG } from "./sheets.ts"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("hr") + markup,
  wire: hrWire,
  stop: hrStop,
  screens: { hrhome: hrRenderHome },
  dialogs: [HR_DIALOG],
  players: { hr: hrReplayPlayer },
}
