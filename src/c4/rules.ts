import { C4_COLS, C4_EMPTY, C4_P1, C4_P2, C4_ROWS, type C4Board, type C4Cell, c4NewBoard } from "./board.ts"

const DIRECTIONS = [
  [0, 1],
  [1, 0],
  [1, 1],
  [1, -1],
]

/** Every four cells in a straight line, in the order in which a win is looked for. */
export const C4_WINDOWS: readonly C4Cell[][] = c4NewBoard()
  .flatMap((cells, row) =>
    cells.flatMap((_, column) =>
      DIRECTIONS.map(([down, right]) =>
        [0, 1, 2, 3].map((i): C4Cell => [row + i * down, column + i * right]),
      ),
    ),
  )
  .filter(([, , , [row, column]]) => row < C4_ROWS && column >= 0 && column < C4_COLS)

export const c4Other = (piece: number): number => (piece === C4_P1 ? C4_P2 : C4_P1)

/** The colour that makes move n, counted from 1. */
export const c4Mover = (n: number): number => (n % 2 ? C4_P1 : C4_P2)

/** Where a disc comes to rest; -1 in a full column. */
export const c4DropRow = (board: C4Board, column: number): number =>
  board.findLastIndex(cells => cells[column] === C4_EMPTY)

export const c4Legal = (board: C4Board): number[] =>
  [...board[0].keys()].filter(column => board[0][column] === C4_EMPTY)

export const c4Full = (board: C4Board): boolean => !board[0].includes(C4_EMPTY)

export const c4WinningLine = (board: C4Board, piece: number): C4Cell[] | null =>
  C4_WINDOWS.find(cells => cells.every(([row, column]) => board[row][column] === piece)) ?? null

/** The columns in which that colour would win at once. */
export const c4WinningDrops = (board: C4Board, piece: number): number[] =>
  c4Legal(board).filter(column => {
    const row = c4DropRow(board, column)
    board[row][column] = piece
    const wins = c4WinningLine(board, piece) !== null
    board[row][column] = C4_EMPTY
    return wins
  })

export const c4WinningDrop = (board: C4Board, piece: number): number => c4WinningDrops(board, piece)[0] ?? -1

/** The board after the first n moves of a game. */
export function c4BoardAfter(moves: readonly number[], n = moves.length): C4Board {
  const board = c4NewBoard()
  for (const [i, column] of moves.slice(0, n).entries()) {
    const row = c4DropRow(board, column)
    if (row >= 0) board[row][column] = c4Mover(i + 1)
  }
  return board
}
