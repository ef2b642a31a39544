import { pixelRatio } from "../kit/canvas.ts"
import { $ } from "../kit/page.ts"
import { type Cloud, slDrawScene } from "./draw/scene.ts"
import { SLR, slForgetSprites, surface } from "./draw/sprites.ts"
import { slMakeView } from "./draw/view.ts"
import type { WorldShape } from "./kinds.ts"
import { slFilmFrame } from "./recorder.ts"
import { idleEntity, type SlEntity, type SlRun } from "./run.ts"
import { SL } from "./state.ts"
import type { SlWorld } from "./world.ts"

const canvas = () => $<HTMLCanvasElement>("slCanvas")

export const slDpr = (): number => pixelRatio(3)

export function slMeasure(): void {
  const { width, height } = $("slStage").getBoundingClientRect()
  SL.w = Math.max(100, Math.floor(width))
  SL.h = Math.max(100, Math.floor(height))
}

export function slShapeNow(): WorldShape {
  slMeasure()
  return SL.w / SL.h >= 1.15 ? "L" : "P"
}

export function slRebuild(): void {
  if (!SL.world) return
  slMeasure()
  SLR.dpr = slDpr()
  surface(SL.w, SL.h, canvas())
  Object.assign(canvas().style, { width: `${SL.w}px`, height: `${SL.h}px` })
  const before = SL.view?.cell
  SL.view = slMakeView(SL.world, SL.w, SL.h)
  if (SL.view.cell !== before) slForgetSprites()
}

export const slEditEnts = (): SlEntity[] => SL.dinos.map(idleEntity)

/** After the last step, time still passes for the picture: else the night would never lift. */
const runEnts = ({ done, ents }: SlRun) =>
  done ? ents.map(one => (one.st === "stop" ? { ...one, tm: one.tm + SL.acc } : one)) : ents

export function slRender(clouds: Cloud[] = [], t = 0): void {
  if (!SL.view) return
  const items = SL.mode === "run" && SL.sim ? runEnts(SL.sim) : slEditEnts()
  const sel = SL.mode === "edit" ? SL.sel : -1
  slDrawScene(canvas().getContext("2d")!, SL.view, items, { t, sel, clouds })
  slFilmFrame()
}

export function slWorldPoint({ clientX, clientY }: PointerEvent): [number, number] {
  const { left, top } = canvas().getBoundingClientRect()
  const { ox, oy, cell } = SL.view!
  return [(clientX - left - ox) / cell, (clientY - top - oy) / cell]
}

export function slThumb(world: SlWorld): string {
  const cell = Math.max(4, Math.floor(220 / world.cols))
  const [width, height] = [world.cols * cell, world.rows * cell]
  const picture = Object.assign(document.createElement("canvas"), { width, height })
  slDrawScene(picture.getContext("2d")!, slMakeView(world, width, height, cell), slEditEnts())
  return picture.toDataURL("image/jpeg", 0.72)
}
