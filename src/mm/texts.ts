import { S } from "../shell/settings.ts"
import { dash, lookup } from "../shell/texts.ts"
import { MM_COLORS } from "./colours.ts"

export const mmt = lookup("mm")

export function mmColorName(i: number): string {
  const names = mmt("col_names")
  return (names !== "col_names" && names.split("|")[i]) || MM_COLORS[i][1]
}

export const mmCodeText = (code: readonly number[]): string => code.map(mmColorName).join(dash())

export const mmStatsText = (): string =>
  mmt("mm_stats", { w: S.mm.wins, l: S.mm.losses, n: S.mm.wins + S.mm.losses })
