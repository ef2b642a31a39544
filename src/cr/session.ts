import { change } from "../kit/records.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replayReplace, replaySave } from "../shell/replay.ts"
import { SFX } from "../shell/sound.ts"
import { showWin } from "../shell/win.ts"
import { crt } from "./texts.ts"

export const CR_MODES = ["colour", "match", "spot", "maze", "jigsaw", "beads"] as const

export type Kind = (typeof CR_MODES)[number]

/** One visit to the play page. The activity adds its own fields when it begins. */
export interface CraftorySession {
  kind: Kind
  begun?: boolean
  /** When its clock began, in ms. */
  t0?: number
  /** Starts a new round of the same item. */
  again?(): void
  /** Fits the board to a changed window. */
  refit?(): void
  /** Leaves an answer that was shown. */
  goOn?(): void
  /** Saves what is worth keeping, when the page is left or hidden. */
  keep?(): void
}

/** Work without an end, which is saved while it goes on. */
export interface Work {
  /** The log's length at the last save. */
  savedAt: number
  /** The entry that the next save replaces. */
  draft: ReplayEntry | null
}

export function saveWork(work: Work, steps: number, entry: ReplayEntry, worth = 1): boolean {
  const saved = replayReplace(work.draft, { ...entry, worth })
  if (saved) change(work, { savedAt: steps, draft: entry })
  return saved
}

export const CRS = {
  mode: "colour" as Kind,
  timers: new Timers(),
  sess: null as CraftorySession | null,
  /** When the page went out of sight; 0 while it is seen. Clocks stand meanwhile. */
  leftAt: 0,
  /** The game last finished. */
  last: null as ReplayEntry | null,
}

/** Late work that ends with the round. Gives the way to cancel it. */
export const crLater = (action: () => void, ms: number): (() => void) => CRS.timers.later(ms, action)

export const begin = <T extends CraftorySession>(fields: T): T =>
  (CRS.sess = Object.assign(CRS.sess ?? {}, fields, { begun: true }))

/** The session of that kind, once its activity has begun. */
export const running = <T extends CraftorySession>(kind: T["kind"]): T | null =>
  CRS.sess?.kind === kind && CRS.sess.begun ? (CRS.sess as T) : null

export const secondsSince = (t0: number): number => Math.round((CRS.leftAt || performance.now()) - t0) / 1000

export function crStop(): void {
  CRS.timers.stop()
  const { sess } = CRS
  CRS.sess = null
  sess?.keep?.()
}

/** A saved game. Its kind tells what else the summary and the data hold. */
export interface CraftoryReplay extends ReplayEntry {
  game: "cr"
  summary: { kind: Kind }
  data: { kind: Kind }
}

export function crEntry(kind: Kind, name: string, summary: object, data: object): CraftoryReplay {
  return {
    game: "cr",
    when: new Date().toISOString(),
    title: `${crt("app.title")} · ${name}`,
    summary: { kind, ...summary },
    data: { kind, ...data },
  }
}

export function crAgain(kind: Kind): void {
  if (CRS.sess?.kind !== kind) return
  CRS.timers.stop()
  CRS.sess.again?.()
}

export function keepReplay(entry: ReplayEntry): void {
  replaySave(entry)
  CRS.last = entry
}

export function showCard(kind: Kind, emblem: string, text: string): void {
  // the card's first line is the large one
  text = text.replace(`${crt("win.bravo")} `, `${crt("win.bravo")}\n`)
  showWin({ stars: emblem, text, again: () => crAgain(kind), replay: () => openReplay(CRS.last) })
}

/** The end of a round: its replay is saved at once, and the win card follows. */
export function celebrate(kind: Kind, emblem: string, text: string, entry: ReplayEntry, ms: number): void {
  SFX.win()
  keepReplay(entry)
  crLater(() => showCard(kind, emblem, text), ms)
}

export const starsText = (stars: number) => "★".repeat(stars).padEnd(3, "☆")

export const crFinish = (kind: Kind, stars: number, text: string, entry: ReplayEntry): void =>
  celebrate(kind, starsText(stars), text, entry, 700)
