/** Plays the frames of the sum on the calculator's board. */
import { clamp } from "../../kit/numbers.ts"
import { $ } from "../../kit/page.ts"
import { sut, suWho } from "../texts.ts"
import { suCalcFrames, suCaption } from "./explain.ts"
import { SuStage } from "./stage.ts"
import { SUK } from "./state.ts"

/** How long a finished frame stands before the next. */
const REST_MS = 1300

export function sukRenderTransport(): void {
  const { fi, playing } = SUK
  const n = SUK.frames.length
  const usable = { sukFirst: n > 0 && fi > 0, sukPrev: n > 0 && fi > 0, sukPlay: n > 0, sukNext: fi < n - 1 }
  for (const [id, on] of Object.entries(usable)) $<HTMLButtonElement>(id).disabled = !on
  $("sukPlay").classList.toggle("i-pause", playing)
  $("sukPlay").setAttribute("aria-pressed", String(playing))
  $("sukStep").textContent = n ? sut("calc.step_of", { i: fi + 1, n }) : ""
}

export function caption(text: string, kind = ""): void {
  $("sukCap").textContent = text
  $("sukCap").className = `sucap ${kind}`
}

/** Makes the frames for the board's present size and shows frame i at once. */
export function sukBuildFrames(i: number): void {
  if (!$("sukBoard").clientWidth) return
  SUK.stage?.clearTimers()
  const stage = (SUK.stage = new SuStage($("sukBoard")))
  SUK.frames = suCalcFrames({ nums: SUK.nums, ops: SUK.opsDone }, stage.W, stage.H, suWho()).frames
  sukShow(i, false)
}

/** Tells how long the motion lasts. */
export function sukShow(i: number, animate: boolean): number {
  if (!SUK.frames.length || !SUK.stage) return 0
  SUK.fi = clamp(i, 0, SUK.frames.length - 1)
  const frame = SUK.frames[SUK.fi]
  caption(suCaption(frame))
  sukRenderTransport()
  return SUK.stage.show(frame, animate)
}

export function sukPlay(): void {
  if (!SUK.frames.length) return
  if (!SUK.playing && SUK.fi === SUK.frames.length - 1) SUK.fi = -1
  SUK.playing = true
  sukAdvance()
}

export function sukAdvance(): void {
  if (!SUK.playing) return
  if (SUK.fi + 1 < SUK.frames.length) {
    SUK.timer = setTimeout(sukAdvance, sukShow(SUK.fi + 1, true) + REST_MS)
  } else {
    SUK.playing = false
    sukRenderTransport()
  }
}

export function sukStopPlay(): void {
  SUK.playing = false
  clearTimeout(SUK.timer)
  SUK.stage?.settle()
}
