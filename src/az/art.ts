import { html, type Markup, ownMarkup, svg } from "../kit/markup.ts"
import { S } from "../shell/settings.ts"
import type { AzLook } from "./defaults.ts"

/** Fill, edge and pattern of each colour. */
type Colours = readonly (readonly [fill: string, edge: string, pattern: string])[]

export const AZ_TILES: Colours = [
  ["#1d5fa8", "#0f3a6b", "#8dbbee"],
  ["#f0a31e", "#9c6208", "#ffe7a8"],
  ["#d6343a", "#8e1c21", "#ffb0b3"],
  ["#262a33", "#0c0d11", "#6fd3e0"],
  ["#7fd3e2", "#3a8fa3", "#ffffff"],
]
export const AZ_CHOC: Colours = [
  ["#3f9a92", "#1f5a55", "#bff0ea"],
  ["#c98a3c", "#7a4a15", "#ffdfae"],
  ["#a52a3a", "#5e121d", "#f3a8b2"],
  ["#3b2318", "#1a0e08", "#c08a5a"],
  ["#efe2c8", "#b09a72", "#ffffff"],
]
export const LOOKS: Record<AzLook, Colours> = { azul: AZ_TILES, chocolate: AZ_CHOC }

export const AZ_SEAT_COLOURS = ["#e9b949", "#4aa8e8", "#e8665a", "#6cc15a"]

const star = Array.from({ length: 10 }, (_, i) => {
  const far = i % 2 ? 4.6 : 11
  const turn = (i * Math.PI) / 5
  return `${(20 + far * Math.sin(turn)).toFixed(1)} ${(20.5 - far * Math.cos(turn)).toFixed(1)}`
}).join("L")

/** A pattern for each colour, told apart without seeing the colour. */
const PATTERNS = [
  `<rect x="12.5" y="12.5" width="15" height="15" rx="2" fill="none" stroke="currentColor" stroke-width="4"/>`,
  `<path d="M20 8.5 31.5 20 20 31.5 8.5 20z" fill="none" stroke="currentColor" stroke-width="3.4" stroke-linejoin="round"/>
    <circle cx="20" cy="20" r="3.6" fill="currentColor"/>`,
  `<path d="M20 10v20M10 20h20" stroke="currentColor" stroke-width="6.4" stroke-linecap="round"/>`,
  `<path d="M20 8.5 31.5 20 20 31.5 8.5 20z" fill="none" stroke="currentColor" stroke-width="3.4" stroke-linejoin="round"/>`,
  `<path d="M${star}z" fill="currentColor" stroke="#0006" stroke-width="1" stroke-linejoin="round"/>`,
]

export const drawing = ([fill, edge, pattern]: Colours[number], colour: number): string =>
  `<rect x="1" y="1" width="38" height="38" rx="8" fill="${edge}"/>
  <rect x="2.5" y="2" width="35" height="34" rx="6.5" fill="${fill}"/>
  <path d="M7 11q0-4.5 4.5-4.5H27" fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="2" stroke-linecap="round"/>
  <g style="color:${pattern}" transform="translate(0 -1)">${PATTERNS[colour]}</g>`

export const MARKER = `<rect x="1" y="1" width="38" height="38" rx="8" fill="#b9a88c"/>
  <rect x="2.5" y="2" width="35" height="34" rx="6.5" fill="#fffaf0"/>
  <path d="M15 13.5 21.5 9v20M15 29.5h13" fill="none" stroke="#3e2723" stroke-width="4.6" stroke-linecap="round" stroke-linejoin="round"/>`

export const picture = (inside: string, width = 40): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} 40" width="${width}" height="40">${inside}</svg>`

export const azTileSvg = (colour: number): Markup =>
  ownMarkup(picture(drawing(LOOKS[S.az.look][colour], colour)))

/** The starting player marker. */
export const azMarkerSvg = (): Markup => ownMarkup(picture(MARKER))

const HUB_PLACES = [
  [20, 14],
  [52, 36],
  [84, 14],
  [116, 36],
  [66, 54],
]

export const azHubSvg = (): Markup =>
  html`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true">
    <rect width="150" height="90" rx="10" fill="#22303f"/>${HUB_PLACES.map(
      ([x, y], colour) => svg`<g transform="translate(${x} ${y}) scale(0.7)">${azTileSvg(colour)}</g>`,
    )}</svg>`
