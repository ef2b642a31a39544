export const clamp = (value: number, least: number, most: number): number =>
  Math.min(most, Math.max(least, value))

/** To one decimal, which keeps the markup of a picture short. */
export const tenth = (value: number): number => Math.round(value * 10) / 10

/** The nearest whole number; a half goes to the even one. */
export function roundHalfEven(x: number): number {
  const floor = Math.floor(x)
  const part = x - floor
  if (part !== 0.5) return part < 0.5 ? floor : floor + 1
  return floor % 2 === 0 ? floor : floor + 1
}

export const twoDigits = (n: number): string => String(n).padStart(2, "0")

/** "3:07" */
export const minutesAndSeconds = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${twoDigits(Math.floor(seconds % 60))}`
