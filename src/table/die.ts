import { type Markup, svg } from "../kit/markup.ts"
import "./die.css"

export type DieColours = readonly [fill: string, rim: string, pips: string]

export const DIE_WHITE: DieColours = ["#faf9f4", "#b8b6ab", "#2a2a30"]

export interface DieLook {
  colours?: DieColours
  /** The colour of a ring around it. */
  ring?: string
  /** Pixels; without it the style sheet tells. */
  size?: number
  /** Classes beside "die". With "rolling" it tumbles once. */
  style?: string
  /** Its name for those who can't see it, when that isn't its value. */
  label?: string
}

/** The pips of each face, as places of a grid of three by three. */
export const PIPS = [[], [4], [0, 8], [0, 4, 8], [0, 2, 6, 8], [0, 2, 4, 6, 8], [0, 2, 3, 5, 6, 8]]

function faceOf(value: number, ink: string): Markup | Markup[] {
  if (value && PIPS[value])
    return PIPS[value].map(
      at =>
        svg`<circle cx="${27 + 23 * (at % 3)}" cy="${24 + 23 * Math.floor(at / 3)}" r="9.5" fill="${ink}"/>`,
    )
  return svg`<text x="50" y="68" text-anchor="middle" font-size="58" font-weight="900" fill="${ink}"
    opacity="${value ? 1 : 0.4}">${value || "?"}</text>`
}

/** A die: 0 is one that wasn't rolled yet, and a drawing in a box of 100 by 100 takes the place of the pips. */
export function dieSvg(face: number | Markup, look: DieLook = {}): Markup {
  const { colours: [fill, rim, ink] = DIE_WHITE, ring, size, style, label } = look
  const plain = typeof face === "number"
  return svg`<svg class="die${style && ` ${style}`}" viewBox="-4 -4 108 108" role="img" aria-label="${
    label ?? (plain && (face || "?"))
  }"${size !== undefined && svg` width="${size}" height="${size}"`}>${
    ring && svg`<rect x="-4" y="-4" width="108" height="108" rx="26" fill="${ring}"/>`
  }<rect x="1" y="1" width="98" height="98" rx="21" fill="${rim}"/><rect x="5" y="4" width="90" height="86" rx="17"
    fill="${fill}"/><path d="M12 26q0-15 15-15h34" fill="none" stroke="#fff" stroke-opacity=".4" stroke-width="4"
    stroke-linecap="round"/>${plain ? faceOf(face, ink) : face}</svg>`
}
