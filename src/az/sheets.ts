import { html } from "../kit/markup.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { type AzButton, azDlg } from "./dialog.ts"
import { azt } from "./texts.ts"

const TOPICS = "what turn lines wall end variant crystal special mouse computer note".split(" ")

export function azShowHelp(): void {
  const topics = TOPICS.filter(topic => azt(`help_h_${topic}`) !== `help_h_${topic}`)
  const body = html`${topics.map(
    topic =>
      html`<h3 class="ntsh">${azt(`help_h_${topic}`)}</h3><div class="tktext">${azt(`help_${topic}`)}</div>`,
  )}`
  azDlg(azt("help"), body, [[azt("az_close"), "start"]], true)
}

export function azShowStats(): void {
  const { games, wins, best_score, best_name } = S.az.stats
  const names = Object.entries(wins).sort((a, b) => b[1] - a[1])
  const body = games
    ? html`<div class="ntsl">${azt("stats_games", games)}</div>
        <div class="ntsl">${azt("stats_best", best_score, best_name)}</div>
        <h3 class="ntsh">${azt("stats_wins")}</h3>
        ${names.map(([name, won]) => html`<div class="ntsl azwins"><span>${name}</span><b>${won}</b></div>`)}`
    : html`<div class="tktext">–</div>`
  const reset = () => {
    S.az.stats = structuredClone(AZ_DEFAULTS.stats)
    saveSettings()
    azShowStats()
  }
  const buttons: AzButton[] = games ? [[azt("stats_reset"), "quiet", reset]] : []
  azDlg(azt("stats_title"), body, [...buttons, [azt("az_close"), "start"]], true)
}
