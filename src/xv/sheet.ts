import { append, element, html } from "../kit/markup.ts"
import { $, light, show } from "../kit/page.ts"
import { askFirst } from "../shell/dialog.ts"
import { covered } from "../shell/layers.ts"
import { onTop } from "../shell/screens.ts"
import { chipRow } from "../shell/widgets.ts"
import { xvt } from "./texts.ts"

/* The one sheet of the player, the maker and the library. */

let whenGone: (() => void) | undefined

function tellGone(): void {
  const tell = whenGone
  whenGone = undefined
  tell?.()
}

/**
 * Fills the sheet and shows it. `gone` runs once, when it is closed in any way or replaced. Every opening has
 * a body of its own, so late work asks `body.isConnected` to learn whether another sheet has taken its place.
 */
export function xvOpenSheet(title: string, build: (body: HTMLElement) => void, gone?: () => void): void {
  tellGone()
  whenGone = gone
  const body = element(html`<div id="xvDlgBody" class="sheetbody" tabindex="0"></div>`)
  const close = element(html`<button type="button" class="bigbtn" data-closes>${xvt("btn.close")}</button>`)
  close.addEventListener("click", xvCloseSheet)
  $("xvDlgTitle").textContent = title
  $("xvDlgBody").replaceWith(body)
  build(body)
  $("xvDlgBtns").replaceChildren(close)
  show("xvDlg")
}

/** Is the sheet of this element still before the user? */
export const inSight = (part: HTMLElement): boolean => part.isConnected && !part.closest(".hidden")

export function xvCloseSheet(): void {
  show("xvDlg", false)
  tellGone()
}

/** Adds a paragraph, and gives it back for those who write into it later. */
export function xvParagraph(
  body: HTMLElement,
  text: string,
  kind: "xvtext" | "xvnote" = "xvtext",
): HTMLElement {
  append(body, html`<p class="${kind}">${text}</p>`)
  return body.lastElementChild as HTMLElement
}

/** Adds a row of large buttons, and gives it back. */
export function xvButtonRow(body: HTMLElement, ...buttons: HTMLElement[]): HTMLElement {
  const row = element(html`<div class="xvbuttons"></div>`)
  row.append(...buttons)
  body.append(row)
  return row
}

/** Asks above the sheet before something is removed, which closes that too. */
export function askRemove(question: string, remove: () => void, note = ""): void {
  const lose = () => {
    xvCloseSheet()
    remove()
  }
  askFirst(note ? `${question}\n\n${note}` : question, [xvt("remove.btn"), lose])
}

/** A sheet that tells a line for each thing that was done. */
export function xvTell(lines: string[], title = xvt("title")): void {
  xvOpenSheet(title, body => {
    for (const line of lines) xvParagraph(body, line)
  })
}

interface Waiting {
  ready(): boolean
  work(): void
}

const waiting = new Set<Waiting>()
let watcher: MutationObserver | undefined

function look(): void {
  for (const one of waiting) if (one.ready() && waiting.delete(one)) one.work()
  watcher ??= new MutationObserver(look)
  if (waiting.size) watcher.observe(document.body, { subtree: true, attributeFilter: ["class"] })
  else watcher.disconnect()
}

/** Runs now, or as soon as screens and sheets are so that `ready` agrees. */
export function whenReady(ready: () => boolean, work: () => void): void {
  waiting.add({ ready, work })
  look()
}

export const onShelf = (): boolean => onTop("hub") || onTop("xvhome")

/** No story, game or recording is going on. */
export const atRest = (): boolean => onShelf() || onTop("xvmake")

/**
 * Opens a sheet that comes late. It takes the place of the one that `mine` belongs to, and of no other: else it
 * waits until it neither interrupts nor covers anything.
 */
export function openLate(open: () => void, mine?: HTMLElement): void {
  if (mine && inSight(mine)) open()
  else whenReady(() => atRest() && !covered(), open)
}

/** By title: what is still to be told. */
const untold = new Map<string, string[]>()

export function tellLate(lines: string[], mine?: HTMLElement, title = xvt("title")): void {
  if (!lines.length) return
  const others = (untold.get(title) ?? []).filter(line => !lines.includes(line))
  untold.set(title, [...others, ...lines])
  openLate(() => untold.has(title) && xvTell(takeUntold(title), title), mine)
}

/** Tells a result in its own sheet; without that one, it waits as other late sheets do. */
export function tellResult(message: HTMLElement, line: string, title?: string): void {
  if (inSight(message)) message.textContent = line
  else tellLate([line], undefined, title)
}

/** For a sheet that tells them itself. */
export function takeUntold(title: string): string[] {
  const lines = untold.get(title) ?? []
  untold.delete(title)
  return lines
}

/** Adds a label and its chips. A tap moves the mark, and the sheet stays as it is. */
export function xvChipRow<T>(
  body: HTMLElement,
  label: string,
  items: readonly (readonly [T, string])[],
  current: unknown,
  onPick: (value: T) => void,
): void {
  const row = chipRow(label, items, current, value => {
    onPick(value)
    row.querySelectorAll(".chip").forEach((chip, i) => {
      light(chip, items[i][0] === value)
    })
  })
  body.append(row)
}
