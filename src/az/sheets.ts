import { html } from "../kit/markup.ts"
import { S } from "../shell/settings.ts"
import { helpTopics, showHelp } from "../table/help.ts"
import { showStats, statLine, winsHtml } from "../table/stats.ts"
import { AZ_DEFAULTS } from "./defaults.ts"
import { azDlg } from "./dialog.ts"
import { azt } from "./texts.ts"

const TOPICS = "what turn lines wall end variant crystal special mouse computer note".split(" ")

export const azShowHelp = (): void => showHelp(azDlg, azt("help"), helpTopics(azt, TOPICS), azt("az_close"))

export const azShowStats = (): void =>
  showStats(azDlg, {
    title: azt("stats_title"),
    body() {
      const { games, wins, best_score, best_name } = S.az.stats
      if (!games) return null
      const lines = [azt("stats_games", games), azt("stats_best", best_score, best_name)]
      return html`${lines.map(line => statLine(...labelAndFigure(line)))}${winsHtml(azt("stats_wins"), wins)}`
    },
    none: "–",
    reset: [azt("stats_reset"), () => (S.az.stats = structuredClone(AZ_DEFAULTS.stats))],
    close: azt("az_close"),
  })

function labelAndFigure(line: string): [string, string] {
  const at = line.indexOf(":") + 1
  return [line.slice(0, at), line.slice(at)]
}
