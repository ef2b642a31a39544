/*
 * Runs whole Plump matches at the hard level with optional rules on, checking each finished deal.
 */
import { expect } from "vitest"
import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"
import type { PlumpWindow } from "./window.ts"

wholeMatches(games[0], {
  options: [{ trump_spades: true, no_zero_twice: true, zero_worth_5: true, difficulty: "hard" }],
  watch(win: PlumpWindow) {
    const round = win.rnd!
    // Cleared before the first bid, so the count below covers one deal.
    if (round.bid_ptr === 0) win.clearLog()
    if (round.need) return
    // The bids must never add up to the number of tricks.
    expect(round.bidSum()).not.toBe(round.cards)
    expect(win.logLines.filter(line => line.includes("Evil AI"))).toHaveLength(round.evil_noted.size)
  },
})
