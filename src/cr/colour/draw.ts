import type { Point } from "../../shell/prims.ts"
import { block, ink, type Pen, polyline, traceOval } from "../canvas.ts"
import { crRng } from "../chance.ts"
import { crParts } from "../pictures.ts"
import type { ScenePicture } from "../store.ts"
import { crCap, crLabel, crt } from "../texts.ts"
import type { ColourAct, CrayonStroke } from "./rules.ts"

export interface SheetLayout {
  scale: number
  ox: number
  oy: number
}

export function crColLayout(pic: ScenePicture, W: number, H: number): SheetLayout {
  const scale = Math.min(Math.max(1, W - 8) / pic.w, Math.max(1, H - 8) / pic.h)
  return { scale, ox: (W - pic.w * scale) / 2, oy: (H - pic.h * scale) / 2 }
}

export function crStrokeDraw(ctx: Pen, stroke: CrayonStroke, { scale, ox, oy }: SheetLayout): void {
  const pts = stroke.pts.map(([x, y]): Point => [ox + x * scale, oy + y * scale])
  const wide = Math.max(1, Math.round(stroke.w * scale))
  if (pts.length === 1) {
    traceOval(ctx, ...pts[0], Math.max(1, wide / 2))
    ink(ctx, stroke.colour)
    return
  }
  polyline(ctx, pts, stroke.colour, wide)
  const rnd = crRng(stroke.seed)
  const jitter = () => (2 * rnd() - 1) * Math.max(0.8, 0.22 * wide)
  ctx.globalAlpha = 0.5
  for (let pass = 0; pass < 2; pass++) {
    const waxy = pts.map(([x, y]): Point => [x + jitter(), y + jitter()])
    polyline(ctx, waxy, stroke.colour, Math.max(1, Math.round(0.7 * wide)))
  }
  ctx.globalAlpha = 1
}

export function crColDraw(
  ctx: Pen,
  W: number,
  H: number,
  pic: ScenePicture,
  fills: ReadonlyMap<string, string>,
  strokes: readonly CrayonStroke[],
  peek: boolean,
  L: SheetLayout,
): void {
  block(ctx, "#efe2c4", 0, 0, W + 1, H + 1)
  block(ctx, "#ffffff", L.ox, L.oy, pic.w * L.scale, pic.h * L.scale)
  // a part that reaches past the sheet ends at its edge
  ctx.save()
  ctx.beginPath()
  ctx.rect(L.ox, L.oy, pic.w * L.scale, pic.h * L.scale)
  ctx.clip()
  crParts(ctx, pic.parts, L.ox, L.oy, L.scale, part =>
    part.fillable ? (peek ? part.hint : (fills.get(part.id) ?? "#ffffff")) : undefined,
  )
  ctx.restore()
  for (const stroke of strokes) crStrokeDraw(ctx, stroke, L)
}

const TOLD = {
  fill: "filled",
  unfill: "emptied",
  stroke: "drew",
  unstroke: "rubbed",
  clear: "cleared",
  undo: "undone",
}

/** What the status line and the replay say of an act. */
export function actText(pic: ScenePicture, act: ColourAct): string {
  const label = "id" in act ? (pic.parts.find(part => part.id === act.id)?.label ?? act.id) : ""
  return crt(`status.colour.${TOLD[act.t]}`, crCap(crLabel(label)))
}
