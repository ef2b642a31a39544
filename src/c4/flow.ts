import { change } from "../kit/records.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { closeDialog } from "../shell/dialog.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { dash } from "../shell/texts.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { replayEntry } from "../table/replay.ts"
import { ComputerTurn } from "../table/turn.ts"
import { c4AiColumn } from "./ai.ts"
import { C4_P1, C4_P2, c4NewBoard } from "./board.ts"
import { c4BoardAfter, c4DropRow, c4Full, c4Mover, c4Other, c4WinningLine } from "./rules.ts"
import { C4, c4Busy, c4Fresh, c4PersonsTurn, c4Winner } from "./state.ts"
import { c4EndText, c4Name, c4t } from "./texts.ts"
import { c4Draw, c4Refresh } from "./view.ts"

const TICK_MS = 16
const PAUSE_MS = 250
const THINKING_MS = 50
const WIN_MS = 700
const WORTH_KEEPING = 6

const computer = new ComputerTurn("c4game", () => C4.board)

function stopTimers(): void {
  C4.timers.stop()
  computer.cancel()
}

export function c4NewGame(): void {
  stopTimers()
  change(C4, { ...c4Fresh(), board: c4NewBoard() })
  hideWin()
  c4Refresh()
}

function drop(column: number): void {
  const row = c4DropRow(C4.board!, column)
  if (row < 0) SFX.miss()
  else c4Animate(row, column, C4.cur, () => c4Finish(row, column))
}

export function c4TryDrop(column: number): void {
  if (c4PersonsTurn()) drop(column)
}

export function c4Animate(row: number, column: number, piece: number, done: () => void): void {
  const fall = { col: column, y: 0, piece }
  const step = Math.max(0.25, (row + 1) / 12)
  let ticks = 0
  const tick = () => {
    fall.y = Math.min(row + 1, ++ticks * step)
    if (fall.y < row + 1) {
      c4Draw()
      C4.timers.later(TICK_MS, tick)
      return
    }
    change(C4, { animating: false, fall: null })
    done()
  }
  SFX.flip()
  change(C4, { animating: true, fall })
  c4Refresh()
  tick()
}

/** The disc has come to rest. */
export function c4Finish(row: number, column: number): void {
  const board = C4.board!
  board[row][column] = C4.cur
  C4.moves.push(column)
  C4.win = c4WinningLine(board, C4.cur)
  C4.over = !!C4.win || c4Full(board)
  if (C4.over) {
    S.c4.sc[C4.win ? C4.cur - 1 : 2]++
    saveSettings()
    c4GameOver(c4Winner())
  } else {
    C4.cur = c4Other(C4.cur)
    if (computersTurn()) computer.after(PAUSE_MS, c4TriggerAi)
  }
  c4Refresh()
}

const computersTurn = () => !!C4.board && !C4.over && !C4.animating && S.c4.mode === "ai" && C4.cur === C4_P2

export function c4TriggerAi(): void {
  if (!computersTurn()) return
  C4.thinking = true
  c4Refresh()
  computer.after(THINKING_MS, () => {
    C4.thinking = false
    drop(c4AiColumn(C4.board!, S.c4.diff))
  })
}

export function c4Entry(): ReplayEntry {
  const { moves, over } = C4
  const names = [c4Name(C4_P1), c4Name(C4_P2)]
  const title = `${c4t("app_title")} · ${names.join(dash())}${over ? "" : " ..."}`
  const summary = { moves: moves.length, winner: c4Winner(), names }
  return replayEntry("c4", title, summary, { mode: S.c4.mode, names, moves })
}

export function c4GameOver(winner: number): void {
  // a new game may have been asked for while the last disc fell
  closeDialog("askDlg")
  SFX.win()
  const entry = c4Entry()
  if (!C4.recorded) {
    replaySave(entry)
    change(C4, { recorded: true, savedAt: C4.moves.length })
  }
  const card = { stars: winner ? "🏆" : "🤝", text: c4EndText(winner), again: c4NewGame }
  C4.timers.later(WIN_MS, () => showWin({ ...card, replay: () => openReplay(entry) }))
}

/** Takes back a move; against the computer, its answer too. */
export function c4Undo(): void {
  const { board, moves } = C4
  if (!board || !moves.length || c4Busy()) return
  stopTimers()
  moves.length -= S.c4.mode === "ai" && moves.length % 2 === 0 ? 2 : 1
  change(C4, { board: c4BoardAfter(moves), cur: c4Mover(moves.length + 1), over: false, win: null })
  SFX.click()
  c4Refresh()
}

/** Has the running game got somewhere? */
export const c4WorthKeeping = (): boolean => !C4.over && C4.moves.length >= WORTH_KEEPING

/** Leaves the game; one that had got somewhere stays as a replay. */
export function c4Stop(): void {
  stopTimers()
  if (c4WorthKeeping() && C4.moves.length !== C4.savedAt) replaySave(c4Entry())
  change(C4, c4Fresh())
}
