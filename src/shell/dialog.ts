import { draw, element, html, Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { shellScreens } from "./screens.ts"
import { withSigns } from "./signs.ts"
import { t } from "./texts.ts"
import { bigButton } from "./widgets.ts"

export interface DialogButton {
  label: string
  /** "start" goes on, "quiet" steps back, "no" refuses or takes away. */
  kind?: "start" | "quiet" | "no"
  action?: () => void
  /** The dialog stays open after the tap. */
  stays?: boolean
  /** The back key presses it. Unless told, that is the last button, if it isn't a green one that goes on. */
  closes?: boolean
}

export interface Dialog {
  title?: string
  /** Text keeps its line breaks. */
  body?: Markup | string | ((box: HTMLElement) => void)
  buttons?: DialogButton[]
  wide?: boolean
}

function overlay(id: string): HTMLElement {
  const found = $(id)
  if (found) return found
  const made = element(html`<div id="${id}" class="overlay hidden" role="dialog" aria-modal="true"></div>`)
  document.body.append(made)
  return made
}

/** Fills the dialog of that id and shows it. */
export function openDialog(id: string, { title, body, buttons = [], wide }: Dialog): HTMLElement {
  const dialog = overlay(id)
  draw(
    dialog,
    html`<div class="${wide ? "sheet wide" : "sheet"}">
      ${title ? html`<h2 class="sheettitle">${withSigns(title)}</h2>` : null}
      <div class="sheetbody" tabindex="0"></div>
      <div class="winbtns"></div>
    </div>`,
  )
  const box = dialog.querySelector<HTMLElement>(".sheetbody")!
  if (typeof body === "function") body(box)
  else if (body instanceof Markup) draw(box, body)
  else if (body) draw(box, html`<div class="tktext">${withSigns(body)}</div>`)
  else box.remove()
  for (const [i, one] of buttons.entries()) {
    const button = bigButton(one.label, one.kind ?? "", () => {
      if (!one.stays) closeDialog(id)
      one.action?.()
    })
    const { closes = i === buttons.length - 1 && !(one.kind === "start" && one.action) } = one
    button.toggleAttribute("data-closes", closes)
    dialog.querySelector(".winbtns")!.append(button)
  }
  dialog.setAttribute("aria-label", title || box.textContent)
  dialog.classList.remove("hidden")
  return dialog
}

export const closeDialog = (id: string): void => show(id, false)

export const dialogOpen = (id: string): boolean => $(id) !== null && !$(id).classList.contains("hidden")

type Answer = readonly [label: string, action?: () => void]

/** The answers to a question before something goes for good: a finger finds the green one first, and that keeps it. */
export const keepOrLose = ([keep, back]: Answer, [lose, away]: Answer): DialogButton[] => [
  { label: keep, kind: "start", action: back, closes: true },
  { label: lose, kind: "no", action: away, closes: false },
]

shellScreens.dialogs.push("askDlg")

/** Asks it above all other sheets. The back key gives neither answer: the question just closes. */
export function askFirst(body: Dialog["body"], lose: Answer, keep: Answer = [t("keep")]): void {
  openDialog("askDlg", { body, buttons: keepOrLose(keep, lose) }).dataset.closes = ""
}
