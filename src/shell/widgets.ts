import { element, html } from "../kit/markup.ts"
import { S, saveSettings } from "./settings.ts"
import { withSigns } from "./signs.ts"
import { SFX, stopWords } from "./sound.ts"
import { lookup, t } from "./texts.ts"

/** Runs the action on every tap of the button, after the sound of a press. */
export function onPress(button: HTMLElement, action: () => void): void {
  button.addEventListener("click", () => {
    SFX.click()
    action()
  })
}

/** A small choice button, lit while it is the current one. */
export function chip(label: string, on: boolean, onClick: () => void): HTMLButtonElement {
  const button = element<HTMLButtonElement>(
    html`<button type="button" class="${on ? "chip on" : "chip"}" aria-pressed="${on ? "true" : "false"}">${withSigns(label)}</button>`,
  )
  onPress(button, onClick)
  return button
}

/** One chip for each [value, label]; the current value's chip is lit. */
export function fillChips<T>(
  container: HTMLElement,
  items: readonly (readonly [T, string])[],
  current: unknown,
  onPick: (value: T) => void,
): void {
  container.replaceChildren(
    ...items.map(([value, label]) => chip(label, value === current, () => onPick(value))),
  )
}

/** The chips of the picture cards' word language. A pick is kept, then the page is drawn again. */
export function wordLanguageChips(container: HTMLElement, redraw: () => void): void {
  const languages = [
    ["sv", "SV"],
    ["ru", "RU"],
    ["both", t("both")],
  ] as const
  fillChips(container, languages, S.lang, lang => {
    S.lang = lang
    saveSettings()
    redraw()
  })
}

/** A row of a first page or sheet: a label and its chips. */
export function chipRow<T>(
  label: string,
  items: readonly (readonly [T, string])[],
  current: unknown,
  onPick: (value: T) => void,
): HTMLElement {
  const row = element(
    html`<div class="row"><span class="rowlabel">${withSigns(label)}</span><div class="chips"></div></div>`,
  )
  fillChips(row.lastElementChild as HTMLElement, items, current, onPick)
  return row
}

export function bigButton(
  label: string,
  kind: "" | "start" | "quiet" | "no",
  onClick: () => void,
): HTMLButtonElement {
  const button = element<HTMLButtonElement>(
    html`<button type="button" class="${`bigbtn ${kind}`.trim()}">${withSigns(label)}</button>`,
  )
  onPress(button, onClick)
  return button
}

/** Lights every sound button of the page by the two shared switches. */
export function updateSoundButtons(): void {
  for (const [kind, on] of [
    [".suvoice", S.voice],
    [".susfx", S.sfx],
  ] as const)
    for (const button of document.querySelectorAll(kind)) {
      button.classList.toggle("off", !on)
      button.setAttribute("aria-pressed", String(on))
    }
}

/** Sets the switch of the spoken words; the caller saves it. */
export function setVoice(on: boolean): void {
  S.voice = on
  if (!on) stopWords()
  updateSoundButtons()
}

/** Sets the switch of the effect sounds; the caller saves it. */
export function setSfx(on: boolean): void {
  S.sfx = on
  updateSoundButtons()
}

/** Every sound button of every screen acts here. */
export function wireSoundButtons(): void {
  document.addEventListener("click", event => {
    const button = (event.target as Element).closest?.(".suvoice, .susfx")
    if (!button) return
    if (button.classList.contains("suvoice")) setVoice(!S.voice)
    else setSfx(!S.sfx)
    saveSettings()
    SFX.click()
  })
}

/**
 * Buttons that show only a picture carry their text's key in `data-label`, for those who can't see it: "back", or
 * "kite:turn" for a text of the activity `kite`. One with a `title` shows it as a tip, too.
 */
export function labelButtons(): void {
  document.documentElement.lang = S.ui
  for (const button of document.querySelectorAll<HTMLElement>("[data-label]")) {
    const [key, table = "ui"] = button.dataset.label!.split(":").reverse()
    const label = lookup(table)(key)
    button.setAttribute("aria-label", label)
    if (button.hasAttribute("title")) button.title = label
  }
}
