import { range } from "../kit/lists.ts"
import { append, element, html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { isWideScreen } from "../shell/device.ts"
import { back } from "../shell/screens.ts"
import { writeText } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"
import { type BoardSpec, boardMarkup, type DealItem } from "./board.ts"
import { type Card, cdiff, ceq, chas, sortCards } from "./cards.ts"
import {
  cardRow,
  cgBack,
  cgCard,
  type HandLook,
  handCard,
  handRows,
  items,
  laid,
  type SeatPanel,
  type Size,
  seatPanel,
} from "./draw.ts"
import { MatchFlow } from "./flow.ts"
import { addToLog, drawLog, LOG_KEPT } from "./log.ts"
import type { CardMatch } from "./match.ts"
import { type CardRound, HUMAN, longHands } from "./round.ts"
import { cgt } from "./texts.ts"

export interface TableOptions {
  /** Every hand face up. */
  reveal?: boolean
}

interface Selection {
  least: number
  most: number
  marked: Card[]
  done: (cards: Card[]) => void
  /** What the status line says; a tap on a card takes a refusal back to it. */
  status: string
  banner?: string
}

const countFits = ({ marked, least, most }: Selection) => marked.length >= least && marked.length <= most

/** A button replaced while the mouse holds it down would never be clicked. */
function setButtons(row: Element, buttons: readonly HTMLElement[]): void {
  if (buttons.length !== row.childElementCount || buttons.some((button, i) => row.children[i] !== button))
    row.replaceChildren(...buttons)
}

/**
 * What is seen of a match: seats, centre, hand, buttons, scores and log. Names come from people and from opened
 * files, so they are only ever drawn as text.
 */
export abstract class CardTable<
  R extends CardRound = CardRound,
  M extends CardMatch<R> = CardMatch<R>,
> extends MatchFlow<R, M> {
  logIdx = 0
  logLines: string[] = []
  sel: Selection | null = null
  nextAction: (() => void) | null = null
  nextText = ""
  status = ""
  /** What the person drew last: a game marks it until he has discarded. */
  drawn: readonly Card[] = []
  /** The cards that can be tapped, by their `data-i`. */
  shownHand: Card[] = []
  /** Cards of the trick already drawn: only a new one drops onto the table. */
  private drawnPlays = 0
  /** Room for the hand, measured once per window size: asking in every redraw would lay out the page twice. */
  private handWidth = 0
  private buttons = new Map<string, HTMLButtonElement>()

  abstract get info(): { felt: string }

  t(key: string, values?: Record<string, unknown>): string {
    return cgt(key, values)
  }

  title(): string {
    return cgt(`${this.statics.PREFIX}_title`)
  }

  // What a game may fill in

  /** The names that go with the match's scores: of the seats, or of the teams. */
  entityNames(): string[] {
    return this.match?.teams?.map(team => team.map(seat => this.names[seat]).join(" & ")) ?? [...this.names]
  }

  roundHeadLines(_round: R): [string, string] {
    return ["", ""]
  }

  boardSpec(): BoardSpec {
    return { cols: [], rows: [] }
  }

  /** What the points of a finished deal are made of. Sides beside each other have their sums in the last row. */
  dealItems(): DealItem[] {
    return []
  }

  /** The name, with the dealer and the person's partner marked. */
  seatLabel(seat: number): string {
    const partner =
      seat !== HUMAN && this.match?.teams?.some(team => team.includes(HUMAN) && team.includes(seat))
    const roles = [this.rnd?.dealer === seat && "label_dealer", partner && "label_partner"]
    return this.names[seat] + roles.map(key => (key ? ` (${cgt(key)})` : "")).join("")
  }

  seatInfo(_seat: number): string {
    return ""
  }

  opponentFaceUp(_seat: number): boolean {
    return false
  }

  ownHandFaceDown(): boolean {
    return false
  }

  /** The cards that the person is yet to draw: his hand keeps room for them, or it would jump in every turn. */
  cardsToCome(): number {
    return 0
  }

  /** Does a phone's felt have room for a second row of the hand before it must have one? */
  feltFree(): boolean {
    return this.num_players < 5
  }

  /** Turns further seats of a log event into names, in place. */
  logExtraNames(_values: Record<string, unknown>): void {}

  handOrder(hand: readonly Card[]): Card[] {
    return sortCards(hand)
  }

  /** Whether the person must play a card now, and which ones he may. */
  legalCards(): [mustPlay: boolean, legal: Card[]] {
    return this.mustPlay() ? [true, this.rnd!.legalFor(HUMAN)] : [false, []]
  }

  /** A tap on a marked place of the table; true when it was used. */
  onHotspot(_tag: string): boolean {
    return false
  }

  cardStyle(card: Card, mustPlay: boolean, legal: readonly Card[]): HandLook {
    if (this.sel) return { sel: chas(this.sel.marked, card) }
    return { pick: mustPlay && chas(legal, card) }
  }

  handBanner(): string {
    if (!this.sel) return ""
    const { least: lo, most: hi, marked, banner } = this.sel
    return banner || cgt(lo === hi ? "sel_count" : "sel_banner", { n: marked.length, lo, hi })
  }

  /** The game's buttons, made by `barButton`; a game may put its own in front of the main one. */
  barButtons(): HTMLButtonElement[] {
    const go = () => this.nextAction?.()
    return this.nextText ? [this.barButton(this.nextText, true, go, this.selectionFits())] : []
  }

  /** Would the main button take the marked cards? */
  selectionFits(): boolean {
    return !this.sel || countFits(this.sel)
  }

  // What a game may ask

  /** "Deal 3", or "Deal 3/9" in a match of so many deals. */
  dealLine(total?: number, key = "vira_deal"): string {
    return `${cgt(key)} ${total ? `${Math.min(this.roundNo, total)}/${total}` : this.roundNo}`
  }

  /** Does the table wait for the person's decision of that kind, and take his taps? */
  waitsFor(kind: string): boolean {
    const need = this.rnd?.need
    return need?.[0] === kind && need[1] === HUMAN && !this.busy && !this.replaying
  }

  /** Makes the person's draw, and remembers what it brought. */
  takeCards(draw: () => void): void {
    const before = [...this.rnd!.hands[HUMAN]]
    draw()
    this.drawn = cdiff(this.rnd!.hands[HUMAN], before)
  }

  /** Makes a recorded decision again, and remembers of it what the person saw. */
  redo(decide: () => void): void {
    const [kind, seat] = this.rnd!.need ?? []
    if (seat === HUMAN && (kind === "draw" || kind === "offer")) this.takeCards(decide)
    else decide()
  }

  // The card selection

  beginSelection(
    least: number,
    most: number,
    done: (cards: Card[]) => void,
    status: string,
    label: string,
    banner?: string,
  ): void {
    this.sel = { least, most, marked: [], done, status, banner }
    this.busy = false
    this.setStatus(status)
    this.setNext(label, () => this.selConfirm())
    this.render()
  }

  selConfirm(): void {
    const { sel } = this
    if (!sel) return
    if (!countFits(sel)) {
      this.setStatus(
        cgt(sel.least === sel.most ? "sel_exactly" : "sel_need", { lo: sel.least, hi: sel.most }),
      )
      return
    }
    this.sel = null
    this.setNext(null)
    sel.done(sel.marked)
  }

  onHandClick(card: Card): boolean {
    const { sel } = this
    if (!sel) return false
    if (chas(sel.marked, card)) sel.marked = sel.marked.filter(other => !ceq(other, card))
    else if (sel.marked.length < sel.most) sel.marked.push(card)
    this.setStatus(sel.status)
    SFX.click()
    this.render()
    return true
  }

  // The page

  setStatus(text: string): void {
    this.status = text
    if (this.running) writeText($("cgStatus"), text)
  }

  setNext(label: string | null, action?: () => void): void {
    this.nextText = label ?? ""
    this.nextAction = action ?? null
    this.renderBar()
  }

  resetTable(): void {
    this.logIdx = 0
    this.sel = null
  }

  resized(): void {
    this.handWidth = 0
    this.render()
  }

  render(): void {
    if (!this.running) return
    const screen = $("cgwin")
    screen.dataset.game = this.statics.GID
    screen.classList.toggle("cgside", isWideScreen())
    screen.classList.toggle("low", isWideScreen() && innerHeight <= 700)
    screen.classList.toggle("many", this.num_players > 4)
    const long = !!this.rnd && longHands(this.rnd)
    if (long !== screen.classList.contains("long")) this.handWidth = 0
    screen.classList.toggle("long", long)
    screen.style.setProperty("--felt", this.info.felt)
    screen.style.setProperty("--seats", String(this.num_players))
    $("cgTitle").textContent = this.title()
    $("cgTitle").classList.toggle("longtitle", this.title().length > 11)
    writeText($("cgStatus"), this.status)
    this.renderBoard()
    this.renderBar()
    if (this.rnd) this.drawTable(this.rnd)
    else
      for (const id of ["cgHead", "cgOpps", "cgCenter", "cgHand", "cgBanner", "cgMe"]) $(id).replaceChildren()
  }

  drawTable(round: R, options: TableOptions = {}): void {
    redraw($("cgHead"), this.headMarkup(round))
    redraw(
      $("cgOpps"),
      range(1, this.num_players).map(seat => this.oppEl(round, seat, options)),
    )
    const center = document.createElement("div")
    this.renderCenter(center)
    redraw($("cgCenter"), [...center.children])
    this.drawHand(round)
  }

  headMarkup(round: R): Markup {
    const [first, second] = this.roundHeadLines(round)
    const name = this.names[HUMAN]
    return html`${first ? html`<b>${items(first, name)}</b>` : null}${second ? html`<small>${items(second, name)}</small>` : null}`
  }

  /** One seat's panel. Only its markup reaches the page, so it takes no listeners. */
  oppEl(round: R, seat: number, { reveal }: TableOptions = {}): HTMLElement {
    const open = reveal || this.opponentFaceUp(seat)
    const cards = this.handOrder(round.hands[seat]).map(card =>
      open ? cgCard(card, { size: "sm" }) : cgBack({ size: "sm" }),
    )
    return this.seatEl(seat, cardRow(cards, "sm"), { cls: open && !reveal && cards.length > 4 ? "open" : "" })
  }

  /** A seat's panel around cards that the game draws itself. */
  seatEl(seat: number, cards: Markup, changes: Partial<SeatPanel> = {}): HTMLElement {
    const turn = this.rnd!.need?.[1] === seat
    return element(
      seatPanel({ label: this.seatLabel(seat), info: this.seatInfo(seat), turn, cards, ...changes }),
    )
  }

  /** A seat's name for markup. */
  escName(seat: number): Markup {
    return html`${this.names[seat]}`
  }

  /** Adds to the box, so a game may `append` its own before and after. Only markup reaches the page. */
  renderCenter(box: HTMLElement): void {
    append(box, this.trickMarkup())
  }

  /** The trick in progress; between tricks the last one, dimmed. */
  trickMarkup(): Markup {
    const round = this.rnd!
    const running = round.trick_plays.length > 0
    const plays = running ? round.trick_plays : (round.last_trick?.[1] ?? [])
    const won = running ? null : round.last_trick?.[0]
    const fresh = running && plays.length > this.drawnPlays ? plays.length - 1 : -1
    this.drawnPlays = running ? plays.length : 0
    return html`${plays.map(([seat, card], i) =>
      laid(
        this.names[seat],
        cgCard(card, { dim: !running }),
        seat === won ? "won" : i === fresh ? "fresh" : "",
      ),
    )}`
  }

  drawHand(round: R): void {
    const hand = this.handOrder(round.hands[HUMAN])
    const size = hand.length + this.cardsToCome() > 13 ? "md" : "lg"
    const hidden = this.ownHandFaceDown()
    const [mustPlay, legal] = this.legalCards()
    const cards = hand.map((card, i) =>
      handCard(
        card,
        i,
        size,
        hidden ? { back: true, pick: mustPlay } : this.cardStyle(card, mustPlay, legal),
      ),
    )
    this.showHand(hand, this.handRows(cards, size, mustPlay))
  }

  /** Cards made by `handCard`, in the rows that this screen needs. */
  handRows(cards: readonly Markup[], size: Size, playing = false): Markup[] {
    this.handWidth ||= $("cgHand").clientWidth
    const room = cards.length + this.cardsToCome()
    return handRows(cards, size, this.handWidth, playing, room, this.feltFree())
  }

  /** Puts the person's cards on the table, with the banner and his own line. */
  showHand(tappable: Card[], markup: Markup | Markup[]): void {
    this.shownHand = tappable
    redraw($("cgHand"), html`${markup}`)
    $("cgBanner").textContent = this.handBanner()
    const info = this.seatInfo(HUMAN)
    redraw($("cgMe"), html`${items(this.seatLabel(HUMAN) + (info ? `   ${info}` : ""), this.names[HUMAN])}`)
    $("cgMe").classList.toggle("turn", this.rnd!.need?.[1] === HUMAN)
  }

  /**
   * A button of the table; the same label gives the same button, now with this action. It is pale while a tap would
   * only tell what is missing.
   */
  barButton(label: string, go: boolean, action: () => void, applies = true): HTMLButtonElement {
    const kind = go ? "mbtn go" : "mbtn"
    const button =
      this.buttons.get(kind + label) ??
      element<HTMLButtonElement>(html`<button type="button" class="${kind}">${label}</button>`)
    this.buttons.set(kind + label, button)
    button.classList.toggle("pale", !applies)
    button.onclick = () => {
      SFX.click()
      action()
    }
    return button
  }

  renderBar(): void {
    if (!this.running) return
    const [acts, leave] = $("cgBtns").children
    setButtons(acts, this.barButtons())
    setButtons(leave, [this.barButton(cgt("new_game_btn"), false, back)])
  }

  renderBoard(): void {
    if (this.running) redraw($("cgBoard"), this.match ? boardMarkup(this.boardSpec()) : html``)
  }

  // The log

  clearLog(): void {
    this.logLines = []
    this.renderLog()
  }

  logLine(...lines: string[]): void {
    this.logLines = [...this.logLines, ...lines].slice(-LOG_KEPT)
    if (this.running) addToLog(lines)
  }

  renderLog(): void {
    if (this.running) drawLog(this.logLines)
  }

  /** Turns the round's new events into lines. */
  flushLog(): void {
    const events = this.rnd?.log_events ?? []
    if (this.logIdx > events.length) this.logIdx = 0
    this.logLine(...events.slice(this.logIdx).map(([key, values]) => this.eventText(key, values)))
    this.logIdx = events.length
  }

  /** Does a replay tell this event? What its board has shown needn't be told again. */
  replayTells(_key: string): boolean {
    return true
  }

  eventText(key: string, given: Record<string, unknown>): string {
    const { player, ...values } = given
    if (typeof player === "number") values.name = this.names[player]
    if (Number.isInteger(values.to)) values.to = this.names[values.to as number]
    this.logExtraNames(values)
    return cgt(key, values)
  }
}
