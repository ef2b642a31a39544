import { crCanvas } from "../cr/canvas.ts"
import { $ } from "../kit/page.ts"
import { isRoomy } from "../shell/device.ts"
import { animalOf, wrItemsIn } from "./data.ts"
import { wrPaintStage } from "./draw.ts"
import { type Outfit, wrPutOn } from "./outfit.ts"

const SAMPLE = { hats: "head", tops: "top", glasses: "glasses" }

export function wrPicHub(): void {
  $("picWr").replaceChildren()
  if (!animalOf("bear")) return
  const outfit: Outfit = {}
  for (const [category, slot] of Object.entries(SAMPLE)) {
    const [first] = wrItemsIn(category)
    if (first) wrPutOn(outfit, slot, first)
  }
  const [w, h] = isRoomy() ? [105, 147] : [70, 98]
  const { cv, ctx } = crCanvas(w, h)
  wrPaintStage(ctx, w, h, "bear", outfit)
  // the stage's margin is cut off, and its pale ground gives way to the tile's tint
  cv.style.cssText += "zoom: 1.2; mix-blend-mode: darken"
  $("picWr").append(cv)
}
