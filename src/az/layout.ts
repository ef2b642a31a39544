/** How the table is laid out: sizes in pixels. */
export interface AzSizes {
  /** A tile of a factory, and factories in a row. */
  tile: number
  across: number
  /** The height of the centre. */
  centre: number
  /** A space of a large board, and of the small ones below it. */
  cell: number
  small: number
  /** The height of a large board's rows, where it is more than a space's. */
  rise?: number
  /** The centre lies beside the last factories. */
  corner?: boolean
  /** Width that the factories take, and a row of boards that are all alike. */
  left: number
  row: number
  /** Width that a factory's whole name takes, or 0 when its number stands for it. */
  name: number
  /** Width of the log beside the board in front, or 0 when it stands below the boards. */
  log: number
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
  /** All boards are of one size; otherwise the others stand small below the one in front. */
  even: boolean
}

/*
 * The style sheet's measures: what the parts need beside their tiles. A board is 5 rows and a floor line high,
 * 5 places, a gap and 5 spaces wide.
 */
const HIGH = 5.95
const WIDE = 10.3
const TABLET = { gap: 12, name: 24, nameWidth: 118, board: { high: 95, wide: 30 }, most: 64 }
const PHONE = { gap: 6, name: 15, nameWidth: 0, board: { high: 69, wide: 18 }, most: 44 }
const SMALL = { high: 24, wide: 10 }
/** The one other board of two has its words and its floor line beside its rows. */
const ALONE = { words: 140, share: 0.62 }
/** Frame of a factory round its two by two tiles, and its distance from the next one. */
const FRAME = 10
const APART = 6
/** The log's height below the boards, and the least width in which it can be read beside one. */
const LOG = { high: 74, tabletHigh: 106, wide: 112 }

/** Where nothing fits, the table is drawn at these sizes and scrolls. */
const LEAST = { tile: 12, cell: 18, small: 9 }
/** A factory's whole name may cost its tiles so many pixels, and leaves no more than a third of its frame empty. */
const NAME_COST = 3
const FULL = 2 / 3
/** Once the spaces in front are this large, the other boards grow. */
const EASY_CELL = 27

type Boards = Pick<AzSizes, "cell" | "small" | "row">
type Room = Table & { logWidth: number }

/** Boards that are all alike, in as many rows as makes them largest. */
function evenBoards(width: number, height: number, { seats, tablet }: Table): Boards {
  const { gap, most } = tablet ? TABLET : PHONE
  const { high, wide } = tablet ? TABLET.board : SMALL
  let best: Boards = { cell: 0, small: 0, row: width }
  for (let across = 1; across <= seats; across++) {
    const byWidth = ((width + gap) / across - gap - wide) / WIDE
    const byHeight = ((height + gap) / Math.ceil(seats / across) - gap - high) / HIGH
    const cell = Math.floor(Math.min(byWidth, byHeight, most))
    if (cell > best.cell) best = { cell, small: cell, row: across * (Math.ceil(WIDE * cell) + wide + gap) }
  }
  return best
}

/** One board in front, with the log or alone, and the others small in a row below it. */
function frontBoard(width: number, height: number, { seats, logWidth }: Room): Boards {
  const { gap, board, most } = PHONE
  const own = width - (logWidth && logWidth + gap)
  if (seats === 2) {
    const rest = height - gap - board.high - SMALL.high
    const cell = Math.floor(Math.min((own - board.wide) / WIDE, rest / (HIGH + 5 * ALONE.share), most))
    const small = Math.min((rest - HIGH * cell) / 5, (width - ALONE.words) / WIDE, cell * 0.7)
    return { cell, small: Math.max(Math.floor(small), LEAST.small), row: width }
  }
  const both = (height - gap - board.high - SMALL.high) / HIGH
  const widest = ((width + gap) / (seats - 1) - gap - SMALL.wide) / WIDE
  const share = Math.max(EASY_CELL, both - widest)
  const cell = Math.floor(Math.min((own - board.wide) / WIDE, share, both - LEAST.small, most))
  return {
    cell,
    small: Math.floor(Math.min(widest, Math.max(both - cell, LEAST.small), cell * 0.6)),
    row: width,
  }
}

/*
 * A phone held upright: a factory's number lies on its tiles, and the words of the board in front in the corner that
 * its pattern lines leave free.
 */
const UPRIGHT = { gap: 4, frame: 6, board: { high: 69, wide: 14 } }
/** What a child's finger hits. Larger tiles and rows are no better than larger boards of the others. */
const FINGER = 36
/** Names and points of the other boards; the rest of them is scrolled to. */
const PEEK = 18
/** The centre's name and frame, and the number on a pile. */
const HEAP = { name: 66, number: 14 }

/** What one picks and taps comes first, and the other boards get the room that is left. */
function uprightSizes({ width, height, seats, displays, log }: Table): AzSizes {
  const { gap, frame, board } = UPRIGHT
  const room = height - board.high - PHONE.gap - gap - (log ? LOG.high : 0)
  const cell = Math.floor((width - board.wide) / WIDE)
  // one other board has its words beside its rows; several have them above, or just these in sight
  const alone = seats === 2
  const each = alone ? width - ALONE.words : (width + PHONE.gap) / (seats - 1) - PHONE.gap - SMALL.wide
  const largest = Math.max(Math.floor(each / WIDE), LEAST.small)
  const smalls = Array.from({ length: largest - LEAST.small + 1 }, (_, i) => LEAST.small + i)
  const others = (small: number) => (alone ? 5 * small + 6 : small ? HIGH * small + SMALL.high : PEEK)
  let best: AzSizes | undefined
  let worth = Number.NEGATIVE_INFINITY
  for (let tile = LEAST.tile; tile <= PHONE.most; tile++) {
    const step = 2 * tile + frame + gap
    const across = Math.min(displays, Math.floor((width + gap) / step))
    const rows = Math.ceil(displays / across)
    const corner = (rows * across - displays) * step >= HEAP.name + 3 * (tile + HEAP.number)
    const taken = rows * step + (corner ? 0 : tile + 10)
    for (const small of alone ? smalls : [0, ...smalls]) {
      const rise = Math.min(Math.floor((room - taken - others(small)) / 5), PHONE.most)
      const found = Math.min(tile, rise, FINGER) + small / 50 + (tile + rise) / 1000
      if (found <= worth) continue
      worth = found
      best = {
        tile,
        across,
        corner,
        centre: tile,
        cell: Math.max(Math.min(cell, rise), LEAST.cell),
        rise: Math.max(rise, LEAST.cell),
        small: small || largest,
        left: width,
        row: width,
        name: 0,
        log: 0,
      }
    }
  }
  return best!
}

/** Finds the sizes at which the smaller of a factory's tile and a board's space is largest. */
export function azSizes(table: Table): AzSizes {
  const { width, height, displays, tablet, beside, bars = 0, log, even } = table
  if (!tablet && !beside && !even) return uprightSizes(table)
  const { gap, name, nameWidth, most } = tablet ? TABLET : PHONE
  let best: AzSizes = {
    ...LEAST,
    centre: LEAST.tile,
    across: Math.ceil(displays / 2),
    left: width / (beside ? 2 : 1),
    row: width,
    name: 0,
    log: 0,
  }
  let worth = 0
  const below = log ? (tablet ? LOG.tabletHigh : LOG.high) : 0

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
        const room = beside ? height : height - taken - gap
        for (const logWidth of log && !even ? [0, LOG.wide] : [0]) {
          const boards = (even ? evenBoards : frontBoard)(
            beside ? width - left - gap : width,
            logWidth ? room : room - below,
            { ...table, logWidth },
          )
          if (!even && boards.cell < LEAST.cell) continue
          const smaller = Math.min(tile, boards.cell) + (tablet && !named ? -NAME_COST : 0)
          const found = smaller + (tile + boards.cell + boards.small - rows) / 100
          if (found <= worth) continue
          worth = found
          best = {
            ...boards,
            tile,
            centre,
            across: Math.ceil(displays / rows),
            left,
            name: named,
            log: logWidth,
          }
        }
      }
  return best
}

/** Hands the sizes to the style sheet. */
export function azApplySizes(box: HTMLElement, { corner, ...sizes }: AzSizes): void {
  for (const [name, value] of Object.entries(sizes))
    box.style.setProperty(`--az-${name}`, name === "across" ? String(value) : `${value}px`)
  box.classList.toggle("numbered", !sizes.name)
  box.classList.toggle("corner", !!corner)
}
