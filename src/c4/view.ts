import red from "drawing:red-circle"
import yellow from "drawing:yellow-circle"
import { html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { addSigns, withSigns, writeText } from "../shell/signs.ts"
import { C4_ROWS, type C4Board } from "./board.ts"
import { type C4Look, c4BoardSvg, c4Measure } from "./draw.ts"
import { C4, c4Busy, c4PersonsTurn, c4Winner } from "./state.ts"
import { c4EndText, c4Mark, c4Name, c4ScoreText, c4t } from "./texts.ts"

addSigns({ "🔴": red, "🟡": yellow })

/** The score line breaks between its three parts only. */
export const c4ScoreHtml = (): Markup =>
  html`${c4ScoreText()
    .split("   ")
    .map(part => html`<span class="c4part">${withSigns(part)}</span> `)}`

/** Draws a board as large as the box allows, and no higher than it needs, so that it stands in the middle. */
export function c4DrawInto(box: HTMLElement, board: C4Board, look: C4Look): void {
  const { clientWidth: width, clientHeight: height } = box
  if (!width || !height) return
  const needed = (C4_ROWS + 1) * c4Measure(width, height).cell + 4
  redraw(box, c4BoardSvg(board, width, needed, look))
}

export function c4Draw(): void {
  const { board, win, fall, hover, cur } = C4
  const label = (column: number) => c4t("c4_column", { c: column + 1 })
  if (board) c4DrawInto($("c4Board"), board, { win, fall, hover, piece: c4PersonsTurn() ? cur : 0, label })
}

function turnText(): string {
  if (C4.over) return c4EndText(c4Winner())
  const turn = C4.thinking ? c4t("turn_ai_thinking") : c4t("turn_player", { name: c4Name(C4.cur) })
  return `${c4Mark(C4.cur)} ${turn}`
}

export function c4Refresh(): void {
  if (!C4.board) return
  writeText($("c4Turn"), turnText())
  redraw($("c4Score"), c4ScoreHtml())
  writeText($("c4New"), c4t("new_game_button"))
  $<HTMLButtonElement>("c4Undo").disabled = !C4.moves.length || c4Busy()
  c4Draw()
}
