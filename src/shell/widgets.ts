import { element, html, type Markup } from "../kit/markup.ts"
import { S, saveSettings } from "./settings.ts"
import { SFX, stopWords } from "./sound.ts"
import { t } from "./texts.ts"

/** A small choice button, lit while it is the current one. */
export function chip(label: string, on: boolean, onClick: () => void): HTMLButtonElement {
  const button = element<HTMLButtonElement>(
    html`<button type="button" class="${on ? "chip on" : "chip"}" aria-pressed="${on ? "true" : "false"}">${label}</button>`,
  )
  button.addEventListener("click", () => {
    SFX.click()
    onClick()
  })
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

/** A row of a first page or sheet: a label and its chips. */
export function chipRow<T>(
  label: string,
  items: readonly (readonly [T, string])[],
  current: unknown,
  onPick: (value: T) => void,
): HTMLElement {
  const row = element(
    html`<div class="row"><span class="rowlabel">${label}</span><div class="chips"></div></div>`,
  )
  fillChips(row.lastElementChild as HTMLElement, items, current, onPick)
  return row
}

export function bigButton(
  label: string,
  kind: "" | "start" | "quiet",
  onClick: () => void,
): HTMLButtonElement {
  const button = element<HTMLButtonElement>(
    html`<button type="button" class="${`bigbtn ${kind}`.trim()}">${label}</button>`,
  )
  button.addEventListener("click", () => {
    SFX.click()
    onClick()
  })
  return button
}

/** The effect-sound button of a screen. The shell wires and lights it. */
export const sfxButton = (id: string): Markup =>
  html`<button type="button" id="${id}" class="iconbtn susfx" data-label="sfx"></button>`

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

export function setVoice(on: boolean): void {
  S.voice = on
  saveSettings()
  if (!on) stopWords()
  updateSoundButtons()
}

export function setSfx(on: boolean): void {
  S.sfx = on
  saveSettings()
  updateSoundButtons()
}

/** Every sound button of every screen acts here. */
export function wireSoundButtons(): void {
  document.addEventListener("click", event => {
    const button = (event.target as Element).closest?.(".suvoice, .susfx")
    if (!button) return
    if (button.classList.contains("suvoice")) setVoice(!S.voice)
    else setSfx(!S.sfx)
    SFX.click()
  })
}

/** Buttons that show only a picture carry their text's key in `data-label`, for those who can't see it. */
export function labelButtons(): void {
  document.documentElement.lang = S.ui
  for (const button of document.querySelectorAll<HTMLElement>("[data-label]"))
    button.setAttribute("aria-label", t(button.dataset.label!))
}
