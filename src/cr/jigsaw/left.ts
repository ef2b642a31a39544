import { isRecord, own } from "../../kit/records.ts"
import { readStored, writeIfRoom } from "../../kit/stored.ts"
import { giveUp, type Place } from "../../table/given-up.ts"
import { isNumber } from "../checks.ts"
import { choose } from "../page.ts"
import { CR } from "../store.ts"
import { crLabel } from "../texts.ts"
import { crReplayJigsaw } from "./replay.ts"
import { JIG_ORDER, JIG_SIZES, type JigEvent, type Logged } from "./rules.ts"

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

const isJigsaw = (left: unknown): left is JigRecord =>
  isRecord(left) && isNumber(left.secs) && isNumber(left.scale) && left.scale > 0.01 && !!crReplayJigsaw(left)

export function leftJigsaw(pic: string, cols: number, rows: number): JigRecord | null {
  const left = own(stored(), nameOf(pic, cols, rows))
  return isJigsaw(left) ? left : null
}

/** The pieces that are laid, and the largest group that was moved. */
const done = (left: unknown): number =>
  isJigsaw(left) ? Math.max(0, ...left.events.map(({ n, moved }) => n + moved.length)) : -1

/** Keeps it in place of what was left of the same one before, or forgets that. Of too many, the least done goes. */
export function leaveJigsaw(jigsaw: JigRecord, keep: boolean): boolean {
  const name = nameOf(jigsaw.pic, jigsaw.cols, jigsaw.rows)
  const { [name]: _, ...others } = stored()
  const names = Object.keys(others)
  if (keep && names.length >= MOST_LEFT)
    delete others[names.sort((a, b) => done(others[a]) - done(others[b]))[0]]
  return writeIfRoom(LEFT_KEY, keep ? { ...others, [name]: jigsaw } : others)
}

/** Jigsaws that were cut up again can be brought back. */
export const CUT_UP: Place = {
  name: LEFT_KEY,
  read: () => null,
  write(jigsaw) {
    if (!isJigsaw(jigsaw)) return false
    const there = leftJigsaw(jigsaw.pic, jigsaw.cols, jigsaw.rows)
    if (there) cutUp(there)
    const size = JIG_ORDER.find(one => JIG_SIZES[one][0] === jigsaw.cols)
    if (size) choose("jig", size)
    return leaveJigsaw(jigsaw, true)
  },
}

export function cutUp(jigsaw: JigRecord): void {
  const { pic, cols, rows } = jigsaw
  const title = `${crLabel(CR.picByKey.get(pic)?.name)} · ${cols * rows}`
  giveUp({ ...CUT_UP, read: () => jigsaw }, { title, short: done(jigsaw) < 8 })
}
