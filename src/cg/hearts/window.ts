import type { PkRng } from "../../kit/rng.ts"
import { SFX } from "../../shell/sound.ts"
import type { BoardSpec } from "../board.ts"
import { type Card, cardLabel, cdiff, chas, sumOf } from "../cards.ts"
import { chart } from "../dialog.ts"
import type { HandLook } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { hrAiPass, hrAiPlay } from "./ai.ts"
import { HeartsMatch, type HeartsRound, HR_ALL_POINTS, PASSED } from "./rules.ts"

export class HeartsWindow extends TrickWindow<HeartsRound, HeartsMatch> {
  static override GID = "hearts"
  static override PREFIX = "hr"
  static override PLAYERS_KEY = "hr_players" as const
  static override PLAYER_CHOICES = [3, 4, 5, 6]
  static override RULES_DIR = "Hearts"
  static override DECISIONS = ["play", "resolvePass"]

  /** The person is choosing the cards to pass. */
  passMode = false
  passSel: Card[] = []

  override buildMatch(rng: PkRng): HeartsMatch {
    return new HeartsMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "pass") round.resolvePass(seat, hrAiPass(round, seat, this.difficulty, this.aiRng))
    else round.play(seat, hrAiPlay(round, seat, this.difficulty, this.aiRng))
  }

  override simplestDecide(kind: string, seat: number): void {
    if (kind === "pass") this.rnd!.resolvePass(seat, this.rnd!.hands[seat].slice(0, PASSED))
    else super.simplestDecide(kind, seat)
  }

  /** Who tries to take every point; null for a seat that hasn't thought about it. */
  override get plans(): (boolean | null)[] {
    const { shoot, shoot_checked } = this.rnd!
    return shoot.map((tries, seat) => (shoot_checked.has(seat) ? tries : null))
  }

  override set plans(stored: unknown) {
    const { shoot, shoot_checked } = this.rnd!
    for (const seat of shoot.keys()) {
      const tries = Array.isArray(stored) ? stored[seat] : null
      if (typeof tries !== "boolean") continue
      shoot[seat] = tries
      shoot_checked.add(seat)
    }
  }

  /** Who gets the person's cards, in words. */
  private get receiver(): string {
    return cgt(`hr_to_${this.rnd!.pass_dir}`)
  }

  /** The cards the person was passed, for as long as they are marked. */
  private get received(): Card[] {
    return this.rnd!.tricks_played === 0 ? this.rnd!.received[HUMAN] : []
  }

  override roundStarted(round: HeartsRound): void {
    this.passMode = false
    if (round.pass_dir !== "hold") this.logLine(cgt("hr_log_pass_dir", { to: this.receiver }))
  }

  h_pass(): void {
    this.passMode = true
    this.passSel = []
    this.askPass()
    this.setNext(cgt("hr_pass_btn"), () => this.confirmPass())
    this.render()
  }

  private askPass(): void {
    this.setStatus(cgt("hr_pass_status", { to: this.receiver }))
  }

  override onHandClick(card: Card): boolean {
    if (!this.passMode) return false
    if (chas(this.passSel, card)) this.passSel = cdiff(this.passSel, [card])
    else if (this.passSel.length < PASSED) this.passSel.push(card)
    this.askPass()
    SFX.click()
    this.render()
    return true
  }

  override selectionFits(): boolean {
    return !this.passMode || this.passSel.length === PASSED
  }

  confirmPass(): void {
    if (!this.passMode) return
    if (!this.selectionFits()) {
      this.setStatus(cgt("hr_pass_need3"))
      return
    }
    this.passMode = false
    this.setNext(null)
    this.rnd!.resolvePass(HUMAN, this.passSel)
    this.done()
  }

  override handBanner(): string {
    if (this.passMode) return cgt("sel_count", { n: this.passSel.length, hi: PASSED })
    return this.received.length > 0 ? cgt("hr_received_hint") : ""
  }

  override cardStyle(card: Card, mustPlay: boolean, legal: readonly Card[]): HandLook {
    if (this.passMode) return { sel: chas(this.passSel, card) }
    return { pick: mustPlay && chas(legal, card), cls: chas(this.received, card) ? "recv" : "" }
  }

  override explainIllegal(card: Card): void {
    const { led_suit, tricks_played, lowest_club, hands } = this.rnd!
    if (hands[HUMAN].some(held => held[1] === led_suit)) super.explainIllegal(card)
    else if (led_suit) this.setStatus(cgt("hr_no_points_first"))
    else if (tricks_played === 0) this.setStatus(cgt("hr_must_lead_club", { card: cardLabel(lowest_club) }))
    else this.setStatus(cgt("hr_hearts_not_broken"))
  }

  override roundHeadLines(round: HeartsRound): [string, string] {
    return [
      `${cgt("label_round")} ${this.roundNo}    ${cgt("hr_label_pass")}: ${cgt(`hr_pass_${round.pass_dir}`)}`,
      `${cgt(round.broken ? "hr_broken" : "hr_not_broken")}    ${cgt("hr_limit_line", { n: this.match!.limit })}`,
    ]
  }

  override seatInfo(seat: number): string {
    return `${cgt("hr_label_taken")}: ${this.rnd!.taken(seat)}`
  }

  override boardSpec(): BoardSpec {
    const taken = this.names.map((_, seat) => this.rnd?.taken(seat) ?? 0)
    return {
      cols: [[cgt("hr_label_taken")], [cgt("label_score")]],
      rows: this.names.map((name, seat) => [
        name,
        [[taken[seat], taken[seat] > 0 ? "bad" : null], [this.match!.scores[seat]]],
      ]),
      foot: ["Σ", [sumOf(taken), ""]],
    }
  }

  override roundSummary({ moon, round_points }: HeartsRound): string[] {
    const lines = this.names.map((name, seat) =>
      cgt("hr_sum_line", { name, pts: round_points[seat], score: this.match!.scores[seat] }),
    )
    return moon === null ? lines : [cgt("hr_sum_moon", { name: this.names[moon] }), ...lines]
  }

  override settingsFields(): SettingsField[] {
    return [["check", "hr_jd", cgt("hr_set_jd")], choiceField("hr_limit", cgt("hr_set_limit"))]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_hr_title"), [
        [cgt("chart_hr_heart"), 1],
        [cgt("chart_hr_queen"), 13],
        [cgt("chart_hr_other"), 0],
        [cgt("chart_hr_total"), HR_ALL_POINTS],
        [cgt("chart_hr_moon"), cgt("chart_hr_moon_val")],
        [cgt("chart_hr_jd"), -10],
      ]),
    }
  }
}
