import { type Markup, svg } from "../kit/markup.ts"
import { tenth } from "../kit/numbers.ts"
import type { Pattern, Tile } from "./tables.ts"

export const MPAT_FILL = {
  lblue: "#9ad8f2",
  orange: "#f28a24",
  waves: "#2d5b99",
  fish: "#e44a7f",
  yellow: "#fffbe6",
}
export const MPAT_INK = {
  lblue: "#5aa9cf",
  orange: "#c86a12",
  waves: "#f4f8ff",
  fish: "#ffc2d6",
  yellow: "#f3cf12",
}

/** `more` holds further attributes. */
export const box = (
  x: number,
  y: number,
  w: number,
  h: number,
  r: number,
  fill: string,
  more?: Markup | false,
): Markup =>
  svg`<rect x="${tenth(x)}" y="${tenth(y)}" width="${tenth(w)}" height="${tenth(h)}" rx="${r}" fill="${fill}" ${more}/>`

export const edge = (colour: string, width = 1, dashed = false): Markup =>
  svg`stroke="${colour}" stroke-width="${width}"${dashed && svg` stroke-dasharray="4 3"`}`

function ornament(x: number, y: number, w: number, h: number, pattern: Pattern): string {
  const at = (across: number, down: number) => `M${tenth(x + across * w)} ${tenth(y + down * h)}`
  if (pattern === "yellow")
    return [1, 3, 5, 7].map(ninth => `${at((ninth + 0.5) / 9, 0)}v${tenth(h)}`).join("")
  if (pattern === "waves") {
    const swell = `q${tenth(w / 8)} ${tenth(-0.24 * h)} ${tenth(w / 4)} 0${`t${tenth(w / 4)} 0`.repeat(3)}`
    return at(0, 0.3) + swell + at(0, 0.72) + swell
  }
  const scales = (n: number) => `q${tenth(w / 6)} ${tenth(0.4 * h)} ${tenth(w / 3)} 0`.repeat(n)
  return pattern === "fish" ? at(0, 0.22) + scales(3) + at(1 / 6, 0.6) + scales(2) : ""
}

export function mPattern(x: number, y: number, w: number, h: number, pattern: Pattern, k = 1): Markup {
  const path = ornament(x, y, w, h, pattern)
  const width = tenth(pattern === "yellow" ? w / 9 : Math.max(1, 1.4 * k))
  return svg`${box(x, y, w, h, 1.5, MPAT_FILL[pattern], edge("#7b5a3d", 0.6))}${
    path && svg`<path d="${path}" fill="none" ${edge(MPAT_INK[pattern], width)}/>`
  }`
}

export const mTile = (x: number, y: number, w: number, h: number, cells: Tile, k = 1): Markup =>
  svg`${box(x, y, w, 3 * h, 3, "#fff6df", edge("#7b5a3d"))}${cells.map((pattern, i) =>
    mPattern(x + 1.5, y + i * h + 1.5, w - 3, h - 3, pattern, k),
  )}`

export const mHubSvg = (): Markup =>
  svg`<svg viewBox="0 0 150 98" width="141" height="92" aria-hidden="true">${box(0, 0, 150, 98, 14, "#eed49f")}
    ${mTile(20, 8, 34, 24, ["waves", "fish", "yellow"])}${mTile(58, 20, 34, 24, ["fish", "lblue", "orange"])}
    ${mTile(96, 6, 34, 24, ["yellow", "waves", "lblue"])}</svg>`
