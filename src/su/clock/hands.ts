/** Turning a hand. A drag sums its signed turns, so one hand carries the other over hours and midnight. */
import { $ } from "../../kit/page.ts"
import type { ClockMode } from "../defaults.ts"
import { R, SU_VBS } from "./dial.ts"
import { hourAngle, ofDay } from "./time.ts"

export interface HandDrag {
  hand: "minute" | "hour"
  /** The pointer's last angle, and the degrees turned so far. */
  last: number
  acc: number
  t0: number
  moved: boolean
}

/** The signed turn from b to a. */
export const suAngDiff = (a: number, b: number): number => ((a - b + 540) % 360) - 180

/** The angle of a pointer over the dial, and its distance from the centre in drawing units. */
export function suclockAngle(event: PointerEvent): { a: number; dist: number } {
  const box = $("sulClock").getBoundingClientRect()
  const x = event.clientX - box.left - box.width / 2
  const y = event.clientY - box.top - box.height / 2
  return {
    a: ((Math.atan2(x, -y) * 180) / Math.PI + 360) % 360,
    dist: (Math.hypot(x, y) * SU_VBS) / Math.min(box.width, box.height),
  }
}

export function grab(t: number, mode: ClockMode, a: number, dist: number): HandDrag {
  const onShort = mode === "both" && dist < 0.55 * R && Math.abs(suAngDiff(a, hourAngle(t))) <= 30
  return { hand: mode === "hour" || onShort ? "hour" : "minute", last: a, acc: 0, t0: t, moved: false }
}

/** Follows the pointer to the angle a, and gives the time there. */
export function turn(drag: HandDrag, mode: ClockMode, a: number): number {
  drag.acc += suAngDiff(a, drag.last)
  drag.last = a
  const step = mode === "hour" ? 5 : 1
  return ofDay(
    drag.t0 + (drag.hand === "minute" ? Math.round(drag.acc / 6) : Math.round((2 * drag.acc) / step) * step),
  )
}
