import banana from "tile:lu"
import { element, html } from "../kit/markup.ts"
import { type Prims, pictureCanvas } from "../shell/prims.ts"

export function drawTile(box: HTMLElement): void {
  const picture = element(
    html`<span class="luhub"><span class="hubabc"><i>B</i> <i>A</i> <i>N</i></span></span>`,
  )
  picture.prepend(pictureCanvas(banana as Prims, 84, 90))
  box.replaceChildren(picture)
}
