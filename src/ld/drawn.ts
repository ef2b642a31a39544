/**
 * The pictures of things, in texts: an emoji, or a drawing of our own where no emoji shows the thing.
 * ":lynx:" is `art/lynx.svg`.
 */
import { EMOJI } from "../kit/emoji.ts"
import { type Markup, ownMarkup, svg } from "../kit/markup.ts"
import { withDrawings } from "../shell/emoji.ts"

const files = import.meta.glob<string>(["./art/*.svg", "../sl/art/dinos/{bronto,trex,trike}.svg"], {
  query: "?raw",
  import: "default",
  eager: true,
})

/** Name -> the drawing as it stands in its file. */
export const LD_ART: ReadonlyMap<string, string> = new Map(
  Object.entries(files).map(([path, file]) => [path.replace(/.*\/|\.svg$/g, ""), file]),
)

/** One picture in a text. */
export const PICTURE = new RegExp(`:[a-z-]+:|${EMOJI.source}`, "gu")

/** As an emoji it would be a brown disc. */
const MEATBALL = "🟤"

function own(name: string): Markup | undefined {
  const file = LD_ART.get(name)
  if (!file) return
  const [, size, inner] = file.match(/viewBox="([^"]*)"[^>]*>(.*)<\/svg>/s)!
  return svg`<svg class="emo" aria-hidden="true" viewBox="${size}">${ownMarkup(placePictures(inner))}</svg>`
}

/** A text whose pictures are drawn. */
export function drawn(text: string): Markup {
  const parts = text.replaceAll(MEATBALL, ":meatball:").split(/(:[a-z-]+:)/)
  return svg`${parts.map((part, i) => (i % 2 && own(part.slice(1, -1))) || withDrawings(part))}`
}

const LONE_PICTURE = new RegExp(`<text([^>]*)>\\s*(${PICTURE.source})\\s*</text>`, "gu")

/** A drawing can't be seen inside a text element, so it takes the place of one that holds only a picture. */
export const placePictures = (markup: string): string =>
  markup.replace(LONE_PICTURE, (whole, attributes: string, picture: string) => {
    const drawing = drawn(picture).text
    if (!drawing.startsWith("<svg")) return whole
    const [x, y, size] = ["x", "y", "font-size"].map(name =>
      Number(attributes.match(` ${name}="([^"]*)"`)?.[1] ?? 0),
    )
    const kept = attributes.match(/ (class|style|opacity|transform)="[^"]*"/g)?.join("") ?? ""
    const place = `x="${x - 0.6 * size}" y="${y - 0.95 * size}" width="${1.2 * size}" height="${1.2 * size}"`
    return `<g${kept}>${drawing.replace('class="emo"', place)}</g>`
  })
