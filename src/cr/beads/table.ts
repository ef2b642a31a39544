import { isRecord, isText, listOf } from "../../kit/records.ts"
import { isColour, isWhole } from "../checks.ts"

export interface BeadBoard {
  w: number
  h: number
  /** Every cell is a peg, and there are no rows. */
  square?: boolean
  /** The letters of the rows are a pattern to copy. */
  pattern?: boolean
  /** "." is no peg; any other sign is a peg and its pattern letter. */
  rows?: string[]
}

/** The format of "beads.json". */
export interface BeadTable {
  order: string[]
  colours: [letter: string, colour: string][]
  boards: Record<string, BeadBoard>
}

/** The table as it was read; the colours stand in the order of the bowls. */
export const BEADS = {
  order: [] as string[],
  colours: new Map<string, string>(),
  boards: new Map<string, BeadBoard>(),
}

const isBoard = (board: unknown): board is BeadBoard =>
  isRecord(board) &&
  isWhole(board.w, 1, 100) &&
  isWhole(board.h, 1, 100) &&
  (!!board.square || !!listOf(board.rows, isText))

const isBowl = (pair: unknown): pair is [string, string] =>
  Array.isArray(pair) && isText(pair[0]) && isColour(pair[1])

/** Takes the file's content; anything else leaves an empty table. */
export function setBeadTable(file: unknown): void {
  const { order, colours, boards } = isRecord(file) ? file : ({} as Record<string, unknown>)
  BEADS.order = listOf(order, isText) ?? []
  BEADS.colours = new Map(listOf(colours, isBowl))
  BEADS.boards = new Map()
  for (const [key, board] of Object.entries(isRecord(boards) ? boards : {}))
    if (isBoard(board)) BEADS.boards.set(key, board)
}

export const crBeadHex = (letter: string): string => BEADS.colours.get(letter) ?? "#888888"
