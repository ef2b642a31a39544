import { type Markup, svg } from "../kit/markup.ts"
import { DATA } from "../shell/content.ts"

type Points = [x: number, y: number][]

/** A polygon, an ellipse or a line in a box of 100 by 100; "d" stands for dark. */
export type HrShape =
  | [kind: "p" | "dp", points: Points]
  | [kind: "o" | "do", x0: number, y0: number, x1: number, y1: number]
  | [kind: "dl", points: Points, width: number]

const content = DATA as { hrShapes?: Record<string, unknown> }

export function storeShapes(found: Record<string, unknown> | undefined): void {
  content.hrShapes = found ?? {}
}

export const HR_COL = ["#a8702f", "#3f9d3a", "#6b3a8c", "#e39a1c", "#3a86c9"]

export function hrAnimalSvgInner(
  a: number,
  cx: number,
  cy: number,
  size: number,
  fg = "#fff",
  dk = "#2a2a2a",
): Markup {
  const k = size / 100
  const x = (value: number) => (cx + (value - 50) * k).toFixed(1)
  const y = (value: number) => (cy + (value - 50) * k).toFixed(1)
  const through = (points: Points) => points.map(([px, py]) => `${x(px)},${y(py)}`).join(" ")
  const shapes = content.hrShapes?.[a]
  return svg`${(Array.isArray(shapes) ? (shapes as HrShape[]) : []).map(shape => {
    switch (shape[0]) {
      case "p":
      case "dp":
        return svg`<polygon points="${through(shape[1])}" fill="${shape[0] === "p" ? fg : dk}"/>`
      case "o":
      case "do": {
        const [kind, x0, y0, x1, y1] = shape
        return svg`<ellipse cx="${x((x0 + x1) / 2)}" cy="${y((y0 + y1) / 2)}" rx="${(((x1 - x0) * k) / 2).toFixed(1)}"
          ry="${(((y1 - y0) * k) / 2).toFixed(1)}" fill="${kind === "o" ? fg : dk}"/>`
      }
      case "dl":
        return svg`<polyline points="${through(shape[1])}" fill="none" stroke="${dk}" stroke-linecap="round"
          stroke-linejoin="round" stroke-width="${Math.max(1, shape[2] * k).toFixed(1)}"/>`
      default:
        return null
    }
  })}`
}

export const hrPawnSvg = (x: number, y: number, a: number, r: number): Markup =>
  svg`<g data-pawn="${a}"><circle cx="${x + 2}" cy="${y + 3}" r="${r}" opacity=".25"/><circle cx="${x}" cy="${y}" r="${r}"
    fill="${HR_COL[a]}" stroke="#fff" stroke-width="2"/>${hrAnimalSvgInner(a, x, y + 1, r * 1.62)}</g>`

export const hrHubSvg = (): Markup =>
  svg`<svg viewBox="0 0 150 90" width="156" height="94" aria-hidden="true"><rect width="150" height="90" rx="10"
    fill="#2a3d25"/><rect y="34" width="150" height="26" fill="#d9b45f"/>${[30, 62, 94, 124].map((x, a) =>
      hrPawnSvg(x, 47, a, 14),
    )}</svg>`
