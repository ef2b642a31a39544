import { isText, listOf } from "../kit/records.ts"

export const SEAT_TYPES = ["human", "computer"] as const
export type SeatType = (typeof SEAT_TYPES)[number]
export const LEVELS = ["easy", "normal", "hard"] as const
export type Level = (typeof LEVELS)[number]

/** The name that a seat goes by: what was typed, or else the game's own. */
export const seatName = (names: readonly string[], seat: number, standard: string): string =>
  names[seat]?.trim() || standard

/** The seats from best to worst; equal ones keep their order. */
export const ranking = (totals: readonly number[], best: "highest" | "lowest" = "highest"): number[] =>
  [...totals.keys()].sort((a, b) => (best === "highest" ? totals[b] - totals[a] : totals[a] - totals[b]))

export const oneOf =
  <T>(list: readonly T[]) =>
  (value: unknown): value is T =>
    list.includes(value as T)

export const isName = (value: unknown): value is string => isText(value) && value.length <= 60

/**
 * The number of seats that lists from outside tell of, or 0: a name for each seat, and in every further list
 * one of its allowed values for each seat.
 */
export function seatCount(
  names: unknown,
  [least, most]: readonly [number, number],
  ...lists: (readonly [found: unknown, allowed: readonly unknown[]])[]
): number {
  const seats = listOf(names, isName, most)?.length ?? 0
  const sound = lists.every(([found, allowed]) => listOf(found, oneOf(allowed))?.length === seats)
  return seats >= least && sound ? seats : 0
}
