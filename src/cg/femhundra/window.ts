import type { PkRng } from "../../kit/rng.ts"
import type { BoardSpec } from "../board.ts"
import { chart } from "../dialog.ts"
import { type MeldGroup, MeldWindow } from "../meld/window.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { rmAiDecide, rmBestMeld } from "./ai.ts"
import { RM_OUT_BONUS, RummyMatch, type RummyRound, rmInOrder } from "./rules.ts"

export class FemhundraWindow extends MeldWindow<RummyRound, RummyMatch> {
  static override GID = "femhundra"
  static override PREFIX = "rm"
  static override PLAYERS_KEY = "rm_players" as const
  static override PLAYER_CHOICES = [2, 3, 4, 5]
  static override RULES_DIR = "Femhundra"
  static override DECISIONS = ["resolveDraw", "layMeld", "extend", "discardCard"]

  override playersLabelKey(): string {
    return "lobby_players_rm"
  }

  override buildMatch(rng: PkRng): RummyMatch {
    return new RummyMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(_kind: string, seat: number): void {
    rmAiDecide(this.rnd!, seat, this.difficulty, this.aiRng)
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "draw") round.resolveDraw(seat, round.stock.length > 0 ? "stock" : "pile")
    else if (round.forced) round.layMeld(seat, rmBestMeld(round.hands[seat], round.forced)![1])
    else round.discardCard(seat, round.hands[seat][0])
  }

  /** Whoever took the pile must keep the cards for a meld with one of its cards. */
  override locksIn(move: (round: RummyRound) => void): boolean {
    if (!this.rnd!.forced) return false
    const copy = this.rnd!.cloneSim()
    move(copy)
    return !!copy.need && !!copy.forced && !rmBestMeld(copy.hands[HUMAN], copy.forced)
  }

  /** A run is laid with its ace last, but reads A 2 3. */
  override meldGroups(): MeldGroup[] {
    return super.meldGroups().map(group => ({ ...group, ...rmInOrder(group) }))
  }

  override roundHeadLines(): [string, string] {
    return [this.dealLine(), cgt("rm_target_line", { n: this.match!.target })]
  }

  override boardSpec(): BoardSpec {
    return {
      cols: [[cgt("meld_table")], [cgt("label_score")]],
      rows: this.names.map((name, seat) => [
        name,
        [[this.rnd?.tablePoints(seat) ?? 0], [this.match!.scores[seat]]],
      ]),
    }
  }

  override roundSummary({ delta, out_player }: RummyRound): string[] {
    const end =
      out_player === null ? cgt("rm_sum_stock") : cgt("rm_sum_out", { name: this.names[out_player] })
    return [...this.scoreLines(delta), end]
  }

  override settingsFields(): SettingsField[] {
    return [choiceField("rm_target", cgt("rm_set_target"))]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_rm_title"), [
        [cgt("chart_rm_low"), 5],
        [cgt("chart_rm_high"), 10],
        [cgt("chart_rm_table"), cgt("chart_rm_table_v")],
        [cgt("chart_rm_out"), `+${RM_OUT_BONUS}`],
        [cgt("chart_rm_win"), 500],
      ]),
    }
  }
}
