import { append } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { SFX } from "../../shell/sound.ts"
import { type Card, CardSet, cdiff, chas } from "../cards.ts"
import { cgBack, type HandLook, type Meld, meldArea, place, topCard } from "../draw.ts"
import type { CardMatch } from "../match.ts"
import { HUMAN } from "../round.ts"
import type { TableOptions } from "../table.ts"
import { cgt } from "../texts.ts"
import { TrickWindow } from "../window.ts"
import type { MeldRound, MeldSource, SharedMelds, TableMeld } from "./round.ts"
import "./style.css"

export const SEAT_COLORS = ["#e0a83a", "#5ab0e0", "#e06a6a", "#7fd37f", "#c58be0", "#e0e06a", "#e08b4a"]

const colorOf = (seat: number) => SEAT_COLORS[seat % SEAT_COLORS.length]

/** A meld as it is drawn. */
export interface MeldGroup extends TableMeld, Pick<Meld, "cls" | "cardCls" | "area"> {
  tag: string
  /** The person may add to it. */
  mine: boolean
}

/** A table with a stock, a pile and melds: the person marks cards, and lays, adds or discards them. */
export abstract class MeldWindow<R extends MeldRound, M extends CardMatch<R>> extends TrickWindow<R, M> {
  /** The marked cards, in marking order. */
  picked: Card[] = []
  meldMap: MeldGroup[] = []
  /** What lay on the table when the person's last turn ended, and what he could lay since: the rest is new to him. */
  private seen = new CardSet()

  private get shared(): R & SharedMelds {
    return this.rnd as R & SharedMelds
  }

  // What a game may fill in

  /** May cards be marked before the draw? */
  get pickAtDraw(): boolean {
    return false
  }

  meldGroups(): MeldGroup[] {
    return this.shared.melds.map((meld, i) => ({ ...meld, tag: `meld:${i}`, mine: true }))
  }

  /** Can the person take the pile now, whatever cards he must mark for it? */
  takesPile(): boolean {
    return this.rnd!.canTakePile(HUMAN)
  }

  /** Would a tap on that meld add a marked card? */
  takesMarked({ tag }: MeldGroup): boolean {
    return !!this.fitting(Number(tag.slice(5)))
  }

  /** Would that lay or addition leave the person without a way to end his turn? */
  locksIn(_move: (round: R & SharedMelds) => void): boolean {
    return false
  }

  override paceOf(kind: string): string {
    return kind === "draw" ? "play" : "bid"
  }

  extraButtons(): HTMLButtonElement[] {
    return []
  }

  drawStatus(): string {
    return cgt("meld_draw_status")
  }

  actStatus(): string {
    return cgt(this.rnd!.forced ? "meld_forced_status" : "meld_act_status")
  }

  // The person's turn

  actState(): boolean {
    return this.waitsFor("act")
  }

  override roundStarted(): void {
    this.picked = []
    this.seen = new CardSet()
  }

  override finishRoundUi(): void {
    this.picked = []
    super.finishRoundUi()
  }

  private seeCards(): void {
    for (const card of [...this.rnd!.hands[HUMAN], ...this.rnd!.pile]) this.seen.add(card)
  }

  private seeTable(): void {
    this.seen = new CardSet(this.meldGroups().flatMap(group => group.cards))
  }

  override redo(decide: () => void): void {
    const turn = this.rnd!.need?.[1] === HUMAN
    if (turn) this.seeCards()
    super.redo(decide)
    if (turn && this.rnd!.need?.[1] !== HUMAN) this.seeTable()
  }

  override humanDecide(kind: string): void {
    this.seeCards()
    this.picked = this.picked.filter(card => chas(this.rnd!.hands[HUMAN], card))
    // among many melds stock and pile may be scrolled away
    if (kind === "draw" && this.running) $("cgCenter").scrollTop = 0
    this.askFor(kind)
    this.render()
  }

  private askFor(kind: string): void {
    if (kind !== "draw") this.setStatus(this.actStatus())
    else if (this.rnd!.stock.length === 0) this.setStatus(cgt("meld_pile_only"))
    else if (this.takesPile()) this.setStatus(this.drawStatus())
    else this.setStatus(cgt("meld_stock_only", { n: this.cardsToCome() }))
  }

  fail(key: string, values?: Record<string, unknown>): void {
    this.setStatus(cgt(key, values))
    this.render()
  }

  /** The marked cards have left the hand. */
  moved(): void {
    SFX.flip()
    this.picked = []
    if (this.rnd!.need?.[1] !== HUMAN) this.seeTable()
    this.done()
  }

  override onHandClick(card: Card): boolean {
    if (!this.actState() && !(this.pickAtDraw && this.waitsFor("draw"))) return false
    this.picked = chas(this.picked, card) ? cdiff(this.picked, [card]) : [...this.picked, card]
    // a refusal no longer holds
    this.askFor(this.rnd!.need![0])
    SFX.click()
    this.render()
    return true
  }

  override onHotspot(tag: string): boolean {
    if ((tag === "stock" || tag === "pile") && this.waitsFor("draw")) this.drawFrom(tag)
    else if (/^meld:\d+$/.test(tag) && this.actState()) this.touchMeld(Number(tag.slice(5)))
    else return false
    return true
  }

  drawFrom(tag: MeldSource): void {
    const round = this.rnd!
    if (tag === "pile" && !round.canTakePile(HUMAN)) this.fail("meld_pile_no")
    else if (round[tag].length > 0) {
      SFX.flip()
      this.takeCards(() => round.resolveDraw(HUMAN, tag))
      this.done()
    }
  }

  /** Makes a lay or an addition; tells the text of what stopped it. */
  private attempt(move: (round: R & SharedMelds) => void, refusal: string): string | null {
    try {
      if (this.locksIn(move)) return "meld_forced_status"
      move(this.shared)
      return null
    } catch {
      return refusal
    }
  }

  /** The marked card that the meld takes next: a run grows from its ends, whatever was marked first. */
  private fitting(index: number): Card | undefined {
    return this.picked.find(card => this.accepted(round => round.extend(HUMAN, index, card)))
  }

  touchMeld(index: number): void {
    let refusal = this.picked.length === 0 ? "meld_pick_first" : null
    while (!refusal && this.picked.length > 0) {
      const card = this.fitting(index) ?? this.picked[0]
      refusal = this.attempt(round => round.extend(HUMAN, index, card), "meld_cannot_add")
      if (!refusal) this.picked = cdiff(this.picked, [card])
    }
    if (refusal) {
      this.flushLog()
      this.fail(refusal)
    } else this.moved()
  }

  actLay(): void {
    if (!this.actState()) return
    const refusal = this.attempt(round => round.layMeld(HUMAN, this.picked), "meld_not_meld")
    if (!refusal) this.moved()
    else if (this.picked.length > 0) this.fail(refusal)
    else this.fail("cn_cannot", { why: cgt("cn_why_cards") })
  }

  actDiscard(): void {
    if (!this.actState()) return
    if (!this.shared.mayDiscard()) this.fail("meld_must_first")
    else if (this.picked.length !== 1) this.fail("meld_pick_one")
    else {
      this.rnd!.discardCard(HUMAN, this.picked[0])
      this.moved()
    }
  }

  // What is shown

  override barButtons(): HTMLButtonElement[] {
    if (!this.actState()) return super.barButtons()
    const { picked } = this
    const lays = this.accepted(round => round.layMeld(HUMAN, picked))
    const discards = picked.length === 1 && this.accepted(round => round.discardCard(HUMAN, picked[0]))
    return [
      this.barButton(cgt("meld_lay_btn"), true, () => this.actLay(), lays),
      ...this.extraButtons(),
      this.barButton(cgt("meld_discard_btn"), false, () => this.actDiscard(), discards),
      ...super.barButtons(),
    ]
  }

  /** Would the person's move be accepted? */
  accepted(move: (round: R & SharedMelds) => void): boolean {
    try {
      move(this.shared.cloneSim() as R & SharedMelds)
      return !this.locksIn(move)
    } catch {
      return false
    }
  }

  /** Was it laid since the person's last turn, by somebody else? */
  isNew(card: Card): boolean {
    return !this.replaying && !this.seen.has(card)
  }

  override renderCenter(box: HTMLElement): void {
    const { stock, pile, frozen } = this.rnd!
    const spot = (hot: MeldSource) => ({
      label: cgt(`meld_${hot}`),
      hot,
      active: this.waitsFor("draw") && (hot === "stock" ? stock.length > 0 : this.takesPile()),
    })
    const counted = pile.length > 0 && { count: pile.length, mark: frozen ? cgt("cn_frozen_tag") : "" }
    append(box, place({ ...spot("stock"), count: stock.length, cards: stock.length > 0 ? [cgBack()] : [] }))
    append(box, place({ ...spot("pile"), ...counted, cards: topCard(pile) }))
    this.meldMap = this.meldGroups()
    const drawn = (group: MeldGroup): Meld => ({
      ...group,
      cardCls: group.cards.map((card, i) => `${group.cardCls?.[i] ?? ""}${this.isNew(card) ? " new" : ""}`),
      colors: group.owners.map(colorOf),
      hot: group.tag,
      active: group.mine && this.actState() && this.takesMarked(group),
    })
    // an empty area keeps stock and pile at the size that they have beside melds
    append(box, meldArea(this.meldMap.map(drawn)))
  }

  /** Whose colour a seat's cards have on the table. */
  colorSeat(seat: number): number {
    return seat
  }

  override oppEl(round: R, seat: number, options?: TableOptions): HTMLElement {
    const panel = super.oppEl(round, seat, options)
    panel.style.setProperty("--seat", colorOf(this.colorSeat(seat)))
    return panel
  }

  override cardStyle(card: Card): HandLook {
    const acts = this.actState()
    const cls = acts && chas(this.drawn, card) ? "recv" : ""
    return { sel: chas(this.picked, card), pick: acts && this.rnd!.forced?.has(card), cls }
  }

  override cardsToCome(): number {
    return this.actState() ? 0 : 1
  }

  /** The melds need it. */
  override feltFree(): boolean {
    return false
  }

  override seatInfo(seat: number): string {
    return `${cgt("meld_cards")}: ${this.rnd!.hands[seat].length}`
  }

  /** Each side's points of the deal and its total. */
  scoreLines(delta: readonly number[]): string[] {
    return this.entityNames().map((name, i) =>
      cgt("rm_sum_line", { name, d: delta[i], total: this.match!.scores[i] }),
    )
  }
}
