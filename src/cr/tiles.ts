import { isRoomy } from "../shell/device.ts"
import type { Point } from "../shell/prims.ts"
import { onTop } from "../shell/screens.ts"
import { crBeadPreview } from "./beads/bead.ts"
import { crBoardSpec } from "./beads/rules.ts"
import { block, crCanvas, crCopyCanvas, ink, type Pen, polyline, traceOval } from "./canvas.ts"
import { CR_GROUND, CR_RING, crArt, crThumb } from "./pictures.ts"
import type { Kind } from "./session.ts"
import { CR, type MatchSet, type MazeStory, type ScenePicture } from "./store.ts"

/* The pictures on the tiles of the first page and the pickers. */

const INK = "#3e2723"
const BROWN = "#8d6e63"

/** A tablet has room for larger ones, most of all on the first page. */
const zoom = () => (isRoomy() ? (onTop("crhome") ? 2.1 : 1.5) : 1)

function picture(w: number, h: number, paint: (ctx: Pen) => void): HTMLCanvasElement {
  const { cv, ctx } = crCanvas(w * zoom(), h * zoom())
  ctx.scale(zoom(), zoom())
  paint(ctx)
  return cv
}

/** A line through x, y, x, y ... */
function through(ctx: Pen, colour: string, width: number, ...xy: number[]): void {
  const pts = xy.flatMap((x, i): Point[] => (i % 2 ? [] : [[x, xy[i + 1]]]))
  polyline(ctx, pts, colour, width)
}

const thumbs = new WeakMap<ScenePicture, { w: number; cv: HTMLCanvasElement }>()

export function sceneTile(pic: ScenePicture): HTMLCanvasElement {
  const w = 140 * zoom()
  if (thumbs.get(pic)?.w !== w) thumbs.set(pic, { w, cv: crThumb(pic, w) })
  return crCopyCanvas(thumbs.get(pic)!.cv)
}

export function beadTile(key: string, w = 140, h = 110): HTMLCanvasElement {
  const spec = crBoardSpec(key)
  return spec ? crBeadPreview(spec, w * zoom(), h * zoom()) : picture(w, h, () => {})
}

export const setTile = ({ pairs, kind }: MatchSet) =>
  picture(140, 70, ctx => {
    crArt(ctx, pairs[0][0], 8, 8, 54)
    crArt(ctx, pairs[0][1], 78, 8, 54, false, kind === "shadows")
  })

export const storyTile = ({ hero, goal }: MazeStory) =>
  picture(140, 70, ctx => {
    crArt(ctx, hero, 8, 8, 54)
    crArt(ctx, goal, 78, 8, 54)
    through(ctx, BROWN, 3, 64, 36, 76, 36)
  })

export const surpriseTile = () =>
  picture(140, 70, ctx => {
    ctx.font = '900 44px "Nunito Variable", sans-serif'
    ctx.textAlign = "center"
    ctx.fillStyle = BROWN
    ctx.fillText("?", 70, 52)
  })

const onSample = (mark: (ctx: Pen) => void) => () =>
  picture(120, 90, ctx => {
    if (!CR.pics.length) return
    ctx.drawImage(sceneTile(CR.pics[0]), 0, 0, 120, 90)
    mark(ctx)
  })

export const MODE_TILES: Record<Kind, () => HTMLCanvasElement> = {
  colour: onSample(() => {}),
  spot: onSample(ctx => {
    traceOval(ctx, 86, 30, 16)
    ink(ctx, null, "#ffffff", 8)
    ink(ctx, null, CR_RING, 4)
  }),
  jigsaw: onSample(ctx => {
    through(ctx, INK, 2, 40, 0, 40, 90)
    through(ctx, INK, 2, 80, 0, 80, 90)
    through(ctx, INK, 2, 0, 45, 120, 45)
    for (const [x, y] of [
      [40, 22],
      [80, 67],
    ]) {
      traceOval(ctx, x, y, 7)
      ink(ctx, CR_GROUND, INK, 2)
    }
  }),
  maze: () =>
    picture(120, 90, ctx => {
      block(ctx, CR_GROUND, 0, 0, 120, 90)
      through(ctx, INK, 3, 10, 10, 10, 80, 50, 80, 50, 30, 90, 30, 90, 80, 110, 80)
      crArt(ctx, "mouse", 12, 56, 28)
      crArt(ctx, "cheese", 90, 56, 28)
    }),
  match: () =>
    picture(120, 90, ctx => {
      crArt(ctx, "dog", 4, 22, 50)
      crArt(ctx, "kennel", 66, 22, 50)
      through(ctx, "#42a5f5", 4, 52, 47, 68, 47)
    }),
  beads: () => beadTile("heart", 120, 90),
}
