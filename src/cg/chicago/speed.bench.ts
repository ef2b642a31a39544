import { benchGame } from "../bench.testing.ts"
import { copyInWorld, playOut, sampleHands } from "../playout.ts"
import { chPolicy } from "./ai.ts"
import { games } from "./game.ts"
import type { ChicagoWindow } from "./window.ts"

benchGame<ChicagoWindow>(games[0], {
  longest: { ch_target: 72, ch_swaps: 3 },
  world: ({ rnd, aiRng }) => playOut(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), chPolicy, aiRng),
})
