import { isRecord, isText, whole } from "../kit/records.ts"
import type { SlSavedWorld, StoredWorld } from "./defaults.ts"
import { isDino, SL_MAX_DINOS, SL_SHAPES, SL_THEMES, type SlItem } from "./kinds.ts"

const LAST_CELL = Math.max(...SL_SHAPES.P) - 1

function saneItem(item: unknown): SlItem[] {
  if (!isRecord(item)) return []
  const { t, r } = item
  const [x, y] = [whole(item.x, 0, LAST_CELL), whole(item.y, 0, LAST_CELL)]
  if (x === undefined || y === undefined) return []
  const d = typeof item.d === "number" && item.d < 0 ? -1 : 1
  if (t === "rocket") return [{ t, x, y, d, r: isDino(r) ? r : "" }]
  return isDino(t) || t === "fireworks" ? [{ t, x, y, d }] : []
}

/** A copy of stored items, without those that are none. */
export const slSane = (items: unknown): SlItem[] =>
  Array.isArray(items) ? items.flatMap(saneItem).slice(0, SL_MAX_DINOS) : []

function saneWorld(stored: unknown): StoredWorld | null {
  if (!isRecord(stored)) return null
  const { seed, shape } = stored
  const theme = SL_THEMES.find(one => one === stored.theme)
  if (!theme || (shape !== "P" && shape !== "L") || !Number.isInteger(seed)) return null
  return { theme, seed: seed as number, shape, dinos: slSane(stored.dinos) }
}

function saneSaved(stored: unknown): SlSavedWorld[] {
  const world = saneWorld(stored)
  // an earlier version kept those that were removed
  if (!world || !isRecord(stored) || stored.gone) return []
  const { name, when, thumb } = stored
  return [
    {
      name: isText(name) ? name : "",
      ...world,
      when: typeof when === "number" ? when : 0,
      thumb: isText(thumb) && thumb.startsWith("data:image/jpeg;base64,") ? thumb : "",
    },
  ]
}

/** Leaves out of the settings what is no world. */
export function completeWorlds(sl: Record<string, unknown>): void {
  sl.cur = saneWorld(sl.cur)
  sl.saved = (sl.saved as unknown[]).flatMap(saneSaved)
}
