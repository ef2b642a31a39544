import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { SFX } from "../shell/sound.ts"
import { showWin } from "../shell/win.ts"
import { crt } from "./texts.ts"

export const CR_MODES = ["colour", "match", "spot", "maze", "jigsaw", "beads"] as const

export type Kind = (typeof CR_MODES)[number]

/** One visit to the play page. The activity adds its own fields when it begins. */
export interface CraftorySession {
  kind: Kind
  begun?: boolean
  /** Starts a new round of the same item. */
  again?(): void
  /** Fits the board to a changed window. */
  refit?(): void
  /** Saves what is worth a replay, when the page is left. */
  leave?(): void
}

export const CRS = {
  mode: "colour" as Kind,
  timers: new Timers(),
  sess: null as CraftorySession | null,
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

export const secondsSince = (t0: number): number => Math.max(0, Date.now() - t0) / 1000

export function crStop(): void {
  CRS.timers.stop()
  const { sess } = CRS
  CRS.sess = null
  sess?.leave?.()
}

export function crEntry(kind: Kind, name: string, summary: object, data: object): ReplayEntry {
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

/** The end of a round: its replay is saved at once, and the win card follows. */
export function celebrate(kind: Kind, emblem: string, text: string, entry: ReplayEntry, ms: number): void {
  SFX.win()
  replaySave(entry)
  CRS.last = entry
  // the card's first line is the large one
  text = text.replace(`${crt("win.bravo")} `, `${crt("win.bravo")}\n`)
  crLater(
    () => showWin({ stars: emblem, text, again: () => crAgain(kind), replay: () => openReplay(CRS.last) }),
    ms,
  )
}

export const crFinish = (kind: Kind, stars: number, text: string, entry: ReplayEntry): void =>
  celebrate(kind, "★".repeat(stars).padEnd(3, "☆"), text, entry, 700)
