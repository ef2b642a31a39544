import { isRecord } from "../kit/records.ts"
import { readStored, writeStored } from "../kit/stored.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { type Category, wrCatOf, wrSlotsOf } from "./data.ts"
import type { Side } from "./defaults.ts"
import type { StageView, Surface } from "./draw.ts"
import type { Outfit, Step } from "./outfit.ts"

export const WR_UNDO_MAX = 60
export const WR_OUTFITS_KEY = "pn_wr_outfits"

/** The dressing. */
export const WRS = {
  /** Empty while none is open. */
  animal: "",
  outfit: {} as Outfit,
  /** Earlier outfits, newest last. */
  undo: [] as Outfit[],
  steps: [] as Step[],
  start: {} as Outfit,
  /** The number of steps when its replay was last saved, and the entry that it became. */
  savedAt: 0,
  saved: null as ReplayEntry | null,
  view: null as (Surface & StageView) | null,
  /** Hides the toast. */
  toast: new Timers(),
  cat: "",
  side: "both" as Side,
  /** By animal: the outfits that the store hasn't taken yet. */
  unsaved: {} as Record<string, Outfit>,
}

/** By animal, as it was stored, by other tabs too: an outfit is cleaned when its animal is dressed. */
export function wrLoadAll(): Record<string, unknown> {
  const stored = readStored(WR_OUTFITS_KEY)
  return { ...(isRecord(stored) ? stored : {}), ...WRS.unsaved }
}

export function wrSaveAll(): boolean {
  const written = writeStored(WR_OUTFITS_KEY, wrLoadAll())
  if (written) WRS.unsaved = {}
  return written
}

export function wrPushUndo(): void {
  WRS.undo = [...WRS.undo, { ...WRS.outfit }].slice(-WR_UNDO_MAX)
}

export const wrTargets = (category: Category | undefined): string[] =>
  category ? wrSlotsOf(category, WRS.side) : []

export const shownCategory = (): Category | undefined => wrCatOf(WRS.cat)
