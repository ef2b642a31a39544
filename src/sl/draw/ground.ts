import { eachCell } from "../grid.ts"
import type { Theme } from "../kinds.ts"
import { SL_ART } from "../pictures.ts"
import { type SlWorld, slCell } from "../world.ts"
import { type Pen, slBlit, slSprite } from "./sprites.ts"

const colours = (list: string) => {
  const [g1, g2, sand, water, halo, frame] = list.split(" ")
  return { g1, g2, sand, water, halo, frame }
}

/** Ground, its chequer, sand, water, the water's rim, and the stage around the world. */
export const SL_PAL = {
  castle: colours("#93d75f #89cd56 #f1dc9d #4aa8e0 #9bddf5 #2e5d2b"),
  nature: colours("#83cd55 #7ac34d #f1dc9d #4aa8e0 #9bddf5 #2b4f28"),
  island: colours("#93d75f #89cd56 #f4e0a2 #37a2d8 #84d3ee #2a77a8"),
  volcano: colours("#7d6d68 #736360 #8d7b74 #4aa8e0 #9bddf5 #2f2624"),
  desert: colours("#efd58c #e8ca7b #f4e2a8 #42b2de #8fdcf0 #8d6e30"),
}

export const SL_TERRAIN = {
  q: "#d8b35d",
  qHalo: "#c79f48",
  lava: "#ff7a1a",
  lavaHalo: "#8c3220",
  lavaIn: "#ffc53a",
  chasm: "#43362f",
  chasmRim: "#9b8a7e",
  chasmIn: "#241b19",
}

/** Letter, growth and corner radius in cells, colour; from the bottom up. */
const LAYERS = [
  ["s", 0, 0, "sand"],
  ["q", 0.08, 0.35, "qHalo"],
  ["q", 0, 0.35, "q"],
  ["w", 0.17, 0.5, "halo"],
  ["w", 0, 0.5, "water"],
  ["l", 0.14, 0.45, "lavaHalo"],
  ["l", 0, 0.45, "lava"],
  ["l", -0.2, 0.3, "lavaIn"],
  ["c", 0.13, 0.4, "chasmRim"],
  ["c", 0, 0.4, "chasm"],
  ["c", -0.22, 0.3, "chasmIn"],
] as const

const SHADES = ["rgba(0,0,0,0.05)", "rgba(255,255,255,0.06)"]

const TUFTS: Partial<Record<Theme, string>> = { desert: "tuft_sand", volcano: "tuft_ash" }

const DECORATION_SIZES: Record<string, number> = {
  tuft: 0.5,
  flower: 0.34,
  pebble: 0.4,
  shell: 0.34,
  bone: 0.5,
  wave: 0.7,
  bubble: 0.3,
  swirl: 0.8,
}

/** Gives each cell a fixed pattern of its own. */
export const slHash = (x: number, y: number): number =>
  (Math.imul(x, 73856093) ^ Math.imul(y, 19349663)) >>> 0

const CROSSED: Partial<Record<Theme, string>> = { nature: "c", volcano: "l" }

/** What a bridge crosses. The world tells: a broad bridge has cells with nothing but bridge beside them. */
export const slUnder = ({ theme }: SlWorld, _x?: number, _y?: number): string => CROSSED[theme] ?? "w"

export function slEff(world: SlWorld, x: number, y: number): string {
  const letter = slCell(world, x, y)
  return letter === "b" ? slUnder(world, x, y) : letter
}

/** All cells of a letter as one path, so that they melt together; only corners that stick out are round. */
export function slClassPath(
  pen: Pen,
  world: SlWorld,
  letter: string,
  cell: number,
  grow: number,
  radius: number,
): void {
  const same = (x: number, y: number) => slEff(world, x, y) === letter
  pen.beginPath()
  eachCell(world.g, (x, y) => {
    if (!same(x, y)) return
    const corner = (dx: number, dy: number) => (same(x + dx, y) || same(x, y + dy) ? 0 : radius * cell)
    const side = cell + 2 * grow
    const corners = [corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)]
    pen.roundRect(x * cell - grow, y * cell - grow, side, side, corners)
  })
}

export function slDrawGround(pen: Pen, world: SlWorld, cell: number): void {
  const palette = { ...SL_PAL[world.theme], ...SL_TERRAIN }
  pen.fillStyle = palette.g1
  pen.fillRect(0, 0, world.cols * cell, world.rows * cell)
  eachCell(world.g, (x, y) => {
    for (const colour of [(x + y) % 2 ? "" : palette.g2, SHADES[slHash(x, y) % 5]]) {
      if (!colour) continue
      pen.fillStyle = colour
      pen.fillRect(x * cell, y * cell, cell, cell)
    }
  })
  for (const [letter, grow, radius, colour] of LAYERS) {
    slClassPath(pen, world, letter, cell, grow * cell, radius)
    pen.fillStyle = palette[colour]
    pen.fill()
  }
  for (const [kind, x, y, variant] of world.deco) {
    const name = kind === "tuft" ? (TUFTS[world.theme] ?? kind) : kind
    const variants = SL_ART.ground[name]
    if (!variants) continue
    const size = (DECORATION_SIZES[kind] ?? 0.4) * cell
    const sprite = slSprite(`g_${name}${variant}`, variants[variant % variants.length], size, size)
    slBlit(pen, sprite, x * cell - size / 2, y * cell - size / 2)
  }
  eachCell(world.g, (x, y, letter) => {
    if (letter === "b")
      slBlit(pen, slSprite("o_bridge", SL_ART.thing.bridge?.prims, cell, cell), x * cell, y * cell, 0.6)
  })
}
