import { type Markup, svg } from "../kit/markup.ts"

const COLOURS = ["#e05c4a", "#4aa3e0", "#f2913c", "#b36ad6", "#5fb84a"]

export function rkHubSvg(): Markup {
  const cards = [3, 9, 17, 24, 31, 38].map((card, i) => {
    const [x, height] = [10 + 22 * i, 30 + 5 * i]
    return svg`<rect x="${x}" y="${74 - height}" width="20" height="${height}" rx="4" fill="${COLOURS[i % COLOURS.length]}"/>
      <text x="${x + 10}" y="${89 - height}">${card}</text>`
  })
  return svg`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true" fill="#fff" font-size="13"
    font-weight="900" text-anchor="middle"><rect x="2" y="6" width="146" height="78" rx="12" fill="#24604a"/>${cards}
    <rect x="7" y="68" width="136" height="9" rx="4" fill="#d9a05b"/></svg>`
}
