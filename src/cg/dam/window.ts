import { append } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import { SFX } from "../../shell/sound.ts"
import type { BoardSpec } from "../board.ts"
import { cardLabel } from "../cards.ts"
import { answers, chart, note, shownCards } from "../dialog.ts"
import { cardRow, cgBack, cgCard, handCard, place, topCard } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import type { TableOptions } from "../table.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { damAiDecide } from "./ai.ts"
import { DAM_ROW, DamMatch, type DamRound, damValue } from "./rules.ts"
import "./style.css"

export class DamWindow extends TrickWindow<DamRound, DamMatch> {
  static override GID = "dam"
  static override PREFIX = "dam"
  static override PLAYERS_KEY = "dam_players" as const
  static override PLAYER_CHOICES = [2, 3, 4, 5, 6]
  static override RULES_DIR = "Dam"
  static override DECISIONS = ["resolveTake", "resolveKeep"]

  override playersLabelKey(): string {
    return "lobby_players_dam"
  }

  // Deciding

  override buildMatch(rng: PkRng): DamMatch {
    return new DamMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(_kind: string, seat: number): void {
    damAiDecide(this.rnd!, seat, this.difficulty, this.aiRng)
  }

  /** What is pushed along the row stays hidden. */
  override paceOf(kind: string): string {
    return kind === "take" ? "play" : kind
  }

  override simplestDecide(kind: string, seat: number): void {
    if (kind === "take") this.rnd!.resolveTake(seat, "pile")
    else this.rnd!.resolveKeep(seat, this.rnd!.mustKeep())
  }

  h_take(): void {
    this.setStatus(cgt("dam_take_status"))
  }

  override onHotspot(tag: string): boolean {
    if (!this.waitsFor("take")) return false
    if (tag !== "pile" && !(tag === "discard" && this.rnd!.canTakeDiscard())) return false
    SFX.flip()
    this.rnd!.resolveTake(HUMAN, tag)
    this.done()
    return true
  }

  h_keep(): void {
    const round = this.rnd!
    const { pos } = round
    const held = round.held!
    const decide = (keep: boolean) => () => {
      round.resolveKeep(HUMAN, keep)
      this.done()
    }
    const prompt = cgt("dam_keep_q", { card: cardLabel(held), v: damValue(held), n: pos + 1 })
    this.decision(cgt("dam_keep_title"), prompt, body => {
      const v = round.valueKnown(HUMAN, pos)
      shownCards(body, [cgCard(held, { size: "lg" })])
      if (v === null) note(body, cgt("dam_keep_unknown"))
      else note(body, cgt("dam_keep_known", { card: cardLabel(round.rows[HUMAN][pos]), v }))
      if (pos === DAM_ROW - 1) note(body, cgt("dam_keep_last"), "warn")
      if (round.mustKeep()) note(body, cgt("dam_must_keep"), "warn")
      const choices = [
        { label: cgt("dam_keep_btn"), act: decide(true), primary: true },
        { label: cgt("dam_throw_btn"), act: decide(false), enabled: !round.mustKeep() },
      ]
      answers(body, choices, 2)
    })
  }

  // What is shown

  override renderCenter(box: HTMLElement): void {
    const round = this.rnd!
    const { pile, discard, held } = round
    const taking = this.waitsFor("take")
    const backs = pile.length > 0 ? [cgBack()] : []
    append(
      box,
      place({ label: cgt("dam_pile"), count: pile.length, cards: backs, hot: "pile", active: taking }),
    )
    const active = taking && round.canTakeDiscard()
    append(box, place({ label: cgt("dam_discard"), cards: topCard(discard), hot: "discard", active }))
    if (held && (this.replaying || this.waitsFor("keep")))
      append(box, place({ label: cgt("dam_held"), cards: [cgCard(held, { cls: "pick" })] }))
  }

  override oppEl(round: DamRound, seat: number, { reveal }: TableOptions = {}): HTMLElement {
    const open = reveal || !round.need
    const cards = round.rows[seat].map(card => cgCard(card, { size: "sm", back: !open }))
    return this.seatEl(seat, cardRow(cards, "sm"), { cls: open && !reveal ? "turned" : "" })
  }

  override drawHand(round: DamRound): void {
    const cards = round.rows[HUMAN].map((card, i) => {
      if (!round.need) return handCard(card, null, "lg")
      const seen = round.known[HUMAN].has(i)
      const pick = this.waitsFor("keep") && i === round.pos
      return handCard(card, null, "lg", { back: !seen, cls: seen ? "recv" : "", pick })
    })
    this.showHand([], this.handRows(cards, "lg"))
  }

  override handBanner(): string {
    if (this.waitsFor("take")) return cgt("dam_take_hint")
    return this.waitsFor("keep") ? cgt("dam_keep_hint", { n: this.rnd!.pos + 1 }) : ""
  }

  override seatInfo(seat: number): string {
    const { sums } = this.rnd!
    return sums ? `${cgt("dam_sum")}: ${sums[seat]}` : ""
  }

  override roundHeadLines(round: DamRound): [string, string] {
    const deal = this.dealLine(this.match!.total_rounds, "dam_round")
    return [`${deal}    ${cgt("dam_pile")}: ${round.pile.length}`, ""]
  }

  override boardSpec(): BoardSpec {
    return {
      cols: [[cgt("dam_sum")], [cgt("label_score")]],
      rows: this.names.map((name, seat) => [
        name,
        [[this.rnd?.sums?.[seat] ?? "?"], [this.match!.scores[seat]]],
      ]),
    }
  }

  override logExtraNames(values: Record<string, unknown>): void {
    if (values.src) values.src = cgt(`dam_src_${values.src}`)
    if (values.card === "") values.card = cgt("dam_hidden_card")
  }

  override roundSummary({ sums }: DamRound): string[] {
    return this.names.map((name, seat) =>
      cgt("dam_sum_line", { name, s: sums![seat], total: this.match!.scores[seat] }),
    )
  }

  override settingsFields(): SettingsField[] {
    return [choiceField("dam_rounds", cgt("dam_set_rounds"), n => cgt("dam_rounds_n", { n }))]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_dam_title"), [
        [cgt("chart_dam_ace"), 1],
        [cgt("chart_dam_num"), "2 - 10"],
        [cgt("chart_dam_jack"), 11],
        [cgt("chart_dam_king"), 13],
        [cgt("chart_dam_zero"), 0],
      ]),
    }
  }
}
