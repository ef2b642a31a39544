import { expect } from "vitest"
import { sumOf } from "../cards.ts"
import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"
import type { ChicagoWindow } from "./window.ts"

wholeMatches(games[0], {
  settings: { ch_target: 32 },
  // with five players and three exchanges the stock runs out
  options: [{ ch_players: 5, ch_swaps: 3 }],
  watch(win: ChicagoWindow) {
    const { need, delta, announced } = win.rnd!
    if (need) return
    expect(announced).toHaveLength(win.settings.ch_swaps)
    const items = win.dealItems().map(([, item]) => item)
    const sums = win.names.map(name =>
      sumOf(items.filter(([who]) => who === name).map(item => Number(item[1]))),
    )
    expect(sums).toEqual(delta)
  },
})
