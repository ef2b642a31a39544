/** How the view moves: under a finger, towards a country, coasting, or by itself. Speeds are per frame. */
import { change } from "../../kit/records.ts"
import { ldRand } from "../maths.ts"
import { shortWay } from "./geometry.ts"
import { G } from "./state.ts"

/** A press whose moves add up to no more than this is a tap. */
const TAP = 6

const within = (value: number, most: number) => Math.max(-most, Math.min(most, value))

function turnBy(lon: number, lat: number): void {
  G.lon = shortWay((G.lon + lon) % 360, 360)
  G.lat = within(G.lat + lat, 85)
  G.dirty = true
}

/** One frame's worth of motion. By itself the globe turns as the Earth does, eastwards. */
export function advance(): void {
  if (G.down) return
  if (G.target) {
    const [lon, lat] = [shortWay(G.target.lon - G.lon, 360), G.target.lat - G.lat]
    turnBy(0.14 * lon, 0.14 * lat)
    if (Math.abs(lon) < 0.15 && Math.abs(lat) < 0.15) G.target = null
  } else if (Math.abs(G.vlon) > 0.02 || Math.abs(G.vlat) > 0.02) {
    turnBy(G.vlon, G.vlat)
    G.vlon *= 0.985
    G.vlat *= 0.96
  } else if (G.auto) turnBy(-0.14, 0)
}

const halt = () => change(G, { auto: false, vlon: 0, vlat: 0, target: null, down: null })

export function glideTo(i: number): void {
  halt()
  G.target = { lon: G.geo[i].lon, lat: within(G.geo[i].lat, 70) }
}

export function fling(): void {
  halt()
  G.vlon = -(6 + 5 * ldRand())
  G.vlat = (ldRand() - 0.5) * 1.6
}

export function press(x: number, y: number): void {
  halt()
  G.down = { x, y, sx: x, sy: y, moved: 0 }
}

export function drag(x: number, y: number): void {
  const { down } = G
  if (!down) return
  const [dx, dy] = [x - down.x, y - down.y]
  change(down, { x, y, moved: down.moved + Math.abs(dx) + Math.abs(dy) })
  if (down.moved <= TAP) return
  G.vlon = (-dx * 57.3) / G.R
  G.vlat = (dy * 57.3) / G.R
  turnBy(G.vlon, G.vlat)
}

/** Ends the press, and tells where it began if it was a tap. */
export function release(): [x: number, y: number] | undefined {
  const { down } = G
  if (!down) return
  G.down = null
  return down.moved <= TAP ? [down.sx, down.sy] : undefined
}
