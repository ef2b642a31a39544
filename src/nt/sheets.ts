import { html, type Markup } from "../kit/markup.ts"
import { whenText } from "../shell/history.ts"
import { S } from "../shell/settings.ts"
import { gameDialog } from "../table/dialog.ts"
import { showHelp } from "../table/help.ts"
import { standingsTable } from "../table/result.ts"
import { LEVELS, oneOf } from "../table/seats.ts"
import { showStats, statHeading, statLine } from "../table/stats.ts"
import type { NtRecord } from "./defaults.ts"
import { ntRunsHtml } from "./draw.ts"
import { type NtGame, ntCardScore, ntTotal } from "./rules.ts"
import { ntt } from "./texts.ts"

const HALL_PLACES = 10

export const NT_DIALOG = "ntDlg"

export const { open: ntDlg, close: ntDlgClose } = gameDialog(NT_DIALOG)

export const ntShowHelp = (): void => showHelp(ntDlg, ntt("nt_help"), ntt("help_text"), ntt("nt_close"))

export function ntShowRoundResult(g: NtGame, goOn: () => void): void {
  const heads = ["col_player", "col_cardscore", "col_tokens", "col_round", "col_total"].map(key => ntt(key))
  const seats = g.standings().map(player => ({
    name: player.name,
    details: [ntRunsHtml(player.cards, g.scoringMode)],
    cells: [
      ntCardScore(player.cards, g.scoringMode),
      player.tokens,
      html`<b class="named">${player.roundScores.at(-1)}</b>`,
    ],
    figure: ntTotal(player),
  }))
  ntDlg(
    ntt("round_result_title", { r: g.roundNo }),
    standingsTable(heads, seats),
    [[ntt(g.gameOver ? "btn_new_game" : "btn_new_round"), "start", goOn, true]],
    true,
  )
}

const levelName = (level: string) => (oneOf(LEVELS)(level) ? ntt(`diff_${level}`) : "-")
const wins = (games: NtRecord[]) => games.filter(({ humanWon }) => humanWon).length
const rate = (games: NtRecord[]) => `${Math.round((100 * wins(games)) / games.length)}%`

function peopleLines(games: NtRecord[]): Markup | false {
  const played = games.filter(({ humans }) => humans > 0)
  const levels = LEVELS.flatMap(level => {
    const some = played.filter(({ diff }) => diff === level)
    return some.length ? statLine(levelName(level), `${rate(some)}  (${wins(some)}/${some.length})`) : []
  })
  return (
    played.length > 0 &&
    html`${[
      statLine(ntt("stats_humanwins"), `${wins(played)} / ${played.length}`),
      statLine(ntt("stats_winrate"), rate(played)),
      statLine(ntt("stats_bigpile"), Math.max(...games.map(({ bestPile }) => bestPile))),
    ]}${levels.length > 0 && statHeading(ntt("stats_bydiff"))}${levels}`
  )
}

function hallOfFame(games: NtRecord[]): Markup | false {
  const rows = games
    .flatMap(game => game.results.filter(({ human }) => human).map(result => ({ ...game, ...result })))
    .sort((a, b) => a.total - b.total)
    .slice(0, HALL_PLACES)
    .map(
      ({ name, total, diff, players, rounds, ts }, i) =>
        html`<tr><td>${i + 1}</td><td><span>${name}</span></td><td><b class="named">${total}</b></td><td>${levelName(diff)} <span>${ntt("stats_setup", { p: players, r: rounds })}</span></td><td>${whenText(`${ts.replace(" ", "T")}Z`)}</td></tr>`,
    )
  const heads = [
    "#",
    ...["col_player", "col_total", "stats_col_setup", "stats_col_when"].map(key => ntt(key)),
  ]
  return (
    rows.length > 0 &&
    html`${statHeading(ntt("stats_hof"))}<table class="nttbl nthall"><tr>${heads.map(head => html`<th>${head}</th>`)}</tr>${rows}</table>`
  )
}

export const ntShowStats = (): void =>
  showStats(ntDlg, {
    title: ntt("stats_title"),
    body() {
      const { games } = S.nt
      return games.length
        ? html`${statHeading(ntt("stats_overall"))}${statLine(ntt("stats_games"), games.length)}${peopleLines(games)}${hallOfFame(games)}`
        : null
    },
    none: ntt("stats_none"),
    reset: [ntt("stats_reset"), () => (S.nt.games = [])],
    close: ntt("nt_close"),
  })
