import { fillMarks } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import { lookup } from "../shell/texts.ts"
import { seatName } from "../table/seats.ts"
import { AZ_FLOOR_LINE, type AzLogArg, type AzLogEntry } from "./rules.ts"

const text = lookup("az")

export const azFormat = (pattern: string, values: readonly unknown[]): string => fillMarks(pattern, values)

export const azt = (key: string, ...values: unknown[]): string =>
  values.length ? text(key, values, azFormat) : text(key)

export const AZ_COLOUR_KEYS = ["c_blue", "c_yellow", "c_red", "c_black", "c_turq"]

export const azColourName = (colour: number, look = S.az.look): string =>
  azt(`${AZ_COLOUR_KEYS[colour]}${look === "chocolate" ? "_choc" : ""}`)

/** The same inside a sentence. */
export const azColourWord = (colour: number): string => azColourName(colour).toLowerCase()

export const azSeatName = (names: readonly string[], seat: number): string =>
  seatName(names, seat, azt("s_seat", seat + 1))

const azLineName = (line: number): string =>
  line === AZ_FLOOR_LINE ? azt("t_floor") : azt("t_line", line + 1)

export function azLogArg(arg: AzLogArg): string | number {
  if (typeof arg === "number") return arg
  if ("colour" in arg) return azColourWord(arg.colour)
  return "line" in arg ? azLineName(arg.line) : azt(`sf_name${arg.side}`)
}

export function azLogText([key, seat, args]: AzLogEntry, names: readonly string[]): string {
  const who = seat === null ? [] : [azSeatName(names, seat)]
  if (key === "log_floor" && args[0] === 0) return azt("log_floor_none", ...who)
  return azt(key, ...who, ...args.map(azLogArg))
}

/** A text without what it says of keys, for a device that has none. */
export function azTouchText(shown: string): string {
  if (matchMedia("(any-pointer: fine)").matches) return shown
  return shown
    .replace(/\s*\([^)]*\)/g, "")
    .split("  ")
    .slice(0, 2)
    .join(" ")
}
