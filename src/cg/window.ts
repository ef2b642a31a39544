import { draw, html } from "../kit/markup.ts"
import { change } from "../kit/records.ts"
import { go } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { itemsMarkup } from "./board.ts"
import type { Card, Suit } from "./cards.ts"
import {
  type Answer,
  answers,
  type DlgButton,
  dlg,
  dlgClose,
  note,
  type PickOption,
  pickGrid,
  question,
  suitGrid,
} from "./dialog.ts"
import { items } from "./draw.ts"
import type { GameStatics } from "./flow.ts"
import { drawPlayers, type Lobby, lobbyRow, renderLobby } from "./lobby.ts"
import type { CardMatch } from "./match.ts"
import { type SettingsField, showFinal, showHelp, showRules, showSettings } from "./reading.ts"
import { saveReplay, storeMatch } from "./record.ts"
import type { CardRound } from "./round.ts"
import { CardTable } from "./table.ts"
import { cgt } from "./texts.ts"

export interface WindowClass extends GameStatics {
  new (): TrickWindow
}

/** A game as its folder's `game.ts` tells of it. */
export interface CardGame {
  cls: WindowClass
  /** Its name in a replay's title. */
  name: string
  /** The colour of its table. */
  felt: string
  group: "tricks" | "other"
  preview: readonly Card[]
  /** The modules of its rules and computer players, whose exports stand in `CG`. */
  engine?: readonly object[]
}

export interface CardGameInfo extends CardGame {
  gid: string
  prefix: string
}

export const CGW = {
  /** The running window. */
  win: null as TrickWindow | null,
  /** The window that holds the lobby's choices until Start. */
  lobby: null as TrickWindow | null,
  games: [] as CardGameInfo[],
  /** The game chosen in the hub. */
  gid: "",
}

export function cgRegister(game: CardGame): CardGameInfo {
  const info = { ...game, gid: game.cls.GID, prefix: game.cls.PREFIX }
  CGW.games.push(info)
  return info
}

/**
 * The window of a card game: its table with the lobby and the dialogs. A game derives from it, sets the statics
 * and fills the hooks, here and in `CardTable` and `MatchFlow`; rules stay in its round and match.
 */
export abstract class TrickWindow<
  R extends CardRound = CardRound,
  M extends CardMatch<R> = CardMatch<R>,
> extends CardTable<R, M> {
  lobby: Lobby | null = null
  /** The match that the lobby can continue. */
  saved: TrickWindow | null = null

  get info(): CardGameInfo {
    return CGW.games.find(game => game.gid === this.statics.GID)!
  }

  get running(): boolean {
    return CGW.win === (this as unknown) && !this.closed
  }

  // What a game may fill in

  /** The game's own rows of the lobby; `lobbyRow` and `note` make them. */
  lobbyOptions(_box: HTMLElement): void {}

  /** Stores the game's own choices at Start. */
  lobbyCollect(): void {}

  /** The label of the players row; where there is only one number, a note that stands in its place. */
  playersLabelKey(): string {
    return "lobby_players"
  }

  playerChoices(): readonly number[] {
    return this.statics.PLAYER_CHOICES
  }

  playersChanged(): void {}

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

  finalMessage(winners: readonly number[], names: readonly string[]): string {
    if (winners.length !== 1) return cgt("final_tie", { names: winners.map(i => names[i]).join(", ") })
    return cgt("final_winner", { name: names[winners[0]], n: this.match!.scores[winners[0]] })
  }

  // Dialogs

  dlg(
    title: string,
    build: (body: HTMLElement) => void,
    buttons: readonly DlgButton[] = [],
    wide = false,
    mandatory = false,
  ): void {
    if (!this.closed && !this.replaying) dlg(title, build, buttons, wide, mandatory ? "decision" : "sheet")
  }

  dlgClose(): void {
    dlgClose()
  }

  /** Asks for a decision above the hand: the prompt, then what `build` adds. */
  decision(title: string, prompt: string, build: (body: HTMLElement) => void): void {
    const fill = (body: HTMLElement) => {
      question(body, prompt)
      build(body)
    }
    this.dlg(title, fill, [], false, true)
  }

  /** A decision among a few answers that stand under each other. */
  buttonsDialog(title: string, prompt: string, list: readonly Answer[], remark?: string): void {
    this.decision(title, prompt, body => {
      if (remark) note(body, remark)
      answers(body, list)
    })
  }

  /** A choice of suit, with further answers below the four. */
  suitDialog(
    title: string,
    prompt: string,
    onPick: (suit: Suit) => void,
    allowed?: readonly Suit[],
    others: readonly Answer[] = [],
  ): void {
    this.decision(title, prompt, body => {
      suitGrid(body, onPick, allowed)
      if (others.length > 0) answers(body, others)
    })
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
    const told = lines.map(line => html`<p>${items(line)}</p>`)
    const table = itemsMarkup(this.entityNames(), this.dealItems())
    const body = html`<div class="cgsum" data-result>${told}${table}</div>`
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

  storeMatch(): void {
    storeMatch(this)
  }

  // The lobby

  renderLobby(box: HTMLElement): void {
    renderLobby(this, box)
  }

  /** A row for the lobby, last or above the players; returns its empty place for chips. */
  lobbyRow(label?: string, abovePlayers = false): HTMLElement {
    const { box, playersRow } = this.lobby!
    const chips = lobbyRow(box, label)
    if (abovePlayers) playersRow.before(chips.parentElement!)
    return chips
  }

  /** Fills the row in which the number of players is chosen. */
  renderPlayersRow(): void {
    drawPlayers(this)
  }

  startFromLobby(): void {
    const { name, players } = this.lobby!
    S.cg.player_name = name.value.trim()
    this.num_players = players
    change(S.cg, { [this.statics.PLAYERS_KEY]: players })
    this.lobbyCollect()
    saveSettings()
    // a match that the device dropped was never left: it becomes a replay now
    this.saved?.stop()
    this.open()
    this.newMatch()
  }

  continueMatch(): void {
    this.difficulty = S.cg.difficulty
    this.open()
    this.renderLog()
    this.setNext(null)
    this.advance()
  }

  private open(): void {
    CGW.win = this as unknown as TrickWindow
    go("cgwin")
    // leaving the lobby closed it
    this.closed = false
  }
}
