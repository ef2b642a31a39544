import type { Room } from "../shell/activity.ts"
import { onResize, onTop } from "../shell/screens.ts"
import { wireGame } from "./game.ts"
import { renderHome, wireHome } from "./home.ts"
import { memoryReplayPlayer } from "./replay.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup,
  wire() {
    wireHome()
    wireGame()
    onResize("home", renderHome)
  },
  screens: { home: renderHome },
  contentChanged() {
    if (onTop("home")) renderHome()
  },
  players: { memory: memoryReplayPlayer },
}
