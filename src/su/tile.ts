import { type Markup, svg } from "../kit/markup.ts"
import { SU_PV } from "./digits.ts"

export const tilePicture = (content: Markup | Markup[]): Markup =>
  svg`<svg width="120" height="70" viewBox="0 0 120 70" font-weight="900" text-anchor="middle"
    aria-hidden="true">${content}</svg>`

/** 1, 2 and 3 in the colours of hundreds, tens and ones, each on a toy block. */
export const countPicture = (): Markup =>
  tilePicture(
    [-7, 3, 8].map(
      (tilt, i) => svg`<g transform="translate(${21 + 39 * i} ${i === 1 ? 29 : 38}) rotate(${tilt})">
        <rect x="-17" y="-21" width="34" height="48" rx="9" fill="#3e272322"/>
        <rect x="-17" y="-24" width="34" height="48" rx="9" fill="#fffdf8"/>
        <text y="14" font-size="40" fill="${SU_PV[2 - i]}">${i + 1}</text>
      </g>`,
    ),
  )
