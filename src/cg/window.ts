import { draw, element, html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import type { CardOptions } from "../pk/card-face.ts"
import { isWideScreen } from "../shell/device.ts"
import { back } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { type Card, cardLabel, ceq, chas, sortCards } from "./cards.ts"
import { type DlgButton, dlg, dlgClose, items, note, type PickOption, pickGrid } from "./dialog.ts"
import { MatchFlow } from "./flow.ts"
import { drawPlayers, type Lobby, lobbyRow, renderLobby, startFromLobby } from "./lobby.ts"
import { type SettingsField, showFinal, showHelp, showRules, showSettings } from "./reading.ts"
import { type CardGameInfo, CGW, cgBack, cgCard, HUMAN } from "./registry.ts"
import { saveReplay } from "./replay.ts"
import { type CardMatch, type CardRound, longHands } from "./round.ts"
import { cgt } from "./texts.ts"

/** The score table. */
export interface BoardSpec {
  cols: readonly (readonly [title: string])[]
  rows: readonly (readonly [name: string, cells: readonly Cell[]])[]
  foot?: readonly [label: string, cells: readonly string[]] | null
}
export type Cell = readonly [text: string | number, kind?: "good" | "bad" | "warn" | null]

/** How a hand card is drawn; `pick` marks one that may be played now. */
export interface HandLook {
  sel?: boolean
  pick?: boolean
  dim?: boolean
  cls?: string
}

export interface TableOptions {
  /** Every hand face up. */
  reveal?: boolean
}

interface Selection {
  least: number
  most: number
  marked: Card[]
  done: (cards: Card[]) => void
  banner?: string
}

/** A row of cards that overlap as much as the room asks for. */
export const cardRow = (cards: readonly Markup[], size: string): Markup =>
  html`<div class="cgrow ${size}">${cards.map(card => html`<span class="cgslot">${card}</span>`)}</div>`

/** On a phone the table may have been scrolled to the scores. */
const showHand = () => $("cgwin").querySelector(".cgtable")!.scrollTo(0, 0)

const LOG_KEPT = 600
const LOG_SHOWN = 80

/**
 * The window of a card game. A game derives from it, sets the statics and fills the hooks; rules stay in its
 * round and match. Names come from people and from opened files, so they are only ever drawn as text.
 */
export abstract class TrickWindow<
  R extends CardRound = CardRound,
  M extends CardMatch<R> = CardMatch<R>,
> extends MatchFlow<R, M> {
  logIdx = 0
  logLines: string[] = []
  sel: Selection | null = null
  nextAction: (() => void) | null = null
  nextText = ""
  status = ""
  /** Cards of the trick already drawn: only a new one drops onto the table. */
  private drawnPlays = 0
  /** Room for the hand, measured once per window size: asking in every redraw would lay out the page twice. */
  private handWidth = 0
  private buttons = new Map<string, HTMLButtonElement>()
  /** The hand in the order in which it lies on the screen. */
  shownHand: Card[] = []
  lobby: Lobby | null = null

  get info(): CardGameInfo {
    return CGW.games.find(game => game.gid === this.statics.GID)!
  }

  /** Is this the window on show? */
  get running(): boolean {
    return CGW.win === (this as unknown) && !this.closed
  }

  t(key: string, values?: Record<string, unknown>): string {
    return cgt(key, values)
  }

  title(): string {
    return cgt(`${this.statics.PREFIX}_title`)
  }

  // What a game may fill in

  /** The game's own rows of the lobby; `lobbyRow` makes them. */
  lobbyOptions(_box: HTMLElement): void {}

  /** Stores the game's own choices at Start. */
  lobbyCollect(): void {}

  playersLabelKey(): string {
    return "lobby_players"
  }

  playerChoices(): readonly number[] {
    return this.statics.PLAYER_CHOICES
  }

  playersChanged(): void {}

  /** The names that go with the match's scores. */
  entityNames(): string[] {
    return [...this.names]
  }

  roundHeadLines(_round: R): [string, string] {
    return ["", ""]
  }

  boardSpec(): BoardSpec {
    return { cols: [], rows: [] }
  }

  seatLabel(seat: number): string {
    const dealer = this.rnd?.dealer === seat
    return dealer ? `${this.names[seat]} (${cgt("label_dealer")})` : this.names[seat]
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

  settingsFields(): SettingsField[] {
    return []
  }

  helpText(): string {
    return cgt(`${this.statics.PREFIX}_help`)
  }

  /** The pictures that the rules text names. */
  rulesVisuals(): Record<string, (box: HTMLElement) => void> {
    return {}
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

  finalMessage(winners: readonly number[], names: readonly string[]): string {
    if (winners.length !== 1) return cgt("final_tie", { names: winners.map(i => names[i]).join(", ") })
    return cgt("final_winner", { name: names[winners[0]], n: this.match!.scores[winners[0]] })
  }

  cardStyle(card: Card, mustPlay: boolean, legal: readonly Card[]): HandLook {
    if (this.sel) return { sel: chas(this.sel.marked, card) }
    return { pick: mustPlay && chas(legal, card) }
  }

  handBanner(): string {
    if (!this.sel) return ""
    const { least: lo, most: hi, marked, banner } = this.sel
    return banner || cgt("sel_banner", { n: marked.length, lo, hi })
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
    this.sel = { least, most, marked: [], done, banner }
    this.busy = false
    this.setStatus(status)
    this.setNext(label, () => this.selConfirm())
    this.render()
  }

  selConfirm(): void {
    const { sel } = this
    if (!sel) return
    if (sel.marked.length < sel.least || sel.marked.length > sel.most) {
      this.setStatus(cgt("sel_need", { lo: sel.least, hi: sel.most }))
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
    SFX.click()
    this.render()
    return true
  }

  // The page

  setStatus(text: string): void {
    this.status = text
    if (this.running) $("cgStatus").textContent = text
  }

  setNext(label: string | null, action?: () => void): void {
    this.nextText = label ?? ""
    this.nextAction = action ?? null
    this.renderBar()
  }

  resetTable(): void {
    this.logIdx = 0
    this.sel = null
    if (!this.running) return
    // a game that draws its own hand may never write a banner
    $("cgBanner").replaceChildren()
    showHand()
  }

  resized(): void {
    this.handWidth = 0
    this.render()
  }

  render(): void {
    if (!this.running) return
    const screen = $("cgwin")
    screen.classList.toggle("cgside", isWideScreen())
    screen.classList.toggle("many", this.num_players > 4)
    const long = !!this.rnd && longHands(this.rnd)
    if (long !== screen.classList.contains("long")) this.handWidth = 0
    screen.classList.toggle("long", long)
    screen.style.setProperty("--felt", this.info.felt)
    $("cgTitle").textContent = this.title()
    $("cgStatus").textContent = this.status
    this.renderBoard()
    this.renderBar()
    if (this.rnd) this.drawTable(this.rnd)
    else
      for (const id of ["cgHead", "cgOpps", "cgCenter", "cgHand", "cgBanner", "cgMe"]) $(id).replaceChildren()
  }

  drawTable(round: R, options: TableOptions = {}): void {
    redraw($("cgHead"), this.headMarkup(round))
    const opponents = Array.from({ length: this.num_players - 1 }, (_, i) => i + 1)
    redraw(
      $("cgOpps"),
      opponents.map(seat => this.oppEl(round, seat, options)),
    )
    $("cgCenter").replaceChildren()
    this.renderCenter($("cgCenter"))
    this.drawHand(round)
  }

  headMarkup(round: R): Markup {
    const [first, second] = this.roundHeadLines(round)
    return html`${first ? html`<b>${items(first)}</b>` : null}${second ? html`<small>${items(second)}</small>` : null}`
  }

  /** One seat's panel. Only its markup is sure to reach the page, so it takes no listeners. */
  oppEl(round: R, seat: number, { reveal }: TableOptions = {}): HTMLElement {
    const open = reveal || this.opponentFaceUp(seat)
    const cards = this.handOrder(round.hands[seat]).map(card =>
      open ? cgCard(card, { size: "sm" }) : cgBack({ size: "sm" }),
    )
    const classes = [
      "cgopp",
      round.need?.[1] === seat && "turn",
      open && !reveal && cards.length > 4 && "open",
    ]
    return element(
      html`<div class="${classes.filter(Boolean).join(" ")}">
        <span class="cgname">${this.seatLabel(seat)}</span>
        ${cardRow(cards, "sm")}
        <small>${items(this.seatInfo(seat))}</small>
      </div>`,
    )
  }

  /** A seat's name for markup. */
  escName(seat: number): Markup {
    return html`${this.names[seat]}`
  }

  renderCenter(box: HTMLElement): void {
    const round = this.rnd!
    const running = round.trick_plays.length > 0
    const plays = running ? round.trick_plays : (round.last_trick?.[1] ?? [])
    const won = running ? null : round.last_trick?.[0]
    const fresh = running && plays.length > this.drawnPlays ? plays.length - 1 : -1
    this.drawnPlays = running ? plays.length : 0
    draw(
      box,
      plays.map(
        ([seat, card], i) =>
          html`<div class="${seat === won ? "cgplay won" : i === fresh ? "cgplay fresh" : "cgplay"}">
            <span class="cgname">${this.escName(seat)}</span>${cgCard(card, { size: "md", dim: !running })}
          </div>`,
      ),
    )
  }

  drawHand(round: R): void {
    const hand = this.handOrder(round.hands[HUMAN])
    this.shownHand = hand
    const size = hand.length > 13 ? "md" : "lg"
    const hidden = this.ownHandFaceDown()
    const [mustPlay, legal] = this.legalCards()
    const cards = hand.map((card, i) => {
      const { pick, cls, ...look } = this.cardStyle(card, mustPlay, legal)
      const options: CardOptions = { size, cls: [pick && "pick", cls].filter(Boolean).join(" "), ...look }
      return html`<button type="button" class="cgslot" data-i="${i}" aria-label="${hidden ? cgt("card_hidden") : cardLabel(card)}">${
        hidden ? cgBack({ size }) : cgCard(card, options)
      }</button>`
    })
    this.handWidth ||= $("cgHand").clientWidth
    const rows = handRows(cards.length, this.handWidth)
    const perRow = Math.ceil(cards.length / rows)
    const style = `cgrow ${size}${mustPlay ? " playing" : ""}`
    redraw(
      $("cgHand"),
      Array.from(
        { length: rows },
        (_, row) => html`<div class="${style}">${cards.slice(row * perRow, (row + 1) * perRow)}</div>`,
      ),
    )
    $("cgBanner").textContent = this.handBanner()
    const info = this.seatInfo(HUMAN)
    $("cgMe").textContent = this.seatLabel(HUMAN) + (info ? `   ${info}` : "")
    $("cgMe").classList.toggle("turn", round.need?.[1] === HUMAN)
  }

  /** A button of the row under the table; the same label gives the same button, now with this action. */
  barButton(label: string, go: boolean, action: () => void): HTMLButtonElement {
    const kind = go ? "mbtn go" : "mbtn"
    const button =
      this.buttons.get(kind + label) ??
      element<HTMLButtonElement>(html`<button type="button" class="${kind}">${label}</button>`)
    this.buttons.set(kind + label, button)
    button.onclick = () => {
      SFX.click()
      action()
    }
    return button
  }

  /** The row's buttons; a game may put its own in front. */
  barButtons(): HTMLButtonElement[] {
    const next = this.nextText ? [this.barButton(this.nextText, true, () => this.nextAction?.())] : []
    return [...next, this.barButton(cgt("new_game_btn"), false, back)]
  }

  renderBar(): void {
    if (!this.running) return
    const row = $("cgBtns")
    const buttons = this.barButtons()
    // a button replaced while the mouse holds it down would never be clicked
    if (buttons.length !== row.childElementCount || buttons.some((button, i) => row.children[i] !== button))
      row.replaceChildren(...buttons)
  }

  renderBoard(): void {
    if (!this.running) return
    redraw($("cgBoard"), this.match ? this.boardMarkup(true) : html``)
  }

  boardMarkup(withFoot: boolean): Markup {
    const { cols, rows, foot } = this.boardSpec()
    if (rows.length === 0) return html``
    return html`<table>
      <tr><th></th>${cols.map(([title]) => html`<th>${title}</th>`)}</tr>
      ${rows.map(
        ([name, cells]) =>
          html`<tr><th>${name}</th>${cells.map(([text, kind]) => html`<td class="${kind ?? ""}">${text}</td>`)}</tr>`,
      )}
      ${
        withFoot && foot
          ? html`<tr class="foot"><th>${foot[0]}</th>${foot[1].map(text => html`<td>${text}</td>`)}</tr>`
          : null
      }
    </table>`
  }

  // The log

  clearLog(): void {
    this.logLines = []
    this.renderLog()
  }

  logLine(text: string): void {
    this.addLines([text])
  }

  private addLines(lines: readonly string[]): void {
    this.logLines = [...this.logLines, ...lines].slice(-LOG_KEPT)
    if (this.running) this.showLines(lines)
  }

  /** Only what is new is added, since this happens with every card. The style sheet keeps the end in sight. */
  private showLines(lines: readonly string[]): void {
    const box = $("cgLogBox").firstElementChild!
    box.append(...lines.map(line => element(html`<p>${line}</p>`)))
    while (box.childElementCount > LOG_SHOWN) box.firstElementChild!.remove()
  }

  renderLog(): void {
    if (!this.running) return
    draw($("cgLogBox"), html`<div></div>`)
    this.showLines(this.logLines.slice(-LOG_SHOWN))
  }

  /** Turns the round's new events into lines. */
  flushLog(): void {
    const events = this.rnd?.log_events ?? []
    if (this.logIdx > events.length) this.logIdx = 0
    const lines = events.slice(this.logIdx).map(([key, values]) => this.eventText(key, values))
    this.logIdx = events.length
    if (lines.length > 0) this.addLines(lines)
  }

  eventText(key: string, given: Record<string, unknown>): string {
    const { player, ...values } = given
    if (typeof player === "number") values.name = this.names[player]
    if (Number.isInteger(values.to)) values.to = this.names[values.to as number]
    this.logExtraNames(values)
    return cgt(key, values)
  }

  // Dialogs

  dlg(
    title: string,
    build: (body: HTMLElement) => void,
    buttons: readonly DlgButton[] = [],
    wide = false,
    mandatory = false,
  ): void {
    if (this.closed || this.replaying) return
    if (mandatory) showHand()
    dlg(title, build, buttons, wide, mandatory ? "decision" : "sheet")
  }

  dlgClose(): void {
    dlgClose()
  }

  pickGrid<T>(
    body: HTMLElement,
    options: readonly PickOption<T>[],
    onPick: (value: T) => void,
    perRow?: number,
  ): HTMLElement {
    return pickGrid(body, options, onPick, perRow)
  }

  note(body: HTMLElement, text: string, kind?: string): HTMLElement {
    return note(body, text, kind)
  }

  summaryDialog(lines: string[]): void {
    const body = html`<div class="cgsum">${lines.map(line => html`<p>${items(line)}</p>`)}</div>`
    this.dlg(cgt("summary_title"), box => draw(box, body), [
      [cgt("continue_btn"), "start", () => this.dlgClose()],
    ])
  }

  showFinal(): void {
    showFinal(this)
  }

  showSettings(): void {
    showSettings(this)
  }

  showHelp(): void {
    showHelp(this)
  }

  showRules(): Promise<void> {
    return showRules(this)
  }

  saveReplay(): void {
    saveReplay(this)
  }

  // The lobby

  renderLobby(box: HTMLElement): void {
    renderLobby(this, box)
  }

  /** A row for the lobby with an optional label; returns its empty place for chips. */
  lobbyRow(label?: string): HTMLElement {
    return lobbyRow(this.lobby!.box, label)
  }

  /** Fills the row in which the number of players is chosen. */
  renderPlayersRow(): void {
    drawPlayers(this)
  }

  startFromLobby(): void {
    startFromLobby(this)
  }
}

/** Cards in the hand stand in two rows when one would leave too narrow a strip of each to tap. */
function handRows(count: number, width: number): number {
  const card = 55
  const strip = (width - card) / Math.max(1, count - 1)
  return width > 0 && strip < 30 ? 2 : 1
}
