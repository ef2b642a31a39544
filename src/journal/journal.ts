import { isRecord } from "../kit/records.ts"
import { readStored, removeStored, writeStored } from "../kit/stored.ts"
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
  constructor(
    private readonly key: string,
    private readonly sound: (journal: GameJournal) => boolean = () => true,
  ) {}

  /** The stored journal; one that can't be played is removed, so it is never offered. */
  load(): GameJournal<Settings, Act> | null {
    const stored = readStored(this.key)
    if (isJournal(stored) && this.sound(stored)) return stored as GameJournal<Settings, Act>
    this.clear()
    return null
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
