import { html } from "../kit/markup.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { t } from "../shell/texts.ts"
import { azDlg } from "./dialog.ts"
import { azLater, azNewGame } from "./flow.ts"
import { azClearSave } from "./journal.ts"
import type { AzGame } from "./rules.ts"
import { AZ } from "./state.ts"
import { azSeatName, azt } from "./texts.ts"

const RESULT_MS = 350

/** Seats by their score, highest first. */
const ranking = (game: AzGame): number[] =>
  [...game.score.keys()].sort((a, b) => game.score[b] - game.score[a])

function count(game: AzGame): void {
  const { stats } = S.az
  const names = game.names.map((_, seat) => azSeatName(game.names, seat))
  stats.games++
  for (const seat of game.winners()) {
    const before = Object.hasOwn(stats.wins, names[seat]) ? stats.wins[names[seat]] : 0
    // a name may be any text, also one that a record knows otherwise
    Object.defineProperty(stats.wins, names[seat], {
      value: before + 1,
      enumerable: true,
      writable: true,
      configurable: true,
    })
  }
  for (const [seat, score] of game.score.entries())
    if (stats.best_score === null || score > stats.best_score) {
      stats.best_score = score
      stats.best_name = names[seat]
    }
  saveSettings()
}

export function azEntry(): ReplayEntry {
  const game = AZ.g!
  const order = ranking(game)
  return {
    game: "az",
    when: new Date().toISOString(),
    title: `${azt("az_title")} · ${game.n}`,
    summary: {
      steps: AZ.journal!.acts.length,
      rounds: game.round,
      names: order.map(seat => azSeatName(game.names, seat)),
      totals: order.map(seat => game.score[seat]),
      over: true,
    },
    data: structuredClone({ ...AZ.journal!, rng: AZ.rng!.log }),
  }
}

export function azFinish(): void {
  if (AZ.resultShown || !AZ.g) return
  AZ.resultShown = true
  AZ.ended = true
  azClearSave()
  count(AZ.g)
  // a game that was reopened by an undo is already among the replays
  if (!AZ.recorded) {
    AZ.last = azEntry()
    replaySave(AZ.last)
    AZ.recorded = true
  }
  SFX.win()
  azLater(azShowResult, RESULT_MS)
}

export function azShowResult(): void {
  const game = AZ.g
  if (!game?.final) return
  const winners = game.winners()
  const names = winners.map(seat => azSeatName(game.names, seat)).join(", ")
  const best = Math.max(...game.score)
  const tied = game.score.filter(score => score === best).length > 1
  const [row, column, colour] = game.bonus
  const heads = [
    azt("r_before"),
    azt("r_rows", row),
    azt("r_cols", column),
    azt("r_colours", colour),
    azt("r_score"),
  ]
  const line = (seat: number) => {
    const [rows, columns, colours, bonus] = game.final![seat]
    return html`<tr><td><b>${azSeatName(game.names, seat)}${winners.includes(seat) ? " 🏆" : ""}</b></td>
      ${[game.score[seat] - bonus, rows, columns, colours].map(n => html`<td>${n}</td>`)}
      <td><b>${game.score[seat]}</b></td></tr>`
  }
  const body = html`<div class="lvwin">${azt(winners.length > 1 ? "r_shared" : "r_winner", names)}</div>
    ${tied ? html`<div class="tknote">${azt("r_tiebreak")}</div>` : null}
    <table class="nttbl azresult"><thead><tr><th></th>${heads.map(head => html`<th>${head}</th>`)}</tr></thead>
      <tbody>${ranking(game).map(line)}</tbody></table>`
  azDlg(
    azt("result_title"),
    body,
    [
      [azt("play_again"), "start", () => azNewGame(null)],
      [`▶ ${t("replay")}`, undefined, () => openReplay(AZ.last)],
      [azt("az_close"), "quiet"],
    ],
    true,
  )
}
