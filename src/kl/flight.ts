import type { Table } from "./rules.ts"

const FLIGHT_MS = 380
const FALL_MS = 260
/** By then the tiles of a usual take have landed. */
export const LANDED_MS = 600

const still = () => matchMedia("(prefers-reduced-motion: reduce)").matches

/**
 * Remembers where the taken tiles lie. After the table was redrawn, the returned function lets them travel
 * to the stove and the others slide down. Nothing waits for it.
 */
export function flight(body: HTMLElement, cells: readonly number[]): (table: Table) => void {
  const from = cells.map(cell => body.querySelector(`[data-cell="${cell}"]`)?.getBoundingClientRect())
  return ({ last, height, kiln }) => {
    if (!last || still()) return
    const stove = body.querySelector(`[data-seat="${last.seat}"]`)
    for (const [i, space] of last.spaces.entries()) {
      const tile = stove?.querySelector<HTMLElement>(`[data-space="${space}"]`)
      const start = from[i]
      if (!tile || !start) continue
      const to = tile.getBoundingClientRect()
      const way = `translate(${start.left - to.left}px, ${start.top - to.top}px) scale(${start.width / to.width})`
      tile.animate(
        [
          { transform: way, zIndex: 5 },
          { transform: "none", zIndex: 5 },
        ],
        {
          duration: FLIGHT_MS,
          delay: i * 40,
          fill: "backwards",
          easing: "cubic-bezier(.3, .7, .3, 1)",
        },
      )
    }
    // after a new filling nothing slid
    if (kiln.every(motif => motif >= 0)) return
    for (const x of new Set(cells.map(cell => Math.floor(cell / height)))) {
      const gone = cells.filter(cell => Math.floor(cell / height) === x)
      const above = Array.from({ length: height }, (_, y) => x * height + y).filter(
        cell => !gone.includes(cell),
      )
      for (const [y, old] of above.entries()) {
        const tile = body.querySelector<HTMLElement>(`[data-cell="${x * height + y}"]`)
        const fell = old - (x * height + y)
        if (!tile || !fell) continue
        tile.animate([{ transform: `translateY(${-100 * fell}%)` }, { transform: "none" }], {
          duration: FALL_MS,
          delay: 120,
          fill: "backwards",
          easing: "cubic-bezier(.5, 0, .8, .6)",
        })
      }
    }
  }
}
