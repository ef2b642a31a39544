import { filledWith } from "../kit/colour.ts"
import { times } from "../kit/lists.ts"
import { html, type Markup } from "../kit/markup.ts"
import { withSigns } from "../shell/signs.ts"
import { MM_COLORS } from "./colours.ts"
import type { MmAnswer, MmGuess } from "./rules.ts"
import type { MmPad } from "./state.ts"
import { mmColorName, mmt } from "./texts.ts"

export { brightness as mmLum } from "../kit/colour.ts"

const paint = (colour: number) => filledWith(MM_COLORS[colour][0])
/** What a colour's button is called: also by its number, where that is written on it. */
const called = (colour: number, numbers: boolean) =>
  numbers ? `${colour + 1} ${mmColorName(colour)}` : mmColorName(colour)
const dot = (kind: string) => html`<i class="mmdot ${kind}"></i>`

export const mmPeg = (colour: number | undefined, size: "sm" | "lg", numbers: boolean): Markup =>
  colour === undefined || colour < 0
    ? html`<span class="mmpeg empty ${size}"></span>`
    : html`<span class="mmpeg ${size}" style="${paint(colour)}" role="img" aria-label="${mmColorName(colour)}">${numbers && colour + 1}</span>`

export function mmFb(answer: MmAnswer | undefined, len: number): Markup {
  const [b, w] = answer ?? [0, 0]
  return html`<span class="mmfb"${answer && html` role="img" aria-label="${mmt("mm_answer", { b, w })}"`}>${times(
    len,
    i => dot(i < b ? "k" : i < b + w ? "w" : "n"),
  )}</span>`
}

export const mmHistHtml = (
  len: number,
  rows: number,
  records: readonly MmGuess[],
  active: number,
  numbers: boolean,
): Markup =>
  html`${times(
    rows,
    r =>
      html`<div class="mmline${r === active && " act"}"><b>${r + 1}.</b>${times(len, i =>
        mmPeg(records[r]?.guess[i], "sm", numbers),
      )}${mmFb(records[r]?.fb, len)}</div>`,
  )}`

export const mmSecretHtml = (
  len: number,
  secret: readonly number[],
  reveal: boolean,
  numbers: boolean,
): Markup =>
  html`<b>${mmt("mm_secret")}</b>${times(len, i =>
    reveal ? mmPeg(secret[i], "sm", numbers) : html`<span class="mmpeg sm hid">?</span>`,
  )}`

export const mmGuessHtml = (len: number, guess: readonly number[], numbers: boolean): Markup =>
  html`<b>${mmt("mm_your")}</b>${times(len, i => mmPeg(guess[i], "lg", numbers))}`

export const mmLegendHtml = (): Markup =>
  html`${mmt("mm_legend")
    .split(/\s*(?=[⚫⚪])/)
    .map(part => html`<span>${dot(part[0] === "⚫" ? "k" : "w")}${part.slice(1)}</span>`)}`

export const mmPaletteHtml = (pad: MmPad, numbers: boolean, off: boolean): Markup[] =>
  pad.col.map(
    (status, colour) =>
      html`<button type="button" class="mmpeg${["", " in", " out"][status]}" style="${paint(colour)}" data-colour="${colour}"
        aria-label="${called(colour, numbers)}"${off && " disabled"}>${numbers && colour + 1}</button>`,
  )

/** The solver pad for a window of that width. */
export function mmPadBody({ col, pos }: MmPad, numbers: boolean, width: number): Markup {
  const cell = Math.max(22, Math.min(40, Math.floor((Math.min(width * 0.98, 560) - 60) / (col.length + 1))))
  const grid = (cells: unknown[]) =>
    html`<div class="mmpadgrid" style="grid-template-columns:repeat(${col.length + 1},minmax(0,${cell}px))"><b></b>${cells}</div>`
  const swatches = col.map(
    (status, colour) =>
      html`<button type="button" class="st${status}" data-colour="${colour}" aria-label="${called(colour, numbers)} ${"?✓✗"[status]}"><span
        class="mmcell" style="${paint(colour)}">${numbers && colour + 1}</span>${withSigns("?✓✗"[status])}</button>`,
  )
  const bars = col.map((_, colour) => html`<i style="${paint(colour)}"></i>`)
  const rows = pos.map((crossed, at) => {
    const name = mmt("mm_pos", { p: at + 1 })
    return html`<b>${name}</b>${crossed.map(
      (off, colour) =>
        html`<button type="button" class="mmcell${off && " off"}" style="${!off && paint(colour)}" data-pos="${at}" data-colour="${colour}"
          aria-label="${name} ${mmColorName(colour)}" aria-pressed="${String(off)}">${off ? withSigns("✗") : numbers && colour + 1}</button>`,
    )}`
  })
  return html`<div class="tknote">${withSigns(mmt("mm_pad_status"))}</div>${grid(swatches)}<div
    class="tknote">${mmt("mm_pad_elim")}</div>${grid([bars, rows])}`
}

/** Scrolls a history so that its active line is the last one in sight. */
export function mmScrollActive(history: HTMLElement): void {
  const line = history.querySelector<HTMLElement>(".act")
  if (line) history.scrollTop = Math.max(0, line.offsetTop - history.clientHeight + line.offsetHeight + 8)
}
