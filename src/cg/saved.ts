import { change, isRecord, isText, whole } from "../kit/records.ts"
import { readStored } from "../kit/stored.ts"
import { savedKey } from "./record.ts"
import { checked, dealOn, statesOf } from "./replay.ts"
import type { CardGameInfo, TrickWindow } from "./window.ts"

/**
 * The match that was left, ready to go on, or null. What is stored is believed like a replay from outside, and
 * only when every decision can be made again.
 */
export function savedMatch({ gid }: CardGameInfo): TrickWindow | null {
  const stored = readStored(savedKey(gid))
  const found = isRecord(stored) && stored.gid === gid ? checked(stored) : null
  if (!isRecord(stored) || !found) return null
  const { seed, settings, journal } = found.data
  const states = [...statesOf(found)]
  const { win } = states[0]
  if (journal.length === 0 || states.length <= journal.length) return null
  // the next deal may lie on the table without a decision yet
  if (stored.roundNo === win.roundNo + 1 && win.rnd!.need === null && !dealOn(win)) return null
  const { savedAs, savedAt, looked } = stored
  change(win, {
    replaying: false,
    seed,
    matchSettings: settings,
    journal,
    savedAs: isText(savedAs) ? savedAs : "",
    savedAt: whole(savedAt, 0, journal.length) ?? 0,
    recorded: savedAt === journal.length,
    looked: whole(looked, 0, win.roundNo) ?? 0,
    plans: stored.plans,
  })
  win.instrument(win.rnd!)
  win.flushLog()
  return win
}
