import { type Markup, svg } from "../kit/markup.ts"
import { tenth } from "../kit/numbers.ts"
import { WU_FILL, WU_RIM, WU_WORMS, type WuFace } from "./pieces.ts"

export const INK = "#3e2723"

export const wuRr = (
  x: number,
  y: number,
  w: number,
  h: number,
  r: number,
  fill: string,
  rim = "none",
  width = 0,
): Markup =>
  svg`<rect x="${tenth(x)}" y="${tenth(y)}" width="${tenth(Math.max(0, w))}" height="${tenth(Math.max(0, h))}"
    rx="${tenth(r)}" fill="${fill}" stroke="${rim}" stroke-width="${width}"/>`

/** A drawing made around the origin in hundredths of `size`. */
const placed = (x: number, y: number, size: number, drawing: Markup) =>
  svg`<g transform="translate(${tenth(x)} ${tenth(y)}) scale(${tenth(size) / 100})">${drawing}</g>`

/** An arc of the ellipse in that box. Angles are degrees, anticlockwise from three o'clock. */
export function wuArc(
  [left, top, right, bottom]: readonly number[],
  start: number,
  extent: number,
  colour = INK,
  width = 7,
): Markup {
  const [rx, ry] = [(right - left) / 2, (bottom - top) / 2]
  const points = Array.from({ length: 13 }, (_, i) => {
    const angle = ((start + (i * extent) / 12) * Math.PI) / 180
    return `${tenth(left + rx + rx * Math.cos(angle))},${tenth(top + ry - ry * Math.sin(angle))}`
  })
  return svg`<polyline points="${points.join(" ")}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`
}

const EYE = svg`<circle cx="-34" cy="-15" r="15" fill="#fff" stroke="none"/>
  <circle cx="-30" cy="-14" r="8.5" fill="${INK}" stroke="none"/><circle cx="-27" cy="-18" r="3" fill="#fff" stroke="none"/>`

const FACES: Record<WuFace, Markup> = {
  happy: svg`${EYE}${wuArc([-52, -6, -10, 29], 200, 140)}`,
  grumpy: svg`${EYE}<path d="M-54-38L-18-25"/>${wuArc([-50, 19, -15, 44], 20, 140)}`,
  sleepy: svg`${wuArc([-51, -36, -17, -9], 200, 140)}<path d="M-43-10l-5 9M-29-9l1 9M-42 25Q-30 30-19 23"/>`,
  moustache: svg`${EYE}${wuArc([-43, 22, -21, 35], 200, 140, INK, 5)}
    <path d="M-30 9Q-42 2-48 12Q-54 18-60 10Q-54 30-30 17Q-8 29-3 9Q-8 17-13 11Q-19 2-30 9Z" fill="${INK}" stroke-width="2"/>`,
}

/** A head that looks to the right, with the tip of its nose at x. */
export const wuHeadSvg = (
  x: number,
  y: number,
  height: number,
  fill: string,
  rim: string,
  face: WuFace,
): Markup =>
  placed(
    x,
    y,
    height,
    svg`${wuRr(-115, -50, 112, 100, 50, fill, rim, 6)}<circle cx="-68" cy="12" r="11" fill="#ff5f7a" opacity=".35"/>
    <g fill="none" stroke="${INK}" stroke-width="7" stroke-linecap="round">${FACES[face]}</g>`,
  )

export function wormHead(worm: number, x: number, y: number, height: number): Markup {
  const [, , fill, rim, face] = WU_WORMS[worm]
  return wuHeadSvg(x, y, height, fill, rim, face)
}

const DAISY = svg`<g fill="#fff" stroke="#a9bda0" stroke-width="6">${[0, 45, 90, 135, 180, 225, 270, 315].map(
  angle => svg`<ellipse cx="62" rx="44" ry="29" transform="rotate(${angle})"/>`,
)}</g><circle r="38" fill="#ffd45e" stroke="#dfae2c" stroke-width="9"/>`

const STRAWBERRY = svg`<path d="M0-55C60-75 105-45 82 15C65 60 25 105 0 105S-65 60-82 15C-105-45-60-75 0-55Z" fill="#f0443a" stroke="#b3241c" stroke-width="9"/>
  <path d="M-45 0v6M45 0v6M0 2v6M-23 42v6M23 42v6" stroke="#fff0c2" stroke-width="15" stroke-linecap="round"/>
  <path d="M-75-48Q-45-80-18-72L0-112L18-72Q45-80 75-48Q45-36 24-44L0-22L-24-44Q-45-36-75-48Z" fill="#46a834"/>`

export const wuDaisySvg = (x: number, y: number, r: number): Markup => placed(x, y, r, DAISY)
export const wuStrawSvg = (x: number, y: number, r: number): Markup => placed(x, y, r, STRAWBERRY)

export const TOKEN_ART = { daisy: wuDaisySvg, straw: wuStrawSvg }

export function wuHubSvg(): Markup {
  const part = (colour: string, x: number, w: number) =>
    wuRr(x, 33, w, 20, 7, WU_FILL[colour], WU_RIM[colour], 1.5)
  return svg`<svg viewBox="0 0 120 70" width="150" height="88" aria-hidden="true">
    <path d="M28 26V12M92 26V14" stroke="#46a834" stroke-width="2.5"/>${wuDaisySvg(28, 10, 9)}${wuStrawSvg(92, 11, 8)}
    ${wuRr(2, 24, 116, 38, 19, "#5a3a26")}${wormHead(0, 112, 43, 26)}
    ${part("green", 14, 24)}${part("blue", 40, 12)}${part("orange", 54, 28)}</svg>`
}
