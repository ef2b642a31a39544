import { draw } from "../kit/markup.ts"
import { isRecord, own } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { hubPicture } from "./draw.ts"
import { renderHome } from "./home.ts"
import { LOOKS } from "./journal.ts"
import { azReplayPlayer } from "./replay.ts"
import { stop, wire } from "./screen.ts"
import markup from "./screens.html?raw"
import { DIALOG } from "./sheets.ts"
import { STOVES, type StoveName } from "./stoves.ts"
import { azt } from "./texts.ts"
import { TILE_SHEET } from "./tiles.ts"
import "./style.css"

export { azt } from "./texts.ts"

/** The Tile Stove: a game for two to four at one kiln, people and computers mixed. */
export const az: Activity = {
  code: "az",
  markup: TILE_SHEET + markup,
  defaults: AZ_DEFAULTS,
  complete(sub, stored) {
    const stats = isRecord(stored.stats) ? stored.stats : {}
    sub.stats = {
      ...structuredClone(AZ_DEFAULTS.stats),
      ...stats,
      wins: isRecord(stats.wins) ? { ...stats.wins } : {},
    }
    if (!LOOKS.includes(sub.look as string)) sub.look = AZ_DEFAULTS.look
    if (!own(STOVES, sub.mode as StoveName)) sub.mode = AZ_DEFAULTS.mode
  },
  read: readTable("az"),
  tile: {
    id: "tileAz",
    screen: "azhome",
    tint: "orange",
    name: () => azt("az_title"),
    draw: box => draw(box, hubPicture(S.az.look)),
  },
  wire,
  stop,
  screens: { azhome: renderHome },
  dialogs: [DIALOG],
  replays: {
    az: {
      player: azReplayPlayer,
      line({ steps, names, totals }) {
        const list =
          Array.isArray(names) && Array.isArray(totals) ? names.map((name, i) => `${name} ${totals[i]}`) : []
        return `${steps} • ${list.join(", ")}`
      },
    },
  },
}
