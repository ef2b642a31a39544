import type { PkRng } from "../../kit/rng.ts"
import { dash } from "../../shell/texts.ts"
import { type BoardSpec, type DealItem, signedCell } from "../board.ts"
import type { Card } from "../cards.ts"
import { chart } from "../dialog.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { chAiDecide, chAiPlay } from "./ai.ts"
import {
  CH_CALL,
  CH_CLASSES,
  CH_HAND,
  CH_LAST,
  CH_LAST_DEUCE,
  CH_POINTS,
  ChicagoMatch,
  type ChicagoRound,
  chClassName,
  NO_EXCHANGE,
} from "./rules.ts"

/** What the log's events gave points for. */
const ITEMS: Record<string, string> = {
  ch_log_best: "ch_item_best",
  ch_log_last: "chart_ch_last",
  ch_log_chicago_ok: "ch_title",
  ch_log_chicago_fail: "ch_title",
}

const classText = (name: unknown) => cgt(`ch_cls_${name}`)

export class ChicagoWindow extends TrickWindow<ChicagoRound, ChicagoMatch> {
  static override GID = "chicago"
  static override PREFIX = "ch"
  static override PLAYERS_KEY = "ch_players" as const
  static override PLAYER_CHOICES = [2, 3, 4, 5]
  static override RULES_DIR = "Chicago"
  static override DECISIONS = ["play", "resolveExchange", "resolveCall"]

  override playersLabelKey(): string {
    return "lobby_players_ch"
  }

  // Deciding

  override buildMatch(rng: PkRng): ChicagoMatch {
    return new ChicagoMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "play") round.play(seat, chAiPlay(round, seat, this.difficulty, this.aiRng))
    else chAiDecide(round, seat, this.difficulty, this.aiRng)
  }

  override simplestDecide(kind: string, seat: number): void {
    if (kind === "exchange") this.rnd!.resolveExchange(seat, [])
    else if (kind === "call") this.rnd!.resolveCall(seat, false)
    else super.simplestDecide(kind, seat)
  }

  /** The person's poker hand, or why he isn't asked for an exchange. */
  private get hold(): string {
    const round = this.rnd!
    return round.eligible(HUMAN)
      ? cgt("ch_you_hold", { what: classText(chClassName(round.hands[HUMAN])) })
      : cgt("ch_barred", { n: NO_EXCHANGE })
  }

  override roundStarted(round: ChicagoRound): void {
    for (const seat of round.order)
      if (!round.eligible(seat))
        this.logLine(cgt("ch_log_barred", { name: this.names[seat], n: NO_EXCHANGE }))
  }

  h_exchange(): void {
    const round = this.rnd!
    const exchange = (cards: Card[]) => {
      round.resolveExchange(HUMAN, cards)
      this.done()
    }
    const status = cgt("ch_ex_status", { k: round.xround, n: round.swaps })
    this.beginSelection(0, CH_HAND, exchange, status, cgt("ch_ex_btn"), this.hold)
  }

  h_call(): void {
    const call = (yes: boolean) => () => {
      this.rnd!.resolveCall(HUMAN, yes)
      this.done()
    }
    const choices = [
      { label: cgt("ch_call_btn"), act: call(true), primary: true },
      { label: cgt("ch_nocall_btn"), act: call(false) },
    ]
    this.buttonsDialog(cgt("ch_call_title"), cgt("ch_call_q"), choices, cgt("ch_call_note"))
  }

  // What is shown

  override handBanner(): string {
    if (this.sel) return super.handBanner()
    const { stage } = this.rnd!
    return stage === "exchange" || stage === "call" ? this.hold : ""
  }

  override seatInfo(seat: number): string {
    const { tricks_played, tricks_won, announced } = this.rnd!
    if (tricks_played > 0) return `${cgt("label_tricks")}: ${tricks_won[seat]}`
    return announced.length > 0 ? classText(announced[announced.length - 1][seat]) : ""
  }

  override roundHeadLines({ xround, swaps, stage, caller }: ChicagoRound): [string, string] {
    const called = caller === null ? "" : `${dash()}${cgt("ch_called", { name: this.names[caller] })}`
    const state = stage === "done" ? "" : `${cgt(`ch_stage_${stage}`)}${called}    `
    return [
      `${this.dealLine()}    ${cgt("ch_exchange")} ${xround}/${swaps}`,
      state + cgt("ch_target_line", { n: this.match!.target }),
    ]
  }

  override boardSpec(): BoardSpec {
    return {
      cols: [[cgt("ch_round_pts")], [cgt("label_score")]],
      rows: this.names.map((name, seat) => [
        name,
        [signedCell(this.rnd?.delta[seat] ?? 0), [this.match!.scores[seat]]],
      ]),
    }
  }

  override logExtraNames(values: Record<string, unknown>): void {
    for (const key of ["what", "hand"]) if (key in values) values[key] = classText(values[key])
  }

  override roundSummary({ royal, delta, caller, tricks_won }: ChicagoRound): string[] {
    if (royal !== null) return [cgt("ch_sum_royal", { name: this.names[royal] })]
    const lines = this.names.map((name, seat) =>
      cgt("ch_sum_line", { name, d: delta[seat], total: this.match!.scores[seat] }),
    )
    if (caller === null) return lines
    const ok = cgt(tricks_won[caller] === CH_HAND ? "ch_ok" : "ch_failed")
    return [...lines, cgt("ch_sum_called", { name: this.names[caller], ok })]
  }

  override dealItems(): DealItem[] {
    const scored = this.rnd!.log_events.filter(([, values]) => "pts" in values)
    return scored.map(([key, { player, pts, hand, after }]) => [
      cgt(after ? "ch_item_after" : ITEMS[key], { n: after, what: classText(hand) }),
      [this.names[player as number], signedCell(pts as number)[0]],
    ])
  }

  override finalMessage(winners: readonly number[], names: readonly string[]): string {
    const royal = this.match!.royal_winner
    return royal === null ? super.finalMessage(winners, names) : cgt("ch_sum_royal", { name: names[royal] })
  }

  override settingsFields(): SettingsField[] {
    return [
      choiceField("ch_swaps", cgt("ch_set_swaps"), n => cgt("ch_swaps_n", { n })),
      choiceField("ch_target", cgt("ch_set_target")),
    ]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_ch_title"), [
        ...CH_CLASSES.slice(1).map(name => [cgt(`chart_ch_${name}`), CH_POINTS[name]] as const),
        [cgt("chart_ch_last"), CH_LAST],
        [cgt("chart_ch_last_deuce"), CH_LAST_DEUCE],
        [cgt("chart_ch_chicago"), `+${CH_CALL} / -${CH_CALL}`],
      ]),
    }
  }
}
