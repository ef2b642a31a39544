import { bench, describe } from "vitest"
import { Game } from "../engine/game.ts"
import { seated } from "../engine/tables.testing.ts"
import { EquityJob } from "./chances.ts"

describe("Poker", () => {
  for (const [vid, seats] of [
    ["texas", 5],
    ["omaha", 8],
    ["omaha68", 7],
    ["fast10", 5],
  ] as const) {
    const g = seated(vid, seats)
    g.newHand()
    const job = new EquityJob(g, g.req!.p, Number.POSITIVE_INFINITY, 1, true, true)
    bench(`one sample of ${vid}, ${seats} seats`, () => {
      job.step(0)
    })
  }

  const long = seated("onemanstrash", 8, { chips: 10000 })
  long.newHand()
  while (long.req) long.respond("raise")
  const snap = long.snapshot()
  bench(`restoring a hand of ${snap.journal.length} answers`, () => {
    Game.restore(snap)
  })
})
