import { oncePerJournal, SavedJournal } from "../journal/journal.ts"
import { type DrawRecord, LoggedRng, RangedRng } from "../journal/source.ts"
import { walkJournal } from "../journal/walk.ts"
import { gameKey } from "../kit/stored.ts"
import { LV_RULES, type LvAct, lvBegin, lvRunActs, lvSettle } from "./acts.ts"
import { LV_EXPANSION_KEYS, type LvSettings, lvRng } from "./box.ts"
import type { LV_DEFAULTS } from "./defaults.ts"
import type { LvGame } from "./rules.ts"
import { LV, type LvJournal } from "./state.ts"

export const LV_SAVE_KEY = gameKey("lv")

export const lvMakeRng = (queue: readonly DrawRecord[] = []): LoggedRng => new LoggedRng(queue, lvRng)

export const lvGameSettings = (lv: typeof LV_DEFAULTS): LvSettings => ({
  num_players: lv.n,
  player_names: [...lv.names],
  player_types: [...lv.types],
  player_skills: [...lv.skills],
  white_dice: lv.white,
  tie_rule: lv.tie,
  ...Object.fromEntries(LV_EXPANSION_KEYS.map(key => [key, lv[key]])),
})

// a game may have been left before the roll that follows its last answer: that one is drawn anew
const SAVED = new SavedJournal<LvSettings, LvAct>(
  LV_SAVE_KEY,
  journal =>
    walkJournal(LV_RULES, journal, {
      seen: (game: LvGame) => lvSettle(game),
      source: records => new RangedRng(records, lvRng),
    }) === journal,
)

/** The stored game, or null; one that can't be rebuilt is removed. */
export const lvLoadSave = (): LvJournal | null => SAVED.load()

export function lvStoreSave(): void {
  if (LV.journal && LV.rng && !LV.ended) SAVED.store(LV.journal, LV.rng)
}

export const lvClearSave = (): void => SAVED.clear()

export const lvRoundOfSave = oncePerJournal(({ settings, rng, acts }: LvJournal): number => {
  try {
    const game = lvBegin(settings, lvMakeRng(rng))
    lvRunActs(game, acts)
    return game.roundNo
  } catch {
    return 1
  }
})
