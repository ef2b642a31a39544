import { benchGame } from "../bench.testing.ts"
import { makeWorld, viRun } from "./ai.ts"
import { games } from "./game.ts"
import type { ViraWindow } from "./window.ts"

benchGame<ViraWindow>(games[0], {
  longest: { vira_cycles: 6 },
  world: ({ rnd, aiRng }) => viRun(makeWorld(rnd!, 0, aiRng), aiRng),
})
