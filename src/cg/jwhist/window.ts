import { append, html, type Markup } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import type { BoardSpec } from "../board.ts"
import { type Card, chas, SUIT_SYMBOL, sortCards } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { answers, chart, note, suitGrid } from "../dialog.ts"
import { cardRow, cgBack, cgCard, emptyPlace, handCard, laid, type Size } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import type { TableOptions } from "../table.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { jwAiDecide } from "./ai.ts"
import { JWhistMatch, type JWhistRound, type JwChoice } from "./rules.ts"
import "./style.css"

const THINK_KEYS = { 0.5: "jw_think_fast", 1: "jw_think_normal", 2: "jw_think_slow", 4: "jw_think_vslow" }

export class JWhistWindow extends TrickWindow<JWhistRound, JWhistMatch> {
  static override GID = "jwhist"
  static override PREFIX = "jw"
  static override PLAYERS_KEY = "jw_players" as const
  static override PLAYER_CHOICES = [2]
  static override RULES_DIR = "JapanskWhist"
  static override DECISIONS = ["play", "resolveBid"]

  show_highest = false
  /** The number of tricks played when the person put the last one out of sight. */
  hidden_trick = -1

  override playersLabelKey(): string {
    return "tw_lobby_note"
  }

  override preparePlayers(): void {
    this.num_players = 2
  }

  override buildMatch(rng: PkRng): JWhistMatch {
    return new JWhistMatch(2, { ...this.settings }, rng)
  }

  override roundStarted(): void {
    this.hidden_trick = -1
  }

  // Deciding

  override aiDecide(_kind: string, seat: number): void {
    // the thinking time is no rule: a change counts at once
    this.rnd!.settings.jw_think = S.cg.jw_think
    jwAiDecide(this.rnd!, seat, this.difficulty, this.aiRng)
  }

  override simplestDecide(kind: string, seat: number): void {
    if (kind === "bid") this.rnd!.resolveBid(seat, "pass")
    else super.simplestDecide(kind, seat)
  }

  override humanDecide(): void {
    const prompt = this.rnd!.fh === HUMAN ? "jw_bid_q_first" : "jw_bid_q_second"
    this.decision(cgt("jw_bid_title"), cgt(prompt), body => {
      body.classList.add("jwbid")
      note(body, cgt("jw_bid_spel"))
      append(body, this.highestHtml())
      suitGrid(body, suit => this.bid(suit))
      const others = [
        { label: cgt("label_notrump"), act: () => this.bid("nt"), primary: true },
        { label: cgt("jw_pass_btn"), act: () => this.bid("pass") },
      ]
      answers(body, others, 2)
    })
  }

  bid(choice: JwChoice): void {
    this.rnd!.resolveBid(HUMAN, choice)
    this.done()
  }

  override onHandClick(card: Card): boolean {
    const round = this.rnd!
    if (!this.mustPlay() || !chas(round.hand_cards[HUMAN], card)) return false
    if (!round.handReleased(HUMAN)) {
      this.setStatus(cgt("jw_hand_locked"))
      return true
    }
    if (!round.handBlind(HUMAN) || this.busy) return false
    const legal = round.legalFor(HUMAN)
    const follows = chas(legal, card)
    this.humanPlay(follows ? card : this.aiRng.choice(legal))
    if (!follows) this.setStatus(cgt("jw_blind_forced"))
    return true
  }

  override onHotspot(tag: string): boolean {
    if (tag === "highest") this.show_highest = !this.show_highest
    else if (tag === "trick" && !this.awaitTrick) this.hidden_trick = this.rnd!.tricks_played
    else return false
    SFX.click()
    this.render()
    return true
  }

  // The table

  /** A seat's ten stacks; `top` draws a top card that lies open. */
  stacksHtml(seat: number, size: Size, reveal = false, top = (card: Card) => cgCard(card, { size })): Markup {
    const round = this.rnd!
    const stacks = round.stacks[seat].map((stack, i) => {
      if (stack.length === 0) return emptyPlace(size)
      const under = stack.length === 2 ? cgCard(stack[0], { size, back: !reveal, cls: "under" }) : null
      return html`${under}${round.isFresh(seat, i) && !reveal ? cgBack({ size }) : top(stack.at(-1)!)}`
    })
    return html`<div class="jwstacks ${size}">${stacks.map(stack => html`<div class="jwstack">${stack}</div>`)}</div>`
  }

  override oppEl(round: JWhistRound, seat: number, { reveal }: TableOptions = {}): HTMLElement {
    const hand = sortCards(round.hand_cards[seat]).map(card => cgCard(card, { size: "sm", back: !reveal }))
    return this.seatEl(seat, html`${this.stacksHtml(seat, "sm", reveal)}${cardRow(hand, "sm")}`, {
      info: `${cgt("jw_hand")}: ${hand.length}   ${this.seatInfo(seat)}`,
      cls: this.waitsFor("bid") ? "jwseat studied" : "jwseat",
    })
  }

  /** The deal lay open at its first step. */
  override replayTells(key: string): boolean {
    return key !== "jw_log_deal"
  }

  override renderCenter(box: HTMLElement): void {
    const { trick_plays, last_trick, tricks_played } = this.rnd!
    const trick = this.trickMarkup()
    if (this.replaying) {
      append(box, trick)
      return
    }
    const on = this.show_highest
    append(
      box,
      html`<button type="button" class="jwtoggle" data-hot="highest" data-taps="late" aria-pressed="${String(on)}">${cgt("jw_highest_btn")}</button>`,
    )
    if (trick_plays.length === 0 && last_trick && this.hidden_trick !== tricks_played)
      append(box, html`<button type="button" class="jwtrick" data-hot="trick">${trick}</button>`)
    else append(box, html`<div class="jwtrick">${trick_plays.length > 0 ? trick : null}</div>`)
    if (on) append(box, this.highestHtml())
  }

  highestHtml(): Markup {
    // a typed name finds no room below a small card
    const nameOf = (seat: number) => (seat === HUMAN ? cgt("seat_you") : this.names[seat])
    const cards = this.rnd!.highestOpen().map(([suit, open]) =>
      open
        ? laid(nameOf(open[1]), cgCard(open[0], { size: "sm" }))
        : html`<span class="jwnone">${SUIT_SYMBOL[suit]} -</span>`,
    )
    return html`<div class="jwhighest"><b>${cgt("jw_highest_title")}</b>${cards}</div>`
  }

  override drawHand(round: JWhistRound): void {
    const [mustPlay, legal] = this.legalCards()
    const tappable: Card[] = []
    const placeOf = (card: Card) => tappable.push(card) - 1
    const open = (card: Card, dim = false) =>
      handCard(card, placeOf(card), "md", { pick: chas(legal, card), dim })
    const stacks = this.stacksHtml(HUMAN, "md", false, open)
    const held = round.hand_cards[HUMAN]
    const locked = !round.handReleased(HUMAN)
    // a back is never marked: that would tell its suit
    const hand = this.ownHandFaceDown()
      ? held.map(card => handCard(card, locked ? null : placeOf(card), "md", { back: true }))
      : sortCards(held).map(card => open(card, locked))
    this.showHand(
      tappable,
      html`<div class="${mustPlay ? "jwown playing" : "jwown"}">${stacks}<div class="jwhand">${hand}</div></div>`,
    )
  }

  override ownHandFaceDown(): boolean {
    return !this.rnd!.handSeen(HUMAN)
  }

  override handBanner(): string {
    const round = this.rnd!
    if (round.hand_cards[HUMAN].length === 0) return ""
    if (round.handBlind(HUMAN)) return cgt("jw_blind_note")
    if (this.ownHandFaceDown()) return cgt(round.kelmRules() ? "jw_hand_hidden_kelm" : "jw_hand_hidden")
    return round.handReleased(HUMAN) ? "" : cgt("jw_hand_locked_note")
  }

  // What is told

  override seatInfo(seat: number): string {
    return `${cgt("label_tricks")}: ${this.rnd!.tricks_won[seat]}`
  }

  override roundHeadLines({ mode, trump }: JWhistRound): [string, string] {
    const trumps = trump ? `${cgt("label_trump")} ${SUIT_SYMBOL[trump]}` : cgt("label_notrump")
    const game = !mode ? cgt("jw_choosing") : mode === "low" ? cgt("jw_low") : `${cgt("jw_high")}, ${trumps}`
    return [this.dealLine(), `${game}    ${cgt("jw_target_line", { n: this.match!.target })}`]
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

  override logExtraNames(values: Record<string, unknown>): void {
    if (values.what === "nt") values.what = cgt("label_notrump")
  }

  /** "Trump no trump" would read badly. */
  override eventText(key: string, values: Record<string, unknown>): string {
    return super.eventText(values.what === "nt" ? "jw_log_spel_nt" : key, values)
  }

  override roundSummary({ tricks_won: [a, b], points }: JWhistRound): string[] {
    const lines = this.names.map((name, seat) =>
      cgt("tw_sum_pts", { name, pts: points[seat], total: this.match!.scores[seat] }),
    )
    return [cgt("tw_sum", { a, b }), ...lines]
  }

  override settingsFields(): SettingsField[] {
    return [
      choiceField("jw_rules", cgt("jw_set_rules"), rules => cgt(`jw_set_rules_${rules}`)),
      ["check", "jw_peek", cgt("jw_set_peek")],
      choiceField("jw_think", cgt("jw_set_think"), seconds => cgt(THINK_KEYS[seconds])),
      choiceField("jw_target", cgt("jw_set_target")),
    ]
  }

  override rulesVisuals() {
    const rows = ["trick", "tie", "low"].map(
      row => [cgt(`chart_jw_${row}`), cgt(`chart_jw_${row}_v`)] as const,
    )
    return { scoring: chart(cgt("chart_jw_title"), [...rows, [cgt("chart_fw_win"), CG_DEFAULTS.jw_target]]) }
  }
}
