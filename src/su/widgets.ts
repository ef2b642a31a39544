/** What the screens of Sumfest share: keypad, big digits, word chips and the place-value line. */
import { draw, html, type Markup } from "../kit/markup.ts"
import { writeText } from "../shell/signs.ts"
import { onPress } from "../shell/widgets.ts"
import { suGroupDigits, suPlaceColor, worthOf } from "./digits.ts"
import { type Seg, type Span, suJoin } from "./lang/segs.ts"

export function suEl(tag: string, cls = "", text = ""): HTMLElement {
  const made = document.createElement(tag)
  made.className = cls
  made.textContent = text
  return made
}

export function suBtn(label: string, cls: string, action: () => void): HTMLElement {
  const button = suEl("button", cls)
  writeText(button, label)
  onPress(button, action)
  return button
}

/** Label, value and a style of its own. */
export type Key = readonly [string, string, ("dim" | "go" | "op")?]

export const digitKeys = (digits: string): Key[] => [...digits].map(digit => [digit, digit])

export function suKeypad(
  box: HTMLElement,
  keys: readonly (Key | null)[],
  cols: number,
  onKey: (value: string) => void,
): void {
  box.style.gridTemplateColumns = `repeat(${cols}, 1fr)`
  box.replaceChildren(
    ...keys.map(key => {
      if (!key) return suEl("span")
      const [label, value, style = ""] = key
      const button = suBtn(label, `mbtn sukey ${style}`, () => onKey(value))
      button.dataset.key = value
      return button
    }),
  )
}

export function suDigits(box: HTMLElement, s: string, size: number, onDigit?: (i: number) => void): void {
  box.style.fontSize = `${size}px`
  box.replaceChildren(
    ...[...s].map((sign, i) => {
      const place = s.length - 1 - i
      const digit = suEl(onDigit ? "button" : "span", "sud", sign)
      digit.style.color = /\d/.test(sign) ? suPlaceColor(place) : "grey"
      if (i > 0 && place % 3 === 2) digit.style.marginLeft = "0.3em"
      if (onDigit) digit.addEventListener("click", () => onDigit(i))
      return digit
    }),
  )
}

/** The font size at which so many digits fill the board. */
export function suDigitSize(count: number, W: number, H: number): number {
  const n = Math.max(1, count)
  return Math.max(24, Math.min(0.3 * H, (0.9 * W) / (0.62 * n + 0.3 * Math.floor((n - 1) / 3))))
}

export function suLightDigits(box: Element, span?: Span | null): void {
  for (const [i, digit] of [...box.children].entries())
    digit.classList.toggle("lit", !!span && i >= span[0] && i <= span[1])
}

export const wordChips = (segs: readonly Seg[]): Markup[] =>
  segs.map(seg => html`<span class="suw" data-part="${seg.part}">${seg.text}</span>`)

export function suWords(box: HTMLElement, segs: readonly Seg[]): void {
  draw(box, wordChips(segs))
  box.classList.toggle("many", suJoin(segs).length > 28)
}

export function suLightWord(box: Element | null, k?: number | null): void {
  for (const [i, word] of [...(box?.children ?? [])].entries()) {
    word.classList.toggle("lit", i === k)
    // a long phrase scrolls within its own box, a long number with its board
    const scrolls = [box, box!.closest(".suboard")].some(
      one => one && one.scrollHeight > one.clientHeight + 4,
    )
    if (i === k && scrolls) word.scrollIntoView({ block: "nearest" })
  }
}

/** Follows the voice through a number: the word's chip lights, and the digits that it names. */
export const lightNumber =
  (digits: Element, words: Element, segs: readonly Seg[]) =>
  (k: number | null): void => {
    suLightWord(words, k)
    suLightDigits(digits, k === null ? null : segs[k].span)
  }

/** 345 as 300 + 40 + 5; nothing for a number that is its own only part. */
export function placeValueLine(digits: string): Markup[] {
  const counting = [...digits].flatMap((digit, i) => (digit === "0" ? [] : [i]))
  if (counting.length < 2) return []
  return counting.map((i, k) => {
    const colour = suPlaceColor(digits.length - 1 - i)
    return html`${k > 0 && html`<span class="suplus">+</span>`}<span class="suchip"
      style="--place: ${colour}">${suGroupDigits(worthOf(digits, i))}</span>`
  })
}
