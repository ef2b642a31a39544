import { element, html } from "../../kit/markup.ts"
import { askFirst as askAbove } from "../../shell/dialog.ts"
import { withSigns } from "../../shell/signs.ts"
import { t } from "../../shell/texts.ts"
import { bigButton, chip } from "../../shell/widgets.ts"
import { xvmSteadyInput } from "../maker/caret.ts"
import { inSight, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { runLines } from "./run.ts"

/* What the library's sheets are made of. */

/** A chip: its text's key and what it does. */
export type Action = [key: string, action: () => void]

export function addChips(parent: HTMLElement, ...actions: (Action | false)[]): HTMLElement {
  const row = parent.appendChild(element(html`<div class="chips xvactions"></div>`))
  for (const one of actions) if (one) row.append(chip(xvt(one[0]), false, one[1]))
  return row
}

export function addMessage(body: HTMLElement, text = ""): HTMLElement {
  const line = xvParagraph(body, text, "xvnote")
  line.classList.add("xvstatus")
  line.setAttribute("aria-live", "polite")
  return line
}

/** A message line, with all that is under way below it. Both stay in sight. */
export function addProgress(body: HTMLElement, text = ""): HTMLElement {
  const box = body.appendChild(element(html`<div class="xvprogress"></div>`))
  const line = addMessage(box, text)
  box.append(runLines())
  return line
}

/** A list that scrolls by itself, so that the message line stays in sight. */
export const addList = (body: HTMLElement): HTMLElement =>
  body.appendChild(element(html`<div class="xvticks"></div>`))

/** Ids of what is being fetched or changed. Their cards are locked, also in a list that was read anew. */
const atWork = new Set<string>()

const cardsOf = (id: string): HTMLElement[] =>
  [...document.querySelectorAll<HTMLElement>(".xvcard")].filter(card => card.dataset.id === id)

function followWork(card: HTMLElement): void {
  for (const button of card.querySelectorAll("button")) button.disabled = atWork.has(card.dataset.id!)
}

export function addCard(
  list: HTMLElement,
  { id = "", title = "" },
  note: string,
  ...actions: (Action | false)[]
): void {
  const card = element(
    html`<div class="xvcard" data-id="${id}"><b>${withSigns(title)}</b><small>${note}</small></div>`,
  )
  addChips(list.appendChild(card), ...actions)
  followWork(card)
}

/** One thing at a time is done with what a card shows. Tells whether a card of it is in sight at the end. */
export async function withCard(id: string, work: () => Promise<unknown>): Promise<boolean> {
  if (atWork.has(id)) return false
  atWork.add(id)
  cardsOf(id).forEach(followWork)
  try {
    await work()
  } finally {
    atWork.delete(id)
    cardsOf(id).forEach(followWork)
  }
  return cardsOf(id).some(inSight)
}

/** The message line of the list that shows the card by now; the given one when there is none. */
export const messageOf = (id: string, message: HTMLElement): HTMLElement =>
  cardsOf(id).find(inSight)?.closest("#xvDlgBody")?.querySelector<HTMLElement>(".xvstatus") ?? message

/** The list that a sheet waits for, and the message line that says so. */
export function addComingList(body: HTMLElement) {
  const list = addList(body)
  return { list, message: addProgress(body, xvt("drop.inbox.reading")) }
}

/** Draws a list when it comes, unless another sheet has taken the place by then. `draw` gives the message. */
export async function fillList<T>(
  message: HTMLElement,
  coming: Promise<T>,
  draw: (found: T) => string,
  failed: (error: unknown) => string,
): Promise<void> {
  try {
    const found = await coming
    if (message.isConnected) message.textContent = draw(found)
  } catch (error) {
    message.textContent = failed(error)
  }
}

export function xvdrInput(body: HTMLElement, hint: string): HTMLInputElement {
  const holder = element(
    html`<div class="xvfield"><input type="text" placeholder="${hint}" aria-label="${hint}"
      autocapitalize="off" autocomplete="off" spellcheck="false" /></div>`,
  )
  const field = body.appendChild(holder).querySelector("input")!
  xvmSteadyInput(field)
  return field
}

export const pasteButton = (field: HTMLInputElement, say: (text: string) => void): HTMLElement =>
  bigButton(xvt("drive.paste"), "", async () => {
    try {
      // a field of one line would join the words around a line break
      field.value = (await navigator.clipboard.readText()).replace(/\s+/g, " ").trim()
      say("")
    } catch {
      say(xvt("drive.pastefail"))
    }
  })

/** A question before something that can't be undone. */
export const askFirst = (question: string, [key, action]: Action): void =>
  askAbove(question, [xvt(key), action], [t("cancel")])
