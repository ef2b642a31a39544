import type { Caption } from "../shell/activity.ts"
import { C4_P1 } from "./board.ts"
import type { C4Mode } from "./defaults.ts"
import {
  c4BoardAfter,
  c4Full,
  c4Mover,
  c4Other,
  c4WinningDrop,
  c4WinningDrops,
  c4WinningLine,
} from "./rules.ts"
import { c4Name, c4t, isComputer } from "./texts.ts"

export interface C4Replay {
  mode: C4Mode
  names: string[]
  moves: number[]
}

/** What there is to say of move n: a text's key, the caption's kind, and the column that it speaks of. */
function verdict({ mode, moves }: C4Replay, n: number): [key: string, kind: string, column?: number] | null {
  const [before, after] = [c4BoardAfter(moves, n - 1), c4BoardAfter(moves, n)]
  const mover = c4Mover(n)
  if (c4WinningLine(after, mover)) return ["c4_win", "memory"]
  if (mode === "ai" && mover !== C4_P1) return null
  const missed = c4WinningDrop(before, mover)
  if (missed >= 0) return ["c4_missed_win", "tip", missed]
  const other = c4Other(mover)
  const [threat] = c4WinningDrops(before, other)
  const losesNext = c4WinningDrop(after, other) >= 0
  if (threat === undefined)
    return !losesNext && c4WinningDrop(after, mover) >= 0 ? ["c4_threat", "memory"] : null
  if (!losesNext) return ["c4_blocked", "memory"]
  // a second threat may wait elsewhere, or on top of the disc that stops the first
  const stopped = c4BoardAfter([...moves.slice(0, n - 1), threat])
  return c4WinningDrop(stopped, other) >= 0 ? ["c4_double", ""] : ["c4_missed_block", "tip", threat]
}

export function c4ReplayCaption(data: C4Replay, n: number): Caption {
  if (n === 0) return { text: c4t("c4_replay_start"), kind: "" }
  const { mode, names, moves } = data
  const name = c4Name(c4Mover(n), mode, names)
  const [key, kind = "", column = 0] = verdict(data, n) ?? []
  const parts = [c4t("c4_move", { name, c: moves[n - 1] + 1 })]
  const said = key === "c4_win" && isComputer(name) ? "c4_win_computer" : key
  if (said) parts.push(c4t(said, { name, c: column + 1 }))
  if (key !== "c4_win" && c4Full(c4BoardAfter(moves, n))) parts.push(c4t("c4_draw"))
  return { text: parts.join(" ") + (n === moves.length ? `  ·  ${c4t("c4_sum", { n })}` : ""), kind }
}
