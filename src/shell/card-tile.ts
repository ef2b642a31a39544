import { sharpCanvas } from "../kit/canvas.ts"
import { element, html, type Markup } from "../kit/markup.ts"
import { afterPaint } from "../kit/timers.ts"
import { DATA } from "./content.ts"
import { isRoomy } from "./device.ts"
import { drawPrims, type Prims } from "./prims.ts"
import { onPress } from "./widgets.ts"

/** Pictures drawn before: a page that is drawn again only copies them. */
const drawn = new WeakMap<Prims, HTMLCanvasElement>()

/** The first time, the page is shown before its pictures: they take longer than all the rest of it. */
function tilePicture(prims: Prims): HTMLCanvasElement {
  const size = isRoomy() ? 132 : 76
  const { canvas, pen } = sharpCanvas(size, size)
  const before = drawn.get(prims)
  if (before?.width === canvas.width) pen.drawImage(before, 0, 0, size, size)
  else
    afterPaint(() => {
      drawPrims(pen, prims, 0, 0, size)
      drawn.set(prims, canvas)
    })
  return canvas
}

/** A tile with a card's picture, its name, and what else it says. */
export function cardTile(card: string, name: string, more: Markup | null, open: () => void): HTMLElement {
  const tile = element(
    html`<button type="button" class="tile cardtile">
      <span class="pics"></span><span class="name">${name}</span>${more}
    </button>`,
  )
  const prims = DATA.cards.get(card)?.prims
  if (prims) tile.firstElementChild!.append(tilePicture(prims))
  onPress(tile, open)
  return tile
}
