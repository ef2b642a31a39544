import { type Markup, svg } from "../kit/markup.ts"

/** Colour 1 first. */
export const SD_COLORS = [
  ["#e53935", "red"],
  ["#1e88e5", "blue"],
  ["#43a047", "green"],
  ["#fdd835", "yellow"],
  ["#fb8c00", "orange"],
  ["#8e24aa", "purple"],
  ["#00acc1", "turquoise"],
  ["#ec407a", "pink"],
  ["#795548", "brown"],
] as const

const HUB_GRID = [1, 2, 0, 4, 0, 4, 1, 2, 2, 1, 4, 0, 4, 0, 2, 1]

const offset = (line: number) => 20 * line + (line > 1 ? 3 : 0)

export const sdHubSvg = (): Markup =>
  svg`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true">
    <rect width="150" height="90" rx="10" fill="#0d1330"/>${HUB_GRID.map(
      (colour, i) =>
        svg`<rect x="${35 + offset(i % 4)}" y="${6 + offset(i >> 2)}" width="18" height="18" rx="3"
          fill="${colour ? SD_COLORS[colour - 1][0] : "#2b3766"}"/>`,
    )}</svg>`
