/** The dial, in a square of 300 units. All about the hour is blue, all about the minutes red. */
import { html, type Markup, svg } from "../../kit/markup.ts"
import { own } from "../../kit/records.ts"
import type { ClockMode } from "../defaults.ts"
import { suLang } from "../lang/languages.ts"
import type { Seg } from "../lang/segs.ts"
import { hourAngle, suHm } from "./time.ts"

export const R = 108
/** The corner and the side of the part that the screen shows. */
export const SU_VB = 14
export const SU_VBS = 272

export const SU_HOUR_C = "#2b6fd6"
export const SU_MIN_C = "#d63a3a"
export const SU_ZONE_C = ["#fff1bd", "#d8f0d4", "#d6e6fb", "#fbd9d9"]
export const SU_HILITE = "#ffe27a"
export const SU_HILITE_EDGE = "#f0a020"
const RIM = "#2d2a3e"
const FAINT = "#7d7893"
/** The smallest writing, in radii. */
const SMALL = 0.13

export const suf = (n: number): number => Math.round(n * 100) / 100

/** The point at radius r and at a degrees clockwise from twelve. */
export function suPolar(r: number, a: number): [number, number] {
  const turn = (a * Math.PI) / 180
  return [suf(150 + r * Math.sin(turn)), suf(150 - r * Math.cos(turn))]
}

const at = (r: number, a: number) => suPolar(r, a).join(" ")

const wedge = (from: number, to: number, fill: string, r = R) =>
  svg`<path d="M150 150L${at(r, from)}A${r} ${r} 0 0 1 ${at(r, to)}z" fill="${fill}"/>`

function disc(r: number, a: number, size: number): Markup {
  const [x, y] = suPolar(r * R, a)
  return svg`<circle cx="${x}" cy="${y}" r="${suf(size * R)}" fill="${SU_HILITE}" stroke="${SU_HILITE_EDGE}" stroke-width="2"/>`
}

const spoke = (from: number, to: number, a: number, colour: string, width: number) =>
  svg`<path d="M${at(from * R, a)}L${at(to * R, a)}" stroke="${colour}" stroke-width="${suf(width)}"/>`

function label(text: unknown, r: number, a: number, size: number, colour: string, weight = 800): Markup {
  const [x, y] = suPolar(r, a)
  return svg`<text x="${x}" y="${y}" font-size="${suf(size * R)}" font-weight="${weight}" fill="${colour}">${text}</text>`
}

/** A long one has a word to a line, so that it fits between the centre and the numerals. */
function zoneName(name: string, a: number): Markup[] {
  const words = name.length > 7 ? name.split(" ") : [name]
  return words.map((word, i) => {
    const down = suf((i - (words.length - 1) / 2) * SMALL * R)
    return svg`<g transform="translate(0 ${down})">${label(word, (a % 180 ? 0.38 : 0.44) * R, a, SMALL, "#6b5a2a", 700)}</g>`
  })
}

/** The place on the dial that a word speaks of. */
function highlight({ part, key }: Seg, h: number, m: number): Markup | undefined {
  if (part === "M") return disc(0.84, 6 * m, 0.09)
  if (part === "H") {
    const numeral = Number(key.replace(/\D/g, ""))
    // the "one" of "twenty one" names no numeral
    return numeral === (h % 12 || 12) || numeral === (h % 12) + 1 ? disc(0.76, 30 * numeral, 0.12) : undefined
  }
  const quarter = m === 15 ? [80, 100] : [260, 280]
  const [right, left] = [
    [0, 180],
    [180, 360],
  ]
  const zone = own(
    { past: right, oclock: right, to: left, bez: left, half: [170, 190], quarter, quarter2: quarter },
    key,
  )
  return part === "W" && zone ? wedge(zone[0], zone[1], SU_HILITE, R - 2) : undefined
}

const STROKES = Array.from({ length: 60 }, (_, k) =>
  k % 5 ? spoke(0.93, 0.99, 6 * k, FAINT, 1) : spoke(0.88, 0.99, 6 * k, SU_MIN_C, 3),
)
const TWELVE = Array.from({ length: 12 }, (_, i) => i + 1)

export function suClockSvg(
  t: number,
  mode: ClockMode,
  zones: boolean,
  lit: Seg | null,
  lang: string,
): Markup {
  const [h, m] = suHm(t)
  const [hours, minutes] = [mode !== "minute", mode !== "hour"]
  const zoned = zones && minutes
  const ground = SU_ZONE_C.map((colour, q) => wedge(90 * q, 90 * q + 90, colour))
  const names = Object.entries(suLang(lang).zoneLabels()).map(([minute, name]) =>
    zoneName(name ?? "", 6 * Number(minute)),
  )
  const numerals = TWELVE.map(k =>
    hours ? label(k, 0.76 * R, 30 * k, 0.17, SU_HOUR_C) : label(k, 0.76 * R, 30 * k, SMALL, FAINT, 500),
  )
  return svg`${zoned ? ground : svg`<circle cx="150" cy="150" r="${R}" fill="#fff"/>`}
    <circle cx="150" cy="150" r="${R}" fill="none" stroke="${RIM}" stroke-width="4"/>
    ${lit && highlight(lit, h, m)}${minutes && STROKES}
    <g text-anchor="middle" dominant-baseline="central">
      ${numerals}${minutes && TWELVE.map(k => label((5 * k) % 60, R + 17, 30 * k, SMALL, SU_MIN_C))}${zoned && names.flat()}
    </g>
    <g stroke-linecap="round">
      ${hours && spoke(-0.08, 0.5, hourAngle(t), SU_HOUR_C, 0.07 * R)}
      ${minutes && spoke(-0.1, 0.84, 6 * m, SU_MIN_C, 0.045 * R)}
    </g>
    <circle cx="150" cy="150" r="${0.05 * R}" fill="${RIM}"/>`
}

/** The fields of the digital display, from "07:05" or "--:--". */
export function digitalFields(text: string): Markup {
  const [h, m] = text.split(":")
  return html`<span class="sudh">${h}</span><span class="sudc">:</span><span class="sudm">${m}</span>`
}
