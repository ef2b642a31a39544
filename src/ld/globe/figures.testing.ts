import { sizeCanvas } from "../../kit/canvas.ts"
import { type Figures, timed } from "../../kit/timing.testing.ts"
import { ldDrawGlobe } from "./draw.ts"
import { ldGeoInit } from "./geometry.ts"
import { G } from "./state.ts"

/** The globe's figures for `npm run bench`, which runs this in a page. */
export function globeFigures(): Figures {
  const geometry = timed(() => {
    G.ready = false
    ldGeoInit()
  })
  const ctx = sizeCanvas(document.createElement("canvas"), 620, 620, 2)
  const frame = (zoom: number) => {
    Object.assign(G, { ctx, w: 620, h: 620, cx: 310, cy: 310, R: 294.5 * zoom, lon: 12, lat: 30 })
    return timed(() => {
      // frames that are never shown pile up, until the browser paints them all at once
      ctx.reset()
      ctx.scale(2, 2)
      ldDrawGlobe()
    })
  }
  return {
    "The globe's geometry": geometry,
    "A frame of the globe, without the painting": frame(1),
    "The same at zoom 4": frame(4),
  }
}
