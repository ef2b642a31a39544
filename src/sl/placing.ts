import { flies, type ItemKey, SL_ALL, type SlItem } from "./kinds.ts"
import { type SlWorld, slCell } from "./world.ts"

/** `ignore` is the index of an item that doesn't count: the one being dragged. */
export function slCanPlace(
  world: SlWorld,
  items: readonly SlItem[],
  key: ItemKey,
  cx: number,
  cy: number,
  ignore = -1,
): boolean {
  if (cx < 1 || cy < 1 || cx > world.cols - 2 || cy > world.rows - 2) return false
  const { kind, size } = SL_ALL[key]
  if (kind !== "fly" && !(kind === "swim" ? "w" : ".sb").includes(slCell(world, cx, cy))) return false
  return !items.some(
    (other, i) =>
      i !== ignore &&
      flies(other.t) === flies(key) &&
      other.y === cy &&
      Math.abs(other.x - cx) < 0.36 * size + 0.36 * SL_ALL[other.t].size,
  )
}

/** The index of the foremost item whose picture covers a point of the world, or -1. */
export function slHit(items: readonly SlItem[], wx: number, wy: number): number {
  let found = -1
  items.forEach(({ t, x, y }, i) => {
    const info = SL_ALL[t]
    const feet = y + 0.5
    const top = feet - ("hh" in info ? 0.95 * info.hh : 0.92 * info.size) - (flies(t) ? 0.9 : 0)
    const hit = Math.abs(wx - (x + 0.5)) <= 0.42 * info.size && top <= wy && wy <= feet + 0.45
    if (hit && (found < 0 || y >= items[found].y)) found = i
  })
  return found
}
