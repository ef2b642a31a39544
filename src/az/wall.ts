import { AZ_NCOL, type AzBonus, type AzFixed } from "./boards.ts"

/** 25 cells, row by row: a colour, or -1 while it is empty. */
export type AzWall = number[]

const SPACE_KEYS = Array.from({ length: 25 }, (_, cell) => `${Math.floor(cell / 5)},${cell % 5}`)

/** The colour printed on a space of the coloured wall. */
export const azWallColour = (r: number, c: number): number => (c - r + AZ_NCOL) % AZ_NCOL
/** The column of a colour in a row of the coloured wall. */
export const azWallColOf = (r: number, colour: number): number => (colour + r) % AZ_NCOL
/** The colour pre-printed on a space, or nothing. */
export const azFixedAt = (fixed: AzFixed, r: number, c: number): number | undefined =>
  fixed[SPACE_KEYS[r * 5 + c]]

export const azSum = (list: readonly number[]): number => {
  let sum = 0
  for (const n of list) sum += n
  return sum
}

/** Filled cells in an unbroken run through a cell; `from` and `to` bound its row or column. */
function run(wall: readonly number[], cell: number, step: number, from: number, to: number): number {
  let length = 1
  for (let at = cell - step; at >= from && wall[at] >= 0; at -= step) length++
  for (let at = cell + step; at <= to && wall[at] >= 0; at += step) length++
  return length
}

/** Points of a tile that lies on the wall already. */
export function azPlacementPoints(wall: readonly number[], r: number, c: number): number {
  const across = run(wall, r * 5 + c, 1, r * 5, r * 5 + 4)
  const down = run(wall, r * 5 + c, 5, c, 20 + c)
  return across === 1 && down === 1 ? 1 : (across > 1 ? across : 0) + (down > 1 ? down : 0)
}

export function azRowHasColour(wall: readonly number[], r: number, colour: number): boolean {
  for (let c = 0; c < 5; c++) if (wall[r * 5 + c] === colour) return true
  return false
}

const columnHasColour = (wall: readonly number[], c: number, colour: number): boolean =>
  wall[c] === colour ||
  wall[c + 5] === colour ||
  wall[c + 10] === colour ||
  wall[c + 15] === colour ||
  wall[c + 20] === colour

/** The columns in which a row can take a tile of that colour. */
export function azWallColsFor(
  wall: readonly number[],
  r: number,
  colour: number,
  variant: boolean,
  fixed: AzFixed,
): number[] {
  if (!variant) {
    const c = azWallColOf(r, colour)
    return wall[r * 5 + c] < 0 ? [c] : []
  }
  const cols: number[] = []
  if (azRowHasColour(wall, r, colour)) return cols
  for (let c = 0; c < 5; c++) {
    if (wall[r * 5 + c] >= 0 || columnHasColour(wall, c, colour)) continue
    if ((azFixedAt(fixed, r, c) ?? colour) === colour) cols.push(c)
  }
  return cols
}

export function azRowFilled(wall: readonly number[], r: number): number {
  let filled = 0
  for (let c = 0; c < 5; c++) if (wall[r * 5 + c] >= 0) filled++
  return filled
}

export function azHasFullRow(wall: readonly number[]): boolean {
  for (let r = 0; r < 5; r++) if (azRowFilled(wall, r) === 5) return true
  return false
}

/** Complete rows, columns and colours of a wall, and the points they bring at the end. */
export function azEndBonus(
  wall: readonly number[],
  bonus: AzBonus,
): [rows: number, columns: number, colours: number, points: number] {
  let rows = 0
  let columns = 0
  const colours = [0, 0, 0, 0, 0]
  for (let r = 0; r < 5; r++) if (azRowFilled(wall, r) === 5) rows++
  for (let c = 0; c < 5; c++)
    if (wall[c] >= 0 && wall[c + 5] >= 0 && wall[c + 10] >= 0 && wall[c + 15] >= 0 && wall[c + 20] >= 0)
      columns++
  for (const colour of wall) if (colour >= 0) colours[colour]++
  const whole = colours.filter(tiles => tiles === 5).length
  return [rows, columns, whole, rows * bonus[0] + columns * bonus[1] + whole * bonus[2]]
}
