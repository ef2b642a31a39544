import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { S } from "../../shell/settings.ts"
import { againstBid, type BoardSpec, type Cell } from "../board.ts"
import { cardLabel, SUIT_SYMBOL } from "../cards.ts"
import { bidGrid, bidsSoFar, chart, note, shownCards } from "../dialog.ts"
import { cgCard, laid } from "../draw.ts"
import type { SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { plumpAiBid, plumpAiPlay } from "./ai.ts"
import { PlumpMatch, type PlumpRound, plumpCardScore } from "./rules.ts"
import "./style.css"

export class PlumpWindow extends TrickWindow<PlumpRound, PlumpMatch> {
  static override GID = "plump"
  static override PREFIX = "plump"
  static override PLAYERS_KEY = "plump_players" as const
  static override PLAYER_CHOICES = [3, 4, 5]
  static override RULES_DIR = "Plump"
  static override DECISIONS = ["play", "resolveBid"]

  // Deciding

  override buildMatch(rng: PkRng): PlumpMatch {
    return new PlumpMatch(this.num_players, { ...this.settings }, rng)
  }

  override roundStarted(round: PlumpRound): void {
    if (round.blind) this.logLine(cgt("log_blind_round"))
  }

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "bid") {
      round.resolveBid(seat, plumpAiBid(round, seat, this.difficulty, this.aiRng))
      return
    }
    const spoilers = round.evil_noted.size
    const card = plumpAiPlay(round, seat, this.difficulty, this.aiRng)
    // not an event of the deal: no recorded decision would bring it back in a replay
    if (round.evil_noted.size > spoilers) this.logLine(cgt("log_evil", { name: this.names[seat] }))
    round.play(seat, card)
  }

  override simplestDecide(kind: string, seat: number): void {
    if (kind === "bid") this.rnd!.resolveBid(seat, this.rnd!.legalBids(seat)[0])
    else super.simplestDecide(kind, seat)
  }

  h_bid(): void {
    const round = this.rnd!
    const { cards, bids, blind } = round
    const leader = round.leadIf()
    const forbidden = round.forbiddenBid(HUMAN)
    const legal = round.legalBids(HUMAN)
    const warnings: string[] = []
    if (forbidden !== null) warnings.push(cgt("bid_forbidden", { n: forbidden, k: cards }))
    if (round.zeroBlocked(HUMAN) && !legal.includes(0)) warnings.push(cgt("bid_no_zero_twice"))
    const makeBid = (bid: number) => {
      round.resolveBid(HUMAN, bid)
      this.done()
    }
    this.decision(cgt("bid_title"), blind ? cgt("bid_prompt_one") : cgt("bid_prompt", { k: cards }), body => {
      if (blind) this.showOthers(body)
      bidsSoFar(
        body,
        round.bid_order.slice(0, round.bid_ptr).map(seat => [this.names[seat], bids[seat]!]),
      )
      note(body, leader === HUMAN ? cgt("bid_lead_you") : cgt("bid_lead_other", { name: this.names[leader] }))
      bidGrid(body, cards, legal, makeBid)
      if (warnings.length > 0) note(body, warnings.join("\n"), "warn")
    })
  }

  /** The cards of a blind deal: everybody's but the person's. */
  private showOthers(body: HTMLElement): void {
    const seen = range(1, this.num_players).map(seat => [this.names[seat], this.rnd!.hands[seat][0]] as const)
    const list = seen.map(([name, card]) => `${name}: ${cardLabel(card)}`).join("   ")
    body.classList.add("plblind")
    note(body, cgt("blind_hint"), "warn plhint")
    note(body, cgt("blind_seen", { list }), "plseen")
    shownCards(
      body,
      seen.map(([name, card]) => laid(name, cgCard(card))),
    )
  }

  // What is shown

  override opponentFaceUp(): boolean {
    return this.rnd!.blind
  }

  override ownHandFaceDown(): boolean {
    return this.rnd!.blind
  }

  override handBanner(): string {
    const { blind, need } = this.rnd!
    return blind && need ? cgt("blind_hint") : super.handBanner()
  }

  override roundHeadLines({ cards, trump, blind }: PlumpRound): [string, string] {
    const trumps = trump ? `${cgt("label_trump")}: ${SUIT_SYMBOL[trump]}` : cgt("label_notrump")
    return [
      `${this.dealLine(this.match!.sequence.length, "label_round")}    ${cgt("label_cards")}: ${cards}`,
      blind ? `${trumps}    ${cgt("label_blind")}` : trumps,
    ]
  }

  bidTrick(seat: number): [bid: string, tricks: string] {
    return [String(this.rnd?.bids[seat] ?? "-"), String(this.rnd?.tricks_won[seat] ?? 0)]
  }

  statusColor(seat: number): Cell[1] {
    return this.rnd && againstBid(this.rnd.tricks_won[seat], this.rnd.bids[seat])[1]
  }

  /** A long name leaves the log no room beside the scores, and then a button between tricks takes the felt's. */
  override feltFree(): boolean {
    return super.feltFree() && !S.cg.confirm_tricks
  }

  override seatInfo(seat: number): string {
    const [bid, tricks] = this.bidTrick(seat)
    return `${cgt("label_bid")}: ${bid}   ${cgt("label_tricks")}: ${tricks}`
  }

  override boardSpec(): BoardSpec {
    const round = this.rnd
    return {
      cols: ["label_bid", "label_tricks", "label_score"].map(key => [cgt(key)]),
      rows: this.names.map((name, seat) => {
        const [bid, tricks] = this.bidTrick(seat)
        return [name, [[bid], [tricks, this.statusColor(seat)], [this.match!.scores[seat]]]]
      }),
      foot: round && ["Σ", [round.bidSum(), `${round.tricks_played}/${round.cards}`, ""]],
    }
  }

  override settingsFields(): SettingsField[] {
    return [
      ["check", "evil_ai", cgt("settings_evil")],
      ["check", "trump_spades", cgt("settings_trump")],
      ["check", "zero_worth_5", cgt("settings_zero5")],
      ["check", "no_zero_twice", cgt("settings_no_zero_twice")],
    ]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_plump_title"), [
        [cgt("chart_tricks_zero"), plumpCardScore(0, false)],
        ...[1, 2, 3, 5, 10].map(n => [cgt("chart_tricks", { n }), plumpCardScore(n, false)] as const),
        [cgt("chart_missed"), 0],
      ]),
    }
  }
}
