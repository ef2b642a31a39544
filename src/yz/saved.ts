import { eachOf, isRecord, isText, whole } from "../kit/records.ts"
import { gameKey, parsed, readText, removeStored, writeIfRoom } from "../kit/stored.ts"
import type { YzGame } from "./rules.ts"
import { YZ } from "./state.ts"
import { yzGameAt, yzIsReplay } from "./steps.ts"

export const YZ_SAVE_KEY = gameKey("yz")

/** A game that was left: its part of the state. */
export type YzLeft = Pick<typeof YZ, "settings" | "events" | "savedAt" | "savedAs"> & { g: YzGame }

/** Stores the running game for Continue. One that hasn't begun or is over takes the stored one away. */
export function yzStoreSave(write = writeIfRoom): void {
  const { g, settings, events, savedAt, savedAs } = YZ
  if (!g || g.over || !events.length) yzClearSave()
  // the dice held since the last roll are in no event
  else write(YZ_SAVE_KEY, { settings, events, held: g.held, savedAt, savedAs })
}

export const yzClearSave = (): void => removeStored(YZ_SAVE_KEY)

let loaded: { text: string | null; left: YzLeft | null } = { text: null, left: null }

/** The stored game, or null. The first page asks at every tap, so the same text is played through only once. */
export function yzLoadSave(): YzLeft | null {
  const text = readText(YZ_SAVE_KEY)
  if (text !== loaded.text) loaded = { text, left: checked(parsed(text)) }
  return loaded.left
}

/** What is stored is believed only after the checks of a replay. */
function checked(stored: unknown): YzLeft | null {
  if (!isRecord(stored) || !yzIsReplay(stored) || !stored.events.length) return null
  const { settings, events, held, savedAt, savedAs } = stored
  const [g] = yzGameAt(stored, events.length)
  if (g.over) return null
  if (eachOf([true, false], g.dice.length)(held))
    g.held = g.dice.map((_, i) => g.canHold(i) && (held as boolean[])[i])
  return {
    g,
    settings,
    events,
    savedAt: whole(savedAt, 0, events.length) ?? 0,
    savedAs: isText(savedAs) ? savedAs : "",
  }
}
