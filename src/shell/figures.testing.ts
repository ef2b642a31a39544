import { type Figures, timed } from "../kit/timing.testing.ts"
import { renderHub } from "./hub.ts"
import { S, saveSettings } from "./settings.ts"

export function shellFigures(): Figures {
  const hub = timed(renderHub)
  const bench = { pictures: "x".repeat(1_000_000), saves: 0 }
  Object.assign(S, { bench })
  const saved = timed(() => {
    // a browser skips the write of an unchanged text
    bench.saves++
    saveSettings()
  })
  Reflect.deleteProperty(S, "bench")
  return { "Drawing the hub": hub, "Saving a settings record of 1 MB": saved }
}
