import type { AzGame } from "./rules.ts"

const FLIGHT_MS = 380
/** By then the tiles of a take have landed. */
export const LANDED_MS = 500

/**
 * Remembers where the tiles of a take lie. After the table was redrawn, the returned function lets them travel
 * to their line. Nothing waits for it.
 */
export function azFlight(body: HTMLElement, source: number, colour: number): (game: AzGame) => void {
  const from = [...body.querySelectorAll(`[data-source="${source}"][data-colour="${colour}"]`)].map(tile =>
    tile.getBoundingClientRect(),
  )
  return ({ last }) => {
    if (!last || !from.length || matchMedia("(prefers-reduced-motion: reduce)").matches) return
    const board = body.querySelector(`[data-seat="${last[0]}"]`)
    // a line is filled towards the left, so the newest tiles come first
    const onLine = [...(board?.querySelectorAll<HTMLElement>(`[data-line="${last[3]}"] .aztile`) ?? [])]
    const landed = last[3] === 5 ? onLine.slice(-last[4]) : onLine.slice(0, last[4])
    for (const [i, tile] of landed.entries()) {
      const start = from[i]
      const end = tile.getBoundingClientRect()
      if (!start || !end.width) continue
      const way = `translate(${start.left - end.left}px, ${start.top - end.top}px) scale(${start.width / end.width})`
      tile.animate([{ transform: way }, { transform: "none" }], {
        duration: FLIGHT_MS,
        delay: i * 30,
        fill: "backwards",
        easing: "cubic-bezier(.3, .7, .3, 1)",
      })
    }
  }
}
