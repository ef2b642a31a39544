import type { Allowed } from "../kit/records.ts"
import type { Language } from "../kit/texts.ts"
import type { Side } from "./editions.ts"

/** What a game hands to the shared win card. */
export interface WinContext {
  /** Shown large: "★★☆", or an emblem such as a trophy. */
  stars: string
  /** May hold several lines; the first is the large one. */
  text: string
  /** The lines after the first are the seats, best first, each with its place. */
  ranking?: boolean
  again(): void
  /** Absent for a game that keeps no replay. */
  replay?: (() => void) | null
}

/** One finished game or session, as it is stored and sent. */
export interface ReplayEntry {
  game: string
  /** ISO date and time in UTC. */
  when: string
  title: string
  summary: Record<string, unknown>
  data: unknown
  /** More than a game's: 1 for a picture that was made and left, 2 for one that was saved by a tap. */
  worth?: number
  /** One of an evening's many hands, which have places of their own and so push out no games. */
  hand?: boolean
}

export interface Caption {
  text: string
  /** "memory": well done; "lucky"; "tip": advice for the grown-up; anything else is plain. */
  kind?: string
}

/** Steps a finished game through its states, in any order. */
export interface ReplayPlayer {
  steps: number
  build(board: HTMLElement): void
  show(step: number): Caption | undefined
  title(step: number): string
}

export interface Tile {
  id: string
  screen: string
  tint: "sun" | "sky" | "rose" | "leaf" | "grape" | "orange"
  /** Stands in the door, since the hub waits for no activity's texts. */
  name: Record<Language, string>
  /**
   * Fills the box with its picture, when the hub is first shown and whenever it is shown again. A large one
   * fetches its code, with drawing data that the build took from the content's sources (`tile` in made.ts).
   */
  draw(box: HTMLElement): void | Promise<void>
}

/** Fetches content, at once if `now`; the step that it gives stores it and writes the report's lines. */
export type Read = (now?: boolean) => Promise<() => void>

/** An activity's door: what the hub, the settings and the history need before anybody has opened it. */
export interface Activity {
  /** The name of its folder. */
  code: string
  /** The editions for children and for games leave out the other side. */
  side: Side
  /**
   * Content that isn't its own: the picture cards' packs, recordings of words and of numbers, drawn emoji, rules
   * pages. An edition ships what its activities need. Like `code`, `side` and `uses`, the tools read it from the
   * door's source, so it stands there as plain words.
   */
  needs?: ("packs" | "sounds" | "numsounds" | "emoji" | "rules")[]
  /** Its part of the settings, under its code. */
  defaults?: object
  /** What a stored field may be, beyond being of its default's kind; anything else takes the default. */
  allowed?: Allowed
  /** Mends old records, after the defaults were overlaid with what was stored. */
  complete?(sub: Record<string, unknown>, stored: Record<string, unknown>, all: Record<string, unknown>): void
  /**
   * The fields that gather what was done (statistics, worlds, bookmarks), while the others are choices. Two tabs'
   * are joined, and a running game sees at once what another tab has added.
   */
  gathers?: string[]
  tile?: Tile
  /** By game: the history row's second line, after the date. The content is there by then. */
  lines?: Record<string, (summary: Record<string, unknown>) => string>
  /** All activities read side by side, at every load; then each stores what it got, in order. */
  read?: Read
  /** The same for files that stand before all others in the report. */
  readFirst?: Read
  /** Packs of its own kind: forgotten at every load, and handed over in place of being read as cards. */
  packs?: {
    reset(): void
    claims(pack: Record<string, unknown>): boolean
    /** Is there anything in a claimed pack that it would take over? Asked before the pack is installed. */
    holds(pack: Record<string, unknown>): boolean
    merge(name: string, pack: Record<string, unknown>): void
  }
  /** It can open with nothing but its own `read`, before packs, recordings and drawn emoji are there. */
  ownTableOnly?: boolean
  /** The activities whose rooms (`inRoom`) or texts it asks for. They are built and fetched with it. */
  uses?: string[]
  /** Work of its own, once, right after the first screen is painted. It may wait for `contentRead`. */
  started?(): void
  open(): Promise<{ room: Room }>
}

/** All the rest, fetched when the activity is first opened. */
export interface Room {
  /** Its screens and dialogs. */
  markup?: string
  /** Fetches what it will want later, in an idle moment, so that it plays without a network. */
  prefetch?(): Promise<unknown>
  /** Attaches its handlers, once. */
  wire?(): void
  /** Runs on a tap of its tile, before the screen opens. */
  before?(): void
  /** Runs on every screen change, also when the activity is idle; must then do nothing. */
  stop?(entered: string): void
  /** Draws a screen when it is entered. */
  screens?: Record<string, () => void>
  onScreen?(id: string): void
  /** Dialogs that a screen change hides. */
  dialogs?: string[]
  /** By game: checks the data, which may come from a stranger's file; null when it can't be played. */
  players?: Record<string, (data: unknown) => ReplayPlayer | null>
  /** Runs after an installed bundle changed the cards. */
  contentChanged?(): void
}

/** The rooms opened so far, by code. */
export const rooms = new Map<string, Room>()

/** Runs a common step in every opened room, in the order of stopping. */
export function inRooms(work: (room: Room) => void): void {
  for (const { code } of activities.stop) {
    const room = rooms.get(code)
    if (room) guarded(code, () => work(room))
  }
}

type Order = "complete" | "read" | "wire" | "stop" | "tiles"

/** The activities of this build, arranged for each purpose. */
export const activities: Record<Order, Activity[]> = { complete: [], read: [], wire: [], stop: [], tiles: [] }

export function register(all: Activity[], orders: Record<Order, readonly string[]>): void {
  for (const purpose of Object.keys(orders) as Order[]) {
    const place = (one: Activity) => {
      const index = orders[purpose].indexOf(one.code)
      return index < 0 ? orders[purpose].length : index
    }
    activities[purpose] = [...all].sort((a, b) => place(a) - place(b))
  }
}

/** Runs one activity's part of a common step; its failure is reported and stops nobody else. */
export function guarded(code: string, work: () => void): void {
  try {
    work()
  } catch (error) {
    console.error(`${code}:`, error)
  }
}
