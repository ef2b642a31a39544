import { bench, describe } from "vitest"
import { PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import { HrView, hrAiChoosePlay, hrAiSecondBet } from "./ai.ts"
import { HrGame } from "./rules.ts"

describe("Hare & Tortoise", () => {
  const source = new PlainSource(seeded(4))
  const game = new HrGame(5, source)
  bench("hard decision at the start", () => {
    hrAiChoosePlay(new HrView(game, 1), source, "hard")
  })
  bench("second bets of five seats", () => {
    for (const { idx } of game.players) hrAiSecondBet(new HrView(game, idx), source, "hard")
  })
})
