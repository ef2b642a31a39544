/**
 * Sizes in pixels, where all boards are of one size: on a tablet and in a replay. On a phone the style sheet finds
 * them by itself.
 */
export interface AzSizes {
  /** A tile of a factory, and factories in a row. */
  tile: number
  across: number
  /** The height of the centre. */
  centre: number
  /** A space of a board, and its rows, which are higher where spaces are too low for a finger. */
  cell: number
  rise: number
  /** Width that the factories take, and a row of boards. */
  left: number
  row: number
  /** Width that a factory's whole name takes, or 0 when its number stands for it. */
  name: number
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
  log?: boolean
}

/*
 * The style sheet's measures: what the parts need beside their tiles. A board is 5 rows and a floor line high,
 * 5 places, a gap and 5 spaces wide.
 */
const HIGH = 5.95
const WIDE = 10.3
const TABLET = { gap: 12, name: 24, nameWidth: 118, board: { high: 95, wide: 30 }, most: 64 }
const PHONE = { gap: 6, name: 15, nameWidth: 0, board: { high: 24, wide: 10 }, most: 44 }
/** Frame of a factory round its two by two tiles, and its distance from the next one. */
const FRAME = 10
const APART = 6
/** The log's height below the boards. */
const LOG = 106

/** Where nothing fits, the table is drawn at these sizes and scrolls. */
const LEAST = { tile: 12, cell: 18, rise: 18 }
/** A factory's whole name may cost its tiles so many pixels, and leaves no more than a third of its frame empty. */
const NAME_COST = 3
const FULL = 2 / 3
/** What a child's finger hits. */
const FINGER = 36

type Boards = Pick<AzSizes, "cell" | "rise" | "row">

/** Boards in as many rows as makes them largest. */
function boardSizes(width: number, height: number, { seats, tablet }: Table): Boards {
  const { gap, board, most } = tablet ? TABLET : PHONE
  let best: Boards = { cell: 0, rise: 0, row: width }
  for (let across = 1; across <= seats; across++) {
    const byWidth = ((width + gap) / across - gap - board.wide) / WIDE
    const high = (height + gap) / Math.ceil(seats / across) - gap - board.high
    const cell = Math.floor(Math.min(byWidth, high / HIGH, most))
    if (cell <= best.cell) continue
    const rise = Math.max(cell, Math.min(FINGER, Math.floor((high - cell) / 5)))
    best = { cell, rise, row: across * (Math.ceil(WIDE * cell) + board.wide + gap) }
  }
  return best
}

/** Finds the sizes at which the smaller of a factory's tile and a board's space is largest. */
export function azSizes(table: Table): AzSizes {
  const { width, height, displays, tablet, beside, bars = 0, log } = table
  const { gap, name, nameWidth, most } = tablet ? TABLET : PHONE
  let best: AzSizes = {
    ...LEAST,
    centre: LEAST.tile,
    across: Math.ceil(displays / 2),
    left: width / (beside ? 2 : 1),
    row: width,
    name: 0,
  }
  let worth = 0

  // beside the boards the factories get a part of the width, above them all of it
  const [from, to] = beside ? [tablet ? 0.26 : 0.42, 0.5] : [1, 1]
  for (const named of tablet ? [nameWidth, 0] : [0])
    for (let share = from; share <= to; share += 0.02)
      for (let tile = LEAST.tile; tile <= most; tile++) {
        const left = Math.floor(width * share)
        const fit = Math.floor((left + APART) / (Math.max(2 * tile + FRAME, named) + APART))
        const rows = Math.ceil(displays / fit)
        const centre = tablet && beside ? 2 * tile : tile
        const taken = rows * (2 * tile + name + 5 + APART) + centre + FRAME
        if (!fit || taken > height - (beside ? bars : 0) || 2 * tile + FRAME < FULL * named) continue
        const room = (beside ? height : height - taken - gap) - (log ? LOG : 0)
        const boards = boardSizes(beside ? width - left - gap : width, room, table)
        const smaller = Math.min(tile, boards.cell) + (tablet && !named ? -NAME_COST : 0)
        // a row that a finger hits is worth more than a larger tile
        const found = smaller + Math.min(boards.rise, FINGER) + (tile + 2 * boards.cell - rows) / 100
        if (found <= worth) continue
        worth = found
        best = { ...boards, tile, centre, across: Math.ceil(displays / rows), left, name: named }
      }
  return best
}

/** Hands the sizes to the style sheet. */
export function azApplySizes(box: HTMLElement, sizes: AzSizes): void {
  for (const [name, value] of Object.entries(sizes))
    box.style.setProperty(`--az-${name}`, name === "across" ? String(value) : `${value}px`)
  box.classList.toggle("numbered", !sizes.name)
}
