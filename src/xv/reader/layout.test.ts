import { expect, test, vi } from "vitest"
import { type LaidPage, type Measure, xvLayout, xvLayoutFull } from "./layout.ts"

/** Letters half as wide as they are tall. */
const measure: Measure = (text, fpx, width) => Math.ceil((text.length * fpx) / 2 / width) * fpx * 1.3

const page = (letters: number, ar = 0.75, wide = false): LaidPage => ({
  page: 0,
  ar,
  wide,
  text: "x".repeat(letters),
})

test("a spread's pictures are equally tall, touch, and stand centred over two columns", () => {
  const [left, right] = xvLayout(1000, 700, [page(10, 0.5), page(0, 1)], 2, measure)
  expect(left.h).toBe(right.h)
  expect(left.x + left.w).toBeCloseTo(right.x)
  expect(left.x).toBeCloseTo(1000 - right.x - right.w)
  expect([left.fpx, left.text?.x, right.text?.x, right.text?.str]).toEqual([28, 12, 500, ""])
})

test("without text the picture gets the whole height, whatever its description says", () => {
  for (const ar of [0.75, undefined, -1, Number.NaN, "1;color:red" as unknown as number])
    expect(xvLayout(600, 436, [{ ...page(0), ar }], 2, measure)[0]).toMatchObject({
      w: 300,
      h: 400,
      text: null,
    })
})

test("the font is the one that shrinking step by step would find, with few measurements", () => {
  for (let letters = 50; letters < 6000; letters += 130) {
    let font = 72
    while (measure("x".repeat(letters), font, 556) + 20 > 450 && font > 13) font *= 0.92
    const counted = vi.fn(measure)
    expect(xvLayout(600, 1000, [page(letters)], 4, counted)[0].fpx).toBe(font)
    expect(counted.mock.calls.length).toBeLessThan(8)
  }
})

test("on a phone held sideways the letters stay readable, and A− makes them smaller", () => {
  const font = (size: number) => xvLayout(400, 300, [page(10), page(10)], size, measure)[0].fpx
  expect(font(2)).toBeGreaterThan(14)
  expect(font(1)).toBeLessThan(font(2))
})

test("a text goes beside its picture only when that pays", () => {
  const beside = (one: LaidPage) =>
    xvLayout(1000, 500, [one], 2, measure).map(slot => slot.text!.x > slot.x + slot.w)[0]
  expect([page(400), page(10), page(400, 0.75, true)].map(beside)).toEqual([true, false, false])
})

test("a text that never fits stays on the stage and scrolls", () => {
  expect(xvLayout(360, 400, [page(9000)], 2, measure)[0].text).toMatchObject({ y: 84, h: 304, scrolls: true })
  expect(xvLayout(700, 300, [page(9000)], 2, measure)[0].text).toMatchObject({ y: 12, h: 276, scrolls: true })
  expect(xvLayout(360, 400, [page(600)], 2, measure)[0].text?.scrolls).toBe(false)
})

test("in full screen a lone page of a spread view leaves room for a partner", () => {
  const width = (one: LaidPage, spread: boolean) => xvLayoutFull(816, 1016, [one], spread)[0].w
  expect([width(page(5, 1), true), width(page(5, 1), false), width(page(5, 1, true), true)]).toEqual([
    400, 800, 800,
  ])
})
