import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import type { BoardSpec, DealItem } from "../board.ts"
import { type Card, cardLabel, cardSortKey } from "../cards.ts"
import { chart } from "../dialog.ts"
import type { MeldSource } from "../meld/round.ts"
import { type MeldGroup, MeldWindow } from "../meld/window.ts"
import { choiceField, type SettingsField } from "../reading.ts"
import { HUMAN } from "../round.ts"
import { cgt, fillFormats } from "../texts.ts"
import { cnAiDecide } from "./ai.ts"
import { cnCanastaKind, cnValue, cnWild } from "./melds.ts"
import { CanastaMatch, type CanastaRound, CN_BONUS, CN_ITEMS, CnAssert } from "./rules.ts"
import "./style.css"

export class CanastaWindow extends MeldWindow<CanastaRound, CanastaMatch> {
  static override GID = "canasta"
  static override PREFIX = "cn"
  static override PLAYERS_KEY = "cn_players" as const
  static override PLAYER_CHOICES = [2, 3, 4]
  static override RULES_DIR = "Canasta"
  static override DECISIONS = ["resolveDraw", "layMeld", "undoPending", "discardCard", "giveUp"]

  override get pickAtDraw(): boolean {
    return true
  }

  get partners(): boolean {
    return !!this.match?.partners
  }

  override playersLabelKey(): string {
    return "lobby_players_cn"
  }

  // Deciding

  override buildMatch(rng: PkRng): CanastaMatch {
    return new CanastaMatch(this.num_players, { ...this.settings }, rng)
  }

  override aiDecide(_kind: string, seat: number): void {
    cnAiDecide(this.rnd!, seat, this.difficulty)
  }

  override simplestDecide(kind: string, seat: number): void {
    const round = this.rnd!
    if (kind === "draw" && round.stock.length > 0) round.resolveDraw(seat, "stock")
    else if (kind === "draw") round.resolveDraw(seat, "pile", round.pileOptions(seat)[0])
    else if (round.pending.length > 0) round.undoPending(seat)
    else if (round.stuck(seat)) round.giveUp()
    else round.discardCard(seat, round.hands[seat][0])
  }

  override humanDecide(kind: string): void {
    if (kind === "act" && this.rnd!.stuck(HUMAN)) {
      this.rnd!.giveUp()
      this.done()
      // the last deal of a match has no summary to say it
      this.setStatus(this.endLine(this.rnd!))
    } else super.humanDecide(kind)
  }

  /** Also with more wild cards than a computer player would give. */
  override takesPile(): boolean {
    const { hands, pile } = this.rnd!
    const fitting = hands[HUMAN].filter(card => card[0] === pile.at(-1)?.[0])
    const wild = sortBy(hands[HUMAN].filter(cnWild), cnValue, true)
    return range(0, fitting.length + 1).some(n =>
      range(0, wild.length + 1).some(m =>
        this.rnd!.pileTakeOk(HUMAN, [...fitting.slice(0, n), ...wild.slice(0, m)]),
      ),
    )
  }

  override takesMarked({ tag }: MeldGroup): boolean {
    const rank = Number(tag.split(":")[2])
    const fits = this.picked.every(card => cnWild(card) || card[0] === rank)
    return this.picked.length > 0 && fits && this.accepted(round => round.layMeld(HUMAN, this.picked, rank))
  }

  /** Why the person can't take the pile, whatever he marks. */
  private pileRefusal(top: Card): string {
    const { hands, frozen } = this.rnd!
    const fitting = hands[HUMAN].filter(card => card[0] === top[0]).length
    if (frozen && fitting < 2) return "frozen"
    if (fitting === 0 || (fitting === 1 && !hands[HUMAN].some(cnWild))) return "top"
    return this.rnd!.openingNeed(HUMAN) > 0 ? "opening" : "out"
  }

  override drawFrom(tag: MeldSource): void {
    const round = this.rnd!
    const top = round.pile.at(-1)
    if (tag === "stock") super.drawFrom(tag)
    else if (round.pileTakeOk(HUMAN, this.picked))
      this.act(() => this.takeCards(() => round.resolveDraw(HUMAN, "pile", this.picked)))
    else if (top && round.pileBlocked()) this.fail("cn_pile_blocked", { card: cardLabel(top) })
    else if (top && !this.takesPile())
      this.fail("cn_cannot", { why: cgt(`cn_why_${this.pileRefusal(top)}`, { card: cardLabel(top) }) })
    else if (top) this.fail(this.picked.length > 0 ? "cn_pile_no" : "cn_pile_mark", { card: cardLabel(top) })
  }

  /** Makes the person's move, or says in his language why it is refused. */
  private act(move: (round: CanastaRound) => void): void {
    try {
      move(this.rnd!)
    } catch (error) {
      if (!(error instanceof CnAssert)) throw error
      this.fail("cn_cannot", { why: cgt(`cn_why_${error.reason}`) })
      return
    }
    this.moved()
  }

  override onHotspot(tag: string): boolean {
    const [kind, side, rank] = tag.split(":")
    if (kind !== "meld") return super.onHotspot(tag)
    if (!this.actState() || Number(side) !== this.rnd!.side(HUMAN)) return false
    if (this.picked.length === 0) this.fail("meld_pick_first")
    else this.act(round => round.layMeld(HUMAN, this.picked, Number(rank)))
    return true
  }

  override actLay(): void {
    if (this.actState()) this.act(round => round.layMeld(HUMAN, this.picked))
  }

  override actDiscard(): void {
    if (!this.actState()) return
    if (this.picked.length !== 1) this.fail("meld_pick_one")
    else this.act(round => round.discardCard(HUMAN, this.picked[0]))
  }

  override extraButtons(): HTMLButtonElement[] {
    const undo = () => {
      this.rnd!.undoPending(HUMAN)
      this.done()
    }
    return this.rnd!.pending.length > 0 ? [this.barButton(cgt("cn_undo_btn"), false, undo)] : []
  }

  // What is shown

  override drawStatus(): string {
    return cgt("cn_draw_status", { n: this.rnd!.draw_n })
  }

  override actStatus(): string {
    return cgt(this.rnd!.pending.length > 0 ? "cn_pending_status" : "cn_act_status")
  }

  /** What follows a line while the person's cards are pending. */
  private get pendingNote(): string {
    const n = this.rnd!.pendingPoints(HUMAN)
    return n > 0 ? `  ${cgt("cn_pending", { n })}` : ""
  }

  override handBanner(): string {
    if (this.waitsFor("draw"))
      return this.takesPile() && !this.rnd!.pileTakeOk(HUMAN, []) ? cgt("cn_draw_hint") : ""
    const adds = this.actState() && this.meldGroups().some(meld => meld.mine)
    return adds ? cgt("cn_act_hint") + this.pendingNote : ""
  }

  override handOrder(hand: readonly Card[]): Card[] {
    return sortBy(hand, card => [cnWild(card) ? 1 : 0, card[0], cardSortKey(card)])
  }

  override cardsToCome(): number {
    return super.cardsToCome() * this.rnd!.draw_n
  }

  override colorSeat(seat: number): number {
    return this.rnd!.side(seat)
  }

  /** A side that hasn't opened shows its pending cards instead. */
  override meldGroups(): MeldGroup[] {
    const round = this.rnd!
    return round.melds.flatMap((melds, side) => {
      const pending = round.pending.filter(group => group[0] === side).map(group => group[1])
      return sortBy([...new Set([...melds.keys(), ...pending])], rank => rank).map(rank => {
        const meld = melds.get(rank) ?? round.pendingCards(round.current, rank)
        const cards = sortBy(meld, card => [cnWild(card) ? 1 : 0, card[1]])
        return {
          cards,
          owners: cards.map(() => side),
          tag: `meld:${side}:${rank}`,
          mine: side === round.side(HUMAN),
          area: side,
          cls: melds.has(rank) ? (cnCanastaKind(cards) ?? "") : "pending",
          cardCls: cards.map(card => (cnWild(card) ? "wild" : "")),
        }
      })
    })
  }

  override roundHeadLines(round: CanastaRound): [string, string] {
    const n = round.openingNeed(HUMAN)
    const opening = n > 0 ? cgt("cn_need_open", { n }) + this.pendingNote : cgt("cn_opened")
    return [
      `${this.dealLine()}    ${cgt(round.frozen ? "cn_frozen" : "cn_open_pile")}`,
      `${opening}    ${cgt("rm_target_line", { n: this.match!.target })}`,
    ]
  }

  override boardSpec(): BoardSpec {
    const round = this.rnd
    return {
      cols: ["cn_canastas", "cn_red3", "label_score"].map(key => [cgt(key)]),
      rows: this.entityNames().map((name, side) => [
        name,
        [[round?.canastas(side) ?? 0], [round?.red3[side].length ?? 0], [this.match!.scores[side]]],
      ]),
    }
  }

  /** Why the deal ended. */
  private endLine({ out_player, gave_up }: CanastaRound): string {
    if (gave_up !== null) return cgt("cn_gave_up", { name: this.names[gave_up] })
    if (out_player === null) return cgt("rm_sum_stock")
    return fillFormats(cgt("rm_sum_out").replace("+50", `+${CN_BONUS.out}`), { name: this.names[out_player] })
  }

  override roundSummary(round: CanastaRound): string[] {
    return [...this.scoreLines(round.delta), this.endLine(round)]
  }

  override dealItems(): DealItem[] {
    const { melds, delta } = this.rnd!
    const sides = melds.map((_, side) => this.rnd!.sideItems(side))
    const items = CN_ITEMS.map((item): DealItem => [cgt(`cn_item_${item}`), sides.map(side => side[item])])
    return [...items.filter(([, points]) => points.some(Boolean)), [cgt("cn_item_deal"), delta]]
  }

  override settingsFields(): SettingsField[] {
    return [
      choiceField("cn_draw", cgt("cn_set_draw"), n => cgt("cn_draw_n", { n })),
      choiceField("cn_out", cgt("cn_set_out"), n => cgt("cn_out_n", { n })),
      ["check", "cn_red3_neg", cgt("cn_set_red3neg")],
      choiceField("cn_target", cgt("rm_set_target")),
    ]
  }

  override rulesVisuals() {
    const { mixed: black, natural: red, red3, red3all, out } = CN_BONUS
    const points = { low: 5, high: 10, wild: 20, joker: 50, black, red, red3, red3all, out, win: 5000 }
    const rows = Object.entries(points).map(([row, n]) => [cgt(`chart_cn_${row}`), n] as const)
    return { scoring: chart(cgt("chart_cn_title"), rows) }
  }
}
