import { AZ_NCOL, type AzFixed } from "./boards.ts"
import type { AzGame } from "./rules.ts"
import { azRowHasColour, azWallColsFor } from "./wall.ts"

/** Can every colour that a row lacks still find a space of its own there? */
function canFill(wall: readonly number[], r: number, variant: boolean, fixed: AzFixed): boolean {
  const place = (colour: number, taken: number): boolean =>
    colour === AZ_NCOL ||
    (azRowHasColour(wall, r, colour)
      ? place(colour + 1, taken)
      : azWallColsFor(wall, r, colour, variant, fixed).some(
          c => !(taken & (1 << c)) && place(colour + 1, taken | (1 << c)),
        ))
  return place(0, 0)
}

/**
 * Can any row of any wall still be completed, if everybody helps? Where tiles choose their columns, the missing
 * colours may have no space left, and the tiles they need may lie for good on lines that nobody can fill.
 * Asked between two rounds, when no tile lies on the table.
 */
export function azRowPossible({ bag, lid, lines, wall, variant, fixed }: AzGame): boolean {
  const free = bag.map((tiles, colour) => tiles + lid[colour])
  let stuck = lines.flatMap(rows => rows.map((line, r) => ({ line, size: r + 1 })))
  for (let before = -1; before !== stuck.length; ) {
    before = stuck.length
    stuck = stuck.filter(({ line: [colour, count], size }) => {
      if (count && free[colour] < size - count) return true
      // a full line gives its tiles back, and they may fill another one
      if (count) free[colour] += count
      return false
    })
  }
  const stuckLines = new Set(stuck.map(({ line }) => line))
  return wall.some((cells, seat) =>
    lines[seat].some(
      (line, r) =>
        !stuckLines.has(line) &&
        free.every((tiles, colour) => tiles > r || azRowHasColour(cells, r, colour)) &&
        canFill(cells, r, variant, fixed),
    ),
  )
}
