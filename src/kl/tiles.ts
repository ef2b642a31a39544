import coin from "drawing:coin"
import fire from "drawing:fire"
import hammer from "drawing:hammer"
import brush from "drawing:paintbrush"
import gold from "drawing:sparkles"
import { html, type Markup, ownMarkup, svg } from "../kit/markup.ts"
import { BRUSH, COIN, GOLD, HAMMER } from "./rules.ts"
import { MOTIFS } from "./stoves.ts"

/** The motifs in a field of 40 x 40, filled with the current colour. Their outlines alone tell them apart. */
const SHAPES = [
  `<path fill="none" stroke="currentColor" stroke-width="4.6" stroke-linecap="round"
    d="M8 14q4-6 8 0t8 0t8 0M8 22q4-6 8 0t8 0t8 0M8 30q4-6 8 0t8 0t8 0"/>`,
  `<circle cx="20" cy="20" r="6.6" fill="currentColor"/><path stroke="currentColor" stroke-width="3.6"
    stroke-linecap="round" d="M20 6.5v3M20 30.5v3M6.5 20h3M30.5 20h3M10.5 10.5l2 2M27.5 27.5l2 2M29.5 10.5l-2 2M12.5 27.5l-2 2"/>`,
  `<g fill="currentColor"><circle cx="13.5" cy="26" r="6.2"/><circle cx="26.5" cy="26" r="6.2"/></g>
    <path fill="none" stroke="currentColor" stroke-width="3" stroke-linecap="round" d="M13.5 21Q15 11 22 8Q26 13 26.5 21"/>`,
  `<path fill="currentColor" d="M31 8C15 8 8 15 9 27q7-3 12-9q-4 8-12 13l2.5 2.5q2-2 3.5-3.300C27 31 33 23 31 8z"/>`,
  `<path fill="currentColor" d="M23 7a13.5 13.5 0 1 0 10 20a12 12 0 0 1-10-20z"/>
    <circle cx="30" cy="13.5" r="2.8" fill="currentColor"/>`,
]

/** Ground, lower edge and motif. The grounds differ in lightness too, for eyes that mix up colours. */
const LOOK_COLOURS: Record<string, [ground: string, edge: string, motif: string][]> = {
  glaze: [
    ["#3d8fd1", "#27679c", "#e4f4ff"],
    ["#ffcf4d", "#d99c1c", "#a34a08"],
    ["#d64a3c", "#992c21", "#ffe6df"],
    ["#a8dc94", "#6fae59", "#1f5c2a"],
    ["#443763", "#2a2042", "#ffe9a6"],
  ],
  porcelain: [
    ["#fffdf6", "#3d8fd1", "#2b77b8"],
    ["#fff3c9", "#e0a21d", "#c67a06"],
    ["#ffe9e3", "#c9402f", "#c03526"],
    ["#eef8e6", "#5d9f4a", "#37792e"],
    ["#e6e0f2", "#443763", "#3a2d5c"],
  ],
}

const symbol = (look: string, motif: number): string => {
  const [ground, edge, colour] = LOOK_COLOURS[look][motif]
  return `<symbol id="kl-${look}-${motif}" viewBox="0 0 40 40"><rect x="1" y="1" width="38" height="38" rx="7" fill="${edge}"/>
    <rect x="${look === "porcelain" ? 3.5 : 1}" y="${look === "porcelain" ? 3.5 : 1}" width="${look === "porcelain" ? 33 : 38}"
      height="${look === "porcelain" ? 32 : 35}" rx="${look === "porcelain" ? 5 : 7}" fill="${ground}"/>
    <path d="M5 9q0-4 4-4h22" fill="none" stroke="#fff" stroke-opacity=".55" stroke-width="1.6" stroke-linecap="round"/>
    <g style="color:${colour}" transform="translate(0 -1)">${SHAPES[motif]}</g></symbol>`
}

/** Every tile is drawn once in the page and then only named. */
export const TILE_SHEET = `<svg width="0" height="0" style="position:absolute" aria-hidden="true">${Object.keys(
  LOOK_COLOURS,
)
  .flatMap(look => Array.from({ length: MOTIFS }, (_, motif) => symbol(look, motif)))
  .join("")}</svg>`

export const tile = (look: string, motif: number, size = 40): Markup =>
  svg`<svg class="kltile" viewBox="0 0 40 40" width="${size}" height="${size}" aria-hidden="true"><use href="#kl-${look}-${motif}"/></svg>`

/** Lies over a tile in a wrong place. */
export const CRACK = ownMarkup(
  `<svg class="klcrack" viewBox="0 0 40 40" aria-hidden="true"><path fill="none" stroke="#fffdf8" stroke-width="5"
    stroke-linejoin="round" d="M26 1l-7 11 6 6-9 9 3 12"/><path fill="none" stroke="#3e2723" stroke-width="2"
    stroke-linejoin="round" d="M26 1l-7 11 6 6-9 9 3 12"/></svg>`,
)

export const FIRE = ownMarkup(fire)

const PICTURES = new Map([
  [COIN, coin],
  [BRUSH, brush],
  [HAMMER, hammer],
  [GOLD, gold],
])

export const helperBadge = (helper: number): Markup | null =>
  helper ? html`<span class="klhelper">${ownMarkup(PICTURES.get(helper)!)}</span>` : null
