import { draw, element, html, type Markup } from "../../kit/markup.ts"
import { clamp } from "../../kit/numbers.ts"
import { $ } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { S } from "../../shell/settings.ts"
import { lastingPlayer } from "../../shell/sound.ts"
import type { XvBook } from "../model/book.ts"
import { type Hotspot, type Megaphone, numberOr, type Page, textOr } from "../model/description.ts"
import { xvLevelFeature } from "../model/levels.ts"
import { xvTokenize } from "../model/words.ts"
import { xvMegaSvg } from "../pictures.ts"
import { xvPreload } from "../sound/buffers.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"
import { type Box, type Slot, XV_LINE, XV_TEXT_PAD, xvLayout, xvLayoutFull } from "./layout.ts"

/** Where a new sentence begins. What tells who spoke stays with what was said. */
const NEXT_SENTENCE = /(?<=[.!?…][”"»]?) (?=[“"«]?\p{Lu})/u

/** A text in lines and sentences. */
const textHtml = (text: string, sentenceHtml: (sentence: string) => string | Markup): Markup =>
  html`${text.split("\n").map(line => {
    const pieces = line
      .split(NEXT_SENTENCE)
      .map(one => html`<span class="xvsentence">${sentenceHtml(one)}</span>`)
    return html`<span class="xvline">${pieces.flatMap((piece, i) => (i ? [" ", piece] : piece))}</span>`
  })}`

let measurer: HTMLElement | undefined
let measured = ""

/** As in printed picture books, sentences are kept `whole` where that costs the picture next to nothing. */
function setText(text: string, fpx: number, width: number): { height: number; whole: boolean } {
  const box = (measurer ??= document.body.appendChild(
    element(html`<div class="xvwords xvmeasure" aria-hidden="true"></div>`),
  ))
  box.style.cssText = `font-size:${fpx}px;line-height:${XV_LINE};width:${Math.max(10, width)}px`
  if (measured !== text) draw(box, textHtml(text, String))
  measured = text
  const [running, whole] = [false, true].map(whole => {
    box.classList.toggle("whole", whole)
    return Math.ceil(box.getBoundingClientRect().height)
  })
  return whole <= running + $("xvStage").clientHeight / 18
    ? { height: whole, whole: true }
    : { height: running, whole: false }
}

export const xvTextHeight = (text: string, fpx: number, width: number): number =>
  setText(text, fpx, width).height

const shownText = (book: XvBook, page: number, track: string): string => book.pageText(page, track).trim()

/** The page's text, in which every word is a piece of its own. */
export function xvTextHtml(book: XvBook, page: number, track: string, slot: number): Markup {
  let k = 0
  return textHtml(shownText(book, page, track), sentence => {
    let from = 0
    const words = xvTokenize(sentence).map(([start, end, word]) => {
      const before = sentence.slice(from, start)
      from = end
      return html`${before}<span class="xvword" data-slot="${slot}" data-k="${k++}">${word}</span>`
    })
    return html`${words}${sentence.slice(from)}`
  })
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

/** One for each page on show: phones have few. */
const PLAYERS = [0, 1].map(() => lastingPlayer(() => document.createElement("video")))

function film({ video, img }: Page, { page, slot }: Slot): HTMLVideoElement[] {
  if (!video || !textOr(video.f)) return []
  const player = PLAYERS[slot]()
  change(player, { muted: !video.own_sound, playsInline: true, preload: "auto", poster: textOr(img) })
  player.dataset.page = String(page)
  // one that is on show stays where it is: loaded anew, it would go back to its first picture
  if (player.getAttribute("src") !== video.f || !player.isConnected) player.src = video.f
  return [player]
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
  // from its template's document, a player would come back as if no tap had loaded it
  document.adoptNode(box)
  box.prepend(picture(book.pages[page]), ...film(book.pages[page], slot))
  if (!text) return [box]
  const style = `${placed(text)};font-size:${slot.fpx}px;line-height:${XV_LINE};padding:${XV_TEXT_PAD}px`
  const { whole } = setText(text.str, slot.fpx, text.w - 2 * XV_TEXT_PAD)
  const words = xvTextHtml(book, page, XV.track, slot.slot)
  return [
    box,
    element(
      html`<div class="xvwords${whole && " whole"}${text.scrolls && " scrolls"}"${text.scrolls && html` tabindex="0"`} style="${style}">${words}</div>`,
    ),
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
