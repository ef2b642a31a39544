import { AZ_FLOOR_LINE, AZ_MARKER, type AzGame } from "./rules.ts"

const FLIGHT_MS = 380
/** By then the tiles of a take have landed. */
export const LANDED_MS = 500

const flights: Animation[] = []

/** Ends every flight: the next drawing may use the same elements for other tiles, or for none. */
export function azLand(): void {
  for (const flight of flights.splice(0)) flight.cancel()
}

/**
 * Remembers where the tiles of a take lie. After the take was drawn, the returned function lets them travel to
 * their line, and those that fall to the floor. Nothing waits for it.
 */
export function azFlight(body: HTMLElement, game: AzGame, source: number, colour: number, line: number) {
  const from = [...body.querySelectorAll(`[data-source="${source}"][data-colour="${colour}"] .aztile`)].map(
    tile => tile.getBoundingClientRect(),
  )
  const seat = game.current
  const held = game.lines[seat][line]?.[1] ?? 0
  const fallen = game.floor[seat].length
  const tilesOn = (row: number) => [
    ...body.querySelectorAll(`[data-seat="${seat}"] [data-line="${row}"] .aztile`),
  ]
  return (): void => {
    if (matchMedia("(prefers-reduced-motion: reduce)").matches) return
    const landed = [
      // a line is filled towards the left
      ...(line === AZ_FLOOR_LINE ? [] : tilesOn(line).reverse().slice(held)),
      ...tilesOn(AZ_FLOOR_LINE).filter((_, i) => i >= fallen && game.floor[seat][i] !== AZ_MARKER),
    ]
    const ends = landed.map(tile => tile.getBoundingClientRect())
    for (const [i, end] of ends.entries()) {
      const start = from[i]
      if (!start || !end.width) continue
      const grown = (start.width - end.width) / 2
      const way = `translate(${start.x - end.x + grown}px, ${start.y - end.y + grown}px) scale(${start.width / end.width})`
      flights.push(
        landed[i].animate(
          { transform: [way, "none"] },
          {
            duration: FLIGHT_MS,
            delay: Math.min(i, 4) * 30,
            fill: "backwards",
            easing: "cubic-bezier(.3, .7, .3, 1)",
          },
        ),
      )
    }
  }
}
