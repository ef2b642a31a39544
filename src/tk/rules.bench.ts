import { bench, describe } from "vitest"
import { seeded } from "../kit/random.ts"
import { tkBest, tkRoll } from "./rules.ts"

function timeOf(pool: number[]): number {
  const began = performance.now()
  tkBest(pool)
  return performance.now() - began
}

describe("Tickrace", () => {
  const { next } = seeded(1)
  const rolls = Array.from({ length: 1000 }, () => tkRoll(next)).map(pool => ({ pool, ms: timeOf(pool) }))
  // the slowest are timed again, since one timing may have met a busy moment
  const slow = rolls.sort((a, b) => b.ms - a.ms).slice(0, 30)
  const [worst] = slow.map(({ pool }) => ({ pool, ms: timeOf(pool) })).sort((a, b) => b.ms - a.ms)
  bench("best score, the worst of 1,000 rolls", () => {
    tkBest(worst.pool)
  })
})
