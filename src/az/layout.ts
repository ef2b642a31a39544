/** How the table is laid out: sizes in pixels. */
export interface AzSizes {
  /** A tile of a factory, and factories in a row. */
  tile: number
  across: number
  /** A space of a large board, and of the small ones below it. */
  cell: number
  small: number
  /** Width that the factories take, and a row of boards that are all alike. */
  left: number
  row: number
}

interface Table {
  /** Room for the factories and the boards. */
  width: number
  height: number
  seats: number
  displays: number
  tablet: boolean
  /** The factories stand beside the boards instead of above them, in a column with the words and buttons. */
  beside: boolean
  /** What these words and buttons take of the column. */
  bars?: number
  /** All boards are of one size; otherwise the others stand small below the one in front. */
  even: boolean
}

/*
 * The style sheet's measures: what the parts need beside their tiles. A board is 5 rows and a floor line high,
 * 5 places, a gap and 5 spaces wide.
 */
const HIGH = 5.95
const WIDE = 10.3
const TABLET = { gap: 12, name: 24, frame: 10, nameWidth: 118, board: { high: 95, wide: 30 }, most: 64 }
const PHONE = { gap: 6, name: 15, frame: 10, nameWidth: 0, board: { high: 69, wide: 18 }, most: 44 }
const SMALL = { high: 24, wide: 10 }
const LEAST_TILE = 12
const LEAST_SMALL = 9

type Frame = typeof SMALL

const cellFor = (width: number, height: number, { high, wide }: Frame) =>
  Math.min((width - wide) / WIDE, (height - high) / HIGH)

/** The largest space of boards that are all alike, and the width of their rows. */
function evenBoards(width: number, height: number, seats: number, gap: number, frame: Frame, most: number) {
  let best = { cell: 0, row: 0 }
  for (let across = 1; across <= seats; across++) {
    const rows = Math.ceil(seats / across)
    const room = cellFor((width + gap) / across - gap, (height + gap) / rows - gap, frame)
    const cell = Math.floor(Math.min(room, most))
    if (cell > best.cell) best = { cell, row: across * (Math.ceil(WIDE * cell) + frame.wide + gap) }
  }
  return best
}

/** Finds the sizes at which the smaller of a factory's tile and a board's space is largest. */
export function azSizes({ width, height, seats, displays, tablet, beside, bars = 0, even }: Table): AzSizes {
  const { gap, name, frame, nameWidth, board, most } = tablet ? TABLET : PHONE
  let best: AzSizes = { tile: 0, across: displays, cell: 0, small: 0, left: width, row: width }
  let worth = Number.NEGATIVE_INFINITY

  const least = beside ? (tablet ? 0.26 : 0.42) : 1
  for (let share = least; share <= Math.max(least, 0.5); share += 0.02)
    for (let tile = LEAST_TILE; tile <= most; tile++) {
      const left = Math.floor(width * share)
      const fit = Math.floor((left + PHONE.gap) / (Math.max(2 * tile + frame, nameWidth) + PHONE.gap))
      const rows = Math.ceil(displays / fit)
      const taken = rows * (2 * tile + name + 5 + PHONE.gap) + tile + frame
      if (!fit || taken > height - (beside ? bars : 0)) continue
      const boardsWidth = beside ? width - left - gap : width
      const boardsHeight = beside ? height : height - taken - gap

      let cell: number
      let small: number
      let row = boardsWidth
      if (even) {
        const boards = evenBoards(boardsWidth, boardsHeight, seats, gap, tablet ? board : SMALL, most)
        cell = small = boards.cell
        row = boards.row
      } else {
        const both = (boardsHeight - gap - board.high - SMALL.high) / HIGH
        const widest = ((boardsWidth + gap) / (seats - 1) - gap - SMALL.wide) / WIDE
        cell = Math.floor(Math.min((boardsWidth - board.wide) / WIDE, both * 0.74, both - LEAST_SMALL, most))
        small = Math.floor(Math.min(widest, both - cell, cell * 0.6))
      }
      const found = Math.min(tile, cell) + (tile + cell + small - rows) / 100
      if (found <= worth) continue
      worth = found
      best = { tile, across: Math.ceil(displays / rows), cell, small, left, row }
    }
  return best
}

/** Hands the sizes to the style sheet. */
export function azApplySizes(box: HTMLElement, sizes: AzSizes): void {
  for (const [name, value] of Object.entries(sizes))
    box.style.setProperty(`--az-${name}`, name === "across" ? String(value) : `${value}px`)
}
