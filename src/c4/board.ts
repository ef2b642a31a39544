export const C4_COLS = 7
export const C4_ROWS = 6
export const C4_EMPTY = 0
/** Red: moves first. */
export const C4_P1 = 1
/** Yellow: the computer, when one plays. */
export const C4_P2 = 2

/** By row, from the top, and column. */
export type C4Board = number[][]
export type C4Cell = [row: number, column: number]

export const c4NewBoard = (): C4Board =>
  Array.from({ length: C4_ROWS }, () => Array<number>(C4_COLS).fill(C4_EMPTY))
