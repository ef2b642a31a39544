import { type Markup, svg } from "../kit/markup.ts"

const DARK = "#20263a"
const RED = "#c0392b"
/** Red marks on the dark board. */
const MARK = "#ff7a66"
const FACE = "#fffaf0"
const one = (n: number): string => (Math.round(n * 10) / 10).toFixed(1)

/** A picture takes its size from the quiz; white lines and labels stand on its dark board. */
const picture = (width: number, height: number, content: Markup | Markup[], kind = "scsvg"): string =>
  svg`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" class="${kind}">${content}</svg>`
    .text

/** A point clockwise from 12 o'clock. */
const onFace = (degrees: number, radius: number): [string, string] => {
  const angle = (degrees * Math.PI) / 180
  return [one(100 + radius * Math.sin(angle)), one(100 - radius * Math.cos(angle))]
}

function hand(degrees: number, length: number, width: number, colour: string): Markup {
  const [x, y] = onFace(degrees, length)
  return svg`<line x1="100" y1="100" x2="${x}" y2="${y}" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`
}

/** What is the same on every clock, made once: what lies under the hands, and the numbers above them. */
function clockFace(): [Markup, Markup] {
  const ticks = Array.from({ length: 60 }, (_, i) => {
    const [x1, y1] = onFace(6 * i, i % 5 ? 86 : 80)
    const [x2, y2] = onFace(6 * i, 90)
    return svg`<line x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}" stroke-width="${i % 5 ? 1 : 3}"/>`
  })
  const numbers = Array.from({ length: 12 }, (_, i) => {
    const [x, y] = onFace(30 * (i + 1), 66)
    return svg`<text x="${x}" y="${one(Number(y) + 7)}">${i + 1}</text>`
  })
  return [
    svg`<circle cx="100" cy="100" r="94" fill="${FACE}" stroke="${DARK}" stroke-width="6"/>
      <g stroke="${DARK}">${ticks}</g>`,
    svg`<g font-size="20" font-weight="bold" text-anchor="middle" fill="${DARK}" stroke="${FACE}" stroke-width="6"
      paint-order="stroke">${numbers}</g>`,
  ]
}

let face: [Markup, Markup] | undefined

export function scClockSvg(h: number, m: number): string {
  face ??= clockFace()
  const [dial, numbers] = face
  return picture(
    200,
    200,
    svg`${dial}${hand(((h % 12) + m / 60) * 30, 44, 8, DARK)}${hand(6 * m, 68, 5, RED)}
      <circle cx="100" cy="100" r="6" fill="${DARK}"/>${numbers}`,
  )
}

/** Corners around a centre, each at its own radius, angles from the right and clockwise. */
const corners = (n: number, start: number, radius: (i: number) => number, cy: number): string =>
  Array.from({ length: n }, (_, i) => {
    const angle = start + (2 * Math.PI * i) / n
    return `${one(100 + radius(i) * Math.cos(angle))},${one(cy + radius(i) * Math.sin(angle))}`
  }).join(" ")

const outline = (width: number): Markup =>
  svg` stroke="${DARK}" stroke-width="${width}" stroke-linejoin="round"`

export const scPolySvg = (n: number, rot: number, fill: string): string =>
  picture(200, 190, svg`<polygon points="${corners(n, rot, () => 72, 95)}" fill="${fill}"${outline(5)}/>`)

export const scStarSvg = (): string =>
  picture(
    200,
    190,
    svg`<polygon points="${corners(10, -Math.PI / 2, i => (i % 2 ? 36 : 82), 100)}" fill="#ffd45e"${outline(5)}/>`,
  )

/** k of n equal parts coloured. */
export function scFracSvg(k: number, n: number, bar: boolean): string {
  const fill = (i: number) => (i < k ? "#ff7043" : "#fff3e0")
  const parts = Array.from({ length: n }, (_, i) => i)
  if (bar)
    return picture(
      220,
      90,
      parts.map(
        i =>
          svg`<rect x="${one(10 + (200 * i) / n)}" y="15" width="${one(200 / n)}" height="60" fill="${fill(i)}"${outline(3)}/>`,
      ),
      "scsvg wide",
    )
  const rim = (i: number) => {
    const angle = ((-90 + (360 * i) / n) * Math.PI) / 180
    return `${one(100 + 80 * Math.cos(angle))} ${one(95 + 80 * Math.sin(angle))}`
  }
  return picture(
    200,
    190,
    parts.map(
      i => svg`<path d="M100 95L${rim(i)}A80 80 0 0 1 ${rim(i + 1)}Z" fill="${fill(i)}"${outline(4)}/>`,
    ),
  )
}

/** White with a dark edge, so that it can also be read where it lies over a light shape. */
const label = (x: number, y: number, text: string, anchor = "middle"): Markup =>
  svg`<text x="${one(x)}" y="${one(y)}" font-size="16" font-weight="bold" text-anchor="${anchor}" fill="#fff" stroke="${DARK}" stroke-width="4" stroke-linejoin="round" paint-order="stroke">${text}</text>`

/** A rectangle to scale, with the lengths of its sides. */
export function scRectSvg(w: number, h: number, unit: string): string {
  const scale = Math.min(125 / w, 100 / h)
  const width = w * scale
  const height = h * scale
  const x = 12 + (125 - width) / 2
  const y = (150 - height) / 2 + 5
  return picture(
    200,
    170,
    svg`<rect x="${one(x)}" y="${one(y)}" width="${one(width)}" height="${one(height)}" fill="#a9d8ff"${outline(4)}/>
      ${label(x + width / 2, y - 6, `${w} ${unit}`)}
      ${label(x + width + 6, y + height / 2 + 6, `${h} ${unit}`, "start")}`,
  )
}

/** One triangle for every question: only its two lengths change. */
export const scTriSvg = (b: number, h: number, unit: string): string =>
  picture(
    200,
    170,
    svg`<polygon points="20,140 180,140 120,25" fill="#bfe8b0"${outline(4)}/>
      <line x1="120" y1="25" x2="120" y2="140" stroke="${RED}" stroke-width="3" stroke-dasharray="6 4"/>
      ${label(100, 162, `${b} ${unit}`)}${label(126, 90, `${h} ${unit}`, "start")}`,
  )

/** Two arms from a corner at the lower left; a square marks the right angle, an arc an acute or obtuse one. */
export function scAngleSvg(deg: number): string {
  const at = (radius: number): [string, string] => {
    const angle = (deg * Math.PI) / 180
    return [one(40 + radius * Math.cos(angle)), one(140 - radius * Math.sin(angle))]
  }
  const [x, y] = at(130)
  const mark =
    deg === 90 ? "M62 140L62 118L40 118" : deg < 180 ? `M74 140A34 34 0 0 0 ${at(34).join(" ")}` : ""
  return picture(
    200,
    170,
    svg`${mark ? svg`<path d="${mark}" fill="none" stroke="${MARK}" stroke-width="3"/>` : null}
      <g stroke="#fff" stroke-width="6" stroke-linecap="round">
        <line x1="40" y1="140" x2="170" y2="140"/><line x1="40" y1="140" x2="${x}" y2="${y}"/>
      </g>`,
  )
}

const shape = (element: Markup, fill: string): string =>
  picture(200, 190, svg`<g fill="${fill}"${outline(5)}>${element}</g>`)

export interface Shape {
  id: string
  /** Its corners; a star's points. */
  c: number
  /** The first school year in which it is asked. */
  g: number
  name: string
  /** Shapes whose names fit it too: they are no wrong answers. */
  also?: string[]
  svg(): string
}

const UP = -Math.PI / 2

export const SC_SHAPES: Shape[] = [
  {
    id: "circle",
    c: 0,
    g: 1,
    name: "cirkel¦circle¦круг",
    also: ["oval"],
    svg: () => shape(svg`<circle cx="100" cy="95" r="72"/>`, "#ff9e8f"),
  },
  {
    id: "triangle",
    c: 3,
    g: 1,
    name: "triangel¦triangle¦треугольник",
    svg: () => scPolySvg(3, UP, "#a5e08f"),
  },
  {
    id: "square",
    c: 4,
    g: 1,
    name: "kvadrat¦square¦квадрат",
    also: ["rect", "rhomb", "para", "trap"],
    svg: () => shape(svg`<rect x="30" y="25" width="140" height="140"/>`, "#8fc8f5"),
  },
  {
    id: "rect",
    c: 4,
    g: 1,
    name: "rektangel¦rectangle¦прямоугольник",
    also: ["para", "trap"],
    svg: () => shape(svg`<rect x="15" y="45" width="170" height="100"/>`, "#ffc48a"),
  },
  {
    id: "pent",
    c: 5,
    g: 2,
    name: "femhörning¦pentagon¦пятиугольник",
    svg: () => scPolySvg(5, UP, "#d9b3f0"),
  },
  {
    id: "hex",
    c: 6,
    g: 2,
    name: "sexhörning¦hexagon¦шестиугольник",
    svg: () => scPolySvg(6, 0, "#9be3d6"),
  },
  {
    id: "oval",
    c: 0,
    g: 1,
    name: "oval¦oval¦овал",
    svg: () => shape(svg`<ellipse cx="100" cy="95" rx="85" ry="52"/>`, "#f7b2d0"),
  },
  { id: "star", c: 5, g: 1, name: "stjärna¦star¦звезда", svg: scStarSvg },
  {
    id: "half",
    c: 2,
    g: 2,
    name: "halvcirkel¦semicircle¦полукруг",
    svg: () => shape(svg`<path d="M25 125A75 75 0 0 1 175 125Z"/>`, "#ffe08a"),
  },
  {
    id: "para",
    c: 4,
    g: 3,
    name: "parallellogram¦parallelogram¦параллелограмм",
    also: ["trap"],
    svg: () => shape(svg`<polygon points="50,45 185,45 150,145 15,145"/>`, "#b8d98a"),
  },
  {
    id: "trap",
    c: 4,
    g: 3,
    name: "trapets¦trapezium¦трапеция",
    svg: () => shape(svg`<polygon points="60,45 140,45 185,145 15,145"/>`, "#ffb0a8"),
  },
  {
    id: "hept",
    c: 7,
    g: 3,
    name: "sjuhörning¦heptagon¦семиугольник",
    svg: () => scPolySvg(7, UP, "#b9c4f7"),
  },
  {
    id: "oct",
    c: 8,
    g: 3,
    name: "åttahörning¦octagon¦восьмиугольник",
    svg: () => scPolySvg(8, Math.PI / 8, "#f5cf9a"),
  },
  {
    id: "rhomb",
    c: 4,
    g: 3,
    name: "romb¦rhombus¦ромб",
    also: ["para", "trap"],
    // narrower than it is high, or "square" would be a right answer too
    svg: () => shape(svg`<polygon points="100,15 152,95 100,175 48,95"/>`, "#a8e6f0"),
  },
]
