import gameDie from "drawing:game-die"
import { draw, html, type Markup, ownMarkup, svg } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { writeText } from "../shell/signs.ts"
import { winShown } from "../shell/win.ts"
import { dieSvg } from "../table/die.ts"
import { INK, TOKEN_ART } from "./art.ts"
import { type WuMarks, wuBoardSvg } from "./draw.ts"
import { WU_CM, WU_FILL, WU_KEYS, WU_RIM, WU_TOKENS, type WuToken } from "./pieces.ts"
import type { WuGame } from "./rules.ts"
import { mayRoll, WU, waiting, wuForcedToken } from "./state.ts"
import { winnersText, wuColourName, wuName, wut, wuWormName } from "./texts.ts"

export const TOKEN_BUTTONS = { daisy: "wuDaisy", straw: "wuStraw" }

export function drawGarden(box: HTMLElement, game: WuGame, marks?: WuMarks): void {
  const { clientWidth, clientHeight } = box
  if (clientWidth && clientHeight) redraw(box, wuBoardSvg(game, clientWidth, clientHeight, marks))
}

export function wuDraw(): void {
  if (WU.game) drawGarden($("wuBoard"), WU.game, { pick: !!WU.pick, anim: WU.anim })
}

function die(colour: string | null): Markup {
  const dots = WU_KEYS.map(
    (key, i) =>
      svg`<circle cx="${25 + 25 * (i % 3)}" cy="${i < 3 ? 34 : 61}" r="10.5" fill="${WU_FILL[key]}"/>`,
  )
  if (!colour) return dieSvg(svg`${dots}`, { label: wut("wu_roll") })
  const face = svg`<circle cx="50" cy="47" r="35" fill="${WU_FILL[colour]}" stroke="${WU_RIM[colour]}" stroke-width="5"/>
    <text x="50" y="65" text-anchor="middle" font-size="50" font-weight="900" fill="${INK}">${WU_CM[colour]}</text>`
  return dieSvg(face, { label: wuColourName(colour), style: "rolling" })
}

const supply = (game: WuGame): Markup[] =>
  WU_KEYS.map(key => {
    const left = game.supply[key]
    return html`<span><i style="--cm:${WU_CM[key]};${left > 0 && `background:${WU_FILL[key]}`}"></i>${left || wut("supply_gone")}</span>`
  })

function hint(game: WuGame): string {
  if (game.finished) return ""
  if (game.isComputer(game.turn)) return wut("thinking", wuWormName(game.turn))
  const forced = wuForcedToken()
  if (forced) return `${wut("must_now")} ${wut(WU.pick ? "wu_tap_tunnel" : `wu_tap_${forced}`)}`
  return wut(WU.pick ? "wu_tap_tunnel" : "press_roll")
}

function drawTokenButton(game: WuGame, token: WuToken): void {
  const button = $<HTMLButtonElement>(TOKEN_BUTTONS[token])
  const [armed, forced] = [WU.pick === token, wuForcedToken() === token]
  redraw(
    button,
    html`<svg viewBox="-12 -12 24 24" aria-hidden="true">${TOKEN_ART[token](0, 0, 10.5)}</svg>${wut(armed && !forced ? "cancel" : `col_${token}`)}`,
  )
  button.disabled = !armed && !waiting()?.canBet(game.turn, token)
  button.classList.toggle("pulse", forced)
  button.classList.toggle("armed", armed)
}

export function wuRefresh(): void {
  const { game } = WU
  if (!game) return
  const turn = wut(game.isComputer(game.turn) ? "turn_of" : "your_turn", wuName(game, game.turn))
  writeText($("wuTurn"), game.finished ? winnersText(game) : turn)
  writeText($("wuHint"), hint(game))
  redraw($("wuDie"), die(game.rolled ?? WU.lastRoll))
  redraw(
    $("wuRoll"),
    game.finished ? html`${wut("play_again")}` : html`${ownMarkup(gameDie)} ${wut("wu_roll")}`,
  )
  $<HTMLButtonElement>("wuRoll").disabled = game.finished ? !winShown() : !mayRoll()
  for (const token of WU_TOKENS) drawTokenButton(game, token)
  $<HTMLButtonElement>("wuUndo").disabled = !WU.undo.length || WU.busy
  draw($("wuSupply"), supply(game))
  // last, since it gets the room that the panel leaves
  wuDraw()
}
