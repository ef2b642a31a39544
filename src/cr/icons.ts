import bucket from "drawing:bucket"
import crayon from "drawing:crayon"
import save from "drawing:floppy-disk"
import picture from "drawing:framed-picture"
import answer from "drawing:key"
import hint from "drawing:light-bulb"
import rainbow from "drawing:rainbow"
import scissors from "drawing:scissors"
import clear from "drawing:wastebasket"
import { type Markup, ownMarkup, svg } from "../kit/markup.ts"

const flat = (shapes: Markup) => svg`<svg class="pic" viewBox="0 0 32 32" aria-hidden="true">${shapes}</svg>`

const sign = (path: string, width = 3.6) =>
  flat(
    svg`<path d="${path}" fill="none" stroke="currentColor" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`,
  )

const arrow = (turn: number) =>
  flat(
    svg`<path d="M16 8 26 23H6z" transform="rotate(${turn} 16 16)" fill="currentColor" stroke="currentColor" stroke-width="3" stroke-linejoin="round"/>`,
  )

const squiggle = (width: number) => sign("M6 21c4-13 8-9 10-5s6 8 10-5", width)

const bead = (x: number, y: number, colour: string) =>
  svg`<circle cx="${x}" cy="${y}" r="4.6" fill="none" stroke="${colour}" stroke-width="4.4"/>`

/** The tools' pictures: a child who can't read goes by them. */
export const ICONS = {
  fill: ownMarkup(bucket),
  crayon: ownMarkup(crayon),
  peek: ownMarkup(rainbow),
  save: ownMarkup(save),
  picture: ownMarkup(picture),
  answer: ownMarkup(answer),
  hint: ownMarkup(hint),
  scissors: ownMarkup(scissors),
  clear: ownMarkup(clear),
  eraser: flat(
    svg`<g transform="rotate(-40 16 16)"><rect x="2" y="9" width="28" height="14" rx="3.5" fill="#ff8fa8"/><path d="M14 9h12.5a3.5 3.5 0 0 1 3.5 3.5v7a3.5 3.5 0 0 1-3.5 3.5H14z" fill="#4aa3e0"/><path d="M13 9h3v14h-3z" fill="#fff"/></g>`,
  ),
  iron: flat(
    svg`<path d="M5 17V9h11c4 0 6 3 7 7" fill="none" stroke="#e05c4a" stroke-width="4" stroke-linejoin="round"/><path d="M2 24v-8h19c5 0 8 4 9 8z" fill="#4aa3e0"/><rect x="1" y="23" width="30" height="4" rx="2" fill="#90a4ae"/><circle cx="12" cy="19.5" r="1.8" fill="#fff"/>`,
  ),
  mirror: flat(
    svg`<path d="M12 6v20H2z" fill="#b36ad6"/><path d="M20 6v20h10z" fill="#d9b3ee"/><path d="M16 3v27" stroke="currentColor" stroke-width="2" stroke-dasharray="3 3"/>`,
  ),
  pattern: flat(
    svg`${bead(8, 8, "#e53935")}${bead(24, 8, "#f4a8a6")}${bead(8, 24, "#a0b9ee")}${bead(24, 24, "#f4a8a6")}`,
  ),
  areas: flat(
    svg`<g stroke="#607d8b" stroke-width="1.6" stroke-linejoin="round"><path d="M3 3h26v26H3z" fill="#e2d9cb"/><path d="M3 3h17v9h-8v9H3z" fill="#7db9ea"/><path d="M12 21h8v-9h9v17H12z" fill="#c8d3c2"/></g>`,
  ),
  undo: sign("M11 6l-6 6 6 6M6 12h13a7 7 0 0 1 0 14h-7"),
  redo: sign("M21 6l6 6-6 6M26 12H13a7 7 0 0 0 0 14h7"),
  thin: squiggle(1.8),
  medium: squiggle(4),
  thick: squiggle(7.5),
  larger: sign("M7 16h18M16 7v18"),
  smaller: sign("M7 16h18"),
  close: sign("M9 9l14 14M23 9 9 23"),
  full: sign("M6 12V6h6M20 6h6v6M26 20v6h-6M12 26H6v-6"),
  up: arrow(0),
  right: arrow(90),
  down: arrow(180),
  left: arrow(270),
}

export type Icon = keyof typeof ICONS
