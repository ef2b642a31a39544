import type { ReplayEntry } from "../shell/activity.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { replayEntry } from "../table/replay.ts"
import { showResult, standingsTable } from "../table/result.ts"
import { ranking } from "../table/seats.ts"
import { countWin } from "../table/wins.ts"
import { AZ_SEAT_COLOURS } from "./art.ts"
import { azDlg } from "./dialog.ts"
import type { AzGame } from "./rules.ts"
import { AZ } from "./state.ts"
import { azSeatName, azt } from "./texts.ts"

/** Adds a finished game to the statistics. */
export function azCount(game: AzGame): void {
  const { stats } = S.az
  stats.games++
  for (const seat of game.winners()) countWin(stats.wins, azSeatName(game.names, seat))
  for (const [seat, score] of game.score.entries())
    if (stats.best_score === null || score > stats.best_score) {
      stats.best_score = score
      stats.best_name = azSeatName(game.names, seat)
    }
  saveSettings()
}

export function azEntry(): ReplayEntry {
  const game = AZ.g!
  const order = ranking(game.score)
  const summary = {
    steps: AZ.journal!.acts.length,
    rounds: game.round,
    names: order.map(seat => azSeatName(game.names, seat)),
    totals: order.map(seat => game.score[seat]),
    over: true,
  }
  return replayEntry("az", `${azt("az_title")} · ${game.n}`, summary, { ...AZ.journal!, rng: AZ.rng!.log })
}

export function azResultSheet(game: AzGame, again: () => void): void {
  const winners = game.winners()
  const names = winners.map(seat => azSeatName(game.names, seat)).join(", ")
  const best = Math.max(...game.score)
  const bonuses = ["r_rows", "r_cols", "r_colours"].map((key, i) => azt(key, game.bonus[i]))
  const seats = ranking(game.score).map(seat => {
    const [rows, columns, colours, bonus] = game.final![seat]
    return {
      name: azSeatName(game.names, seat),
      colour: AZ_SEAT_COLOURS[seat],
      won: winners.includes(seat),
      cells: [game.score[seat] - bonus, rows, columns, colours],
      figure: game.score[seat],
    }
  })
  showResult(azDlg, {
    title: azt("result_title"),
    winner: azt(winners.length > 1 ? "r_shared" : "r_winner", names),
    note: game.score.filter(score => score === best).length > winners.length && azt("r_tiebreak"),
    body: standingsTable(["", azt("r_before"), ...bonuses, azt("r_score")], seats),
    again: [azt("play_again"), again],
    replay: AZ.last,
    close: azt("az_close"),
  })
}
