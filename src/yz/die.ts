import type { Markup } from "../kit/markup.ts"
import { type DieColours, dieSvg, PIPS } from "../table/die.ts"

/** By face: the column and row of each pip. */
export const YZ_PIPS = PIPS.map(places => places.map(at => [at % 3, Math.floor(at / 3)]))

const FREE: DieColours = ["#fffdf8", "#b9b49c", "#2b2430"]
const HELD: DieColours = ["#2f9e57", "#1b6b3a", "#fff"]

/** Without a size, the style sheet tells it. */
export const yzDieSvg = (value: number, held = false, size?: number): Markup =>
  dieSvg(value, { colours: held ? HELD : FREE, size })
