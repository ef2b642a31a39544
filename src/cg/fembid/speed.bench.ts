import { benchGame } from "../bench.testing.ts"
import { copyInWorld, playOut, sampleHands } from "../playout.ts"
import { fbPolicy } from "./ai.ts"
import { games } from "./game.ts"
import type { FemBidWindow } from "./window.ts"

benchGame<FemBidWindow>(games[0], {
  longest: { fb_target: 750 },
  world: ({ rnd, aiRng }) => playOut(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), fbPolicy, aiRng),
})
