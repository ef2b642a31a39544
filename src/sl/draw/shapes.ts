import type { Pen } from "./sprites.ts"

/** Painting that is put off until what stands on the ground is painted. */
export type Deferred = (() => void)[]

export const TURN = 2 * Math.PI
export const GOLD = "#ffd23f"

export function slCircle(pen: Pen, x: number, y: number, r: number): void {
  pen.beginPath()
  pen.arc(x, y, Math.max(0.1, r), 0, TURN)
}

export function disc(pen: Pen, x: number, y: number, r: number): void {
  slCircle(pen, x, y, r)
  pen.fill()
}

export function oval(pen: Pen, x: number, y: number, rx: number, ry: number): void {
  pen.beginPath()
  pen.ellipse(x, y, rx, ry, 0, 0, TURN)
}

export function polygon(pen: Pen, colour: string, ...points: [number, number][]): void {
  pen.beginPath()
  for (const [x, y] of points) pen.lineTo(x, y)
  pen.closePath()
  pen.fillStyle = colour
  pen.fill()
}

export function radial(
  pen: Pen,
  x: number,
  y: number,
  from: number,
  to: number,
  inner: string,
  outer: string,
) {
  const gradient = pen.createRadialGradient(x, y, from, x, y, to)
  gradient.addColorStop(0, inner)
  gradient.addColorStop(1, outer)
  return gradient
}

export function slStar(pen: Pen, x: number, y: number, r: number, colour: string): void {
  const corners = Array.from({ length: 10 }, (_, i): [number, number] => {
    const [angle, reach] = [(i * TURN) / 10, i % 2 ? 0.45 * r : r]
    return [x + Math.sin(angle) * reach, y - Math.cos(angle) * reach]
  })
  polygon(pen, colour, ...corners)
  pen.strokeStyle = "#a66b00"
  pen.lineWidth = Math.max(1, 0.16 * r)
  pen.stroke()
}

/** Across, down, scale. */
const PUFFS = [
  [0, 0, 1.0],
  [-0.8, 0.1, 0.8],
  [0.8, 0.1, 0.8],
  [-0.4, -0.55, 0.8],
  [0.45, -0.55, 0.8],
  [-0.35, 0.5, 0.7],
  [0.4, 0.5, 0.7],
  [0, -0.9, 0.55],
  [-1.1, -0.35, 0.5],
  [1.1, -0.35, 0.5],
]
const DUST = ["#ffffff", "#eef0f6", "#dfe3ee"]

/** The dust of a collision; p runs from 0 to 1. */
export function slDrawCloud(pen: Pen, cx: number, cy: number, p: number, cell: number): void {
  const grow = Math.min(1, p / 0.35)
  const middle = cy - 0.6 * cell
  pen.globalAlpha = p < 0.6 ? 1 : Math.max(0, (1 - p) / 0.4)
  pen.strokeStyle = "#b9bfd0"
  pen.lineWidth = Math.max(1.5, 0.06 * cell)
  PUFFS.forEach(([across, down, scale], j) => {
    const x = cx + across * 0.9 * cell * grow + Math.sin(18 * p + j) * 0.04 * cell
    pen.fillStyle = DUST[j % 3]
    disc(pen, x, middle + down * 0.8 * cell * grow, 0.62 * cell * scale * (0.35 + 0.65 * grow))
    pen.stroke()
  })
  const distance = (0.8 + 1.6 * grow) * cell
  const radius = Math.max(4, 0.2 * cell * (1 - 0.4 * grow))
  for (let j = 0; j < 6; j++) {
    const a = (j * TURN) / 6 + 0.4
    slStar(
      pen,
      cx + Math.cos(a) * distance,
      middle + Math.sin(a) * distance * 0.8,
      radius,
      j % 2 ? GOLD : "#ff8fb1",
    )
  }
  pen.globalAlpha = 1
}
