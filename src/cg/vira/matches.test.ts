import { expect } from "vitest"
import { sumOf } from "../cards.ts"
import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"
import type { ViraWindow } from "./window.ts"

wholeMatches(games[0], {
  settings: { vira_cycles: 1 },
  seeds: 3,
  watch({ match, rnd }: ViraWindow) {
    if (rnd!.need) return
    expect(sumOf(match!.net) + 8 * match!.pulla).toBe(0)
    expect(match!.pulla).toBeGreaterThanOrEqual(0)
    if (match!.isOver()) expect(sumOf(match!.scores)).toBe(0)
  },
})
