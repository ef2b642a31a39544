import { lookup } from "../shell/texts.ts"
import { SD_COLORS } from "./art.ts"

export const sdt = lookup("sd")

/** Counts from 0. */
export function sdColorName(i: number): string {
  const names = sdt("col_names")
  return (names !== "col_names" && names.split("|")[i]) || SD_COLORS[i][1]
}

export function sdFmtTime(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, "0")}`
}
