import { bench } from "vitest"
import { suReplayPlayer } from "./replay.ts"
import { startInEnglish } from "./setup.testing.ts"

startInEnglish()

const sums = Array(100).fill({ nums: [10, 10, 10, 9, 2, 7, 3, 4], ops: [..."*/+-+*-"] })

bench("opening a calculator replay of 100 sums of eight terms", () => {
  suReplayPlayer({ kind: "calc", sums })
})
