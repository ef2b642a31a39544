import { onHidden } from "../kit/page.ts"
import type { Room } from "../shell/activity.ts"
import { afterResize, onResize } from "../shell/screens.ts"
import { sucalcEnter, sucalcLeave, sucalcResize, sucalcRest, sucalcWire } from "./calc/screen.ts"
import { suclockEnter, suclockLeave, suclockResize, suclockWire } from "./clock/screen.ts"
import { sucEnter, sucLeave, sucRedraw, sucWire } from "./count.ts"
import { suRenderHome } from "./home.ts"
import { suReplayPlayer } from "./replay.ts"
import { susEnter, susLeave, susRedraw, susWire } from "./say.ts"
import markup from "./screens.html?raw"
import { suStop } from "./voice.ts"
import "./style.css"
import "./calc/style.css"
import "./clock/style.css"

const ENTER = new Map([
  ["suhome", suRenderHome],
  ["sucount", sucEnter],
  ["susay", susEnter],
  ["sucalc", sucalcEnter],
  ["suclock", suclockEnter],
])

export function suOnScreen(id: string): void {
  ENTER.get(id)?.()
}

export function suStopAll(): void {
  suStop()
  sucLeave()
  susLeave()
  sucalcLeave()
  suclockLeave()
}

export function suWire(): void {
  sucWire()
  susWire()
  sucalcWire()
  suclockWire()
  onResize("sucount", sucRedraw)
  onResize("susay", susRedraw)
  afterResize(sucalcResize)
  afterResize(suclockResize)
  // an app put aside may be ended without notice
  for (const rest of [sucLeave, susLeave, sucalcRest, suclockLeave]) onHidden(rest)
}

export const room: Room = {
  markup,
  wire: suWire,
  stop: suStopAll,
  onScreen: suOnScreen,
  players: { su: suReplayPlayer },
}
