import { html } from "../kit/markup.ts"
import { openDialog } from "../shell/dialog.ts"
import { openReplay } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { t } from "../shell/texts.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { ranking, winners } from "./rules.ts"
import { AZ, change } from "./state.ts"
import { azt, seatName } from "./texts.ts"

export const DIALOG = "azDlg"

const TOPICS = ["what", "turn", "points", "end", "stoves", "helpers", "taps", "computer"]

export function showRules(): void {
  const body = html`${TOPICS.map(
    topic =>
      html`<h3 class="ntsh">${azt(`help_h_${topic}`)}</h3><div class="tktext">${azt(`help_${topic}`)}</div>`,
  )}`
  openDialog(DIALOG, {
    title: azt("az_rules"),
    body,
    wide: true,
    buttons: [{ label: azt("az_close"), kind: "start" }],
  })
}

export function showStatistics(): void {
  const { games, wins, best_score, best_name } = S.az.stats
  const names = Object.entries(wins).sort((a, b) => b[1] - a[1])
  const body = games
    ? html`<div class="ntsl">${azt("stats_games", { n: games })}</div>
        <div class="ntsl">${azt("stats_best", { n: best_score, name: best_name })}</div>
        <h3 class="ntsh">${azt("stats_wins")}</h3>
        ${names.map(([name, won]) => html`<div class="ntsl"><span>${name}</span><b>${won}</b></div>`)}`
    : html`<div class="tktext">–</div>`
  const reset = () => {
    change({ stats: structuredClone(AZ_DEFAULTS.stats) })
    showStatistics()
  }
  openDialog(DIALOG, {
    title: azt("statistics"),
    body,
    wide: true,
    buttons: [
      ...(games ? [{ label: azt("stats_reset"), kind: "quiet" as const, action: reset }] : []),
      { label: azt("az_close"), kind: "start" },
    ],
  })
}

export function showResult(again: () => void): void {
  const game = AZ.g
  if (!game?.table.over) return
  const { table, names } = game
  const won = winners(table)
  const wonNames = won.map(seat => seatName(names, seat)).join(", ")
  const best = Math.max(...table.score)
  const tied = table.score.filter(points => points === best).length > 1
  const parts = table.stove.parts.length > 0
  const body = html`<p class="lvwin">${
    won.length > 1 ? azt("r_shared", { names: wonNames }) : azt("r_winner", { name: wonNames })
  }</p>
    ${tied ? html`<div class="tknote">${azt("r_tiebreak")}</div>` : null}
    <table class="nttbl azresult"><thead><tr><th></th><th>${azt("r_courses")}</th>${
      parts ? html`<th>${azt("r_parts")}</th>` : null
    }<th>${azt("r_broken")}</th><th>${azt("r_score")}</th></tr></thead><tbody>${ranking(table).map(
      seat => html`<tr><td><b>${seatName(names, seat)}${won.includes(seat) ? " 🏆" : ""}</b></td>
        <td>${table.courses[seat]}</td>${parts ? html`<td>${table.parts[seat]}</td>` : null}
        <td>${table.broken[seat]}</td><td><b>${table.score[seat]}</b></td></tr>`,
    )}</tbody></table>`
  openDialog(DIALOG, {
    title: azt("result_title"),
    body,
    wide: true,
    buttons: [
      { label: azt("play_again"), kind: "start", action: again },
      { label: `▶ ${t("replay")}`, action: () => openReplay(AZ.last) },
      { label: azt("az_close"), kind: "quiet" },
    ],
  })
}
