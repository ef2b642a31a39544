import { html, type Markup } from "../kit/markup.ts"

/** The score table. */
export interface BoardSpec {
  cols: readonly (readonly [title: string])[]
  rows: readonly (readonly [name: string, cells: readonly Cell[]])[]
  foot?: readonly [label: string, cells: readonly (string | number)[]] | null
}

export type Cell = readonly [text: string | number, kind?: "good" | "bad" | "warn" | null]

/** "+12" in green, "0", "-8" in red. */
export const signedCell = (n: number): Cell => (n > 0 ? [`+${n}`, "good"] : n < 0 ? [n, "bad"] : [0])

/** Tricks against a bid: green when they meet it, red above, yellow below; plain without a bid. */
export const againstBid = (tricks: number, bid: number | null): Cell => [
  tricks,
  bid === null ? null : tricks === bid ? "good" : tricks > bid ? "bad" : "warn",
]

/** Partners share the room of one name: a long one gives way, and the other stays in sight. */
const namesMarkup = (names: string) =>
  names
    .split(" & ")
    .map((name, i) => html`${i > 0 && " & "}<span class="${name.length > 8 && "cgwho"}">${name}</span>`)

export function boardMarkup({ cols, rows, foot }: BoardSpec): Markup {
  if (rows.length === 0) return html``
  const row = ([name, cells]: BoardSpec["rows"][number]) =>
    html`<tr><th><span>${namesMarkup(name)}</span></th>${cells.map(([text, kind]) => html`<td class="${kind ?? ""}">${text}</td>`)}</tr>`
  return html`<table>
    <tr><th></th>${cols.map(([title]) => html`<th>${title}</th>`)}</tr>
    ${rows.map(row)}
    ${foot ? html`<tr class="foot"><th>${foot[0]}</th>${foot[1].map(text => html`<td>${text}</td>`)}</tr>` : null}
  </table>`
}

/** An item of a deal's points, and what it gave each side; or the one side that it gave something, and what. */
export type DealItem = readonly [
  label: string,
  points: readonly number[] | readonly [name: string, points: string | number],
]

export const itemsMarkup = (names: readonly string[], deal: readonly DealItem[]): Markup | null =>
  deal.length === 0
    ? null
    : html`<div class="cgitems"><table>
        ${typeof deal[0][1][0] === "number" && html`<tr><td></td>${names.map(name => html`<th>${namesMarkup(name)}</th>`)}</tr>`}
        ${deal.map(([label, points]) => html`<tr><th>${label}</th>${points.map(n => html`<td>${namesMarkup(String(n))}</td>`)}</tr>`)}
      </table></div>`
