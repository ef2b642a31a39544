import { expect, test } from "vitest"
import { pick, seeded } from "../kit/random.ts"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { c4AiColumn, c4Minimax, c4Score } from "./ai.ts"
import { C4_P1, C4_P2, type C4Board, c4NewBoard } from "./board.ts"
import { c4ReplayCaption } from "./caption.ts"
import { c4Measure } from "./draw.ts"
import {
  C4_WINDOWS,
  c4BoardAfter,
  c4DropRow,
  c4Full,
  c4Legal,
  c4WinningDrops,
  c4WinningLine,
} from "./rules.ts"
import texts from "./texts.json"

S.ui = "en"
TABLES.c4 = inEnglish(texts)

const columns = (digits: string) => [...digits].map(Number)
const after = (digits: string) => c4BoardAfter(columns(digits))
const DRAWN = "010101101010232323323232454545545454666666"
const ended = (board: C4Board) => c4Full(board) || c4WinningLine(board, C4_P1) || c4WinningLine(board, C4_P2)

/** Every position with yellow to move, of some games played at random. */
function* positions(games: number): Generator<C4Board> {
  const chance = seeded(4)
  for (let game = 0; game < games; game++) {
    const moves: number[] = []
    for (let board = c4NewBoard(); !ended(board); board = c4BoardAfter(moves)) {
      if (moves.length % 2) yield board
      moves.push(pick(c4Legal(board), chance))
    }
  }
}

test("discs fall to the bottom, and the first four from the top or the left win", () => {
  expect(C4_WINDOWS).toHaveLength(69)
  expect([after(""), after("333333")].map(board => c4DropRow(board, 3))).toEqual([5, -1])
  expect(c4WinningLine(after("3030303"), C4_P1)?.join(" ")).toBe("2,3 3,3 4,3 5,3")
  expect(c4WinningLine(after("001133442"), C4_P1)?.join(" ")).toBe("5,0 5,1 5,2 5,3")
  expect(c4WinningLine(after("01123223363"), C4_P1)?.join(" ")).toBe("2,3 3,2 4,1 5,0")
  expect(c4WinningDrops(after("22334"), C4_P1)).toEqual([1, 5])
  expect(c4AiColumn(after(DRAWN), "hard")).toBe(-1)
})

test("a board is worth its centre column and its windows", () => {
  const bottom = (...cells: number[]) => c4NewBoard().with(5, cells)
  expect(c4Score(bottom(0, 0, 0, 2, 0, 0, 0), C4_P2)).toBe(6)
  expect(c4Score(bottom(0, 0, 2, 2, 0, 0, 0), C4_P2)).toBe(30)
  expect(c4Score(bottom(1, 1, 1, 0, 0, 0, 0), C4_P2)).toBe(-86)
})

function plainSearch(board: C4Board, depth: number, yellow: boolean): [number | null, number] {
  if (c4WinningLine(board, C4_P2)) return [null, 1e8]
  if (c4WinningLine(board, C4_P1)) return [null, -1e8]
  if (c4Full(board)) return [null, 0]
  if (!depth) return [null, c4Score(board, C4_P2)]
  const legal = c4Legal(board).sort((a, b) => Math.abs(a - 3) - Math.abs(b - 3))
  const scores = legal.map(column => {
    const next = board.map(cells => [...cells])
    next[c4DropRow(board, column)][column] = yellow ? C4_P2 : C4_P1
    return plainSearch(next, depth - 1, !yellow)[1]
  })
  const best = yellow ? Math.max(...scores) : Math.min(...scores)
  return [legal[scores.indexOf(best)], best]
}

test("the search answers like one that tries everything and counts afresh", () => {
  for (const board of [...positions(3), after(DRAWN.slice(0, 39)), after("3030303")])
    expect(c4Minimax(board, 3, -1e80, 1e80, true)).toEqual(plainSearch(board, 3, true))
})

test("the computer takes its four, and blocks a single threat even in a lost game", () => {
  expect(c4AiColumn(after("132263442"), "hard")).toBe(1)
  expect(c4AiColumn(after("3041404"), "hard")).toBe(4)
  for (const board of positions(40)) {
    const [wins, threats] = [C4_P2, C4_P1].map(piece => c4WinningDrops(board, piece))
    const due = wins.length ? wins : threats.length === 1 ? threats : c4Legal(board)
    for (const level of ["easy", "medium"] as const)
      expect(due).toContain(c4AiColumn(board, level, { next: () => 0.5 }))
  }
  expect(c4AiColumn(after("3041404"), "easy", { next: () => 0.3 })).toBe(2)
})

test.each([
  ["ai", "3030303", "memory", "A drops a disc in column 4. Four in a row! A wins.  ·  7 moves."],
  ["ai", "3030306", "tip", "Missed a win: column 4"],
  ["ai", "30303", "memory", "now A threatens"],
  ["ai", "303033", "", "B drops a disc in column 4.  ·"],
  ["2p", "303033", "memory", "The threat was blocked"],
  ["2p", "303036", "tip", "could win in column 4"],
  ["2p", "223341", "", "two threats at once"],
  ["2p", "10021423", "", "column 4.  ·"],
  ["2p", "423131442365", "", "two threats at once"],
  ["ai", DRAWN, "", "The board is full"],
] as const)("the caption of the last move, %s %s", (mode, digits, kind, text) => {
  const caption = c4ReplayCaption({ mode, names: ["A", "B"], moves: columns(digits) }, digits.length)
  expect(caption).toEqual({ kind, text: expect.stringContaining(text) })
})

test("a computer without a name of its own wins as one", () => {
  const caption = c4ReplayCaption({ mode: "ai", names: ["A", ""], moves: columns("03030363") }, 8)
  expect(caption.text).toContain("The computer wins.")
})

test("the board fills a phone's width", () => {
  expect(c4Measure(360, 400)).toEqual({ cell: 50, left: 5, top: 52, radius: 20.5 })
})
