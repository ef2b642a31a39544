import { minutesAndSeconds } from "../kit/numbers.ts"
import { lookup } from "../shell/texts.ts"
import { SD_COLORS } from "./art.ts"

export const sdt = lookup("sd")

/** Counts from 0. */
export function sdColorName(i: number): string {
  const names = sdt("col_names")
  return (names !== "col_names" && names.split("|")[i]) || SD_COLORS[i][1]
}

export const sdFmtTime = (ms: number): string => minutesAndSeconds(Math.floor(ms / 1000))
