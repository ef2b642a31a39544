import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { closeDialog, openDialog } from "../shell/dialog.ts"
import { bigButton } from "../shell/widgets.ts"

export type DlgButton = readonly [label: string, kind: "" | "start" | "quiet", action: () => void]

/** What is read (settings, help, rules, a result) covers a pending decision and gives it back when closed. */
export class Sheets<T> {
  private decision: T | null = null
  private reading: T | null = null

  get shown(): T | null {
    return this.reading ?? this.decision
  }

  /** Is a decision on show? */
  get deciding(): boolean {
    return this.reading === null && this.decision !== null
  }

  open(sheet: T, mandatory: boolean): void {
    if (mandatory) this.decision = sheet
    else this.reading = sheet
  }

  close(): void {
    if (this.reading !== null) this.reading = null
    else this.decision = null
  }

  clear(): void {
    this.reading = this.decision = null
  }
}

const ID = "cgDlg"
const sheets = new Sheets<HTMLElement>()

function showSheet(): void {
  const sheet = sheets.shown
  if (!sheet) {
    closeDialog(ID)
    return
  }
  const overlay = $(ID)
  overlay.replaceChildren(sheet)
  overlay.classList.toggle("top", sheets.deciding)
  overlay.classList.remove("hidden")
  overlay.setAttribute("aria-label", sheet.querySelector(".sheettitle")?.textContent ?? "")
}

/** Opens a dialog. A mandatory one is a decision: it leaves the hand in sight and in reach. */
export function dlg(
  title: string,
  build: (body: HTMLElement) => void,
  buttons: readonly DlgButton[] = [],
  wide = false,
  mandatory = false,
): void {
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
  sheets.open(sheet, mandatory)
  showSheet()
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
