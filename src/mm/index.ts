import { draw, svg } from "../kit/markup.ts"
import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { MM_COLORS } from "./colours.ts"
import { MM_DEFAULTS, MM_LIMITS } from "./defaults.ts"

const peg = (colour: number, i: number) =>
  svg`<g transform="translate(${25 + (i % 4) * 28} ${i < 4 ? 28 : 60})"><circle cy="2" r="12" fill="#0003"/>
    <circle r="12" fill="${MM_COLORS[colour][0]}"/><circle cx="-4" cy="-4" r="3.5" fill="#fff" opacity=".5"/></g>`

const key = (fill: string, i: number) => svg`<circle cx="134" cy="${22 + i * 15}" r="5.5" fill="${fill}"/>`

const picture = () =>
  svg`<svg viewBox="0 0 150 90" width="150" height="90" aria-hidden="true">
    <rect x="4" y="9" width="142" height="77" rx="14" fill="#c2955a"/><rect x="4" y="5" width="142" height="77" rx="14" fill="#e6c592"/>
    ${[0, 2, 3, 1, 2, 1, 4, 3].map(peg)}${["#212121", "#fff", "#212121", "#c9a56d"].map(key)}</svg>`

/** Mastermind: a secret row of colours is found by guesses and their answers. */
export const door: Activity = {
  code: "mm",
  side: "table",
  defaults: MM_DEFAULTS,
  allowed: {
    len: between(...MM_LIMITS.len),
    colors: between(...MM_LIMITS.colors),
    tries: between(...MM_LIMITS.tries),
    wins: between(0, 1e9),
    losses: between(0, 1e9),
  },
  gathers: ["wins", "losses"],
  read: readTable("mm"),
  uses: ["tk"],
  tile: {
    id: "tileMm",
    screen: "mmhome",
    tint: "grape",
    name: { sv: "Mastermind", en: "Mastermind", ru: "Mastermind" },
    draw: box => draw(box, picture()),
  },
  lines: { mm: ({ tries, won }) => `${Number(tries) || 0} •${won === true ? " · 🏆" : ""}` },
  open: () => import("./room.ts"),
}
