import { draw, html } from "../kit/markup.ts"
import { DATA } from "../shell/content.ts"
import { isRoomy } from "../shell/device.ts"
import { pictureCanvas } from "../shell/prims.ts"
import { withSigns } from "../shell/signs.ts"
import { planBoard } from "./layout.ts"
import type { LumicardTile } from "./puzzle.ts"
import { luShown } from "./texts.ts"

/** One word as it stands on a board. */
export interface LumicardView {
  /** The card whose picture is shown. */
  key: string
  word: string
  tray: LumicardTile[]
  /** How many squares show their letter. */
  filled: number
  /** The tile that shakes, the one that pulses, and the square just filled; -1 for none. */
  wrong: number
  hint: number
  pop: number
  upper: boolean
  showWord: boolean
  /** 0 while the word is open. */
  stars: number
}

const names = (table: Record<string, boolean>) =>
  Object.keys(table)
    .filter(name => table[name])
    .join(" ")

export function luDraw(box: HTMLElement, view: LumicardView, live: boolean): void {
  const { key, word, tray, filled, wrong, hint, pop, upper, showWord, stars } = view
  const letters = [...luShown(word, upper)]
  const plan = planBoard({
    width: Math.max(200, box.clientWidth),
    height: Math.max(live ? 200 : 100, box.clientHeight),
    letters: letters.length,
    tiles: tray.length,
    copied: showWord,
    most: isRoomy() ? 1.7 : 1,
    replay: !live,
  })
  const before = box.querySelector<HTMLCanvasElement>(".lupicture canvas")
  const focused = (document.activeElement as HTMLElement | null)?.dataset.tile
  draw(
    box,
    html`<div class="${names({ lustage: true, beside: plan.beside, done: stars > 0 })}">
      <div class="lupicture"></div>
      <div class="luspell">
        ${showWord && html`<div class="lucopy">${letters.map(letter => html`<span>${letter}</span>`)}</div>`}
        <div class="lusquares">${letters.map((letter, i) => {
          const full = i < filled
          const look = { lusquare: true, full, next: i === filled, pop: i === pop }
          return html`<button type="button" class="${names(look)}" data-square="${i}"
            aria-label="${full ? letter : `${i + 1}`}">${full && letter}</button>`
        })}</div>
        <div class="lustars">${stars > 0 && withSigns("★".repeat(stars) + "☆".repeat(3 - stars))}</div>
        <div class="lutray">${tray.map(({ l, used }, i) => {
          const look = { lutile: true, used, wrong: i === wrong, hint: i === hint }
          return html`<button type="button" class="${names(look)}" data-tile="${i}"
            aria-disabled="${String(used)}"${i === wrong && html` data-taps="once"`}>${luShown(l, upper)}</button>`
        })}</div>
      </div>
    </div>`,
  )
  const stage = box.firstElementChild as HTMLElement
  stage.inert = !live
  const { square, gap, tile, tray: across, scale } = plan
  stage.style.cssText = `--square:${square}px;--between:${gap}px;--tile:${tile}px;--tray:${across}px;--scale:${scale}`
  const card = DATA.cards.get(key)
  const frame = stage.querySelector<HTMLElement>(".lupicture")!
  const name = `${key} ${plan.picture}`
  // the picture is the slow part of a redraw, and stays the same from tap to tap
  if (before?.dataset.picture === name) frame.append(before)
  else if (card) {
    const picture = pictureCanvas(card.prims, plan.picture, plan.picture)
    picture.dataset.picture = name
    frame.append(picture)
  } else frame.remove()
  if (focused) stage.querySelector<HTMLElement>(`[data-tile="${focused}"]`)?.focus()
}
