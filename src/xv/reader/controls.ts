import { draw, element, html } from "../../kit/markup.ts"
import { $, light, show } from "../../kit/page.ts"
import { S } from "../../shell/settings.ts"
import { onPress } from "../../shell/widgets.ts"
import { type IconKind, XV_ICONS, xvIcon } from "../pictures.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"

/** Shows the icon of that kind, else the kind as text. An unchanged face is left alone, mid-press too. */
function face(button: HTMLElement, kind: string): void {
  if (button.dataset.kind === kind) return
  button.dataset.kind = kind
  draw(button, Object.hasOwn(XV_ICONS, kind) ? xvIcon(kind as IconKind) : html`${kind}`)
}

/** A button of the control bar. Its name for those who can't see it is the text "tip." and its id's rest. */
export function xvBtn(id: string, kind: string, action: () => void): HTMLElement {
  const button = element(html`<button type="button" id="${id}" class="xvbtn"></button>`)
  face(button, kind)
  onPress(button, action)
  return button
}

export const xvSpeedLabel = (): string => `${((XV.engine?.speed ?? 100) / 100).toLocaleString(S.ui)}×`

export function xvStatus(text: string, ms = 3500): void {
  const line = $("xvStatus")
  line.textContent = text
  clearTimeout(XV.statusT)
  XV.statusT = setTimeout(() => line.replaceChildren(), ms)
}

function pageLine(pages: number[], n: number): string {
  const [a, b] = pages.map(page => page + 1)
  return a ? xvt(b ? "reader.pages" : "reader.page", { a, b, n }) : ""
}

export function xvUpdateControls(): void {
  const { book, cond } = XV
  if (!book || !cond) return
  const playing = cond.state === "playing"
  face($("xvPlay"), playing ? "pause" : "play")
  $("xvPlay").setAttribute("aria-pressed", String(playing))
  face($("xvView"), XV.mode === "spread" ? "two" : "one")
  face($("xvSpeed"), xvSpeedLabel())
  for (const [id, enabled] of Object.entries({
    xvFirst: cond.unit > 0 || playing,
    xvPrev: cond.unit > 0,
    xvNext: cond.unit < XV.units.length - 1,
    xvSmaller: S.xv.text_size > 0,
    xvBigger: S.xv.text_size < 4,
  }))
    $<HTMLButtonElement>(id).disabled = !enabled
  for (const button of $("xvCtl").querySelectorAll("button")) {
    const tip = xvt(`tip.${button.id.slice(2).toLowerCase()}`)
    // a name begins with the words that are seen
    button.setAttribute("aria-label", /\w/.test(button.textContent) ? `${button.textContent} ${tip}` : tip)
  }
  light($("xvAuto"), S.xv.auto_turn)
  $("xvSpeed").parentElement!.classList.toggle("on", cond.engine.speed !== 100)
  show("xvTrackBtn", book.trackIds().length > 1)
  $("xvLevelBtn").textContent = xvt(`level.${XV.level}`)
  $("xvTrackBtn").textContent = book.trackName(XV.track)
  // a built-in book begins with its title page, which follows the language that is read
  $("xvTt").textContent = (!book.imported && book.pageText(0, XV.track)) || book.title
  $("xvPg").textContent = pageLine(cond.currentPages(), book.pages.length)
}
