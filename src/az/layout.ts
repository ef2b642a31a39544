/** How the table is laid out: sizes in pixels. */
export interface AzSizes {
  /** A tile of a factory, and factories in a row. */
  tile: number
  across: number
  /** A space of a large board, and of the small ones beside it on a phone. */
  cell: number
  small: number
  /** Boards in a row, where all are of one size. */
  boards: number
}

interface Table {
  width: number
  height: number
  seats: number
  displays: number
  tablet: boolean
  /** The factories stand beside the boards instead of above them. */
  beside: boolean
  /** Height that the message and the buttons take. */
  bars: number
  /** Only to be looked at: the boards may be smaller than fingers like. */
  still?: boolean
}

/** Height and width of a board are so many spaces, and something that does not grow. */
const HIGH = 6.05
const WIDE = 10.6
const BOARD = {
  tablet: { high: 106, wide: 40 },
  phone: { high: 74, wide: 16 },
  small: { high: 26, wide: 10 },
}
const GAP = 6
/** Frame of a factory round its two by two tiles, and its name. */
const FRAME = 10
const NAME = { tablet: 24, phone: 17 }
/** A factory is at least as wide as its name. */
const NAME_WIDTH = { tablet: 118, phone: 0 }

const clamp = (value: number, least: number, most: number) =>
  Math.floor(Math.max(least, Math.min(most, value)))

const displayHeight = (tile: number, name: number) => 2 * tile + FRAME + name + GAP

/** The largest tiles whose factories, and the centre under them, find room. */
function factories(width: number, height: number, displays: number, tablet: boolean) {
  const kind = tablet ? "tablet" : "phone"
  const name = NAME[kind]
  let best = { tile: 0, across: displays, taken: 0 }
  for (let rows = 1; rows <= 5; rows++) {
    const across = Math.ceil(displays / rows)
    if (across * (NAME_WIDTH[kind] + GAP) > width + GAP) continue
    const byWidth = ((width + GAP) / across - GAP - FRAME) / 2
    const byHeight = (height - rows * (FRAME + name + GAP) - FRAME - GAP) / (2 * rows + 1)
    const tile = clamp(Math.min(byWidth, byHeight), 0, tablet ? 52 : 40)
    if (tile > best.tile)
      best = { tile, across, taken: rows * displayHeight(tile, name) + tile + FRAME + GAP }
  }
  return best
}

const cellFor = (width: number, height: number, { high, wide }: { high: number; wide: number }) =>
  Math.min((width - wide) / WIDE, (height - high) / HIGH)

export function azSizes({ width, height, seats, displays, tablet, beside, bars, still }: Table): AzSizes {
  const left = beside ? Math.round(width * (tablet ? 0.33 : 0.44)) : width
  // above the boards, the factories leave them the better part of the room
  const room = beside ? height - bars : height * (tablet ? 0.34 : seats > 2 ? 0.46 : 0.32)
  const { tile, across, taken } = factories(left, room, displays, tablet)
  const boardsWidth = beside ? width - left - 2 * GAP : width
  const boardsHeight = beside ? height : height - taken
  if (tablet) {
    let best = { cell: 0, boards: 1 }
    for (let boards = 1; boards <= seats; boards++) {
      const rows = Math.ceil(seats / boards)
      const cell = cellFor(boardsWidth / boards - GAP, boardsHeight / rows - GAP, BOARD.tablet)
      if (cell > best.cell) best = { cell, boards }
    }
    const cell = clamp(best.cell, 22, 64)
    return { tile, across, cell, small: cell, boards: best.boards }
  }
  const others = seats - 1
  const smallByWidth = (boardsWidth / others - GAP - BOARD.small.wide) / WIDE
  const least = BOARD.small.high + HIGH * 9 + GAP
  const cell = clamp(cellFor(boardsWidth, boardsHeight - least, BOARD.phone), still ? 14 : 24, 40)
  const rest = boardsHeight - (cell * HIGH + BOARD.phone.high) - GAP
  return {
    tile,
    across,
    cell,
    small: clamp(Math.min(smallByWidth, (rest - BOARD.small.high) / HIGH), 8, 22),
    boards: 1,
  }
}
