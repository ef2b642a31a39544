import { range } from "../../kit/lists.ts"
import type { Prims } from "../../shell/prims.ts"
import { crRng, type Rng } from "../chance.ts"
import { isColour, isNear } from "../checks.ts"
import {
  type Box,
  centreOf,
  crColourGap,
  crCovered,
  crPrimsBBox,
  crScale,
  crShapeHit,
  crShapes,
  crShift,
  crUnion,
  emptyBox,
  type HitShape,
  type Occluder,
} from "../geometry.ts"
import { CR, type ScenePicture, type SpotDifference, type SpotPuzzle } from "../store.ts"

export const SPOT_COUNT = 5
export const SPOT_PAD = 14
export const SPOT_MIN_SIDE = 0.045
export const SPOT_MIN_COLOUR_GAP = 110
export const SPOT_PALETTE =
  "#e53935 #fb8c00 #fdd835 #43a047 #1e88e5 #8e24aa #ec407a #00acc1 #6d4c41 #212121 #9ccc65 #ffffff".split(" ")
export const SPOT_SCALES = [0.45, 0.55, 0.65, 1.4, 1.6, 1.8, 2.0]

const TRIES = 12
const CROWDED = 0.25
const ON_TOP = 1_000_000

export interface SpotPart {
  id: string
  prims: Prims
  hint?: string
  fillable: boolean
}

/** Where one difference lies. */
export interface SpotRegion {
  /** The part in its old place and in its new one. */
  shapes: HitShape[]
  z: number
  bbox: Box
  /** What lies above it. */
  occ: Occluder[]
  /** The box of what can be seen of it. */
  seen: Box
}

export const crSpotParts = (pic: ScenePicture): SpotPart[] =>
  pic.parts.map(({ id, prims, hint, fillable }) => ({ id, prims, hint, fillable }))

const partOf = <T extends SpotPart>(parts: readonly T[], diff: SpotDifference): T | undefined =>
  diff.change === "add" ? undefined : parts.find(part => part.id === diff.part)

/** Can the difference be shown in a picture of these parts? */
function showable(parts: readonly SpotPart[], diff: SpotDifference | null): boolean {
  switch (diff?.change) {
    case "add":
      return diff.prims.length > 0
    case "hide":
      break
    case "colour":
      if (!isColour(diff.to)) return false
      break
    case "move":
      if (!isNear(diff.dx) || !isNear(diff.dy)) return false
      break
    case "scale":
      if (!isNear(diff.factor)) return false
      break
    default:
      return false
  }
  return !!partOf(parts, diff)?.prims.length
}

/** Has the puzzle its picture and something to find in it? */
export function crSpotOk(spot: SpotPuzzle): boolean {
  const pic = CR.picByKey.get(spot.picture)
  return !!pic && spot.diffs.some(diff => showable(pic.parts, diff))
}

/** The part's shapes in their new place or size; nothing for the other changes. */
function displaced(prims: Prims, diff: SpotDifference): Prims {
  if (diff.change === "move") return crShift(prims, diff.dx, diff.dy)
  if (diff.change === "scale") return crScale(prims, diff.factor, ...centreOf(crPrimsBBox(prims)))
  return []
}

export function crSpotApply(parts: readonly SpotPart[], diffs: readonly SpotDifference[]): SpotPart[] {
  const changed = parts.map(part => ({ ...part }))
  const hidden = new Set<SpotPart>()
  const added: SpotPart[] = []
  diffs.forEach((diff, k) => {
    if (diff.change === "add") added.push({ id: `+${k}`, prims: diff.prims, fillable: false })
    const part = partOf(changed, diff)
    if (!part) return
    if (diff.change === "hide") hidden.add(part)
    else if (diff.change === "colour") part.hint = diff.to
    else part.prims = displaced(partOf(parts, diff)!.prims, diff)
  })
  return [...changed.filter(part => !hidden.has(part)), ...added]
}

const meet = (a: Box, b: Box) => a[0] <= b[2] && b[0] <= a[2] && a[1] <= b[3] && b[1] <= a[3]

export function crVisibleBox(shapes: readonly HitShape[], occ: readonly Occluder[], bbox: Box): Box {
  const [x0, y0, x1, y1] = bbox
  const cell = Math.max(8, Math.max(x1 - x0, y1 - y0) / 28)
  const near = occ.filter(([box]) => meet(box, bbox))
  let found = emptyBox()
  for (let y = y0 + cell / 2; y < y1; y += cell)
    for (let x = x0 + cell / 2; x < x1; x += cell) {
      const adds = x < found[0] || x > found[2] || y > found[3]
      if (adds && shapes.some(shape => crShapeHit(shape, x, y)) && !crCovered(near, x, y))
        found = crUnion(found, [x, y, x, y])
    }
  if (found[0] === Infinity) return bbox
  return [found[0] - cell / 2, found[1] - cell / 2, found[2] + cell / 2, found[3] + cell / 2]
}

/** One region for each difference that can be shown. */
export function crSpotRegions(parts: readonly SpotPart[], diffs: readonly SpotDifference[]): SpotRegion[] {
  const shown = diffs.filter(diff => showable(parts, diff))
  const picked = new Set(shown.map(diff => partOf(parts, diff)?.id))
  return shown.map(diff => {
    if (diff.change === "add") {
      const bbox = crPrimsBBox(diff.prims)
      return { shapes: crShapes(diff.prims), z: ON_TOP, bbox, occ: [], seen: bbox }
    }
    const z = parts.findIndex(part => part.id === diff.part)
    const prims = [...parts[z].prims, ...displaced(parts[z].prims, diff)]
    const shapes = crShapes(prims)
    const bbox = crPrimsBBox(prims)
    const occ = parts
      .filter((part, i) => i > z && !picked.has(part.id))
      .flatMap(part => crShapes(part.prims))
      .filter(shape => shape.kind !== "line")
      .map((shape): Occluder => [shape.box, shape])
    return { shapes, z, bbox, occ, seen: crVisibleBox(shapes, occ, bbox) }
  })
}

/** The shared area over the area of the smaller box. Saved rounds depend on this very measure. */
export function crBoxOverlap(a: Box, b: Box): number {
  const w = Math.min(a[2], b[2]) - Math.max(a[0], b[0])
  const h = Math.min(a[3], b[3]) - Math.max(a[1], b[1])
  const area = (box: Box) => (box[2] - box[0]) * (box[3] - box[1])
  return w > 0 && h > 0 ? (w * h) / Math.min(area(a), area(b)) : 0
}

/** So far does a thing keep from the others. */
const CLEAR = 8

/** Would the part stand free as `prims`: on what it stands on now, and on nothing else? Else it looks misdrawn. */
export function standsFree(others: readonly Prims[], part: SpotPart, prims: Prims): boolean {
  const touches = (own: Prims, other: Prims) => {
    const [x0, y0, x1, y1] = crPrimsBBox(own)
    const reached = crShapes(other).filter(({ box }) =>
      meet(box, [x0 - CLEAR, y0 - CLEAR, x1 + CLEAR, y1 + CLEAR]),
    )
    if (!reached.length) return false
    const shapes = crShapes(own)
    const step = Math.max(6, (x1 - x0) / 16, (y1 - y0) / 16)
    for (let y = y0; y <= y1; y += step)
      for (let x = x0; x <= x1; x += step)
        if (
          reached.some(shape => crShapeHit(shape, x, y, CLEAR)) &&
          shapes.some(shape => crShapeHit(shape, x, y, 3))
        )
          return true
    return false
  }
  return others.every(other => !touches(prims, other) || touches(part.prims, other))
}

/** `free` tells whether the part may stand there. Asking it draws no chance, so saved rounds stay as they were. */
export function crVaryOne(
  rnd: Rng,
  diff: SpotDifference,
  part: SpotPart,
  w: number,
  h: number,
  free: (prims: Prims) => boolean = () => true,
): SpotDifference {
  const box = crPrimsBBox(part.prims)
  const side = Math.max(box[2] - box[0], box[3] - box[1])
  const big = Math.max(w, h)
  const fits = (x0: number, y0: number, x1: number, y1: number) =>
    x0 >= -10 && y0 >= -10 && x1 <= w + 10 && y1 <= h + 10
  switch (diff.change) {
    case "colour": {
      const far = SPOT_PALETTE.filter(colour => crColourGap(colour, part.hint!) >= SPOT_MIN_COLOUR_GAP + 20)
      return { ...diff, to: rnd.choice([...far, diff.to]) }
    }
    case "scale": {
      const [cx, cy] = centreOf(box)
      const factors = SPOT_SCALES.filter(
        f =>
          side * f >= SPOT_MIN_SIDE * big &&
          fits(
            cx + (box[0] - cx) * f,
            cy + (box[1] - cy) * f,
            cx + (box[2] - cx) * f,
            cy + (box[3] - cy) * f,
          ),
      )
      return { ...diff, factor: rnd.choice([...factors, diff.factor]) }
    }
    case "move": {
      const need = Math.max(0.05 * big, 0.35 * side)
      const dist = 1.2 * need + rnd() * Math.max(0, Math.max(1.2 * need, 0.22 * big) - 1.2 * need)
      const offsets = [
        [diff.dx, diff.dy],
        [-diff.dx, diff.dy],
        [dist, 0],
        [-dist, 0],
      ].filter(
        ([dx, dy]) => Math.hypot(dx, dy) >= need && fits(box[0] + dx, box[1] + dy, box[2] + dx, box[3] + dy),
      )
      const drawn = offsets.length ? [rnd.choice(offsets), ...offsets] : []
      const [dx, dy] = drawn.find(([x, y]) => free(crShift(part.prims, x, y))) ?? [diff.dx, diff.dy]
      return { ...diff, dx, dy }
    }
    default:
      return { ...diff }
  }
}

/** Re-rolls until no two rings crowd each other. Out of tries, it gives back `chosen` itself. */
export function crSpotVary(
  rnd: Rng,
  pic: ScenePicture,
  parts: readonly SpotPart[],
  chosen: SpotDifference[],
): SpotDifference[] {
  const added = chosen.flatMap(diff => (showable(parts, diff) && diff.change === "add" ? [diff.prims] : []))
  for (let i = 0; i < TRIES; i++) {
    const tried = chosen.map(diff => {
      const part = showable(parts, diff) && partOf(parts, diff)
      if (!part) return diff
      const others = [...parts.flatMap(one => (one === part ? [] : [one.prims])), ...added]
      return crVaryOne(rnd, diff, part, pic.w, pic.h, prims => standsFree(others, part, prims))
    })
    const seen = crSpotRegions(parts, tried).map(region => region.seen)
    if (!seen.some((a, k) => seen.slice(k + 1).some(b => crBoxOverlap(a, b) > CROWDED))) return tried
  }
  return chosen
}

export class SpotRound {
  readonly pic: ScenePicture
  /** The changed picture is shown first. */
  readonly swap: boolean
  readonly partsA: SpotPart[]
  readonly partsB: SpotPart[]
  readonly diffs: SpotDifference[]
  readonly regions: SpotRegion[]
  /** Every try was crowded, so the differences are as the pack gives them. */
  readonly outOfTries: boolean

  constructor(
    readonly spot: SpotPuzzle,
    readonly seed: number,
  ) {
    const rnd = crRng(seed)
    this.pic = CR.picByKey.get(spot.picture)!
    const places = rnd.sample(range(0, spot.diffs.length), SPOT_COUNT).sort((a, b) => a - b)
    this.swap = rnd() < 0.5
    this.partsA = crSpotParts(this.pic)
    const chosen = places.map(i => spot.diffs[i])
    const varied = crSpotVary(rnd, this.pic, this.partsA, chosen)
    this.outOfTries = varied === chosen
    this.diffs = varied.filter(diff => showable(this.partsA, diff))
    this.partsB = crSpotApply(this.partsA, this.diffs)
    this.regions = crSpotRegions(this.partsA, this.diffs)
  }

  get left(): SpotPart[] {
    return this.swap ? this.partsB : this.partsA
  }

  get right(): SpotPart[] {
    return this.swap ? this.partsA : this.partsB
  }

  get count(): number {
    return this.diffs.length
  }

  /** The difference at that point of either picture. */
  hit(x: number, y: number): number | null {
    let best = -1
    this.regions.forEach((region, k) => {
      const above = best < 0 || region.z > this.regions[best].z
      if (above && region.shapes.some(shape => crShapeHit(shape, x, y, SPOT_PAD))) best = k
    })
    return best < 0 || crCovered(this.regions[best].occ, x, y) ? null : best
  }

  static stars(misses: number, hints: number, answer: boolean): number {
    const penalty = misses + 2 * hints
    return answer || penalty > 8 ? 1 : penalty > 3 ? 2 : 3
  }
}
