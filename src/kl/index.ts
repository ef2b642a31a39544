/*
 * Describes the game to the shell as one Activity object: its markup, defaults, start tile,
 * screen, dialog and replay player. What the shell needs beyond plain data is the repair of stored
 * settings in complete and the line that sums up a replay.
 */
import { draw } from "../kit/markup.ts"
import { isRecord, own } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { KL_DEFAULTS } from "./defaults.ts"
import { hubPicture } from "./draw.ts"
import { renderHome } from "./home.ts"
import { LOOKS } from "./journal.ts"
import { klReplayPlayer } from "./replay.ts"
import { stop, wire } from "./screen.ts"
import markup from "./screens.html?raw"
import { DIALOG } from "./sheets.ts"
import { STOVES, type StoveName } from "./stoves.ts"
import { klt } from "./texts.ts"
import { TILE_SHEET } from "./tiles.ts"
import "./style.css"

export { klt } from "./texts.ts"

/** The Tile Stove: a game for two to four at one kiln, people and computers mixed. */
export const tileStove: Activity = {
  code: "kl",
  markup: TILE_SHEET + markup,
  defaults: KL_DEFAULTS,
  complete(sub, stored) {
    const stats = isRecord(stored.stats) ? stored.stats : {}
    // The spread is shallow, so wins is copied by itself and replaces the default wins entirely.
    // The defaults are cloned so that later counting can't alter them.
    sub.stats = {
      ...structuredClone(KL_DEFAULTS.stats),
      ...stats,
      wins: isRecord(stats.wins) ? { ...stats.wins } : {},
    }
    if (!LOOKS.includes(sub.look as string)) sub.look = KL_DEFAULTS.look
    // Asks for an own key, since a plain lookup would also find inherited names such as
    // "constructor".
    if (!own(STOVES, sub.mode as StoveName)) sub.mode = KL_DEFAULTS.mode
  },
  read: readTable("kl"),
  tile: {
    id: "tileKl",
    screen: "klhome",
    tint: "orange",
    name: () => klt("kl_title"),
    draw: box => draw(box, hubPicture(S.kl.look)),
  },
  wire,
  stop,
  screens: { klhome: renderHome },
  dialogs: [DIALOG],
  replays: {
    kl: {
      player: klReplayPlayer,
      // Gives for example "12 • Ann 30, Ben 25"; without both lists just the steps and the dot
      // remain.
      line({ steps, names, totals }) {
        const list =
          Array.isArray(names) && Array.isArray(totals) ? names.map((name, i) => `${name} ${totals[i]}`) : []
        return `${steps} • ${list.join(", ")}`
      },
    },
  },
}
