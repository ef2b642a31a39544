import { benchGame } from "../bench.testing.ts"
import { copyInWorld, playOut, sampleHands } from "../playout.ts"
import { hrPolicy } from "./ai.ts"
import { games } from "./game.ts"
import type { HeartsWindow } from "./window.ts"

benchGame<HeartsWindow>(games[0], {
  longest: { hr_limit: 150 },
  world: ({ rnd, aiRng }) => playOut(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), hrPolicy, aiRng),
})
