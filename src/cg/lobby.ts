import { draw, element, html } from "../kit/markup.ts"
import { clamp } from "../kit/numbers.ts"
import { S } from "../shell/settings.ts"
import { fillChips } from "../shell/widgets.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { note } from "./dialog.ts"
import type { GameStatics } from "./flow.ts"
import { cgt } from "./texts.ts"

/** The lobby's choices, which count from Start on. */
export interface Lobby {
  box: HTMLElement
  /** Where the number of players is chosen; a game with a fixed number may put a note here. */
  playersRow: HTMLElement
  players: number
  name: HTMLInputElement
}

/** What the lobby needs of a game's window. */
interface Host {
  statics: GameStatics
  num_players: number
  lobby: Lobby | null
  saved: { dealLine(): string; continueMatch(): void; journal: readonly unknown[] } | null
  playersLabelKey(): string
  playerChoices(): readonly number[]
  playersChanged(): void
  renderPlayersRow(): void
  lobbyOptions(box: HTMLElement): void
  startFromLobby(): void
  showSettings(): void
  showHelp(): void
  showRules(): unknown
}

/** Adds a row with an optional label and returns its empty place for chips. */
export function lobbyRow(box: HTMLElement, label?: string): HTMLElement {
  const row = element(
    html`<div class="row">${label ? html`<span class="rowlabel">${label}</span>` : null}<div class="chips"></div></div>`,
  )
  box.append(row)
  return row.lastElementChild as HTMLElement
}

/** A game may draw its lobby again after a choice: what was typed and chosen stays. */
export function renderLobby(win: Host, box: HTMLElement): void {
  const { PREFIX, PLAYER_CHOICES } = win.statics
  const typed = win.lobby?.name.value ?? S.cg.player_name
  draw(
    box,
    html`<p class="cgsub">${cgt(`${PREFIX}_subtitle`)}</p>
      <p class="tknote">${cgt(`${PREFIX}_blurb`)}</p>`,
  )
  const nameRow = element(
    html`<label class="row"><span class="rowlabel">${cgt("lobby_your_name")}</span>
      <input class="rkname" maxlength="16" autocomplete="off" value="${typed}" placeholder="${cgt("seat_you")}" />
    </label>`,
  )
  const playersRow = element(html`<div></div>`)
  box.append(nameRow, playersRow)
  const least = PLAYER_CHOICES[0]
  const most = PLAYER_CHOICES[PLAYER_CHOICES.length - 1]
  win.lobby = {
    box,
    playersRow,
    players: win.lobby?.players ?? clamp(win.num_players, least, most),
    name: nameRow.querySelector("input")!,
  }
  win.renderPlayersRow()
  win.lobbyOptions(box)
  const { saved } = win
  drawFirstPage("cgLobbyPage", {
    columns: [[box]],
    saved: saved && {
      resume: [`${cgt("resume_btn")} (${saved.dealLine()})`, () => saved.continueMatch()],
      decisions: saved.journal.length,
    },
    start: [cgt("start_btn"), () => win.startFromLobby()],
    more: [
      [cgt("menu_settings"), () => win.showSettings()],
      [cgt("menu_help"), () => win.showHelp()],
      [cgt("menu_rules"), () => win.showRules()],
    ],
  })
}

export function drawPlayers(win: Host): void {
  const lobby = win.lobby!
  const label = cgt(win.playersLabelKey())
  const choices = win.playerChoices()
  lobby.playersRow.replaceChildren()
  if (choices.length === 1) {
    note(lobby.playersRow, label)
    return
  }
  fillChips(
    lobbyRow(lobby.playersRow, label),
    choices.map(n => [n, String(n)] as const),
    lobby.players,
    n => {
      lobby.players = n
      win.renderPlayersRow()
      win.playersChanged()
    },
  )
}
