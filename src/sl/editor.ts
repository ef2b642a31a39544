/* Putting out, dragging, turning and removing. */
import { change } from "../kit/records.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { slControls, slHint } from "./controls.ts"
import type { PutMode } from "./defaults.ts"
import { ask } from "./dialog.ts"
import { SL_MAX_DINOS, type SlItem } from "./kinds.ts"
import { slCanPlace, slHit } from "./placing.ts"
import { SLS } from "./sounds.ts"
import { slRender, slWorldPoint } from "./stage.ts"
import { SL, slKeepCurrent } from "./state.ts"
import { slt } from "./texts.ts"
import type { SlWorld } from "./world.ts"

const DRAG_FROM_PX = 8

export const slPutMode = (): PutMode => S.sl.put

export function slNewItem(x: number, y: number): SlItem {
  const { type, dir: d } = S.sl
  const put = slPutMode()
  if (put === "dino" || put === "fw") return { t: put === "fw" ? "fireworks" : type, x, y, d }
  return { t: "rocket", x, y, d, r: put === "rocketdino" ? type : "" }
}

function changed(shownFirst = false): void {
  SL.drag = null
  slKeepCurrent(shownFirst)
  slControls()
  slRender()
}

function putOut(world: SlWorld, cx: number, cy: number): void {
  const item = slNewItem(cx, cy)
  if (SL.dinos.length >= SL_MAX_DINOS) slHint(slt("hint_many"))
  else if (slCanPlace(world, SL.dinos, item.t, cx, cy)) {
    SL.sel = SL.dinos.push(item) - 1
    SLS.place(item.r || item.t)
    changed(true)
  } else {
    slHint(slt("hint_nope"))
    SFX.miss()
  }
}

/** Tells whether the finger holds an item. */
export function slDown(event: PointerEvent): boolean {
  if (SL.mode !== "edit" || !SL.view) return false
  const [wx, wy] = slWorldPoint(event)
  const i = slHit(SL.dinos, wx, wy)
  if (i < 0) {
    putOut(SL.view.world, Math.floor(wx), Math.floor(wy))
    return false
  }
  SL.sel = i
  SL.drag = { i, sx: event.clientX, sy: event.clientY, moved: false }
  SFX.tick()
  slControls()
  slRender()
  return true
}

export function slMove(event: PointerEvent): void {
  const { drag, world } = SL
  if (!drag || SL.mode !== "edit" || !world) return
  drag.moved ||= Math.hypot(event.clientX - drag.sx, event.clientY - drag.sy) >= DRAG_FROM_PX
  if (!drag.moved) return
  const [x, y] = slWorldPoint(event).map(Math.floor)
  const item = SL.dinos[drag.i]
  if ((x === item.x && y === item.y) || !slCanPlace(world, SL.dinos, item.t, x, y, drag.i)) return
  change(item, { x, y })
  slRender()
}

export function slUp(): void {
  const { drag } = SL
  SL.drag = null
  if (!drag?.moved) return
  slKeepCurrent()
  SLS.place(SL.dinos[drag.i].t)
}

export function slFlip(): void {
  const item = SL.dinos[SL.sel]
  if (item?.t === "fireworks") return
  S.sl.dir = -(item?.d ?? S.sl.dir)
  if (item) item.d = S.sl.dir
  SLS.flip()
  changed()
}

export function slRemove(): void {
  if (SL.sel < 0) return
  SL.dinos.splice(SL.sel, 1)
  SL.sel = -1
  SFX.miss()
  changed()
}

export function slClear(): void {
  if (!SL.dinos.length) return
  ask(slt("sl_clear"), slt("ask_clear"), slt("sl_remove"), () => {
    SL.dinos = []
    SL.sel = -1
    changed()
  })
}
