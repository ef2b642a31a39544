import { type GameJournal, isJournal, type Rebuilder } from "./journal.ts"
import { CheckedRng, type DrawRecord, type LoggedRng } from "./source.ts"

/** A game's rules, and what its journals may hold. */
export interface JournalRules<Game, Settings, Act> extends Rebuilder<Game, Settings, Act> {
  areSettings(found: Record<string, unknown>): boolean
  /** Shape and range only: whether the decision is allowed at its turn is for `apply` to say. */
  isAct(found: unknown): boolean
}

export interface Walk<Game, Act> {
  /** Is shown the game before each decision: the moment for a tip. */
  before?(game: Game, act: Act): void
  /** Is shown the game at its start, and after each decision. */
  seen?(game: Game, act?: Act): void
  /** For a game that needs draws which its journal doesn't hold yet: `new CheckedRng(records, new PlainSource())`. */
  source?(records: DrawRecord[]): LoggedRng
}

/** More decisions than any game has. */
const MOST_ACTS = 5000

/**
 * Walks through a journal from storage or a stranger's file. Null when it can't have come from a game: settings,
 * decisions and every recorded draw must be such as the game makes them. Gives the very same journal when all of
 * it could be played, and a shorter one that ends before the first decision that the rules refuse.
 */
export function walkJournal<Game, Settings, Act>(
  rules: JournalRules<Game, Settings, Act>,
  data: unknown,
  { before, seen, source = records => new CheckedRng(records) }: Walk<Game, Act> = {},
): GameJournal<Settings, Act> | null {
  if (!isJournal(data) || data.acts.length > MOST_ACTS) return null
  const journal = data as GameJournal<Settings, Act>
  try {
    if (!rules.areSettings(data.settings as Record<string, unknown>)) return null
    if (!data.acts.every(act => rules.isAct(act))) return null
    const game = rules.begin(structuredClone(journal.settings), source(journal.rng))
    seen?.(game)
    for (const [i, act] of journal.acts.entries()) {
      before?.(game, act)
      if (!rules.apply(game, act)) return { ...journal, acts: journal.acts.slice(0, i) }
      seen?.(game, act)
    }
  } catch {
    return null
  }
  return journal
}
