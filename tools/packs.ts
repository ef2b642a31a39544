/**
 * Makes the card packs from the table of cards and the drawings. The build serves and writes what `cardPacks`
 * returns; nothing of it is kept.
 */
import { type CardRow, FIXED_CARDS, NUMBERS, THEMES } from "../src/cards/cards.ts"
import type { Prims, Shape } from "../src/shell/prims.ts"
import { picturePrims } from "./drawings.ts"

export { drawingSvg, picturePrims } from "./drawings.ts"

interface Card {
  word: { sv: string; en: string; ru: string }
  prims: Prims
}

const card = (sv: string, en: string, ru: string, prims: Prims): Card => ({
  word: { sv: sv.toUpperCase(), en: en.toUpperCase(), ru: ru.toUpperCase() },
  prims,
})

const cardsOf = (rows: CardRow[]): Record<string, Card> =>
  Object.fromEntries(rows.map(([key, drawing, sv, en, ru]) => [key, card(sv, en, ru, picturePrims(drawing))]))

/** The pack files in the order in which they are loaded. */
export function cardPacks(): { path: string; json: unknown }[] {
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
    NUMBERS.map(([drawing, sv, en, ru], i) => [`num_${i + 1}`, card(sv, en, ru, manyThings(drawing, i + 1))]),
  )
}

/** So many of one thing, in rows of five at most. */
function manyThings(drawing: string, count: number): Prims {
  const thing = picturePrims(drawing, 0.12)
  const columns = count <= 4 ? Math.min(count, 2) : count <= 6 ? 3 : count <= 8 ? 4 : 5
  const rows = Math.ceil(count / columns)
  const size = 1 / Math.max(columns, rows)
  return Array.from({ length: count }, (_, i) => {
    const row = Math.floor(i / columns)
    const inRow = Math.min(columns, count - row * columns)
    const x = 0.5 + ((i % columns) - inRow / 2) * size
    const y = 0.5 + (row - rows / 2) * size
    return thing.map(shape => placed(shape, x, y, size * 0.94))
  }).flat()
}

function placed(shape: Shape, x: number, y: number, size: number): Shape {
  const move = (value: number, by: number) => Math.round((by + value * size) * 1000) / 1000
  if (shape.kind !== "poly") throw new Error("Only filled shapes are placed")
  return { ...shape, pts: shape.pts.map(([px, py]) => [move(px, x), move(py, y)]) }
}
