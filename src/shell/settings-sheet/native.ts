import { element, html } from "../../kit/markup.ts"
import { isRecord } from "../../kit/records.ts"
import { t } from "../texts.ts"
import { chip } from "../widgets.ts"

type Plugin = Record<string, (args: object) => unknown>

/** The app's own about, terms and updates windows, where the page runs inside the app. */
export function appTav(): Plugin | null {
  const registry = (globalThis as { Plugins?: { Tavrin?: Plugin } }).Plugins
  return registry?.Tavrin ?? null
}

/** Asks the plugin; nothing comes back when there is none, it doesn't know the question or it fails. */
export async function appTavCall(name: string, args: object = {}): Promise<unknown> {
  try {
    return (await appTav()?.[name](args)) ?? null
  } catch {
    return null
  }
}

/** What the plugin told of this build, once it has answered. */
let info: Record<string, unknown> | null = null

const row = (key: string, call: string): HTMLElement => {
  const box = element(html`<div class="row"></div>`)
  box.append(chip(t(key), false, () => void appTavCall(call)))
  return box
}

export function tavFill(box: HTMLElement | null): void {
  if (!box) return
  box.replaceChildren()
  if (!appTav()) return
  const updates = row("tav_updates", "updates")
  const showUpdates = () => updates.classList.toggle("hidden", info?.updates !== true)
  box.append(row("tav_about", "about"), row("tav_terms", "terms"), updates)
  showUpdates()
  if (!info)
    void appTavCall("info").then(answer => {
      if (isRecord(answer)) info = answer
      showUpdates()
    })
}

/** Lets the app look for a newer version of itself, now and on every return to it. */
export function tavStart(): void {
  if (!appTav()) return
  const look = () => void appTavCall("autoCheck")
  look()
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "visible") look()
  })
}
