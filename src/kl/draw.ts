import { html, type Markup } from "../kit/markup.ts"
import { isRight, type Laid, type Table, wish } from "./rules.ts"
import { EMPTY } from "./stoves.ts"
import { klt, motifName, seatName, signed } from "./texts.ts"
import { CRACK, FIRE, helperBadge, tile } from "./tiles.ts"

/** Layout pixels of a tile in the kiln, on a stove that is played on, and on a small one. */
export interface Sizes {
  kiln: number
  stove: number
  small: number
  /** The stoves stand beside the kiln, not below it. */
  beside: boolean
}

/** Height of a stove beyond its tiles: the name, the points under its columns, the frame. */
const AROUND = 60
const GAP = 10

/** A small stove is at least this wide, for its name. */
const SMALL_WIDTH = 102

/**
 * The biggest tiles that fit. On a phone one stove is played on and the others stand small beside it; on a
 * tablet all stoves are alike, and the kiln stands where it leaves them more room.
 */
export function tileSizes(width: number, height: number, table: Table, tablet: boolean): Sizes {
  const wide = width > height
  if (!tablet || !wide) return arranged(width, height, table, tablet, wide)
  const [above, beside] = [false, true].map(at => arranged(width, height, table, tablet, at))
  return beside.kiln + beside.stove > above.kiln + above.stove ? beside : above
}

function arranged(width: number, height: number, table: Table, tablet: boolean, beside: boolean): Sizes {
  const seats = table.walls.length
  const columns = table.stove.columns.length
  const rows = table.stove.height
  const inRow = tablet ? (width > height ? seats : Math.min(seats, 2)) : 1
  const lines = tablet ? Math.ceil(seats / inRow) : 1
  // names, points and gaps are larger on a tablet
  const around = tablet ? AROUND + 14 : AROUND
  const gap = tablet ? GAP + 6 : GAP
  const smallFor = (stove: number) =>
    smallSize(beside ? height : rows * stove + AROUND, seats - 1, rows, columns)
  const roomy = (kiln: number, stove: number) => {
    const kilnWide = (kiln * table.kiln.length) / table.height + 16
    const kilnHigh = kiln * table.height + 16
    const others = tablet ? 0 : GAP + Math.max(SMALL_WIDTH, columns * smallFor(stove) + 14)
    const stovesWide = inRow * (columns * stove + 18 + gap) + others
    const stovesHigh = lines * (rows * stove + around + gap)
    return beside
      ? kilnWide + GAP + stovesWide <= width && Math.max(kilnHigh, stovesHigh - gap) <= height
      : Math.max(kilnWide, stovesWide) <= width && kilnHigh + stovesHigh <= height
  }
  let stove = tablet ? 84 : 52
  while (stove > 18 && !roomy(Math.min(stove, 66), stove)) stove--
  let kiln = Math.min(stove, 66)
  while (kiln < (tablet ? 84 : 50) && roomy(kiln + 1, stove)) kiln++
  return { kiln, stove, small: tablet ? 0 : smallFor(stove), beside }
}

/** The small stoves stand above each other, each with its name. */
function smallSize(height: number, stoves: number, rows: number, columns: number): number {
  const room = height / stoves - 30
  return Math.max(6, Math.floor(Math.min(room / rows, 96 / columns)))
}

const px = (value: number) => `${value}px`

export interface KilnView {
  look: string
  /** The picked tiles. */
  picked?: readonly number[]
  /** Taps do something. */
  live?: boolean
  /** Tiles that a tip speaks of. */
  ringed?: readonly number[]
}

export function kilnMarkup(table: Table, { look, picked = [], live = false, ringed = [] }: KilnView): Markup {
  const { kiln, height, helpers } = table
  const columns = Array.from({ length: kiln.length / height }, (_, x) => x * height)
  const cell = (at: number) => {
    const motif = kiln[at]
    if (motif === EMPTY) return html`<span class="klcell"></span>`
    const classes = ["klcell", picked.includes(at) && "picked", ringed.includes(at) && "ringed"].filter(
      Boolean,
    )
    const inside = [tile(look, motif), helperBadge(helpers[at])]
    return live
      ? html`<button type="button" class="${classes.join(" ")}" data-cell="${at}" aria-label="${motifName(motif)}"
          aria-pressed="${String(picked.includes(at))}">${inside}</button>`
      : html`<span class="${classes.join(" ")}" data-cell="${at}">${inside}</span>`
  }
  return html`<div class="klkiln" role="group" aria-label="${klt("kiln")}">${columns.map(
    first => html`<div class="klkcol">${Array.from({ length: height }, (_, y) => cell(first + y))}</div>`,
  )}</div>`
}

export interface StoveView {
  look: string
  names: readonly string[]
  active?: boolean
  small?: boolean
  /** What a take would do in each column; null where there is no room. */
  offers?: (Laid | null)[]
  /** Shows the tiles and points of the offers, not only the columns. */
  preview?: boolean
  /** A column that a tip speaks of. */
  ringed?: number
}

export function stoveMarkup(table: Table, seat: number, view: StoveView): Markup {
  const { stove, last } = table
  const wall = table.walls[seat]
  const { look, offers, preview } = view
  const fresh = last?.seat === seat ? last.spaces : []
  const space = (at: number, offer?: Laid | null) => {
    const motif = wall[at]
    if (preview && offer?.spaces.includes(at)) {
      const right = offer.painted === at || wish(stove, wall, at) === offer.motif
      return html`<span class="klspace landing ${right ? "good" : ""}">${tile(look, offer.motif)}</span>`
    }
    if (motif === EMPTY) {
      const wished = stove.twins.length ? wish(stove, wall, at) : stove.picture[at]
      return html`<span class="klspace">${wished === EMPTY ? null : tile(look, wished)}</span>`
    }
    const wrong = !isRight(stove, wall, at) && wish(stove, wall, at) !== EMPTY
    const classes = `klspace laid${fresh.includes(at) ? " fresh" : ""}`
    return html`<span class="${classes}" data-space="${at}">${tile(look, motif)}${wrong ? CRACK : null}</span>`
  }
  const column = (spaces: number[], x: number) => {
    const offer = offers?.[x]
    const raised = stove.places[spaces[0]][1]
    const inside = [
      raised ? html`<span class="kldoor" style="--rows:${raised}">${FIRE}</span>` : null,
      spaces.map(at => space(at, offer)),
      offer && preview
        ? html`<b class="klgain ${offer.points > 0 ? "good" : ""}">${signed(offer.points)}</b>`
        : null,
    ]
    const classes = ["klcol", offer && "open", view.ringed === x && "ringed"].filter(Boolean).join(" ")
    return offers
      ? html`<button type="button" class="${classes}" data-column="${x}" aria-label="${klt("column", { n: x + 1 })}">${inside}</button>`
      : html`<span class="${classes}">${inside}</span>`
  }
  const classes = ["klstove", `seat${seat}`, view.active && "active", view.small && "small"].filter(Boolean)
  return html`<section class="${classes.join(" ")}" data-seat="${seat}">
    <header><b>${seatName(view.names, seat)}</b>${table.lit === seat ? FIRE : null}<span class="klscore">${table.score[seat]}</span></header>
    <div class="klface">${stove.columns.map(column)}</div>
  </section>`
}

export const sizeStyle = ({ kiln, stove, small }: Sizes): Record<string, string> => ({
  "--k": px(kiln),
  "--s": px(stove),
  "--m": px(small),
})

/** The tile on the hub: a corner of a stove. */
export const hubPicture = (look: string): Markup =>
  html`<span class="klhub">${[1, 0, 4, 3, 2, 1].map(motif => tile(look, motif, 38))}</span>`
