/** The clock's state, and what is drawn from it alone. */
import { draw, html, svg } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { S } from "../../shell/settings.ts"
import type { ClockMode } from "../defaults.ts"
import type { Way } from "../lang/language.ts"
import type { Seg } from "../lang/segs.ts"
import { type ClockItem, unsaved } from "../record.ts"
import { suNl, sut } from "../texts.ts"
import { digitalFields, SU_VB, SU_VBS, suClockSvg } from "./dial.ts"
import type { HandDrag } from "./hands.ts"
import type { Question } from "./practice.ts"
import { suclockDigital, suHm } from "./time.ts"

export const newVisit = (t: number) => ({
  t,
  /** The word being said. */
  lit: null as Seg | null,
  quiz: null as Question | null,
  /**
   * Both hands show, whatever is chosen. A question needs them, also while its answer is said: 12:45 and 1:45
   * look alike without the short one.
   */
  whole: false,
  log: [] as ClockItem[],
  ...unsaved(),
  drag: null as HandDrag | null,
  msg: "",
  msgKind: "" as "" | "good" | "bad",
})

export const SUT = newVisit(0)

export const dialMode = (): ClockMode => (SUT.whole ? "both" : S.su.clockMode)

/** A read question is open, so nothing may give the time away. */
export const reading = (): boolean => SUT.quiz?.type === "read" && !SUT.quiz.done

export const suclockWords = (segs: readonly Seg[]): string => suNl().inWriting(segs)

export function suclockVariants(): Way[] {
  const [h, m] = suHm(SUT.t)
  return [...suNl().timeVariants(h, m), ["digital", suNl().digitalSegs(h, m)]]
}

let due = false

/** Draws the dial before the next picture, once, however often a finger has moved by then. */
export function suclockDrawFace(): void {
  if (due) return
  due = true
  requestAnimationFrame(() => {
    due = false
    const dial = suClockSvg(SUT.t, dialMode(), S.su.zones, SUT.lit, S.su.nlang)
    draw(
      $("sulClock"),
      svg`<svg viewBox="${SU_VB} ${SU_VB} ${SU_VBS} ${SU_VBS}" aria-hidden="true">${dial}</svg>`,
    )
  })
}

/** The digital time, and the sum that takes its hour to the twelve of the dial. */
export function drawDigital(): void {
  const [h] = suHm(SUT.t)
  const sum = html`<span class="susum"><b>${h}</b> ${h > 12 ? "− 12 =" : "→"} <b>${h % 12 || 12}</b></span>`
  const fields = digitalFields(reading() ? "--:--" : suclockDigital(SUT.t))
  draw($("sulDigital"), html`<span class="sudig">${fields}</span>${!reading() && sum}`)
}

export function noteText(): string {
  if (reading()) return sut("clock.read_hint")
  const [h, m] = suHm(SUT.t)
  const afternoon = m ? "pm_past" : "pm"
  const hour = sut(`clock.note_${h > 12 ? afternoon : h === 0 ? "midnight" : h === 12 ? "noon" : "same"}`, {
    h,
    r: h - 12,
  })
  const minutes = sut(m % 5 ? "clock.note_min" : "clock.note_min5", { m, k: m / 5 || 12 })
  return { hour, minute: minutes, both: `${hour}  ${minutes}` }[dialMode()]
}
