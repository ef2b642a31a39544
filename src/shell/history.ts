import { draw, element, html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { isRecord } from "../kit/records.ts"
import type { ReplayEntry } from "./activity.ts"
import { contentThere } from "./content.ts"
import { contentRead } from "./loading.ts"
import { openReplay, replayLoad, replayOwner } from "./replay.ts"
import { stillWanted } from "./rooms.ts"
import { withSigns } from "./signs.ts"
import { t } from "./texts.ts"
import { onPress } from "./widgets.ts"

export function whenText(when: string): string {
  const date = new Date(when)
  if (Number.isNaN(date.getTime())) return ""
  // a line would break within 2026-11-28
  const day = date.toLocaleDateString().replaceAll("-", "-\u2060")
  const time = date.toLocaleTimeString([], { hour: "2-digit", minute: "2-digit" })
  // an Arabic phone's date would turn the figures around it
  return `\u2068${day} ${time}\u2069`
}

/** The second line of a history row: when, and the game's own few figures. */
export function historySummary(entry: ReplayEntry): string {
  let line = ""
  try {
    line = replayOwner(entry.game)?.lines?.[entry.game](isRecord(entry.summary) ? entry.summary : {}) ?? ""
  } catch {
    // a summary of the wrong shape says nothing
  }
  return `${whenText(entry.when)} · ${line}`
}

/** Each adds to the filled list, whose rows stand in the order of the entries. */
export const historyExtras: ((list: HTMLElement, entries: ReplayEntry[]) => void)[] = []

export function renderHistory(): void {
  $("histTitle").textContent = t("hist_title")
  $("histClose").textContent = t("close")
  const list = $("histList")
  const entries = replayLoad()
  list.replaceChildren(
    ...entries.map(entry => {
      const row = element(
        html`<button type="button" class="histrow">
          <span class="h1">${entry.title}</span><span class="h2">${withSigns(historySummary(entry))}</span>
        </button>`,
      )
      onPress(row, () => openReplay(entry, row))
      return row
    }),
  )
  if (!entries.length) draw(list, html`<p class="histnone">${t("hist_empty")}</p>`)
  for (const add of historyExtras) add(list, entries)
}

/** The lines need the activities' texts, so the sheet may have to wait for them. */
export async function openHistory(button: HTMLElement | null = null): Promise<void> {
  if (!contentThere() && !(await stillWanted(button, contentRead()))) return
  renderHistory()
  show("history")
}

export function wireHistory(): void {
  onPress($("hubHist"), () => openHistory($("hubHist")))
  onPress($("histClose"), () => show("history", false))
}
