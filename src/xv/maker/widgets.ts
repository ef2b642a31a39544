import palette from "drawing:artist-palette"
import camera from "drawing:camera"
import clapper from "drawing:clapper-board"
import clipboard from "drawing:clipboard"
import envelope from "drawing:envelope"
import disk from "drawing:floppy-disk"
import picture from "drawing:framed-picture"
import globe from "drawing:globe-with-meridians"
import incoming from "drawing:incoming-envelope"
import muted from "drawing:muted-speaker"
import outbox from "drawing:outbox-tray"
import scissors from "drawing:scissors"
import speaking from "drawing:speaking-head"
import stopwatch from "drawing:stopwatch"
import microphone from "drawing:studio-microphone"
import basket from "drawing:wastebasket"
import { bound } from "../../kit/figures.ts"
import { draw, element, html, type Markup, svg } from "../../kit/markup.ts"
import { $, light } from "../../kit/page.ts"
import { addSigns, withSigns } from "../../shell/signs.ts"
import { onPress } from "../../shell/widgets.ts"
import { xvmSteadyInput } from "./caret.ts"

export function addMakerSigns(): void {
  addSigns({
    "🎨": palette,
    "📷": camera,
    "🎬": clapper,
    "📋": clipboard,
    "✉": envelope,
    "💾": disk,
    "🖼": picture,
    "🌐": globe,
    "📨": incoming,
    "🔇": muted,
    "📤": outbox,
    "✂": scissors,
    "🗣": speaking,
    "⏱": stopwatch,
    "🎙": microphone,
    "🗑": basket,
  })
}

const LEFT_TURN = "M4.5 14A7.7 7.7 0 1 0 6 7.5M5 3v5.5h5.5"

/** Signs that other rooms use as plain letters, so only the maker draws them. */
const LINES: Record<string, string> = {
  "←": "M20 12H4m6-6-6 6 6 6",
  "→": "M4 12h16m-6-6 6 6-6 6",
  "⇄": "M4 7h16m-4-4 4 4-4 4m4 6H4m4-4-4 4 4 4",
  "↺": LEFT_TURN,
  "⟲": LEFT_TURN,
  "◧": "M3 5h18v14H3zm9-3v20",
  "▭": "M2 7h20v11H2z",
  "◻": "M4.5 4.5h15v15h-15z",
}

const OWN_SIGNS = new RegExp(`([${Object.keys(LINES).join("")}])`)

const signed = (text: string): Markup =>
  html`${bound(text)
    .replace("■", "⏹")
    .split(OWN_SIGNS)
    .map((part, i) =>
      i % 2
        ? svg`<span class="sign">${part}<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${LINES[part]}" fill="none"
            stroke="currentColor" stroke-width="2.6" stroke-linecap="round" stroke-linejoin="round"/></svg></span>`
        : withSigns(part),
    )}`

interface Look {
  text?: string
  /** For those who can't see it. */
  label?: string
  shown?: boolean
  enabled?: boolean
  lit?: boolean
}

const written = new WeakMap<Element, string>()

/** Sets controls of the maker's screens, by id; what isn't given stays. */
export function setControls(looks: Record<string, Look>): void {
  for (const [id, { text, label, shown, enabled, lit }] of Object.entries(looks)) {
    const control = $<HTMLButtonElement>(id)
    // drawing a button anew under a finger would swallow its tap
    if (text !== undefined && written.get(control) !== text) draw(control, signed(text))
    if (text !== undefined) written.set(control, text)
    if (label !== undefined) control.setAttribute("aria-label", label)
    if (shown !== undefined) control.classList.toggle("hidden", !shown)
    if (enabled !== undefined) control.disabled = !enabled
    if (lit !== undefined) light(control, lit)
  }
}

export function button(kind: string, label: string, action: () => void, enabled = true): HTMLButtonElement {
  const [, sign = "", words] = /^(?:([^\p{L}\d ]+) )?(.*)$/su.exec(label)!
  const made = element<HTMLButtonElement>(
    html`<button type="button" class="${kind} xvmsigned">${sign && html`<i>${signed(sign)} </i>`}<span>${signed(words)}</span></button>`,
  )
  made.disabled = !enabled
  onPress(made, action)
  return made
}

export function box(kind: string, ...content: (Node | false | null | undefined)[]): HTMLElement {
  const made = element(html`<div class="${kind}"></div>`)
  made.append(...content.filter(node => !!node))
  return made
}

export const heading = (text: string): HTMLElement => element(html`<h3 class="xvmlabel">${text}</h3>`)

/** A one-line field with the steady caret, and the box that holds both. */
export function textField(label: string, most: number, value: string, placeholder = "") {
  const field = element<HTMLInputElement>(
    html`<input type="text" class="rkname" maxlength="${most}" autocomplete="off" autocapitalize="sentences"
      aria-label="${label}" placeholder="${placeholder}" value="${value}" />`,
  )
  const holder = box("xvmfield", field)
  xvmSteadyInput(field)
  return { field, holder }
}
