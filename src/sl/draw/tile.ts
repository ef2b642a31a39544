import pictures from "tile:sl"
import { sharpCanvas } from "../../kit/canvas.ts"
import type { Prims } from "../../shell/prims.ts"
import { slDrawPrims } from "./sprites.ts"

export function slHubPic(box: HTMLElement): void {
  const [palm, rex, baby] = pictures as Prims[]
  const { canvas, pen } = sharpCanvas(156, 94)
  const view = pen.createLinearGradient(0, 0, 0, 94)
  view.addColorStop(0, "#7fd0ec")
  view.addColorStop(0.55, "#bfeaf6")
  view.addColorStop(0.56, "#8fd15a")
  view.addColorStop(1, "#6fb94a")
  pen.fillStyle = view
  pen.roundRect(0, 0, 156, 94, 10)
  pen.fill()
  slDrawPrims(pen, palm, 100, 10, 52, 58)
  slDrawPrims(pen, rex, 8, 14, 74, 74)
  slDrawPrims(pen, baby, 78, 48, 38, 38, true)
  box.replaceChildren(canvas)
}
