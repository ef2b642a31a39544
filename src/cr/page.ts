import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { isRoomy } from "../shell/device.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { onPress } from "../shell/widgets.ts"
import { ICONS, type Icon } from "./icons.ts"
import type { Kind } from "./session.ts"

/* The play page as the six activities use it. */

export const crBoard = (): HTMLElement => $("crBoard")

export const sizeOf = (box: HTMLElement): [number, number] => [box.clientWidth, box.clientHeight]

export const crBoardSize = () => sizeOf(crBoard())

export function crStatus(text: string): void {
  $("crStatus").textContent = text
}

export function crClear(board: HTMLElement): HTMLElement {
  board.replaceChildren()
  board.className = "board crboard"
  board.removeAttribute("style")
  $("crgame").classList.remove("crside", "crfull", "crland")
  $("crgame").removeAttribute("data-full")
  $("crFsBar").replaceChildren()
  return board
}

/** A tablet has larger tools. */
export function sizeTools(): void {
  $("crgame").classList.toggle("crroomy", isRoomy())
}

/** An empty page, laid out for that activity. */
export function freshPage(kind: Kind, title = "", status = ""): HTMLElement {
  const board = crClear(crBoard())
  sizeTools()
  $("crgame").dataset.kind = kind
  $("crgame").classList.toggle("crside", kind !== "spot" && kind !== "jigsaw")
  $("crTitle2").textContent = title
  $("crTools").replaceChildren()
  crStatus(status)
  return board
}

/** A button with a picture; where there is no room, the style sheet leaves out its label. */
export const toolButton = (classes: string, icon: Icon, label: string): HTMLElement =>
  element(
    html`<button type="button" class="${classes} crtool" data-tool="${icon}" aria-label="${label}"
      ${icon === "hint" && html`data-taps="once"`}>${ICONS[icon]}<span>${label}</span></button>`,
  )

export function crBtn(label: string, extra: string, action: () => void, icon: Icon): HTMLElement {
  const button = toolButton(`mbtn ${extra}`.trim(), icon, label)
  onPress(button, action)
  $("crTools").append(button)
  return button
}

/** A chip of a tool row; `on` is given for those that can be lit. */
export function toolChip(icon: Icon, label: string, action: () => void, on?: boolean): HTMLElement {
  const button = toolButton(on ? "chip on" : "chip", icon, label)
  if (on !== undefined) button.setAttribute("aria-pressed", String(on))
  onPress(button, action)
  return button
}

export function boxWith(classes: string, children: Element[]): HTMLElement {
  const box = element(html`<div class="${classes}"></div>`)
  box.append(...children)
  return box
}

export function place<T extends HTMLElement>(el: T, x: number, y: number, w: number, h: number): T {
  Object.assign(el.style, { left: `${x}px`, top: `${y}px`, width: `${w}px`, height: `${h}px` })
  return el
}

/** Something that keeps its own layout, whatever becomes of the box around it. */
export const stageOf = (w: number, h: number, children: Element[]): HTMLElement =>
  place(boxWith("crstage", children), 0, 0, w, h)

/** Centres a stage in its box and scales it to fit, so that a turned device hides nothing of it. */
export function fitStage(stage: HTMLElement, most = 1): void {
  const [W, H] = sizeOf(stage.parentElement!)
  const [w, h] = sizeOf(stage)
  const k = Math.min(most, W / w, H / h)
  stage.style.transform = `translate(${(W - k * w) / 2}px, ${(H - k * h) / 2}px) scale(${k})`
}

export function choose<K extends keyof typeof S.cr>(key: K, value: (typeof S.cr)[K]): void {
  S.cr[key] = value
  saveSettings()
}
