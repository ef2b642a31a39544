import { $ } from "../kit/page.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { wrD, wrItemsIn } from "./data.ts"
import { wrToggle } from "./dressing.ts"
import { WRS } from "./state.ts"

/** For `npm run bench`. Each change is in another category, so that its thumbnails are drawn too. */
export async function wardrobeFigures(): Promise<Record<string, string>> {
  await openRoom("wr")
  go("wrgame")
  const times = [0, 1].flatMap(round =>
    wrD().categories.map(({ key }) => {
      const start = performance.now()
      WRS.cat = key
      wrToggle(wrItemsIn(key)[round])
      // a surface would put its painting off
      for (const cv of $("wrgame").querySelectorAll<HTMLCanvasElement>("#wrBoard canvas, #wrItems canvas"))
        cv.getContext("2d")!.getImageData(0, 0, 1, 1)
      return performance.now() - start
    }),
  )
  const dressed = times.slice(times.length / 2).sort((a, b) => a - b)
  return {
    "A change on a dressed animal, with its thumbnails": `${dressed[dressed.length >> 1].toFixed(1)} ms`,
  }
}
