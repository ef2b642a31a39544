import { bench, describe } from "vitest"
import { Game } from "../engine/game.ts"
import { seated } from "../engine/tables.testing.ts"
import { VARIANTS } from "../engine/variants.ts"
import { EquityJob } from "./chances.ts"
import { promisedShares } from "./promises.testing.ts"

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

  let [most, worst] = [0, ""]
  const lines = VARIANTS.map(({ id }) => {
    const sums = promisedShares(id, 100, 6)
    sums.forEach((sum, i) => {
      if (sum > most) [most, worst] = [sum, `${id}, round ${i + 1}`]
    })
    return `${id} ${sums.map(sum => sum.toFixed(2)).join(" ")}`
  })
  console.log(
    `Poker: the shares promised to four seats that call a hand down, added up by betting round (1 is fair):
${lines.join("; ")}
At most ${most.toFixed(2)} (${worst})`,
  )
})
