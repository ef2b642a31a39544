import { benchGame } from "../bench.testing.ts"
import { copyInWorld, playOut, sampleHands } from "../playout.ts"
import { games } from "./game.ts"
import { plPolicy } from "./policy.ts"
import type { PlumpWindow } from "./window.ts"

benchGame<PlumpWindow>(games[0], {
  world: ({ rnd, aiRng }) => playOut(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), plPolicy, aiRng),
})
