/**
 * Makes the picture data from the SVG files beside this one. A dinosaur is drawn on 100 × 100, facing right, with
 * its feet at 95; a standing thing has 100 units to a cell, so its viewBox tells its size.
 */
import { readdirSync, readFileSync } from "node:fs"
import { join } from "node:path"
import { svgGroups, svgPrims } from "../../../tools/drawings.ts"
import type { Point, Prims } from "../../shell/prims.ts"
import type { SlArt } from "../pictures.ts"

const read = (...path: string[]) => readFileSync(join(import.meta.dirname, ...path), "utf8")

const each = <T>(folder: string, make: (markup: string) => T): Record<string, T> =>
  Object.fromEntries(
    readdirSync(join(import.meta.dirname, folder)).map(file => [
      file.replace(".svg", ""),
      make(read(folder, file)),
    ]),
  )

function thing(markup: string) {
  const [width, height] = /viewBox="0 0 (\d+) (\d+)"/.exec(markup)!.slice(1).map(Number)
  const field = Math.min(width, height)
  const unit = (value: number, side: number) => Math.round((value * field * 1000) / side) / 1000
  const prims = svgPrims(markup, { field, wref: 100, tolerance: 0.4, decimals: 5 }).map(shape =>
    "pts" in shape
      ? { ...shape, pts: shape.pts.map(([x, y]): Point => [unit(x, width), unit(y, height)]) }
      : shape,
  )
  return { w: width / 100, h: height / 100, prims }
}

export function convertArt(): SlArt {
  const ground: Record<string, Prims[]> = {}
  const decorations = svgGroups(read("ground.svg"), { field: 100, wref: 100, tolerance: 1, decimals: 2 })
  for (const { id, prims } of decorations) (ground[id.split("-")[0]] ??= []).push(prims)
  return {
    dino: each("dinos", markup => svgPrims(markup, { field: 100, wref: 100, tolerance: 0.15 })),
    thing: each("things", thing),
    ground,
  }
}
