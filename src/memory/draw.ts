import { element, html } from "../kit/markup.ts"
import { DATA, numberWord, soundPath, wordOf } from "../shell/content.ts"
import { dotsCanvas, pictureCanvas } from "../shell/prims.ts"
import { S } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { bestGrid, type CardLanguage, type DealtCard, fitFont, LEAST_FONT, type MemoryCard } from "./rules.ts"

export const BACK_COLOURS = ["#3b5bb5", "#b5483b", "#2f8f6b", "#8a4fb5", "#c78a1f", "#2b8fa8"]

const DIGIT_COLOURS = ["#c0392b", "#1f6fb2", "#2e8b3d", "#d9822b", "#8e44ad"]

export function cardWord(card: DealtCard, lang: CardLanguage): string {
  return card.num === undefined ? wordOf(card.key, lang) : numberWord(card.num, lang)
}

/** The words printed on a card, one line for each language that has one. */
export const wordLines = (card: DealtCard): string[] =>
  card.langs.map(lang => cardWord(card, lang)).filter(word => word)

/** What captions call a card. */
export function cardLabel(card: DealtCard): string {
  if (card.kind === "digit" || card.kind === "dots") return String(card.num)
  return wordLines(card)[0] ?? String(card.num ?? card.key)
}

export const cardSoundPaths = (card: DealtCard): (string | null)[] =>
  card.langs.map(lang => soundPath(lang, card.key, cardWord(card, lang)))

let ruler: CanvasRenderingContext2D | undefined

/** The width of the widest line, in pixels. */
function widest(lines: string[], size: number): number {
  ruler ??= document.createElement("canvas").getContext("2d")!
  ruler.font = `900 ${size}px "Nunito Variable"`
  return Math.max(1, ...lines.map(text => ruler!.measureText(text).width))
}

/** Lines of one size, as large as they go. */
function textLines(lines: string[], room: number, size: number, colours: string[] = []): HTMLElement[] {
  const fitting = Math.max(LEAST_FONT, Math.floor(size * Math.min(1, room / widest(lines, size))))
  return lines.map((text, i) => {
    const row = element(html`<span class="mline">${text}</span>`)
    row.style.fontSize = `${fitting}px`
    row.style.color = colours[i] ?? ""
    // the longest words are too wide for the smallest cards in any size that can be read
    const width = widest([text], fitting)
    if (width > room) row.style.transform = `scaleX(${room / width})`
    return row
  })
}

export function buildFace(card: DealtCard, cw: number, ch: number, showWord = S.showWord): HTMLElement {
  const face = element(html`<span class="mface"></span>`)
  const w = cw - 12
  const h = ch - 12
  if (card.kind === "digit") {
    const text = String(card.num)
    const size = fitFont([text], 0.9 * w, 0.8 * h, 0.75 * h)
    face.append(...textLines([text], w, size, [DIGIT_COLOURS[(card.num ?? 0) % 5]]))
  } else if (card.kind === "dots") {
    face.append(dotsCanvas(card.num ?? 0, 0.92 * w, 0.92 * h))
  } else if (card.kind === "word") {
    const lines = wordLines(card)
    face.append(...textLines(lines, w, fitFont(lines, 0.94 * w, 0.7 * h, 0.4 * h)))
  } else {
    const picture = DATA.cards.get(card.key)
    const lines = picture && showWord && !card.noWord ? wordLines(card) : []
    if (picture) face.append(pictureCanvas(picture.prims, 0.96 * w, [0.94, 0.7, 0.62][lines.length] * h))
    else face.append(...textLines(["?"], w, Math.round(0.5 * h)))
    const size = fitFont(lines, 0.94 * w, (lines.length > 1 ? 0.32 : 0.24) * h, 0.17 * h)
    face.append(...textLines(lines, w, size, ["", "#4a5a9a"]))
  }
  return face
}

interface Side {
  /** Made after the deal, so that it lies on the table at once. */
  made?: HTMLElement
  make(): HTMLElement
  /** What is read out for the face, and for the back. */
  face: string
  back: string
}

const sides = new WeakMap<HTMLElement, Side>()

export interface CardState {
  up: boolean
  found: boolean
  wrong?: boolean
}

export function setCard(card: HTMLElement, { up, found, wrong }: CardState): void {
  const side = sides.get(card)!
  if ((up || found) && !card.contains(side.made ?? null)) {
    side.made ??= side.make()
    card.append(side.made)
    // a new face turns only from a place that the browser has seen
    void getComputedStyle(side.made).opacity
  }
  card.setAttribute("aria-label", up || found ? side.face : side.back)
  card.classList.toggle("up", up || found)
  card.classList.toggle("found", found)
  card.classList.toggle("wrong", !!wrong)
}

/** Lays the cards out on the board, as large as they go, and returns their elements. */
export function layoutCards(
  board: HTMLElement,
  deck: MemoryCard[],
  backColour: string,
  tap?: (i: number) => void,
  showWord = S.showWord,
): HTMLElement[] {
  board.replaceChildren()
  const W = board.clientWidth
  const H = board.clientHeight
  if (!W || !H || !deck.length) return []
  const gap = Math.max(8, 0.025 * Math.min(W, H))
  const { cols, rows, w, h } = bestGrid(deck.length, W, H, gap)
  const left = (W - cols * w - (cols + 1) * gap) / 2 + gap
  const top = (H - rows * h - (rows + 1) * gap) / 2 + gap
  const lastRow = deck.length - (rows - 1) * cols
  const cards = deck.map((card, i) => {
    const row = Math.floor(i / cols)
    const shift = row === rows - 1 ? ((cols - lastRow) * (w + gap)) / 2 : 0
    const made = element(
      html`<button type="button" class="mcard"><span class="mback">${withSigns("★")}</span></button>`,
    )
    made.style.cssText =
      `left:${Math.round(left + shift + (i % cols) * (w + gap))}px;top:${Math.round(top + row * (h + gap))}px;` +
      `width:${Math.round(w)}px;height:${Math.round(h)}px;--back:${backColour};font-size:${0.4 * w}px`
    sides.set(made, {
      make: () => buildFace(card, w, h, showWord),
      face: cardLabel(card),
      back: `★ ${i + 1}`,
    })
    setCard(made, card)
    if (tap) {
      made.addEventListener("pointerdown", event => {
        event.preventDefault()
        tap(i)
      })
      // a click without a pointer is a key or a screen reader; the shell's own one follows a press
      made.addEventListener("click", event => {
        if (event.detail === 0 && event.isTrusted) tap(i)
      })
    }
    return made
  })
  board.append(...cards)
  makeFaces(cards)
  return cards
}

/** Makes the faces while there is nothing else to do, so that a tap only has to turn its card. */
function makeFaces([card, ...rest]: HTMLElement[]): void {
  window.requestIdleCallback?.(() => {
    if (!card?.isConnected) return
    const side = sides.get(card)!
    side.made ??= side.make()
    makeFaces(rest)
  })
}

const CONFETTI = ["#ffd45e", "#e05c4a", "#4aa3e0", "#5fb84a", "#f2913c", "#b36ad6"]

export function confettiAt(card: HTMLElement): void {
  const { left, top, width, height } = card.getBoundingClientRect()
  for (let i = 0; i < 14; i++) {
    const angle = Math.random() * 2 * Math.PI
    const far = 40 + Math.random() * 90
    const bit = element(html`<i class="confetti"></i>`)
    bit.style.cssText =
      `left:${left + width / 2}px;top:${top + height / 2}px;background:${CONFETTI[i % CONFETTI.length]};` +
      `--x:${Math.cos(angle) * far}px;--y:${Math.sin(angle) * far + 40}px;--turn:${Math.random() * 540}deg`
    document.body.append(bit)
    setTimeout(() => bit.remove(), 900)
  }
}
