import { merged, mergedFields } from "../kit/merged.ts"
import { isRecord } from "../kit/records.ts"
import {
  parsed,
  readStored,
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

export const hasLost = (copied?: Copied): boolean => Number(copied?.text) > Number(readText(COPIED))

/** When a text was written before the stores had been compared: it may be newer than what the copy holds. */
const ALONE = "pn_alone"

const timesAlone = () => ({ ...(readStored(ALONE) as Record<string, number>) })

export const noteAlone = (key: string): boolean => writeIfRoom(ALONE, { ...timesAlone(), [key]: Date.now() })

export const forgetAlone = (): void => removeStored(ALONE)

export const isMark = (key: string): boolean => key === COPIED || key === ALONE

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

/** Of a game in progress the newer text holds; all else gathers what was made. */
function joined(key: string, mine: string | null, theirs: string | null): string | null {
  if (!mine || !theirs || /_(save|slot)/.test(key)) return mine
  // an outfit or a jigsaw is one thing, whose parts don't mix
  const join = (_: unknown, mine: unknown, theirs: unknown) =>
    isRecord(mine) ? mine : merged(undefined, mine, theirs)
  const [a, b] = [parsed(mine), parsed(theirs)]
  return JSON.stringify(isRecord(a) && isRecord(b) ? mergedFields(undefined, a, b, join) : join(0, a, b))
}

export function putBack(copy: Map<string, Copied>): void {
  const copied = copy.get(COPIED)
  if (!copied || !hasLost(copied)) return
  const alone = timesAlone()
  let room = true
  // what goes makes room for the rest
  const keys = [...storedKeys().filter(key => !copy.has(key)), ...copy.keys()].filter(key => !isMark(key))
  for (const key of keys) {
    const [mine, theirs] = [readText(key), copy.get(key)?.text ?? null]
    const isNewer = alone[key] > (copy.get(key) ?? copied).at
    if (isNewer && key === SETTINGS_KEY) room = joinSettings(settings, theirs) && room
    else {
      const text = isNewer ? joined(key, mine, theirs) : theirs
      if (text === null) removeStored(key)
      else if (text !== mine) room = writeText(key, text) && room
    }
  }
  // the page follows as if another tab had written
  dispatchEvent(new StorageEvent("storage", { key: SETTINGS_KEY }))
  // without its mark the store stays one that has lost something
  if (!room || !writeText(COPIED, copied.text)) throw new Error("The store takes no more")
}
