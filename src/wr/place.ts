/** The stage's geometry: where on an animal a thing goes, and in which order all of it is drawn. */
import { type Point, primPoints } from "../shell/prims.ts"
import {
  type Anchor,
  type Animal,
  animalOf,
  categoryOfItem,
  itemOf,
  sideOf,
  type WrPrim,
  type WrPrims,
  wrD,
  wrSlotBase,
  wrSlotZ,
} from "./data.ts"
import type { Outfit } from "./outfit.ts"

export const WR_W = 600
export const WR_H = 840
export const WR_CX = 300

export type Layer = [name: string, prims: WrPrims]
export type Box = [number, number, number, number]

export const WR_CACHE = { worn: new Map<string, WrPrims>(), thumb: new Map<string, WrPrims>() }

function cached(cache: Map<string, WrPrims>, key: string, make: () => WrPrims): WrPrims {
  if (!cache.has(key)) cache.set(key, make())
  return cache.get(key)!
}

/** A right slot is the mirror image of the left one, its turn included. */
export function wrAnchor(animal: Animal | undefined, slot: string): Required<Anchor> | undefined {
  const right = sideOf(slot) === "r"
  const key = right ? `${wrSlotBase(slot)}_l` : slot
  const anchor = animal?.anchors?.[key] ?? wrD().bodyAnchors[key]
  if (!anchor) return undefined
  const [x, y, s, rot = 0] = anchor
  return right ? [2 * WR_CX - x, y, s, -rot] : [x, y, s, rot]
}

export const ellipseOf = ([x0, y0, x1, y1]: Box): Box => [
  (x0 + x1) / 2,
  (y0 + y1) / 2,
  Math.abs(x1 - x0) / 2,
  Math.abs(y1 - y0) / 2,
]

/** Of an oval, the corners of its box. */
export const pointsOf = (prim: WrPrim): Point[] =>
  prim.kind === "oval" ? [prim.box.slice(0, 2) as Point, prim.box.slice(2) as Point] : primPoints(prim)

function boxAround(points: Point[]): Box {
  if (!points.length) return [0, 0, 1, 1]
  return points.reduce<Box>(
    (box, [x, y]) => [Math.min(box[0], x), Math.min(box[1], y), Math.max(box[2], x), Math.max(box[3], y)],
    [...points[0], ...points[0]],
  )
}

export const wrBBox = (prims: WrPrims): Box => boxAround(prims.flatMap(pointsOf))

const OVAL_POINTS = 24

/** From item units to the stage. The mirror comes before the turn. */
export function wrPlace(prims: WrPrims, ax: number, ay: number, s: number, rot = 0, flip = false): WrPrims {
  const [cos, sin] = [Math.cos((rot * Math.PI) / 180), Math.sin((rot * Math.PI) / 180)]
  const place = ([px, y]: Point): Point => {
    const x = flip ? -px : px
    return [ax + s * (x * cos - y * sin), ay + s * (x * sin + y * cos)]
  }
  return prims.map((prim): WrPrim => {
    if (prim.kind !== "oval") return { ...prim, pts: pointsOf(prim).map(place), smooth: false }
    if (Math.abs(rot) < 1e-9) return { ...prim, box: boxAround(pointsOf(prim).map(place)) }
    const [cx, cy, rx, ry] = ellipseOf(prim.box)
    const pts = Array.from({ length: OVAL_POINTS }, (_, i) => {
      const angle = (2 * Math.PI * i) / OVAL_POINTS
      return place([cx + rx * Math.cos(angle), cy + ry * Math.sin(angle)])
    })
    return { kind: "poly", pts, fill: prim.fill, line: prim.line, w: prim.w ?? 3, smooth: false }
  })
}

export const wrWornPrims = (animal: string, slot: string, item: string): WrPrims =>
  cached(WR_CACHE.worn, `${animal}|${slot}|${item}`, () => {
    const anchor = wrAnchor(animalOf(animal), slot)
    return anchor ? wrPlace(itemOf(item)?.prims ?? [], ...anchor, sideOf(slot) === "r") : []
  })

/** Back to front. What is worn on the back lies between the animal's far side and its body. */
export function wrLayers(key: string, outfit: Outfit): Layer[] {
  const animal = animalOf(key)
  const worn = Object.keys(outfit)
    .sort((a, b) => wrSlotZ(a) - wrSlotZ(b) || (a < b ? -1 : 1))
    .map((slot): Layer => [slot, wrWornPrims(key, slot, outfit[slot])])
  const onBack = ([slot]: Layer) => wrSlotBase(slot) === "back"
  return [
    ["animal_back", animal?.behind ?? []],
    ...worn.filter(onBack),
    ["animal", animal?.body ?? []],
    ...worn.filter(layer => !onBack(layer)),
  ]
}

export function wrItemScale(slot: string): number {
  const { slots, bearRef, bodyAnchors } = wrD()
  const base = wrSlotBase(slot)
  const key = slots[base]?.[1] ? `${base}_l` : base
  return (bearRef[key] ?? bodyAnchors[key])?.[2] ?? 100
}

export const wrThumbPrims = (item: string): WrPrims =>
  cached(WR_CACHE.thumb, item, () =>
    wrPlace(itemOf(item)?.prims ?? [], 0, 0, wrItemScale(categoryOfItem(item)?.slot ?? "")),
  )
