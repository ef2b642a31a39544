/**
 * Makes the card packs from the table of cards and the drawings. The build serves and writes what `cardPacks`
 * returns; nothing of it is kept.
 */

import type { Point, Prims, Shape } from "../src/shell/prims.ts"
import { picturePrims } from "./drawings.ts"
import { type CardRow, FIXED_CARDS, NUMBERS, THEMES } from "./picture-cards.ts"

interface Card {
  word: { sv: string; en: string; ru: string }
  prims: Prims
}

const card = (sv: string, en: string, ru: string, prims: Prims): Card => ({
  word: { sv: sv.toUpperCase(), en: en.toUpperCase(), ru: ru.toUpperCase() },
  prims,
})

const cardsOf = (rows: CardRow[]): Record<string, Card> =>
  Object.fromEntries(
    rows.map(([key, drawing, sv, en, ru]) => [key, card(sv, en, ru, centred(picturePrims(drawing)))]),
  )

/** The picture of one card. */
export function cardPicture(key: string): Prims {
  const [, drawing] = THEMES.flatMap(theme => theme.cards).find(([one]) => one === key)!
  return centred(picturePrims(drawing))
}

/** A drawing in the middle of its card, and about as large as all others. */
function centred(prims: Prims): Prims {
  const sides = prims.flatMap(shape => {
    const half = shape.line ? (shape.w ?? 2) / 300 : 0
    return pointsOf(shape).flatMap(([x, y]) => [
      [x - half, y - half],
      [x + half, y + half],
    ])
  })
  const [least, most] = [Math.min, Math.max].map(end => [0, 1].map(k => end(...sides.map(side => side[k]))))
  const size = Math.min(1.2, 0.95 / Math.max(most[0] - least[0], most[1] - least[1]))
  const [x, y] = [0, 1].map(k => 0.5 - (size * (least[k] + most[k])) / 2)
  return prims.map(shape => placed(shape, x, y, size))
}

interface Pack {
  path: string
  json: unknown
}

let packs: Pack[] | undefined

/** The pack files in the order in which they are loaded. */
export function cardPacks(): Pack[] {
  packs ??= makePacks()
  return packs
}

function makePacks(): Pack[] {
  const isFixed = ([key]: CardRow) => FIXED_CARDS.includes(key)
  const builtin = {
    format: 1,
    pack: "builtin",
    cards: { ...cardsOf(THEMES.flatMap(theme => theme.cards.filter(isFixed))), ...numberCards() },
    courses: [],
  }
  const themes = THEMES.map(({ key, name, cards }) => ({
    path: `packs/Lumicard_pack_${key}.json`,
    json: {
      format: 1,
      pack: key,
      cards: cardsOf(cards.filter(row => !isFixed(row))),
      courses: [{ key, name, cards: cards.map(([cardKey]) => cardKey) }],
    },
  }))
  return [{ path: "packs/00_builtin.json", json: builtin }, ...themes]
}

function numberCards(): Record<string, Card> {
  return Object.fromEntries(
    NUMBERS.map(([drawings, sv, en, ru], i) => {
      return [`num_${i + 1}`, card(sv, en, ru, manyThings(drawings.split(" "), i + 1))]
    }),
  )
}

/** The rows in which up to ten things stand; more stand in rows of five. Five are always three and two. */
const ROWS = [
  [],
  [1],
  [2],
  [1, 2],
  [2, 2],
  [3, 2],
  [3, 2, 1],
  [3, 2, 2],
  [3, 2, 3],
  [3, 2, 3, 1],
  [3, 2, 3, 2],
]

/** The board under the things tells a number from a card that shows the thing itself. */
const BOARDS = ["#dff0fc", "#fdebd8", "#e4f5df", "#f3e6fa", "#fdf3cf"]

function manyThings(drawings: string[], count: number): Prims {
  const rows =
    ROWS[count] ?? Array.from({ length: Math.ceil(count / 5) }, (_, i) => Math.min(5, count - i * 5))
  const size = 0.9 / Math.max(rows.length, ...rows, 1.5)
  const things = drawings.map(name => picturePrims(name, 0.03 / size))
  const places = rows.flatMap((length, row) =>
    Array.from({ length }, (_, i) => [0.5 + (i - length / 2) * size, 0.5 + (row - rows.length / 2) * size]),
  )
  const shapes = places.flatMap(([x, y], i) =>
    things[Math.floor(i / 5)].map(shape => placed(shape, x + size * 0.04, y + size * 0.04, size * 0.92)),
  )
  return [board(BOARDS[count % BOARDS.length]), ...shapes]
}

function board(fill: string): Shape {
  const corner = 0.12
  const pts = [0, 1, 2, 3].flatMap(quarter =>
    Array.from({ length: 7 }, (_, i): Point => {
      const angle = ((quarter + i / 6) * Math.PI) / 2
      const middle = (side: number) => (side > 0 ? 1 - corner : corner)
      const at = (way: number, side: number) => Math.round((middle(side) + way * corner) * 1000) / 1000
      return [at(Math.cos(angle), quarter % 3 ? -1 : 1), at(Math.sin(angle), quarter < 2 ? 1 : -1)]
    }),
  )
  return { kind: "poly", pts, fill, line: "" }
}

function pointsOf(shape: Shape): Point[] {
  if (!("pts" in shape)) throw new Error(`A drawing has no shape "${shape.kind}"`)
  return shape.pts
}

function placed(shape: Shape, x: number, y: number, size: number): Shape {
  const move = (value: number, by: number) => Math.round((by + value * size) * 1000) / 1000
  const pts = pointsOf(shape).map(([px, py]): Point => [move(px, x), move(py, y)])
  return { ...shape, pts, ...(shape.w && { w: move(shape.w, 0) }) } as Shape
}
