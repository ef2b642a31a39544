import { $ } from "../kit/page.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { SuStage } from "./calc/stage.ts"
import { suFrames } from "./calc/stories.ts"

/** What can be measured only in a page, for the benchmarks. */
export async function sumfestFigures(): Promise<Record<string, string>> {
  await openRoom("su")
  go("sucalc")
  const stage = new SuStage($("sukBoard"))
  const [, falling] = suFrames("groups", 10, "*", 10, stage.W, stage.H, "")
  const times = Array.from({ length: 15 }, () => {
    stage.clear()
    const start = performance.now()
    stage.show(falling, true)
    return performance.now() - start
  })
  return { "A frame of 100 new apples": `${times.sort((a, b) => a - b)[7].toFixed(1)} ms` }
}
