import { benchGame } from "../bench.testing.ts"
import { jwWorld } from "./ai.ts"
import { games } from "./game.ts"
import { jwPlayout } from "./solver.ts"
import type { JWhistWindow } from "./window.ts"

// a hard match thinks for many seconds, and each of its cards goes by the clock
benchGame<JWhistWindow>(games[0], {
  world: ({ rnd, aiRng }) => jwPlayout(jwWorld(rnd!, 0, aiRng), 0),
  matches: 2,
})
