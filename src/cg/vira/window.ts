import { append, html } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import { dash } from "../../shell/texts.ts"
import { type BoardSpec, signedCell } from "../board.ts"
import { type Card, cardLabels, SUIT_SYMBOL, type Suit } from "../cards.ts"
import { type Answer, answers, chart, note, suitGrid } from "../dialog.ts"
import { cgBack, cgCard, place } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { viAiAct, viAiBid, viAiPlay } from "./ai.ts"
import { bidForm } from "./bid-form.ts"
import { VIRA_SUIT_PARTNER, viraBidLabel, viraTableCells } from "./contracts.ts"
import { ViraMatch } from "./match.ts"
import type { ViraOption, ViraRound } from "./rules.ts"
import "./style.css"

function contractTable(box: HTMLElement): void {
  const lines = viraTableCells().map(
    cells => html`<span>${cells.map(cell => html`<span>${cell}</span>`)}</span>`,
  )
  append(box, html`<pre class="viratable">${lines}</pre>`)
}

/** "misery", or "Trump ♥". */
const playedAs = (trump: Suit | null) =>
  trump ? `${cgt("label_trump")} ${SUIT_SYMBOL[trump]}` : cgt("vira_misery")

const highLine = (high: Suit) =>
  cgt("vira_high_line", { suit: SUIT_SYMBOL[high], colour: SUIT_SYMBOL[VIRA_SUIT_PARTNER[high]] })

export class ViraWindow extends TrickWindow<ViraRound, ViraMatch> {
  static override GID = "vira"
  static override PREFIX = "vira"
  static override PLAYERS_KEY = "vira_players" as const
  static override PLAYER_CHOICES = [3, 4]
  static override RULES_DIR = "Vira"
  static override DECISIONS = [
    "play",
    "resolveBid",
    "resolveTrump",
    "resolveKeep",
    "resolveBuy",
    "resolveDecide",
    "resolveDiscard",
    "resolveChoose",
  ]

  override playersLabelKey(): string {
    return "lobby_players_vira"
  }

  override buildMatch(rng: PkRng): ViraMatch {
    return new ViraMatch(this.num_players, { ...this.settings }, rng)
  }

  // What is shown

  override seatLabel(seat: number): string {
    const role = seat === this.rnd?.sitting ? "vira_sits_out" : seat === this.rnd?.declarer && "vira_declarer"
    return role ? `${this.names[seat]} (${cgt(role)})` : super.seatLabel(seat)
  }

  override seatInfo(seat: number): string {
    const { sitting, stage, passed, high_bid, tricks_won } = this.rnd!
    if (seat === sitting) return ""
    if (stage !== "bid") return `${cgt("label_tricks")}: ${tricks_won[seat]}`
    return passed.has(seat) ? cgt("vira_pass") : high_bid?.[1] === seat ? viraBidLabel(high_bid[0]) : ""
  }

  override opponentFaceUp(seat: number): boolean {
    return this.rnd!.open_seats.has(seat)
  }

  override roundHeadLines({ high, declarer, high_bid, misery, trump }: ViraRound): [string, string] {
    const how = misery || trump ? `${dash()}${playedAs(trump)}` : ""
    return [
      `${this.dealLine(this.match!.total_deals)}    ${cgt("vira_high")} ${SUIT_SYMBOL[high]}`,
      declarer === null
        ? cgt("vira_bidding")
        : `${this.names[declarer]}: ${viraBidLabel(high_bid![0])}${how}`,
    ]
  }

  /** When the match is over, the pulla has been shared out. */
  override boardSpec(): BoardSpec {
    const [round, match] = [this.rnd, this.match!]
    return {
      cols: [[cgt("label_tricks")], [cgt("vira_net")]],
      rows: match.scores.map((sticks, seat) => [
        this.names[seat],
        [[!round || seat === round.sitting ? "-" : round.tricks_won[seat]], signedCell(sticks)],
      ]),
      foot: [cgt("vira_pulla"), ["", match.isOver() ? 0 : match.pulla]],
    }
  }

  override renderCenter(box: HTMLElement): void {
    const { talong, flipped } = this.rnd!
    if (talong.length > 0)
      append(
        box,
        place({ label: cgt("vira_talon"), count: talong.length, cards: [cgBack(), cgBack()], stacked: true }),
      )
    if (flipped.length > 0) append(box, place({ label: "", cards: flipped.map(card => cgCard(card)) }))
    super.renderCenter(box)
  }

  override logExtraNames(values: Record<string, unknown>): void {
    if (values.misery)
      values.misery = cgt(values.misery === "misery" ? "vira_misery" : "label_trump").toLowerCase()
  }

  // Deciding

  override aiDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "bid") round.resolveBid(seat, viAiBid(round, seat, this.difficulty, this.aiRng))
    else if (kind === "play") round.play(seat, viAiPlay(round, seat, this.difficulty, this.aiRng))
    else viAiAct(round, seat, this.difficulty, this.aiRng)
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    const first = (n: number) => round.hands[seat].slice(0, n)
    if (kind === "bid") round.resolveBid(seat, round.mayPass(seat) ? null : round.legalBids(seat)[0])
    else if (kind === "trump") round.resolveTrump(seat, round.trumpOptions()[0])
    else if (kind === "keep") round.resolveKeep(seat, first(round.row!.level))
    else if (kind === "buy") round.resolveBuy(seat, first(round.buyOptions()[0]))
    else if (kind === "decide") round.resolveDecide(seat, "play")
    else if (kind === "discard") round.resolveDiscard(seat, first(round.discard_n))
    else if (kind === "choose") round.resolveChoose(seat, first(13), round.allowedTrumps()[0], false)
    else super.simplestDecide(kind, seat)
  }

  /** Makes the person's decision, and goes on. */
  private answered<T>(decide: (answer: T) => void): (answer: T) => void {
    return answer => {
      decide(answer)
      this.done()
    }
  }

  h_bid(): void {
    const round = this.rnd!
    const { high_bid } = round
    const passed = round.order.filter(seat => round.passed.has(seat)).map(seat => this.names[seat])
    const prompt = high_bid
      ? cgt("vira_bid_now", { bid: viraBidLabel(high_bid[0]), name: this.names[high_bid[1]] })
      : cgt("vira_bid_open")
    this.decision(cgt("vira_bid_title"), prompt, body => {
      note(
        body,
        highLine(round.high) +
          (passed.length > 0 ? `    ${cgt("vira_passed", { names: passed.join(", ") })}` : ""),
      )
      bidForm(body, {
        legal: round.legalBids(HUMAN),
        mayPass: round.mayPass(HUMAN),
        onBid: this.answered(bid => round.resolveBid(HUMAN, bid)),
        onTable: () => this.showBidTable(),
      })
    })
  }

  showBidTable(): void {
    this.dlg(cgt("vira_table_title"), contractTable, [[cgt("close_btn"), "", () => this.h_bid()]], true)
  }

  /** The trump sets the payment, and on a phone the dialog covers the head line with the high suit. */
  override suitDialog(
    title: string,
    prompt: string,
    onPick: (suit: Suit) => void,
    allowed?: readonly Suit[],
    others: readonly Answer[] = [],
  ): void {
    this.decision(title, prompt, body => {
      suitGrid(body, onPick, allowed)
      if (others.length > 0) answers(body, others)
      note(body, highLine(this.rnd!.high))
    })
  }

  h_trump(): void {
    const round = this.rnd!
    const cards = cardLabels(round.flipped)
    this.suitDialog(
      cgt("vira_trump_title"),
      cards ? cgt("vira_trump_flipped", { cards }) : cgt("vira_trump_prompt"),
      this.answered(suit => round.resolveTrump(HUMAN, suit)),
      round.trumpOptions(),
    )
  }

  /** Has exactly n cards marked, with the texts of that step. */
  private selectExactly(step: string, n: number, decide: (cards: Card[]) => void, what?: string): void {
    const [status, button] = ["status", "btn"].map(key => cgt(`vira_${step}_${key}`, { n, what }))
    this.beginSelection(n, n, this.answered(decide), status, button)
  }

  h_keep(): void {
    const round = this.rnd!
    this.selectExactly("keep", round.row!.level, cards => round.resolveKeep(HUMAN, cards))
  }

  h_discard(): void {
    const round = this.rnd!
    this.selectExactly("discard", round.discard_n, cards => round.resolveDiscard(HUMAN, cards))
  }

  h_buy(): void {
    const round = this.rnd!
    const [lo, hi] = round.buyOptions()
    const turned =
      round.flipped.length > 0 ? [cgt("vira_buy_flipped", { cards: cardLabels(round.flipped) })] : []
    const step = lo === hi ? "vira_buy_exact" : "vira_buy"
    this.beginSelection(
      lo,
      hi,
      this.answered(cards => round.resolveBuy(HUMAN, cards)),
      [cgt(`${step}_status`, { lo, hi }), ...turned].join(" "),
      cgt("vira_buy_btn"),
    )
  }

  h_decide(): void {
    const round = this.rnd!
    const decide = this.answered((option: ViraOption) => round.resolveDecide(HUMAN, option))
    const again = round.decideOptions().includes("rebuy")
    const options = (["play", "rebuy", "lay"] as const)
      .filter(option => round.decideOptions().includes(option))
      .map(option => ({
        label: cgt(`vira_${option}_btn`),
        primary: option === "play",
        act: () => decide(option),
      }))
    const prompt = cgt("vira_decide_prompt", { game: viraBidLabel(round.high_bid![0]) })
    const title = cgt(again ? "vira_decide_title" : "vira_decide_two")
    this.decision(title, prompt, body => {
      if (round.trump)
        note(body, cgt("vira_decide_trump", { suit: SUIT_SYMBOL[round.trump], n: round.row!.need }))
      answers(body, options)
      note(body, cgt("vira_decide_note") + (again ? ` ${cgt("vira_rebuy_note")}` : ""))
    })
  }

  h_choose(): void {
    const round = this.rnd!
    const label = cgt("vira_choose_misery", { n: round.chooseSpec(true) })
    this.suitDialog(
      cgt("vira_choose_title"),
      cgt(round.mayChooseMisery() ? "vira_choose_prompt" : "vira_trump_prompt"),
      suit => this.chooseCards(suit),
      round.mustBeMisery() ? [] : round.allowedTrumps(),
      round.mayChooseMisery() ? [{ label, primary: true, act: () => this.chooseCards(null) }] : [],
    )
  }

  /** Without a trump, for misery. */
  chooseCards(trump: Suit | null): void {
    const round = this.rnd!
    const decide = (cards: Card[]) => round.resolveChoose(HUMAN, cards, trump, !trump)
    this.selectExactly("choose", round.chooseSpec(!trump), decide, playedAs(trump))
  }

  // What is told

  override roundSummary({ result, row }: ViraRound): string[] | null {
    if (!result) return null
    const { declarer, folded, misery, tricks, need, outcome, betar, sticks_each } = result
    const course = folded ? "vira_sum_laid" : misery ? "vira_sum_misery" : "vira_sum_tricks"
    return [
      cgt("vira_sum_head", { name: this.names[declarer], game: row!.name }),
      `${cgt(course, { n: tricks, need })} ${cgt(`vira_sum_${outcome}`)}`,
      cgt("vira_sum_pay", { betar, sticks: sticks_each }),
      cgt("vira_sum_pulla", { n: this.match!.pulla }),
    ]
  }

  override settingsFields(): SettingsField[] {
    return [choiceField("vira_cycles", cgt("vira_set_cycles"), n => cgt("vira_cycles_n", { n }))]
  }

  override rulesVisuals() {
    return {
      bidtable: contractTable,
      payments: chart(cgt("chart_vira_title"), [
        [cgt("chart_vira_home"), "+1"],
        [cgt("chart_vira_bet"), "-1"],
        [cgt("chart_vira_kod"), "-2"],
        [cgt("chart_vira_home_re"), "0"],
        [cgt("chart_vira_bet_re"), "-3"],
        [cgt("chart_vira_kod_re"), "-5"],
        [cgt("chart_vira_unit"), "1 bet = 8 sticks"],
      ]),
    }
  }
}
