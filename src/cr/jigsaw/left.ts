import { isRecord, own } from "../../kit/records.ts"
import { readStored, writeIfRoom } from "../../kit/stored.ts"
import { isNumber } from "../checks.ts"
import { crReplayJigsaw } from "./replay.ts"
import type { JigEvent, Logged } from "./rules.ts"

/* A jigsaw that was left, or that the device dropped, lies there again when its picture is opened. */

const LEFT_KEY = "pn_cr_jigsaws"
const MOST_LEFT = 24

/** A jigsaw as its replay holds it. */
export interface JigRecord {
  pic: string
  cols: number
  rows: number
  seed: number
  init: Logged[]
  events: JigEvent[]
  secs: number
  stage: [W: number, H: number]
  scale: number
}

function stored(): Record<string, unknown> {
  const all = readStored(LEFT_KEY)
  return isRecord(all) ? all : {}
}

const nameOf = (pic: string, cols: number, rows: number) => `${pic} ${cols}x${rows}`

export function leftJigsaw(pic: string, cols: number, rows: number): JigRecord | null {
  const left = own(stored(), nameOf(pic, cols, rows))
  const sound = isRecord(left) && isNumber(left.secs) && isNumber(left.scale) && left.scale > 0.01
  return sound && crReplayJigsaw(left) ? (left as unknown as JigRecord) : null
}

/** Keeps it in place of what was left of the same one before, or forgets that. */
export function leaveJigsaw(jigsaw: JigRecord, keep: boolean): void {
  const name = nameOf(jigsaw.pic, jigsaw.cols, jigsaw.rows)
  const others = Object.entries(stored()).filter(([one]) => one !== name)
  const all = keep ? [...others, [name, jigsaw]] : others
  writeIfRoom(LEFT_KEY, Object.fromEntries(all.slice(-MOST_LEFT)))
}
