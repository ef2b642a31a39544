import type { Markup } from "../kit/markup.ts"
import { type DieColours, dieSvg } from "../table/die.ts"

const FREE: DieColours = ["#fffdf8", "#b9b49c", "#2b2430"]
const HELD: DieColours = ["#2f9e57", "#1b6b3a", "#fff"]

/** Without a size, the style sheet tells it. */
export const yzDieSvg = (value: number, held = false, size?: number): Markup =>
  dieSvg(value, { colours: held ? HELD : FREE, size })
