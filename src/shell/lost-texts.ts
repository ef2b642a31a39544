import { merged, mergedFields } from "../kit/merged.ts"
import { isRecord } from "../kit/records.ts"
import {
  isGameKey,
  parsed,
  readText,
  removeStored,
  storedKeys,
  writeIfRoom,
  writeText,
} from "../kit/stored.ts"
import { joinSettings, SETTINGS_KEY } from "./settings.ts"

/* What the quick store has lost comes back from the second copy, and joins what was written there since the loss. */

/** A text in the copy, and when it was written there. */
export interface Copied {
  text: string
  at: number
}

/** How often the copy was written. Both stores hold it; where it's lower in the quick one, that has lost something. */
export const COPIED = "pn_copied"

/** When a text was written before the stores had been compared: it may be newer than what the copy holds. */
const ALONE = "pn_alone"

export const isMark = (key: string): boolean => key === COPIED || key === ALONE

export const count = (text = readText(COPIED)): number => Number(text) || 0

export const hasLost = (copied?: Copied): boolean => count(copied?.text ?? null) > count()

const timesAlone = () => ({ ...(parsed(readText(ALONE)) as Record<string, number>) })

export const noteAlone = (key: string): boolean => writeIfRoom(ALONE, { ...timesAlone(), [key]: Date.now() })

/** The settings from which this page's choices began; null stands for the defaults. */
let settings: string | null = null

export function noteStart(): void {
  if (readText(COPIED) === null) {
    // an earlier version of the app noted no times, but all that an emptied store holds was written since
    if (readText(ALONE) === null) storedKeys().forEach(noteAlone)
    writeText(COPIED, "0")
  }
  settings = SETTINGS_KEY in timesAlone() ? null : readText(SETTINGS_KEY)
}

/** All that was made in either; but an outfit or a jigsaw is one thing, whose parts don't mix. */
function joined(mine: unknown, theirs: unknown): unknown {
  if (!isRecord(mine) || !isRecord(theirs)) return merged(undefined, mine, theirs)
  return mergedFields(undefined, mine, theirs, (_, mine, theirs) =>
    isRecord(mine) ? mine : merged(undefined, mine, theirs),
  )
}

/** Writes a text of the copy, joined with one that is newer, and tells whether there was room. */
function take(key: string, text: string, isNewer: boolean): boolean {
  const mine = readText(key)
  if (!isNewer) return text === mine || writeText(key, text)
  if (key === SETTINGS_KEY) return joinSettings(settings, text)
  // a game in progress can't be joined, and one that has ended stays away
  if (mine === null || isGameKey(key)) return true
  return writeText(key, JSON.stringify(joined(parsed(mine), parsed(text))))
}

function restore(copy: Map<string, Copied>, copied: Copied): void {
  const alone = timesAlone()
  const isNewer = (key: string) => alone[key] > (copy.get(key) ?? copied).at
  // what goes makes room for the rest
  for (const key of storedKeys()) if (!copy.has(key) && !isMark(key) && !isNewer(key)) removeStored(key)
  let room = true
  for (const [key, { text }] of copy) if (key !== COPIED) room = take(key, text, isNewer(key)) && room
  // the page follows as if another tab had written
  dispatchEvent(new StorageEvent("storage", { key: SETTINGS_KEY }))
  // without its mark the store stays one that has lost something
  if (!room || !writeText(COPIED, copied.text)) throw new Error("The store takes no more")
}

/** Puts back what the quick store has lost, if anything. */
export function putBack(copy: Map<string, Copied>): void {
  const copied = copy.get(COPIED)
  if (copied && hasLost(copied)) restore(copy, copied)
  removeStored(ALONE)
}
