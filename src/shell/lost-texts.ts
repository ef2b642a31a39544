import { merged } from "../kit/merged.ts"
import { isRecord } from "../kit/records.ts"
import { parsed, readText, removeStored, storedKeys, writeIfRoom, writeText } from "../kit/stored.ts"
import { joinSettings, SETTINGS_KEY } from "./settings.ts"

/*
 * What the browser's quick store has lost comes back from the second copy, and what was written there since the loss
 * joins it. Two marks tell them apart; they lie among the texts of both.
 */

/** How often the copy was written. A quick store with a lower figure, or none, has lost something. */
export const COPIED = "pn_copied"

export const hasLost = (copied?: string): boolean => Number(copied ?? -1) > Number(readText(COPIED) ?? -1)

/** When each text was written or removed. One that has a later time here than in the copy is newer than the loss. */
export const WRITTEN = "pn_written"

export type Texts = Map<string, string>

export const textsHere = (): Texts => new Map(storedKeys().map(key => [key, readText(key)!]))

const timesIn = (text?: string | null) => (parsed(text ?? null) ?? {}) as Record<string, number>

export function noteTime(key: string): void {
  writeIfRoom(WRITTEN, { ...timesIn(readText(WRITTEN)), [key]: Date.now() })
}

/** Of a game in progress the newer text holds; all else gathers what was made. */
function joined(key: string, text?: string, old?: string): string | undefined {
  if (!text || !old || /_(save|slot)/.test(key)) return text
  const [mine, theirs] = [parsed(text), parsed(old)]
  return JSON.stringify(
    isRecord(mine) && isRecord(theirs) ? { ...theirs, ...mine } : merged(undefined, mine, theirs),
  )
}

/** Puts back what was lost. The page has begun with the texts `first`. */
export function putBack(copy: Texts, first: Texts): void {
  if (!hasLost(copy.get(COPIED))) return
  const here = textsHere()
  const isNew = (key: string, texts = here) =>
    (timesIn(texts.get(WRITTEN))[key] ?? 0) > (timesIn(copy.get(WRITTEN))[key] ?? 0)
  let room = true
  for (const key of new Set([...copy.keys(), ...here.keys()])) {
    if (key === COPIED || key === WRITTEN) continue
    const old = copy.get(key)
    const text = key === SETTINGS_KEY || !isNew(key) ? old : joined(key, here.get(key), old)
    if (text === undefined) removeStored(key)
    else if (text !== here.get(key)) room = writeText(key, text) && room
  }
  // what was chosen since joins them
  if (isNew(SETTINGS_KEY)) joinSettings(isNew(SETTINGS_KEY, first) ? null : (first.get(SETTINGS_KEY) ?? null))
  // the page follows as if another tab had written
  dispatchEvent(new StorageEvent("storage", { key: SETTINGS_KEY }))
  // without its mark the store stays one that has lost something
  if (!room || !writeText(COPIED, copy.get(COPIED)!)) throw new Error("The store takes no more")
}
