/*
 * Builds the sheets for rules, statistics and result and opens each under the same dialog id. The
 * statistics come from the settings, the result from the running game, and neither sheet counts
 * anything itself: `finish` in the screen has done so before the result appears.
 */
import { html } from "../kit/markup.ts"
import { openDialog } from "../shell/dialog.ts"
import { openReplay } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { t } from "../shell/texts.ts"
import { KL_DEFAULTS } from "./defaults.ts"
import { ranking, winners } from "./rules.ts"
import { change, KL } from "./state.ts"
import { klt, seatName } from "./texts.ts"

/**
 * The warning about the last turns uses this id too, so one test tells the screen whether a
 * computer has to wait.
 */
export const DIALOG = "klDlg"

/**
 * Each topic needs two texts, `help_h_` for its heading and `help_` for its body, shown in this
 * order.
 */
const TOPICS = ["what", "turn", "points", "end", "stoves", "helpers", "taps", "computer"]

export function showRules(): void {
  const body = html`${TOPICS.map(
    topic =>
      html`<h3 class="ntsh">${klt(`help_h_${topic}`)}</h3><div class="tktext">${klt(`help_${topic}`)}</div>`,
  )}`
  openDialog(DIALOG, {
    title: klt("kl_rules"),
    body,
    wide: true,
    buttons: [{ label: klt("kl_close"), kind: "start" }],
  })
}

/**
 * Before the first counted game there is just a dash, and no button to reset.
 */
export function showStatistics(): void {
  const { games, wins, best_score, best_name } = S.kl.stats
  const names = Object.entries(wins).sort((a, b) => b[1] - a[1])
  const body = games
    ? html`<div class="ntsl">${klt("stats_games", { n: games })}</div>
        <div class="ntsl">${klt("stats_best", { n: best_score, name: best_name })}</div>
        <h3 class="ntsh">${klt("stats_wins")}</h3>
        ${names.map(([name, won]) => html`<div class="ntsl"><span>${name}</span><b>${won}</b></div>`)}`
    : html`<div class="tktext">–</div>`
  const reset = () => {
    // The defaults are cloned because `finish` counts into the stats object in place and would
    // otherwise change the defaults themselves.
    change({ stats: structuredClone(KL_DEFAULTS.stats) })
    showStatistics()
  }
  openDialog(DIALOG, {
    title: klt("statistics"),
    body,
    wide: true,
    buttons: [
      ...(games ? [{ label: klt("stats_reset"), kind: "quiet" as const, action: reset }] : []),
      { label: klt("kl_close"), kind: "start" },
    ],
  })
}

/**
 * Does nothing unless the game is over.
 */
export function showResult(again: () => void): void {
  const game = KL.g
  if (!game?.table.over) return
  const { table, names } = game
  const won = winners(table)
  const wonNames = won.map(seat => seatName(names, seat)).join(", ")
  const best = Math.max(...table.score)
  // Looks at points alone. Two seats with 40 points and 3 and 5 broken tiles give one winner, yet
  // the note on the tiebreak is shown.
  const tied = table.score.filter(points => points === best).length > 1
  // The mirror stove has no painted motifs and so no parts; heading and cells of that column must
  // be left out together.
  const parts = table.stove.parts.length > 0
  const body = html`<p class="lvwin">${
    won.length > 1 ? klt("r_shared", { names: wonNames }) : klt("r_winner", { name: wonNames })
  }</p>
    ${tied ? html`<div class="tknote">${klt("r_tiebreak")}</div>` : null}
    <table class="nttbl klresult"><thead><tr><th></th><th>${klt("r_courses")}</th>${
      parts ? html`<th>${klt("r_parts")}</th>` : null
    }<th>${klt("r_broken")}</th><th>${klt("r_score")}</th></tr></thead><tbody>${ranking(table).map(
      seat => html`<tr><td><b>${seatName(names, seat)}${won.includes(seat) ? " 🏆" : ""}</b></td>
        <td>${table.courses[seat]}</td>${parts ? html`<td>${table.parts[seat]}</td>` : null}
        <td>${table.broken[seat]}</td><td><b>${table.score[seat]}</b></td></tr>`,
    )}</tbody></table>`
  openDialog(DIALOG, {
    title: klt("result_title"),
    body,
    wide: true,
    buttons: [
      { label: klt("play_again"), kind: "start", action: again },
      { label: `▶ ${t("replay")}`, action: () => openReplay(KL.last) },
      { label: klt("kl_close"), kind: "quiet" },
    ],
  })
}
