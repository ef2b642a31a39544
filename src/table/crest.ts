import { element, html } from "../kit/markup.ts"
import { activities } from "../shell/activity.ts"
import "./crest.css"

/** A tile's picture is made for this box, with some air around it. */
const WIDTH = 176
const HEIGHT = 112

/** Lower than this a first page's picture is not worth its place. */
const LEAST_HEIGHT = 72

function fit(entries: ResizeObserverEntry[]): void {
  for (const { target, contentRect } of entries) {
    const { width, height } = contentRect
    const picture = target.firstElementChild as HTMLElement
    picture.style.scale = String(Math.min(width / WIDTH, height / HEIGHT))
    target.classList.toggle("low", height < LEAST_HEIGHT)
  }
}

let sizes: ResizeObserver | undefined

/** A tinted panel whose picture is as large as the panel allows. */
export function crest(tint: string, drawPicture: (box: HTMLElement) => void): HTMLElement {
  const panel = element(html`<span class="crest ${tint}" aria-hidden="true"><span></span></span>`)
  drawPicture(panel.firstElementChild as HTMLElement)
  sizes ??= new ResizeObserver(fit)
  sizes.observe(panel)
  return panel
}

/** The picture that the activity has on the hub. */
export function tileCrest(code: string): HTMLElement | undefined {
  const tile = activities.tiles.find(door => door.code === code)?.tile
  return tile && crest(tile.tint, tile.draw)
}
