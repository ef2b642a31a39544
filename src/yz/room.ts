import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { yzStop } from "./flow.ts"
import { yzRenderHome } from "./home.ts"
import { yzReplayPlayer } from "./replay.ts"
import { yzWire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("yz") + markup,
  wire: yzWire,
  stop: yzStop,
  screens: { yzhome: yzRenderHome },
  players: { yz: yzReplayPlayer },
}
