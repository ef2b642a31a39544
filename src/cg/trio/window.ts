import { append, html } from "../../kit/markup.ts"
import type { PkRng } from "../../kit/rng.ts"
import { S } from "../../shell/settings.ts"
import { dash } from "../../shell/texts.ts"
import { type BoardSpec, signedCell } from "../board.ts"
import { type Card, cdiff, chas, SUIT_SYMBOL, SUITS } from "../cards.ts"
import { answers } from "../dialog.ts"
import { cgBack, cgCard, type HandLook, place } from "../draw.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import { trioAiDecide } from "./ai.ts"
import { KITTY_SIZE, TrioMatch, type TrioRound } from "./rules.ts"
import type { Scoring, Variant } from "./spec.ts"
import "./style.css"

const OBJECTIVES: Partial<Record<Scoring, string>> = {
  diff_abs: "trio_obj_exact",
  s751_nullo: "trio_obj_nullo",
  tremans_minus: "trio_obj_min",
}

/** "4▲" when more tricks are better, "4▼" when fewer are, "4" when any other number costs points. */
function quotaText(round: TrioRound | null, seat: number): string {
  const [quota, better] = round?.parTarget(seat) ?? [null]
  if (quota === null) return ""
  return `${quota}${round!.spec.scoring === "diff_abs" ? "" : better === "max" ? "▲" : "▼"}`
}

/** The trump and what the deal is played for. */
function gameLine({ variant, game_751, trump, spec }: TrioRound): string {
  if (variant === "tremans751" && !game_751) return cgt("trio_game_title")
  const unnamed = spec.trump_rule === "dealer_choice" || spec.trump_rule === "kitty"
  const without = unnamed ? "?" : cgt(game_751 === "nullo" ? "trio_g_nullo" : "label_notrump")
  const trumps = trump ? `${cgt("label_trump")} ${SUIT_SYMBOL[trump]}` : without
  return `${trumps}${dash()}${cgt(OBJECTIVES[spec.scoring] ?? "trio_obj_max")}`
}

/** The window of all five quota games. */
export abstract class TrioWindow extends TrickWindow<TrioRound, TrioMatch> {
  static VARIANT: Variant
  static override PLAYERS_KEY = "trio_players" as const
  static override PLAYER_CHOICES = [3]
  static override DECISIONS = [
    "play",
    "resolveGame",
    "resolveTrump",
    "takeKitty",
    "resolveKitty",
    "resolveBuy",
    "resolveSwap",
  ]

  /** The cards chosen for the kitty stay marked while the person names the trump. */
  private forKitty: Card[] = []

  get variant(): Variant {
    return (this.constructor as typeof TrioWindow).VARIANT
  }

  override playersLabelKey(): string {
    return "trio_lobby_note"
  }

  override preparePlayers(): void {
    this.num_players = 3
  }

  override buildMatch(rng: PkRng): TrioMatch {
    return new TrioMatch(this.variant, { ...this.settings }, rng)
  }

  override roundStarted(round: TrioRound): void {
    const list = this.names.map((name, seat) => `${name}: ${quotaText(round, seat)}`).join(", ")
    this.logLine(cgt("trio_log_targets", { list }))
  }

  // Deciding

  override aiDecide(_kind: string, seat: number): void {
    trioAiDecide(this.rnd!, this.match!, seat, this.difficulty, this.aiRng)
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "play") super.simplestDecide(kind, seat)
    else if (kind === "choose_game") round.resolveGame(this.match!.unusedGamesFor(seat)[0])
    else if (kind === "choose_trump") round.resolveTrump("S")
    else if (kind === "kitty") round.takeKitty()
    else if (kind === "kitty_discard") round.resolveKitty("S", round.hands[seat].slice(-KITTY_SIZE))
    else if (this.variant === "trebello") round.resolveSwap(seat, false)
    else round.resolveBuy(seat, [])
  }

  /** Makes the person's decision and goes on. */
  private decide(decision: (round: TrioRound) => void): void {
    decision(this.rnd!)
    this.done()
  }

  h_choose_trump(): void {
    this.suitDialog(cgt("trio_trump_title"), cgt("trio_trump_q"), suit =>
      this.decide(round => round.resolveTrump(suit)),
    )
  }

  h_choose_game(): void {
    const open = this.match!.unusedGamesFor(HUMAN).map(game => ({
      label: cgt(`trio_g_${game}`),
      cls: game === "H" || game === "D" ? "triored" : "",
      act: () => this.decide(round => round.resolveGame(game)),
    }))
    this.decision(cgt("trio_game_title"), cgt("trio_game_q"), body =>
      answers(body, open, Math.min(2, open.length)),
    )
  }

  h_kitty(): void {
    this.buttonsDialog(cgt("trio_kitty_title"), cgt("trio_kitty_q"), [
      { label: cgt("trio_kitty_btn"), primary: true, act: () => this.decide(round => round.takeKitty()) },
    ])
  }

  h_kitty_discard(): void {
    const nameTrump = (cards: Card[]) => {
      this.forKitty = cards
      this.setStatus("")
      this.render()
      this.suitDialog(cgt("trio_kitty_trump_title"), cgt("trio_kitty_trump_q"), suit => {
        this.forKitty = []
        this.decide(round => round.resolveKitty(suit, cards))
      })
    }
    this.beginSelection(KITTY_SIZE, KITTY_SIZE, nameTrump, cgt("trio_kitty_status"), cgt("trio_kitty_btn2"))
  }

  h_buy(): void {
    if (this.variant === "trebello") this.askSwap(this.rnd!)
    else this.askBuy(this.rnd!)
  }

  private askSwap(round: TrioRound): void {
    const enabled = round.canSwap(HUMAN)
    const swap = (yes: boolean) => () => this.decide(() => round.resolveSwap(HUMAN, yes))
    const swapper = round.bought.findIndex(n => n > 0)
    const why = swapper < 0 ? undefined : cgt("trio_swap_gone", { name: this.names[swapper] })
    const choices = [
      { label: cgt("trio_swap_btn"), act: swap(true), primary: true, enabled, note: why },
      { label: cgt("trio_keepall_btn"), act: swap(false), primary: !enabled },
    ]
    // on a phone the dialog covers the head lines
    this.buttonsDialog(cgt("trio_buy_title"), cgt("trio_swap_q"), choices, gameLine(round))
  }

  private askBuy(round: TrioRound): void {
    const hand = round.hands[HUMAN]
    const n = round.talon.length
    const buy = (cards: Card[]) => this.decide(() => round.resolveBuy(HUMAN, cards))
    const pick = () =>
      this.beginSelection(1, n, buy, cgt("trio_buy_status", { n }), cgt("trio_buy_discard_btn"))
    const keep = () =>
      this.beginSelection(
        Math.max(1, hand.length - n),
        hand.length - 1,
        kept => buy(cdiff(hand, kept)),
        cgt("trio_keep_status", { n }),
        cgt("trio_keep_btn"),
      )
    const enabled = n > 0
    const choices = [
      { label: cgt("trio_buy_none"), act: () => buy([]), primary: !enabled },
      { label: cgt("trio_buy_pick"), act: pick, primary: true, enabled },
      { label: cgt("trio_buy_keep"), act: keep, enabled },
    ]
    const question = round.spec.buy_mode === "talon_costed" ? "trio_buy_q_costed" : "trio_buy_q"
    const prompt = cgt(enabled ? question : "trio_buy_empty", { n })
    this.buttonsDialog(cgt("trio_buy_title"), prompt, choices, gameLine(round))
  }

  /** Whoever opened the exchange by mistake marks no card, and is asked again. */
  override selConfirm(): void {
    if (this.sel?.marked.length === 0 && this.waitsFor("buy")) {
      this.sel = null
      this.setNext(null)
      this.advance()
    } else super.selConfirm()
  }

  override cardStyle(card: Card, mustPlay: boolean, legal: readonly Card[]): HandLook {
    return chas(this.forKitty, card) ? { sel: true } : super.cardStyle(card, mustPlay, legal)
  }

  override explainIllegal(card: Card): void {
    const { hands, led_suit, trump } = this.rnd!
    if (hands[HUMAN].some(held => held[1] === led_suit)) super.explainIllegal(card)
    else this.setStatus(cgt("trio_must_trump", { suit: SUIT_SYMBOL[trump!] }))
  }

  // What is shown

  override opponentFaceUp(): boolean {
    return S.cg.trio_show
  }

  /** Before the first card, the talon with the turned trump card, which the computer players see too. */
  override renderCenter(box: HTMLElement): void {
    const round = this.rnd!
    const count = round.talon.length
    if (round.played.size === 0 && count > 0) {
      const turned = round.turnedCard().map(card => cgCard(card))
      const label = cgt(this.variant === "358" ? "trio_kitty_title" : "trio_talon")
      const cards = count > turned.length ? [cgBack(), ...turned] : turned
      append(box, html`<div class="triotalon">${place({ label, count, cards })}</div>`)
    }
    super.renderCenter(box)
  }

  mark(round: TrioRound, seat: number): string {
    const quota = quotaText(round, seat)
    return quota && `${cgt("trio_target")} ${quota}`
  }

  override seatInfo(seat: number): string {
    const round = this.rnd!
    const swapped = round.bought[seat] > 0 && `${cgt("trio_swapped")} ${round.bought[seat]}`
    return [`${cgt("label_tricks")}: ${round.tricks_won[seat]}`, this.mark(round, seat), swapped]
      .filter(Boolean)
      .join("   ")
  }

  override roundHeadLines(round: TrioRound): [string, string] {
    const total = this.match!.total_deals
    return [cgt(total ? "trio_deal_of" : "trio_deal_n", { n: this.roundNo, total }), gameLine(round)]
  }

  override boardSpec(): BoardSpec {
    const { scores, pot } = this.match!
    return {
      cols: ["trio_target", "label_tricks", "label_score"].map(key => [cgt(key)]),
      rows: this.names.map((name, seat) => [
        name,
        [[quotaText(this.rnd, seat)], [this.rnd?.tricks_won[seat] ?? 0], signedCell(scores[seat])],
      ]),
      foot: this.variant === "trebello" ? [cgt("trio_pot"), ["", "", pot]] : null,
    }
  }

  override logExtraNames(values: Record<string, unknown>): void {
    const { game } = values
    if (game === undefined) return
    const suit = SUITS.find(one => SUIT_SYMBOL[one] === game) ?? "S"
    values.game = cgt(`trio_g_${game === "nullo" || game === "notrump" ? game : suit}`)
  }

  gain(round: TrioRound, seat: number): number {
    return round.gain(seat)
  }

  override roundSummary(round: TrioRound): string[] {
    const { scores, pot } = this.match!
    const { tricks, buy } = round.result!
    const lines = this.names.map((name, seat) =>
      cgt("trio_sum_line", { name, tricks: tricks[seat], pts: this.gain(round, seat), total: scores[seat] }),
    )
    for (const [seat, name] of this.names.entries())
      if (buy[seat] < 0) lines.push(cgt("trio_sum_bought", { name, n: -buy[seat] }))
    if (this.variant === "trebello") lines.push(cgt("trio_pot_line", { n: pot }))
    return lines
  }

  override settingsFields(): SettingsField[] {
    return [
      choiceField("trio_obl", cgt("trio_set_obl"), rule => cgt(`trio_obl_${rule}`)),
      ...(this.variant === "358" ? [choiceField("trio_deals", cgt("trio_set_deals"))] : []),
      ["check", "trio_show", cgt("trio_set_show")],
    ]
  }
}

export class TribelloWindow extends TrioWindow {
  static override GID = "tribello"
  static override PREFIX = "trib"
  static override VARIANT = "tribello" as const
  static override RULES_DIR = "Tribello"
}

export class TrebelloWindow extends TrioWindow {
  static override GID = "trebello"
  static override PREFIX = "treb"
  static override VARIANT = "trebello" as const
  static override RULES_DIR = "Trebello"
}

export class Window358 extends TrioWindow {
  static override GID = "358"
  static override PREFIX = "t358"
  static override VARIANT = "358" as const
  static override RULES_DIR = "358"
}

export class TremansWindow extends TrioWindow {
  static override GID = "tremans"
  static override PREFIX = "trem"
  static override VARIANT = "tremans" as const
  static override RULES_DIR = "Tremanswhist"
}

export class Tremans751Window extends TrioWindow {
  static override GID = "tremans751"
  static override PREFIX = "t751"
  static override VARIANT = "tremans751" as const
  static override RULES_DIR = "Tremanswhist751"
}
