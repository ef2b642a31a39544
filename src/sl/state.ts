import { afterPaint, Timers } from "../kit/timers.ts"
import { S, saveSettings } from "../shell/settings.ts"
import type { Chip, StoredWorld } from "./defaults.ts"
import type { SlView } from "./draw/view.ts"
import type { SlItem } from "./kinds.ts"
import type { SlRun } from "./run.ts"
import type { SlWorld } from "./world.ts"

export const SL = {
  world: null as SlWorld | null,
  view: null as SlView | null,
  /** All items, rockets and launchers too. */
  dinos: [] as SlItem[],
  sel: -1,
  mode: "edit" as "edit" | "run",
  sim: null as SlRun | null,
  themeKey: "random" as Chip,
  /** The stage's size. */
  w: 100,
  h: 100,
  drag: null as { i: number; sx: number; sy: number; moved: boolean } | null,
  hintTimer: new Timers(),

  timer: new Timers(),
  /** When the clock last ticked. */
  last: 0,
  /** Seconds gathered but not yet turned into steps; after the end, the time since then. */
  acc: 0,
  speed: 1,
  /** The number of events handled. */
  evIdx: 0,
  clouds: [] as { x: number; y: number; t0: number }[],
  /** From when the banner may show. */
  endAt: 0,
}

export const slClone = <T>(value: T): T => JSON.parse(JSON.stringify(value))

export const storedWorld = ({ theme, seed, shape }: SlWorld): StoredWorld => ({
  theme,
  seed,
  shape,
  dinos: slClone(SL.dinos),
})

/** With thirty worlds' pictures in the settings the write is slow: a new item is `shownFirst`. */
export function slKeepCurrent(shownFirst = false): void {
  if (!SL.world) return
  S.sl.cur = storedWorld(SL.world)
  if (shownFirst) afterPaint(saveSettings)
  else saveSettings()
}
