import { type Markup, svg } from "../kit/markup.ts"
import { box, edge, mPattern, mTile } from "./art.ts"
import { mBeachSvg } from "./beach.ts"
import {
  FITS,
  HIGHLIGHT,
  INK,
  LIGHT,
  MW,
  mCoin,
  mDot,
  panel,
  RED,
  type Section,
  TYPE,
  words,
} from "./pieces.ts"
import { withTokens } from "./placement.ts"
import type { DevaGame } from "./rules.ts"
import { mTokenList, type Picking, personToPlay, pickedTile } from "./state.ts"
import {
  M_FRAMES,
  M_MARKET_COST,
  M_PATTERNS,
  M_TRACK,
  M_TRACK_BASE_LEN,
  mKey,
  type Pattern,
  type Tile,
} from "./tables.ts"
import { mt } from "./texts.ts"

const heading = (text: string, y = 19) => words(14, y, text, TYPE, LIGHT, "start")

function offerSvg(game: DevaGame, picking: Picking, row: number, position: number, y: number): Markup {
  const x = 128 + 92 * position
  const tile = game.market[row][position]
  const cost = M_MARKET_COST[position]
  const price = cost
    ? Array.from({ length: cost }, (_, i) => mCoin(x + 18 + 15 * (i - (cost - 1) / 2), y + 84.5, 6.5))
    : words(x + 18, y + 82.5, mt("free"), 14)
  if (!tile) return svg`<g>${box(x, y + 1, 36, 72, 3, "none", edge("#ffffff70", 1, true))}${price}</g>`
  const choosing = personToPlay(game) && !picking.spare
  const fits = picking.fit.has(mKey(row, position))
  const picked = picking.sel?.[0] === row && picking.sel[1] === position
  return svg`<g data-act="mt" data-row="${row}" data-at="${position}" class="${fits && "fits"}">
    ${box(x - 22, y, 80, 92, 8, picked ? "#ffffff28" : "transparent", picked && edge("#fff", 2.5))}${mTile(x, y + 1, 36, 24, tile)}
    ${choosing && cost > game.current.dollars && box(x, y + 1, 36, 72, 3, "#0b253088")}
    ${fits && box(x - 6, y + 73, 48, 4, 2, FITS)}${price}</g>`
}

export function mMarketSvg(game: DevaGame, picking: Picking): Section {
  const facts = [
    game.mode === "both" && mt("half_n", game.half),
    mt("round_n", game.roundNo),
    mt("bag_left", game.bag.length),
    game.endTriggered && !game.over && mt("last_round"),
  ]
    .filter(Boolean)
    .join(" · ")
  const rows = game.areas.map((dollars, row) => {
    const y = 28 + 94 * row
    return svg`<g>${box(10, y, MW - 20, 92, 9, "#2a6c84")}<g data-act="dl" data-row="${row}">${box(16, y + 8, 76, 76, 12, "#e2bb7a")}
      ${dollars > 1 && mCoin(58, y + 51, 22)}${mCoin(54, y + 46, 22, dollars)}</g>
      ${M_MARKET_COST.map((_, position) => offerSvg(game, picking, row, position, y))}</g>`
  })
  const size = Math.min(TYPE, Math.floor(5400 / facts.length) / 10)
  const markup = svg`${panel(222)}${heading(mt("market"), 16)}${words(MW - 14, 16, facts, size, game.endTriggered ? HIGHLIGHT : LIGHT, "end")}${rows}`
  return { height: 222, markup }
}

export function mSelPanelSvg(game: DevaGame, tile: Tile, picking: Picking): Section {
  const tokens = mTokenList(picking)
  const cells = [0, 1, 2].map(
    cell =>
      svg`<g data-act="tok" data-at="${cell}">${box(10, 28 + 32 * cell, 140, 32, 0, "transparent")}${
        picking.tokenSel.has(cell) && box(52, 32 + 32 * cell, 56, 24, 3, "none", edge("#fff", 3))
      }</g>`,
  )
  const held = game.current.towelTokens.map((token, i, all) => {
    const x = 200 + 40 * i
    const laid =
      all.slice(0, i).filter(other => other === token).length <
      tokens.filter(([, other]) => other === token).length
    return [
      mPattern(x, 70, 32, 28, token),
      laid && svg`<path d="M${x} 70l32 28m0-28l-32 28" ${edge(RED, 3)}/>`,
    ]
  })
  const markup = svg`${panel(132)}${heading(mt("selected_tile"), 16)}${mTile(48, 28, 64, 32, withTokens(tile, tokens), 1.6)}
    ${cells}${words(200, 52, `${mt("tokens")}:`, TYPE, LIGHT, "start")}${held}`
  return { height: 132, markup }
}

function trackSvg(game: DevaGame, pattern: Pattern, y: number, unit: number): Markup {
  const { last, trackLen } = game
  const xOf = (space: number) => (MW - (trackLen + 1) * unit) / 2 + space * unit
  const side = unit - 2
  const frame = M_FRAMES[pattern]
  const spaces = M_TRACK[pattern]
    .slice(0, trackLen)
    .map((points, i) => [
      box(
        xOf(i + 1),
        y,
        side,
        30,
        4,
        i < M_TRACK_BASE_LEN ? "#f7e8c8" : "#d5e6e0",
        i + 1 === frame?.space && edge("#f2b01e", 3),
      ),
      words(xOf(i + 1) + side / 2, y + 15, points, unit > 25 ? TYPE : 13.5, i + 1 === trackLen ? RED : INK),
    ])
  const framed =
    frame &&
    Array.from({ length: game.frameTokens[pattern] }, (_, i) =>
      mPattern(xOf(frame.space) + side / 2 - 4, y - 2 + 26 * i, 8, 8, frame.token),
    )
  const markers = game.players.map(player => {
    const { seat, track } = player
    const moved =
      last?.kind !== "dollars" && last?.player === seat && last.moves.some(move => move[0] === pattern)
    return (
      track[pattern] > 0 &&
      mDot(xOf(track[pattern]) + (seat % 2 ? side - 4.5 : 4.5), y + (seat > 1 ? 26 : 4), 5.2, player, moved)
    )
  })
  return svg`<g>${mPattern(xOf(0) - 3, y, side, 30, pattern)}${spaces}<g>${framed}</g><g>${markers}</g></g>`
}

export function mBoardSvg(game: DevaGame): Section {
  const unit = Math.min(34, Math.floor(358 / (game.trackLen + 1)))
  const tracks = M_PATTERNS.map((pattern, i) => trackSvg(game, pattern, 34 + 35 * i, unit))
  return { height: 218, markup: svg`${panel(218)}${heading(mt("score_board"))}${tracks}` }
}

const NOTHING: Section = { height: 0, markup: svg`` }

/** The whole table. On a wide screen the beaches stand beside the market and the score board. */
export function mTableSvg(game: DevaGame, picking: Picking, wide = false): Markup {
  const tile = pickedTile(game, picking)
  const marks = tile && {
    cells: withTokens(tile, mTokenList(picking)),
    spots: picking.spots,
    top: picking.topSel,
  }
  const market = [
    mMarketSvg(game, picking),
    tile && game.current.towelTokens.length ? mSelPanelSvg(game, tile, picking) : NOTHING,
  ]
  const own = mBeachSvg(game, game.players[picking.focus], marks)
  const others = [
    { height: 28, markup: words(14, 15, mt("others"), TYPE, INK, "start") },
    ...game.players.filter(player => player.seat !== picking.focus).map(player => mBeachSvg(game, player)),
  ]
  const board = mBoardSvg(game)
  const columns = wide
    ? [
        [...market, board],
        [own, ...others],
      ]
    : [[...market, own, board, ...others]]
  let height = 0
  const sections = columns.map((column, i) => {
    let y = 0
    return column.map(section => {
      const placed = svg`<g transform="translate(${i * MW} ${y})">${section.markup}</g>`
      y += section.height
      height = Math.max(height, y)
      return placed
    })
  })
  return svg`<svg viewBox="0 0 ${columns.length * MW} ${height}" font-weight="800">${sections}</svg>`
}
