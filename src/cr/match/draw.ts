import { element, html, svg } from "../../kit/markup.ts"
import { isRoomy } from "../../shell/device.ts"
import { crCanvas } from "../canvas.ts"
import { place, sizeOf } from "../page.ts"
import { crArt } from "../pictures.ts"
import type { MatchSet, Pair } from "../store.ts"
import { artName, crCap, crt } from "../texts.ts"
import { MATCH_COLOURS } from "./rules.ts"

export type Item = [side: number, pid: number]

export type MatchEvent =
  { r: "right" | "wrong"; a: Item; b: Item } | { r: "hint"; pid: number } | { r: "answer" }

interface MatchState {
  matched: ReadonlySet<number>
  sel: Item | null
  wrong: Item[] | null
  hint: number
  answer: boolean
}

/** Says that the two drawings of those names belong together. */
export const pairText = (kind: MatchSet["kind"], [first, second]: string[]): string =>
  kind === "shadows" ? crt("status.match.shadow", first) : crt("status.match.right", crCap(first), second)

const colourOf = (pid: number) => MATCH_COLOURS[pid % MATCH_COLOURS.length]

/** The items on each board. They stay while the round and the size do: a finger may be on one. */
const laid = new WeakMap<HTMLElement, { items: readonly Pair[]; size: string; cards: HTMLElement[][] }>()

export function crMatchDraw(
  box: HTMLElement,
  items: readonly Pair[],
  left: readonly number[],
  right: readonly number[],
  kind: MatchSet["kind"],
  st: MatchState,
  live: boolean,
): void {
  const [W, H] = sizeOf(box)
  const colW = Math.min(isRoomy() ? 240 : 150, Math.floor((W - 70) / 2))
  const rowH = (H - 16) / items.length
  const size = Math.max(10, Math.floor(Math.min(colW, rowH - 10)))
  const xs = [14 + (colW - size) / 2, W - 14 - colW + (colW - size) / 2]
  const top = (row: number) => 8 + row * rowH + (rowH - size) / 2

  const lines = items.map((_, pid) => {
    const found = st.matched.has(pid)
    if (!found && !st.answer) return null
    const [y1, y2] = [left, right].map(column => top(column.indexOf(pid)) + size / 2)
    return svg`<line x1="${xs[0] + size}" y1="${y1}" x2="${xs[1]}" y2="${y2}" stroke="${colourOf(pid)}"
      stroke-width="${found ? 7 : 4}" stroke-dasharray="${found ? "none" : "8 8"}"/>`
  })
  const layer = element(svg`<svg class="crlines" width="${W}" height="${H}">${lines}</svg>`)

  const card = (side: number, pid: number) => {
    const key = items[pid][side]
    const item = element(html`<div class="critem" role="img" aria-label="${artName(key)}"></div>`)
    if (live) Object.assign(item.dataset, { side, pid })
    const { cv, ctx } = crCanvas(size - 8, size - 8)
    crArt(ctx, key, 0, 0, size - 8, false, side === 1 && kind === "shadows")
    item.append(cv)
    return place(item, xs[side], top([left, right][side].indexOf(pid)), size, size)
  }
  let board = laid.get(box)
  if (board?.items === items && board.size === `${W},${H}` && box.firstChild)
    box.firstChild.replaceWith(layer)
  else {
    board = { items, size: `${W},${H}`, cards: [0, 1].map(side => items.map((_, pid) => card(side, pid))) }
    laid.set(box, board)
    box.replaceChildren(layer, ...board.cards.flat())
  }

  for (const [side, column] of board.cards.entries())
    for (const [pid, item] of column.entries()) {
      const same = (one: Item | null) => one?.[0] === side && one[1] === pid
      const done = st.matched.has(pid)
      item.classList.toggle("done", done)
      item.classList.toggle("sel", same(st.sel))
      item.dataset.taps = same(st.sel) ? "once" : ""
      item.classList.toggle("bad", !!st.wrong?.some(same))
      item.classList.toggle("hintp", st.hint === pid && !done)
      item.style.borderColor = done ? colourOf(pid) : ""
    }
}
