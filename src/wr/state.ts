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
  /** By animal, as it was stored: an outfit is cleaned when its animal is dressed. */
  all: null as Record<string, unknown> | null,
}

export function wrLoadAll(): Record<string, unknown> {
  if (WRS.all) return WRS.all
  const stored = readStored(WR_OUTFITS_KEY)
  WRS.all = isRecord(stored) ? stored : {}
  return WRS.all
}

export const wrSaveAll = (): boolean => writeStored(WR_OUTFITS_KEY, wrLoadAll())

export function wrPushUndo(): void {
  WRS.undo = [...WRS.undo, { ...WRS.outfit }].slice(-WR_UNDO_MAX)
}

export const wrTargets = (category: Category | undefined): string[] =>
  category ? wrSlotsOf(category, WRS.side) : []

export const shownCategory = (): Category | undefined => wrCatOf(WRS.cat)
