/*
 * Describes an activity to the shell: its tile, the JSON file whose content compStore keeps, and
 * the screens, which come from the room. The name and drawing are at hand from the start, while
 * the room is imported on open.
 */
import { draw, svg } from "../kit/markup.ts"
import type { Activity } from "../shell/activity.ts"
import { readFile } from "../shell/content.ts"
import { compStore } from "./data.ts"
import { COMP_TEXT } from "./texts.ts"

/**
 * By row: the bar's length, then the marker's colour and corner radius. On a 14 by 14 marker a
 * radius of 7 gives a disc and 3 a rounded square.
 */
const TILE_ROWS = [
  [96, "#e05c4a", 7],
  [70, "#4aa3e0", 3],
  [84, "#f2b01e", 7],
  [58, "#5fb84a", 3],
] as const

/**
 * Rows are 18.5 apart, so the markers start at y 9, 27.5, 46 and 64.5; the last ends at 78.5,
 * inside the card's edge at 86.
 */
const tileSvg = () =>
  svg`<svg viewBox="0 0 150 90" width="144" height="86" aria-hidden="true"><rect x="2" y="4" width="146" height="85" rx="12"
    fill="#dcc29a"/><rect x="2" y="1" width="146" height="85" rx="12" fill="#fffdf8"/>${TILE_ROWS.map(
      (
        [length, colour, corner],
        i,
      ) => svg`<rect x="13" y="${9 + 18.5 * i}" width="14" height="14" rx="${corner}" fill="${colour}"/>
        <rect x="37" y="${13 + 18.5 * i}" width="${length}" height="6" rx="3" fill="#c9b6ab"/>`,
    )}</svg>`

/** What the boxed games hold, to check that nothing is missing. */
export const door: Activity = {
  code: "comp",
  side: "table",
  read: readFile("lang/comp.json", compStore),
  uses: ["deva", "c4", "yz", "mm", "tk", "nt", "rk", "lv", "az"],
  tile: {
    id: "tileComp",
    screen: "comphub",
    tint: "orange",
    name: { sv: COMP_TEXT.sv.title, en: COMP_TEXT.en.title, ru: COMP_TEXT.ru.title },
    draw: box => draw(box, tileSvg()),
  },
  open: () => import("./room.ts"),
}
