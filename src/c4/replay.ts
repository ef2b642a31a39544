import { between, eachOf, isRecord } from "../kit/records.ts"
import type { ReplayPlayer } from "../shell/activity.ts"
import { framePlayer } from "../table/replay.ts"
import { isName, oneOf } from "../table/seats.ts"
import { C4_COLS, C4_ROWS } from "./board.ts"
import { type C4Replay, c4ReplayCaption } from "./caption.ts"
import { C4_MODES } from "./defaults.ts"
import { c4BoardAfter, c4Mover, c4WinningLine } from "./rules.ts"
import { c4t } from "./texts.ts"
import { c4DrawInto } from "./view.ts"

const isReplay = (data: unknown): data is C4Replay =>
  isRecord(data) &&
  oneOf(C4_MODES)(data.mode) &&
  eachOf(isName, 2)(data.names) &&
  eachOf(between(0, C4_COLS - 1))(data.moves) &&
  (data.moves as number[]).length <= C4_COLS * C4_ROWS

export function c4ReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isReplay(data)) return null
  const boards = Array.from({ length: data.moves.length + 1 }, (_, n) => c4BoardAfter(data.moves, n))
  return framePlayer(c4t("app_title"), "c4board", boards, (box, board, n) => {
    c4DrawInto(box, board, { win: c4WinningLine(board, c4Mover(n)) })
    return c4ReplayCaption(data, n)
  })
}
