import { eachCell } from "../grid.ts"
import { SL_ART } from "../pictures.ts"
import { type SlWorld, slCell } from "../world.ts"
import { slDrawGround, slHash } from "./ground.ts"
import { surface } from "./sprites.ts"

/** A standing thing: its box in pixels, and its bottom edge `y` in cells, by which it is sorted. */
export interface Static {
  y: number
  name: string
  x: number
  top: number
  w: number
  h: number
  extra: number
}

/** A world fitted to a stage of `cw` × `ch`, with its corner at `ox`, `oy`. */
export interface SlView {
  world: SlWorld
  cell: number
  cw: number
  ch: number
  ox: number
  oy: number
  ground: HTMLCanvasElement
  statics: Static[]
}

const TREES = { castle: "oak", nature: "pine", island: "cactus", volcano: "dead", desert: "cactus" }
const ROCKS = { castle: "rock", nature: "rock", island: "rock", volcano: "rock_dark", desert: "rock_sand" }

export function slBuildStatics(world: SlWorld, cell: number): Static[] {
  const statics: Static[] = []
  const stand = (name: string, centre: number, bottom: number, scale = 1, extra = 0) => {
    const thing = SL_ART.thing[name]
    if (!thing) return
    const [w, h] = [thing.w * scale * cell, thing.h * scale * cell]
    statics.push({ y: bottom, name, x: centre * cell - w / 2, top: bottom * cell - h, w, h, extra })
  }
  const taken = new Set<string>()
  eachCell(world.g, (x, y, letter) => {
    const scale = 0.92 + 0.16 * ((slHash(x, y) % 5) / 4)
    if (letter === "t") stand(TREES[world.theme], x + 0.5, y + 1, scale)
    else if (letter === "p") stand("palm", x + 0.5, y + 1, scale)
    else if (letter === "r") stand(ROCKS[world.theme], x + 0.5, y + 1, scale * 1.05)
    else if (letter === "#") stand("wall", x + 0.5, y + 1, 1, 1)
    else if (letter === "T") stand("tower", x + 0.5, y + 1)
    else if ("KV".includes(letter) && !taken.has(`${x} ${y}`)) {
      let [right, bottom] = [x + 1, y + 1]
      while (slCell(world, right, y) === letter) right++
      while (slCell(world, x, bottom) === letter) bottom++
      for (let j = y; j < bottom; j++) for (let i = x; i < right; i++) taken.add(`${i} ${j}`)
      stand(letter === "V" ? "volcano" : bottom - y > 1 ? "keep2" : "keep1", (x + right) / 2, bottom)
    }
  })
  return statics.sort((a, b) => a.y - b.y)
}

export function slMakeView(world: SlWorld, cw: number, ch: number, forcedCell?: number): SlView {
  const cell = forcedCell ?? Math.max(6, Math.floor(Math.min(cw / world.cols, ch / world.rows)))
  const [w, h] = [world.cols * cell, world.rows * cell]
  const pen = surface(w, h)
  slDrawGround(pen, world, cell)
  const [ox, oy] = [Math.floor((cw - w) / 2), Math.floor((ch - h) / 2)]
  return { world, cell, cw, ch, ox, oy, ground: pen.canvas, statics: slBuildStatics(world, cell) }
}
