import { type Markup, svg } from "../kit/markup.ts"
import { tenth } from "../kit/numbers.ts"
import { box, edge, mPattern, mTile } from "./art.ts"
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
import { mTokenList, type Picking, personToPlay } from "./state.ts"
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
import { mt, patternName } from "./texts.ts"

/** The room of a section that stretches, and the size of its lettering. */
export interface Frame {
  width: number
  height: number
  type: number
}

export const MARKET: Frame = { width: MW, height: 222, type: TYPE }
export const PICKED: Frame = { ...MARKET, height: 132 }
export const BOARD: Frame = { ...MARKET, height: 218 }

const heading = (text: string, type: number) => words(14, 16, text, type, LIGHT, "start")

/** `slot` is the room of one position, and `y` its top. */
function offerSvg(
  game: DevaGame,
  picking: Picking,
  row: number,
  position: number,
  y: number,
  slot: Frame,
): Markup {
  const middle = 100 + slot.width * (position + 0.5)
  const high = slot.height - 23 - (slot.height - 92) / 5
  const wide = Math.min(high / 2, slot.width - 30)
  const [x, top, foot] = [
    middle - wide / 2,
    y + (slot.height - high - 21) / 2,
    y + (slot.height + high) / 2 + 2,
  ]
  const tile = game.market[row][position]
  const cost = M_MARKET_COST[position]
  const price = cost
    ? Array.from({ length: cost }, (_, i) => mCoin(middle + 15 * (i - (cost - 1) / 2), foot, 6.5))
    : words(middle, foot - 1.5, mt("free"), slot.type)
  if (!tile) return svg`<g>${box(x, top, wide, high, 3, "none", edge("#ffffff70", 1, true))}${price}</g>`
  const choosing = personToPlay(game) && !picking.spare
  const fits = picking.fit.has(mKey(row, position))
  const picked = picking.sel?.[0] === row && picking.sel[1] === position
  const name = [...tile.map(patternName), cost ? `${mt("dollars")}: ${cost}` : mt("free")].join(", ")
  return svg`<g data-act="mt" data-row="${row}" data-at="${position}" class="${fits && "fits"}"
    role="button" tabindex="0" aria-label="${name}"${picked && svg` data-taps="once"`}>
    ${box(middle - slot.width / 2 + 6, y, slot.width - 12, slot.height, 8, picked ? "#ffffff28" : "transparent", picked && edge("#fff", 2.5))}${mTile(x, top, wide, high / 3, tile, tenth(wide / 36))}
    ${choosing && cost > game.current.dollars && box(x, top, wide, high, 3, "#0b253088")}
    ${fits && box(x - 6, top + high, wide + 12, 4, 2, FITS)}${price}</g>`
}

export function mMarketSvg(game: DevaGame, picking: Picking, { width, height, type } = MARKET): Section {
  const facts = [
    game.mode === "both" && mt("half_n", game.half),
    // after the last round the number has gone up once more
    mt("round_n", game.roundNo - Number(game.over)),
    mt("bag_left", game.bag.length),
    game.endTriggered && !game.over && mt("last_round"),
  ]
    .filter(Boolean)
    .join(" · ")
  const slot = { width: (width - 124) / 3, height: (height - 38) / 2, type }
  const rows = game.areas.map((dollars, row) => {
    const y = 28 + (slot.height + 2) * row
    const middle = y + slot.height / 2
    return svg`<g>${box(10, y, width - 20, slot.height, 9, "#2a6c84")}<g data-act="dl" data-row="${row}">${box(16, y + 8, 76, slot.height - 16, 12, "#e2bb7a")}
      ${dollars > 1 && mCoin(58, middle + 5, 26)}${mCoin(54, middle, 26, dollars)}</g>
      ${M_MARKET_COST.map((_, position) => offerSvg(game, picking, row, position, y, slot))}</g>`
  })
  const ink = game.endTriggered ? HIGHLIGHT : LIGHT
  const markup = svg`${panel(width, height)}${heading(mt("market"), type)}${words(width - 14, 16, facts, type, ink, "end", width - 30 - 4.5 * type)}${rows}`
  return { height, markup }
}

export function mSelPanelSvg(
  game: DevaGame,
  tile: Tile,
  picking: Picking,
  { width, height, type } = PICKED,
): Section {
  const tokens = mTokenList(picking)
  const cells = withTokens(tile, tokens).map(
    (pattern, cell) =>
      svg`<g data-act="tok" data-at="${cell}" role="button" tabindex="0" aria-label="${patternName(pattern)}">${box(10, 28 + 32 * cell, 140, 32, 0, "transparent")}${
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
  const markup = svg`${panel(width, height)}${heading(mt("selected_tile"), type)}${mTile(48, 28, 64, 32, withTokens(tile, tokens), 1.6)}
    ${cells}${words(200, 52, `${mt("tokens")}:`, type, LIGHT, "start")}${held}`
  return { height, markup }
}

/** `space` is the room of one space, and `left` where the pattern's swatch begins. */
function trackSvg(game: DevaGame, pattern: Pattern, left: number, y: number, space: Frame): Markup {
  const { last, trackLen } = game
  const xOf = (n: number) => left + n * space.width
  const [side, high] = [space.width - 2, space.height - 5]
  const dot = Math.max(5.2, Math.min(side, high) / 5.5)
  const token = 1.55 * dot
  const frame = M_FRAMES[pattern]
  const spaces = M_TRACK[pattern]
    .slice(0, trackLen)
    .map((points, i) => [
      box(
        xOf(i + 1),
        y,
        side,
        high,
        4,
        i < M_TRACK_BASE_LEN ? "#f7e8c8" : "#d5e6e0",
        i + 1 === frame?.space && edge("#f2b01e", 3),
      ),
      words(
        xOf(i + 1) + side / 2,
        y + high / 2,
        points,
        space.type,
        i + 1 === trackLen ? RED : INK,
        "middle",
        side - 3,
      ),
    ])
  const framed =
    frame &&
    Array.from({ length: game.frameTokens[pattern] }, (_, i) =>
      mPattern(
        xOf(frame.space) + (side - token) / 2,
        y - 2 + (high + 4 - token) * i,
        token,
        token,
        frame.token,
      ),
    )
  const markers = game.players.map(player => {
    const { seat, track } = player
    const moved =
      last?.kind !== "dollars" && last?.player === seat && last.moves.some(move => move[0] === pattern)
    return (
      track[pattern] > 0 &&
      mDot(
        xOf(track[pattern]) + (seat % 2 ? side - dot + 1 : dot - 1),
        y + (seat > 1 ? high - dot + 1 : dot - 1),
        dot,
        player,
        moved,
      )
    )
  })
  return svg`<g>${mPattern(xOf(0) - 3, y, side, high, pattern)}${spaces}<g>${framed}</g><g>${markers}</g></g>`
}

export function mBoardSvg(game: DevaGame, { width, height, type } = BOARD): Section {
  const unit = Math.floor((width - 28) / (game.trackLen + 1))
  const line = (height - 38) / M_PATTERNS.length
  const space = { width: unit, height: line, type: Math.max(type, Math.floor(0.45 * Math.min(unit, line))) }
  const left = (width - (game.trackLen + 1) * unit) / 2 + 2
  const tracks = M_PATTERNS.map((pattern, i) => trackSvg(game, pattern, left, 31 + line * i, space))
  return { height, markup: svg`${panel(width, height)}${heading(mt("score_board"), type)}${tracks}` }
}
