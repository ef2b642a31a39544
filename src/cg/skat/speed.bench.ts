import { benchGame } from "../bench.testing.ts"
import { copyInWorld, playOut, sampleHands } from "../playout.ts"
import { games } from "./game.ts"
import { skPolicy } from "./policy.ts"
import type { SkatWindow } from "./window.ts"

benchGame<SkatWindow>(games[0], {
  longest: { skat_cycles: 6 },
  world: ({ rnd, aiRng }) => playOut(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), skPolicy, aiRng),
})
