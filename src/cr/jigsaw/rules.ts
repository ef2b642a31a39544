import { range } from "../../kit/lists.ts"
import { clamp } from "../../kit/numbers.ts"
import { change } from "../../kit/records.ts"
import { type Point, smoothPts } from "../../shell/prims.ts"
import { crRng, type Rng } from "../chance.ts"
import { boxOf, crShapeHit } from "../geometry.ts"

export const JIG_SIZES = { tiny: [3, 2], small: [4, 3], medium: [6, 4], big: [8, 6] } as const

export type Rect = [x: number, y: number, w: number, h: number]

export interface JigLayout {
  scale: number
  /** Where the finished picture lies. */
  bx: number
  by: number
  bw: number
  bh: number
  tray: Rect
}

export interface Piece {
  r: number
  c: number
  /** In the finished picture. */
  outline: Point[]
  /** The corner of its box in the finished picture, and the size of that box. */
  home: Point
  size: Point
  /** The corner of its box on the stage. */
  pos: Point
  placed: boolean
}

export interface Jigsaw<P extends Piece = Piece> {
  W: number
  H: number
  L: JigLayout
  byRC: Map<string, P>
  links: Set<string>
}

/** A piece's place in board widths from the board's corner, down as well as across. */
export type Logged = [r: number, c: number, u: number, v: number]

export interface JigEvent {
  r: "placed" | "joined" | "drop"
  moved: [...Logged, placed: boolean][]
  /** The pieces in place after it. */
  n: number
  who: [r: number, c: number]
}

/** The knob's points: along the edge, and across it. */
const KNOB = [
  [0, 0],
  [0.34, 0],
  [0.36, 0.22],
  [0.28, 0.42],
  [0.42, 0.56],
  [0.58, 0.56],
  [0.72, 0.42],
  [0.64, 0.22],
  [0.66, 0],
  [1, 0],
]

export function crJigEdge(a: Point, b: Point, tab: number, amp: number): Point[] {
  const [dx, dy] = [b[0] - a[0], b[1] - a[1]]
  const out = (amp * tab) / Math.max(1, Math.hypot(dx, dy))
  const points = KNOB.map(([t, k]): Point => [a[0] + dx * t - dy * k * out, a[1] + dy * t + dx * k * out])
  return smoothPts(points, false, 3)
}

/** The pieces of a cut, row by row. Neighbours share one and the same curve. */
export function cutShapes(bw: number, bh: number, cols: number, rows: number, seed: number): Piece[] {
  const rnd = crRng(seed)
  const amp = 0.22 * Math.min(bw / cols, bh / rows)
  const corner = (r: number, c: number): Point => [c * (bw / cols), r * (bh / rows)]
  const edge = (a: Point, b: Point, inner: boolean) =>
    inner ? crJigEdge(a, b, rnd() < 0.5 ? -1 : 1, amp) : [a, b]
  const across = range(0, rows + 1).map(r =>
    range(0, cols).map(c => edge(corner(r, c), corner(r, c + 1), r > 0 && r < rows)),
  )
  const down = range(0, cols + 1).map(c =>
    range(0, rows).map(r => edge(corner(r, c), corner(r + 1, c), c > 0 && c < cols)),
  )
  return range(0, rows).flatMap(r =>
    range(0, cols).map((c): Piece => {
      const outline = [
        ...across[r][c],
        ...down[c + 1][r],
        ...[...across[r + 1][c]].reverse(),
        ...[...down[c][r]].reverse(),
      ]
      const [x0, y0, x1, y1] = boxOf(outline).map(Math.floor)
      const home: Point = [Math.max(0, x0 - 2), Math.max(0, y0 - 2)]
      const size: Point = [Math.min(bw, x1 + 3) - home[0], Math.min(bh, y1 + 3) - home[1]]
      return { r, c, outline, home, size, pos: [0, 0], placed: false }
    }),
  )
}

type Size = { w: number; h: number }

const isWide = (W: number, H: number) => W > 1.25 * H

const largestScale = (W: number, H: number, pic: Size): number =>
  isWide(W, H)
    ? Math.min((0.58 * W) / pic.w, (H - 16) / pic.h)
    : Math.min((W - 16) / pic.w, (0.46 * H) / pic.h)

export function crJigLayout(W: number, H: number, pic: Size, most = Infinity): JigLayout {
  const scale = Math.min(most, largestScale(W, H, pic))
  const [w, h] = [pic.w * scale, pic.h * scale]
  const size = { scale, bw: Math.max(1, Math.round(w)), bh: Math.max(1, Math.round(h)) }
  return isWide(W, H)
    ? { ...size, bx: 8, by: Math.max(8, (H - h) / 2), tray: [w + 22, 8, W - w - 30, H - 16] }
    : { ...size, bx: (W - w) / 2, by: 8, tray: [8, h + 20, W - 16, H - h - 28] }
}

/** The columns in which n boxes have most room, and that room in boxes: from 1 on, each lies free. */
function trayColumns([, , w, h]: Rect, n: number, size: Point): [columns: number, room: number] {
  const room = (k: number) => Math.min(w / k / size[0], h / Math.ceil(n / k) / size[1])
  const most = range(1, n + 1).reduce((a, b) => (room(b) > room(a) ? b : a))
  return [most, room(most)]
}

/** Beside a wide board, up to so many pieces lie free, and more of them mostly. */
const FREE = 12
const MOSTLY = 0.8

/** The layout for a new game: a wide board leaves its pieces room. */
export function roomyLayout(W: number, H: number, pic: Size, cols: number, rows: number): JigLayout {
  const most = largestScale(W, H, pic)
  const n = cols * rows
  const hasRoom = (L: JigLayout) => {
    const [w, h] = [L.bw / cols, L.bh / rows]
    const knobs = 0.25 * Math.min(w, h) + 5
    return trayColumns(L.tray, n, [w + knobs, h + knobs])[1] >= (n > FREE ? MOSTLY : 1)
  }
  const layouts = range(0, isWide(W, H) ? 30 : 1).map(i => crJigLayout(W, H, pic, most * (1 - 0.02 * i)))
  return layouts.find(hasRoom) ?? layouts.at(-1)!
}

export function crJigScatter(pieces: Piece[], tray: Rect, rnd: Rng): void {
  const [x, y, w, h] = tray
  const n = pieces.length
  const largest = [0, 1].map(i => Math.max(...pieces.map(({ size }) => size[i]))) as Point
  const [k] = trayColumns(tray, n, largest)
  const [across, down] = [w / k, h / Math.ceil(n / k)]
  for (const [i, piece] of rnd.shuffle([...pieces]).entries()) {
    const slot: Point = [x + (i % k) * across, y + Math.floor(i / k) * down]
    const free = [across - piece.size[0], down - piece.size[1]]
    // a little out of line, but within its own room where it has any
    const at = free.map(room => (room > 0 ? room * rnd() : room / 2))
    piece.pos = [
      clamp(slot[0] + at[0], x, x + Math.max(1, w - piece.size[0])),
      clamp(slot[1] + at[1], y, y + Math.max(1, h - piece.size[1])),
    ]
  }
}

/** Puts pieces where the log says, the latest last. */
export function putPieces(
  pieces: Piece[],
  cols: number,
  L: JigLayout,
  log: readonly (readonly unknown[])[],
): void {
  for (const [r, c, u, v, placed] of log as JigEvent["moved"]) {
    const piece = pieces[r * cols + c]
    // on another layout a place isn't quite as many board widths away
    const [x, y] = placed ? piece.home : [u * L.bw, v * L.bw]
    change(piece, { pos: [L.bx + x, L.by + y], placed: !!placed })
  }
}

/**
 * What was moved at once, on another layout: as it lay on the board, or at its place in the tray. What lay beside the
 * board comes so far that its centre is on the stage.
 */
export function relaid(
  moved: JigEvent["moved"],
  from: JigLayout,
  to: JigLayout,
  cell: Point,
): JigEvent["moved"] {
  const shift = [0, 1].map(i => {
    const [start, newStart] = i ? [from.by, to.by] : [from.bx, to.bx]
    const at = moved.map(one => start + Number(one[2 + i]) * from.bw)
    const low = Math.min(...at)
    const size = Math.max(...at) - low + cell[i]
    const [edge, room] = [from.tray[i], from.tray[i + 2]]
    const part = clamp((low - edge) / Math.max(1, room - size), 0, 1)
    const place = to.tray[i] + part * Math.max(0, to.tray[i + 2] - (size * to.bw) / from.bw)
    const centre = newStart + ((low + size / 2 - start) * to.bw) / from.bw
    return {
      inTray: low + size / 2 > edge,
      by: (place - newStart) / to.bw - (low - start) / from.bw,
      back: (clamp(centre, 0, to.tray[i] + to.tray[i + 2]) - centre) / to.bw,
    }
  })
  const inTray = shift.every(one => one.inTray)
  const [across, down] = shift.map(({ by, back }) => (inTray ? by : back))
  return moved.map(([r, c, u, v, placed]) => [r, c, u + across, v + down, placed])
}

export const pieceKey = ({ r, c }: { r: number; c: number }): string => `${r},${c}`

type Place = Pick<Piece, "r" | "c">

export const crJigLink = (a: Place, b: Place): string => [pieceKey(a), pieceKey(b)].sort().join("|")

export const crJigSnapDist = (p: Piece): number => Math.max(16, 0.3 * Math.min(...p.size))

export const logged = (p: Piece, L: JigLayout): Logged => [
  p.r,
  p.c,
  (p.pos[0] - L.bx) / L.bw,
  (p.pos[1] - L.by) / L.bw,
]

export const placedCount = (jig: Jigsaw): number =>
  [...jig.byRC.values()].filter(piece => piece.placed).length

/** Above, below, left and right, where there are any. */
const neighbours = <P extends Piece>(jig: Jigsaw<P>, { r, c }: P): P[] =>
  [
    { r: r - 1, c },
    { r: r + 1, c },
    { r, c: c - 1 },
    { r, c: c + 1 },
  ].flatMap(at => jig.byRC.get(pieceKey(at)) ?? [])

/** What hangs together was moved together. */
export function linksOf(events: readonly JigEvent[]): Set<string> {
  const links = new Set<string>()
  for (const { moved } of events) {
    const places = moved.map(([r, c]) => ({ r, c }))
    for (const a of places)
      for (const b of places) if (Math.abs(a.r - b.r) + Math.abs(a.c - b.c) === 1) links.add(crJigLink(a, b))
  }
  return links
}

/** The pieces that hang together with p, p first. */
export function groupOf<P extends Piece>(jig: Jigsaw<P>, p: P): P[] {
  const group = new Set([p])
  for (const member of group)
    for (const next of neighbours(jig, member)) if (jig.links.has(crJigLink(member, next))) group.add(next)
  return [...group]
}

/** How far beside a piece a finger still takes it, in widening rings. The first is its drawn edge. */
const REACHES = [1, 4, 8, 12]

/** The loose piece that a finger means; `stack` is in order, the topmost last. */
export function pieceAt<P extends Piece>(stack: readonly P[], [x, y]: Point): P | undefined {
  const loose = stack.filter(piece => !piece.placed).reverse()
  const holds = ({ outline, pos, home }: P, reach: number) => {
    const [u, v] = [x - pos[0] + home[0], y - pos[1] + home[1]]
    return crShapeHit({ kind: "poly", pts: outline, box: boxOf(outline) }, u, v, reach)
  }
  for (const reach of REACHES) {
    const found = loose.find(piece => holds(piece, reach))
    if (found) return found
  }
}

function shift(group: Piece[], dx: number, dy: number): void {
  for (const piece of group) piece.pos = [piece.pos[0] + dx, piece.pos[1] + dy]
}

/** Moves p's group just so far that p's centre is on the stage: what lies outside can't be reached again. */
function keepInside(jig: Jigsaw, p: Piece): void {
  const [x, y] = [p.pos[0] + p.size[0] / 2, p.pos[1] + p.size[1] / 2]
  shift(groupOf(jig, p), clamp(x, 0, jig.W) - x, clamp(y, 0, jig.H) - y)
}

function land(jig: Jigsaw, p: Piece): JigEvent["r"] {
  const group = groupOf(jig, p)
  const placeOf = ({ home }: Piece): Point => [jig.L.bx + home[0], jig.L.by + home[1]]
  if (Math.hypot(p.pos[0] - placeOf(p)[0], p.pos[1] - placeOf(p)[1]) <= crJigSnapDist(p)) {
    for (const piece of group) change(piece, { pos: placeOf(piece), placed: true })
    return "placed"
  }
  for (const q of group)
    for (const next of neighbours(jig, q)) {
      if (next.placed || group.includes(next)) continue
      const [ex, ey] = [0, 1].map(i => next.pos[i] - (q.pos[i] + next.home[i] - q.home[i]))
      if (Math.hypot(ex, ey) > crJigSnapDist(q)) continue
      shift(group, ex, ey)
      jig.links.add(crJigLink(q, next))
      return "joined"
    }
  keepInside(jig, p)
  return "drop"
}

/** Lets go of p and its group: into place, onto a neighbour, or just there. */
export function dropPiece(jig: Jigsaw, p: Piece): JigEvent {
  const r = land(jig, p)
  const moved: JigEvent["moved"] = groupOf(jig, p).map(piece => [...logged(piece, jig.L), piece.placed])
  return { r, moved, n: placedCount(jig), who: [p.r, p.c] }
}
