import { fillMarks, fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"
import { seatName } from "../table/seats.ts"
import { WU_WORMS } from "./pieces.ts"
import type { WuLogArg, WuLogEntry, WuRecord } from "./record.ts"

const text = lookup("wu")

/** `%s` in their order; `{n}` is the first of them. */
export function wut(key: string, ...values: unknown[]): string {
  const named = { ...values, n: values[0] ?? "" }
  return text(key, named, found => fillMarks(fillNames(found, named), values))
}

export const wuWormName = (worm: number): string => wut(WU_WORMS[worm][1])

export const wormNames = (worms: readonly number[]): string => worms.map(wuWormName).join(", ")

export const wuColourName = (colour: string): string => wut(`col_${colour}`)

export const wuName = (game: WuRecord, seat: number): string => seatName(game.names, seat, wuWormName(seat))

export const winnersText = ({ winners }: WuRecord): string =>
  wut(winners.length > 1 ? "winner_shared" : "winner_is", wormNames(winners))

export function wuRenderLog(game: WuRecord, [key, args]: WuLogEntry): string {
  const word = (arg: WuLogArg) => {
    if (typeof arg === "number") return arg
    if (arg.k === "c") return wuColourName(arg.v)
    if (arg.k === "wl") return wormNames(arg.v)
    return arg.k === "p" ? wuName(game, arg.v) : wuWormName(arg.v)
  }
  return wut(key, ...args.map(word))
}
