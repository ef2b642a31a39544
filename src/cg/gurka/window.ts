import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import type { BoardSpec } from "../board.ts"
import { type Card, cardLabel, cardSortKey } from "../cards.ts"
import { chart } from "../dialog.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { GurkaMatch, type GurkaRound, guAiPlay } from "./rules.ts"

export class GurkaWindow extends TrickWindow<GurkaRound, GurkaMatch> {
  static override GID = "gurka"
  static override PREFIX = "gu"
  static override PLAYERS_KEY = "gu_players" as const
  static override PLAYER_CHOICES = [2, 3, 4, 5, 6, 7]
  static override RULES_DIR = "Gurka"
  static override DECISIONS = ["play"]

  override buildMatch(rng: PkRng): GurkaMatch {
    return new GurkaMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(_kind: string, seat: number): void {
    this.rnd!.play(seat, guAiPlay(this.rnd!, seat, this.difficulty, this.aiRng))
  }

  override playersLabelKey(): string {
    return "lobby_players_gu"
  }

  /** Suits don't count here. */
  override handOrder(hand: readonly Card[]): Card[] {
    return sortBy(hand, card => [card[0], cardSortKey(card)])
  }

  private isOut(seat: number): boolean {
    return !this.match!.alive.includes(seat)
  }

  override seatLabel(seat: number): string {
    return this.isOut(seat) ? `${this.names[seat]} (${cgt("gu_gurka")})` : this.names[seat]
  }

  override seatInfo(seat: number): string {
    return this.isOut(seat) ? "" : `${cgt("gu_cards")}: ${this.rnd!.hands[seat].length}`
  }

  override dealLine(total?: number): string {
    return super.dealLine(total, "label_round")
  }

  override roundHeadLines(round: GurkaRound): [string, string] {
    const { total_deals, alive } = this.match!
    const trick = round.tricks_played + 1
    return [
      `${this.dealLine(total_deals)}    ${cgt("gu_left")}: ${alive.length}`,
      trick >= round.total_tricks ? cgt("gu_final_round") : cgt("gu_round_k", { k: trick }),
    ]
  }

  override boardSpec(): BoardSpec {
    const { out_order } = this.match!
    return {
      cols: [[cgt("gu_cards")], [cgt("gu_status")]],
      rows: this.names.map((name, seat) => [
        name,
        this.isOut(seat)
          ? [["-"], [`${cgt("gu_gurka")} #${out_order.indexOf(seat) + 1}`, "bad"]]
          : [[this.rnd?.hands[seat].length ?? "-"], [cgt("gu_in"), "good"]],
      ]),
    }
  }

  override explainIllegal(): void {
    this.setStatus(cgt("gu_must"))
  }

  override roundSummary({ result }: GurkaRound): string[] {
    const { loser, cards } = result!
    const last = Object.entries(cards).map(
      ([seat, card]) => `${this.names[Number(seat)]}: ${cardLabel(card)}`,
    )
    return [
      cgt("gu_sum_final", { list: last.join(", ") }),
      cgt("gu_sum_gurka", { name: this.names[loser], card: cardLabel(cards[loser] as Card) }),
    ]
  }

  override finalMessage(winners: readonly number[], names: readonly string[]): string {
    return cgt("gu_final_win", { name: names[winners[0]] })
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_gu_title"), [
        [cgt("chart_gu_rank"), "A K Q J 10 9 8 7 6 5 4 3 2"],
        [cgt("chart_gu_play"), cgt("chart_gu_play_v")],
        [cgt("chart_gu_last"), cgt("chart_gu_last_v")],
        [cgt("chart_gu_end"), cgt("chart_gu_end_v")],
      ]),
    }
  }
}
