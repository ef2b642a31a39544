import { bench, describe } from "vitest"
import { seeded } from "../kit/random.ts"
import { mComputerChoice } from "./ai.ts"
import { mTableSvg } from "./layout.ts"
import { DevaGame } from "./rules.ts"
import { DV } from "./state.ts"

describe("Deva", () => {
  const game = new DevaGame(
    Array(4).fill({ name: "", kind: "computer", skill: "hard" }),
    "both",
    2,
    seeded(3),
  )
  for (let turn = 0; turn < 36; turn++) game.apply(mComputerChoice(game)!)
  Object.assign(game.current, { dollars: 2, towelTokens: ["lblue", "orange"] })
  bench("a hard move with two towel tokens, 4 seats", () => {
    mComputerChoice(game)
  })
  bench("the table's markup, 4 seats", () => {
    mTableSvg(game, DV)
  })
})
