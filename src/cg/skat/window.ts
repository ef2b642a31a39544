import { append } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import { dash } from "../../shell/texts.ts"
import { type BoardSpec, signedCell } from "../board.ts"
import { type Card, cardLabels, SUIT_SYMBOL, suitPlace } from "../cards.ts"
import { type Answer, answers, chart, note, suitAnswer } from "../dialog.ts"
import { cgBack, place } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { skAiDecide, skAiPlay } from "./ai.ts"
import { SkatMatch, type SkatRound, TRUMPS } from "./rules.ts"
import { estValue, JACK, skCandidates, skPower } from "./values.ts"

export class SkatWindow extends TrickWindow<SkatRound, SkatMatch> {
  static override GID = "skat"
  static override PREFIX = "skat"
  static override PLAYERS_KEY = "skat_players" as const
  static override PLAYER_CHOICES = [3, 4]
  static override RULES_DIR = "Skat"
  static override DECISIONS = [
    "play",
    "resolveBid",
    "resolveHold",
    "resolveSkat",
    "resolvePress",
    "resolveGame",
  ]

  override playersLabelKey(): string {
    return "lobby_players_skat"
  }

  override buildMatch(rng: PkRng): SkatMatch {
    return new SkatMatch(this.num_players, { ...this.settings }, rng)
  }

  // What is shown

  override handOrder(hand: readonly Card[]): Card[] {
    return sortBy(hand, card => [card[0] === JACK ? -1 : suitPlace(card[1]), -skPower(card, "grand")])
  }

  override seatLabel(seat: number): string {
    const role = seat === this.rnd?.sitting ? "vira_sits_out" : seat === this.rnd?.declarer && "vira_declarer"
    return this.names[seat] + (role ? ` (${cgt(role)})` : "")
  }

  override seatInfo(seat: number): string {
    const round = this.rnd!
    if (seat === round.sitting) return ""
    if (round.stage === "bid") return seat === round.high_bidder ? cgt("skat_high_bidder") : ""
    return `${cgt("label_tricks")}: ${round.tricks_won[seat]}   ${cgt("skat_pts")}: ${this.cardPoints(seat)}`
  }

  override roundHeadLines(round: SkatRound): [string, string] {
    const game = round.gameLabel() + (round.hand_game ? " (hand)" : "")
    return [
      this.dealLine(this.match!.total_deals),
      round.declarer === null
        ? cgt("skat_bidding") + (round.cur_bid > 0 ? `${dash()}${round.cur_bid}` : "")
        : `${this.names[round.declarer]}: ${game}${dash()}${cgt("skat_bid")} ${round.bid}`,
    ]
  }

  /** Once the deal is over, the two cards that the declarer put away count for him. */
  private cardPoints(seat: number): number {
    const { result, points } = this.rnd ?? {}
    return result?.declarer === seat ? result.points : (points?.[seat] ?? 0)
  }

  override boardSpec(): BoardSpec {
    return {
      cols: [[cgt("skat_pts")], [cgt("label_score")]],
      rows: this.names.map((name, seat) => [
        name,
        [[this.cardPoints(seat)], signedCell(this.match!.scores[seat])],
      ]),
    }
  }

  override renderCenter(box: HTMLElement): void {
    const { stage } = this.rnd!
    if (stage === "bid" || stage === "skat")
      append(box, place({ label: cgt("skat_skat"), cards: [cgBack(), cgBack()] }))
    super.renderCenter(box)
  }

  /** A game without the word "hand" would leave a blank before the full stop. */
  override eventText(key: string, values: Record<string, unknown>): string {
    return super.eventText(key, values).replace(/ \.$/, ".")
  }

  override explainIllegal(card: Card): void {
    const round = this.rnd!
    const led = round.led_suit
    if (led === TRUMPS) this.setStatus(cgt("skat_must_trump"))
    else if (led === card[1]) this.setStatus(cgt("skat_jack_is_trump", { suit: SUIT_SYMBOL[led] }))
    else super.explainIllegal(card)
  }

  // Deciding

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "play") round.play(seat, skAiPlay(round, seat, this.difficulty, this.aiRng))
    else skAiDecide(round, seat, this.difficulty, this.aiRng)
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "bid") round.resolveBid(seat, null)
    else if (kind === "hold") round.resolveHold(seat, false)
    else if (kind === "skat") round.resolveSkat(seat, true)
    else if (kind === "press") round.resolvePress(seat, round.skat)
    else if (kind === "game") round.resolveGame(seat, "grand")
    else super.simplestDecide(kind, seat)
  }

  /** The two answers of a question; the green one says yes. */
  private yesOrNo(yes: string, no: string, decide: (yes: boolean) => void): Answer[] {
    return [true, false].map(agrees => ({
      label: agrees ? yes : no,
      primary: agrees,
      act: () => {
        decide(agrees)
        this.done()
      },
    }))
  }

  h_bid(): void {
    const round = this.rnd!
    const [n] = round.legalBids(HUMAN)
    this.buttonsDialog(
      cgt("skat_bid_title"),
      cgt(round.all_passed ? "skat_say_open" : "skat_say_bid", { n }),
      this.yesOrNo(cgt("skat_bid_btn", { n }), cgt("vira_pass_btn"), yes =>
        round.resolveBid(HUMAN, yes ? n : null),
      ),
      round.cur_bid > 0 ? cgt("skat_now", { n: round.cur_bid }) : cgt("skat_bid_note"),
    )
  }

  h_hold(): void {
    const round = this.rnd!
    const n = round.cur_bid
    this.buttonsDialog(
      cgt("skat_bid_title"),
      cgt("skat_hold_q", { name: this.names[round.caller], n }),
      this.yesOrNo(cgt("skat_hold_btn", { n }), cgt("vira_pass_btn"), yes => round.resolveHold(HUMAN, yes)),
    )
  }

  h_skat(): void {
    this.buttonsDialog(
      cgt("skat_skat_title"),
      cgt("skat_skat_q"),
      this.yesOrNo(cgt("skat_take_btn"), cgt("skat_hand_btn"), take => this.rnd!.resolveSkat(HUMAN, take)),
      cgt("skat_skat_note"),
    )
  }

  h_press(): void {
    const round = this.rnd!
    const press = (cards: Card[]) => {
      round.resolvePress(HUMAN, cards)
      this.done()
    }
    const status = cgt("skat_press_status", { cards: cardLabels(round.skat) })
    this.beginSelection(2, 2, press, status, cgt("skat_press_btn"))
  }

  /** The six games with their values. Those of a hand game must not give the skat away. */
  gameAnswers(): Answer[] {
    const round = this.rnd!
    const seen = round.hand_game ? round.hands[HUMAN] : round.full12
    return skCandidates.map(([kind, suit]) => {
      const act = () => {
        round.resolveGame(HUMAN, kind, suit)
        this.done()
      }
      const n = estValue(seen, kind, suit, round.hand_game)
      const button = suit ? suitAnswer(suit, act) : { label: kind === "grand" ? "Grand" : "Null", act }
      return { ...button, note: cgt("skat_worth", { n }), bad: n < round.bid }
    })
  }

  h_game(): void {
    this.decision(cgt("skat_game_title"), cgt("skat_game_q", { n: this.rnd!.bid }), body => {
      answers(body, this.gameAnswers(), 3)
      note(body, cgt("skat_game_note"))
    })
  }

  // What is told

  override roundSummary(round: SkatRound): string[] {
    if (!round.result) return [cgt("skat_sum_pass")]
    const { declarer, kind, hand, bid, won, points, matadors, value, delta, tricks } = round.result
    const { schneider, schwarz, overbid } = round.result
    const marks = [schneider && "schneider", schwarz && "schwarz", overbid && cgt("skat_overbid")].filter(
      Boolean,
    )
    return [
      cgt("skat_sum_head", {
        name: this.names[declarer],
        game: round.gameLabel() + (hand ? " hand" : ""),
        bid,
      }),
      kind === "null"
        ? cgt("skat_sum_null", { n: tricks })
        : cgt("skat_sum_pts", { pts: points, wo: cgt(`skat_${matadors[0]}`), n: matadors[1] }),
      cgt(won ? "skat_sum_win" : "skat_sum_loss", { value, delta }) +
        (marks.length > 0 ? `  (${marks.join(", ")})` : ""),
    ]
  }

  override settingsFields(): SettingsField[] {
    return [choiceField("skat_cycles", cgt("vira_set_cycles"), n => cgt("vira_cycles_n", { n }))]
  }

  override rulesVisuals() {
    return {
      values: chart(cgt("chart_skat_title"), [
        [cgt("chart_skat_base"), "9 / 10 / 11 / 12"],
        [cgt("chart_skat_grand"), "24"],
        [cgt("chart_skat_null"), "23 (hand 35)"],
        [cgt("chart_skat_mult"), cgt("chart_skat_mult_v")],
        [cgt("chart_skat_win"), cgt("chart_skat_win_v")],
        [cgt("chart_skat_loss"), cgt("chart_skat_loss_v")],
        // a line may break only between the cards
        [cgt("chart_skat_cards"), "A = 11, 10 = 10, K = 4, Q = 3, J = 2".replaceAll(" = ", "\u00a0=\u00a0")],
      ]),
    }
  }
}
