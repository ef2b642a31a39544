import { bound } from "../kit/figures.ts"
import { element, html, type Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay } from "../shell/replay.ts"
import { withSigns, writeText } from "../shell/signs.ts"
import { t } from "../shell/texts.ts"
import { onPress } from "../shell/widgets.ts"
import type { OpenSheet, SheetButton } from "./dialog.ts"
import "./style.css"

/** The head of a result: the trophy, or another emblem, and who won. */
export const winnerHtml = (text: string, emblem = "🏆"): Markup =>
  html`<div class="winner"><span class="stars">${withSigns(emblem)}</span> <div class="lvwin">${withSigns(bound(text))}</div></div>`

type Cell = Markup | string | number

export interface Standing {
  name: string
  /** The seat's total. */
  figure: Cell
  won?: boolean
  /** Shown before the name, as "2.". */
  place?: number
  colour?: string
  /** Small lines below the name. */
  details?: readonly Cell[]
}

const cell = (content: Cell) => (typeof content === "string" ? withSigns(content) : content)

const nameHtml = ({ name, won, place, colour }: Standing) =>
  html`<b class="who">${colour && html`<i style="background:${colour}"></i>`}${place !== undefined && `${place}. `}${name}${
    won && withSigns("\u00a0🏆")
  }</b>`

const detailsHtml = ({ details = [] }: Standing) => details.map(line => html`<small>${cell(line)}</small>`)

/** One card for each seat, in the given order. */
export const standingsHtml = (seats: readonly Standing[]): Markup =>
  html`${seats.map(
    seat => html`<div class="standing${seat.won && " win"}" data-result>${nameHtml(seat)}
      <b class="figure">${cell(seat.figure)}</b>${detailsHtml(seat)}</div>`,
  )}`

/** The same with figures in columns. `heads` names the names' column, each of `cells`, and the totals'. */
export const standingsTable = (
  heads: readonly string[],
  seats: readonly (Standing & { cells: readonly Cell[] })[],
): Markup =>
  html`<table class="nttbl standings${heads.length > 4 && " many"}" data-result>
    <thead><tr>${heads.map(head => html`<th>${bound(head)}</th>`)}</tr></thead>
    <tbody>${seats.map(
      seat => html`<tr class="${seat.won && "win"}"><td>${nameHtml(seat)}${detailsHtml(seat)}</td>
        ${seat.cells.map(content => html`<td>${cell(content)}</td>`)}
        <td><b class="figure">${cell(seat.figure)}</b></td></tr>`,
    )}</tbody></table>`

export interface ResultSheet {
  title: string
  /** Left out where `body` has a `winnerHtml` of its own further down. */
  winner?: string
  /** Small, below the winner: how a tie was settled. */
  note?: string | false
  body: Markup
  again: readonly [label: string, action: () => void]
  /** The game's saved entry, if it keeps replays. */
  replay?: ReplayEntry | null
  close?: string
}

export function showResult(open: OpenSheet, sheet: ResultSheet): void {
  const { title, winner, note, body, again, replay, close = t("close") } = sheet
  const watch: SheetButton[] = replay ? [[`▶ ${t("replay")}`, "", () => openReplay(replay)]] : []
  open(
    title,
    html`<div class="result">${winner && winnerHtml(winner)}${note && html`<div class="tknote mid">${note}</div>`}${body}</div>`,
    [[again[0], "start", again[1]], ...watch, [close]],
    true,
  )
}

/**
 * Puts the button behind an element of the table that leads from a finished game back to its result, and so to a
 * new game. It waits out of sight until `offerResult`.
 */
export function wireResult(id: string, after: string, open: () => void): void {
  const button = element(html`<button type="button" id="${id}" class="mbtn go hidden"></button>`)
  onPress(button, open)
  $(after).after(button)
}

export function offerResult(id: string, over: boolean): void {
  writeText($(id), t("result"))
  show(id, over)
}
