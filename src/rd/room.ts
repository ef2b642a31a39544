import type { Room } from "../shell/activity.ts"
import { firstPageHtml } from "../table/first-page.ts"
import { rdStop } from "./flow.ts"
import { rdReplayPlayer } from "./replay.ts"
import { rdRenderSetup, rdWire } from "./screen.ts"
import markup from "./screens.html?raw"
import "./style.css"

export const room: Room = {
  markup: firstPageHtml("rd", { back: "rdBack", title: "rdSetTitle", paper: "" }) + markup,
  wire: rdWire,
  stop: rdStop,
  screens: { rdhome: rdRenderSetup },
  players: { reefdash: rdReplayPlayer },
}
