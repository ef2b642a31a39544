/**
 * The drawings of `@iconify-json/fluent-emoji-flat`, by their names in that package.
 *
 *     drawingSvg("banana")      the drawing as SVG, for tiles and screens
 *     picturePrims("banana")    the same as a picture in our own primitives, for content files
 *
 * And our own SVG, in which `<use href="drawing:banana" transform="…"/>` places one of them (32 units wide):
 *
 *     svgPrims(markup, { field: 100 })             all of it as one picture
 *     svgGroups(markup, { field: 1, wref: 1 })     each child of the <svg> as a picture, in the SVG's units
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

export const picturePrims = (name: string, tolerance = FINE): Prims =>
  svgPrims(`<use href="drawing:${name}"/>`, { field: FIELD, tolerance })

export interface SvgOptions {
  /** The length in the SVG that becomes 1. With a field of 1 the SVG's own units stay. */
  field: number
  /** The size at which line widths are meant: 150 as for cards, 1 to keep the SVG's units along with a field of 1. */
  wref?: number
  /** How far a flattened curve may leave the true one, in the SVG's units. */
  tolerance?: number
  /** Of the points; 3 unless the field is 1, then 1. */
  decimals?: number
  /** A filled shape carries its stroke as its own outline, in place of a line of its own. */
  outlined?: boolean
}

/** Our own SVG as a picture. What a picture can't show (gradients, clips, dashes, text, styles) throws. */
export function svgPrims(markup: string, options: SvgOptions): Prims {
  const { top, byId } = readSvg(markup)
  return top.flatMap(element => shapesOf(element, { paint: {}, matrix: PLAIN, opacity: 1, byId }, options))
}

/** The children of an `<svg>` one by one, without its `<defs>`: each with its own attributes and its picture. */
export function svgGroups(
  markup: string,
  options: SvgOptions,
): { id: string; attributes: Attributes; prims: Prims }[] {
  const { top, byId } = readSvg(markup)
  if (top.length !== 1 || top[0].tag !== "svg") throw new Error("One <svg> is needed")
  const around = entered(top[0], { paint: {}, matrix: PLAIN, opacity: 1, byId })
  return top[0].children
    .filter(({ tag }) => !UNDRAWN.includes(tag))
    .map(element => {
      const { attributes } = element
      if (!attributes.id) throw new Error(`A <${element.tag}> needs an id`)
      return { id: attributes.id, attributes, prims: shapesOf(element, around, options) }
    })
}

type Attributes = Record<string, string>
type Matrix = [number, number, number, number, number, number]

interface Element {
  tag: string
  attributes: Attributes
  children: Element[]
}

/** What the groups around an element hand down to it. */
interface Around {
  paint: Attributes
  matrix: Matrix
  opacity: number
  byId: Map<string, Element>
  /** Within a drawing of the package, whose few gradients, clips and blurs can be done without. */
  packaged?: boolean
}

const PLAIN: Matrix = [1, 0, 0, 1, 0, 0]
const UNDRAWN = ["defs", "title", "desc"]
const INHERITED = /^(fill|stroke|color|fill-rule|stroke-width|(fill|stroke)-opacity)$/
const UNDERSTOOD =
  /^(id|class|data-.*|xmlns.*|viewBox|href|transform|opacity|clip-rule|stroke-line(cap|join)|d|points|[cr]?[xy]|[xy][12]|r|width|height)$/

function readSvg(markup: string) {
  const byId = new Map<string, Element>()
  const open: Element[] = [{ tag: "", attributes: {}, children: [] }]
  const bare = markup.replace(/<!--.*?-->|<\?.*?\?>/gs, "")
  const between = bare.replace(/<(\/?)(\w+)([^<>]*?)(\/?)>/g, (_, closing, tag, text: string, empty) => {
    if (closing) {
      if (open.pop()!.tag !== tag) throw new Error(`</${tag}> closes something else`)
      return ""
    }
    const element: Element = { tag, attributes: {}, children: [] }
    const rest = text.replace(/([\w:-]+)=(["'])(.*?)\2/gs, (_, key, _quote, value) => {
      element.attributes[key] = value
      return ""
    })
    if (rest.trim()) throw new Error(`Can't read "${rest.trim()}" in <${tag}>`)
    if (element.attributes.id) byId.set(element.attributes.id, element)
    open.at(-1)!.children.push(element)
    if (!empty) open.push(element)
    return ""
  })
  if (open.length > 1) throw new Error(`<${open.at(-1)!.tag}> is never closed`)
  if (between.includes("<")) throw new Error("A tag is broken off")
  return { top: open[0].children, byId }
}

function entered({ tag, attributes }: Element, around: Around): Around {
  const paint = { ...around.paint }
  for (const [key, value] of Object.entries(attributes)) {
    if (INHERITED.test(key)) paint[key] = value
    else if (!UNDERSTOOD.test(key) && !around.packaged) throw new Error(`Can't convert "${key}" of <${tag}>`)
  }
  const matrix = times(around.matrix, readTransform(attributes.transform ?? ""))
  return { ...around, paint, matrix, opacity: around.opacity * number(attributes.opacity ?? 1) }
}

function shapesOf(element: Element, around: Around, options: SvgOptions): Shape[] {
  const { tag, attributes, children } = element
  if (UNDRAWN.includes(tag) || (around.packaged && tag === "mask")) return []
  const here = entered(element, around)
  if (tag === "svg" || tag === "g") return children.flatMap(child => shapesOf(child, here, options))
  if (tag !== "use") return painted(element, here, options)

  const { href = "", x = 0, y = 0 } = attributes
  const matrix = times(here.matrix, [1, 0, 0, 1, number(x), number(y)])
  if (href.startsWith("drawing:")) {
    const { top, byId } = readSvg(body(href.slice("drawing:".length)))
    return top.flatMap(part => shapesOf(part, { ...here, matrix, byId, packaged: true }, options))
  }
  const used = here.byId.get(href.slice(1))
  if (!used) throw new Error(`There is nothing called "${href}"`)
  return shapesOf(used, { ...here, matrix }, options)
}

function painted(element: Element, around: Around, options: SvgOptions): Shape[] {
  const { field, wref = 150, tolerance = field === 1 ? 0.3 : field / 1000, outlined } = options
  const { decimals = field === 1 ? 1 : 3 } = options
  const [a, b, c, d, e, f] = around.matrix
  const longest = Math.max(Math.hypot(a, b), Math.hypot(c, d))
  const rings = pathRings(pathOf(element), tolerance / longest).map(({ pts, closed }) => ({
    closed,
    pts: pts.map(([x, y]): Point => [a * x + c * y + e, b * x + d * y + f]),
  }))
  if (!rings.length && !around.packaged) throw new Error(`A <${element.tag}> draws nothing`)

  const rounded = (value: number) => Math.round((value / field) * 10 ** decimals) / 10 ** decimals + 0
  const unitPoints = (ring: Point[]) => {
    const pts = ring.map(([x, y]): Point => [rounded(x), rounded(y)])
    const telling = pts.filter(([x, y], i) => i === 0 || x !== pts[i - 1][0] || y !== pts[i - 1][1])
    // A dot is a very short line.
    return telling.length > 1 ? telling : [pts[0], [pts[0][0] + 10 ** -decimals, pts[0][1]] as Point]
  }
  const fill = element.tag === "line" ? "" : colour("fill", around)
  const line = colour("stroke", around)
  const width = number(around.paint["stroke-width"] ?? 1) * Math.sqrt(Math.abs(a * d - b * c))
  const w = Math.round(((width * wref) / field) * 10) / 10
  const areas = fill
    ? joinHoles(
        rings.map(ring => ring.pts),
        around.paint["fill-rule"] === "evenodd",
      )
    : []
  // The cut to a hole must not be drawn, so a shape with holes keeps its lines apart.
  if (outlined && line && areas.length === rings.length)
    return areas.map(pts => ({ kind: "poly", pts: unitPoints(pts), fill, line, w }))
  const shapes = areas.map((pts): Shape => ({ kind: "poly", pts: unitPoints(pts), fill, line: "" }))
  if (line && width)
    for (const { pts, closed } of rings)
      shapes.push({ kind: "line", pts: unitPoints(closed ? [...pts, pts[0]] : pts), line, w })
  return shapes
}

const NAMED: Record<string, string> = { white: "#fff", black: "#000" }

function colour(use: "fill" | "stroke", { paint, opacity, byId, packaged }: Around): string {
  let given = paint[use] ?? (use === "fill" ? "#000" : "none")
  if (given === "none") return ""
  if (given === "currentColor") given = paint.color ?? "#000"
  if (packaged && given.startsWith("url("))
    given = byId.get(given.slice(5, -1))!.children[0].attributes["stop-color"] ?? "#000"
  given = NAMED[given] ?? given
  if (!/^#([\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.test(given)) throw new Error(`Unknown colour "${given}"`)
  const full = given.length < 7 ? given.replace(/[^#]/g, "$&$&") : given
  const own = Number.parseInt(full.slice(7) || "ff", 16)
  const alpha = Math.round(own * opacity * number(paint[`${use}-opacity`] ?? 1))
  return full.slice(0, 7) + (alpha < 255 ? alpha.toString(16).padStart(2, "0") : "")
}

function number(text: string | number): number {
  if (text === "" || !Number.isFinite(Number(text))) throw new Error(`"${text}" is no number`)
  return Number(text)
}

const times = ([a, b, c, d, e, f]: Matrix, [g, h, i, j, k, l]: Matrix): Matrix => [
  a * g + c * h,
  b * g + d * h,
  a * i + c * j,
  b * i + d * j,
  a * k + c * l + e,
  b * k + d * l + f,
]

const RAD = Math.PI / 180

const TRANSFORMS: Record<string, (...values: number[]) => Matrix> = {
  matrix: (a, b, c, d, e, f) => [a, b, c, d, e, f],
  translate: (x, y = 0) => [1, 0, 0, 1, x, y],
  scale: (x, y = x) => [x, 0, 0, y, 0, 0],
  skewX: angle => [1, 0, Math.tan(angle * RAD), 1, 0, 0],
  skewY: angle => [1, Math.tan(angle * RAD), 0, 1, 0, 0],
  rotate: (angle, x = 0, y = 0) => {
    const [cos, sin] = [Math.cos(angle * RAD), Math.sin(angle * RAD)]
    return [cos, sin, -sin, cos, x - x * cos + y * sin, y - x * sin - y * cos]
  },
}

function readTransform(text: string): Matrix {
  let matrix = PLAIN
  const rest = text.replace(/(\w+)\s*\(([^()]*)\)/g, (all, kind: string, values: string) => {
    if (!Object.hasOwn(TRANSFORMS, kind)) return all
    matrix = times(matrix, TRANSFORMS[kind](...readNumbers(values, false)))
    return ""
  })
  if (/[^\s,]/.test(rest) || !matrix.every(Number.isFinite)) throw new Error(`Unknown transform "${text}"`)
  return matrix
}

/** Any shape as the data of a path. */
function pathOf({ tag, attributes }: Element): string {
  const [x, y, cx, cy, width, height, x1, y1, x2, y2] = "x y cx cy width height x1 y1 x2 y2"
    .split(" ")
    .map(key => number(attributes[key] ?? 0))
  let rx = number(attributes.r ?? attributes.rx ?? attributes.ry ?? 0)
  let ry = number(attributes.r ?? attributes.ry ?? rx)
  switch (tag) {
    case "path":
      return attributes.d ?? ""
    case "polygon":
      return `M${attributes.points}Z`
    case "polyline":
      return `M${attributes.points}`
    case "line":
      return `M${x1} ${y1}L${x2} ${y2}`
    case "circle":
    case "ellipse":
      return rx && ry ? `M${cx - rx} ${cy}a${rx} ${ry} 0 0 1 ${2 * rx} 0a${rx} ${ry} 0 0 1 ${-2 * rx} 0z` : ""
    case "rect": {
      if (!width || !height) return ""
      rx = Math.min(rx, width / 2)
      ry = Math.min(ry, height / 2)
      const corner = (dx: number, dy: number) => `a${rx} ${ry} 0 0 1 ${dx * rx} ${dy * ry}`
      return (
        `M${x + rx} ${y}h${width - 2 * rx}${corner(1, 1)}v${height - 2 * ry}${corner(-1, 1)}` +
        `h${2 * rx - width}${corner(-1, -1)}v${2 * ry - height}${corner(1, -1)}z`
      )
    }
    default:
      throw new Error(`Can't convert <${tag}>`)
  }
}

interface Ring {
  pts: Point[]
  closed: boolean
}

/** The numbers behind each letter of a path. */
const COUNTS: Record<string, number> = { M: 2, L: 2, H: 1, V: 1, C: 6, S: 4, Q: 4, T: 2, A: 7, Z: 0 }

/** Reads the data of a path into rings of points, curves flattened. */
function pathRings(data: string, tolerance: number): Ring[] {
  if (!/^\s*([Mm]|$)/.test(data)) throw new Error(`A path begins with M: "${data}"`)
  const rings: Ring[] = []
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

  for (const [, letter, text] of data.matchAll(/([a-df-zA-Z])([^a-df-zA-Z]*)/g)) {
    let command = letter.toUpperCase()
    const relative = letter !== command
    const numbers = readNumbers(text, command === "A")
    const count = COUNTS[command]
    if (count === undefined || (count ? !numbers.length || numbers.length % count : numbers.length))
      throw new Error(`Can't read "${letter}${text}" in a path`)
    if (before === "Z" && command !== "M") {
      ring = [at]
      rings.push({ pts: ring, closed: false })
    }
    do {
      const values = numbers.splice(0, COUNTS[command])
      const [ox, oy] = relative ? at : [0, 0]
      const point = (i: number): Point => [ox + values[i], oy + values[i + 1]]
      let end = at
      if (command === "M") {
        end = start = point(0)
        ring = [end]
        rings.push({ pts: ring, closed: false })
      } else if (command === "Z") {
        end = start
        rings.at(-1)!.closed = true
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
  }
  return rings.filter(({ pts }) => pts.length > 1)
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
    if (!found) {
      if (/[^\s,]/.test(text.slice(at))) throw new Error(`Can't read the numbers "${text}"`)
      return numbers
    }
    numbers.push(Number(found[1]))
    at = form.lastIndex
  }
}

/** The points of an elliptical arc after its start, from its two ends, radii, tilt and flags. */
function arcPoints(from: Point, values: number[], to: Point, tolerance: number): Point[] {
  let [rx, ry, tilt, large, sweep] = values
  if (!rx || !ry || (from[0] === to[0] && from[1] === to[1])) return [to]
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
