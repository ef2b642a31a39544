/** Each kind of scene as an element. */
import { sum, times } from "../kit/lists.ts"
import { element, html, type Markup, ownMarkup } from "../kit/markup.ts"
import { own } from "../kit/records.ts"
import { withDrawings } from "../shell/emoji.ts"
import { SFX } from "../shell/sound.ts"
import { drawn, PICTURE, placePictures } from "./drawn.ts"
import type { LessonScene, Scenes, SceneThing } from "./model.ts"
import { blocksPicture, handsPicture, linePicture } from "./pictures.ts"
import { ldPlaySound } from "./sounds.ts"
import { LD } from "./state.ts"
import { ldt } from "./texts.ts"
import { ldSpeak, ldSpeakNow } from "./voice.ts"

const thing = ({ id, e = "", c }: SceneThing): Markup =>
  html`<span class="ldit ${c}"${id ? html` data-id="${id}"` : null}>${drawn(e)}</span>`

export const ldThing = (one: SceneThing): HTMLElement => element(thing(one))

/** A box that scales a picture of our own markup to its width. */
export const ldSvgEl = (w: number, h: number, inner: string, classes: string): HTMLElement =>
  element(
    html`<div class="ldsvg ${classes}" style="--shape:${w / h}"><svg viewBox="0 0 ${w} ${h}">${ownMarkup(placePictures(inner))}</svg></div>`,
  )

function countByTap(cell: Element, all: number): void {
  const [counted, number] = cell.children
  counted.classList.add("tap")
  cell.addEventListener(
    "click",
    () => {
      number.textContent = String(++LD.tapped)
      counted.classList.add("hl")
      SFX.tick()
      ldSpeak(String(LD.tapped))
      if (LD.tapped === all) SFX.match()
    },
    { once: true },
  )
}

/** How many things stand on each line of a row. Those of two owners have a line each, or two. */
function linesOf(items: SceneThing[]): number[] {
  const owners = new Map<string, number>()
  for (const { id = "" } of items) {
    const owner = id.replace(/\d+$/, "")
    owners.set(owner, (owners.get(owner) ?? 0) + 1)
  }
  return [...owners.values()].flatMap(n => {
    const line = n > 3 && owners.size === 1 ? Math.min(5, Math.ceil(n / 2)) : Math.min(n, 5)
    return times(Math.ceil(n / line), i => Math.min(line, n - i * line))
  })
}

export function ldSceneRow({ items, nums, tap, deco, gap = [] }: Scenes["row"]): HTMLElement {
  let count = 0
  const lines = linesOf(items)
  const ends = lines.map((_, i) => sum(lines.slice(0, i + 1)) - 1)
  const cells = items.map((item, i) => {
    const inner = html`${thing(item)}<span class="ldnum">${nums && item.c !== "x" && ++count}</span>`
    const classes = gap.includes(i) ? "ldcell gap" : "ldcell"
    const cell = tap
      ? html`<button type="button" class="${classes}" aria-label="${item.e}">${inner}</button>`
      : html`<span class="${classes}">${inner}</span>`
    return ends.includes(i) ? html`${cell}<i class="ldbreak"></i>` : cell
  })
  const row = element(html`<div class="ldrowwrap">
    <div class="ldrow">${cells}</div>
    ${tap && html`<p class="ldhint">${ldt("ld_tap_hint")}</p>`}
    ${deco && html`<div class="lddeco">${drawn(deco)}</div>`}
  </div>`)
  row.style.setProperty("--things", String(Math.max(...lines)))
  if (tap) for (const cell of row.querySelectorAll(".ldcell")) countByTap(cell, items.length)
  return row
}

export function ldSceneFrames({ frames }: Scenes["frames"]): HTMLElement {
  const slot = (one: SceneThing | null) =>
    html`<span class="${!one?.e && one?.c === "hl" ? "ldslot hole" : "ldslot"}">${one?.e && thing(one)}</span>`
  return element(
    html`<div class="ldframes">${frames.map(({ slots }) => html`<div class="ldframe">${slots.map(slot)}</div>`)}</div>`,
  )
}

export const ldSceneShare = ({ pile = [], plates }: Scenes["share"]): HTMLElement =>
  element(html`<div class="ldshare">
    ${pile.length > 0 && html`<div class="ldpile">${pile.map(thing)}</div>`}
    <div class="ldplates">${plates.map(plate => html`<div class="ldplate">${plate.map(thing)}</div>`)}</div>
  </div>`)

export const ldSceneHands = (scene: Scenes["hands"]) => ldSvgEl(360, 226, handsPicture(scene), "hands")

export const ldSceneLine = (scene: Scenes["line"]) => ldSvgEl(360, 150, linePicture(scene), "line")

export const ldSceneBlocks = (scene: Scenes["blocks"]) => ldSvgEl(360, 220, blocksPicture(scene), "blocks")

export const ldSceneSvg = ({ svg, w = 360, h = 200, cls = "" }: Scenes["svg"]) =>
  ldSvgEl(w, h, svg, `art ${cls}`)

export function ldSceneTiles({ items, cols = Math.min(3, items.length) }: Scenes["tiles"]): HTMLElement {
  const grid = element(html`<div class="ldtiles"></div>`)
  // four or five in a line would be a strip of small tiles
  const across = cols > 3 || items.length === 4 ? Math.ceil(Math.sqrt(items.length)) : cols
  // a soft hyphen is drawn where its word breaks
  const parts = items.flatMap(({ t }) => t.replaceAll(/[\u00AD-]/g, "- ").split(" "))
  const longest = Math.max(1, ...parts.map(part => part.length))
  grid.style.setProperty("--cols", String(across))
  grid.style.setProperty("--word", String(longest))
  for (const [i, { e, t, c, snd }] of items.entries()) {
    // no line ends within "km/h"
    const words = t.replaceAll("/", "/\u2060")
    const tile = element(html`<button type="button" class="ldtile ${c}" aria-label="${t || e}">
      <span class="em">${drawn(e)}</span><span class="tx">${withDrawings(words)}</span>
    </button>`)
    const over = items.length % across
    // a last line that isn't full stands in the middle
    if (over && i === items.length - over) tile.style.gridColumnStart = String(across - over + 1)
    const pictures = e.match(PICTURE)?.length ?? 1
    // more than three stand on two lines
    tile.style.setProperty("--pictures", String(pictures > 3 ? Math.ceil(pictures / 2) : pictures))
    tile.addEventListener("click", () => {
      SFX.tick()
      if (snd) {
        ldPlaySound(snd)
        tile.classList.add("pop")
        setTimeout(() => tile.classList.remove("pop"), 400)
      } else if (t) ldSpeakNow(t.replaceAll("\u00AD", ""))
    })
    grid.append(tile)
  }
  return grid
}

const RENDERERS: { [K in keyof Scenes]: (scene: Scenes[K]) => HTMLElement } = {
  row: ldSceneRow,
  frames: ldSceneFrames,
  hands: ldSceneHands,
  line: ldSceneLine,
  share: ldSceneShare,
  blocks: ldSceneBlocks,
  svg: ldSceneSvg,
  tiles: ldSceneTiles,
}

/** Nothing for a kind that has no renderer. */
export const sceneElement = (scene: LessonScene): HTMLElement | undefined =>
  own(RENDERERS, scene.k)?.(scene as never)
