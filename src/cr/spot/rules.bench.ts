import { bench, describe } from "vitest"
import { made } from "../made.ts"
import { type CraftoryPack, crMerge } from "../packs.ts"
import { CR } from "../store.ts"
import { SpotRound } from "./rules.ts"

for (const [path, make] of Object.entries(made))
  if (path.startsWith("packs/")) crMerge(path, make() as CraftoryPack)

describe("a spot round, 200 seeds on every puzzle (max is the worst)", () => {
  let n = 0
  const options = { iterations: 200 * CR.spots.length, time: 0, warmupIterations: 0, warmupTime: 0 }
  bench(
    "one round",
    () => void new SpotRound(CR.spots[n % CR.spots.length], 1 + Math.floor(n++ / CR.spots.length)),
    options,
  )
})
