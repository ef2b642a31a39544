import type { PkRng } from "../../kit/rng.ts"
import { fillChips } from "../../shell/widgets.ts"
import { againstBid, type BoardSpec, type Cell } from "../board.ts"
import { type Card, sumOf } from "../cards.ts"
import { answers, bidGrid, bidsSoFar, chart, note } from "../dialog.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { spAiBid, spAiPlay } from "./ai.ts"
import { bidWord, SpadesMatch, type SpadesRound } from "./rules.ts"
import "./style.css"

const PARTNER = 2

export class SpadesWindow extends TrickWindow<SpadesRound, SpadesMatch> {
  static override GID = "spades"
  static override PREFIX = "sp"
  static override PLAYERS_KEY = "sp_players" as const
  static override PLAYER_CHOICES = [3, 4, 5, 6]
  static override RULES_DIR = "Spades"
  static override DECISIONS = ["play", "resolveBid"]

  /** "-", "4", "Nil", and "B4" for a blind bid. */
  static bidText(round: SpadesRound, seat: number): string {
    const bid = round.bids[seat]
    return bid === null ? "-" : (round.blind_bid[seat] ? "B" : "") + bidWord(bid)
  }

  /** The person may still bid blind, so he hasn't seen his cards. */
  get handHidden(): boolean {
    const { rnd, looked, roundNo } = this
    return !!rnd && rnd.bids[HUMAN] === null && looked !== roundNo && rnd.blindAllowed(HUMAN)
  }

  get partners(): boolean {
    return !!this.match?.partners
  }

  // The lobby

  override lobbyOptions(box: HTMLElement): void {
    const tables = [
      [false, cgt("sp_lobby_partners")],
      [true, cgt("sp_lobby_cutthroat")],
    ] as const
    fillChips(this.lobbyRow(undefined, true), tables, this.settings.sp_cutthroat, cutthroat => {
      this.settings.sp_cutthroat = cutthroat
      this.renderLobby(box)
    })
  }

  override playersLabelKey(): string {
    return this.settings.sp_cutthroat ? "lobby_players_cut" : "sp_lobby_four"
  }

  override playerChoices(): readonly number[] {
    return this.settings.sp_cutthroat ? super.playerChoices() : [4]
  }

  /** The stored number of players is cutthroat's, and stays. */
  override preparePlayers(): void {
    if (!this.settings.sp_cutthroat) this.num_players = 4
  }

  // Deciding

  override buildMatch(rng: PkRng): SpadesMatch {
    return new SpadesMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "bid") round.resolveBid(seat, ...spAiBid(round, seat, this.difficulty, this.aiRng))
    else round.play(seat, spAiPlay(round, seat, this.difficulty, this.aiRng))
  }

  override simplestDecide(kind: string, seat: number): void {
    if (kind !== "bid") super.simplestDecide(kind, seat)
    else {
      const legal = this.rnd!.legalBids(seat)
      this.rnd!.resolveBid(seat, legal.includes(1) ? 1 : legal[0])
    }
  }

  override humanDecide(): void {
    this.dialogBid()
  }

  dialogBid(): void {
    if (!this.handHidden) {
      this.askBid(false)
      return
    }
    const look = () => {
      this.looked = this.roundNo
      this.storeMatch()
      this.render()
      this.askBid(false)
    }
    this.bidding("sp_blind_ask", body => {
      note(body, cgt("sp_blind_explain"))
      const choices = [
        { label: cgt("sp_look_btn"), act: look, primary: true },
        { label: cgt("sp_blind_btn"), act: () => this.askBid(true) },
      ]
      answers(body, choices, 2)
    })
  }

  /** A dialog of the bidding: its prompt, the bids so far, and the rest. */
  private bidding(prompt: string, rest: (body: HTMLElement) => void): void {
    const round = this.rnd!
    const bidOf = (seat: number) => SpadesWindow.bidText(round, seat)
    this.decision(cgt("sp_bid_title"), cgt(prompt), body => {
      bidsSoFar(
        body,
        round.bid_order.slice(0, round.bid_ptr).map(seat => [this.names[seat], bidOf(seat)]),
      )
      if (this.partners && round.bids[PARTNER] !== null)
        note(body, cgt("sp_partner_bid", { name: this.names[PARTNER], bid: bidOf(PARTNER) }))
      rest(body)
    })
  }

  private askBid(blind: boolean): void {
    const round = this.rnd!
    const makeBid = (bid: number) => {
      round.resolveBid(HUMAN, bid, blind)
      this.done()
    }
    const warnings: string[] = []
    if (round.mode() === "mirror") warnings.push("sp_mirror_note")
    if (round.mode() === "suicide" && this.partners)
      warnings.push(round.bids[PARTNER] === null ? "sp_suicide_note_first" : "sp_suicide_note_second")
    if (blind) warnings.push("sp_blind_double")
    this.bidding(blind ? "sp_blind_prompt" : "sp_bid_prompt", body => {
      bidGrid(body, round.total_tricks, round.legalBids(HUMAN), makeBid, bidWord)
      if (warnings.length > 0) note(body, warnings.map(key => cgt(key)).join("\n"), "warn")
    })
  }

  override explainIllegal(card: Card): void {
    if (this.rnd!.led_suit) super.explainIllegal(card)
    else this.setStatus(cgt("sp_cannot_lead"))
  }

  // What is shown

  override ownHandFaceDown(): boolean {
    return this.handHidden
  }

  override handBanner(): string {
    return this.handHidden ? cgt("sp_blind_hint") : super.handBanner()
  }

  override roundHeadLines(round: SpadesRound): [string, string] {
    return [
      `${cgt("label_round")} ${this.roundNo}    ${cgt("label_cards")}: ${round.total_tricks}`,
      `${cgt(round.broken ? "sp_broken" : "sp_not_broken")}    ${cgt("sp_target_line", { n: this.match!.target })}`,
    ]
  }

  override seatInfo(seat: number): string {
    const round = this.rnd!
    return `${cgt("label_bid")}: ${SpadesWindow.bidText(round, seat)}   ${cgt("label_tricks")}: ${round.tricks_won[seat]}`
  }

  private bidAndTricks(seats: readonly number[]): Cell[] {
    const round = this.rnd
    const bids = seats.flatMap(seat => round?.bids[seat] ?? [])
    if (!round || bids.length === 0) return [["-"], [0]]
    const contract = bids.length === seats.length ? sumOf(bids) : 0
    return [
      [seats.map(seat => SpadesWindow.bidText(round, seat)).join(" + ")],
      againstBid(sumOf(seats.map(seat => round.tricks_won[seat])), contract || null),
    ]
  }

  override boardSpec(): BoardSpec {
    const { teams, scores, bags } = this.match!
    return {
      cols: ["label_bid", "label_tricks", "label_score", "sp_label_bags"].map(key => [cgt(key)]),
      rows: this.entityNames().map((name, team) => [
        name,
        [...this.bidAndTricks(teams[team]), [scores[team]], [bags[team]]],
      ]),
    }
  }

  override logExtraNames(values: Record<string, unknown>): void {
    if (typeof values.team === "number") values.team = this.entityNames()[values.team]
  }

  override roundSummary(round: SpadesRound): string[] {
    const { scores, last_bag_penalty } = this.match!
    return this.entityNames().flatMap((name, team) => {
      const { nil, contract, made, tricks, pts_bid, bags, pts } = round.results![team]
      const lines = nil.map(([seat, ok, points]) =>
        cgt(ok ? "sp_sum_nil_ok" : "sp_sum_nil_fail", { name: this.names[seat], pts: points }),
      )
      if (contract > 0)
        lines.push(
          cgt(made ? "sp_sum_made" : "sp_sum_missed", {
            name,
            bid: contract,
            took: tricks,
            pts: pts_bid,
            bags,
          }),
        )
      lines.push(cgt("sp_sum_total", { name, pts, score: scores[team] }))
      if (last_bag_penalty[team] < 0) lines.push(cgt("sp_sum_bags", { name, pts: last_bag_penalty[team] }))
      return lines
    })
  }

  override settingsFields(): SettingsField[] {
    return [
      choiceField("sp_mode", cgt("sp_set_mode"), mode => cgt(`sp_mode_${mode}`)),
      ["check", "sp_nil", cgt("sp_set_nil")],
      ["check", "sp_blind", cgt("sp_set_blind")],
      choiceField("sp_target", cgt("sp_set_target")),
    ]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_sp_title"), [
        [cgt("chart_sp_made"), "+10"],
        [cgt("chart_sp_over"), "+1"],
        [cgt("chart_sp_missed"), "-10"],
        [cgt("chart_sp_nil"), "+100 / -100"],
        [cgt("chart_sp_blindnil"), "+200 / -200"],
        [cgt("chart_sp_bags"), "-100"],
      ]),
    }
  }
}
