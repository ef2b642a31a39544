import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { eq } from "../../kit/tuples.ts"
import { SFX } from "../../shell/sound.ts"
import type { BoardSpec } from "../board.ts"
import { type Card, chas, SUIT_SYMBOL } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { answers, chart, note, suitAnswer } from "../dialog.ts"
import type { HandLook } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { asObject, cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { fbAiDecide } from "./ai.ts"
import {
  type Bid,
  FB_SUIT_ORDER,
  FB_TRICK_POINTS,
  FemBidMatch,
  type FemBidRound,
  fbBidText,
  fbIsJoker,
  fbMinBid,
} from "./rules.ts"
import "./style.css"

export class FemBidWindow extends TrickWindow<FemBidRound, FemBidMatch> {
  static override GID = "fembid"
  static override PREFIX = "fb"
  static override PLAYERS_KEY = "fb_players" as const
  static override PLAYER_CHOICES = [3, 4, 5, 6]
  static override RULES_DIR = "FemhundraBidding"
  static override DECISIONS = ["resolveBid", "resolveDiscard", "play"]

  // Deciding

  override buildMatch(rng: PkRng): FemBidMatch {
    return new FemBidMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(_kind: string, seat: number): void {
    fbAiDecide(this.rnd!, seat, this.difficulty, this.aiRng)
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "bid") round.resolveBid(seat, null)
    else if (kind === "discard") round.resolveDiscard(seat, round.hands[seat].slice(0, round.talon.length))
    else super.simplestDecide(kind, seat)
  }

  /** The standing bid with its bidder, in that text. */
  private highBid(key: string): string | null {
    const { high, high_by } = this.rnd!
    return high && cgt(key, { bid: fbBidText(high), name: this.names[high_by!] })
  }

  h_bid(): void {
    const round = this.rnd!
    const legal = round.legalBids(HUMAN)
    const least = fbMinBid(round.P)
    const call = (bid: Bid | null) => () => {
      round.resolveBid(HUMAN, bid)
      this.done()
    }
    const row = (tricks: number) => [
      `${tricks} (${FB_TRICK_POINTS * tricks})`,
      ...FB_SUIT_ORDER.map(suit => {
        const open = legal.some(bid => eq(bid, [tricks, suit]))
        return suitAnswer(suit, call([tricks, suit]), open)
      }),
    ]
    this.decision(cgt("fb_bid_title"), cgt("fb_bid_q"), body => {
      body.classList.add("fbbid")
      note(
        body,
        this.highBid("fb_high_bid") ?? `${cgt("fb_no_bid_yet")} ${cgt("fb_least_bid", { n: least })}`,
      )
      answers(body, [{ label: cgt("fb_pass_btn"), act: call(null) }])
      const grid = answers(body, range(least, round.total_tricks + 1).flatMap(row), 5)
      grid.classList.add("fbbids")
      // after a high bid a small screen would show only the grey rows
      const [first, open] = ["button", "button:enabled"].map(one => grid.querySelector<HTMLElement>(one))
      if (open) grid.scrollTop = open.offsetTop - first!.offsetTop
    })
  }

  h_discard(): void {
    const round = this.rnd!
    const n = round.talon.length
    const layAway = (cards: Card[]) => {
      round.resolveDiscard(HUMAN, cards)
      this.done()
    }
    this.beginSelection(n, n, layAway, cgt("fb_discard_status", { n }), cgt("fb_discard_btn"))
  }

  override humanPlay(card: Card): void {
    const round = this.rnd!
    if (!fbIsJoker(card) || !this.mustPlay() || round.trick_plays.length > 0) {
      super.humanPlay(card)
      return
    }
    this.clearTimer()
    // the hand stays in reach under the dialog, but the joker is as good as played
    this.busy = true
    this.suitDialog(cgt("fb_joker_title"), cgt("fb_joker_q"), suit => {
      SFX.flip()
      round.play(HUMAN, card, suit)
      this.done()
    })
  }

  override explainIllegal(card: Card): void {
    const led = this.rnd!.led_suit
    if (led && fbIsJoker(card)) this.setStatus(cgt("fb_joker_only_void", { suit: SUIT_SYMBOL[led] }))
    else super.explainIllegal(card)
  }

  // What is shown

  override cardStyle(card: Card, mustPlay: boolean, legal: readonly Card[]): HandLook {
    const look = super.cardStyle(card, mustPlay, legal)
    return this.waitsFor("discard") && !look.sel && chas(this.rnd!.talon, card)
      ? { ...look, cls: "recv" }
      : look
  }

  override seatLabel(seat: number): string {
    const contract = this.rnd?.declarer === seat ? this.rnd.contract : null
    return super.seatLabel(seat) + (contract ? ` [${fbBidText(contract)}]` : "")
  }

  override seatInfo(seat: number): string {
    const { stage, bid_text, tricks_won } = this.rnd!
    if (stage !== "bid") return `${cgt("label_tricks")}: ${tricks_won[seat]}`
    return bid_text[seat] && `${cgt("fb_bid_label")}: ${bid_text[seat]}`
  }

  override roundHeadLines({ stage }: FemBidRound): [string, string] {
    const state =
      stage === "bid"
        ? (this.highBid("fb_high_bid") ?? cgt("fb_bidding"))
        : (this.highBid("fb_contract") ?? cgt("fb_all_passed"))
    return [this.dealLine(), `${state}    ${cgt("fb_target_line", { n: this.match!.target })}`]
  }

  override boardSpec(): BoardSpec {
    return {
      cols: [[cgt("label_tricks")], [cgt("label_score")]],
      rows: this.match!.scores.map((score, seat) => [
        this.names[seat],
        [[this.rnd?.tricks_won[seat] ?? 0], [score, score < 0 ? "bad" : null]],
      ]),
    }
  }

  override eventText(key: string, values: Record<string, unknown>): string {
    if (key !== "fb_log_talon") return super.eventText(key, values)
    return cgt(key, { name: asObject(this.names[values.player as number]), n: values.n })
  }

  override logExtraNames(values: Record<string, unknown>): void {
    if (values.what) values.what = cgt(`fb_${values.what}`)
  }

  override roundSummary({ result }: FemBidRound): string[] {
    if (!result) return [cgt("fb_sum_redeal")]
    const { made, declarer, contract, tricks, delta } = result
    const outcome = { name: this.names[declarer], bid: fbBidText(contract), took: tricks[declarer] }
    return [
      cgt(made ? "fb_sum_made" : "fb_sum_failed", outcome),
      ...delta.map((pts, seat) =>
        cgt("fb_sum_pts", {
          name: this.names[seat],
          pts: pts < 0 ? pts : `+${pts}`,
          total: this.match!.scores[seat],
        }),
      ),
    ]
  }

  override settingsFields(): SettingsField[] {
    return [["check", "fb_joker", cgt("fb_set_joker")], choiceField("fb_target", cgt("fb_set_target"))]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_fb_title"), [
        ...["made", "failed", "other"].map(
          row => [cgt(`chart_fb_${row}`), cgt(`chart_fb_${row}_v`)] as const,
        ),
        [cgt("chart_fw_win"), CG_DEFAULTS.fb_target],
      ]),
    }
  }
}
