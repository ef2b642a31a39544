import { type Chance, seeded } from "../kit/random.ts"
import { type GameJournal, type Rebuilder, rebuild } from "./journal.ts"
import { LoggedRng, PlainSource } from "./source.ts"

/** For tests: what a game tells so that whole games of it can be played and checked. */
export interface PlayedGame<Game, Settings, Act> extends Rebuilder<Game, Settings, Act> {
  /** A computer's decision, or null when the game is over. */
  decide(game: Game, source: PlainSource): Act | null
  /** Throws or fails an expectation when something was lost, doubled or out of bounds. */
  check?(game: Game): void
  /** All that must be the same in the rebuilt game. */
  state(game: Game): unknown
}

/** Plays a whole game between computers from a seed, then rebuilds it from its stored text. */
export function playAndRebuild<Game, Settings, Act>(
  rules: PlayedGame<Game, Settings, Act>,
  settings: Settings,
  seed: number,
  most = 2000,
) {
  const engineChance: Chance = seeded(seed)
  const computers = new PlainSource(seeded(seed + 77777))
  const rng = new LoggedRng([], new PlainSource(engineChance))
  const game = rules.begin(structuredClone(settings), rng)
  const acts: Act[] = []
  rules.check?.(game)
  for (let act = rules.decide(game, computers); act !== null; act = rules.decide(game, computers)) {
    if (acts.length >= most) throw new Error(`seed ${seed}: no end after ${most} decisions`)
    if (!rules.apply(game, act)) throw new Error(`seed ${seed}: refused ${JSON.stringify(act)}`)
    acts.push(act)
    rules.check?.(game)
  }
  const journal = JSON.parse(JSON.stringify({ settings, rng: rng.log, acts })) as GameJournal<Settings, Act>
  const again = new LoggedRng(journal.rng, new PlainSource({ next: () => Number.NaN }))
  const rebuilt = rebuild(rules, journal, again)
  return { game, rebuilt, journal, state: rules.state(game), rebuiltState: rules.state(rebuilt) }
}
