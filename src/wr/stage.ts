import { $ } from "../kit/page.ts"
import { Timers } from "../kit/timers.ts"
import { S } from "../shell/settings.ts"
import { surfaceIn, wrPaintStage } from "./draw.ts"
import { shownCategory, WRS, wrTargets } from "./state.ts"

const RING_MS = 700
const TOAST_MS = 3500

const ringTimer = new Timers()

/** Paints the stage; the `ring` slots are ringed for a moment. */
export function wrDraw(ring: string[] = []): void {
  ringTimer.stop()
  const board = $("wrBoard")
  if (!WRS.animal || !board.clientWidth || !board.clientHeight) return
  const surface = surfaceIn(board, WRS.view)
  const spots = S.wr.spots ? wrTargets(shownCategory()) : []
  const painted = wrPaintStage(surface.ctx, surface.w, surface.h, WRS.animal, WRS.outfit, { spots, ring })
  WRS.view = { ...surface, ...painted }
  if (ring.length) ringTimer.later(RING_MS, wrDraw)
}

export function hideToast(): void {
  WRS.toast.stop()
  $("wrToast").classList.remove("on")
}

export function wrSay(text: string): void {
  WRS.toast.stop()
  $("wrToast").textContent = text
  $("wrToast").classList.add("on")
  WRS.toast.later(TOAST_MS, hideToast)
}
