import { bench, describe } from "vitest"
import { wuAiPickBet } from "./ai.ts"
import { wuBoardSvg } from "./draw.ts"
import { playTurn } from "./games.testing.ts"
import { WuGame } from "./rules.ts"

describe("The worms", () => {
  const late = new WuGame({ num_players: 4 })
  for (let turn = 0; turn < 28; turn++) playTurn(late)
  bench("the markup of a slide's frame, 4 worms", () => {
    wuBoardSvg(late, 348, 400, { anim: { lane: 0, left: 2 } })
  })
  bench("a bet, 4 worms", () => {
    wuAiPickBet(Object.assign(new WuGame({ num_players: 4 }), { dug: [8, 7, 6, 8] }), 0, "daisy")
  })
})
