/** The four apple stories, three frames each. */

import { times } from "../../kit/lists.ts"
import { clamp } from "../../kit/numbers.ts"
import type { Op } from "../lang/language.ts"
import {
  type Apple,
  type Basket,
  type Frame,
  type Label,
  SU_APPLE_GREEN,
  SU_APPLE_RED,
  SU_INK,
} from "./frame.ts"
import {
  type Box,
  basketHeight,
  basketWidth,
  type Point,
  suAppleLayout,
  suBasketBox,
  suBasketRows,
  suCountY,
  suGridFit,
  suGridSlot,
  suScale,
} from "./layout.ts"

export type PictureKind = "apples" | "groups" | "share"

const COUNTER = "#2b6fd6"
/** The radius from which apples are easily counted on a stage so wide. */
const countable = (W: number) => Math.max(5, 0.013 * W)
/** One round of sharing, in ms. */
const PASS = 610

const cap = (name: string, vars: Record<string, unknown>, n: number) => ({ key: `story.${name}`, vars, n })

const apple = (id: string, at: Point, r: number, color = SU_APPLE_RED): Apple => ({
  id,
  t: "apple",
  ...at,
  r,
  color,
})

/** Its place is the middle of its bottom. */
const basket = (id: string, box: Box): Basket => ({
  id,
  t: "basket",
  x: (box.x1 + box.x2) / 2,
  y: box.y2,
  ...box,
})

const label = (id: string, x: number, y: number, text: unknown, size: number, color = SU_INK): Label => ({
  id,
  t: "text",
  x,
  y,
  text: String(text),
  size: Math.round(size),
  color,
  bold: true,
})

const counting = (counter: Label, values: unknown[], seqMs: number): Label => ({
  ...counter,
  seq: values.map(String),
  seqMs,
})

/** The grid lies in the middle of its basket, a little above the bottom. */
const inBasket = (box: Box, i: number, perRow: number, r: number): Point =>
  suGridSlot(i, perRow, r, box.x1 + 0.25 * r, box.y2 - 0.3 * r)

/** Many apples roll faster. */
const pace = (ms: number, count: number, least: number, most: number) =>
  clamp(Math.floor(ms / Math.max(1, count)), least, most)

/** What + and − share: a basket with its owner's name, a counter, and apples that roll in from the left. */
function oneBasket(most: number, W: number, H: number, who: string) {
  const k = suScale(W, H)
  const room = Math.max(1, most)
  const { perRow, rows, r, xLeft, yBot } = suAppleLayout(room, W, H)
  const bk = basket("bk", suBasketBox(room, perRow, rows, r, xLeft, yBot))
  const ground = yBot - 1.1 * r
  const props = [bk, label("who", bk.x, yBot + 20 * k, who, 16 * k)]
  const counter = (n: number) => label("cnt", bk.x, suCountY(bk, k), n, 34 * k)
  const at = (i: number, color?: string) => apple(`a${i}`, inBasket(bk, i, perRow, r), r, color)
  const arriving = (n: number, ms: number) => [
    ...props,
    ...times(n, i => ({ ...at(i), from: { x: -2 * r - 0.3 * r * i, y: ground }, delay: i * ms })),
    counting(
      counter(n),
      times(n, i => i + 1),
      ms,
    ),
  ]
  return { r, ground, props, counter, at, arriving }
}

function adding(a: number, b: number, W: number, H: number, who: string): Frame[] {
  const { r, ground, props, counter, at, arriving } = oneBasket(a + b, W, H, who)
  const ms = pace(3000, b, 10, 110)
  const red = times(a, i => at(i))
  const green = times(b, j => at(a + j, SU_APPLE_GREEN))
  const rolling = green.map((one, j) => ({
    ...one,
    from: { x: W + 2 * r + 0.3 * r * j, y: ground },
    delay: j * ms,
  }))
  const onwards = times(b, j => a + j + 1)
  return [
    { cap: cap("add_1", { a, who }, a), sprites: arriving(a, pace(2600, a, 8, 70)) },
    {
      cap: cap("add_2", { b }, b),
      sprites: [...props, ...red, ...rolling, counting(counter(a + b), onwards, ms)],
    },
    {
      cap: cap("add_3", { a, b, r: a + b }, a + b),
      sprites: [...props, ...red, ...green, counter(a + b)],
      hop: true,
    },
  ]
}

function takingAway(a: number, b: number, W: number, H: number, who: string): Frame[] {
  const { r, ground, props, counter, at, arriving } = oneBasket(a, W, H, who)
  const ms = pace(3000, b, 20, 140)
  const staying = [...props, ...times(a - b, i => at(i))]
  const downwards = times(b, j => a - j - 1)
  return [
    { cap: cap("sub_1", { a, who }, a), sprites: arriving(a, pace(2600, a, 8, 60)) },
    {
      cap: cap("sub_2", { b }, b),
      sprites: [...staying, counting(counter(a - b), downwards, ms)],
      exits: Object.fromEntries(times(b, j => [`a${a - b + j}`, { x: W + 3 * r, y: ground }])),
      exitDelay: ms,
    },
    { cap: cap("sub_3", { a, b, r: a - b }, a - b), sprites: [...staying, counter(a - b)] },
  ]
}

type BasketRows = ReturnType<typeof suBasketRows>

/** How large the apples can be. Small ones may fill their columns further, as long as no baskets touch. */
function radiusFor({ bw, tallest }: BasketRows, each: number, perRow: number, rmax: number): number {
  const filling = bw / basketWidth(perRow)
  const high = tallest / basketHeight(Math.ceil(each / perRow))
  return Math.min(high, rmax, Math.max(0.84 * filling, Math.min(6, 0.92 * filling)))
}

/** The first of the row widths, unless another gives larger apples. */
const widest = (widths: number[], radius: (perRow: number) => number): number =>
  widths.reduce((best, width) => (radius(width) > radius(best) + 0.001 ? width : best))

/** Equal baskets for `each` apples, centred in their columns, with apples of at most radius `rmax`. */
function equalBaskets(rows: BasketRows, each: number, perRow: number, rmax: number) {
  const { bw, places } = rows
  const high = Math.ceil(each / perRow)
  const r = radiusFor(rows, each, perRow, rmax)
  const margin = (bw - r * basketWidth(perRow)) / 2
  const baskets = places.map(({ left, bottom }, i) =>
    basket(`bk${i}`, suBasketBox(each, perRow, high, r, left + margin, bottom)),
  )
  const slot = (i: number, n: number) => inBasket(baskets[i], n, perRow, r)
  return { r, baskets, slot }
}

function groups(a: number, b: number, W: number, H: number): Frame[] {
  const k = suScale(W, H)
  const rows = suBasketRows(a, W, H, 0.03 * H, 0.84 * H, k)
  // rows of five, unless that makes apples too small to count
  const perRow = widest(
    [5, 4, 3, 2, 1].map(width => Math.min(width, b)),
    width => Math.min(countable(W), radiusFor(rows, b, width, 44)),
  )
  const { r, baskets, slot } = equalBaskets(rows, b, perRow, 44)
  const beat = 380 + 40 * b
  const apples = times(a, i => times(b, n => apple(`a${i}_${n}`, slot(i, n), r)))
  const falling = apples.flatMap((some, i) =>
    some.map((one, n) => ({ ...one, from: { x: one.x, y: -2 * r }, delay: i * beat + 40 * n })),
  )
  const running = baskets.map(({ x, y }, i) =>
    label(`run${i}`, x, y + 22 * k, (i + 1) * b, Math.min(18 * k, 0.5 * rows.bw), COUNTER),
  )
  const added = (n: number) => times(n, () => b).join(" + ")
  const total = (text: string) => label("total", W / 2, 0.93 * H, text, 26 * k)
  const growing = times(a, i => (i + 1 < a ? `${added(i + 1)} = ${(i + 1) * b}` : added(a)))
  return [
    { cap: cap("mul_1", { a }, a), sprites: baskets },
    {
      cap: cap("mul_2", { b }, b),
      sprites: [
        ...baskets,
        ...falling,
        ...running.map((one, i) => ({ ...one, appear: (i + 1) * beat })),
        counting(total(added(a)), growing, beat),
      ],
    },
    {
      cap: cap("mul_3", { a, b, r: a * b }, a * b),
      sprites: [...baskets, ...apples.flat(), ...running, total(`${added(a)} = ${a * b}`)],
    },
  ]
}

function sharing(a: number, b: number, W: number, H: number): Frame[] {
  const k = suScale(W, H)
  const [q, rem] = [Math.floor(a / b), a % b]
  const each = Math.max(q, 1)
  const rows = suBasketRows(b, W, H, 0.34 * H, 0.95 * H, k)
  // fives and tens first, which are easy to count
  const perRow = widest(
    [5, 10, 4, 3, 2, 1, 6, 7, 8, 9, 20, 25].map(width => Math.min(width, each)),
    width => radiusFor(rows, each, width, 40),
  )
  const roomy = radiusFor(rows, each, perRow, 40)
  // what is left over hops on the heap's top
  const heapOf = (width: number) => suGridFit(Math.max(1, a), 0.8 * W, 0.27 * H, width, roomy)
  const heap = heapOf(
    widest(a > 10 ? [10, 20, 25] : [5, 10], width => Math.min(countable(W), heapOf(width).r)),
  )
  const { r, baskets, slot } = equalBaskets(rows, each, perRow, heap.r)
  const pile = times(a, i => apple(`a${i}`, suGridSlot(i, heap.perRow, r, 0.08 * W, 0.3 * H), r))
  const dealt = pile.slice(0, q * b).map((one, i) => ({ ...one, ...slot(i % b, Math.floor(i / b)) }))
  const over = pile.slice(q * b)
  const counters = baskets.map(({ x, y }, j) => label(`cnt${j}`, x, y + 20 * k, q, 20 * k, COUNTER))
  const rounds = times(q, i => i + 1)
  return [
    {
      cap: cap("div_1", { a, b }, a),
      sprites: [...baskets, ...pile.map((one, i) => ({ ...one, delay: 30 * i }))],
    },
    {
      cap: cap("div_2", {}, 0),
      sprites: [
        ...baskets,
        ...dealt.map((one, i) => ({ ...one, delay: Math.floor(i / b) * PASS + (i % b) * 90 })),
        ...over,
        ...(q ? counters.map(one => counting(one, rounds, PASS)) : []),
      ],
    },
    {
      cap: rem ? cap("div_3r", { a, b, q, rem }, q) : cap("div_3", { a, b, q }, q),
      sprites: [...baskets, ...dealt, ...over, ...counters],
      hopIds: over.map(one => one.id),
    },
  ]
}

export function suFrames(
  kind: PictureKind,
  a: number,
  op: Op,
  b: number,
  W: number,
  H: number,
  who: string,
): Frame[] {
  if (kind === "groups") return groups(a, b, W, H)
  if (kind === "share") return sharing(a, b, W, H)
  return (op === "+" ? adding : takingAway)(a, b, W, H, who)
}
