import { namedFigure } from "../kit/figures.ts"
import { html } from "../kit/markup.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { withSigns } from "../shell/signs.ts"
import { replayEntry } from "../table/replay.ts"
import { showResult, standingsHtml, winnerHtml } from "../table/result.ts"
import { hrChip } from "./draw.ts"
import { HR_ANIMALS, HR_PODIUM_POINTS, hrAnimalPoints } from "./race.ts"
import { type HrGame, hrFinalPlaces } from "./rules.ts"
import { hrDlg } from "./sheets.ts"
import { HR, type HrJournal } from "./state.ts"
import { hrName, hrt } from "./texts.ts"

export interface HrReplay extends ReplayEntry {
  data: Omit<HrJournal, "series">
}

export function hrEntry(): HrReplay {
  const g = HR.g!
  const { settings, acts } = HR.journal!
  const [order] = hrFinalPlaces(g)
  const scores = g.scores()
  const summary = {
    steps: acts.length,
    phases: g.phaseNo + 1,
    names: order.map(seat => hrName(g, seat)),
    totals: order.map(seat => scores[seat]),
    over: true,
  }
  return replayEntry("hr", `${hrt("hr_title")} · ${g.n}`, summary, {
    settings,
    rng: HR.rng!.log,
    acts,
  }) as HrReplay
}

export function hrSeriesState(g: HrGame): [text: string, caption: string, goesOn: boolean] {
  if (!HR.series || HR.series.len === 1) return ["", hrt("act_again"), false]
  const { game, len, totals } = HR.series
  const top = Math.max(...totals)
  const tied = totals.filter(total => total === top).length > 1
  const lines = [
    hrt("series_line", { g: game, m: len }),
    totals.map((total, seat) => namedFigure(hrName(g, seat), total)).join("  "),
  ]
  if (game >= len)
    lines.push(tied ? hrt("series_tie") : hrt("series_winner", { p: hrName(g, totals.indexOf(top)) }))
  const goesOn = game < len || tied
  return [lines.join("\n"), hrt(goesOn ? "act_next_game" : "act_again"), goesOn]
}

export function resultSheet(g: HrGame, next: (seriesGoesOn: boolean) => void): void {
  const ranks = g.ranks()
  const scores = g.scores()
  const [order, places] = hrFinalPlaces(g)
  const [series, caption, goesOn] = hrSeriesState(g)
  const podium = HR_PODIUM_POINTS.map(
    (points, i) =>
      html`<div class="hrchips hrplace"><b>${i + 1}.</b>${HR_ANIMALS.filter(a => ranks[a] === i + 1).map(a => hrChip(a))}<small>${hrt("over_pts", { n: points })}</small></div>`,
  )
  const seats = order.map(seat => ({
    name: hrName(g, seat),
    place: places[seat],
    won: places[seat] === 1,
    figure: html`<span class="hrchips">${g.players[seat].bets.map(a => html`${hrChip(a)}<span class="hrgain">+${hrAnimalPoints(ranks[a])}</span>`)}<span class="hrscore">${scores[seat]}</span></span>`,
  }))
  const winner =
    g.winners().length === 1
      ? winnerHtml(hrt("over_winner", { p: hrName(g, order[0]) }))
      : winnerHtml(hrt("over_draw"), "🤝")
  showResult(hrDlg, {
    title: hrt("dlg_over"),
    body: html`${winner}${series && html`<div class="tktext mid hrseries">${withSigns(series)}</div>`}<div class="tknote">${hrt("over_podium")}</div><div class="hrplaces">${podium}</div>${standingsHtml(seats)}`,
    again: [caption, () => next(goesOn)],
    replay: HR.last,
    close: hrt("hr_close"),
  })
}
