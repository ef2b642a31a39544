import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { settingRows } from "../table/rows.ts"
import { tkNewGame } from "./game.ts"
import { tkModeChoices, tkShowHelp, tkShowHof } from "./sheets.ts"
import { tkt } from "./texts.ts"

function start(): void {
  go("tkgame")
  tkNewGame()
}

export function tkRenderHome(): void {
  drawFirstPage("tkSetup", {
    title: tkt("tk_title"),
    columns: [[settingRows(S.tk, tkRenderHome).pick(tkt("tk_mode"), "mode", tkModeChoices())]],
    start: [tkt("tk_start"), start],
    more: [
      [tkt("tk_hof"), () => tkShowHof(S.tk.mode)],
      [tkt("tk_help"), tkShowHelp],
    ],
  })
}
