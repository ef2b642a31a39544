import { append, html } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import type { BoardSpec } from "../board.ts"
import type { Card } from "../cards.ts"
import { answers, chart, note } from "../dialog.ts"
import { cgCard, laid } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { asObject, cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { fwAiColor, fwAiPlay } from "./ai.ts"
import { FourWhistMatch, type FourWhistRound, fwRed, WHIST_TARGET } from "./rules.ts"
import "./style.css"

export class FourWhistWindow extends TrickWindow<FourWhistRound, FourWhistMatch> {
  static override GID = "fwhist"
  static override PREFIX = "fw"
  static override PLAYERS_KEY = "fw_players" as const
  static override PLAYER_CHOICES = [4]
  static override RULES_DIR = "Fyrmanswhist"
  static override DECISIONS = ["play", "resolveColor"]

  /** The colour of the card that the person is to lay underneath. */
  private picksRed = false

  override playersLabelKey(): string {
    return "fw_lobby_note"
  }

  override preparePlayers(): void {
    this.num_players = 4
  }

  // Deciding

  override buildMatch(rng: PkRng): FourWhistMatch {
    return new FourWhistMatch(4, { ...this.settings }, rng)
  }

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "color") round.resolveColor(seat, fwAiColor(round, seat, this.difficulty, this.aiRng))
    else round.play(seat, fwAiPlay(round, seat, this.difficulty, this.aiRng))
  }

  override simplestDecide(kind: string, seat: number): void {
    if (kind === "color") this.rnd!.resolveColor(seat, this.rnd!.hands[seat][0])
    else super.simplestDecide(kind, seat)
  }

  h_color(): void {
    this.decision(cgt("fw_color_title"), cgt("fw_color_q"), body => {
      note(body, cgt("fw_color_note"))
      const colours = [
        { label: `♥♦  ${cgt("fw_red")}`, cls: "suitbtn fwcolour red", act: () => this.pickCard(true) },
        { label: `♠♣  ${cgt("fw_black")}`, cls: "suitbtn fwcolour", act: () => this.pickCard(false) },
      ]
      answers(body, colours, 2)
    })
  }

  /** Asks for the colour card; a hand without the wanted colour has to show the other. */
  pickCard(wanted: boolean): void {
    const round = this.rnd!
    this.picksRed = round.hands[HUMAN].some(card => fwRed(card) === wanted) ? wanted : !wanted
    const status = cgt("fw_pick_status", { what: cgt(this.picksRed ? "fw_red" : "fw_black") })
    const ask = () => this.beginSelection(1, 1, confirm, status, cgt("fw_pick_btn"))
    const confirm = ([card]: Card[]) => {
      if (fwRed(card) === this.picksRed) {
        round.resolveColor(HUMAN, card)
        this.done()
      } else {
        ask()
        this.setStatus(cgt("fw_wrong_colour"))
      }
    }
    ask()
  }

  override selectionFits(): boolean {
    return super.selectionFits() && (this.sel?.marked ?? []).every(card => fwRed(card) === this.picksRed)
  }

  // What is shown

  override renderCenter(box: HTMLElement): void {
    const { played, revealed } = this.rnd!
    if (played.size === 0)
      append(
        box,
        html`${revealed.map(([seat, card]) => laid(this.names[seat], cgCard(card, { dim: true })))}`,
      )
    super.renderCenter(box)
  }

  override roundHeadLines({ stage, demander }: FourWhistRound): [string, string] {
    if (stage === "choose") return [this.dealLine(), cgt("fw_choosing")]
    if (demander === null) return [this.dealLine(), cgt("fw_black_game")]
    return [this.dealLine(), cgt("fw_red_game", { name: asObject(this.names[demander]) })]
  }

  override seatInfo(seat: number): string {
    return `${cgt("label_tricks")}: ${this.rnd!.tricks_won[seat]}`
  }

  override boardSpec(): BoardSpec {
    const tricks = this.rnd?.teamTricks() ?? [0, 0]
    return {
      cols: [[cgt("label_tricks")], [cgt("label_score")]],
      rows: this.entityNames().map((name, team) => [name, [[tricks[team]], [this.match!.scores[team]]]]),
    }
  }

  override roundSummary({ result }: FourWhistRound): string[] {
    const { demander, tricks, points } = result!
    return [
      demander === null ? cgt("fw_sum_black") : cgt("fw_sum_red", { name: asObject(this.names[demander]) }),
      ...this.entityNames().map((name, team) =>
        cgt("fw_sum_team", {
          name,
          tricks: tricks[team],
          pts: points[team],
          total: this.match!.scores[team],
        }),
      ),
    ]
  }

  override settingsFields(): SettingsField[] {
    const text = (mode: FourWhistMatch["mode"]) => cgt(mode === "four" ? "fw_mode_four" : "fw_mode_13")
    return [choiceField("fw_mode", cgt("fw_set_mode"), text)]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_fw_title"), [
        [cgt("chart_fw_red"), cgt("chart_fw_red_v")],
        [cgt("chart_fw_black"), cgt("chart_fw_black_v")],
        [cgt("chart_fw_win"), WHIST_TARGET],
      ]),
    }
  }
}
