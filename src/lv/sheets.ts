import { html } from "../kit/markup.ts"
import { change } from "../kit/records.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { gameDialog } from "../table/dialog.ts"
import { helpTopics, showHelp } from "../table/help.ts"
import { replayEntry } from "../table/replay.ts"
import { showResult, standingsHtml } from "../table/result.ts"
import { ranking } from "../table/seats.ts"
import { showStats, statLine, winsHtml } from "../table/stats.ts"
import { countWin } from "../table/wins.ts"
import { fillOf } from "./art.ts"
import { LV_DEFAULTS } from "./defaults.ts"
import { noteText } from "./draw.ts"
import { highestFirst, lvMoney } from "./money.ts"
import type { LvGame } from "./rules.ts"
import { LV, type LvReplayData } from "./state.ts"
import { lvPlayerName, lvt } from "./texts.ts"

const TOPICS = ["what", "round", "tie", "white", "mouse", "note", "action", "exp"]

export const LV_DIALOG = "lvDlg"

export const { open: lvDlg, close: lvDlgClose } = gameDialog(LV_DIALOG)

export const lvShowHelp = (): void =>
  showHelp(lvDlg, lvt("help_title"), helpTopics(lvt, TOPICS), lvt("lv_close"))

export const lvShowStats = (): void =>
  showStats(lvDlg, {
    title: lvt("stats_title"),
    body() {
      const { games, wins, best_money, best_name, tied_piles, white_money } = S.lv.stats
      if (!games) return null
      return html`${[
        statLine(lvt("stats_games"), games),
        statLine(lvt("stats_best"), `${lvMoney(best_money)}  (${best_name})`),
        statLine(lvt("stats_ties"), tied_piles),
        statLine(lvt("stats_white"), lvMoney(white_money)),
        winsHtml(lvt("stats_wins"), wins),
      ]}`
    },
    none: lvt("stats_none"),
    reset: [lvt("stats_reset"), () => (S.lv.stats = structuredClone(LV_DEFAULTS.stats))],
    close: lvt("lv_close"),
  })

const richestFirst = (g: LvGame) => ranking(g.players.map(player => player.total()))

/** Adds the finished game to the statistics. */
export function lvRemember(): void {
  const g = LV.g!
  const { stats } = S.lv
  const { best, winners } = g.result!
  stats.games++
  stats.tied_piles += g.tiedPiles
  stats.white_money += g.whiteMoney
  for (const seat of winners) countWin(stats.wins, lvPlayerName(g, seat))
  if (best > stats.best_money)
    change(stats, { best_money: best, best_name: lvPlayerName(g, richestFirst(g)[0]) })
  saveSettings()
}

export function lvEntry(): ReplayEntry {
  const g = LV.g!
  const { settings, acts } = LV.journal!
  const names = g.players.map(({ index }) => lvPlayerName(g, index))
  const order = richestFirst(g)
  const summary = {
    steps: acts.length,
    rounds: g.roundNo,
    names: order.map(seat => names[seat]),
    totals: order.map(seat => g.players[seat].total()),
    over: true,
  }
  return replayEntry("lv", `${lvt("lv_title")} · ${g.n}`, summary, {
    settings,
    rng: LV.rng!.log,
    acts,
    names,
  } satisfies LvReplayData)
}

export function resultSheet(g: LvGame, again: () => void): void {
  const { best, winners, on_notes } = g.result!
  const seats = richestFirst(g).map(seat => {
    const player = g.players[seat]
    const gains = player.roundMoney.map((gain, i) => lvt("round_money", i + 1, lvMoney(gain)))
    if (g.bonusOn) gains.push(lvt("bonus_result", player.bonusDie, lvMoney(player.bonusMoney)))
    const notes = [...player.money].sort(highestFirst).map(noteText)
    return {
      name: lvPlayerName(g, seat),
      colour: fillOf(player.colour),
      won: winners.includes(seat),
      figure: lvMoney(player.total()),
      details: [
        gains.map(gain => gain.replaceAll(" ", "\u00a0")).join("   "),
        `${lvt("notes_held")} (${notes.length}): ${notes.join(" ")}`,
      ],
    }
  })
  showResult(lvDlg, {
    title: lvt("game_over"),
    winner: lvt(
      winners.length > 1 ? "shared_win" : "winner_is",
      winners.map(seat => lvPlayerName(g, seat)).join(", "),
      lvMoney(best),
    ),
    note: on_notes && lvt("won_on_notes"),
    body: standingsHtml(seats),
    again: [lvt("play_again"), again],
    replay: LV.last,
    close: lvt("lv_close"),
  })
}
