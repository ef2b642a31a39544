import { element, ownMarkup } from "../kit/markup.ts"
import { S } from "../shell/settings.ts"
import { AZ_SEAT_COLOURS, drawing, LOOKS, MARKER, picture } from "./art.ts"
import { AZ_MARKER, AZ_NCOL } from "./boards.ts"
import { AZ_LOOKS, type AzLook } from "./defaults.ts"

export * from "./art.ts"

/** How strongly a tile is drawn: one that lies there, one that would land there, and a wall's print. */
const STRENGTHS = { laid: 1, landing: 0.6, print: 0.26 }
type Strength = keyof typeof STRENGTHS

const PLACES = 3 * AZ_NCOL + 1

/** Every tile of a look side by side, in each strength, and the marker last. */
function sheetOf(look: AzLook): string {
  const all = Object.entries(STRENGTHS).flatMap(([name, strength]) => {
    // half the size, or it would be taken for a tile that lies there
    const size = name === "landing" ? ' transform="translate(10 10) scale(.5)"' : ""
    return LOOKS[look].map(
      (colours, colour) => `<g opacity="${strength}"${size}>${drawing(colours, colour)}</g>`,
    )
  })
  const placed = [...all, MARKER].map((tile, i) => `<g transform="translate(${40 * i} 0)">${tile}</g>`)
  return picture(placed.join(""), 40 * PLACES)
}

const drawn = (look: AzLook): string => `data:image/svg+xml,${encodeURIComponent(sheetOf(look))}`
const rule = (look: AzLook, url: string): string => `.aztile.${look}{background-image:url("${url}")}`

/** Seat colours and tiles for the style sheet. The table shows some hundred tiles, all cut from one picture. */
export const TILE_SHEET = `<style>${[
  ...AZ_SEAT_COLOURS.map((colour, seat) => `.seat${seat}{--az-seat:${colour}}`),
  ...Array.from(
    { length: PLACES },
    (_, i) => `.aztile.t${i}{background-position-x:${(100 * i) / (PLACES - 1)}%}`,
  ),
  `.aztile{background-size:${100 * PLACES}% 100%}`,
  ...AZ_LOOKS.map(look => rule(look, drawn(look))),
].join("")}</style>`

/** Pixels of a tile: the largest on a sharp screen. */
const SHARP = 128

async function paintSheet(look: AzLook): Promise<void> {
  const image = new Image()
  image.src = drawn(look)
  await image.decode()
  const canvas = document.createElement("canvas")
  canvas.width = SHARP * PLACES
  canvas.height = SHARP
  canvas.getContext("2d")?.drawImage(image, 0, 0, canvas.width, canvas.height)
  const blob = await new Promise<Blob | null>(done => canvas.toBlob(done))
  if (!blob) return
  image.src = URL.createObjectURL(blob)
  await image.decode()
  document.body.append(element(ownMarkup(`<style>${rule(look, image.src)}</style>`)))
}

let painting = false

/**
 * Paints the tiles, once the page has stood still for a moment: a browser shows a painted picture five times as
 * fast as a drawing.
 */
export function azPaintTiles(): void {
  if (painting) return
  painting = true
  // where that fails, the drawings stay
  setTimeout(() => Promise.allSettled(AZ_LOOKS.map(paintSheet)), 400)
}

/** The classes that draw a tile, or the marker, on a space of the table. */
export function azTile(tile: number, strength: Strength = "laid"): string {
  const place = AZ_NCOL * Object.keys(STRENGTHS).indexOf(strength) + tile
  return `aztile ${S.az.look} t${tile === AZ_MARKER ? PLACES - 1 : place}`
}
