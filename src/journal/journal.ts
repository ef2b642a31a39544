import { isRecord } from "../kit/records.ts"
import { parsed, readText, removeStored, writeStored } from "../kit/stored.ts"
import { type DrawRecord, LoggedRng } from "./source.ts"

/**
 * A game in progress or finished: the settings it began with, every random value its engine was handed, and
 * every accepted decision. Together they rebuild the game exactly, without running a computer player.
 */
export interface GameJournal<Settings = unknown, Act = unknown> {
  settings: Settings
  rng: DrawRecord[]
  acts: Act[]
}

/** What the journal must know of a game to rebuild it. */
export interface Rebuilder<Game, Settings, Act> {
  begin(settings: Settings, rng: LoggedRng): Game
  /** Carries out one decision; false when the rules refuse it, and then nothing has changed. */
  apply(game: Game, act: Act): boolean
}

/** Rebuilds the game. A refused decision throws: such a journal tells of no real game. */
export function rebuild<Game, Settings, Act>(
  rules: Rebuilder<Game, Settings, Act>,
  journal: GameJournal<Settings, Act>,
  rng = new LoggedRng(journal.rng),
): Game {
  const game = rules.begin(structuredClone(journal.settings), rng)
  for (const act of journal.acts) if (!rules.apply(game, act)) throw new Error("journal action refused")
  return game
}

/** Has the value, which may come from storage or a stranger's file, the outer shape of a journal? */
export const isJournal = (value: unknown): value is GameJournal =>
  isRecord(value) &&
  isRecord(value.settings) &&
  Array.isArray(value.acts) &&
  Array.isArray(value.rng) &&
  value.rng.every(record => Array.isArray(record) && record.length === 2 && typeof record[0] === "string")

/** The one journal that a game keeps in the store, for its Continue button. */
export class SavedJournal<Settings, Act> {
  private text: string | null = null
  private loaded: GameJournal<Settings, Act> | null = null

  constructor(
    private readonly key: string,
    private readonly sound: (journal: GameJournal) => boolean = () => true,
  ) {}

  /**
   * The stored journal, not to be changed; one that can't be played is removed, so it is never offered. A first
   * page asks at every tap, so the same text is played through only once.
   */
  load(): GameJournal<Settings, Act> | null {
    const text = readText(this.key)
    if (text !== this.text) {
      const stored = parsed(text)
      this.loaded = isJournal(stored) && this.sound(stored) ? (stored as GameJournal<Settings, Act>) : null
      this.text = text
      if (!this.loaded) this.clear()
    }
    return this.loaded
  }
  /** Tells whether the journal was written. */
  store(journal: GameJournal<Settings, Act>, rng: LoggedRng): boolean {
    journal.rng = rng.log
    return writeStored(this.key, journal)
  }
  clear(): void {
    removeStored(this.key)
  }
}

/** What a first page tells of the stored game at every redraw: it is played through for that only once. */
export function oncePerJournal<Journal extends object, T>(tell: (journal: Journal) => T) {
  const told = new WeakMap<Journal, { value: T }>()
  return (journal: Journal): T => {
    const known = told.get(journal) ?? { value: tell(journal) }
    told.set(journal, known)
    return known.value
  }
}
