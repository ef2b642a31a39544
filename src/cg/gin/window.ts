import { append, html } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import { SFX } from "../../shell/sound.ts"
import type { BoardSpec } from "../board.ts"
import { type Card, CardSet, cardLabel, cardLabels, chas } from "../cards.ts"
import { answers, chart, dlgDeciding, note, shownCards } from "../dialog.ts"
import { cgBack, cgCard, type HandLook, items, place, topCard } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { ginAiDecide } from "./ai.ts"
import { ginBest } from "./melds.ts"
import { GIN_BONUS, GinMatch, type GinRound, type GinShowdown, UNDERCUT_BONUS } from "./rules.ts"
import "./style.css"

export class GinWindow extends TrickWindow<GinRound, GinMatch> {
  static override GID = "gin"
  static override PREFIX = "gin"
  static override PLAYERS_KEY = "gin_players" as const
  static override PLAYER_CHOICES = [2]
  static override RULES_DIR = "GinRummy"
  static override DECISIONS = ["resolveOffer", "resolveDraw", "resolveDiscard"]

  /** The cards in the person's best melds. */
  meldSet: CardSet | null = null

  /** The result of a deal that ended with a knock. */
  private get scored(): GinShowdown | null {
    const result = this.rnd?.result
    return result && !result.drawn ? result : null
  }

  private deadwoodOf(seat: number): number {
    return ginBest(this.rnd!.hands[seat])[0]
  }

  override playersLabelKey(): string {
    return "gin_lobby_note"
  }

  override preparePlayers(): void {
    this.num_players = 2
  }

  // Deciding

  override buildMatch(rng: PkRng): GinMatch {
    return new GinMatch(2, { ...this.settings }, rng)
  }

  override aiDecide(_kind: string, seat: number): void {
    ginAiDecide(this.rnd!, seat, this.difficulty, this.aiRng)
  }

  override paceOf(kind: string): string {
    return kind === "discard" ? "bid" : "play"
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "offer") round.resolveOffer(seat, false)
    else if (kind === "draw") round.resolveDraw(seat, "stock")
    else round.resolveDiscard(seat, round.hands[seat].find(card => !round.justTook(card))!)
  }

  h_offer(): void {
    const top = this.rnd!.discard.at(-1)!
    const decide = (take: boolean) => () => {
      this.takeCards(() => this.rnd!.resolveOffer(HUMAN, take))
      this.done()
    }
    this.decision(cgt("gin_offer_title"), cgt("gin_offer_q", { card: cardLabel(top) }), body => {
      shownCards(body, [cgCard(top, { size: "lg" })])
      const choices = [
        { label: cgt("gin_take_btn"), act: decide(true), primary: true },
        { label: cgt("gin_decline_btn"), act: decide(false) },
      ]
      answers(body, choices, 2)
    })
  }

  h_draw(): void {
    this.setStatus(cgt("gin_draw_status"))
  }

  h_discard(): void {
    this.setStatus(cgt("gin_discard_status"))
  }

  override onHotspot(tag: string): boolean {
    if (!this.waitsFor("draw") || (tag !== "stock" && tag !== "discard")) return false
    SFX.flip()
    this.takeCards(() => this.rnd!.resolveDraw(HUMAN, tag))
    this.done()
    return true
  }

  override onHandClick(card: Card): boolean {
    if (!this.waitsFor("discard")) return false
    // the hand stays in reach below the knock dialog, whose question is about another card
    if (dlgDeciding()) this.dlgClose()
    if (this.rnd!.justTook(card)) this.setStatus(cgt("gin_not_same"))
    else {
      SFX.flip()
      if (this.rnd!.canKnockWith(HUMAN, card)) this.askKnock(card)
      else this.discard(card, false)
    }
    return true
  }

  private discard(card: Card, knock: boolean): void {
    this.rnd!.resolveDiscard(HUMAN, card, knock)
    this.done()
  }

  private askKnock(card: Card): void {
    const dw = this.rnd!.deadwoodIfDiscard(HUMAN, card)
    this.decision(cgt("gin_knock_title"), cgt("gin_knock_q", { card: cardLabel(card), dw }), body => {
      if (dw === 0) note(body, cgt("gin_knock_gin"), "good")
      const grid = answers(body, [
        { label: cgt("gin_knock_btn"), act: () => this.discard(card, true), primary: true },
        { label: cgt("gin_discard_btn"), act: () => this.discard(card, false) },
        { label: cgt("close_btn"), act: () => this.h_discard() },
      ])
      grid.lastElementChild!.setAttribute("data-closes", "")
    })
  }

  // What is shown

  override renderCenter(box: HTMLElement): void {
    const { stock, discard } = this.rnd!
    const active = this.waitsFor("draw")
    append(
      box,
      place({ label: cgt("gin_stock"), count: stock.length, cards: [cgBack()], hot: "stock", active }),
    )
    append(box, place({ label: cgt("gin_discard"), cards: topCard(discard), hot: "discard", active }))
    if (!this.scored) return
    const { knocker, melds } = this.scored
    const lines = [knocker, 1 - knocker].map(
      (seat, i) =>
        html`<p><b>${this.escName(seat)}:</b> ${items(melds[i].map(cardLabels).join("  |  ") || "-")}</p>`,
    )
    append(
      box,
      html`<div class="ginmelds">${[...lines, ...this.laidOff().map(line => html`<p>${line}</p>`)]}</div>`,
    )
  }

  /** The other seat's cards that went to the knocker's melds, without which its deadwood wouldn't add up. */
  private laidOff(): string[] {
    const { laid, knocker } = this.scored!
    return laid.length > 0
      ? [cgt("gin_laid_off", { name: this.names[1 - knocker], cards: cardLabels(laid) })]
      : []
  }

  override drawHand(round: GinRound): void {
    this.meldSet = new CardSet(ginBest(round.hands[HUMAN])[1].flat())
    super.drawHand(round)
  }

  override cardStyle(card: Card): HandLook {
    const discarding = this.waitsFor("discard")
    const isNew = discarding && chas(this.drawn, card)
    const cls = [this.meldSet?.has(card) && "inmeld", isNew && "recv"].filter(Boolean).join(" ")
    return { pick: discarding && !this.rnd!.justTook(card), cls }
  }

  override cardsToCome(): number {
    return this.rnd!.hands[HUMAN].length > 10 ? 0 : 1
  }

  override handBanner(): string {
    return this.rnd!.need ? cgt("gin_dw_line", { dw: this.deadwoodOf(HUMAN) }) : ""
  }

  override opponentFaceUp(): boolean {
    return !!this.scored
  }

  override seatInfo(seat: number): string {
    if (this.scored) return `${cgt("gin_deadwood")}: ${this.scored.deadwood[seat]}`
    return `${cgt("gin_cards")}: ${this.rnd!.hands[seat].length}`
  }

  override roundHeadLines(round: GinRound): [string, string] {
    return [
      `${this.dealLine()}    ${cgt("gin_stock")}: ${round.stock.length}`,
      cgt("gin_target_line", { n: this.match!.target }),
    ]
  }

  override boardSpec(): BoardSpec {
    // in a replay every hand lies open
    const seen = (seat: number) => this.rnd && (this.replaying || (seat === HUMAN && this.rnd.need))
    const deadwood = (seat: number) =>
      this.scored?.deadwood[seat] ?? (seen(seat) ? this.deadwoodOf(seat) : "?")
    return {
      cols: [[cgt("gin_deadwood")], [cgt("label_score")]],
      rows: this.names.map((name, seat) => [name, [[deadwood(seat)], [this.match!.scores[seat]]]]),
    }
  }

  override roundSummary({ result }: GinRound): string[] {
    if (!result || result.drawn) return [cgt("gin_sum_drawn")]
    const { knocker, outcome, deadwood, delta } = result
    const [a, b] = this.names
    const [ta, tb] = this.match!.scores
    return [
      cgt(`gin_sum_${outcome}`, {
        name: this.names[knocker],
        dw1: deadwood[knocker],
        dw2: deadwood[1 - knocker],
      }),
      ...this.laidOff(),
      cgt("gin_sum_scores", { a, pa: delta[0], ta, b, pb: delta[1], tb }),
    ]
  }

  override settingsFields(): SettingsField[] {
    return [["check", "gin_layoff", cgt("gin_set_layoff")], choiceField("gin_target", cgt("gin_set_target"))]
  }

  override rulesVisuals() {
    return {
      scoring: chart(cgt("chart_gin_title"), [
        [cgt("chart_gin_dead"), "A 1 - 2..10 - J Q K 10"],
        [cgt("chart_gin_knock"), cgt("chart_gin_knock_v")],
        [cgt("chart_gin_gin"), `+${GIN_BONUS}`],
        [cgt("chart_gin_under"), `+${UNDERCUT_BONUS}`],
        [cgt("chart_gin_win"), 100],
      ]),
    }
  }
}
