import picture from "tile:cr"
import { isRoomy } from "../shell/device.ts"
import { crThumb } from "./pictures.ts"
import type { ScenePicture } from "./store.ts"

export function drawTile(box: HTMLElement): void {
  const thumb = crThumb(picture as ScenePicture, isRoomy() ? 180 : 120)
  thumb.style.cssText += "zoom: 1; border-radius: 10px"
  box.replaceChildren(thumb)
}
