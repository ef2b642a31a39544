import flag from "drawing:chequered-flag"
import { bound } from "../kit/figures.ts"
import { html } from "../kit/markup.ts"
import { addSigns, withSigns } from "../shell/signs.ts"
import { gameDialog } from "../table/dialog.ts"
import { showHelp } from "../table/help.ts"
import { winnerHtml } from "../table/result.ts"
import { rkMiniRack } from "./draw.ts"
import type { RkGame } from "./game.ts"
import { rkGainText, rkTotalsText, rkt, rkWinnerText } from "./texts.ts"

addSigns({ "🏁": flag })

export const RK_DIALOG = "rkDlg"

export const { open: rkDlg, close: rkDlgClose } = gameDialog(RK_DIALOG)

export const rkShowHelp = (): void =>
  showHelp(rkDlg, rkt("rk_help"), `${rkt("help_text")}\n\n${rkt("help_variants")}`, rkt("rk_close"))

export function rkShowRoundResult(g: RkGame, goOn: () => void): void {
  const seats = g.names.map((name, seat) => {
    const out = seat === g.roundWinner
    return html`<tbody class="${out && "win"}"><tr><td><b>${name}${out && withSigns(" 🏁")}</b></td>
      <td>${rkGainText(g, seat)}</td><td><b>${g.totals[seat]}</b></td></tr>
      <tr><td colspan="3">${rkMiniRack(g.racks[seat], g.deckMax)}</td></tr></tbody>`
  })
  const heads = ["rk_players", "rk_gain", "rk_total"].map(key => html`<th>${rkt(key)}</th>`)
  rkDlg(
    rkt("round_over_title", { name: bound(g.names[g.roundWinner!]) }),
    html`${g.gameOver && winnerHtml(rkWinnerText(g))}<table class="nttbl rkresult" data-result><thead><tr>${heads}</tr></thead>${seats}</table>${
      g.partners && html`<div class="tknote rkteams">${rkTotalsText(g).replaceAll("   ", "\n")}</div>`
    }`,
    [[rkt(g.gameOver ? "rk_result" : "rk_next"), "start", goOn, true]],
    true,
  )
}
