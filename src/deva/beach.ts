import { type Markup, svg } from "../kit/markup.ts"
import { box, edge, mPattern, mTile } from "./art.ts"
import {
  CRAB,
  disc,
  FITS,
  HIGHLIGHT,
  INK,
  LIGHT,
  MCH,
  MCW,
  MW,
  mBadge,
  mCoin,
  mDot,
  panel,
  pearl,
  RED,
  type Section,
  spaceSvg,
  TYPE,
  words,
} from "./pieces.ts"
import type { MPlayer, MTile } from "./player.ts"
import type { DevaGame } from "./rules.ts"
import { M_COLS, M_ROW_VALUE, M_ROWS, type Tile } from "./tables.ts"

const SAND = ["#f7e8c8", "#eed49f", "#e2bb7a"]
const LEFT = 12
const WIDTH = (M_COLS + 1) * MCW
const HEAD = 34
const STRIP = 10

/** The picked tile as it would lie, the points of each top where it may, and the chosen one. */
interface PickMarks {
  cells: Tile
  spots: ReadonlyMap<number, number>
  top: number | null
}

const xOf = (col: number) => LEFT + col * MCW

function header(player: MPlayer, type: number): Markup {
  const y = 19
  let right = MW - 12
  /** The middle of the next free place from the right. */
  const next = (width: number) => (right -= width) + width / 2
  const coin = type / 1.3
  const pearls = (count: number, golden: boolean) =>
    Array.from({ length: count }, () => pearl(next(10), y, golden))
  return svg`${mDot(22, y, 8, player)}<text x="36" y="${y + 5.5}" font-size="${type}" fill="${LIGHT}">${player.name}<tspan
    dx="9" font-size="${Math.max(18, type)}" fill="${HIGHLIGHT}">${player.score}</tspan></text>
    ${player.towelTokens.map(token => mPattern(next(15) - 6, y - 6, 12, 12, token))}
    ${pearls(player.pearls.g, true)}${pearls(player.pearls.p, false)}${mCoin(next(Math.max(32, 2 * coin + 5)), y, coin, player.dollars)}
    ${player.penalties > 0 && mBadge(next(25), y, -player.penalties, RED, type)}
    ${player.crabPoints < 0 && mBadge(next(25), y, player.crabPoints, CRAB, type)}`
}

function ground(maxOut: number, yOf: (row: number) => number, type: number): Markup {
  const [top, bottom] = [yOf(-maxOut), yOf(M_ROWS + maxOut)]
  const columns = Array.from({ length: M_COLS }, (_, i) => `M${xOf(i + 1)} ${top}V${bottom}`)
  const scallops = `q${MCW / 4} 6 ${MCW / 2} 0`.repeat(2 * M_COLS + 2)
  return svg`${box(LEFT, top, WIDTH, maxOut * MCH, 0, "#9fd3e0")}${box(LEFT, yOf(M_ROWS), WIDTH, maxOut * MCH, 0, "#5f9a4e")}
    <path d="M${LEFT} ${top}${scallops}v${-STRIP}H${LEFT}z" fill="#2f9cc4"/>
    <path d="M${LEFT} ${bottom}${`q${MCW / 2} -14 ${MCW} 0`.repeat(M_COLS + 1)}v${STRIP}H${LEFT}z" fill="#2f6b33"/>
    ${M_ROW_VALUE.map((value, row) => [
      box(LEFT, yOf(row), WIDTH, MCH, 0, SAND[value - 1]),
      words(LEFT + WIDTH + 10, yOf(row + 0.5), value, type),
    ])}${box(LEFT, top - STRIP, MCW, yOf(M_ROWS) - top + STRIP, 0, "#7b5a3d")}
    <path d="${columns}${[3, 4].map(row => `M${xOf(1)} ${yOf(row)}H${LEFT + WIDTH}`)}" ${edge("#7b5a3d40")}/>
    <path d="M${LEFT} ${yOf(0)}h${WIDTH}M${LEFT} ${yOf(M_ROWS)}h${WIDTH}" ${edge(RED, 2, true)}/>`
}

function towelSvg(towel: MTile, y: number, type: number): Markup {
  const x = xOf(towel.col)
  const marks = towel.token.map((token, i) => [
    token && box(x + 4, y + i * MCH + 4, MCW - 8, MCH - 8, 2, "none", edge("#fff", 2)),
    towel.penalty[i] && mBadge(x + MCW / 2, y + (i + 0.5) * MCH, -1, RED, type),
    towel.crab[i] !== null && mBadge(x + MCW / 2, y + (i + 0.5) * MCH, towel.crab[i], CRAB, type),
  ])
  const spare = towel.spare && [
    disc(x + MCW - 9, y + 9, 0.55 * type, "#fff"),
    words(x + MCW - 9, y + 9, "S", type, INK),
  ]
  return svg`<g>${mTile(x, y, MCW, MCH, towel.cells)}${marks}${spare}</g>`
}

/** A spot can be tapped well beside its circle, since the rows are lower than a finger. */
function pickSvg(
  { cells, spots, top }: PickMarks,
  maxOut: number,
  x: number,
  yOf: (row: number) => number,
  type: number,
): Markup {
  const best = Math.max(...spots.values())
  // its place stays, and with it the spot that has the focus
  const preview = svg`<g opacity=".85">${
    top !== null &&
    svg`${mTile(x, yOf(top), MCW, MCH, cells)}${box(x, yOf(top), MCW, 3 * MCH, 3, "none", edge("#fff", 2, true))}`
  }</g>`
  const column = box(x, yOf(-maxOut), MCW, (M_ROWS + 2 * maxOut) * MCH, 0, "transparent")
  return svg`<g id="mReach" pointer-events="none">${column}</g>${preview}${[...spots].map(([at, points]) => {
    const y = yOf(at + 1.5)
    return svg`<g data-act="spot" role="button" tabindex="0" data-at="${at}"${at === top && svg` data-taps="once"`}>${box(x - MCW, y - MCH / 2, 3 * MCW, MCH, 0, "transparent")}
      ${disc(x + MCW / 2, y, 11.5, points === best ? FITS : "#2f8a55", at === top ? edge(HIGHLIGHT, 3.5) : edge("#fff", 1.2))}
      ${words(x + MCW / 2, y, points, type, points === best ? "#0c2f19" : "#fff")}</g>`
  })}`
}

export const beachHeight = ({ maxOut }: DevaGame): number =>
  HEAD + 2 * STRIP + (M_ROWS + 2 * maxOut) * MCH + 12

export function mBeachSvg(game: DevaGame, player: MPlayer, pick?: PickMarks | null, type = TYPE): Section {
  const { maxOut, last } = game
  const yOf = (row: number) => HEAD + STRIP + (row + maxOut) * MCH
  const height = beachHeight(game)
  const spaces = [...player.spaces].map(([key, space]) => {
    const [col, row] = key.split(",").map(Number)
    return spaceSvg(xOf(col + 0.5), yOf(row + 0.5), space)
  })
  const newest =
    last?.kind !== "dollars" &&
    last?.player === player.seat &&
    player.tiles.find(towel => towel.col === last.col)
  const markup = svg`${panel(MW, height, !game.over && game.turn === player.seat && edge(HIGHLIGHT, 3))}
    <g>${header(player, type)}</g><g>${ground(maxOut, yOf, type)}</g><g>${spaces}</g>
    <g>${player.tiles.map(towel => towelSvg(towel, yOf(towel.top), type))}</g>
    <g>${newest && box(xOf(newest.col), yOf(newest.top), MCW, 3 * MCH, 3, "none", edge("#fff", 2.5))}</g>
    <g>${pick && pickSvg(pick, maxOut, xOf(player.placed + 1), yOf, type)}</g>`
  return { height, markup }
}
