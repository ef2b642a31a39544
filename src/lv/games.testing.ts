import { LoggedRng, PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import { lvSettle, lvWatch } from "./acts.ts"
import { lvComputerStep } from "./ai.ts"
import { LV_EXPANSION_KEYS, type LvSettings } from "./box.ts"
import { LvGame } from "./rules.ts"
import type { LvJournal } from "./state.ts"
import type { LvRequest } from "./turns.ts"

export const EVERYTHING: LvSettings = Object.fromEntries(LV_EXPANSION_KEYS.map(key => [key, true]))

/** A whole game from a seed, every request answered by `step`. */
export function playGame(
  settings: LvSettings,
  seed: number,
  step: (game: LvGame, request: LvRequest) => boolean = lvComputerStep,
) {
  const rng = new LoggedRng([], new PlainSource(seeded(seed)))
  const game = new LvGame(settings, rng)
  const journal: LvJournal = { settings, rng: rng.log, acts: [] }
  game.brainRng = new PlainSource(seeded(seed + 77777))
  lvWatch(game, journal.acts)
  for (lvSettle(game); !game.finished; lvSettle(game))
    if (!step(game, game.pending()!)) throw new Error(`seed ${seed}: refused`)
  return { game, journal }
}
