import { $ } from "../kit/page.ts"
import { type Figures, inMs, median, paintNow, timeOf } from "../kit/timing.testing.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { wrD, wrItemsIn } from "./data.ts"
import { wrToggle } from "./dressing.ts"
import { WRS } from "./state.ts"

/** For `npm run bench`. Each change is in another category, so that its thumbnails are drawn too. */
export async function wardrobeFigures(): Promise<Figures> {
  await openRoom("wr")
  go("wrgame")
  const times = [0, 1].flatMap(round =>
    wrD().categories.map(({ key }) =>
      timeOf(() => {
        WRS.cat = key
        wrToggle(wrItemsIn(key)[round])
        for (const cv of $("wrgame").querySelectorAll<HTMLCanvasElement>("#wrBoard canvas, #wrItems canvas"))
          paintNow(cv)
      }),
    ),
  )
  const dressed = times.slice(times.length / 2)
  return {
    "A change on a dressed animal, with its thumbnails": inMs(median(dressed)),
  }
}
