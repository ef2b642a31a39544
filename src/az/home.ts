import { draw } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { headingRow, labelled, noteRow, numbers, seatRow, settingRows } from "../table/rows.ts"
import { LEVELS, SEAT_TYPES } from "../table/seats.ts"
import { AZ_LOOKS, AZ_MODE_ORDER, AZ_STARTERS, AZ_THINKING } from "./defaults.ts"
import { azNewGame } from "./flow.ts"
import { type AzJournal, azLoadSave, azSaveRound } from "./journal.ts"
import { azShowHelp, azShowStats } from "./sheets.ts"
import { azt } from "./texts.ts"
import { AZ_SEAT_COLOURS, azHubSvg, azPaintTiles } from "./tiles.ts"

const HELPERS = [
  "show_legal",
  "show_preview",
  "show_projection",
  "round_wait",
  "warn_last",
  "show_log",
] as const

const PACES = [
  [250, "az_fast"],
  [600, "az_normal"],
  [1200, "az_slow"],
] as const

const named = <T extends string>(prefix: string, values: readonly T[]) =>
  labelled(values, value => azt(prefix + value))

function open(journal: AzJournal | null): void {
  go("azgame")
  azNewGame(journal)
}

export function azRenderHome(): void {
  azPaintTiles()
  const az = S.az
  const rows = settingRows(az, azRenderHome)
  const onOff = (field: "special" | (typeof HELPERS)[number]) =>
    rows.onOff(azt(`s_${field}`), field, azt("az_on"), azt("az_off"))
  const seats = Array.from({ length: az.n }, (_, seat) => seat)
  const starters = labelled(AZ_STARTERS.slice(0, az.n), seat => `${Number(seat) + 1}`)
  const paces = PACES.map(([ms, key]) => [ms, azt(key)] as const)
  const players = [
    headingRow(azt("az_players")),
    rows.pick(azt("s_count"), "n", numbers(2, 4), n => (Number(az.starter) >= n ? { starter: "0" } : {})),
    ...seats.map(seat =>
      seatRow({
        colour: AZ_SEAT_COLOURS[seat],
        name: rows.seatName("names", seat, azt("s_seat", seat + 1)),
        kind: rows.seatChips("types", seat, named("s_", SEAT_TYPES)),
        level: az.types[seat] === "computer" && rows.seatChips("skills", seat, named("s_", LEVELS)),
      }),
    ),
    rows.pick(azt("az_starter"), "starter", [...starters, ["random", azt("az_random")]]),
    headingRow(azt("az_board")),
    rows.pick("", "mode", named("m_", AZ_MODE_ORDER)),
    noteRow(azt(`m_${az.mode}_note`)),
    onOff("special"),
    rows.pick(azt("az_look"), "look", named("look_", AZ_LOOKS)),
  ]
  const helpers = [
    headingRow(azt("az_helpers")),
    ...HELPERS.map(field => (field !== "show_preview" || az.show_legal) && onOff(field)),
    rows.pick(azt("az_speed"), "delay", paces),
    seats.some(seat => az.types[seat] === "computer" && az.skills[seat] === "hard") &&
      rows.pick(
        azt("s_think"),
        "think",
        labelled(AZ_THINKING, seconds => seconds.toLocaleString(S.ui)),
      ),
  ]
  const saved = azLoadSave()
  // the picture above the choices shows the look that is chosen
  const picture = $("azSetup").querySelector(".crest > span")
  if (picture) draw(picture, azHubSvg())
  drawFirstPage("azSetup", {
    title: azt("az_title"),
    columns: [players, helpers],
    saved: saved && {
      resume: [`${azt("az_continue")} (${azt("round_no", azSaveRound(saved))})`, () => open(saved)],
      decisions: saved.acts.length,
    },
    start: [azt("az_start"), () => open(null)],
    more: [
      [azt("statistics"), azShowStats],
      [azt("az_rules"), azShowHelp],
    ],
  })
}
