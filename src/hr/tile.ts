import picture from "tile:hr"
import { draw, ownMarkup } from "../kit/markup.ts"

export const drawTile = (box: HTMLElement): void => draw(box, ownMarkup(picture as string))
