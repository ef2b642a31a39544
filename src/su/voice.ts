/** Says words as one phrase. It is laid out in time before it starts, so the voice can tell which word sounds. */
import { own } from "../kit/records.ts"
import { S } from "../shell/settings.ts"
import { audioCtx, soundPassesFor } from "../shell/sound.ts"
import { type Seg, SU_GAP } from "./lang/segs.ts"
import { suWordBuf } from "./recordings.ts"
import { SUS, type Word } from "./voice-state.ts"

export const SU_LEAD_MS = 40
export const SU_TAIL_MS = 90
export const SU_START_DELAY = 50
export const SU_PACE_MS = { slow: 150, normal: 55, fast: 15 }
/** By kind of gap, how many base pauses it lasts. */
export const SU_GAP_FACTOR = [0, 1, 2, 4]

const POLL_MS = 20
/** How long a phrase waits for a sleeping audio engine. */
const WAKE_MS = 400

/** The time that a word without a recording takes. */
export const suEstimateMs = (text: string): number => 380 + 45 * text.length

/** Loads the words and writes their times into the Segs. */
export async function suCompose(
  segs: Seg[],
  lang: string,
  pace: string = S.su.pace,
): Promise<{ words: (Word | null)[]; total: number }> {
  const pause = own(SU_PACE_MS, pace) ?? SU_PACE_MS.normal
  const words = await Promise.all(segs.map(seg => (S.voice ? suWordBuf(lang, seg) : null)))
  let t = SU_LEAD_MS
  segs.forEach((seg, i) => {
    const word = words[i]
    if (i > 0) t += pause * SU_GAP_FACTOR[seg.gap ?? SU_GAP.WORD]
    seg.t0 = Math.round(t)
    t += word ? 1000 * word.len : suEstimateMs(seg.text)
    seg.t1 = Math.round(t)
    seg.known = !!word
  })
  return { words, total: Math.round(t + SU_TAIL_MS) }
}

/** A suspended engine's clock stands still: what was scheduled on it would sound long after its light. */
async function runningEngine(): Promise<AudioContext | null> {
  const ctx = audioCtx()
  if (ctx && ctx.state !== "running")
    await Promise.race([ctx.resume().catch(() => {}), new Promise(done => setTimeout(done, WAKE_MS))])
  return ctx?.state === "running" ? ctx : null
}

function schedule(ctx: AudioContext, segs: Seg[], words: (Word | null)[]): void {
  soundPassesFor("playback")
  const start = ctx.currentTime + SU_START_DELAY / 1000
  words.forEach((word, i) => {
    if (!word) return
    const source = ctx.createBufferSource()
    const level = ctx.createGain()
    source.buffer = word.buffer
    level.gain.value = 0.9 * word.gain
    source.connect(level).connect(ctx.destination)
    source.start(start + segs[i].t0! / 1000, word.from, word.len)
    SUS.sources.push(source)
  })
}

function stopPolling(): void {
  // an open book keeps its own way of sounding
  if (SUS.timer === null) return
  clearInterval(SUS.timer)
  SUS.timer = null
  SUS.playing = false
  soundPassesFor("auto")
}

/** Ends the phrase that sounds or still loads; none of its callbacks comes afterwards. */
export function suStop(): void {
  SUS.token++
  stopPolling()
  for (const source of SUS.sources.splice(0))
    try {
      source.stop()
    } catch {
      // it has ended by itself
    }
}

interface Listeners {
  /** The word that begins to sound; null once, after the last. */
  onSeg?(i: number | null): void
  onDone?(): void
  pace?: string
}

/** Resolves to the phrase's length in ms once it is under way, or to 0 when it was stopped before. */
export async function suSay(segs: Seg[], lang: string, opt: Listeners = {}): Promise<number> {
  suStop()
  const token = SUS.token
  const stopped = () => SUS.token !== token
  const { words, total } = await suCompose(segs, lang, opt.pace)
  const ctx = S.voice && words.some(Boolean) ? await runningEngine() : null
  if (stopped()) return 0
  if (ctx) schedule(ctx, segs, words)

  const start = performance.now() + SU_START_DELAY
  let reported = -1
  SUS.playing = true
  SUS.timer = setInterval(() => {
    const elapsed = performance.now() - start
    const sounding = segs.findLastIndex(seg => seg.t0! <= elapsed)
    if (sounding !== reported) opt.onSeg?.((reported = sounding))
    if (stopped() || elapsed < total) return
    stopPolling()
    if (reported >= 0) opt.onSeg?.(null)
    if (!stopped()) opt.onDone?.()
  }, POLL_MS)
  return total
}
