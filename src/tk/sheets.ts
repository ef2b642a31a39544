import { element, html } from "../kit/markup.ts"
import { whenText } from "../shell/history.ts"
import { onPress } from "../shell/widgets.ts"
import { gameDialog } from "../table/dialog.ts"
import { showHelp } from "../table/help.ts"
import { chips, labelled, noteRow } from "../table/rows.ts"
import { TK_MODES, type TkMode } from "./defaults.ts"
import { tkBoardHtml } from "./draw.ts"
import { tkHofLoad } from "./hall.ts"
import { tkFmt, tkt } from "./texts.ts"

export const TK_DIALOG = "tkDlg"

export const { open: tkDlg, close: tkDlgClose } = gameDialog(TK_DIALOG)

export const tkModeChoices = () => labelled(TK_MODES, mode => tkt(`mode_${mode}`))

export const tkShowHelp = (): void =>
  showHelp(tkDlg, tkt("tk_help_title"), tkt("tk_help_text"), tkt("tk_close"))

export function tkShowHof(mode: TkMode): void {
  const modes = chips(tkModeChoices(), mode, tkShowHof)
  modes.classList.add("tkchips")
  const results = tkHofLoad()[mode]
  const list = element(html`<div class="histlist scrolls" tabindex="0"></div>`)
  for (const [i, { score, time, date }] of results.entries()) {
    const details = [mode !== "timeless" && tkFmt(time), whenText(date)].filter(Boolean).join(" · ")
    const row = element(html`<button type="button" class="histrow">
      <span class="h1">${i + 1}.  ${score}</span><span class="h2">${details}</span></button>`)
    onPress(row, () => tkShowSnapshot(mode, i))
    list.append(row)
  }
  const note = noteRow(tkt(results.length ? "tk_hof_show" : "tk_hof_empty"))
  tkDlg(tkt("tk_hof_title"), box => box.append(modes, note, list), [[tkt("tk_close")]])
}

export function tkShowSnapshot(mode: TkMode, i: number): void {
  const result = tkHofLoad()[mode][i]
  if (!result) return
  const { score, time, date, holes, pool } = result
  const details = [mode !== "timeless" && `${tkt("tk_time")} ${tkFmt(time)}`, whenText(date)]
  tkDlg(
    tkt("tk_snapshot", { n: i + 1, score }),
    html`<div class="tknote">${details.filter(Boolean).join("  ·  ")}</div>
      <div class="tkboard tkstatic tksmall" inert>${tkBoardHtml(holes, pool)}</div>
      ${pool.length > 0 && html`<div class="tknote">${tkt("tk_snap_pool", { list: pool.join("  ") })}</div>`}`,
    [[tkt("tk_hof_back"), "", () => tkShowHof(mode)], [tkt("tk_close")]],
  )
}
