import { draw } from "../kit/markup.ts"
import { isRecord } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { AZ_DIALOG } from "./dialog.ts"
import { azStop } from "./flow.ts"
import { azRenderHome } from "./home.ts"
import { azReplayPlayer } from "./replay.ts"
import { azWire } from "./screen.ts"
import markup from "./screens.html?raw"
import { azt } from "./texts.ts"
import { azHubSvg, TILE_SHEET } from "./tiles.ts"
import "./style.css"

export { azStop } from "./flow.ts"
export { azRenderHome } from "./home.ts"
export { azReplayPlayer } from "./replay.ts"
export { azWire } from "./screen.ts"
export { azt } from "./texts.ts"
export { azHubSvg } from "./tiles.ts"

/** Azul, for two to four at one table, people and computers mixed. */
export const azul: Activity = {
  code: "az",
  markup: TILE_SHEET + markup,
  defaults: AZ_DEFAULTS,
  complete(sub, stored) {
    const stats = isRecord(stored.stats) ? stored.stats : {}
    sub.stats = {
      ...AZ_DEFAULTS.stats,
      ...stats,
      wins: isRecord(stats.wins) ? { ...stats.wins } : {},
    }
  },
  read: readTable("az"),
  tile: {
    id: "tileAz",
    screen: "azhome",
    tint: "sky",
    name: () => azt("az_title"),
    draw: box => draw(box, azHubSvg()),
  },
  wire: azWire,
  stop: azStop,
  screens: { azhome: azRenderHome },
  dialogs: [AZ_DIALOG],
  replays: {
    az: {
      player: azReplayPlayer,
      line({ steps, names, totals }) {
        const pairs = Array.isArray(names) && Array.isArray(totals) ? names : []
        return `${steps} • ${pairs.map((name, i) => `${name} ${(totals as unknown[])[i]}`).join(", ")}`
      },
    },
  },
}
