import openFolder from "drawing:open-file-folder"
import { element, html, svg } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { errorText } from "../../kit/texts.ts"
import type { ReplayEntry } from "../../shell/activity.ts"
import { dialogOpen } from "../../shell/dialog.ts"
import { historyExtras, historySummary } from "../../shell/history.ts"
import { openReplay, replayLoad } from "../../shell/replay.ts"
import { inRoom } from "../../shell/rooms.ts"
import { addSigns, writeText } from "../../shell/signs.ts"
import { bigButton, chip, onPress } from "../../shell/widgets.ts"
import { canHandOver, canSendBack, xvmSendToNative } from "../handover.ts"
import { tellResult, xvButtonRow, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { xvt } from "../texts.ts"
import { unlessRefused } from "./answers.ts"
import { readSentReplay, sbBlob, sbFileName } from "./replay-file.ts"

/* Replays go to the owner as files, and open from files. Opening needs nothing of the books' room. */

const ENVELOPE = svg`<svg viewBox="0 0 24 24" aria-hidden="true" fill="none" stroke="currentColor" stroke-width="2.2"
  stroke-linejoin="round"><rect x="2" y="5" width="20" height="14" rx="3"/><path d="m3 7 9 7 9-7"/></svg>`

export const sbAvailable = (): boolean => canSendBack() && canHandOver()

/** Gives what to tell, or nothing when the stepper has opened. The entry is never stored. */
export async function sbOpenFile(file: Blob): Promise<string> {
  try {
    const opened = await openReplay(await readSentReplay(file))
    // a game that can't be fetched just now has told so itself
    return opened || dialogOpen("roomDlg") ? "" : xvt("sb.bad")
  } catch (error) {
    return errorText(error)
  }
}

export function sbAsk(entry: ReplayEntry): void {
  xvOpenSheet(xvt("sb.title"), body => {
    let leaving = false
    writeText(xvParagraph(body, ""), `${entry.title} · ${historySummary(entry)}`)
    const consent = element(
      html`<label class="xvtick"><input type="checkbox" /> ${xvt("sb.consent")}</label>`,
    )
    const box = body.appendChild(consent).querySelector("input")!
    const follow = () => (send.disabled = leaving || !box.checked)
    const send = bigButton(`✉ ${xvt("sb.send")}`, "start", async () => {
      leaving = true
      follow()
      try {
        unlessRefused(await xvmSendToNative(sbBlob(entry), sbFileName(entry), "owner"))
        tellResult(message, xvt("sb.done"))
      } catch (error) {
        tellResult(message, xvt("mk.error", { why: errorText(error) }))
        leaving = false
        follow()
      }
      message.scrollIntoView({ block: "nearest" })
    })
    box.addEventListener("change", follow)
    follow()
    xvButtonRow(body, send)
    const message = xvParagraph(body, "", "xvnote")
    message.classList.add("xvstatus")
  })
}

function openingBar(): HTMLElement {
  const bar = element(
    html`<div class="sbbar"><input type="file" class="hidden" />
      <p class="xvnote xvstatus" aria-live="polite"></p></div>`,
  )
  const [picker, note] = [bar.querySelector("input")!, bar.querySelector("p")!]
  bar.prepend(chip(`📂 ${xvt("sb.open")}`, false, () => picker.click()))
  picker.addEventListener("change", async () => {
    const file = picker.files?.[0]
    picker.value = ""
    if (file) note.textContent = await sbOpenFile(file)
  })
  return bar
}

export function sbDecorateHistory(list: HTMLElement, entries: ReplayEntry[]): void {
  list.prepend(openingBar())
  if (!sbAvailable()) return
  for (const [i, row] of [...list.querySelectorAll(".histrow")].slice(0, entries.length).entries()) {
    const pair = element(
      html`<div class="sbrow"><button type="button" class="mbtn" aria-label="${xvt("sb.send")}"><span class="sign">✉${ENVELOPE}</span></button></div>`,
    )
    const mail = pair.querySelector("button")!
    onPress(mail, () => inRoom("xv", mail, () => sbAsk(entries[i])))
    row.replaceWith(pair)
    pair.prepend(row)
  }
}

export function sbWire(): void {
  addSigns({ "📂": openFolder })
  historyExtras.push(sbDecorateHistory)
  if (dialogOpen("history")) sbDecorateHistory($("histList"), replayLoad())
}
