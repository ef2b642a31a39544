import { lookup } from "../shell/texts.ts"
import { seatName } from "../table/seats.ts"
import type { YzGame } from "./rules.ts"

export const yzt = lookup("yz")

export const yzCat = (line: string): string => yzt(`c_${line}`)

export const yzNameOf = (names: readonly string[], p: number): string =>
  seatName(names, p, yzt("yz_player", { n: p + 1 }))

export function yzEndText(game: YzGame): string {
  const { best: n, winners } = game.winners()
  const names = winners.map(p => game.names[p]).join(", ")
  if (game.names.length === 1) return yzt("yz_solo", { n })
  return winners.length > 1 ? yzt("yz_tie", { names, n }) : yzt("yz_winner", { name: names, n })
}
