/*
 * Turns seats, motifs, points and log entries into text for the player, looked up by key and
 * filled with values.
 */
import { fillNames } from "../kit/texts.ts"
import { lookup } from "../shell/texts.ts"
import type { LogEntry } from "./rules.ts"

const text = lookup("kl")

export const klt = (key: string, values: Record<string, unknown> = {}): string => fillNames(text(key), values)

/**
 * A missing or blank name becomes a numbered one, counted from 1: seat 0 gets 1.
 */
export const seatName = (names: readonly string[], seat: number): string =>
  names[seat]?.trim() || klt("s_seat", { n: seat + 1 })

export const motifName = (motif: number): string => klt(`motif${motif}`)

/**
 * Zero counts as a gain and gives "+0".
 */
export const signed = (points: number): string => (points < 0 ? `−${-points}` : `+${points}`)

/** One line for the log and the replay's caption. */
export function logText(entry: LogEntry, names: readonly string[]): string {
  if (entry.kind === "firing") return klt("log_firing", { n: entry.firing })
  if (entry.kind === "undone") return klt("log_undone")
  if (entry.kind === "last") return klt("log_last", { name: seatName(names, entry.seat) })
  const { seat, motif, cells, column, points, courses, parts, broken } = entry.laid
  // Counts of zero drop out in the filter. Two courses in one take still give one remark; only
  // broken tiles state their number.
  const extras = [
    courses && klt("log_course"),
    parts && klt("log_part"),
    broken && klt("log_broken", { n: broken }),
  ].filter(Boolean)
  // `n` counts all tiles taken, including the broken ones.
  const line = klt("log_take", {
    name: seatName(names, seat),
    n: cells.length,
    motif: motifName(motif),
    column: column + 1,
    points: signed(points),
  })
  return [line, ...extras].join(" ")
}
