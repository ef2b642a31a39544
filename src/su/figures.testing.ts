import { times } from "../kit/lists.ts"
import { $ } from "../kit/page.ts"
import { type Figures, inMs, median, timeOf } from "../kit/timing.testing.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { SuStage } from "./calc/stage.ts"
import { suFrames } from "./calc/stories.ts"

/** What can be measured only in a page, for the benchmarks. */
export async function sumfestFigures(): Promise<Figures> {
  await openRoom("su")
  go("sucalc")
  const stage = new SuStage($("sukBoard"))
  const [, falling] = suFrames("groups", 10, "*", 10, stage.W, stage.H, "")
  const rounds = times(15, () => {
    stage.clear()
    return timeOf(() => stage.show(falling, true))
  })
  return { "A frame of 100 new apples": inMs(median(rounds)) }
}
