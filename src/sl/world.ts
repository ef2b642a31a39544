/*
 * A world is a grid of letters, decided wholly by theme, seed and shape, and never changed.
 *
 *     . ground   s sand    b bridge       w water   q quicksand   l lava   c ravine
 *     t tree     p palm    r rock         # wall    T tower       K keep   V volcano
 */
import { SL_GENERATORS } from "./generators.ts"
import { eachCell, SlRng } from "./grid.ts"
import { SL_SHAPES, type Theme, type WorldShape } from "./kinds.ts"

export type Decoration = [kind: string, x: number, y: number, variant: number]

export interface SlWorld {
  theme: Theme
  seed: number
  shape: WorldShape
  cols: number
  rows: number
  g: string[]
  deco: Decoration[]
}

export const SL_SOLID = "tprK#TV"

/** Beyond the grid all is wall. */
export const slCell = (world: SlWorld, cx: number, cy: number): string => world.g[cy]?.[cx] ?? "#"

function decorationOf(theme: Theme, letter: string, v: number): string | undefined {
  if (letter === "." && v < 0.2) return "tuft"
  if (letter === "." && v < 0.3) return theme === "volcano" || theme === "desert" ? "pebble" : "flower"
  if (letter === "s" && v < 0.12) return theme === "desert" ? "bone" : "shell"
  if (letter === "w" && v < 0.35) return "wave"
  if (letter === "l" && v < 0.3) return "bubble"
  if (letter === "q" && v < 0.6) return "swirl"
}

export function slMakeDeco(theme: Theme, seed: number, grid: readonly ArrayLike<string>[]): Decoration[] {
  const rng = new SlRng(seed ^ 0x5bd1e995)
  const deco: Decoration[] = []
  eachCell(grid, (x, y, letter) => {
    const kind = decorationOf(theme, letter, rng.next())
    if (kind) deco.push([kind, x + 0.15 + 0.7 * rng.next(), y + 0.15 + 0.7 * rng.next(), rng.ri(3)])
  })
  return deco
}

export function slMakeWorld(theme: Theme, anySeed: number, shape: WorldShape): SlWorld {
  const [cols, rows] = SL_SHAPES[shape]
  const seed = anySeed & 0x7fffffff
  const g = SL_GENERATORS[theme](new SlRng(seed), cols, rows).map(row => row.join(""))
  return { theme, seed, shape, cols, rows, g, deco: slMakeDeco(theme, seed, g) }
}
