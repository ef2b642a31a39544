import { Timers } from "../kit/timers.ts"
import { S } from "../shell/settings.ts"
import { EquityJob } from "./ai/chances.ts"
import { computeOuts } from "./ai/outs.ts"
import { pkRenderChances } from "./chances-panel.ts"
import { PKUI, pkChancesKey, pkViewer } from "./state.ts"

// The shown chances are sampled in short slices between which the table answers taps.

/** Sampled deals, by the accuracy setting. */
export const PK_ACCURACY = [150, 400, 1000]
const SLICE_MS = 30
const PAUSE_MS = 20

const jobTimer = new Timers()

export function pkCancelJob(): void {
  jobTimer.stop()
  PKUI.job = PKUI.jobRand = null
}

/** Starts anew when the situation has changed. Must follow every answer: a job is good for one situation only. */
export function pkScheduleChances(): void {
  const key = pkChancesKey()
  if (key === PKUI.jobKey) return
  pkCancelJob()
  PKUI.jobKey = key
  PKUI.chances = PKUI.outs = null
  if (key !== null) {
    const g = PKUI.g!
    const viewer = pkViewer()!
    if (S.pk.show_outs) PKUI.outs = computeOuts(g, viewer)
    if (S.pk.show_win) {
      const n = PK_ACCURACY[S.pk.accuracy]
      const seed = () => PKUI.rng.getrandbits(32)
      PKUI.job = new EquityJob(g, viewer, n, seed(), true, true)
      PKUI.jobRand = new EquityJob(g, viewer, Math.max(60, Math.floor(n / 3)), seed(), false, false)
      jobTimer.later(SLICE_MS, () => pkJobStep(key))
    }
  }
  pkRenderChances()
}

export function pkJobStep(key: string): void {
  const { job, jobRand } = PKUI
  if (key !== PKUI.jobKey || !job || !jobRand) return
  const next = job.done ? jobRand : job
  try {
    next.step(SLICE_MS)
  } catch (error) {
    console.warn("The chances can't be sampled:", error)
    pkCancelJob()
    return
  }
  PKUI.chances = { main: job.result(), rand: jobRand.result(), done: jobRand.done }
  pkRenderChances()
  if (!jobRand.done) jobTimer.later(PAUSE_MS, () => pkJobStep(key))
}
