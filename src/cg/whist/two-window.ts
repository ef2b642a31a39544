import { append } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import type { BoardSpec } from "../board.ts"
import { type Card, cardLabel, cdiff, ceq } from "../cards.ts"
import { answers, chart, note, shownCards } from "../dialog.ts"
import { cgBack, cgCard, type HandLook, place } from "../draw.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { twAiDraw, twAiPlay, twAiSwap } from "./ai.ts"
import { TwoWhistMatch, type TwoWhistRound, WHIST_TARGET } from "./rules.ts"
import "./style.css"

export class TwoWhistWindow extends TrickWindow<TwoWhistRound, TwoWhistMatch> {
  static override GID = "twhist"
  static override PREFIX = "tw"
  static override PLAYERS_KEY = "tw_players" as const
  static override PLAYER_CHOICES = [2]
  static override RULES_DIR = "Tvamanswhist"
  static override DECISIONS = ["play", "resolveDraw", "resolveSwap"]

  override playersLabelKey(): string {
    return "tw_lobby_note"
  }

  override preparePlayers(): void {
    this.num_players = 2
  }

  // Deciding

  override buildMatch(rng: PkRng): TwoWhistMatch {
    return new TwoWhistMatch(2, { ...this.settings }, rng)
  }

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "draw") round.resolveDraw(seat, twAiDraw(round, seat, this.difficulty, this.aiRng))
    else if (kind === "swap") round.resolveSwap(seat, twAiSwap(round, seat, this.difficulty, this.aiRng))
    else round.play(seat, twAiPlay(round, seat, this.difficulty, this.aiRng))
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "draw") round.resolveDraw(seat, true)
    else if (kind === "swap") round.resolveSwap(seat, cdiff(round.hands[seat], [round.drawn!])[0])
    else super.simplestDecide(kind, seat)
  }

  h_draw(): void {
    const round = this.rnd!
    const [top] = round.stock
    const draw = (keep: boolean) => () => {
      round.resolveDraw(HUMAN, keep)
      this.done()
    }
    this.decision(cgt("tw_draw_title"), cgt("tw_draw_q", { card: cardLabel(top) }), body => {
      body.classList.add("twdraw")
      shownCards(body, [cgCard(top, { size: "lg" })])
      note(body, cgt(round.canReject() ? "tw_draw_note" : "tw_forced"))
      answers(body, [
        { label: cgt("tw_keep_btn"), act: draw(true), primary: true },
        { label: cgt("tw_reject_btn"), act: draw(false), enabled: round.canReject() },
      ])
    })
  }

  h_swap(): void {
    const round = this.rnd!
    const card = cardLabel(round.drawn!)
    const putAway = ([chosen]: Card[]) => {
      round.resolveSwap(HUMAN, chosen)
      this.done()
    }
    const status = cgt("tw_swap_status", { card }) + (round.forced ? ` ${cgt("tw_forced")}` : "")
    this.beginSelection(1, 1, putAway, status, cgt("tw_swap_btn"))
  }

  private isNew(card: Card): boolean {
    return this.waitsFor("swap") && ceq(card, this.rnd!.drawn!)
  }

  override onHandClick(card: Card): boolean {
    if (!this.isNew(card)) return super.onHandClick(card)
    this.setStatus(cgt("tw_not_new"))
    return true
  }

  // What is shown

  override cardStyle(card: Card, mustPlay: boolean, legal: readonly Card[]): HandLook {
    return this.isNew(card) ? { cls: "recv" } : super.cardStyle(card, mustPlay, legal)
  }

  override cardsToCome(): number {
    const { stage, hands } = this.rnd!
    return stage === "draw" ? 14 - hands[HUMAN].length : 0
  }

  override renderCenter(box: HTMLElement): void {
    const { stock, need } = this.rnd!
    if (stock.length > 0)
      append(box, place({ label: cgt("tw_stock"), count: stock.length, cards: [cgBack(), cgBack()] }))
    if (need?.[0] === "draw" && need[1] === HUMAN)
      append(box, place({ label: "", cards: [cgCard(stock[0])] }))
    super.renderCenter(box)
  }

  override roundHeadLines({ stage, stock }: TwoWhistRound): [string, string] {
    return [this.dealLine(), stage === "draw" ? cgt("tw_drafting", { n: stock.length }) : cgt("tw_playing")]
  }

  override seatInfo(seat: number): string {
    return `${cgt("label_tricks")}: ${this.rnd!.tricks_won[seat]}`
  }

  override boardSpec(): BoardSpec {
    return {
      cols: [[cgt("label_tricks")], [cgt("label_score")]],
      rows: this.names.map((name, seat) => [
        name,
        [[this.rnd?.tricks_won[seat] ?? 0], [this.match!.scores[seat]]],
      ]),
    }
  }

  override roundSummary({ tricks_won: [a, b], points }: TwoWhistRound): string[] {
    return [
      cgt("tw_sum", { a, b }),
      ...this.names.map((name, seat) =>
        cgt("tw_sum_pts", { name, pts: points[seat], total: this.match!.scores[seat] }),
      ),
    ]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_tw_title"), [
        [cgt("chart_tw_base"), 0],
        [cgt("chart_tw_more"), "+1"],
        [cgt("chart_fw_win"), WHIST_TARGET],
      ]),
    }
  }
}
