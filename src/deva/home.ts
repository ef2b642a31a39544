import { $ } from "../kit/page.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { chips, headingRow, labelled, noteRow, numbers, seatRow, settingRows } from "../table/rows.ts"
import { LEVELS } from "../table/seats.ts"
import { M_MODES } from "./defaults.ts"
import { mNewGame, mStartWith } from "./flow.ts"
import { MPLAYER } from "./pieces.ts"
import { mSaved } from "./saved.ts"
import { mRules } from "./sheets.ts"
import { M_SEAT_COLOURS } from "./tables.ts"
import { mt } from "./texts.ts"

const opens = (begin: () => void) => () => {
  $("mHelpBtn").setAttribute("aria-label", mt("rules"))
  go("devagame")
  begin()
}

export function mRenderSetup(): void {
  const { players, types, skills } = S.deva
  const rows = settingRows(S.deva, mRenderSetup)
  const kinds = labelled(["human", ...LEVELS] as const, kind => mt(kind === "human" ? kind : `skill_${kind}`))
  const seats = M_SEAT_COLOURS.slice(0, players).map((colour, seat) => {
    const kind = chips(kinds, types[seat] === "human" ? types[seat] : skills[seat], value =>
      rows.choose(
        value === "human"
          ? { types: types.with(seat, value) }
          : { types: types.with(seat, "computer"), skills: skills.with(seat, value) },
      ),
    )
    // ivory alone would be lost on the paper
    return seatRow({ colour: MPLAYER[colour][colour === "ivory" ? 1 : 0], kind })
  })
  const variants = [
    headingRow(mt("set_game")),
    rows.pick(
      "",
      "mode",
      labelled(M_MODES, mode => mt(`mode_${mode}`)),
    ),
    noteRow(mt("mode_note")),
    headingRow(mt("set_max_out")),
    rows.pick(
      "",
      "maxOut",
      labelled([1, 2], out => mt(`max_out_${out}`)),
    ),
  ]
  const saved = mSaved()
  drawFirstPage("mSetup", {
    title: mt("deva_title"),
    columns: [[rows.pick(mt("players_count"), "players", numbers(2, 4)), ...seats], variants],
    saved: saved && {
      resume: [mt("resume"), opens(() => mStartWith(saved)), "mContinue"],
      decisions: saved.events.length,
    },
    start: [mt("new_game"), opens(mNewGame), "mPlay"],
    more: [[mt("rules"), () => mRules(), "mRulesBtn"]],
  })
}
