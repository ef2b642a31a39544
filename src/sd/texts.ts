import { fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"
import { SD_COLORS } from "./art.ts"

const text = lookup("sd")

export const sdt = (key: string, vars: Record<string, unknown> = {}): string => fillNames(text(key), vars)

/** Counts from 0. */
export function sdColorName(i: number): string {
  const names = text("col_names")
  return (names !== "col_names" && names.split("|")[i]) || SD_COLORS[i][1]
}

export function sdFmtTime(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, "0")}`
}
