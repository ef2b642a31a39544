/** How bright a colour "#rrggbb" looks, from 0 to 255. */
export function brightness(hex: string): number {
  const rgb = Number.parseInt(hex.slice(1), 16)
  return 0.299 * (rgb >> 16) + 0.587 * ((rgb >> 8) & 255) + 0.114 * (rgb & 255)
}

/** A style: that colour as the ground, and an ink that can be read on it. */
export const filledWith = (hex: string): string =>
  `background-color:${hex};color:${brightness(hex) > 150 ? "#111" : "#fff"}`
