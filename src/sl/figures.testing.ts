import { $ } from "../kit/page.ts"
import { type Figures, paintNow, timed } from "../kit/timing.testing.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { slMakeView } from "./draw/view.ts"
import { slDown } from "./editor.ts"
import type { SlItem } from "./kinds.ts"
import { slStartRun, slStep } from "./run.ts"
import { slRender } from "./stage.ts"
import { SL } from "./state.ts"
import { openWorld, slSave } from "./worlds.ts"

async function crowdedCastle(): Promise<HTMLCanvasElement> {
  await openRoom("sl")
  go("slgame")
  const kinds = ["fireworks", "rocket", "trex", "ptero"] as const
  const dinos = Array.from(
    { length: 16 },
    (_, i): SlItem => ({ t: kinds[i % 4], x: 1 + 3 * (i % 4), y: 13 + (i >> 2), d: 1 }),
  )
  openWorld({ theme: "castle", seed: 69, shape: "P", dinos }, "castle")
  return $("slCanvas")
}

/** The figures of the drawing, for `npm run bench` on its slow phone. */
export async function drawingFigures(): Promise<Figures> {
  const canvas = await crowdedCastle()
  const run = slStartRun(SL.world!, SL.dinos)
  while (run.tick < 66) slStep(run)
  Object.assign(SL, { sim: run, mode: "run" })
  return {
    "Saurland, a frame of 16 items with bursts and smoke, on a slow phone": timed(i => {
      slRender([], i / 30)
      paintNow(canvas)
    }),
    "Saurland, painting the ground there": timed(() => paintNow(slMakeView(run.world, SL.w, SL.h).ground)),
  }
}

export async function placingFigures(): Promise<Figures> {
  const canvas = await crowdedCastle()
  for (let i = 0; i < 30; i++) slSave()
  S.sl.type = "ptero"
  const { left, top } = canvas.getBoundingClientRect()
  const { ox, oy, cell } = SL.view!
  return {
    "Saurland, placing an item with 30 worlds saved, without the write that follows the paint": timed(i => {
      SL.dinos.length = 15
      const [clientX, clientY] = [left + ox + (2.5 + (i % 2)) * cell, top + oy + 2.5 * cell]
      slDown(new PointerEvent("pointerdown", { clientX, clientY }))
      paintNow(canvas)
    }),
  }
}
