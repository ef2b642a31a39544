import { type Markup, svg } from "../kit/markup.ts"
import { tenth } from "../kit/numbers.ts"
import { box, edge, MPAT_FILL } from "./art.ts"
import type { MPlayer } from "./player.ts"
import { isCrab, M_BONUS_TRACKS } from "./tables.ts"

/** The width of the table's picture, and the size of a beach's cell. */
export const MW = 400
export const MCW = 28
export const MCH = 26

/** Fill and edge. */
export const MPLAYER: Record<string, [string, string]> = {
  coral: ["#f0645a", "#9c2d26"],
  teal: ["#1fa593", "#0f6258"],
  ivory: ["#f2efe4", "#8c877a"],
  plum: ["#9a3d8c", "#5c1f53"],
}

export const TYPE = 15.6

/** The size of lettering that comes out at 14 px or more in a section drawn at that scale. */
export const typeAt = (scale: number): number => Math.max(TYPE, Math.ceil(140 / scale) / 10)

export const LIGHT = "#f1f5f4"
export const INK = "#3e2723"
const PANEL = "#1d566b"
export const HIGHLIGHT = "#ffe28a"
export const FITS = "#39c46a"
export const RED = "#d8322b"
export const CRAB = "#9e2320"

/** A part of the table, drawn from its own top left corner. */
export interface Section {
  height: number
  markup: Markup
}

export const panel = (width: number, height: number, more?: Markup | false): Markup =>
  box(4, 3, width - 8, height - 6, 12, PANEL, more)

/** `y` is the middle of the line. A text that is wider than its `room` is narrowed. */
export const words = (
  x: number,
  y: number,
  text: string | number,
  size: number,
  fill = LIGHT,
  anchor = "middle",
  room = Infinity,
): Markup =>
  svg`<text x="${tenth(x)}" y="${tenth(y + 0.36 * size)}" font-size="${size}" fill="${fill}" text-anchor="${anchor}" ${
    0.56 * size * String(text).length > room &&
    svg`textLength="${tenth(room)}" lengthAdjust="spacingAndGlyphs"`
  }>${text}</text>`

export const disc = (x: number, y: number, r: number, fill: string, more?: Markup): Markup =>
  svg`<circle cx="${tenth(x)}" cy="${tenth(y)}" r="${tenth(r)}" fill="${fill}" ${more}/>`

export const mDot = (x: number, y: number, r: number, { colour }: MPlayer, moved = false): Markup =>
  svg`${moved && disc(x, y, r + 2.2, "#fff")}${disc(x, y, r, MPLAYER[colour][0], edge(MPLAYER[colour][1], 1.4))}`

export const mCoin = (x: number, y: number, r: number, text: string | number = ""): Markup =>
  svg`${disc(x, y, r, "#fff3d6", edge("#b8935a"))}${disc(x, y, 0.76 * r, "none", edge("#dcc29a"))}${
    text !== "" && words(x, y, text, tenth(1.3 * r), INK)
  }`

export const mBadge = (x: number, y: number, text: string | number, fill: string, type = TYPE): Markup =>
  svg`${box(x - 11, y - type / 2, 22, type, 5, fill, edge("#fff"))}${words(x, y, text, type, "#fff", "middle", 20)}`

export const mOcto = (x: number, y: number, r: number, fill: string, corners = 8): Markup =>
  svg`<polygon points="${Array.from({ length: corners }, (_, k) => {
    const angle = Math.PI / 8 + (k * Math.PI) / 4
    return `${tenth(x + r * Math.cos(angle))},${tenth(y + r * Math.sin(angle))} `
  })}" fill="${fill}" ${edge("#7b5a3d")}/>`

export const mCrab = (x: number, y: number): Markup =>
  svg`<g transform="translate(${x} ${y})" fill="${CRAB}"><ellipse cy="2" rx="8" ry="5.5"/>
    <path d="M-6 2l-6 2M-5 5l-5 4M6 2l6 2M5 5l5 4M-6 0l-3-5M6 0l3-5" ${edge(CRAB, 1.8)} stroke-linecap="round"/>
    <path d="M-9-7l-2-4a4 4 0 1 0 4 0zM9-7l-2-4a4 4 0 1 0 4 0z"/>${[-2.6, 2.6].map(dx => [disc(dx, -3, 2.3, "#fff"), disc(dx, -2.8, 1.1, INK)])}</g>`

export const pearl = (x: number, y: number, golden: boolean): Markup =>
  svg`${disc(x, y, 6.5, golden ? "#f2b01e" : "#c79bea", edge(golden ? "#a8740c" : "#8440a6"))}${disc(x - 2, y - 2, 2, "#fffc")}`

/** An umbrella, or a crab that keeps its value to itself. */
export function spaceSvg(x: number, y: number, space: string): Markup {
  if (isCrab(space)) return mCrab(x, y)
  const tracks = M_BONUS_TRACKS[space]
  if (tracks)
    return svg`${mOcto(x, y, 12, MPAT_FILL[tracks[0]])}${mOcto(x, y, 12, tracks[1] === "yellow" ? "#fbe66a" : MPAT_FILL[tracks[1]], 5)}`
  return svg`${mOcto(x, y, 12, "#fffdf8")}${pearl(x, y, space === "pearl_g")}`
}
