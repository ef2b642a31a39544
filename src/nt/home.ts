import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, numbers, settingRows } from "../table/rows.ts"
import { LEVELS } from "../table/seats.ts"
import { NT_SCORINGS } from "./defaults.ts"
import { ntNewGame } from "./flow.ts"
import { NT_MAX_ROUNDS, ntLoadSave } from "./journal.ts"
import { NT_MAX_PLAYERS, NT_MIN_PLAYERS } from "./rules.ts"
import { ntShowHelp, ntShowStats } from "./sheets.ts"
import type { NtJournal } from "./state.ts"
import { ntt } from "./texts.ts"

function open(journal: NtJournal | null): void {
  go("ntgame")
  ntNewGame(journal)
}

export function ntRenderHome(): void {
  const { players, humans } = S.nt
  const rows = settingRows(S.nt, ntRenderHome)
  const saved = ntLoadSave()
  drawFirstPage("ntSetup", {
    title: ntt("nt_title"),
    columns: [
      [
        rows.pick(ntt("nt_players"), "players", numbers(NT_MIN_PLAYERS, NT_MAX_PLAYERS), seats => ({
          humans: Math.min(humans, seats),
        })),
        rows.pick(ntt("nt_humans"), "humans", numbers(0, players)),
        humans < players &&
          rows.pick(
            ntt("nt_diff"),
            "diff",
            labelled(LEVELS, level => ntt(`diff_${level}`)),
          ),
      ],
      [
        rows.pick(ntt("nt_rounds"), "rounds", numbers(1, NT_MAX_ROUNDS)),
        rows.pick(
          ntt("nt_scoring"),
          "scoring",
          labelled(NT_SCORINGS, mode => ntt(`scoring_${mode}`)),
        ),
        rows.onOff(ntt("nt_log"), "log"),
      ],
    ],
    saved: saved && {
      resume: [
        `${ntt("nt_continue")} (${ntt("round_of", { r: saved.rd.length, n: saved.rounds })})`,
        () => open(saved),
      ],
      decisions: saved.rd.map(({ moves }) => moves).join("").length,
    },
    start: [ntt("nt_start"), () => open(null)],
    more: [
      [ntt("nt_stats"), ntShowStats],
      [ntt("nt_help"), ntShowHelp],
    ],
  })
}
