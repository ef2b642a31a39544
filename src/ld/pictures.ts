/** The vector pictures of the maths lessons, as markup. */
import { ldEmoji } from "./kit.ts"
import type { Scenes } from "./model.ts"
import { ldt } from "./texts.ts"
import { ldT, russianForm } from "./words.ts"

const YELLOW = "#ffd45e"
const DARK = "#20263a"

const label = (x: number, y: number, text: string | number, size: number, fill: string, more = "") =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="800" fill="${fill}" text-anchor="middle" ${more}>${text}</text>`

const times = (n: number, each: (i: number) => string) =>
  Array.from({ length: n }, (_, i) => each(i)).join("")

/** The left hand from pinky to thumb: left edge, width, how far it rises, and from where. */
export const LD_FINGER = [
  { x: 20, w: 26, up: 72, base: 104 },
  { x: 50, w: 26, up: 86, base: 100 },
  { x: 80, w: 26, up: 94, base: 98 },
  { x: 110, w: 26, up: 86, base: 100 },
  { x: 140, w: 28, up: 64, base: 132 },
]

export function handsPicture({ up: raised, nums = [], hl = [] }: Scenes["hands"]): string {
  const skin = (x: number, y: number, w: number, h: number, r: number, lit = false) =>
    `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${lit ? YELLOW : "#f6c9a0"}" stroke="#b9825a" stroke-width="3"/>`
  const fingers = times(10, i => {
    const { x: left, w, up, base } = LD_FINGER[Math.min(i, 9 - i)]
    const x = i < 5 ? left : 360 - left - w
    if (!raised[i])
      return (
        skin(x, base - 14, w, 30, 13, hl.includes(i)) +
        (nums[i] ? label(x + w / 2, base + 7, nums[i], 16, DARK) : "")
      )
    const outlined = `stroke="${DARK}" stroke-width="3" paint-order="stroke"`
    return (
      skin(x, base - up, w, up + 14, w / 2, hl.includes(i)) +
      (nums[i] ? label(x + w / 2, base - up - 7, nums[i], 22, YELLOW, outlined) : "")
    )
  })
  return `<g transform="translate(0 26)">${skin(14, 104, 154, 84, 26)}${skin(192, 104, 154, 84, 26)}${fingers}</g>`
}

/** The ends of what is drawn of a number line: eleven numbers about its points, as more would be too small to read. */
function endsOf({ min, max, lab, pts = [] }: Scenes["line"]): [number, number] {
  if (lab || !pts.length || max - min <= 10 || max - min > 20) return [min, max]
  const middle = Math.round((Math.min(...pts) + Math.max(...pts)) / 2)
  const from = Math.max(min, Math.min(middle - 5, max - 10))
  return [from, from + 10]
}

export function linePicture(line: Scenes["line"]): string {
  const { lab, hops = [], pts = [], tok } = line
  const [min, max] = endsOf(line)
  const at = (n: number) => 14 + ((n - min) / (max - min)) * 332
  const step = lab ?? (max - min <= 20 ? 1 : 10)
  const size = Math.min(18, (0.56 * (332 * step)) / (max - min))
  const ticks = times(max - min + 1, i => {
    const n = min + i
    const named = n % step === 0
    const tick = `<path d="M${at(n)} 84v${named ? 11 : 6}" stroke="#a8b4d8" stroke-width="2"/>`
    return named && !pts.includes(n) ? tick + label(at(n), 116, n, size, "#e6ebff") : tick
  })
  const arcs = hops.map(([from, to, text = ""]) => {
    const [a, b] = [at(from), at(to)]
    const [m, hh] = [(a + b) / 2, Math.min(36, Math.max(14, 0.7 * (b - a)))]
    const arc = `<path d="M${a} 84Q${m} ${84 - 1.8 * hh} ${b} 84" fill="none" stroke="#3faa78" stroke-width="3"/>`
    return hops.length <= 10 ? arc + label(m, 84 - 0.9 * hh - 6, text, 16, "#7ee0a8") : arc
  })
  const points = pts.map(
    n =>
      `<circle cx="${at(n)}" cy="84" r="8" fill="${YELLOW}" stroke="${DARK}" stroke-width="2"/>${label(at(n), 120, n, 26, YELLOW)}`,
  )
  const axis = `<path d="M${min > line.min ? 0 : 14} 84H${max < line.max ? 360 : 346}" stroke="#a8b4d8" stroke-width="3" stroke-linecap="round"/>`
  // the emoji's kangaroo looks left, but here it hops to the right
  const token = tok
    ? `<g transform="translate(${at(tok.n)}) scale(-1 1)">${ldEmoji(0, 34, tok.e, 36)}</g>`
    : ""
  return [axis, ticks, ...arcs, ...points, token].join("")
}

/** A number of tens or of ones, with the word in the form that the number asks for. */
const counted = (n: number, key: string, one: string, russian: string) =>
  `${n} ${ldT(ldt(key), n === 1 ? one : ldt(key), russian.split(" ")[russianForm(n)])}`

export function blocksPicture({ t = 0, o = 0, hl }: Scenes["blocks"]): string {
  const cube = (x: number, y: number) => `<rect x="${x}" y="${y}" width="16" height="16" rx="2"/>`
  // rods alone and cubes alone stand in the middle
  const [middle, across] = [140, Math.min(o, 3)]
  const [left, right] = [o ? 14 : middle - 10.5 * t + 2.5, t ? 210 : middle - 10.5 * across + 2.5]
  const rods = times(t, i => times(10, j => cube(left + 21 * i, 8 + 17 * j)))
  const ones = times(o, i => cube(right + 21 * (i % 3), 78 + 21 * Math.floor(i / 3)))
  const tens = counted(t, "ld_tens", "ten", "десяток десятка десятков")
  const units = counted(o, "ld_ones", "one", "единица единицы единиц")
  return (
    `<g fill="${hl === "t" ? "#7fc4ff" : "#4aa3e8"}" stroke="#1d5f9b">${rods}</g>` +
    `<g fill="${hl === "o" ? "#fff2a8" : YELLOW}" stroke="#a37c00">${ones}</g>` +
    // under a single rod at the side a centred word would leave the picture
    (t ? label(o ? Math.max(48, 14 + 10.5 * t) : middle, 208, tens, 17, "#7fc4ff") : "") +
    (o ? label(t ? 231 : middle, 208, units, 17, YELLOW) : "")
  )
}
