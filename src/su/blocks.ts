/** A number below 10 000 as base-ten blocks: squares, rods, flats and cubes. */
import { type Markup, svg } from "../kit/markup.ts"
import { SU_PV } from "./digits.ts"

export const SU_BLOCKS = ["one", "ten", "hundred", "thousand"] as const
type Block = (typeof SU_BLOCKS)[number]

export const BLOCKS_BELOW = 10_000
/** A shorter number has its words beside it, which leaves the height to the blocks. */
export const BESIDE_BELOW = 100

/** Width and height in units. */
const SIZES = { one: [1, 1], ten: [1, 10], hundred: [10, 10], thousand: [13, 13] }

export const suBlockSize = (kind: Block, u: number): number[] => SIZES[kind].map(side => side * u)

/** Towards white for f above 0, towards black below. */
export const suShade = (colour: string, f: number): string =>
  colour.replace(/\w\w/g, hex => {
    const x = Number.parseInt(hex, 16)
    return Math.round(f >= 0 ? x + (255 - x) * f : x * (1 + f))
      .toString(16)
      .padStart(2, "0")
  })

/** One block with its top left corner at (x, y). */
export function suBlockSvg(kind: Block, x: number, y: number, u: number): Markup {
  const colour = SU_PV[SU_BLOCKS.indexOf(kind)]
  const depth = kind === "thousand" ? 3 * u : 0
  const [w, h] = suBlockSize(kind, u).map(side => side - depth)
  let grid = ""
  for (let i = u; i < h; i += u) grid += `M0 ${i}H${w}`
  for (let i = u; i < w; i += u) grid += `M${i} 0V${h}`
  const slant = `l${depth} ${-depth}`
  const sides = svg`<path d="M0 0${slant}h${w}L${w} 0z" fill="${suShade(colour, 0.45)}"/>
    <path d="M${w} 0${slant}v${h}L${w} ${h}z" fill="${suShade(colour, -0.15)}"/>`
  return svg`<g data-block="${kind}" transform="translate(${x} ${y + depth})" stroke="${suShade(colour, -0.35)}"
    stroke-linejoin="round">${depth > 0 && sides}<rect width="${w}" height="${h}" fill="${colour}"/>
    <path d="${grid}" stroke-width="0.5"/></g>`
}

/** From one block to the next: small ones stand apart, large ones overlap. */
export function suLaneDx(kind: Block, u: number): number {
  const [w] = suBlockSize(kind, u)
  return w <= 1.5 * u ? w + Math.max(2, 0.4 * u) : 0.2 * w
}

/** An empty place keeps the room of one block. */
export const suLaneW = (kind: Block, count: number, u: number): number =>
  suBlockSize(kind, u)[0] + Math.max(0, count - 1) * suLaneDx(kind, u)

export function suBlocksSvg(n: number, W: number, H: number): Markup {
  const lanes = SU_BLOCKS.map((kind, place) => ({
    kind,
    place,
    count: Math.floor(n / 10 ** place) % 10,
  })).reverse()
  const width = (u: number) => lanes.reduce((sum, { kind, count }) => sum + suLaneW(kind, count, u), 6.6 * u)
  let u = 26
  while (u > 3 && (width(u) > 0.9 * W || 14 * u > H - 4)) u--
  const ground = H - 6
  let left = (W - width(u)) / 2
  const highest = String(n).length - 1
  let first = left
  const drawn = lanes.map(({ kind, place, count }) => {
    const [x, wide] = [left, suLaneW(kind, count, u)]
    left += wide + 2.2 * u
    if (place > highest) {
      first = left
      return null
    }
    const blocks = Array.from({ length: count }, (_, i) =>
      suBlockSvg(kind, x + i * suLaneDx(kind, u), ground - suBlockSize(kind, u)[1], u),
    )
    return svg`<path d="M${x} ${ground + 3}h${wide}" stroke="${suShade(SU_PV[place], 0.7)}" stroke-width="3"
      stroke-linecap="round"/>${blocks}`
  })
  // the view closes in on the number's own places, but never so far that nine ones would not fit
  const last = left - 2.2 * u
  const across = Math.max(last - first, suLaneW("one", 9, u)) + u
  const tall = suBlockSize(SU_BLOCKS[highest], u)[1]
  const view = [(first + last - across) / 2, ground - tall - 2, across, tall + 8].join(" ")
  return svg`<svg width="${W}" height="${H}" viewBox="${view}" aria-hidden="true">${drawn}</svg>`
}
