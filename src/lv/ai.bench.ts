import { bench, describe } from "vitest"
import { PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import { LvBrain } from "./ai.ts"
import { EVERYTHING, playGame } from "./games.testing.ts"
import { lvFrames } from "./replay.ts"
import { LvGame } from "./rules.ts"

describe("Las Vegas", () => {
  const settings = { ...EVERYTHING, num_players: 5, player_types: Array(5).fill("human") }
  const game = new LvGame({ ...settings, player_skills: Array(5).fill("hard") }, new PlainSource(seeded(4)))
  game.doRoll(game.cur)
  game.advance()
  game.players[game.cur].actionCards = ["all_in", "doubles"]
  bench("hard placement, five seats, everything on", () => {
    new LvBrain(game, game.cur).placeChoice()
  })
  const { journal } = playGame(settings, 4)
  bench(`opening a replay of ${lvFrames(journal).length} steps`, () => {
    lvFrames(journal)
  })
})
