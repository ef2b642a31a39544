import { Timers } from "../kit/timers.ts"
import { S } from "../shell/settings.ts"
import { C4_P1, type C4Board, type C4Cell } from "./board.ts"
import type { C4Fall } from "./draw.ts"
import { c4Mover } from "./rules.ts"

/** All that a new game begins afresh. */
export const c4Fresh = () => ({
  /** Null while no game is on screen. */
  board: null as C4Board | null,
  cur: C4_P1 as number,
  over: false,
  win: null as C4Cell[] | null,
  moves: [] as number[],
  animating: false,
  thinking: false,
  fall: null as C4Fall | null,
  /** The column under a mouse. */
  hover: -1,
  /** The number of moves at which a replay was last saved. */
  savedAt: 0,
  /** An end of this game is among the replays. */
  recorded: false,
})

/** The running game. */
export const C4 = { ...c4Fresh(), timers: new Timers() }

export const c4Busy = (): boolean => C4.animating || C4.thinking

export const c4PersonsTurn = (): boolean =>
  !!C4.board && !C4.over && !c4Busy() && (S.c4.mode !== "ai" || C4.cur === C4_P1)

/** 0 while there is no line. */
export const c4Winner = (): number => (C4.win ? c4Mover(C4.moves.length) : 0)
