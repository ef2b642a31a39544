import {
  AZ_FLOOR_LINE,
  AZ_FLOOR_SIZE,
  AZ_NCOL,
  AZ_SF_KEEP,
  AZ_SF_SHIELD,
  AZ_SF_SPLIT,
  type AzBonus,
  type AzFixed,
  type AzGame,
  type AzGroup,
  type AzSides,
  type AzTake,
  type AzWall,
  azEndBonus,
  azFixedAt,
  azHasFullRow,
  azPlacementPoints,
  azSum,
  azWallColsFor,
} from "./rules.ts"

/** Worth of a row, column or colour by how many of its tiles are on the wall. */
export const AZ_ROW_POT = [0, 0, 0.2, 0.5, 1.0, 2]
export const AZ_COL_POT = [0, 0.2, 0.8, 2.0, 4.0, 7]
export const AZ_COLOUR_POT = [0, 0.2, 1.0, 2.5, 5.0, 10]

type Lines = readonly (readonly [colour: number, count: number])[]

/**
 * A seat's standing if the round ended now. It depends on that seat's own board alone, so all snapshots in
 * which the seat has not moved share it, and it is worked out once, when first asked for.
 */
interface Standing {
  wall: AzWall | null
  score: number
  full: boolean
  guess: number
}

/** A position as the computer sees it. Taking a move makes a new one that shares what has not changed. */
export interface AzSnapshot {
  n: number
  variant: boolean
  fixed: AzFixed
  doubles: boolean
  floorPen: readonly number[]
  bonus: AzBonus
  displays: readonly (readonly number[])[]
  center: readonly number[]
  /** The marker lies in the centre. */
  marker: boolean
  lines: readonly Lines[]
  walls: readonly (readonly number[])[]
  /** Per seat and wall row, bit k is set when colour k is on it. */
  rowmask: readonly (readonly number[])[]
  /** Entries on each floor line, the marker included. */
  floor: readonly number[]
  score: readonly number[]
  cur: number
  sf: readonly number[]
  shield: readonly boolean[]
  standings: readonly Standing[]
}

const unknown = (): Standing => ({ wall: null, score: 0, full: false, guess: Number.NaN })

export function azFromGame(game: AzGame): AzSnapshot {
  const { n, variant, fixed, doubles, floorPen, bonus } = game
  return {
    n,
    variant,
    fixed,
    doubles,
    floorPen,
    bonus,
    displays: game.displays.map(display => [...display]),
    center: [...game.center],
    marker: game.markerCenter,
    lines: game.lines.map(lines => lines.map(([colour, count]) => [colour, count] as const)),
    walls: game.wall.map(wall => [...wall]),
    rowmask: game.wall.map(wall =>
      [0, 1, 2, 3, 4].map(r => {
        let mask = 0
        for (let c = 0; c < 5; c++) if (wall[r * 5 + c] >= 0) mask |= 1 << wall[r * 5 + c]
        return mask
      }),
    ),
    floor: game.floor.map(floor => floor.length),
    score: [...game.score],
    cur: game.current,
    sf: [...game.sf],
    shield: [...game.shield],
    standings: game.names.map(unknown),
  }
}

/** Counts packed into one number, so that equal displays are found fast. */
const packed = (tiles: readonly number[]): number =>
  tiles[0] | (tiles[1] << 5) | (tiles[2] << 10) | (tiles[3] << 15) | (tiles[4] << 20)

/** The takes worth looking at: of displays with the same tiles only the first. */
export function azMoves(s: AzSnapshot): AzTake[] {
  const found: AzTake[] = []
  const lines = s.lines[s.cur]
  const rowmask = s.rowmask[s.cur]
  const seen: number[] = []
  for (let at = 0; at <= s.displays.length; at++) {
    const source = at < s.displays.length ? at : -1
    const tiles = source < 0 ? s.center : s.displays[source]
    const key = packed(tiles)
    if (!key || (source >= 0 && seen.includes(key))) continue
    if (source >= 0) seen.push(key)
    for (let colour = 0; colour < AZ_NCOL; colour++) {
      if (!tiles[colour]) continue
      for (let line = 0; line < 5; line++) {
        const [held, count] = lines[line]
        if (count <= line && (!count || held === colour) && !(rowmask[line] & (1 << colour)))
          found.push([source, colour, line])
      }
      found.push([source, colour, AZ_FLOOR_LINE])
    }
  }
  return found
}

/** Divides the rest of a display: the biggest group first, each to the side with fewer tiles. */
export function azSplitChoice(
  groups: readonly AzGroup[],
  counts: readonly number[],
  left: number,
  right: number,
): AzSides {
  const sides: AzSides = {}
  let onLeft = counts[left]
  let onRight = counts[right]
  for (const [colour, count] of [...groups].sort((a, b) => b[1] - a[1]))
    if (onLeft <= onRight) {
      sides[colour] = left
      onLeft += count
    } else {
      sides[colour] = right
      onRight += count
    }
  return sides
}

const replaced = <T>(list: readonly T[], at: number, value: T): T[] => {
  const copy = list.slice()
  copy[at] = value
  return copy
}

const NO_TILES: readonly number[] = [0, 0, 0, 0, 0]

/** The position after the seat to move took those tiles; a rest to be divided is divided at once. */
export function azApply(s: AzSnapshot, [source, colour, line]: AzTake): AzSnapshot {
  const p = s.cur
  let { displays, center, marker, shield, lines } = s
  let floor = s.floor[p]
  let held = shield[p]
  let falling: number
  if (source < 0) {
    falling = center[colour]
    center = replaced(center, colour, 0)
    if (marker) floor++
    marker = false
  } else {
    const rest = replaced(displays[source], colour, 0)
    falling = displays[source][colour]
    const side = s.sf[source]
    if (side === AZ_SF_KEEP) displays = replaced(displays, source, rest)
    else {
      const emptied = replaced(displays, source, NO_TILES)
      if (side !== AZ_SF_SPLIT) center = center.map((tiles, k) => tiles + rest[k])
      else if (azSum(rest)) {
        const m = displays.length
        const groups = rest.flatMap((tiles, k): AzGroup[] => (tiles ? [[k, tiles]] : []))
        const sides = azSplitChoice(groups, emptied.map(azSum), (source + m - 1) % m, (source + 1) % m)
        for (const [k, tiles] of groups)
          emptied[sides[k]] = replaced(emptied[sides[k]], k, emptied[sides[k]][k] + tiles)
      }
      displays = emptied
    }
    if (side === AZ_SF_SHIELD) held = true
  }
  if (line !== AZ_FLOOR_LINE) {
    const count = lines[p][line][1]
    const put = Math.min(line + 1 - count, falling)
    lines = replaced(lines, p, replaced(lines[p], line, [colour, count + put] as const))
    falling -= put
  }
  if (falling && held) {
    falling--
    held = false
  }
  if (held !== shield[p]) shield = replaced(shield, p, held)
  return {
    n: s.n,
    variant: s.variant,
    fixed: s.fixed,
    doubles: s.doubles,
    floorPen: s.floorPen,
    bonus: s.bonus,
    displays,
    center,
    marker,
    lines,
    walls: s.walls,
    rowmask: s.rowmask,
    floor: replaced(s.floor, p, Math.min(AZ_FLOOR_SIZE, floor + falling)),
    score: s.score,
    cur: (p + 1) % s.n,
    sf: s.sf,
    shield,
    standings: replaced(s.standings, p, unknown()),
  }
}

/** The points of a tile that lies at (r, c), doubled where the board says so. */
const pointsAt = (wall: AzWall, r: number, c: number, doubles: boolean, fixed: AzFixed): number =>
  azPlacementPoints(wall, r, c) * (doubles && azFixedAt(fixed, r, c) !== undefined ? 2 : 1)

/** Wall and score if the round ended now, each tile going where it brings most. */
export function azProject(
  before: readonly number[],
  lines: Lines,
  floor: number,
  score: number,
  variant: boolean,
  fixed: AzFixed,
  doubles: boolean,
  floorPen: readonly number[],
): [wall: AzWall, score: number] {
  const wall = before.slice()
  for (let r = 0; r < 5; r++) {
    const [colour, count] = lines[r]
    if (count <= r) continue
    let best = -1
    let most = 0
    for (const c of azWallColsFor(wall, r, colour, variant, fixed)) {
      wall[r * 5 + c] = colour
      const points = pointsAt(wall, r, c, doubles, fixed)
      wall[r * 5 + c] = -1
      if (points <= most) continue
      most = points
      best = c
    }
    if (best < 0) floor += count
    else wall[r * 5 + best] = colour
    score += most
  }
  for (let i = 0; i < floor && i < AZ_FLOOR_SIZE; i++) score -= floorPen[i]
  return [wall, Math.max(0, score)]
}

/** A guess at what half-built lines and the end bonuses will bring. */
export function azPotential(
  wall: AzWall,
  lines: Lines,
  variant: boolean,
  fixed: AzFixed,
  doubles: boolean,
  bonus: AzBonus,
): number {
  let value = 0
  for (let r = 1; r < 5; r++) {
    const [colour, count] = lines[r]
    if (!count || count > r) continue
    const cols = azWallColsFor(wall, r, colour, variant, fixed)
    if (!cols.length) {
      value -= count
      continue
    }
    const cell = r * 5 + cols[0]
    wall[cell] = colour
    value += (0.55 * pointsAt(wall, r, cols[0], doubles, fixed) * count) / (r + 1) - 0.35 * (r + 1 - count)
    wall[cell] = -1
  }
  const rows = [0, 0, 0, 0, 0]
  const columns = [0, 0, 0, 0, 0]
  const colours = [0, 0, 0, 0, 0]
  for (let cell = 0; cell < 25; cell++) {
    if (wall[cell] < 0) continue
    rows[(cell / 5) | 0]++
    columns[cell % 5]++
    colours[wall[cell]]++
  }
  const [kr, kc, kk] = [bonus[0] / 2, bonus[1] / 7, bonus[2] / 10]
  for (let i = 0; i < 5; i++)
    value += kr * AZ_ROW_POT[rows[i]] + kc * AZ_COL_POT[columns[i]] + kk * AZ_COLOUR_POT[colours[i]]
  return value
}

function standing(s: AzSnapshot, seat: number): Standing {
  const found = s.standings[seat]
  if (found.wall) return found
  const [wall, score] = azProject(
    s.walls[seat],
    s.lines[seat],
    s.floor[seat],
    s.score[seat],
    s.variant,
    s.fixed,
    s.doubles,
    s.floorPen,
  )
  found.wall = wall
  found.score = score
  found.full = azHasFullRow(wall)
  return found
}

/** A value for every seat, as if the round ended now. */
export function azValues(s: AzSnapshot): number[] {
  const values: number[] = []
  let over = false
  for (let seat = 0; seat < s.n; seat++) if (standing(s, seat).full) over = true
  for (let seat = 0; seat < s.n; seat++) {
    const found = s.standings[seat]
    if (over) values.push(found.score + azEndBonus(found.wall!, s.bonus)[3])
    else {
      if (Number.isNaN(found.guess))
        found.guess = azPotential(found.wall!, s.lines[seat], s.variant, s.fixed, s.doubles, s.bonus)
      values.push(found.score + found.guess)
    }
  }
  return values
}

/** The measure of a position: the seat's own value less the best of the others. */
export function azRelative(values: readonly number[], seat: number): number {
  let best = Number.NEGATIVE_INFINITY
  for (let other = 0; other < values.length; other++)
    if (other !== seat && values[other] > best) best = values[other]
  return values[seat] - best
}

/** The measure after a take, for the seat that takes. */
export const azMeasure = (s: AzSnapshot, take: AzTake): number =>
  azRelative(azValues(azApply(s, take)), s.cur)

/** A fast guess at a take, which orders the search. */
export function azQuick(s: AzSnapshot, [source, colour, line]: AzTake): number {
  let h = 0
  let floor = s.floor[s.cur]
  let over = source < 0 ? s.center[colour] : s.displays[source][colour]
  if (source < 0 && s.marker) {
    h--
    floor++
  }
  if (line !== AZ_FLOOR_LINE) {
    const free = line + 1 - s.lines[s.cur][line][1]
    const put = Math.min(free, over)
    h += put === free ? put + 2.5 : put
    over -= put
  }
  if (!over) return h
  for (let i = floor; i < floor + over && i < AZ_FLOOR_SIZE; i++) h -= s.floorPen[i]
  return h - 0.2
}
