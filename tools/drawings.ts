/**
 * The drawings of `@iconify-json/fluent-emoji-flat`, by their names in that package.
 *
 *     drawingSvg("banana")      the drawing as SVG, for tiles and screens
 *     picturePrims("banana")    the same as a picture in our own primitives, for content files
 */
import { createRequire } from "node:module"
import type { Point, Prims, Shape } from "../src/shell/prims.ts"

/** The drawings lie on a field of this size. */
const FIELD = 32

/** How far a flattened curve may leave the true one, in units of the field. */
const FINE = 0.03

let bodies: Record<string, { body: string }> | undefined

function body(name: string): string {
  bodies ??= createRequire(import.meta.url)("@iconify-json/fluent-emoji-flat/icons.json").icons
  const drawing = bodies![name]
  if (!drawing) throw new Error(`There is no drawing "${name}"`)
  return drawing.body
}

export const drawingSvg = (name: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${FIELD} ${FIELD}">${body(name)}</svg>`

export function picturePrims(name: string, tolerance = FINE): Prims {
  const shapes: Shape[] = []
  const { elements, byId } = readElements(body(name))
  for (const { tag, attributes } of elements) {
    const element = tag === "use" ? byId.get(attributes.href.slice(1))! : { tag, attributes }
    shapes.push(...elementShapes(element, byId, tolerance))
  }
  return shapes
}

interface Element {
  tag: string
  attributes: Record<string, string>
}

/** The drawn elements in order, with what their groups hand down; and everything that has a name. */
function readElements(markup: string) {
  const elements: Element[] = []
  const byId = new Map<string, Element>()
  const open: Element[] = []
  for (const [, closing, tag, text, empty] of markup.matchAll(/<(\/?)(\w+)([^>]*?)(\/?)>/g)) {
    if (closing) {
      open.pop()
      continue
    }
    const group = open.at(-1)
    const own = Object.fromEntries(
      [...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, key, value]) => [key, value]),
    )
    const element = { tag, attributes: { ...(group?.tag === "g" ? group.attributes : {}), ...own } }
    if (own.id) byId.set(own.id, element)
    if (tag === "stop") group!.attributes.colour ??= own["stop-color"]
    const hidden = open.some(outer => !["g", "svg"].includes(outer.tag))
    if (/^(path|circle|ellipse|rect|use)$/.test(tag) && !hidden) elements.push(element)
    if (!empty) open.push(element)
  }
  return { elements, byId }
}

function elementShapes({ tag, attributes }: Element, byId: Map<string, Element>, tolerance: number): Shape[] {
  const rings = attributes.d ? pathRings(attributes.d, tolerance) : [outline(tag, attributes, tolerance)]
  const turned = attributes.transform ? rings.map(ring => ring.map(turn(attributes.transform))) : rings
  const colour = (paint: string | undefined) => {
    if (!paint || paint === "none") return ""
    const named = paint.startsWith("url(") ? byId.get(paint.slice(5, -1))!.attributes.colour : paint
    const full = named.length === 4 ? named.replace(/[^#]/g, "$&$&") : named
    const opacity = Math.round(Number(attributes.opacity ?? 1) * 255)
    return opacity < 255 ? full + opacity.toString(16).padStart(2, "0") : full
  }
  const shapes: Shape[] = []
  const fill = colour(attributes.fill ?? "#000")
  if (fill) {
    const evenOdd = attributes["fill-rule"] === "evenodd"
    for (const pts of joinHoles(turned, evenOdd))
      shapes.push({ kind: "poly", pts: unitPoints(pts), fill, line: "" })
  }
  const line = colour(attributes.stroke)
  if (line) {
    // Outline widths are meant at 150 pixels.
    const w = Math.round(((Number(attributes["stroke-width"] ?? 1) * 150) / FIELD) * 10) / 10
    for (const pts of turned) shapes.push({ kind: "line", pts: unitPoints(pts), line, w })
  }
  return shapes
}

/** In units of the picture, to three decimals, without points that say nothing new. */
function unitPoints(ring: Point[]): Point[] {
  const pts = ring.map(
    ([x, y]): Point => [Math.round((x / FIELD) * 1000) / 1000, Math.round((y / FIELD) * 1000) / 1000],
  )
  return pts.filter(([x, y], i) => i === 0 || x !== pts[i - 1][0] || y !== pts[i - 1][1])
}

function turn(transform: string): (point: Point) => Point {
  const [, kind, text] = transform.match(/^(rotate|matrix)\(([^()]*)\)$/) ?? []
  if (!kind) throw new Error(`Unknown transform "${transform}"`)
  const [a, b, c, d, e, f] = text.split(/[\s,]+/).map(Number)
  if (kind === "matrix") return ([x, y]) => [a * x + c * y + e, b * x + d * y + f]
  const [cos, sin] = [Math.cos((a * Math.PI) / 180), Math.sin((a * Math.PI) / 180)]
  const [cx, cy] = [b ?? 0, c ?? 0]
  return ([x, y]) => [cx + (x - cx) * cos - (y - cy) * sin, cy + (x - cx) * sin + (y - cy) * cos]
}

/** A circle, an ellipse or a rectangle, as the points of its outline. */
function outline(tag: string, attributes: Record<string, string>, tolerance: number): Point[] {
  const [x, y, cx, cy, width, height] = ["x", "y", "cx", "cy", "width", "height"].map(key =>
    Number(attributes[key] ?? 0),
  )
  const rx = Number(attributes.r ?? attributes.rx ?? 0)
  const ry = Number(attributes.r ?? attributes.ry ?? rx)
  const path =
    tag === "rect"
      ? `M${x + rx} ${y}h${width - 2 * rx}a${rx} ${ry} 0 0 1 ${rx} ${ry}v${height - 2 * ry}a${rx} ${ry} 0 0 1 ${-rx} ${ry}` +
        `h${2 * rx - width}a${rx} ${ry} 0 0 1 ${-rx} ${-ry}v${2 * ry - height}a${rx} ${ry} 0 0 1 ${rx} ${-ry}z`
      : `M${cx - rx} ${cy}a${rx} ${ry} 0 0 1 ${2 * rx} 0a${rx} ${ry} 0 0 1 ${-2 * rx} 0z`
  return pathRings(path, tolerance)[0]
}

/** The numbers behind each letter of a path. */
const COUNTS: Record<string, number> = { M: 2, L: 2, H: 1, V: 1, C: 6, S: 4, Q: 4, T: 2, A: 7, Z: 0 }

/** Reads the data of a path into rings of points, curves flattened. */
function pathRings(data: string, tolerance: number): Point[][] {
  const rings: Point[][] = []
  let ring: Point[] = []
  let at: Point = [0, 0]
  let start: Point = at
  let control: Point = at
  let before = ""

  const curve = (...points: Point[]) => {
    const [a, b, c, d] = [at, ...points]
    const bend = Math.max(
      Math.hypot(a[0] - 2 * b[0] + c[0], a[1] - 2 * b[1] + c[1]),
      Math.hypot(b[0] - 2 * c[0] + d[0], b[1] - 2 * c[1] + d[1]),
    )
    const steps = Math.max(1, Math.ceil(Math.sqrt((0.75 * bend) / tolerance)))
    for (let i = 1; i <= steps; i++) {
      const t = i / steps
      const s = 1 - t
      const mix = (k: 0 | 1) =>
        s * s * s * a[k] + 3 * s * s * t * b[k] + 3 * s * t * t * c[k] + t * t * t * d[k]
      ring.push([mix(0), mix(1)])
    }
  }

  for (const [, letter, text] of data.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    let command = letter.toUpperCase()
    const relative = letter !== command
    const numbers = readNumbers(text, command === "A")
    do {
      const values = numbers.splice(0, COUNTS[command])
      const [ox, oy] = relative ? at : [0, 0]
      const point = (i: number): Point => [ox + values[i], oy + values[i + 1]]
      let end = at
      if (command === "M") {
        end = start = point(0)
        ring = [end]
        rings.push(ring)
      } else if (command === "Z") {
        end = start
      } else if (command === "L" || command === "H" || command === "V") {
        end = command === "L" ? point(0) : command === "H" ? [ox + values[0], at[1]] : [at[0], oy + values[0]]
        ring.push(end)
      } else if (command === "A") {
        end = point(5)
        ring.push(...arcPoints(at, values, end, tolerance))
      } else {
        const cubic = command === "C" || command === "S"
        const follows = (cubic ? "CS" : "QT").includes(before || "-")
        const mirrored: Point = follows ? [2 * at[0] - control[0], 2 * at[1] - control[1]] : at
        const own = "ST".includes(command) ? 0 : 2
        const first = own ? point(0) : mirrored
        end = point(COUNTS[command] - 2)
        control = cubic ? point(own) : first
        const third = (p: Point): Point => [(p[0] + 2 * control[0]) / 3, (p[1] + 2 * control[1]) / 3]
        if (cubic) curve(first, control, end)
        else curve(third(at), third(end), end)
      }
      at = end
      before = command
      if (command === "M") command = "L"
    } while (numbers.length)
    if (before === "Z") ring = ring.slice(0, 0)
  }
  return rings.filter(points => points.length > 1)
}

/** The flags of an arc are single digits that may stand without a gap. */
function readNumbers(text: string, arc: boolean): number[] {
  const numbers: number[] = []
  const flag = /\s*,?\s*([01])/y
  const number = /\s*,?\s*([-+]?(?:\d+\.?\d*|\.\d+)(?:e[-+]?\d+)?)/y
  for (let at = 0; ; ) {
    const form = arc && [3, 4].includes(numbers.length % 7) ? flag : number
    form.lastIndex = at
    const found = form.exec(text)
    if (!found) return numbers
    numbers.push(Number(found[1]))
    at = form.lastIndex
  }
}

/** The points of an elliptical arc after its start, from its two ends, radii, tilt and flags. */
function arcPoints(from: Point, values: number[], to: Point, tolerance: number): Point[] {
  let [rx, ry, tilt, large, sweep] = values
  if (!rx || !ry) return [to]
  const [cos, sin] = [Math.cos((tilt * Math.PI) / 180), Math.sin((tilt * Math.PI) / 180)]
  const [dx, dy] = [(from[0] - to[0]) / 2, (from[1] - to[1]) / 2]
  const x = cos * dx + sin * dy
  const y = cos * dy - sin * dx
  const grow = Math.sqrt(Math.max(1, (x / rx) ** 2 + (y / ry) ** 2))
  rx *= grow
  ry *= grow
  const rest = (rx * ry) ** 2 / ((rx * y) ** 2 + (ry * x) ** 2) - 1
  const factor = (large === sweep ? -1 : 1) * Math.sqrt(Math.max(0, rest))
  const [cx, cy] = [(factor * rx * y) / ry, (-factor * ry * x) / rx]
  const begin = Math.atan2((y - cy) / ry, (x - cx) / rx)
  let extent = Math.atan2((-y - cy) / ry, (-x - cx) / rx) - begin
  if (sweep && extent < 0) extent += 2 * Math.PI
  if (!sweep && extent > 0) extent -= 2 * Math.PI
  const step = 2 * Math.acos(Math.max(0, 1 - tolerance / Math.max(rx, ry)))
  const steps = Math.max(1, Math.ceil(Math.abs(extent) / step))
  const middle: Point = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]
  return Array.from({ length: steps }, (_, i) => {
    if (i === steps - 1) return to
    const angle = begin + (extent * (i + 1)) / steps
    const [px, py] = [cx + rx * Math.cos(angle), cy + ry * Math.sin(angle)]
    return [middle[0] + cos * px - sin * py, middle[1] + sin * px + cos * py]
  })
}

/**
 * A picture knows no holes: each is joined to the outline around it by a cut there and back, which takes up no
 * room. It stays open because it runs the other way round than the outline.
 */
function joinHoles(rings: Point[][], evenOdd: boolean): Point[][] {
  const outlines: Point[][] = []
  const depth = (ring: Point[]) => rings.filter(other => other !== ring && contains(other, ring[0])).length
  const sorted = rings.map(ring => ({ ring, depth: depth(ring) })).sort((a, b) => a.depth - b.depth)
  for (const { ring, depth } of sorted) {
    const pts = evenOdd && area(ring) > 0 === depth % 2 > 0 ? ring.toReversed() : ring
    const around = depth ? outlines.findIndex(other => contains(other, pts[0])) : -1
    if (around < 0) outlines.push(pts)
    else outlines[around] = cutTo(outlines[around], pts)
  }
  return outlines
}

function cutTo(outline: Point[], hole: Point[]): Point[] {
  let nearest = Number.POSITIVE_INFINITY
  let [from, to] = [0, 0]
  outline.forEach((a, i) => {
    hole.forEach((b, j) => {
      const distance = Math.hypot(a[0] - b[0], a[1] - b[1])
      if (distance < nearest) [nearest, from, to] = [distance, i, j]
    })
  })
  return [...outline.slice(0, from + 1), ...hole.slice(to), ...hole.slice(0, to + 1), ...outline.slice(from)]
}

const area = (ring: Point[]): number =>
  ring.reduce((sum, [x, y], i) => {
    const [nx, ny] = ring[(i + 1) % ring.length]
    return sum + (x * ny - nx * y) / 2
  }, 0)

function contains(ring: Point[], [x, y]: Point): boolean {
  let inside = false
  ring.forEach(([ax, ay], i) => {
    const [bx, by] = ring.at(i - 1)!
    if (ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax) inside = !inside
  })
  return inside
}
