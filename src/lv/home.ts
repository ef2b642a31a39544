import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { headingRow, labelled, noteRow, numbers, seatRow, settingRows } from "../table/rows.ts"
import { SEAT_TYPES } from "../table/seats.ts"
import { fillOf } from "./art.ts"
import {
  LV_EXPANSION_KEYS,
  LV_MAX_SEATS,
  LV_MIN_BY_PLAYERS,
  LV_MIN_CASINO,
  LV_ROUNDS,
  LV_SEAT_COLOURS,
  LV_SKILLS,
  type LvExpansions,
} from "./box.ts"
import { LV_TIES } from "./defaults.ts"
import { lvNewGame } from "./flow.ts"
import { lvLoadSave, lvRoundOfSave } from "./journal.ts"
import { lvShowHelp, lvShowStats } from "./sheets.ts"
import type { LvJournal } from "./state.ts"
import { lvt, standardName } from "./texts.ts"

const PACES: Record<number, string> = { 300: "lv_fast", 700: "lv_normal", 1300: "lv_slow" }

const named = <T extends string>(prefix: string, values: readonly T[]) =>
  labelled(values, value => lvt(prefix + value))

function open(journal: LvJournal | null): void {
  go("lvgame")
  lvNewGame(journal)
}

export function lvRenderHome(): void {
  const { lv } = S
  const rows = settingRows(lv, lvRenderHome)
  const onOff = (key: string, field: Parameters<typeof rows.onOff>[1]) =>
    rows.onOff(lvt(key), field, lvt("lv_on"), lvt("lv_off"))
  const tie = rows.pick(lvt("set_tie_head"), "tie", named("tie_", LV_TIES))
  tie.classList.add("lvties")
  const game = [
    headingRow(lvt("set_players")),
    rows.pick(lvt("set_num"), "n", numbers(2, LV_MAX_SEATS)),
    ...LV_SEAT_COLOURS.slice(0, lv.n).map((colour, seat) =>
      seatRow({
        colour: fillOf(colour),
        name: rows.seatName("names", seat, standardName(lv.types[seat], seat)),
        kind: rows.seatChips("types", seat, named("", SEAT_TYPES)),
        level: lv.types[seat] === "computer" && rows.seatChips("skills", seat, named("skill_", LV_SKILLS)),
        levelLabel: lvt("skill"),
      }),
    ),
    headingRow(lvt("set_game")),
    onOff("set_white_on", "white"),
    tie,
    onOff("set_money_open", "money_open"),
  ]
  /** Those that would do nothing beside the other choices. */
  const idle: Partial<LvExpansions> = {
    exp_minmoney: LV_MIN_BY_PLAYERS[lv.n] === LV_MIN_CASINO,
    exp_white5: !lv.white || lv.n < LV_MAX_SEATS,
    exp_joker: !lv.exp_action,
  }
  const whiteDice = lv.white && (lv.n < LV_MAX_SEATS || lv.exp_white5)
  const extras = [
    headingRow(lvt("lv_exp_head")),
    noteRow(lvt("set_exp_note")),
    ...LV_EXPANSION_KEYS.map(key => !idle[key] && onOff(key.replace("exp", "set"), key)),
    headingRow(lvt("set_helpers")),
    onOff("set_show_pay", "show_payout"),
    whiteDice && lv.show_payout && onOff("set_white_grey", "white_grey"),
    whiteDice && onOff("set_white_sum", "white_sum"),
    onOff("set_pay_wait", "payout_wait"),
    headingRow(lvt("set_comfort")),
    onOff("set_animate", "animate"),
    onOff("set_log", "log"),
    rows.pick(
      lvt("lv_delay_chips"),
      "delay",
      labelled([300, 700, 1300], ms => lvt(PACES[ms])),
    ),
  ]
  const saved = lvLoadSave()
  drawFirstPage("lvSetup", {
    title: lvt("lv_title"),
    columns: [game, extras],
    saved: saved && {
      resume: [
        `${lvt("lv_continue")} (${lvt("round_of", lvRoundOfSave(saved), LV_ROUNDS)})`,
        () => open(saved),
      ],
      decisions: saved.acts.length,
    },
    start: [lvt("lv_start"), () => open(null)],
    more: [
      [lvt("statistics"), lvShowStats],
      [lvt("lv_rules"), lvShowHelp],
    ],
  })
}
