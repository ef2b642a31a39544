export const clamp = (value: number, least: number, most: number): number =>
  Math.min(most, Math.max(least, value))

/** To one decimal, which keeps the markup of a picture short. */
export const tenth = (value: number): number => Math.round(value * 10) / 10
