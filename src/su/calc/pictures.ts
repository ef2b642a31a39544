import { type Markup, svg } from "../../kit/markup.ts"
import { SU_WOOD, SU_WOOD_D } from "./frame.ts"
import { type Box, suPeak } from "./layout.ts"

/** An apple around (0, 0). */
export const suAppleSvg = (r: number, colour: string): Markup =>
  svg`<ellipse cy="${0.08 * r}" rx="${r}" ry="${0.94 * r}" fill="${colour}"
      stroke="#9b1c1c" stroke-width="${Math.max(1, 0.1 * r)}"/>
    <ellipse cx="${-0.35 * r}" cy="${-0.42 * r}" rx="${0.2 * r}" ry="${0.17 * r}" fill="#ff8a80"/>
    <path d="M0 ${-0.8 * r}L${0.12 * r} ${-1.25 * r}"
      stroke="#5d4037" stroke-width="${Math.max(1.5, 0.14 * r)}" stroke-linecap="round"/>
    <path d="M${0.1 * r} ${-1.05 * r}Q${0.7 * r} ${-1.45 * r} ${0.75 * r} ${-r}Q${0.5 * r} ${-0.8 * r} ${0.1 * r} ${-1.05 * r}Z"
      fill="#43a047" stroke="#2e7d32"/>`

export function suBasketSvg({ x1, y1, x2, y2 }: Box): Markup {
  const [w, h] = [x2 - x1, y2 - y1]
  // a wide one leans less, or its lowest apples would lie outside
  const lean = Math.min(0.08 * w, 0.1 * h)
  const across = [1, 2, 3].map(n => `M${x1 + (lean * n) / 4} ${y1 + (h * n) / 4}H${x2 - (lean * n) / 4}`)
  const down = [1, 2, 3, 4, 5].map(
    n => `M${x1 + (w * n) / 6} ${y1}L${x1 + lean + ((w - 2 * lean) * n) / 6} ${y2}`,
  )
  return svg`<g stroke="${SU_WOOD_D}" stroke-linecap="round" stroke-linejoin="round">
    <path d="M${x1 + 0.12 * w} ${y1}Q${x1 + w / 2} ${y1 - 2 * suPeak(h)} ${x2 - 0.12 * w} ${y1}"
      fill="none" stroke-width="${Math.max(3, 0.025 * w)}"/>
    <path d="M${x1} ${y1}H${x2}L${x2 - lean} ${y2}H${x1 + lean}Z" fill="${SU_WOOD}" stroke-width="2"/>
    <path d="${across}${down}"/>
  </g>`
}

export const KEYPAD_SIGN = svg`<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-linecap="round"
  aria-hidden="true"><rect x="1.5" y="4.5" width="21" height="15" rx="3.5" stroke-width="2"/>
  <path d="M7 9.5h0m5 0h0m5 0h0M8 14.5h8" stroke-width="2.8"/></svg>`
