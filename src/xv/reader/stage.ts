import { element, html, type Markup } from "../../kit/markup.ts"
import { clamp } from "../../kit/numbers.ts"
import { $ } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { S } from "../../shell/settings.ts"
import type { XvBook } from "../model/book.ts"
import { type Hotspot, type Megaphone, numberOr, type Page, textOr } from "../model/description.ts"
import { xvLevelFeature } from "../model/levels.ts"
import { xvTokenize } from "../model/words.ts"
import { xvMegaSvg } from "../pictures.ts"
import { xvPreload } from "../sound/buffers.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"
import { type Box, type Slot, XV_LINE, XV_TEXT_PAD, xvLayout, xvLayoutFull } from "./layout.ts"

let measurer: HTMLElement | undefined

export function xvTextHeight(text: string, fpx: number, width: number): number {
  measurer ??= document.body.appendChild(
    element(html`<div class="xvwords xvmeasure" aria-hidden="true"></div>`),
  )
  measurer.style.cssText = `font-size:${fpx}px;line-height:${XV_LINE};width:${Math.max(10, width)}px`
  if (measurer.textContent !== text) measurer.textContent = text
  return Math.ceil(measurer.getBoundingClientRect().height)
}

const shownText = (book: XvBook, page: number, track: string): string => book.pageText(page, track).trim()

/** The page's text, in which every line and every word is a piece of its own. */
export function xvTextHtml(book: XvBook, page: number, track: string, slot: number): Markup {
  const text = shownText(book, page, track)
  const lines: (string | Markup)[][] = [[]]
  const add = (between: string) => {
    const [rest, ...next] = between.split("\n")
    lines.at(-1)!.push(rest)
    lines.push(...next.map(line => [line]))
  }
  let from = 0
  xvTokenize(text).forEach(([start, end, word], k) => {
    add(text.slice(from, start))
    lines.at(-1)!.push(html`<span class="xvword" data-slot="${slot}" data-k="${k}">${word}</span>`)
    from = end
  })
  add(text.slice(from))
  return html`${lines.map(line => html`<span class="xvline">${line}</span>`)}`
}

const placed = ({ x, y, w, h }: Box): string => `left:${x}px;top:${y}px;width:${w}px;height:${h}px`

const fraction = (value: unknown): number => clamp(numberOr(value, 0), 0, 1)

function hotspotHtml({ box }: Hotspot, k: number, { slot, w, h }: Slot): Markup {
  const [x0, y0, x1, y1] = [0, 1, 2, 3].map(i => fraction(box?.[i]) * (i % 2 ? h : w))
  const style = placed({ x: x0, y: y0, w: Math.max(0, x1 - x0), h: Math.max(0, y1 - y0) })
  return html`<div class="xvhot" data-slot="${slot}" data-k="${k}" style="${style}"></div>`
}

function megaphoneHtml({ x, y, size, label }: Megaphone, k: number, { slot, w, h }: Slot): Markup {
  const d = Math.max(18, fraction(size) * w)
  const side = Math.max(34, d)
  const style = placed({ x: fraction(x) * w - side / 2, y: fraction(y) * h - side / 2, w: side, h: side })
  return html`<div class="xvmega" role="button" aria-label="${textOr(label) || xvt("tip.megaphone")}"
    data-slot="${slot}" data-k="${k}" style="${style}">${xvMegaSvg(d)}</div>`
}

function picture({ img }: Page): HTMLElement {
  const missing = element(html`<p class="xvnopicture">${xvt("reader.nopicture")}</p>`)
  if (!textOr(img)) return missing
  const image = Object.assign(new Image(), { src: img, alt: "", draggable: false })
  image.addEventListener("error", () => image.replaceWith(missing))
  return image
}

function film({ video, img }: Page, page: number): HTMLVideoElement[] {
  if (!video || !textOr(video.f)) return []
  const made = document.createElement("video")
  change(made, { muted: !video.own_sound, playsInline: true, preload: "auto", poster: textOr(img) })
  made.dataset.page = String(page)
  made.src = video.f
  return [made]
}

function slotElements(book: XvBook, slot: Slot): HTMLElement[] {
  const { page, text } = slot
  const hotspots = S.xv.hotspots && xvLevelFeature(XV.level, "hotspots") ? book.hotspots(page) : []
  const megaphones = S.xv.mega_show ? book.megaphones(page) : []
  const box = element(
    html`<div class="xvpage" style="${placed(slot)}">
      ${hotspots.map((one, k) => hotspotHtml(one, k, slot))}${megaphones.map((one, k) => megaphoneHtml(one, k, slot))}
    </div>`,
  )
  box.prepend(picture(book.pages[page]), ...film(book.pages[page], page))
  if (!text) return [box]
  const style = `${placed(text)};font-size:${slot.fpx}px;line-height:${XV_LINE};padding:${XV_TEXT_PAD}px`
  const words = xvTextHtml(book, page, XV.track, slot.slot)
  return [
    box,
    element(html`<div class="xvwords${text.scrolls && " scrolls"}" style="${style}">${words}</div>`),
  ]
}

/** Lays the unit on show out and draws it. */
export function xvRender(): void {
  const { book, cond } = XV
  if (!book || !cond) return
  const stage = $("xvStage")
  const { clientWidth: W, clientHeight: H } = stage
  if (W < 50 || H < 50) return
  const pages = cond.currentPages().map(page => ({
    page,
    ar: book.pages[page].ar,
    wide: book.isWide(page),
    text: shownText(book, page, XV.track),
  }))
  XV.layout = XV.fs
    ? xvLayoutFull(W, H, pages, XV.mode === "spread")
    : xvLayout(W, H, pages, S.xv.text_size, xvTextHeight)
  stage.replaceChildren(...XV.layout.flatMap(slot => slotElements(book, slot)))
  xvShowLit()
  xvShowMega()
  xvPreloadNear()
}

/** Moves the mark among the pieces of one kind, and gives the piece that has it now. */
function light(kind: string, place: number[] | null | undefined): HTMLElement | null {
  const stage = $("xvStage")
  stage.querySelector(`.${kind}.lit`)?.classList.remove("lit")
  if (!place) return null
  const piece = stage.querySelector<HTMLElement>(`.${kind}[data-slot="${place[0]}"][data-k="${place[1]}"]`)
  piece?.classList.add("lit")
  return piece
}

export function xvShowLit(): void {
  const word = light("xvword", XV.cond?.lit)
  if (word?.closest(".scrolls")) word.scrollIntoView({ block: "nearest" })
}

export function xvShowMega(): void {
  light("xvmega", XV.cond?.mega_lit)
}

/** Gets this unit and the next one ready, so that a turn finds its sounds and pictures. */
export function xvPreloadNear(): void {
  const { book, cond, track } = XV
  if (!book || !cond) return
  const next = XV.units[cond.unit + 1] ?? []
  const soundsOf = (page: number) =>
    cond.infant
      ? book.pageTokens(page, track).map(([, , , key]) => book.wordAudio(key, track))
      : book.pageAudio(page, track)
  void xvPreload([...cond.currentPages(), ...next].flatMap(soundsOf))
  for (const page of next) picture(book.pages[page])
}

/** A tap never turns a page: small hands are all over the picture. */
export function xvStageTap(event: PointerEvent): void {
  const { book, cond } = XV
  const piece = (event.target as Element).closest<HTMLElement>("[data-slot]")
  if (!book || !cond || !piece || (piece.matches(".xvword") && !cond.infant)) return
  event.preventDefault()
  const [slot, k] = [Number(piece.dataset.slot), Number(piece.dataset.k)]
  if (piece.matches(".xvmega")) cond.clickMegaphone(slot, k)
  else if (piece.matches(".xvword")) cond.speakWord(slot, k)
  else {
    const { effect, delay } = book.hotspots(cond.currentPages()[slot])[k]
    cond.clickHotspot(effect, delay)
    piece.classList.add("lit")
    setTimeout(() => piece.classList.remove("lit"), 380)
  }
}
