import { change } from "../../kit/records.ts"
import type { Point } from "../../shell/prims.ts"
import { crSegDist, crShapeHit, crShapes } from "../geometry.ts"
import type { ScenePicture } from "../store.ts"

export const CR_CRAYONS = (
  "#000000 #5d4037 #8d6e63 #bf360c #e53935 #ef5350 #ec407a #f8bbd0 #fb8c00 #ffa726 #fdd835 #fff59d " +
  "#7cb342 #43a047 #1b5e20 #a5d6a7 #0288d1 #42a5f5 #b3e5fc #5e35b1 #8e24aa #ce93d8 #9e9e9e #ffffff"
).split(" ")

export const CR_WIDTHS = { thin: 3, medium: 8, thick: 18 }

/** A line in picture units. Its waxy look is drawn from the seed. */
export interface CrayonStroke {
  colour: string
  w: number
  pts: Point[]
  seed: number
}

export type ColourAct =
  | { t: "fill"; id: string; c: string }
  | { t: "stroke"; s: CrayonStroke }
  | { t: "unstroke"; idx: number }
  | { t: "unfill"; id: string }
  | { t: "clear" }
  | { t: "undo" }

export interface Sheet {
  fills: Map<string, string>
  strokes: CrayonStroke[]
  /** What takes back each act, newest last. */
  ops: (() => void)[]
}

export const emptySheet = (): Sheet => ({ fills: new Map(), strokes: [], ops: [] })

/** Does one act, for the game and its replay alike. Tells whether it changed anything. */
export function applyAct(sheet: Sheet, act: ColourAct): boolean {
  const { fills, strokes, ops } = sheet
  const paint = (id: string, colour?: string) => (colour ? fills.set(id, colour) : fills.delete(id))
  switch (act.t) {
    case "fill":
    case "unfill": {
      const before = fills.get(act.id)
      const after = act.t === "fill" ? act.c : undefined
      if (before === after) return false
      paint(act.id, after)
      ops.push(() => paint(act.id, before))
      return true
    }
    case "stroke":
      strokes.push(act.s)
      ops.push(() => strokes.pop())
      return true
    case "unstroke": {
      const [line] = strokes.splice(act.idx, 1)
      if (line) ops.push(() => strokes.splice(act.idx, 0, line))
      return !!line
    }
    case "clear":
      if (!fills.size && !strokes.length) return false
      change(sheet, { fills: new Map(), strokes: [] })
      ops.push(() => change(sheet, { fills, strokes }))
      return true
    case "undo": {
      const takeBack = ops.pop()
      takeBack?.()
      return !!takeBack
    }
  }
}

/** The topmost fillable part at a point; the others never stand in the way. */
export function crPartAt(pic: ScenePicture, x: number, y: number): string | null {
  const hit = [...pic.parts]
    .reverse()
    .find(part => part.fillable && crShapes(part.prims).some(shape => crShapeHit(shape, x, y)))
  return hit?.id ?? null
}

/** The newest line within the rubber's reach, or -1. */
export function crStrokeNear(strokes: readonly CrayonStroke[], x: number, y: number): number {
  for (let i = strokes.length - 1; i >= 0; i--) {
    const { pts, w } = strokes[i]
    if (pts.some((a, k) => crSegDist(x, y, ...a, ...(pts[k + 1] ?? a)) <= w / 2 + 10)) return i
  }
  return -1
}
