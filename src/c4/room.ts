import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { c4Stop } from "./flow.ts"
import { c4RenderHome } from "./home.ts"
import { c4ReplayPlayer } from "./replay.ts"
import { c4Wire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("c4") + markup,
  wire: c4Wire,
  stop: c4Stop,
  screens: { c4home: c4RenderHome },
  players: { c4: c4ReplayPlayer },
}
