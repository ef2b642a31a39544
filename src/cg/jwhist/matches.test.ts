import { expect } from "vitest"
import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"
import type { JWhistWindow } from "./window.ts"

wholeMatches(games[0], {
  settings: { jw_target: 10 },
  watch({ rnd }: JWhistWindow) {
    if (!rnd!.need) expect(rnd!.points.filter(points => points > 0)).toHaveLength(1)
  },
})
