import { draw, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { writeText } from "../shell/signs.ts"
import { dash, t } from "../shell/texts.ts"
import { type RdMarks, rdSpinnerSvg, rdSvg, wheelTurn } from "./draw.ts"
import { rdSeatSvg } from "./fish.ts"
import { RD_WAVE, type RdGame } from "./rules.ts"
import { personOnTurn, RD, RDS } from "./state.ts"
import { rdFill, rdName } from "./texts.ts"

export function drawBoard(box: HTMLElement, game: RdGame, marks?: RdMarks): void {
  if (box.clientWidth && box.clientHeight) draw(box, rdSvg(game, box.clientWidth, box.clientHeight, marks))
}

function hint(game: RdGame): string {
  if (game.winner !== null) return ""
  if (RD.phase === "spin")
    return personOnTurn() ? t("rd_spin_hint") : rdFill("rd_thinking", { who: rdName(game.current) })
  const pick = RD.phase === "move" && personOnTurn() && t("rd_pick_hint")
  return [RD.result, pick].filter(Boolean).join(dash())
}

export function rdRender(): void {
  const { game } = RD
  if (!game) return
  drawBoard($("rdBoard"), game, RD)
  redraw($("rdSpinner"), rdSpinnerSvg(game, RDS.size, RDS.rot))
  const numbers = game.sectors().filter(face => face !== RD_WAVE)
  $("rdSpinner").setAttribute("aria-label", `${numbers.join(" ")} ${t("rd_spin_hint")}`)
  $("rdSpinner").classList.toggle("ready", RD.phase === "spin" && personOnTurn())
  draw($("rdWho"), html`${rdSeatSvg(game.current)}${rdName(game.current)}`)
  writeText($("rdHint"), hint(game))
  writeText($("rdMsg"), RD.msg)
}

/** By its attribute and around a given point, since web views differ in where a style would turn it. */
export function rdSetWheel(degrees: number): void {
  RDS.rot = degrees
  $("rdSpinner").querySelector(".wheel")?.setAttribute("transform", wheelTurn(degrees, RDS.size))
}
