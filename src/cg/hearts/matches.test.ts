import { expect } from "vitest"
import { sumOf } from "../cards.ts"
import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"
import type { HeartsWindow } from "./window.ts"

wholeMatches(games[0], {
  settings: { hr_limit: 50 },
  target: 50,
  options: [{ hr_jd: true, hr_players: 6, difficulty: "hard" }],
  watch({ rnd }: HeartsWindow) {
    if (rnd!.need) return
    const { round_points, moon, P, jd } = rnd!
    expect(sumOf(round_points)).toBe((moon === null ? 26 : 26 * (P - 1)) - (jd ? 10 : 0))
  },
})
