import { element, html, type Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { bigButton } from "../shell/widgets.ts"
import { SUIT_SYMBOL, SUITS, type Suit } from "./cards.ts"
import { items, SUIT_COLOR_HTML } from "./draw.ts"

export type DlgButton = readonly [label: string, kind: "" | "start" | "quiet", action: () => void]

/** From the top: what the person reads (settings, help, rules), the game's own sheet, a decision. */
type Layer = "reading" | "sheet" | "decision"

/** The one dialog shows its topmost sheet. What is covered comes back when the one above it closes. */
export class Sheets<T> {
  private layers = new Map<Layer, T>()

  private get top(): Layer | undefined {
    return (["reading", "sheet", "decision"] as const).find(layer => this.layers.has(layer))
  }

  get shown(): T | undefined {
    return this.top && this.layers.get(this.top)
  }

  /** Is a decision on show? */
  get deciding(): boolean {
    return this.top === "decision"
  }

  open(sheet: T, layer: Layer): void {
    // a decision that is asked anew also takes the place of what its own buttons opened
    if (layer === "decision" && this.layers.has(layer)) this.layers.delete("sheet")
    this.layers.set(layer, sheet)
  }

  close(): void {
    if (this.top) this.layers.delete(this.top)
  }

  clear(): void {
    this.layers.clear()
  }
}

const sheets = new Sheets<HTMLElement>()

/** Tells the style sheet where the felt is free, between the seats and the cards that lie open. */
export function findFelt(): void {
  const center = $("cgCenter")
  const table = center.closest(".cgtable")!.getBoundingClientRect()
  const { top, bottom } = center.getBoundingClientRect()
  const open = center.querySelector(".cgplace:has(.cd:not(.back, .cgempty))")?.getBoundingClientRect().top
  const felt = { top: table.top, above: top - table.top, bottom: innerHeight - (open ?? bottom) }
  for (const [side, px] of Object.entries(felt)) $("cgDlg").style.setProperty(`--felt-${side}`, `${px}px`)
}

/** Tells the style sheet how high the decision on show is; one that has closed is 0. */
const measure = (sheet: HTMLElement): void =>
  new ResizeObserver(() => {
    $("cgwin").style.setProperty("--decision", `${sheet.offsetHeight}px`)
  }).observe(sheet)

/** How far each part was scrolled when another sheet covered it: what is put in anew forgets that. */
const scrolled = new WeakMap<Element, number>()

function showSheet(): void {
  const sheet = sheets.shown
  const overlay = $("cgDlg")
  show("cgDlg", !!sheet)
  if (!sheet || sheet.isConnected) return
  if (sheets.deciding) findFelt()
  for (const part of overlay.querySelectorAll("*")) scrolled.set(part, part.scrollTop)
  overlay.replaceChildren(sheet)
  overlay.classList.toggle("top", sheets.deciding)
  if (sheets.deciding) measure(sheet)
  overlay.setAttribute("aria-modal", String(!sheets.deciding))
  for (const part of sheet.querySelectorAll("*")) part.scrollTop = scrolled.get(part) ?? 0
}

/** Opens a dialog. A decision leaves the hand in sight and in reach. */
export function dlg(
  title: string,
  build: (body: HTMLElement) => void,
  buttons: readonly DlgButton[] = [],
  wide = false,
  layer: Layer = "sheet",
): void {
  const sheet = element(
    html`<div id="cgDlgSheet" class="${wide ? "sheet wide" : "sheet"}">
      <h2 id="cgDlgTitle" class="sheettitle">${title}</h2>
      <div id="cgDlgBody" class="sheetbody" tabindex="0"></div>
      <div id="cgDlgBtns" class="winbtns"></div>
    </div>`,
  )
  sheet.querySelector(".winbtns")!.append(...buttons.map(button => bigButton(...button)))
  sheet.querySelector(".winbtns > :last-child")?.setAttribute("data-closes", "")
  sheets.open(sheet, layer)
  showSheet()
  build(sheet.querySelector(".sheetbody")!)
}

export const dlgDeciding = (): boolean => sheets.deciding

/** Closes what is on show. */
export function dlgClose(): void {
  sheets.close()
  showSheet()
}

/** Forgets everything: the screen was left. */
export function dlgClear(): void {
  sheets.clear()
  showSheet()
}

export type PickOption<T> = readonly [label: string, value: T, enabled?: boolean]

/** Choice buttons in rows; a choice that isn't open now is grey. */
export function pickGrid<T>(
  body: HTMLElement,
  options: readonly PickOption<T>[],
  onPick: (value: T) => void,
  perRow = 4,
): HTMLElement {
  const grid = element(html`<div class="cgpick" style="--cols: ${perRow}"></div>`)
  for (const [label, value, enabled = true] of options) {
    const button = bigButton(label, enabled ? "start" : "", () => onPick(value))
    button.disabled = !enabled
    grid.append(button)
  }
  body.append(grid)
  return grid
}

/** One answer to a decision. */
export interface Answer {
  label: string
  act(): void
  /** The green one. */
  primary?: boolean
  enabled?: boolean
  /** Further style classes of its button. */
  cls?: string
  /** A small line under the button, red when `bad`. */
  note?: string
  bad?: boolean
}

/** Answers in rows; a tap closes the dialog and then acts. A text among them labels its row. */
export function answers(body: HTMLElement, list: readonly (Answer | string)[], perRow = 1): HTMLElement {
  const grid = element(html`<div class="cgpick" style="--cols: ${perRow}"></div>`)
  for (const answer of list) {
    if (typeof answer === "string") {
      grid.append(element(html`<span class="cglabel">${answer}</span>`))
      continue
    }
    const { label, primary, enabled = true, cls = "" } = answer
    const button = bigButton(label, primary && enabled ? "start" : "", () => {
      dlgClose()
      answer.act()
    })
    button.classList.add(...cls.split(" ").filter(Boolean))
    button.disabled = !enabled
    if (answer.note === undefined) grid.append(button)
    else {
      const cell = grid.appendChild(element(html`<div class="cgnoted"></div>`))
      cell.append(button)
      note(cell, answer.note, answer.bad ? "bad" : "")
    }
  }
  body.append(grid)
  return grid
}

/** An answer that shows a suit's sign. */
export const suitAnswer = (suit: Suit, act: () => void, enabled = true): Answer => ({
  label: SUIT_SYMBOL[suit],
  cls: `suitbtn ${SUIT_COLOR_HTML[suit]}`,
  act,
  enabled,
})

/** The four suits in a row; those that aren't allowed are grey. */
export const suitGrid = (
  body: HTMLElement,
  onPick: (suit: Suit) => void,
  allowed: readonly Suit[] = SUITS,
): HTMLElement =>
  answers(
    body,
    SUITS.map(suit => suitAnswer(suit, () => onPick(suit), allowed.includes(suit))),
    4,
  )

/** The bids from 0 to `most`; those that aren't legal are grey. */
export function bidGrid(
  body: HTMLElement,
  most: number,
  legal: readonly number[],
  onBid: (bid: number) => void,
  label: (bid: number) => string = String,
): HTMLElement {
  const bids = Array.from({ length: most + 1 }, (_, bid) => ({
    label: label(bid),
    act: () => onBid(bid),
    enabled: legal.includes(bid),
  }))
  const grid = answers(body, bids, 4)
  grid.classList.add("bids")
  return grid
}

/** Names with their bids, in bidding order; nothing before the first bid. */
export function bidsSoFar(body: HTMLElement, bids: readonly (readonly [string, string | number])[]): void {
  if (bids.length > 0) note(body, bids.map(([name, bid]) => `${name}: ${bid}`).join("   "))
}

/** The cards that a decision is about, in a centred row: cards, or `laid` cards with their labels. */
export function shownCards(body: HTMLElement, cards: readonly Markup[]): void {
  body.append(element(html`<div class="cgshown">${cards}</div>`))
}

function line(body: HTMLElement, text: string, style: string): HTMLElement {
  const made = element(html`<p class="${style.trim()}">${items(text)}</p>`)
  body.append(made)
  return made
}

export const note = (body: HTMLElement, text: string, kind = ""): HTMLElement =>
  line(body, text, `tknote ${kind}`)

/** What a decision asks, above its buttons. */
export const question = (body: HTMLElement, text: string): HTMLElement => line(body, text, "cgprompt")

/** A small table of a label and a bold value, for the rules and the help. */
export function chart(
  title: string,
  rows: readonly (readonly [label: string, value: string | number])[],
): (box: HTMLElement) => void {
  return box =>
    box.append(
      element(
        html`<div class="cgcharts">
          <h3>${title}</h3>
          ${rows.map(([label, value]) => html`<div class="cgchart"><span>${label}</span><b>${value}</b></div>`)}
        </div>`,
      ),
    )
}
