import stopwatch from "drawing:stopwatch"
import type { Room } from "../shell/activity.ts"
import { addSigns } from "../shell/signs.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { sdStop } from "./game.ts"
import { SD_DIALOG, sdRenderHome } from "./home.ts"
import { sdWire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"

addSigns({ "⏱": stopwatch })

export const room: Room = {
  markup: firstPageHtml("sd", { paper: "" }) + markup,
  wire: sdWire,
  stop: sdStop,
  screens: { sdhome: sdRenderHome },
  dialogs: [SD_DIALOG],
}
