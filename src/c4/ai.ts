import { type Chance, luck, pick } from "../kit/random.ts"
import { own } from "../kit/records.ts"
import { C4_COLS, C4_EMPTY, C4_P1, C4_P2, C4_ROWS, type C4Board } from "./board.ts"
import type { C4Level } from "./defaults.ts"
import { C4_WINDOWS, c4DropRow, c4Legal, c4Other, c4WinningDrops } from "./rules.ts"

export const C4_DEPTH: Record<C4Level, number> = { easy: 2, medium: 4, hard: 6 }

const CENTRE = 3
const CENTRE_POINTS = 6
const CENTRE_FIRST = [3, 2, 4, 1, 5, 0, 6]
const WON = 1e8
const ENDLESS = 1e80
const EASY_WHIM = 0.35

/** What a window is worth by the discs in it, while it holds one colour only. */
const OWN = [0, 0, 8, 40, 1000]
const THEIRS = [0, 0, -6, -80, 0]
const worth = (mine: number, theirs: number) => (mine && theirs ? 0 : OWN[mine] + THEIRS[theirs])

export function c4Window(cells: readonly number[], piece: number): number {
  const count = (colour: number) => cells.filter(cell => cell === colour).length
  return worth(count(piece), count(c4Other(piece)))
}

export function c4Score(board: C4Board, piece: number): number {
  let score = CENTRE_POINTS * board.filter(cells => cells[CENTRE] === piece).length
  for (const window of C4_WINDOWS) {
    const cells = window.map(([row, column]) => board[row][column])
    score += c4Window(cells, piece)
  }
  return score
}

/** A window's filling is one number: 1 for each red disc, 5 for each yellow one. */
const FILLS = [0, 1, 5]
const WORTH = Int16Array.from({ length: 25 }, (_, filling) => worth(Math.floor(filling / 5), filling % 5))
const WINDOWS_AT = Array.from({ length: C4_ROWS * C4_COLS }, (_, at) =>
  [...C4_WINDOWS.keys()].filter(i => C4_WINDOWS[i].some(([row, column]) => row * C4_COLS + column === at)),
)

/** A board as the search sees it: a disc changes only its own windows, so the score is kept up to date. */
class Position {
  private readonly fillings = new Int8Array(C4_WINDOWS.length)
  /** The lowest free row of each column. */
  private readonly free: number[]
  /** Complete lines, by colour. */
  private readonly fours = [0, 0, 0]
  private score = 0
  /** The best column of the search that ended last. */
  column: number | null = null

  constructor(board: C4Board) {
    this.free = board[0].map((_, column) => c4DropRow(board, column))
    for (const [row, cells] of board.entries())
      for (const [column, piece] of cells.entries())
        if (piece !== C4_EMPTY) this.change(row, column, piece, 1)
  }

  private change(row: number, column: number, piece: number, by: 1 | -1): void {
    const four = 4 * FILLS[piece]
    for (const window of WINDOWS_AT[row * C4_COLS + column]) {
      const before = this.fillings[window]
      const after = before + by * FILLS[piece]
      this.fillings[window] = after
      this.score += WORTH[after] - WORTH[before]
      if (before === four || after === four) this.fours[piece] += by
    }
    if (column === CENTRE && piece === C4_P2) this.score += by * CENTRE_POINTS
  }

  search(depth: number, alpha: number, beta: number, maximizing: boolean): number {
    if (this.fours[C4_P2]) return WON
    if (this.fours[C4_P1]) return -WON
    if (this.free.every(row => row < 0)) return 0
    if (depth <= 0) return this.score
    const piece = maximizing ? C4_P2 : C4_P1
    let best = maximizing ? -ENDLESS : ENDLESS
    let bestColumn: number | null = null
    for (const column of CENTRE_FIRST) {
      if (this.free[column] < 0) continue
      this.change(this.free[column]--, column, piece, 1)
      const score = this.search(depth - 1, alpha, beta, !maximizing)
      this.change(++this.free[column], column, piece, -1)
      if (maximizing ? score > best : score < best) {
        best = score
        bestColumn = column
      }
      if (maximizing) alpha = Math.max(alpha, best)
      else beta = Math.min(beta, best)
      if (alpha >= beta) break
    }
    this.column = bestColumn
    return best
  }
}

/** The best column and its score, judged for yellow. A win counts the same at any depth. */
export function c4Minimax(
  board: C4Board,
  depth: number,
  alpha: number,
  beta: number,
  maximizing: boolean,
): [column: number | null, score: number] {
  const position = new Position(board)
  const score = position.search(depth, alpha, beta, maximizing)
  return [position.column, score]
}

/** Yellow's move; -1 on a full board. */
export function c4AiColumn(board: C4Board, level: C4Level, chance: Chance = luck): number {
  const legal = c4Legal(board)
  if (!legal.length) return -1
  if (level === "easy" && chance.next() < EASY_WHIM) return pick(legal, chance)
  // to the search a later win is as good as one now, and a later loss as bad
  const wins = c4WinningDrops(board, C4_P2)
  if (wins.length) return CENTRE_FIRST.find(column => wins.includes(column))!
  const [column, score] = c4Minimax(board, own(C4_DEPTH, level) ?? C4_DEPTH.medium, -ENDLESS, ENDLESS, true)
  const threats = score === -WON ? c4WinningDrops(board, C4_P1) : []
  return threats.length === 1 ? threats[0] : (column ?? legal[0])
}
