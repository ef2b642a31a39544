import { benchGame } from "../bench.testing.ts"
import { copyInWorld, playOut, sampleHands } from "../playout.ts"
import { wwPolicy } from "../policy.ts"
import type { TrickRoundBase } from "../round.ts"
import type { TrickWindow } from "../window.ts"
import { games } from "./game.ts"

for (const game of games)
  benchGame<TrickWindow<TrickRoundBase>>(game, {
    world: ({ rnd, aiRng }) => playOut(copyInWorld(rnd!, sampleHands(rnd!, 0, aiRng)), wwPolicy, aiRng),
  })
