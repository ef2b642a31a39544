import type { Room } from "../shell/activity.ts"
import { onResize, onTop } from "../shell/screens.ts"
import { luStop, luWire } from "./game.ts"
import { luRenderHome } from "./home.ts"
import { luReplayPlayer } from "./replay.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup,
  wire() {
    luWire()
    onResize("luhome", luRenderHome)
  },
  stop: luStop,
  screens: { luhome: luRenderHome },
  contentChanged() {
    if (onTop("luhome")) luRenderHome()
  },
  players: { lu: luReplayPlayer },
}
