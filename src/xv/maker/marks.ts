import { clamp } from "../../kit/numbers.ts"
import { change } from "../../kit/records.ts"
import { type Hotspot, type Megaphone, numberOr, type Page, recordsOf } from "../model/description.ts"

/* Clickable areas and megaphones follow their picture when it is turned or split. */

export const rounded = (value: number, decimals: number): number =>
  Math.round(value * 10 ** decimals) / 10 ** decimals

const hasBox = ({ box }: Hotspot): boolean =>
  Array.isArray(box) && box.length === 4 && box.every(Number.isFinite)

const place = (value: number): number => rounded(value, 4)

/** A megaphone's size is a part of the picture's width. */
function resize(megaphone: Megaphone, factor: number): void {
  if (Number.isFinite(megaphone.size)) megaphone.size = rounded(clamp(megaphone.size * factor, 0.03, 0.3), 3)
}

/** Clockwise; `ar` is the picture's before the turn. */
export function xvmTurnMarks(page: Page, quarters: number, ar: number): void {
  for (let left = quarters; left > 0; left--, ar = 1 / ar) {
    for (const area of recordsOf(page.hotspots).filter(hasBox)) {
      const [x0, y0, x1, y1] = area.box
      area.box = [place(1 - y1), place(x0), place(1 - y0), place(x1)]
    }
    for (const megaphone of recordsOf(page.megaphones)) {
      const { x, y } = megaphone
      change(megaphone, { x: place(1 - numberOr(y, 0.5)), y: place(numberOr(x, 0.5)) })
      resize(megaphone, ar)
    }
  }
}

/** The marks of one half, as new lists. Each goes where its middle lies. */
export function xvmSplitMarks(page: Page, vertical: boolean, f: number, second: boolean) {
  const [from, length] = second ? [f, 1 - f] : [0, f]
  const mapped = (value: number) => place(clamp((value - from) / length, 0, 1))
  const inHalf = (middle: number) => middle >= f === second
  const side = vertical ? 0 : 1
  const axis = vertical ? "x" : "y"
  const hotspots = structuredClone(recordsOf(page.hotspots)).filter(
    area => hasBox(area) && inHalf((area.box[side] + area.box[side + 2]) / 2),
  )
  for (const { box } of hotspots) for (const edge of [side, side + 2]) box[edge] = mapped(box[edge])
  const megaphones = structuredClone(recordsOf(page.megaphones)).filter(one =>
    inHalf(numberOr(one[axis], 0.5)),
  )
  for (const megaphone of megaphones) {
    megaphone[axis] = mapped(numberOr(megaphone[axis], 0.5))
    if (vertical) resize(megaphone, 1 / length)
  }
  return { hotspots, megaphones }
}
