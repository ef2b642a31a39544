import { html, type Markup, svg } from "../kit/markup.ts"
import { tenth } from "../kit/numbers.ts"
import type { HrArrows } from "./ai.ts"
import { HR_COL, hrAnimalSvgInner, hrPawnSvg } from "./art.ts"
import { HR_ANIMALS, HR_FINISH, HR_MAX_TOTAL, HR_PODIUM_POINTS, HR_START, HR_TURBO_BONUS } from "./race.ts"
import type { HrCard, HrGame } from "./rules.ts"
import { hrAn, hrCardName, hrt } from "./texts.ts"

type Spot = [x: number, y: number]

export const HR_CW = 128
export const HR_CH = 104
export const HR_TILE_PATH: Record<number, string> = { 5: "WS", 6: "NS", 7: "NW" }

const TILES = Array.from({ length: HR_FINISH + 1 }, (_, tile) => tile)
const WIDTH = 6 * HR_CW
const INK = "#3e2723"
const LEAF = "#23501a"

/** The picture grows in height with its box: a row of tiles, the meadow between the rows, and the lettering. */
interface Shape {
  row: number
  meadow: number
  type: number
}

/** The room for the track, in pixels. */
export type HrBox = Record<"width" | "height", number>

function shapeFor(box: HrBox): Shape {
  const scale = Math.min(box.width / WIDTH, box.height / (3 * HR_CH)) || 1
  const height = Math.min(680, Math.max(3 * HR_CH, box.height / scale))
  const type = Math.max(19, Math.ceil(14 / scale))
  const meadow = Math.round(Math.max(0.33 * height, Math.min(0.42 * height, 4.8 * type)))
  return { row: Math.floor((height - meadow) / 2), meadow, type }
}

export function hrTileCell(idx: number): [column: number, row: number] {
  if (idx <= 5) return [Math.max(0, idx), 0]
  return idx === 6 ? [5, 1] : [HR_FINISH - idx, 2]
}

function cellOf({ row, meadow }: Shape, tile: number): [x: number, y: number, height: number] {
  const [column, line] = hrTileCell(tile)
  return [column * HR_CW, [0, row, row + meadow][line], line === 1 ? meadow : row]
}

/** The road runs a little low, below the tile's number. */
function centre(shape: Shape, tile: number): Spot {
  const [x, y, height] = cellOf(shape, tile)
  return [x + HR_CW / 2, Math.round(y + height / 2 + 0.35 * shape.type)]
}

const SLOTS_X = [[0], [-18, 18], [-35, 0, 35], [-18, 18, -18, 18], [-35, 0, 35, -18, 18]]

export const hrPawnSlots = (cx: number, cy: number, count: number): Spot[] =>
  SLOTS_X[count - 1].map((dx, i) => [cx + dx, cy + (count < 4 ? 0 : i < count - 2 ? -17 : 19)])

/** Pawns fill the room that their tile has for them, or a phone would show only dots. */
const ZOOM = [1.9, 1.65, 1.2, 1.35, 1.2]
const PAWN = 17

/** On a high tile the pawns stand staggered, and so larger: their radius, then x and y of each. */
const STAGGERED = [
  [48, 0, 0],
  [36, -26, 24, 26, -24],
  [31, -32, 27, 0, -27, 32, 27],
  [30, -31, -30, 31, -30, -31, 30, 31, 30],
  [26, -36, -36, 36, -36, 0, 0, -36, 36, 36, 36],
]

function pawnPlace({ row, type }: Shape, count: number, i: number): [dx: number, dy: number, r: number] {
  const fit = Math.min(1, (row - 0.8 * type) / 124)
  if (fit > 0.8) {
    const [r, ...spots] = STAGGERED[count - 1]
    return [spots[2 * i], spots[2 * i + 1] * fit, (r * (1 + fit)) / 2]
  }
  const zoom = ZOOM[count - 1] * (count < 4 ? 1 : Math.min(1, (row - 0.7 * type) / 96))
  const [dx, dy] = hrPawnSlots(0, 0, count)[i]
  return [dx * zoom, dy * zoom, PAWN * zoom]
}

/** `y` is the middle of the line. */
const label = (x: number, y: number, size: number, fill: string, text: unknown, anchor = "middle") =>
  svg`<text x="${tenth(x)}" y="${tenth(y + 0.36 * size)}" font-size="${size}" fill="${fill}" text-anchor="${anchor}">${text}</text>`

const badge = (x: number, y: number, type: number, a: number, text: string) =>
  svg`<circle cx="${tenth(x)}" cy="${tenth(y)}" r="${tenth(0.72 * type)}" fill="${HR_COL[a]}" stroke="#fff" stroke-width="2"/>${label(x, y, type, "#fff", text)}`

const cardShape = (x: number, y: number, w: number, h: number, fill: string) =>
  svg`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="9" fill="${fill}" stroke="${INK}" stroke-width="2"/>`

export const hrMiniCard = (x: number, y: number, w: number, h: number, [a, howl]: HrCard): Markup =>
  svg`${cardShape(x, y, w, h, HR_COL[a])}${hrAnimalSvgInner(a, x + w / 2, y + h / 2, w * 0.86)}${
    howl > 0 &&
    svg`<circle cx="${x + w - 12}" cy="${y + 12}" r="15" fill="#2b1838" stroke="#fff0c2" stroke-width="1.5"/>${label(x + w - 12, y + 12, 31, "#ffd45e", "!")}`
  }`

export const hrCardBack = (x: number, y: number, w: number, h: number): Markup =>
  svg`${cardShape(x, y, w, h, "#efdfb8")}<rect x="${x + 6}" y="${y + 6}" width="${w - 12}" height="${h - 12}" rx="5" fill="#8a5a2b" opacity=".5"/>`

export const hrChip = (a: number, hidden = false): Markup =>
  hidden
    ? html`<span class="hrchip hid">?</span>`
    : html`<span class="hrchip" style="background:${HR_COL[a]}" role="img" aria-label="${hrAn(a)}"><svg viewBox="0 0 100 100">${hrAnimalSvgInner(a, 50, 52, 86)}</svg></span>`

export const hrCardHtml = ([a, howl]: HrCard, cls = "", idx = 0): Markup =>
  html`<button type="button" class="hrcard ${cls}" data-i="${idx}" aria-pressed="${String(cls === "on")}"
    style="background:${HR_COL[a]}"><svg viewBox="0 0 100 100" preserveAspectRatio="xMidYMid slice"
    aria-hidden="true">${hrAnimalSvgInner(a, 50, 50, 78)}</svg><b>${hrCardName(a)}</b>${howl > 0 && html`<i>${hrt("lbl_howl")}</i>`}</button>`

export const pawnHtml = (a: number): Markup =>
  html`<svg class="hrpawn" viewBox="0 0 80 80" aria-hidden="true">${hrPawnSvg(40, 40, a, 34)}</svg>`

type Ground = Pick<HrGame, "stream" | "turbo">

const roadWidth = ({ row }: Shape) => Math.round(Math.min(96, 0.56 * row))

/** The grass of the tiles, the meadow and the road. */
function landSvg(shape: Shape): Markup {
  const { row, meadow } = shape
  const [[right, top], [, bottom]] = [centre(shape, 5), centre(shape, 7)]
  const road = `M0 ${top}H${right - 50}q50 0 50 50V${bottom - 50}q0 50-50 50H0`
  const darker = TILES.filter(tile => tile % 2)
    .map(tile => {
      const [x, y, height] = cellOf(shape, tile)
      return `M${x} ${y}h${HR_CW}v${height}h${-HR_CW}z`
    })
    .join("")
  return svg`<rect width="${WIDTH}" height="${2 * row + meadow}" rx="20" fill="#a5db7f"/>
    <path d="M0 ${row}H${5 * HR_CW - 20}q20 0 20 20v${meadow - 40}q0 20-20 20H0z" fill="#e3f4cd"/><path d="${darker}" fill="#93d26f"/>
    <g fill="none"><path d="${road}" stroke="#dcb873" stroke-width="${roadWidth(shape) + 8}"/><path d="${road}" stroke="#fbe9bb"
    stroke-width="${roadWidth(shape)}"/></g><path d="${darker}" fill="#d9a441" opacity=".17"/>`
}

function flagSvg(x: number, middle: number, height: number): Markup {
  const side = tenth(height / 6)
  const top = tenth(middle - 3 * side)
  const black = [0, 1, 2, 3, 4, 5].map(
    i => `M${x + (i % 2 ? 0 : side)} ${tenth(top + i * side)}h${side}v${side}h${-side}z`,
  )
  return svg`<rect x="${x}" y="${top}" width="${2 * side}" height="${tenth(6 * side)}" fill="#fff"/><path d="${black.join("")}" fill="${INK}"/>`
}

function tileSvg({ stream, turbo }: Ground, shape: Shape, tile: number): Markup {
  const { type } = shape
  const [x, y, height] = cellOf(shape, tile)
  const middle = centre(shape, tile)[1] - y
  const road = roadWidth(shape)
  const water =
    HR_TILE_PATH[tile] === "NS"
      ? `M0 ${middle}q32-14 64 0t64 0`
      : `M68 0q-14 ${height / 4} 0 ${height / 2}t0 ${height / 2}`
  const name = tile === HR_START ? hrt("lbl_start") : tile === HR_FINISH ? hrt("lbl_finish") : tile
  return svg`<svg x="${x}" y="${y}" width="${HR_CW}" height="${height}">${
    stream[tile] &&
    svg`<g fill="none" stroke-linecap="square"><path d="${water}" stroke="#4aa3e0" stroke-width="44"/><path d="${water}" stroke="#8fd3fa"
      stroke-width="36"/><path d="${water}" stroke="#fff" stroke-width="3" stroke-dasharray="10 24"/></g>`
  }${tile === HR_START && svg`<rect x="116" y="${middle - road / 2}" width="8" height="${road}" fill="#fff"/>`}${
    tile === HR_FINISH && flagSvg(HR_CW - Math.ceil(road / 3), middle, road)
  }${label(8, 0.6 * type + 2, type, LEAF, name, "start")}${
    turbo[tile] !== undefined &&
    badge(HR_CW - 0.8 * type, height - 0.8 * type, type, turbo[tile], `+${HR_TURBO_BONUS}`)
  }</svg>`
}

/** The middle and the colour of each place's step. */
const STEPS = [
  [66, "#ffd45e"],
  [26, "#d5dde3"],
  [106, "#eab183"],
] as const

function stepTop({ row, meadow, type }: Shape, place: number): number {
  const lowest = Math.max(52, 1.9 * type)
  return Math.round(
    row + meadow - 6 - lowest - (3 - place) * Math.min(22, Math.max(4, (meadow - lowest - 50) / 2)),
  )
}

/** Where the animal of that place stands. */
const podiumSpot = (shape: Shape, place: number): Spot => [STEPS[place - 1][0], stepTop(shape, place) - 19]

function podiumSvg(shape: Shape, podium: readonly number[]): Markup {
  const { row, meadow, type } = shape
  const base = row + meadow - 6
  return svg`${STEPS.map(([x, fill], i) => {
    const top = stepTop(shape, i + 1)
    return svg`<rect x="${x - 20}" y="${top}" width="40" height="${base - top}" rx="6" fill="${fill}" stroke="#8a6d4a" stroke-width="2"/>${label(x, top + 0.52 * type, type, INK, HR_PODIUM_POINTS[i])}${label(x, base - 0.5 * type, type, "#7a5c3e", `${i + 1}.`)}${
      podium[i] !== undefined && hrPawnSvg(...podiumSpot(shape, i + 1), podium[i], 21)
    }`
  })}`
}

interface HrTable {
  play?: HrGame["play"]
  playN?: number
  deckN?: number
  discardN?: number
  discardTop?: HrCard | null
  arrows?: HrArrows | null
}

export const tableOf = ({ play, deck, discard }: HrGame): HrTable => ({
  play: [...play],
  playN: play.length,
  deckN: deck.length,
  discardN: discard.length,
  discardTop: discard.at(-1),
})

function cardsSvg({ row, meadow, type }: Shape, table: HrTable): Markup {
  const { play = [], playN = 0, deckN = 0, discardN = 0, discardTop } = table
  const outline = (x: number, y: number, w: number, h: number) =>
    svg`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="10" fill="#fff" fill-opacity=".5" stroke="#86b566" stroke-width="2" stroke-dasharray="7 5"/>`
  const high = Math.min(104, meadow - type - 28)
  const wide = Math.round(Math.min(72, 0.8 * high))
  const top = Math.round(row + (meadow + type - high) / 2 + 2)
  const heading = top - 0.5 * type - 5
  const pile = Math.max(wide + 14, Math.round(3.7 * type))
  const [left, right] = [HR_CW + 6, 5 * HR_CW - 2 * pile - 2]
  const [deck, discard] = [0.5, 1.5].map(at => Math.round(right + at * pile - wide / 2))
  const step = Math.min(wide + 4, (right - left - 16 - wide) / Math.max(1, play.length - 1))
  // where cards overlap, each shows its right side, with the head and the Howl
  const cards = play
    .map(([, card], i) => hrMiniCard(Math.round(left + 8 + step * i), top, wide, high, card))
    .reverse()
  const count = (x: number, key: string, n: number) =>
    svg`${label(x + wide / 2, heading, type, LEAF, hrt(key))}<rect x="${tenth(x + wide / 2 - 0.75 * type)}" y="${top + high - type + 10}"
      width="${1.5 * type}" height="${type}" rx="${type / 2}" fill="#fff"/>${label(x + wide / 2, top + high - type / 2 + 10, type, INK, n)}`
  return svg`${outline(left, row + 6, right - left, meadow - 12)}${label(left + 9, heading, type, LEAF, `${hrt("lbl_play_area")}\u00a0 ${playN}/${HR_MAX_TOTAL}`, "start")}<g>${cards}</g>${[-2, 0, 2].map(shift => hrCardBack(deck + shift, top + shift, wide, high))}${count(deck, "lbl_deck", deckN)}${outline(discard, top, wide, high)}<g>${
    discardTop && hrMiniCard(discard, top, wide, high, discardTop)
  }</g>${count(discard, "lbl_discard", discardN)}`
}

function arrow(shape: Shape, a: number, arrows: HrArrows, from?: Spot) {
  const [start, end, place] = arrows[a]
  const shift = (a - 2) * 5
  const [left, top, height] = cellOf(shape, end)
  const edge = 0.75 * shape.type
  // arrows that end on one tile lay their discs side by side, three to a line
  const nth = HR_ANIMALS.filter(other => other < a && arrows[other]?.[1] === end).length
  // the podium has no step for a fourth
  const goal = STEPS[place - 1]
    ? podiumSpot(shape, place)
    : [left + HR_CW / 2 + [0, -1, 1][nth % 3] * 1.85 * edge, top + height - edge * (nth < 3 ? 1 : 2.85)]
  const between = Array.from({ length: end - start - 1 }, (_, i) =>
    centre(shape, start + 1 + i).map(value => value + shift),
  )
  const points = [from ?? centre(shape, start), ...between, goal]
    .map(spot => spot.map(Math.round).join())
    .join(" ")
  return {
    line: svg`<g class="hrarrow" fill="none" stroke-linecap="round" stroke-linejoin="round"><polyline points="${points}" stroke="#fff"
      stroke-width="10" opacity=".9"/><polyline points="${points}" stroke="${HR_COL[a]}" stroke-width="6"/></g>`,
    head: badge(goal[0], goal[1], shape.type, a, place ? `${place}.` : `+${end - start}`),
  }
}

export function hrTrackSvg(
  g: Ground,
  pos: readonly number[],
  podium: readonly number[],
  o: HrTable = {},
  box: HrBox = { width: WIDTH, height: 3 * HR_CH },
): Markup {
  const shape = shapeFor(box)
  const spots: Record<number, Spot> = {}
  const pawns = TILES.flatMap(tile => {
    const here = HR_ANIMALS.filter(a => pos[a] === tile)
    const [cx, cy] = centre(shape, tile)
    return here.map((a, i) => {
      const [dx, dy, r] = pawnPlace(shape, here.length, i)
      spots[a] = [Math.round(cx + dx), Math.round(cy + dy)]
      return hrPawnSvg(...spots[a], a, Math.round(r))
    })
  })
  const arrows = HR_ANIMALS.filter(a => o.arrows?.[a]).map(a => arrow(shape, a, o.arrows!, spots[a]))
  // the lines run below the pawns, which they would hide
  return svg`<svg class="hrtrack" viewBox="0 0 ${WIDTH} ${2 * shape.row + shape.meadow}" aria-hidden="true"><g>${landSvg(shape)}</g><g>${TILES.map(tile => tileSvg(g, shape, tile))}</g><g>${podiumSvg(shape, podium)}</g><g>${cardsSvg(shape, o)}</g><g>${arrows.map(({ line }) => line)}</g><g>${pawns}</g><g>${arrows.map(({ head }) => head)}</g></svg>`
}
