import {
  type GameJournal,
  oncePerJournal,
  type Rebuilder,
  rebuild,
  SavedJournal,
} from "../journal/journal.ts"
import { type DrawRecord, LoggedRng } from "../journal/source.ts"
import { walkJournal } from "../journal/walk.ts"
import { isRecord, isText, own, whole } from "../kit/records.ts"
import { gameKey } from "../kit/stored.ts"
import { LEVELS, type Level, oneOf, SEAT_TYPES, type SeatType, seatCount } from "../table/seats.ts"
import { AZ_LOOKS, type AzLook } from "./defaults.ts"
import {
  AZ_FLOOR_LINE,
  AZ_MODES,
  AZ_NCOL,
  type AzAct,
  AzGame,
  type AzMode,
  azApplyAction,
  azRng,
} from "./rules.ts"
import { AZ } from "./state.ts"

/** The settings with which a game began. */
export interface AzJournalSettings {
  names: string[]
  types: SeatType[]
  skills: Level[]
  starter: number
  mode: AzMode
  special: boolean
  look: AzLook
}
export type AzJournal = GameJournal<AzJournalSettings, AzAct>

/** The source that a game's engine draws from: first the recorded values, then new ones. */
export const azMakeRng = (queue: readonly DrawRecord[] = []): LoggedRng => new LoggedRng(queue, azRng)

/** A stored decision as it was taken: the colours of a division were numbers before they were stored. */
export const azAction = (act: AzAct): AzAct =>
  act[0] === "split"
    ? ["split", Object.fromEntries(Object.entries(act[1]).map(([colour, side]) => [Number(colour), side]))]
    : act

/** The game at its first decision. */
function azBegin(settings: AzJournalSettings, rng: LoggedRng): AzGame {
  const { names, types, skills, starter, mode, special } = settings
  const game = new AzGame(names, types, skills, starter, mode, special, false, rng)
  game.aiRng = azRng
  return game
}

export const AZ_REBUILDER: Rebuilder<AzGame, AzJournalSettings, AzAct> = {
  begin: azBegin,
  apply: (game, act) => azApplyAction(game, azAction(act)),
}

/** Rebuilds the game of a journal; throws when the rules refuse one of its decisions. */
export const azBuild = (journal: AzJournal, rng = azMakeRng(journal.rng)): AzGame =>
  rebuild(AZ_REBUILDER, journal, rng)

function areSettings(found: Record<string, unknown>): boolean {
  const { names, types, skills, starter, mode, special, look } = found
  const seats = seatCount(names, [2, 4], [types, SEAT_TYPES], [skills, LEVELS])
  return (
    seats > 0 &&
    whole(starter, 0, seats - 1) !== undefined &&
    isText(mode) &&
    own(AZ_MODES, mode) !== undefined &&
    typeof special === "boolean" &&
    oneOf(AZ_LOOKS)(look)
  )
}

const isAct = (act: unknown): act is AzAct => {
  if (!Array.isArray(act)) return false
  const [kind, first, colour, line] = act
  if (kind === "take")
    return (
      whole(first, -1, 8) !== undefined &&
      whole(colour, 0, AZ_NCOL - 1) !== undefined &&
      whole(line, 0, AZ_FLOOR_LINE) !== undefined
    )
  if (kind === "split")
    return isRecord(first) && Object.values(first).every(side => whole(side, 0, 8) !== undefined)
  return kind === "tile" || (kind === "wall" && whole(first, 0, 4) !== undefined)
}

/** A journal from outside as far as it can be played, or null. `seen` is shown every state of its game. */
export const azCheckedJournal = (data: unknown, seen?: (game: AzGame) => void): AzJournal | null =>
  walkJournal({ ...AZ_REBUILDER, areSettings, isAct }, data, { seen })

const SAVED = new SavedJournal<AzJournalSettings, AzAct>(
  gameKey("az"),
  // a game in which a decision was refused is none that was left
  journal => azCheckedJournal(journal) === journal,
)

/** The stored game, or null; one that can't be rebuilt is removed. */
export const azLoadSave = (): AzJournal | null => SAVED.load()

/** Stores the running game. An ended one is not offered again. */
export function azStoreSave(): void {
  if (AZ.journal && AZ.rng && AZ.g?.phase !== "over") SAVED.store(AZ.journal, AZ.rng)
}

export const azClearSave = (): void => SAVED.clear()

/** The round that a journal's game has reached. */
export const azSaveRound = oncePerJournal((journal: AzJournal): number => {
  try {
    return azBuild(journal).round
  } catch {
    return 1
  }
})
