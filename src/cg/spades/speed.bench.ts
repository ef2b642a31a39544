import { benchGame } from "../bench.testing.ts"
import { copyInWorld, playOut, sampleHands } from "../playout.ts"
import { spPolicy } from "./ai.ts"
import { games } from "./game.ts"
import type { SpadesWindow } from "./window.ts"

benchGame<SpadesWindow>(games[0], {
  longest: { sp_target: 1000 },
  world: ({ rnd, aiRng }) => playOut(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), spPolicy, aiRng),
})
