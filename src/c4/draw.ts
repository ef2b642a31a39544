import { type Markup, svg } from "../kit/markup.ts"
import { C4_COLS, C4_P1, C4_ROWS, type C4Board, type C4Cell } from "./board.ts"

export const C4_COL = {
  red: "#E53935",
  yellow: "#FDD835",
  board: "#1565C0",
  empty: "#DCEFFF",
  win: "#43A047",
}

/** A disc on its way; `y` counts cells below the middle of the strip above the grid. */
export interface C4Fall {
  col: number
  y: number
  piece: number
}

export interface C4Look {
  win?: readonly C4Cell[] | null
  fall?: C4Fall | null
  hover?: number
  /** The colour of the disc that hovers. */
  piece?: number
  /** Names the columns for those who can't see them. */
  label?(column: number): string
}

/** Seven rows of cells: the six of the grid and the strip above it. */
export function c4Measure(width: number, height: number) {
  const cell = Math.max(8, Math.floor(Math.min((width - 8) / C4_COLS, (height - 4) / (C4_ROWS + 1))))
  const radius = cell / 2 - Math.max(cell < 20 ? 1 : 3, 0.09 * cell)
  return { cell, left: Math.floor((width - C4_COLS * cell) / 2), top: 2 + cell, radius }
}

const discSvg = (x: number, y: number, r: number, piece: number) =>
  svg`<circle cx="${x}" cy="${y}" r="${r}" fill="${piece === C4_P1 ? C4_COL.red : C4_COL.yellow}"/><circle
    cx="${x}" cy="${y}" r="${r * 0.62}" fill="#fff" fill-opacity=".14" stroke="#000" stroke-opacity=".14"
    stroke-width="${r * 0.12}"/>`

const STAR = "M0-1 .29-.4 .95-.31 .48.15 .59.81 0 .5-.59.81-.48.15-.95-.31-.29-.4z"

export function c4BoardSvg(board: C4Board, width: number, height: number, look: C4Look = {}): Markup {
  const { win, fall, hover = -1, piece = 0, label } = look
  const { cell, left, top, radius } = c4Measure(width, height)
  const x = (column: number) => left + (column + 0.5) * cell
  const y = (row: number) => top + (row + 0.5) * cell
  const cells = board.flatMap((discs, row) =>
    discs.map((disc, column) => ({ disc, x: x(column), y: y(row) })),
  )
  const [wide, high, corner] = [C4_COLS * cell, C4_ROWS * cell, 0.18 * cell]
  const bend = (dx: number, dy: number) => `a${corner} ${corner} 0 0 1 ${dx * corner} ${dy * corner}`
  const [across, down] = [wide - 2 * corner, high - 2 * corner]
  const outline = `M${left + corner} ${top}h${across}${bend(1, 1)}v${down}${bend(-1, 1)}h${-across}${bend(-1, -1)}v${-down}${bend(1, -1)}z`
  const half = (dx: number) => `a${radius} ${radius} 0 0 0 ${dx * radius} 0`
  const holes = cells.map(one => `M${one.x - radius} ${one.y}${half(2)}${half(-2)}z`).join("")
  const loose = fall
    ? svg`<g class="c4fall">${discSvg(x(fall.col), y(fall.y - 1), radius, fall.piece)}</g>`
    : piece > 0 && hover >= 0 && svg`<g opacity=".35">${discSvg(x(hover), y(-1), radius, piece)}</g>`
  const won = (win ?? []).map(
    ([
      row,
      column,
    ]) => svg`<g class="c4won" transform="translate(${x(column)} ${y(row)})"><circle r="${radius}"
      fill="none" stroke="${C4_COL.win}" stroke-width="${Math.min(4, cell / 10)}"/><path d="${STAR}" fill="#fff"
      transform="scale(${radius * (cell < 20 ? 0.4 : 0.6)})" stroke="#0003" stroke-width=".06" stroke-linejoin="round"/></g>`,
  )
  const columns = board[0].map(
    (_, column) => svg`<rect data-col="${column}" x="${left + column * cell}" width="${cell}"
      height="${top + high}" fill="transparent"${label && svg` role="button" tabindex="0" aria-label="${label(column)}"`}/>`,
  )
  // the discs lie between the back and the face, so that a falling one is seen through the holes
  return svg`<svg class="c4svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><rect
    x="${left + 1}" y="${top + 1}" width="${wide - 2}" height="${high - 2}" rx="${corner}" fill="${C4_COL.empty}"/><g
    class="c4discs">${cells.map(one => one.disc > 0 && svg`<g>${discSvg(one.x, one.y, radius, one.disc)}</g>`)}</g><g>${loose}</g><path
    d="${outline}${holes}" fill-rule="evenodd" fill="${C4_COL.board}"/><path d="${holes}" fill="none" stroke="#08111C"
    stroke-opacity=".45" stroke-width="${Math.min(2, cell / 16)}"/><g>${won}</g><g>${columns}</g></svg>`
}
