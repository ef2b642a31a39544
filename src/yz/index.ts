import { draw, html } from "../kit/markup.ts"
import { between, eachOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { isName } from "../table/seats.ts"
import { YZ_DEFAULTS } from "./defaults.ts"
import { yzDieSvg } from "./die.ts"
import { YZ_MOST_PLAYERS, YZ_ORDER } from "./variants.ts"

const TILE_DICE = [
  [5, -8],
  [5, 6],
  [3, -3],
  [5, 9],
  [5, -6],
]

const tileHtml = () =>
  html`<div style="display:flex;flex-wrap:wrap;justify-content:center;gap:3px 5px;width:130px">${TILE_DICE.map(
    ([face, turn]) =>
      html`<span aria-hidden="true" style="display:flex;rotate:${turn}deg">${yzDieSvg(face, false, 38)}</span>`,
  )}</div>`

/** Yatzy in six variants, for one to six people. */
export const door: Activity = {
  code: "yz",
  side: "table",
  defaults: YZ_DEFAULTS,
  allowed: {
    variant: YZ_ORDER,
    n: between(1, YZ_MOST_PLAYERS),
    names: eachOf(isName, YZ_MOST_PLAYERS),
    opt: [0, 1],
  },
  read: readTable("yz"),
  tile: {
    id: "tileYz",
    screen: "yzhome",
    tint: "rose",
    name: { sv: "Yatzy", en: "Yatzy", ru: "Ятцы" },
    draw: box => draw(box, tileHtml()),
  },
  lines: { yz: totalsLine },
  open: () => import("./room.ts"),
}
