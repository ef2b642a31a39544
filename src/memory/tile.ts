import pictures from "tile:memory"
import { type Prims, pictureCanvas } from "../shell/prims.ts"

export const drawTile = (box: HTMLElement): void =>
  box.replaceChildren(...(pictures as Prims[]).map(prims => pictureCanvas(prims, 78, 96)))
