import { type Markup, svg } from "../kit/markup.ts"
import { tenth } from "../kit/numbers.ts"
import { beachHeight, mBeachSvg } from "./beach.ts"
import { BOARD, type Frame, MARKET, mBoardSvg, mMarketSvg, mSelPanelSvg, PICKED } from "./draw.ts"
import { INK, MW, type Section, typeAt, words } from "./pieces.ts"
import { withTokens } from "./placement.ts"
import type { DevaGame } from "./rules.ts"
import { mTokenList, type Picking, pickedTile } from "./state.ts"
import { mt } from "./texts.ts"

/** The box in which the table is shown, in pixels. */
export interface View {
  width: number
  height: number
  tablet: boolean
  sideways: boolean
}

/** The corner that a tablet held sideways keeps free for the status line and the buttons. */
const SIDE_HEIGHT = 360
const sideWidth = (width: number) => Math.min(320, width / 4)
const HEADING = 28

type Draw = (frame: Frame) => Section

function sectionsOf(game: DevaGame, picking: Picking) {
  const tile = pickedTile(game, picking)
  const marks = tile && {
    cells: withTokens(tile, mTokenList(picking)),
    spots: picking.spots,
    top: picking.topSel,
  }
  const market: Draw = frame => mMarketSvg(game, picking, frame)
  const picked: Draw[] =
    tile && game.current.towelTokens.length ? [frame => mSelPanelSvg(game, tile, picking, frame)] : []
  const own: Draw = ({ type }) => mBeachSvg(game, game.players[picking.focus], marks, type)
  const board: Draw = frame => mBoardSvg(game, frame)
  const heading: Draw = ({ type }) => ({
    height: HEADING,
    markup: words(14, 15, mt("others"), type, INK, "start"),
  })
  const others = game.players
    .filter(player => player.seat !== picking.focus)
    .map(
      (player): Draw =>
        ({ type }) =>
          mBeachSvg(game, player, null, type),
    )
  return { market, picked, own, board, heading, others }
}

/** The whole table: one column on an upright phone, and side by side where there is room. */
export function mTableSvg(
  game: DevaGame,
  picking: Picking,
  { width, height, tablet, sideways }: View = { width: MW, height: 0, tablet: false, sideways: false },
): Markup {
  const { market, picked, own, board, heading, others } = sectionsOf(game, picking)
  const placed: Markup[] = []
  let bottom = 0

  /** Draws a section into a box of the view, and tells where it ends. Beaches have a size of their own. */
  function put(draw: Draw, x: number, y: number, scale: number, wide = 0, high = 0): number {
    const section = draw({ width: wide / scale, height: high / scale, type: typeAt(scale) })
    placed.push(
      svg`<g transform="translate(${tenth(x)} ${tenth(y)}) scale(${scale.toFixed(4)})">${section.markup}</g>`,
    )
    bottom = Math.max(bottom, y + section.height * scale)
    return y + section.height * scale
  }

  /** The picked tile takes its room from the score board, so that nothing moves under the finger. */
  function putBoard(x: number, y: number, scale: number, wide: number, high: number): void {
    const below = picked.length ? put(picked[0], x, y, scale, wide, PICKED.height * scale) : y
    put(board, x, below, scale, wide, y + high - below)
  }

  if (tablet && sideways) {
    const side = sideWidth(width)
    const upper = Math.max(SIDE_HEIGHT, 0.54 * height)
    const lower = Math.max(300, height - upper - 6)
    const large = Math.min(upper / beachHeight(game), (0.62 * (width - side)) / MW)
    const small = Math.min((lower - HEADING) / beachHeight(game), (0.69 * width) / others.length / MW)
    const [ownX, othersX] = [width - side - large * MW, width - others.length * small * MW]
    put(market, 0, 0, Math.min(1.15, ownX / MW), ownX, upper)
    put(own, ownX, 0, large)
    const high = Math.min(lower, Math.max(HEADING + small * beachHeight(game), picked.length ? lower : 0))
    putBoard(0, upper, Math.min(1, othersX / MW), othersX, high)
    put(heading, othersX, upper, 1)
    for (const [i, beach] of others.entries()) put(beach, othersX + i * small * MW, upper + HEADING, small)
  } else if (tablet) {
    const [half, scale] = [width / 2, width / 2 / MW]
    const upper = (MARKET.height + PICKED.height) * scale
    put(market, 0, 0, scale, half, upper)
    putBoard(half, 0, scale, half, upper)
    put(own, 0, upper, 2 * scale)
    put(heading, 0, bottom, 1.3 * scale)
    for (const beach of others) put(beach, 0, bottom, 2 * scale)
  } else {
    const wide = sideways ? width / 2 : width
    const scale = wide / MW
    const feet = [0, 0]
    const stack = (draw: Draw, column: number, high = 0) => {
      feet[column] = put(draw, column * wide, feet[column], scale, wide, high * scale)
    }
    const beaches = Number(sideways)
    stack(market, 0, MARKET.height)
    for (const panel of picked) stack(panel, 0, PICKED.height)
    stack(own, beaches)
    stack(board, 0, BOARD.height)
    for (const section of [heading, ...others]) stack(section, beaches)
  }
  return svg`<svg viewBox="0 0 ${width} ${Math.ceil(bottom)}" font-weight="800">${placed}</svg>`
}
