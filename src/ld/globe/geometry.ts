/** The countries on a unit ball, and that ball seen from far away. */
import { type CountryGeo, G, type Vector } from "./state.ts"
import { BY_SIZE, inOpenOcean, LD_WORLD, type WorldCountry } from "./world.ts"

export const LD_DEG = Math.PI / 180

export function vectorAt(lon: number, lat: number): Vector {
  const across = Math.cos(lat * LD_DEG)
  return [across * Math.sin(lon * LD_DEG), Math.sin(lat * LD_DEG), across * Math.cos(lon * LD_DEG)]
}

function unit(x: number, y: number, z: number): Vector {
  const length = Math.hypot(x, y, z) || 1
  return [x / length, y / length, z / length]
}

const angle = (a: Vector, b: Vector) =>
  Math.acos(Math.max(-1, Math.min(1, a[0] * b[0] + a[1] * b[1] + a[2] * b[2])))

function ringOf(tenths: number[]): Vector[] {
  const corners: Vector[] = []
  for (let i = 0; i < tenths.length; i += 2) corners.push(vectorAt(tenths[i] / 10, tenths[i + 1] / 10))
  const ring: Vector[] = []
  corners.forEach((a, i) => {
    const b = corners[(i + 1) % corners.length]
    const pieces = Math.ceil(angle(a, b) / 0.05)
    ring.push(a)
    for (let m = 1; m < pieces; m++) {
      const t = m / pieces
      ring.push(unit(a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, a[2] + (b[2] - a[2]) * t))
    }
  })
  return ring
}

/** How far inside a ring of the map a point lies, in tenths of a degree; below 0 outside. */
function depthIn(ring: number[], x: number, y: number): number {
  const across = Math.cos((y / 10) * LD_DEG)
  let [inside, border] = [false, Number.POSITIVE_INFINITY]
  for (let i = 0, j = ring.length - 2; i < ring.length; j = i, i += 2) {
    const [ax, ay, bx, by] = [
      (ring[j] - x) * across,
      ring[j + 1] - y,
      (ring[i] - x) * across,
      ring[i + 1] - y,
    ]
    if (ay > 0 !== by > 0 && ax + ((bx - ax) * ay) / (ay - by) > 0) inside = !inside
    const [dx, dy] = [bx - ax, by - ay]
    const t = Math.max(0, Math.min(1, -(ax * dx + ay * dy) / (dx * dx + dy * dy || 1)))
    border = Math.min(border, Math.hypot(ax + dx * t, ay + dy * t))
  }
  return inside ? border : -border
}

/** The middle of a country's main part, or its broadest place where the middle lies outside (Norway, Greece). */
function middleOf(ring: number[], points: Vector[]): Vector {
  const sum = (axis: number) => points.reduce((total, point) => total + point[axis], 0)
  const middle = unit(sum(0), sum(1), sum(2))
  const [lon, lat] = [Math.atan2(middle[0], middle[2]), Math.asin(middle[1])].map(a => (10 * a) / LD_DEG)
  if (depthIn(ring, lon, lat) > 0) return middle
  const spread = [0, 1].map(axis => {
    const all = ring.filter((_, i) => i % 2 === axis)
    const [from, to] = [Math.min(...all), Math.max(...all)]
    return Array.from({ length: 15 }, (_, i) => from + ((to - from) * (i + 1)) / 16)
  })
  let [best, depth] = [middle, 0]
  for (const x of spread[0])
    for (const y of spread[1]) {
      const found = depthIn(ring, x, y)
      if (found > depth) [best, depth] = [vectorAt(x / 10, y / 10), found]
    }
  return best
}

function geoOf(c: WorldCountry, i: number): CountryGeo {
  const rings = c.r.map(ringOf)
  const most = Math.max(...c.r.map(ring => ring.length))
  const at = c.r.findIndex(ring => ring.length === most)
  const main = rings[at]
  // one that crosses the map's edge (Fiji) goes on beyond it
  const far = c.r[at].every((n, i) => i % 2 || Math.abs(n) > 900)
  const ring = far ? c.r[at].map((n, i) => (i % 2 || n > 0 ? n : n + 3600)) : c.r[at]
  const cv = middleOf(ring, main)
  let rad = 0
  for (const ring of rings) for (const point of ring) rad = Math.max(rad, angle(point, cv))
  return {
    i,
    c,
    rings,
    main,
    cv,
    rad,
    lon: Math.atan2(cv[0], cv[2]) / LD_DEG,
    lat: Math.asin(cv[1]) / LD_DEG,
  }
}

export function ldGeoInit(): void {
  if (G.ready) return
  G.geo = LD_WORLD.map(geoOf)
  G.sweden = LD_WORLD.findIndex(({ n }) => n === "Sweden")
  G.contCount = {}
  BY_SIZE.forEach((i, place) => {
    const { k } = LD_WORLD[i]
    G.rank[i] = place + 1
    if (!inOpenOcean(LD_WORLD[i])) G.contRank[i] = G.contCount[k] = (G.contCount[k] ?? 0) + 1
  })
  G.ready = true
}

export const ldRot = () => ({
  cl: Math.cos(G.lon * LD_DEG),
  sl: Math.sin(G.lon * LD_DEG),
  cp: Math.cos(G.lat * LD_DEG),
  sp: Math.sin(G.lat * LD_DEG),
})

type Turn = ReturnType<typeof ldRot>

/** A point as it is seen: x to the right, y up, and z above 0 on the near side. */
export function ldTurn(point: Vector, { cl, sl, cp, sp }: Turn): Vector {
  const depth = point[0] * sl + point[2] * cl
  return [point[0] * cl - point[2] * sl, point[1] * cp - depth * sp, point[1] * sp + depth * cp]
}

/** How far above a country's middle its name stands: as far as a strip of a small country needs to stay in sight. */
export function nameLift({ main, cv }: CountryGeo): number {
  const turn = ldRot()
  const middle = ldTurn(cv, turn)[1]
  const heights = main.map(point => (ldTurn(point, turn)[1] - middle) * G.R)
  const [below, above] = [-Math.min(...heights), Math.max(...heights)]
  return Math.max(0, 9 + Math.min(12, below + above) - below)
}

/** Where on the globe's edge the line between a near and a far point goes over it. */
function crossing(a: Vector, b: Vector): number {
  const t = a[2] / (a[2] - b[2])
  return Math.atan2(a[1] + (b[1] - a[1]) * t, a[0] + (b[0] - a[0]) * t)
}

/** The same turn, taken the short way round. */
export const shortWay = (turn: number, whole: number): number =>
  turn > whole / 2 ? turn - whole : turn < -whole / 2 ? turn + whole : turn

/** Adds the near part of a ring; each hidden stretch is replaced by an arc along the globe's edge. */
export function ldRingToPath(path: Pick<Path2D, "moveTo" | "lineTo">, ring: Vector[], turn: Turn): boolean {
  const n = ring.length
  const points = ring.map(point => ldTurn(point, turn))
  if (n < 3 || !points.some(point => point[2] > 0)) return false
  const { cx, cy, R } = G
  const toEdge = (at: number) => path.lineTo(cx + R * Math.cos(at), cy - R * Math.sin(at))
  const start = Math.max(
    0,
    points.findIndex((point, i) => point[2] > 0 && points[(i + n - 1) % n][2] <= 0),
  )
  path.moveTo(cx + R * points[start][0], cy - R * points[start][1])
  let left = 0
  // the last edge leads back to the first point, which closes the ring
  for (let i = start; i < start + n; i++) {
    const a = points[i % n]
    const b = points[(i + 1) % n]
    if (b[2] <= 0) {
      if (a[2] > 0) toEdge((left = crossing(a, b)))
      continue
    }
    if (a[2] <= 0) {
      const arc = shortWay(crossing(a, b) - left, 2 * Math.PI)
      const steps = Math.max(1, Math.ceil(Math.abs(arc) / 0.08))
      for (let m = 1; m <= steps; m++) toEdge(left + (arc * m) / steps)
    }
    path.lineTo(cx + R * b[0], cy - R * b[1])
  }
  return true
}
