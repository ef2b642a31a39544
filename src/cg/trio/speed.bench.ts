import { benchGame } from "../bench.testing.ts"
import { copyInWorld, sampleHands } from "../playout.ts"
import { trioPlayout } from "./ai.ts"
import { games } from "./game.ts"
import type { TrioWindow } from "./window.ts"

for (const game of games)
  benchGame<TrioWindow>(game, {
    longest: { trio_deals: 12 },
    world: ({ rnd, aiRng }) => trioPlayout(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), aiRng),
  })
