import { append, element, html } from "../kit/markup.ts"
import { $, light, show } from "../kit/page.ts"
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
  const body = element(html`<div id="xvDlgBody" class="sheetbody"></div>`)
  const close = element(html`<button type="button" class="bigbtn">${xvt("btn.close")}</button>`)
  close.addEventListener("click", xvCloseSheet)
  $("xvDlgTitle").textContent = title
  $("xvDlgBody").replaceWith(body)
  build(body)
  $("xvDlgBtns").replaceChildren(close)
  show("xvDlg")
}

/** Runs that now, or once the sheet on show is gone and no other has taken its place. */
export function whenSheetFree(work: () => void): void {
  const sheet = $("xvDlg")
  const watcher = new MutationObserver(look)
  function look(): void {
    if (!sheet.classList.contains("hidden")) return
    watcher.disconnect()
    work()
  }
  watcher.observe(sheet, { attributeFilter: ["class"] })
  look()
}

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

/** A sheet that tells a line for each thing that was done. */
export function xvTell(lines: string[], title = xvt("title")): void {
  xvOpenSheet(title, body => {
    for (const line of lines) xvParagraph(body, line)
  })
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
