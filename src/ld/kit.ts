/** What fixed lessons are written with. Pictures are 360 by 200, light on dark, and their markup is ours. */
import type { LessonScene, LessonStep, Scene, SceneTile, SoundKind, TileState, TriLangText } from "./model.ts"
import { ldT } from "./words.ts"

export { ldAdv, ldSub } from "./enter.ts"
export { ldT }

export const ldStp = (say: TriLangText, scene: LessonScene, eq: TriLangText = ""): LessonStep => ({
  say,
  scene,
  eq,
})

export const ldTile = (e: string, sv: string, en: string, ru: string, c: TileState = ""): SceneTile => ({
  e,
  t: ldT(sv, en, ru),
  c,
})

export const ldSnd = (snd: SoundKind, e: string, sv: string, en: string, ru: string): SceneTile => ({
  ...ldTile(e, sv, en, ru),
  snd,
})

/** The same tiles with one of them shining and the others faded. */
export const ldFocus = (tiles: SceneTile[], shining: number): SceneTile[] =>
  tiles.map((tile, i) => ({ ...tile, c: i === shining ? "hl" : "dim" }))

export const ldTilesSc = (cols: number, items: SceneTile[]): Scene<"tiles"> => ({ k: "tiles", cols, items })

export const ldSvgSc = (svg: string, w = 360, h = 200): Scene<"svg"> => ({ k: "svg", svg, w, h })

export const ldSvgText = (
  x: number,
  y: number,
  text: string | number,
  size = 14,
  fill = "#e6ebff",
  anchor = "middle",
): string =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="700" fill="${fill}" text-anchor="${anchor}">${text}</text>`

/** Opens a group whose letters have a rim in the stage's colour, to be read on lines and stars. */
export const ON_STAGE = '<g stroke="#232d57" stroke-width="6" stroke-linejoin="round" paint-order="stroke">'

/** One emoji, centred at x with its base line at y. The stage puts its drawing there. */
export const ldEmoji = (x: number, y: number, emoji: string, size: number, motion = ""): string =>
  `<text x="${x}" y="${y}" font-size="${size}" text-anchor="middle"${motion && ` class="${motion}"`}>${emoji}</text>`

export const LD_HEART_PATH = "M180 172C70 100 90 28 180 74C270 28 290 100 180 172Z"

/** The point at a distance and an angle from another, with one decimal. */
const away = (x: number, y: number, distance: number, angle: number) =>
  [x + distance * Math.cos(angle), y + distance * Math.sin(angle)].map(n => n.toFixed(1))

export const disc = (x: number, y: number, r: number, fill: string): string =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`

export const strokes = (d: string, colour: string, width: number): string =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

export function ldArrow(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  colour: string,
  width = 4,
  head = 11,
): string {
  const angle = Math.atan2(y2 - y1, x2 - x1)
  const [x, y] = away(x2, y2, -6, angle)
  const corners = [0.45, -0.45].map(side => away(x2, y2, -head, angle + side)).join(" ")
  return (
    `<line x1="${x1}" y1="${y1}" x2="${x}" y2="${y}" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>` +
    `<polygon points="${x2},${y2} ${corners}" fill="${colour}"/>`
  )
}

/** Turns markup about a point of the picture, clockwise unless reversed. */
export const ldSpinAt = (cx: number, cy: number, seconds: number, inner: string, reverse = false): string =>
  `<g class="spin" style="${reverse ? "animation-direction:reverse;" : ""}transform-box:view-box;transform-origin:${cx}px ${cy}px;animation-duration:${seconds}s">${inner}</g>`

export function LD_EARTH(cx: number, cy: number, r: number): string {
  const of = (...parts: number[]) => parts.map(part => (part * r).toFixed(1)).join(" ")
  return (
    `<circle cx="${cx}" cy="${cy}" r="${r}" fill="#3b82f6"/>` +
    `<path d="M${cx} ${cy}m${of(-0.5, -0.6)}q${of(0.5, -0.2, 0.7, 0.1)}q${of(-0.1, 0.5, -0.5, 0.6)}z" fill="#58b368"/>` +
    `<circle cx="${cx + 0.35 * r}" cy="${cy + 0.45 * r}" r="${of(0.22)}" fill="#58b368"/>`
  )
}

/** The rays alone, without the Sun's disc. */
export const LD_SUN_RAYS = (cx: number, cy: number, r: number): string =>
  Array.from({ length: 12 }, (_, i) => {
    const [[x1, y1], [x2, y2]] = [8, 24].map(out => away(cx, cy, r + out, (i * Math.PI) / 6))
    return `<line x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}" stroke="#ffd45e" stroke-width="5" stroke-linecap="round"/>`
  }).join("")

export const LD_PL: [sv: string, en: string, ru: string, radius: number, colour: string][] = [
  ["Merkurius", "Mercury", "Меркурий", 5, "#b0a99f"],
  ["Venus", "Venus", "Венера", 9, "#e8c27a"],
  ["Jorden", "Earth", "Земля", 9.5, "#3b82f6"],
  ["Mars", "Mars", "Марс", 6.5, "#d9534f"],
  ["Jupiter", "Jupiter", "Юпитер", 22, "#d8a46a"],
  ["Saturnus", "Saturn", "Сатурн", 16, "#e6d08a"],
  ["Uranus", "Uranus", "Уран", 12, "#8fe3e3"],
  ["Neptunus", "Neptune", "Нептун", 12, "#4a6cf0"],
]

export const LD_PLX = [46, 77, 108, 138, 186, 242, 288, 328]

/** Our drawing of a planet, whose disc fills 94 % of its field. */
const drawnPlanet = (name: string) => (x: number, y: number, r: number) =>
  ldEmoji(x, y + 0.62 * r, `:${name}:`, 1.773 * r)

/** The planets that are known by more than their colour. */
const LD_FACES: Record<number, (x: number, y: number, r: number) => string> = {
  2: LD_EARTH,
  3: drawnPlanet("mars"),
  4: drawnPlanet("jupiter"),
}

/** The Sun and its planets, with one of them (0 to 7) picked out, or none (-1). */
export function ldPlanetsSvg(shown: number): Scene<"svg"> {
  // in turns above and below the middle, they have room to be large
  const heightOf = (i: number) => (i % 2 ? 156 : 74)
  const orbits = LD_PLX.map((x, i) => {
    const r = Math.hypot(x + 90, heightOf(i) - 115).toFixed(1)
    return `<circle cx="-90" cy="115" r="${r}" fill="none" stroke="#3a4780" stroke-width="2"/>`
  })
  const planets = LD_PL.map(([sv, en, ru, radius, colour], i) => {
    const [x, y, picked] = [LD_PLX[i], heightOf(i), i === shown]
    const r = radius * (picked ? 2 : 1.6)
    const ring = `<ellipse cx="${x}" cy="${y}" rx="${1.8 * r}" ry="${0.45 * r}" fill="none" stroke="#c8b070" stroke-width="4"/>`
    const disc = `<circle cx="${x}" cy="${y}" r="${r}" fill="${colour}"${picked ? ' stroke="#fff" stroke-width="3"' : ""}/>`
    const planet = disc + (LD_FACES[i]?.(x, y, r) ?? "")
    const name = picked ? ldSvgText(180, 258, ldT(sv, en, ru), 30, "#ffd45e") : ""
    const number = ldSvgText(x, y + r + 23, i + 1, 20)
    return `<g opacity="${picked || shown < 0 ? 1 : 0.3}">${i === 5 ? ring : ""}${planet}${ON_STAGE}${number}</g></g>${ON_STAGE}${name}</g>`
  })
  const sun = `<circle cx="-90" cy="115" r="110" fill="#ffd45e"/>`
  return { ...ldSvgSc([sun, ...orbits, ...planets].join(""), 360, 270), cls: "edge" }
}

/** A valve in its hole in the cylinder's top. An open one stands lower, and the gas flows past it. */
const valve = (x: number, colour: string, open: boolean) =>
  `<path d="M${x} ${open ? 11 : 0}m-3 0v12l-7 6v7h20v-7l-7 -6v-12z" fill="${colour}"/>`

/** An engine's cylinder with the piston's top at py, from 40 (up) to 120 (down), and the valve that is open. */
export const ldCyl = (
  py: number,
  gas: string,
  spark = false,
  label = "",
  open?: "inlet" | "exhaust",
): string => `
  <rect x="132" y="20" width="96" height="${py - 20}" fill="${gas}" opacity="0.75"/>
  <path d="M142 20H130V170H230V20H218M162 20H198" fill="none" stroke="#cfd8ff" stroke-width="4"/>
  <rect x="132" y="${py}" width="96" height="18" fill="#9aa4c8"/>
  <path d="M132 ${py + 1}H228M132 ${py + 7}H228" stroke="#232d57" stroke-width="2"/>
  <line x1="180" y1="${py + 18}" x2="180" y2="186" stroke="#9aa4c8" stroke-width="6"/>
  ${valve(152, "#58b368", open === "inlet")}${valve(208, "#e5484d", open === "exhaust")}
  <rect x="177" y="8" width="6" height="14" fill="#ffd45e"/>
  ${spark ? ldEmoji(180, py - 8, "💥", 30) : ""}${label && ldSvgText(298, 100, label, 12)}`
