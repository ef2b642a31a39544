import { isRecord, isText, whole } from "../kit/records.ts"
import type { Point, Prims, Shape } from "../shell/prims.ts"

/* Packs and replays come from strangers: these tell what may be drawn and counted with. */

export const isNumber = (value: unknown): value is number => Number.isFinite(value)

export const isWhole = (value: unknown, least: number, most: number): value is number =>
  whole(value, least, most) !== undefined

export const isSeed = (value: unknown): value is number => isWhole(value, 0, 0xffffffff)

export const isColour = (value: unknown): value is string => isText(value) && /^#[0-9a-f]{6}$/i.test(value)

const FAR = 1e6

export const isNear = (value: unknown): value is number => isNumber(value) && Math.abs(value) <= FAR

export const isPoint = (value: unknown): value is Point =>
  Array.isArray(value) && isNear(value[0]) && isNear(value[1])

function isShape(value: unknown): value is Shape {
  if (!isRecord(value) || !isNear(value.w ?? 2)) return false
  if (value.kind === "poly" || value.kind === "line")
    return Array.isArray(value.pts) && value.pts.every(isPoint)
  return Array.isArray(value.box) && value.box.length === 4 && value.box.every(isNear)
}

/** The shapes of a list that can be measured. */
export const soundPrims = (list: unknown): Prims => (Array.isArray(list) ? list.filter(isShape) : [])
