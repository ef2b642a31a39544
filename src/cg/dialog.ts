import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { closeDialog, openDialog } from "../shell/dialog.ts"
import { bigButton } from "../shell/widgets.ts"

export type DlgButton = readonly [label: string, kind: "" | "start" | "quiet", action: () => void]

/** The dialog of the card games. The overlay holds one sheet at a time. */
const ID = "cgDlg"

/** A pending decision's sheet, which settings, help or rules may cover but never replace. */
let decision: HTMLElement | null = null
let covered = false

function put(sheet: HTMLElement, mandatory: boolean): void {
  const overlay = $(ID)
  overlay.replaceChildren(sheet)
  overlay.classList.toggle("top", mandatory)
  overlay.classList.remove("hidden")
  overlay.setAttribute("aria-label", sheet.querySelector(".sheettitle")?.textContent ?? "")
  covered = !mandatory && decision !== null
}

/**
 * Opens a dialog. A mandatory one is a decision: it stands at the top and leaves the hand in sight and in
 * reach. Any other is read and closed, and the decision beneath it comes back.
 */
export function dlg(
  title: string,
  build: (body: HTMLElement) => void,
  buttons: readonly DlgButton[] = [],
  wide = false,
  mandatory = false,
): void {
  const reading = dlgReading() ? ($(ID).firstElementChild as HTMLElement) : null
  const overlay = openDialog(ID, {
    title,
    body: build,
    buttons: buttons.map(([label, kind, action]) => ({
      label,
      kind: kind || undefined,
      action,
      stays: true,
    })),
    wide,
  })
  const sheet = overlay.firstElementChild as HTMLElement
  sheet.id = `${ID}Sheet`
  for (const [part, name] of [
    [".sheettitle", "Title"],
    [".sheetbody", "Body"],
    [".winbtns", "Btns"],
  ])
    sheet.querySelector(part)!.id = ID + name
  if (mandatory) decision = sheet
  // a decision that comes up while something is read waits beneath it
  if (mandatory && reading) put(reading, false)
  else put(sheet, mandatory)
}

/** Is something on show that is no decision? */
const dlgReading = (): boolean =>
  !!$(ID) && !$(ID).classList.contains("hidden") && $(ID).firstElementChild !== decision

/** Is a decision on show? */
export const dlgDeciding = (): boolean => decision !== null && !covered

/** Closes what is on show; a covered decision comes back. */
export function dlgClose(): void {
  if (covered) put(decision!, true)
  else {
    decision = null
    closeDialog(ID)
  }
}

/** Forgets everything: the screen was left. */
export function dlgClear(): void {
  decision = null
  covered = false
  closeDialog(ID)
}

/** Choice buttons in rows; a choice that isn't open now is grey. */
export function pickGrid<T>(
  body: HTMLElement,
  options: readonly (readonly [label: string, value: T, enabled: boolean])[],
  onPick: (value: T) => void,
  perRow = 4,
): HTMLElement {
  const grid = element(html`<div class="cgpick" style="--cols: ${perRow}"></div>`)
  for (const [label, value, enabled] of options) {
    const button = bigButton(label, enabled ? "start" : "", () => onPick(value))
    button.disabled = !enabled
    grid.append(button)
  }
  body.append(grid)
  return grid
}

export function note(body: HTMLElement, text: string, kind = ""): HTMLElement {
  const line = element(html`<p class="${`tknote ${kind}`.trim()}">${text}</p>`)
  body.append(line)
  return line
}

/** A small table of a label and a bold value, for the rules and the help. */
export function chart(
  title: string,
  rows: readonly (readonly [string, string])[],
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
