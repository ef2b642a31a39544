import { bound } from "../kit/figures.ts"
import { html, type Markup } from "../kit/markup.ts"
import { S } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { azProjectedScore } from "./ai.ts"
import {
  AZ_FLOOR_LINE,
  AZ_FLOOR_SIZE,
  AZ_MARKER,
  type AzGame,
  type AzLogEntry,
  type AzRequest,
  azFixedAt,
  azHasFullRow,
  azSum,
  azWallColour,
} from "./rules.ts"
import { azColourName, azColourWord, azLogText, azSeatName, azt } from "./texts.ts"
import { azTile } from "./tiles.ts"

type Selection = [source: number, colour: number] | null

interface DisplaysView {
  sel?: Selection
  /** A person divides the rest of a display. */
  split?: (AzRequest & { kind: "split" }) | null
  /** Only to be looked at. */
  still?: boolean
}

const NOTHING = html`<span class="aznone">·</span>`

function tilesOf(game: AzGame, source: number, { sel, still }: DisplaysView): Markup[] {
  const counts = source < 0 ? game.center : game.displays[source]
  return counts.flatMap((count, colour) => {
    if (!count) return []
    const on = sel?.[0] === source && sel[1] === colour
    const label = `${count} × ${azColourName(colour)}`
    const tiles = Array.from(
      { length: count },
      () => html`<button type="button" class="azpick${on ? " on" : ""}" data-source="${source}"
        data-colour="${colour}" aria-label="${label}" aria-pressed="${String(on)}"${still && html` disabled`}><i
        class="${azTile(colour)}"></i></button>`,
    )
    if (source >= 0) return tiles
    // where the centre has many tiles, those of a colour lie on each other, and the pile tells its number
    return html`<span class="azpile${count > 1 ? " many" : ""}" style="--n:${count}">${tiles}${
      count > 1 && html`<b aria-hidden="true">${count}</b>`
    }</span>`
  })
}

/**
 * What the centre has to find room for: on a phone its piles with their numbers, on a tablet all tiles side by side
 * in one, two or three rows.
 */
function centreRoom({ center, markerCenter }: AzGame): string {
  const all = Math.max(1, Number(markerCenter) + azSum(center))
  const piles = Math.max(1, Number(markerCenter) + center.filter(Boolean).length)
  const rows = [1, 2, 3].map(count => `--az-in${count}:${Math.ceil(all / count)}`)
  return [`--az-piles:${piles}`, `--az-numbers:${center.filter(count => count > 1).length}`, ...rows].join(
    ";",
  )
}

/** Each factory of the ring, and the centre. */
export function azDisplaysHtml(game: AzGame, view: DisplaysView = {}): Markup[] {
  const display = (i: number) => {
    const side = game.sf[i]
    const choice = view.split?.sides.includes(i)
    const name = azt("az_factory", i + 1)
    const mark = side ? azt(`sf_name${side}`).slice(0, 3) : ""
    const tiles = tilesOf(game, i, view)
    return html`<div class="azdisplay${side ? " gold" : ""}${choice ? " choice" : ""}" data-display="${i}">
      <div class="azdname"><span class="azlong">${name}${mark ? ` · ${mark}` : ""}</span><span class="azshort"
        aria-hidden="true">${i + 1}${mark ? ` ${mark}` : ""}</span></div>
      <div class="aztiles${tiles.length > 9 ? " most" : tiles.length > 4 ? " more" : ""}">${tiles.length ? tiles : NOTHING}</div>
    </div>`
  }
  const centre = tilesOf(game, -1, view)
  return [
    ...game.displays.map((_, i) => display(i)),
    html`<div class="azcentre" style="${centreRoom(game)}"><span class="azdname">${azt("az_centre")}</span><div class="azheap">${
      game.markerCenter ? html`<span class="azpick"><i class="${azTile(AZ_MARKER)}"></i></span>` : null
    }${centre.length || game.markerCenter ? centre : NOTHING}</div></div>`,
  ]
}

interface BoardView {
  sel?: Selection
  active?: boolean
  /** A person chooses a space of this wall. */
  waitingWall?: (AzRequest & { kind: "wall" }) | null
  /** A board at the edge of a phone's screen: just its tiles. */
  small?: boolean
  /** A small board that has a row to itself, and so room for its words. */
  alone?: boolean
}

const signed = (game: AzGame, seat: number) =>
  game.roundGain[seat] ? html`<span>· ${azt("round_gain", game.roundGain[seat])}</span>` : null

/** On a small board it is a figure, and its words are read out. */
function foretold(game: AzGame, seat: number, short: boolean): Markup | null {
  if (game.phase === "over" || !S.az.show_projection) return null
  const score = azProjectedScore(game, seat)
  const words = azt("projection", score)
  return short
    ? html`<span role="img" aria-label="${words}">→${score}</span>`
    : html`<span>${bound(words)}</span>`
}

function lineHtml(game: AzGame, seat: number, row: number, { sel, active }: BoardView): Markup {
  const [colour, count] = game.lines[seat][row]
  const legal = !!(sel && active && S.az.show_legal && game.lineOk(seat, row, sel[1]))
  const free = row + 1 - count
  const landing = legal && S.az.show_preview ? Math.min(free, game.sourceCount(...sel!)) : 0
  // filled from the wall's side, so the last place comes first
  const places = Array.from({ length: row + 1 }, (_, i) => {
    const place = row - i
    const tile = place < count ? azTile(colour) : place < count + landing ? azTile(sel![1], "landing") : ""
    return html`<i class="azplace ${tile}"></i>`
  })
  return html`<button type="button" class="azline${legal ? " legal" : ""}" data-line="${row}"
    aria-label="${azt("t_line", row + 1)}: ${count}/${row + 1}"${active ? null : html` disabled`}>${places}</button>`
}

function wallCell(game: AzGame, seat: number, row: number, column: number, choice: boolean): Markup {
  const placed = game.wall[seat][row * 5 + column]
  const fixed = azFixedAt(game.fixed, row, column)
  const recent = game.lastWall[seat].includes(row * 5 + column)
  if (placed >= 0) return html`<i class="azspace ${azTile(placed)}${recent ? " recent" : ""}"></i>`
  const printed = game.variant ? fixed : azWallColour(row, column)
  const print = printed === undefined ? "" : azTile(printed, "print")
  const kind = `azspace ${print}${game.variant ? " grey" : ""}${fixed === undefined ? "" : " fixed"}`
  return choice
    ? html`<button type="button" class="${kind} choice" data-column="${column}" aria-label="${column + 1}"></button>`
    : html`<i class="${kind}"></i>`
}

function floorHtml(game: AzGame, seat: number, { sel, active }: BoardView): Markup {
  const floor = game.floor[seat]
  const legal = sel && active && S.az.show_legal
  const spaces = Array.from({ length: AZ_FLOOR_SIZE }, (_, i) => {
    const tile = floor[i]
    return html`<span class="azfall"><small>${game.floorPen[i] ? `-${game.floorPen[i]}` : 0}</small><i class="azplace ${tile === undefined ? "" : azTile(tile)}"></i></span>`
  })
  return html`<button type="button" class="azfloor${legal ? " legal" : ""}" data-line="${AZ_FLOOR_LINE}"${
    active ? null : html` disabled`
  }><span class="azfname">${azt("floor_label")}${
    game.shield[seat] ? html`<em>${azt("shield_label")}</em>` : null
  }</span>${spaces}</button>`
}

export function azBoardHtml(game: AzGame, seat: number, view: BoardView = {}): Markup {
  const rows = [0, 1, 2, 3, 4].map(row => {
    const choices = view.waitingWall?.row === row ? view.waitingWall.cols : []
    return html`<div class="azrow">${lineHtml(game, seat, row, view)}<div class="azwall">${[
      0, 1, 2, 3, 4,
    ].map(column => wallCell(game, seat, row, column, choices.includes(column)))}</div></div>`
  })
  const style = `azboard seat${seat}${view.active ? " active" : ""}${view.small ? " small" : ""}${view.alone ? " alone" : ""}`
  const name = azSeatName(game.names, seat)
  const short = !!view.small && !view.alone
  // until the marker is taken, the starter is the seat that began this round
  const last = game.phase === "over" || game.lastRound().length > 0 || game.wall.some(azHasFullRow)
  const starts = !game.markerCenter && !last && game.starter === seat && azt("starts_next")
  const star = withSigns("★")
  const head = short
    ? html`<b>${name}</b><b>${game.score[seat]}</b>`
    : html`<b>${name}</b><span>${azt("score", game.score[seat])}</span>${signed(game, seat)}`
  const next = short
    ? html`<i role="img" aria-label="${starts}">${star}</i>`
    : html`<span class="azstarts"><span>${star}\u00a0</span>${starts}</span>`
  return html`<section class="${style}" data-seat="${seat}">
    <header>${head}</header>
    <div class="azproj">${foretold(game, seat, short)}${starts && next}</div>${rows}${floorHtml(game, seat, view)}
  </section>`
}

/** A line of the log. A colour is shown as its tile, which takes less room than its name. */
export function azLogLine(entry: AzLogEntry, names: readonly string[]): Markup {
  const text = azLogText(entry, names)
  const arg = entry[2].find(arg => typeof arg === "object" && "colour" in arg)
  if (!arg) return html`<div>${text}</div>`
  const name = azColourWord(arg.colour)
  const at = text.lastIndexOf(name)
  return html`<div>${text.slice(0, at)}<i class="${azTile(arg.colour)}">${name}</i>${text.slice(at + name.length)}</div>`
}
