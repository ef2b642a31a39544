import { html, type Markup, svg } from "../kit/markup.ts"
import type { HrArrows } from "./ai.ts"
import { HR_COL, hrAnimalSvgInner, hrPawnSvg } from "./art.ts"
import { HR_ANIMALS, HR_FINISH, HR_MAX_TOTAL, HR_PODIUM_POINTS, HR_START, HR_TURBO_BONUS } from "./race.ts"
import type { HrCard, HrGame } from "./rules.ts"
import { hrAn, hrt } from "./texts.ts"

type Spot = [x: number, y: number]

export const HR_CW = 128
export const HR_CH = 104
export const HR_TILE_PATH: Record<number, string> = { 5: "WS", 6: "NS", 7: "NW" }
export const HR_PODIUM_SPOT: Record<number, Spot> = { 1: [63, 121], 2: [25, 143], 3: [101, 157] }

const INK = "#3e2723"
const PALE = "#f6efd9"

export function hrTileCell(idx: number): [column: number, row: number] {
  if (idx <= 5) return [Math.max(0, idx), 0]
  return idx === 6 ? [5, 1] : [HR_FINISH - idx, 2]
}

function corner(tile: number): Spot {
  const [column, row] = hrTileCell(tile)
  return [column * HR_CW, row * HR_CH]
}

function centre(tile: number): Spot {
  const [x, y] = corner(tile)
  return [x + HR_CW / 2, y + HR_CH / 2]
}

const SLOTS_X = [[0], [-18, 18], [-35, 0, 35], [-18, 18, -18, 18], [-35, 0, 35, -18, 18]]

export const hrPawnSlots = (cx: number, cy: number, count: number): Spot[] =>
  SLOTS_X[count - 1].map((dx, i) => [cx + dx, cy + (count < 4 ? 0 : i < count - 2 ? -17 : 19)])

/** Pawns fill the room that their tile has for them, or a phone would show only dots. */
const ZOOM = [1.9, 1.65, 1.2, 1.35, 1.2]
const PAWN = 17

const label = (x: number, y: number, size: number, fill: string, text: unknown, anchor = "middle") =>
  svg`<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" text-anchor="${anchor}">${text}</text>`

const badge = (x: number, y: number, r: number, a: number, text: string) =>
  svg`<circle cx="${x}" cy="${y}" r="${r}" fill="${HR_COL[a]}" stroke="#fff" stroke-width="2"/>${label(x, y + r * 0.42, r * 1.25, "#fff", text)}`

const cardShape = (x: number, y: number, w: number, h: number, fill: string) =>
  svg`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="6" fill="${fill}" stroke="${INK}" stroke-width="2"/>`

export const hrMiniCard = (x: number, y: number, w: number, h: number, [a, howl]: HrCard): Markup =>
  svg`${cardShape(x, y, w, h, HR_COL[a])}${hrAnimalSvgInner(a, x + w / 2, y + h / 2, w * 0.86)}${
    howl > 0 &&
    svg`<circle cx="${x + w - 9}" cy="${y + 9}" r="9" fill="#2b1838" stroke="#fff0c2" stroke-width="1.5"/>${label(x + w - 9, y + 15, 16, "#ffd45e", "!")}`
  }`

export const hrCardBack = (x: number, y: number, w: number, h: number): Markup =>
  svg`${cardShape(x, y, w, h, "#efdfb8")}<rect x="${x + 6}" y="${y + 6}" width="${w - 12}" height="${h - 12}" rx="3" fill="#8a5a2b" opacity=".5"/>`

export const hrChip = (a: number, hidden = false): Markup =>
  hidden
    ? html`<span class="hrchip hid">?</span>`
    : html`<span class="hrchip" style="background:${HR_COL[a]}" role="img" aria-label="${hrAn(a)}"><svg viewBox="0 0 100 100">${hrAnimalSvgInner(a, 50, 52, 86)}</svg></span>`

export const hrCardHtml = ([a, howl]: HrCard, cls = "", idx = 0): Markup =>
  html`<button type="button" class="hrcard ${cls}" data-i="${idx}" style="background:${HR_COL[a]}"><svg viewBox="0 0 100 100"
    aria-hidden="true">${hrAnimalSvgInner(a, 50, 50, 78)}</svg><b>${hrAn(a)}</b>${howl > 0 && html`<i>${hrt("lbl_howl")}</i>`}</button>`

export const pawnHtml = (a: number): Markup =>
  html`<svg class="hrpawn" viewBox="0 0 80 80" aria-hidden="true">${hrPawnSvg(40, 40, a, 34)}</svg>`

const PATHS: Record<string, string> = {
  WE: "M0 52H128",
  NS: "M64 0V104",
  WS: "M0 52H64V104",
  NW: "M64 0V52H0",
}

const FLAG = Array.from({ length: 12 }, (_, i) => {
  const [row, column] = [i >> 1, i % 2]
  return svg`<rect x="${102 + 12 * column}" y="${12 + 13 * row}" width="12" height="13" fill="${(row + column) % 2 ? "#222" : "#fff"}"/>`
})

type Ground = Pick<HrGame, "stream" | "turbo">

function tileSvg({ stream, turbo }: Ground, tile: number): Markup {
  const way = HR_TILE_PATH[tile] ?? "WE"
  const water = way === "NS" ? "M0 52q32-12 64 0t64 0" : "M64 0q-12 26 0 52t0 52"
  const name = tile === HR_START ? "lbl_start" : tile === HR_FINISH ? "lbl_finish" : ""
  const [x, y] = corner(tile)
  return svg`<svg x="${x}" y="${y}" width="${HR_CW}" height="${HR_CH}"><rect width="${HR_CW}" height="${HR_CH}" fill="#9bd178"/>
    <path d="${PATHS[way]}" fill="none" stroke="#f0d9a0" stroke-width="54" stroke-linejoin="round"/>${
      stream[tile] &&
      svg`<g fill="none" stroke-linecap="square"><path d="${water}" stroke="#2d7cb5" stroke-width="38"/><path d="${water}" stroke="#7cc8f5" stroke-width="32"/></g>`
    }<rect width="${HR_CW}" height="${HR_CH}" fill="none" stroke="#4d7d38" stroke-width="2"/>${
      tile === HR_START && svg`<rect x="116" y="25" width="8" height="54" fill="#fff"/>`
    }${tile === HR_FINISH && FLAG}${name ? label(54, 20, 22, "#23431a", hrt(name)) : label(6, 23, 26, "#23431a", tile, "start")}${
      turbo[tile] !== undefined && badge(108, 86, 16, turbo[tile], `+${HR_TURBO_BONUS}`)
    }</svg>`
}

const STEP_HEIGHTS = [68, 46, 32]

const podiumSvg = (podium: readonly number[]): Markup =>
  svg`${STEP_HEIGHTS.map((height, i) => {
    const [x, y] = HR_PODIUM_SPOT[i + 1]
    return svg`<rect x="${x - 19}" y="${203 - height}" width="38" height="${height}" rx="3" fill="#75604a" stroke="#2a3d25" stroke-width="2"/>${label(x, y + 32, 20, "#ffd45e", HR_PODIUM_POINTS[i])}${label(x, 201, 12, PALE, `${i + 1}.`)}${
      podium[i] !== undefined && hrPawnSvg(x, y - 3, podium[i], 18)
    }`
  })}`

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

function cardsSvg({ play = [], playN = 0, deckN = 0, discardN = 0, discardTop }: HrTable): Markup {
  const outline = (x: number, y: number, w: number, h: number) =>
    svg`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="8" fill="none" stroke="#8fae7c" stroke-width="2" stroke-dasharray="7 5"/>`
  const pile = (x: number, key: string, count: number) => {
    const text = `${hrt(key)} ${count}`
    // the two piles lie close, so a long name is narrowed
    return svg`<text x="${x}" y="200" font-size="15" fill="${PALE}" text-anchor="middle" textLength="${Math.min(64, 8 * text.length)}" lengthAdjust="spacingAndGlyphs">${text}</text>`
  }
  return svg`${outline(134, 110, 366, 94)}${label(143, 132, 22, PALE, `${hrt("lbl_play_area")}\u00a0 ${playN}/${HR_MAX_TOTAL}`, "start")}${play.map(([, card], i) => hrMiniCard(142 + 44 * i, 139, 42, 60, card))}${[0, 2, 4].map(shift => hrCardBack(511 + shift, 112 + shift, 50, 66))}${pile(536, "lbl_deck", deckN)}${outline(580, 114, 50, 66)}${
    discardTop && hrMiniCard(580, 114, 50, 66, discardTop)
  }${pile(605, "lbl_discard", discardN)}`
}

function arrow(a: number, [start, end, place]: HrArrows[number], from = centre(start)) {
  const shift = (a - 2) * 5
  const [left, top] = corner(end)
  const goal = HR_PODIUM_SPOT[place] ?? [left + 16 + a * 24, top + HR_CH - 16]
  const between = Array.from({ length: end - start - 1 }, (_, i) =>
    centre(start + 1 + i).map(value => value + shift),
  )
  const points = [from, ...between, goal].map(spot => spot.map(Math.round).join()).join(" ")
  return {
    line: svg`<g class="hrarrow" fill="none" stroke-linecap="round" stroke-linejoin="round"><polyline points="${points}" stroke="#fff"
      stroke-width="7" opacity=".9"/><polyline points="${points}" stroke="${HR_COL[a]}" stroke-width="4"/></g>`,
    head: badge(goal[0], goal[1], 15, a, place ? `${place}.` : `+${end - start}`),
  }
}

export function hrTrackSvg(
  g: Ground,
  pos: readonly number[],
  podium: readonly number[],
  o: HrTable = {},
): Markup {
  const tiles = Array.from({ length: HR_FINISH + 1 }, (_, tile) => tile)
  const spots: Record<number, Spot> = {}
  const pawns = tiles.flatMap(tile => {
    const here = HR_ANIMALS.filter(a => pos[a] === tile)
    const [cx, cy] = centre(tile)
    const zoom = ZOOM[here.length - 1]
    return here.map((a, i) => {
      const [dx, dy] = hrPawnSlots(0, 0, here.length)[i]
      spots[a] = [Math.round(cx + dx * zoom), Math.round(cy + 4 + dy * zoom)]
      return hrPawnSvg(...spots[a], a, Math.round(PAWN * zoom))
    })
  })
  const arrows = HR_ANIMALS.filter(a => o.arrows?.[a]).map(a => arrow(a, o.arrows![a], spots[a]))
  // the lines run below the pawns, which they would hide
  return svg`<svg class="hrtrack" viewBox="0 0 ${6 * HR_CW} ${3 * HR_CH}" aria-hidden="true"><rect y="${HR_CH}" width="${5 * HR_CW}" height="${HR_CH}" fill="#2a3d25"/><g>${tiles.map(tile => tileSvg(g, tile))}</g><g>${podiumSvg(podium)}</g><g>${cardsSvg(o)}</g><g>${arrows.map(({ line }) => line)}</g><g>${pawns}</g><g>${arrows.map(({ head }) => head)}</g></svg>`
}
