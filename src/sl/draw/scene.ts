import { isDino, SL_ALL, SL_THINGS } from "../kinds.ts"
import { SL_ART } from "../pictures.ts"
import type { SlEntity } from "../run.ts"
import { slDrawDino } from "./dino.ts"
import { slFwFx, slNightLevel } from "./fireworks.ts"
import { SL_PAL } from "./ground.ts"
import { slRocketFx, thrust } from "./rocket-fire.ts"
import { type Deferred, oval, polygon, slDrawCloud } from "./shapes.ts"
import { type Pen, slBlit, slSprite, snapped } from "./sprites.ts"
import { SL_FW_PRIMS, slRocketSprite } from "./things.ts"
import type { SlView } from "./view.ts"

/** A dust cloud, with its age from 0 to 1. */
export interface Cloud {
  x: number
  y: number
  p: number
}

export function slDrawThing(
  pen: Pen,
  item: SlEntity,
  cell: number,
  _t: number,
  top: Deferred,
  glow: Deferred,
) {
  const { st, tm, i } = item
  const [fx, fy] = [item.x * cell, item.y * cell]
  if (st !== "idle") glow.push(() => (item.t === "rocket" ? slRocketFx : slFwFx)(pen, item, cell))
  if (item.t === "fireworks") {
    slBlit(pen, slSprite("fw_launcher", SL_FW_PRIMS, cell, cell), fx - 0.5 * cell, fy - 0.95 * cell)
    return
  }
  const [w, h] = [SL_THINGS.rocket.size * cell, SL_THINGS.rocket.hh * cell]
  const shake = st === "ready" ? thrust(item) * cell : 0
  const x = fx + Math.sin(62 * tm + i) * shake * 0.035
  const y = fy + Math.sin(83 * tm + 2 * i) * shake * 0.02
  const paint = () => slBlit(pen, slRocketSprite(w, h, item.r, item.d < 0), x - w / 2, y - 0.95 * h)
  if (st === "lift") top.push(paint)
  else paint()
}

function marker(pen: Pen, { t, x, y, d }: SlEntity, cell: number): void {
  const r = Math.max(SL_ALL[t].size * cell * 0.34, 0.6 * cell)
  const [ax, ay] = [x * cell + d * (r + 0.2 * cell), (y + 0.05) * cell]
  pen.strokeStyle = "#ffd45e"
  pen.lineWidth = Math.max(3, 0.12 * cell)
  pen.setLineDash([0.3 * cell, 0.2 * cell])
  oval(pen, x * cell, ay, r, 0.36 * r)
  pen.stroke()
  pen.setLineDash([])
  const base = ax - 0.05 * cell * d
  polygon(pen, "#ffd45e", [ax + 0.42 * cell * d, ay], [base, ay - 0.3 * cell], [base, ay + 0.3 * cell])
}

/** One frame. What flies or glows is painted after the night's veil, and so shines over it. */
export function slDrawScene(
  pen: Pen,
  view: SlView,
  items: readonly SlEntity[],
  { t = 0, sel = -1, clouds = [] as readonly Cloud[] } = {},
): void {
  const { world, cell } = view
  const [width, height] = [world.cols * cell, world.rows * cell]
  pen.save()
  pen.fillStyle = SL_PAL[world.theme].frame
  pen.fillRect(0, 0, view.cw, view.ch)
  pen.translate(view.ox, view.oy)
  pen.drawImage(view.ground, 0, 0, width, height)

  const top: Deferred = []
  const glow: Deferred = []
  const standing = view.statics.map(({ y, name, x, top, w, h, extra }) => ({
    depth: y,
    paint: () =>
      slBlit(pen, slSprite(`o_${name}`, SL_ART.thing[name].prims, w, h), snapped(x), snapped(top), extra),
  }))
  items.forEach((item, i) => {
    const paint = () => (isDino(item.t) ? slDrawDino : slDrawThing)(pen, item, cell, t, top, glow)
    if (item.st !== "gone") standing.push({ depth: item.y + 0.001 * i, paint })
  })
  for (const { paint } of standing.sort((a, b) => a.depth - b.depth)) paint()
  if (items[sel]) marker(pen, items[sel], cell)

  const night = slNightLevel(items)
  if (night > 0.01) {
    pen.fillStyle = `rgba(10,12,44,${0.36 * night})`
    pen.fillRect(0, 0, width, height)
  }
  for (const paint of [...top, ...glow]) paint()
  for (const { x, y, p } of clouds) slDrawCloud(pen, x * cell, y * cell, p, cell)
  pen.restore()
}
