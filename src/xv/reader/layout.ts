import { clamp } from "../../kit/numbers.ts"

/* Where a unit's pictures and texts stand on the stage, in pixels. */

/** The five text sizes on a stage that is 1000 px tall. */
export const XV_TEXT_SIZES = [22, 30, 40, 54, 72]
export const XV_TEXT_PAD = 10
export const XV_LINE = 1.3

const MARGIN = 12
const FULL_MARGIN = 8
const SMALLEST_FONT = 13
/** On a lower stage the letters shrink no further with it: a phone held sideways is as far from the eyes. */
const LOWEST_STAGE = 400
const LOWEST_PICTURE = 60

export interface Box {
  x: number
  y: number
  w: number
  h: number
}

/** One page on the stage. The box is its picture's. */
export interface Slot extends Box {
  page: number
  slot: number
  fpx: number
  /** It `scrolls` when even the smallest font needs more room than there is. */
  text: (Box & { str: string; scrolls: boolean }) | null
}

/** What the layout needs to know of a page. */
export interface LaidPage {
  page: number
  ar?: number
  wide: boolean
  text: string
}

/** The height of a text at that font size, wrapped at that width. */
export type Measure = (text: string, fpx: number, width: number) => number

/** All pages are equally tall, whatever the sizes of their photos. */
export function xvPageSize({ ar }: { ar?: number }): [width: number, height: number] {
  return [1000 * (Number.isFinite(ar) && ar! > 0 ? clamp(ar!, 0.01, 100) : 0.75), 1000]
}

const widthOf = (pages: LaidPage[]): number => pages.reduce((sum, page) => sum + xvPageSize(page)[0], 0)

/** The largest font of the ladder, 8 % a step, whose text fits; else the smallest. Searched by halves. */
function fittingFont(largest: number, room: number, heightAt: (fpx: number) => number) {
  const ladder = [largest]
  while (ladder.at(-1)! > SMALLEST_FONT) ladder.push(ladder.at(-1)! * 0.92)
  const heights: number[] = []
  const height = (step: number) => (heights[step] ??= heightAt(ladder[step]))
  let [low, high] = [0, height(0) <= room ? 0 : ladder.length - 1]
  while (low < high) {
    const middle = (low + high) >> 1
    if (height(middle) <= room) high = middle
    else low = middle + 1
  }
  return { fpx: ladder[low], needed: height(low) }
}

/** The pictures side by side, touching, in the middle of an area. */
function pictures(pages: LaidPage[], scale: number, area: Box): Slot[] {
  let x = area.x + (area.w - widthOf(pages) * scale) / 2
  return pages.map((page, slot) => {
    const [w, h] = xvPageSize(page).map(side => side * scale)
    x += w
    return { page: page.page, slot, x: x - w, y: area.y + (area.h - h) / 2, w, h, fpx: 0, text: null }
  })
}

const scaleIn = (area: Box, width: number): number => Math.min(area.w / width, area.h / 1000)

function stacked(W: number, H: number, pages: LaidPage[], font: number, measure: Measure): Slot[] {
  const inner = W - 2 * MARGIN
  const column = pages.length > 1 ? inner / 2 : Math.min(inner, 1000)
  const { fpx, needed } = fittingFont(font, 0.45 * H, f =>
    Math.max(0, ...pages.map(({ text }) => (text ? measure(text, f, column) : 0))),
  )
  const band = Math.min(needed, Math.max(0, H - LOWEST_PICTURE - 3 * MARGIN))
  const area = { x: MARGIN, y: MARGIN, w: inner, h: Math.max(LOWEST_PICTURE, H - band - 3 * MARGIN) }
  return pictures(pages, scaleIn(area, widthOf(pages)), area).map((slot, i) => {
    const x = (W - column * pages.length) / 2 + column * i
    const text = { x, y: H - band - MARGIN, w: column, h: band, str: pages[i].text, scrolls: needed > band }
    return { ...slot, fpx, text: needed ? text : null }
  })
}

function beside(W: number, H: number, page: LaidPage, font: number, measure: Measure): Slot {
  const w = clamp(0.36 * W, 260, 560)
  const area = { x: MARGIN, y: MARGIN, w: W - 3 * MARGIN - w, h: H - 2 * MARGIN }
  const { fpx, needed } = fittingFont(font, area.h, f => measure(page.text, f, w))
  const h = Math.min(needed, area.h)
  const text = { x: 2 * MARGIN + area.w, y: (H - h) / 2, w, h, str: page.text, scrolls: needed > h }
  return { ...pictures([page], scaleIn(area, widthOf([page])), area)[0], fpx, text }
}

/** Pictures above their texts; a single page on a wide stage has its text beside it, when that pays. */
export function xvLayout(
  W: number,
  H: number,
  pages: LaidPage[],
  textSize: number,
  measure: Measure,
): Slot[] {
  const size = XV_TEXT_SIZES[clamp(Math.trunc(textSize) || 0, 0, 4)]
  const font = clamp((size * Math.max(H, LOWEST_STAGE)) / 1000, SMALLEST_FONT, 100)
  const padded: Measure = (text, fpx, width) => measure(text, fpx, width - 2 * XV_TEXT_PAD) + 2 * XV_TEXT_PAD
  const slots = stacked(W, H, pages, font, padded)
  if (pages.length !== 1 || !pages[0].text || pages[0].wide || W <= 1.25 * H) return slots
  const other = beside(W, H, pages[0], font, padded)
  return other.h > 1.15 * slots[0].h ? [other] : slots
}

/** Pictures alone. In a `spread` view a single page keeps the size that it has beside a partner. */
export function xvLayoutFull(W: number, H: number, pages: LaidPage[], spread: boolean): Slot[] {
  const area = { x: FULL_MARGIN, y: FULL_MARGIN, w: W - 2 * FULL_MARGIN, h: H - 2 * FULL_MARGIN }
  const half = spread && pages.length === 1 && !pages[0].wide
  return pictures(pages, scaleIn(area, widthOf(pages) * (half ? 2 : 1)), area)
}
