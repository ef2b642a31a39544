import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, noteRow, numbers, seatRow, settingRows } from "../table/rows.ts"
import { RK_KINDS } from "./defaults.ts"
import { rkKinds, rkNewGame } from "./flow.ts"
import { type RkJournal, rkLoadSave } from "./journal.ts"
import { rkShowHelp } from "./sheets.ts"
import { rkt } from "./texts.ts"

const SEAT_COLOURS = ["var(--red)", "var(--blue)", "var(--green)", "var(--orange)"]
const NAME_LENGTH = 14

function open(save: RkJournal | null): void {
  go("rkgame")
  rkNewGame(save)
}

function continueLabel({ acts }: RkJournal): string {
  const r = acts.filter(code => code === "+").length + 1
  return `${rkt("rk_continue")} (${rkt("rk_round", { r })})`
}

export function rkRenderHome(): void {
  const rk = S.rk
  const rows = settingRows(rk, rkRenderHome)
  const onOff = (key: string, field: "bonus" | "two" | "blitz" | "partners" | "markers" | "log") =>
    rows.onOff(rkt(key), field, rkt("rk_on"), rkt("rk_off"))
  const kinds = rkKinds()
  const kindsOnOffer = labelled(RK_KINDS, kind => rkt(kind === "human" ? "rk_human" : "rk_computer"))
  const seats = kinds.map((kind, seat) => {
    const standard = kind === "ai" ? rkt("rk_ai_name", { n: seat }) : rkt("rk_player_name", { n: seat + 1 })
    return seatRow({
      colour: SEAT_COLOURS[rk.partners ? seat % 2 : seat],
      name: rows.seatName("names", seat, standard, NAME_LENGTH),
      // somebody plays in the first seat
      kind: seat > 0 ? rows.seatChips("kinds", seat, kindsOnOffer) : undefined,
    })
  })
  const saved = rkLoadSave()
  drawFirstPage("rkSetup", {
    title: rkt("rk_title"),
    columns: [
      [
        rows.pick(rkt("rk_players"), "n", numbers(2, 4), n => (n < 4 ? { partners: false } : {})),
        ...seats,
        kinds.lastIndexOf("human") > 0 && noteRow(rkt("rk_hotseat_note")),
      ],
      [
        !rk.markers && onOff("bonus_rule", "bonus"),
        rk.n === 2 && onOff("two_player_rule", "two"),
        onOff("blitz_rule", "blitz"),
        rk.n === 4 && onOff("partners_rule", "partners"),
        onOff("marker_rule", "markers"),
        rk.markers && rows.pick(rkt("marker_rounds_label"), "mrounds", numbers(1, 12)),
        onOff("settings_show_log", "log"),
      ],
    ],
    saved: saved && { resume: [continueLabel(saved), () => open(saved)], decisions: saved.acts.length },
    start: [rkt("rk_start"), () => open(null)],
    more: [[rkt("rk_rules"), rkShowHelp]],
  })
}
