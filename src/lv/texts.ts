import { fillMarks } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"
import type { SeatType } from "../table/seats.ts"
import type { LvLogEntry } from "./bank.ts"
import { LV_NEUTRAL, type LvOwner } from "./casino.ts"
import type { LvGame } from "./rules.ts"

const text = lookup("lv")

export const lvFormat = fillMarks

export const lvt = (key: string, ...values: unknown[]): string =>
  values.length ? text(key, values, lvFormat) : text(key)

export const standardName = (kind: SeatType, seat: number): string =>
  lvt(kind === "human" ? "player_n" : "computer_n", seat + 1)

export const lvPlayerName = ({ players }: LvGame, seat: number): string =>
  players[seat].name.trim() || standardName(players[seat].kind, seat)

export const lvOwnerName = (game: LvGame, owner: LvOwner): string =>
  owner === LV_NEUTRAL ? lvt("the_white") : lvPlayerName(game, owner)

export const lvCasinoName = ({ casinos }: LvGame, idx: number): string =>
  casinos[idx].slot ? lvt("slot_machine") : lvt("casino_n", casinos[idx].number)

export function lvLogText(game: LvGame, [key, args]: LvLogEntry): string {
  const values = args.map(arg => {
    if (typeof arg === "number") return arg
    if (typeof arg === "string")
      return /^(P\d|W)(, (P\d|W))*$/.test(arg)
        ? arg.replace(/P(\d)|W/g, (_, seat) => lvOwnerName(game, seat ? Number(seat) : LV_NEUTRAL))
        : arg
    if (arg[0] === "K") return lvt(`card_${arg[1]}`)
    return (arg[0] === "P" ? lvPlayerName : lvCasinoName)(game, arg[1])
  })
  return lvt(key, ...values)
}
