import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, noteRow, numbers, scoreRow, settingRows } from "../table/rows.ts"
import { LEVELS } from "../table/seats.ts"
import { hrNewGame } from "./flow.ts"
import { hrLoadSave, hrSavePhase } from "./journal.ts"
import { hrShowHelp } from "./sheets.ts"
import type { HrJournal } from "./state.ts"
import { hrt } from "./texts.ts"

const PACES: Record<number, string> = { 250: "speed_fast", 500: "speed_normal", 1000: "speed_slow" }

function open(journal: HrJournal | null): void {
  go("hrgame")
  hrNewGame(journal)
}

export function hrRenderHome(): void {
  const rows = settingRows(S.hr, hrRenderHome)
  const onOff = (key: string, field: Parameters<typeof rows.onOff>[1]) =>
    rows.onOff(hrt(key), field, hrt("hr_on"), hrt("hr_off"))
  const saved = hrLoadSave()
  drawFirstPage("hrSetup", {
    title: hrt("hr_title"),
    columns: [
      [
        noteRow(hrt("app_tagline")),
        rows.pick(hrt("set_players"), "n", numbers(2, 5)),
        rows.pick(
          hrt("set_difficulty"),
          "diff",
          labelled(LEVELS, level => hrt(`diff_${level}`)),
        ),
        rows.pick(
          hrt("set_series"),
          "series",
          labelled([1, 3], games => hrt(`series_${games}`)),
        ),
        onOff("set_apprentice", "apprentice"),
      ],
      [
        onOff("lbl_arrows_on", "arrows"),
        onOff("set_projection", "projection"),
        onOff("set_feed", "feed"),
        rows.pick(
          hrt("set_speed"),
          "speed",
          labelled([250, 500, 1000], ms => hrt(PACES[ms])),
        ),
        scoreRow(`${hrt("hr_winner_you")} ${S.hr.wins} / ${S.hr.games}`),
      ],
    ],
    saved: saved && {
      resume: [`${hrt("hr_continue")} (${hrt("lbl_phase_n", { n: hrSavePhase(saved) })})`, () => open(saved)],
      // a championship has got somewhere with its first game
      decisions: saved.series && saved.series.game > 1 ? undefined : saved.acts.length,
    },
    start: [hrt("hr_start"), () => open(null)],
    more: [[hrt("hr_rules"), hrShowHelp]],
  })
}
