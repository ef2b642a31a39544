import handshake from "drawing:handshake"
import bulb from "drawing:light-bulb"
import trophy from "drawing:trophy"
import { FIGURE_SPACE, held } from "../kit/figures.ts"
import { draw, html, type Markup, ownMarkup, svg } from "../kit/markup.ts"

/** Signs in the colour of their text. */
const line = (path: string, fill = "none", width = 3) =>
  svg`<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${path}" fill="${fill}" stroke="currentColor"
    stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/></svg>`
const solid = (path: string) => line(path, "currentColor", 2)

const BOX =
  "M7 3.5h10A3.5 3.5 0 0 1 20.5 7v10a3.5 3.5 0 0 1-3.5 3.5H7A3.5 3.5 0 0 1 3.5 17V7A3.5 3.5 0 0 1 7 3.5z"
const STAR = "m12 2.5 2.9 6.2 6.6.8-4.9 4.6 1.3 6.7-5.9-3.3-5.9 3.3 1.3-6.7L2.5 9.5l6.6-.8z"

const SIGNS = new Map<string, Markup>()

/** Gives signs their drawings. A room adds those that only it uses: `addSigns({ "🧩": puzzle })`. */
export function addSigns(drawings: Record<string, Markup | string>): void {
  for (const [signs, drawing] of Object.entries(drawings))
    for (const sign of signs.replaceAll("\uFE0F", "")) SIGNS.set(sign, ownMarkup(String(drawing)))
}

addSigns({
  "💡": bulb,
  "🏆": trophy,
  "🤝": handshake,
  "▶": solid("m7 5 12 7-12 7z"),
  "◀": solid("M17 5 5 12l12 7z"),
  "⏸": solid("M7 5h3v14H7zm7 0h3v14h-3z"),
  "⏹": solid("M6 6h12v12H6z"),
  "↩↶": line("M8 5 4 9l4 4M5 9h9.5a5 5 0 0 1 0 10H9"),
  "↻⟳": line("M19.5 14A7.7 7.7 0 1 1 18 7.5M19 3v5.5h-5.5"),
  "☐": line(BOX, "none", 2.4),
  "☑": line(`${BOX}m1 8.8 3 3 5-6.3`, "none", 2.4),
  "✓✔": line("m5 13 5 5 9-12"),
  "✗✕": line("m6 6 12 12m0-12L6 18"),
  "⌫": line("M9 5h12v14H9l-7-7zm3 4.5 5 5m0-5-5 5", "none", 2.2),
  "✎": line("m4 20 1-5L16 4l4 4L9 19zm9.5-13.5 4 4", "none", 2.2),
  "★": solid(STAR),
  "☆": line(STAR, "none", 2),
})

const MARKED = new RegExp(
  `(${FIGURE_SPACE}[^ \\n]+?(?=,?(?:[ \\n]|$))|[★☆]{2,5}|[\\u2190-\\u2bff\\u{1f000}-\\u{1faff}]\\uFE0F?)`,
  "u",
)

function marked(part: string): Markup | string {
  if (part.startsWith(FIGURE_SPACE)) return html`\u00a0<b class="named">${part.slice(1)}</b>`
  if (/^[★☆]{2}/.test(part)) return html`<span class="signs">${[...part].map(marked)}</span>`
  const drawing = SIGNS.get(part.replace("\uFE0F", ""))
  // the sign itself stays, unseen, for those who have the page read to them
  return drawing ? html`<span class="sign">${part}${drawing}</span>` : part
}

/** A text with its signs drawn, the same on every device, and the figures of `namedFigure` bold. */
export const withSigns = (text: string): Markup =>
  html`${held(text)
    .split(MARKED)
    .map((part, i) => (i % 2 ? marked(part) : part))}`

/** Writes such a text into the page, unless it stands there already. */
export function writeText(place: Element, text: string): void {
  const shown = held(text).replaceAll(FIGURE_SPACE, "\u00a0")
  if (place.textContent !== shown) draw(place, withSigns(text))
}
