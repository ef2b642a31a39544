import { sharpCanvas } from "../../kit/canvas.ts"
import { SL_ART } from "../pictures.ts"
import { slDrawPrims } from "./sprites.ts"

export function slHubPic(box: HTMLElement): void {
  const { canvas, pen } = sharpCanvas(156, 94)
  const view = pen.createLinearGradient(0, 0, 0, 94)
  view.addColorStop(0, "#7fd0ec")
  view.addColorStop(0.55, "#bfeaf6")
  view.addColorStop(0.56, "#8fd15a")
  view.addColorStop(1, "#6fb94a")
  pen.fillStyle = view
  pen.roundRect(0, 0, 156, 94, 10)
  pen.fill()
  slDrawPrims(pen, SL_ART.thing.palm?.prims, 100, 10, 52, 58)
  slDrawPrims(pen, SL_ART.dino.trex, 8, 14, 74, 74)
  slDrawPrims(pen, SL_ART.dino.baby, 78, 48, 38, 38, true)
  box.replaceChildren(canvas)
}
