import { twoDigits } from "../kit/numbers.ts"
import { lookup } from "../shell/texts.ts"
import type { TkSide } from "./rules.ts"

export const tkt = lookup("tk")

export const tkSideName = (side: TkSide): string => tkt(`tk_side_${side}`)

export const tkHoleName = (i: number): string => tkt("tk_hole", { i: i + 1 })

export function tkFmt(sec: number | null | undefined): string {
  if (typeof sec !== "number" || sec < 0) return "-"
  return [sec / 60, sec % 60].map(part => twoDigits(Math.floor(part))).join(":")
}
