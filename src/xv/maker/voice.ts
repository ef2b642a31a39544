import { change } from "../../kit/records.ts"
/* From a take of the microphone to a page's recording. Only the pauses before and after the voice are cut. */

export const XVR = {
  RATE: 22050,
  FRAME_MS: 10,
  KEEP_BEFORE_MS: 250,
  KEEP_AFTER_MS: 450,
  /** A gap up to this long doesn't split the voice. */
  JOIN_MS: 150,
  /** Anything shorter is a tap on the screen or a bump. */
  MIN_VOICE_MS: 120,
  MIN_LOUD: 0.008,
  MIN_THRESHOLD: 0.005,
  FADE_MS: 8,
  TARGET_PEAK: 0.85,
  MAX_GAIN: 3,
} as const

/** A page read as one short syllable is still a page. */
const SYLLABLE_FRAMES = 4

export interface Take {
  raw: Float32Array
  rate: number
}

export interface Prepared {
  pcm: Float32Array
  ms: number
  /** Where the voice begins and ends. */
  span: [number, number] | null
  /** How many ms were trimmed away. */
  cut: number
  voice: boolean
}

export function rms(x: Float32Array, from = 0, to = x.length): number {
  let sum = 0
  for (let i = from; i < to; i++) sum += x[i] * x[i]
  return Math.sqrt(sum / Math.max(1, to - from))
}

/** Every new sample is the mean of the stretch it covers: low-pass enough for speech. */
export function xvrResample(src: Float32Array, from: number, to: number): Float32Array {
  if (from === to) return src
  const ratio = from / to
  const out = new Float32Array(Math.floor(src.length / ratio))
  for (let i = 0; i < out.length; i++) {
    const a = i * ratio
    const b = a + ratio
    const end = Math.min(src.length, Math.ceil(b))
    let sum = 0
    let weights = 0
    for (let k = Math.floor(a); k < end; k++) {
      const weight = Math.min(b, k + 1) - Math.max(a, k)
      sum += src[k] * weight
      weights += weight
    }
    out[i] = weights ? sum / weights : 0
  }
  return out
}

/** In samples; the end is the first one after the voice. */
export function xvrFindVoice(x: Float32Array, rate: number): { start: number; end: number } | null {
  const frame = Math.max(1, Math.round((rate * XVR.FRAME_MS) / 1000))
  const frames = Math.floor(x.length / frame)
  if (frames < 5) return null
  const levels = Float64Array.from({ length: frames }, (_, i) => rms(x, i * frame, (i + 1) * frame))
  const join = Math.round(XVR.JOIN_MS / XVR.FRAME_MS)
  const least = Math.round(XVR.MIN_VOICE_MS / XVR.FRAME_MS)
  const sorted = levels.slice().sort()
  const loud = sorted[Math.max(0, frames - least)]
  if (loud < XVR.MIN_LOUD) return null
  const threshold = Math.max(3 * sorted[Math.floor(frames * 0.2)], 0.12 * loud, XVR.MIN_THRESHOLD)

  const runs: { first: number; last: number; count: number }[] = []
  levels.forEach((level, i) => {
    if (level < threshold) return
    const run = runs.at(-1)
    if (run && i - run.last - 1 <= join) change(run, { last: i, count: run.count + 1 })
    else runs.push({ first: i, last: i, count: 1 })
  })
  let good = runs.filter(run => run.count >= least)
  if (!good.length)
    good = runs
      .filter(run => run.count >= SYLLABLE_FRAMES)
      .sort((a, b) => b.count - a.count)
      .slice(0, 1)
  return good.length ? { start: good[0].first * frame, end: (good.at(-1)!.last + 1) * frame } : null
}

const samplesOf = (ms: number): number => Math.round((ms * XVR.RATE) / 1000)

const msOf = (samples: number): number => Math.round((samples * 1000) / XVR.RATE)

function lift(pcm: Float32Array): void {
  let peak = 0
  for (let i = 0; i < pcm.length; i++) peak = Math.max(peak, Math.abs(pcm[i]))
  if (peak <= 0.001 || peak >= XVR.TARGET_PEAK) return
  const gain = Math.min(XVR.MAX_GAIN, XVR.TARGET_PEAK / peak)
  for (let i = 0; i < pcm.length; i++) pcm[i] *= gain
}

export function xvrPrepare(raw: Float32Array, rate: number, trim: boolean): Prepared {
  const all = xvrResample(raw, rate, XVR.RATE)
  const voice = xvrFindVoice(all, XVR.RATE)
  if (!voice) return { pcm: all, ms: msOf(all.length), span: null, cut: 0, voice: false }
  const from = trim ? Math.max(0, voice.start - samplesOf(XVR.KEEP_BEFORE_MS)) : 0
  const to = trim ? Math.min(all.length, voice.end + samplesOf(XVR.KEEP_AFTER_MS)) : all.length
  const pcm = all.slice(from, to)
  const fade = samplesOf(XVR.FADE_MS)
  for (let i = 0; i < Math.min(fade, pcm.length); i++) {
    if (from > 0) pcm[i] *= i / fade
    if (to < all.length) pcm[pcm.length - 1 - i] *= i / fade
  }
  lift(pcm)
  const span: [number, number] = [msOf(voice.start - from), msOf(voice.end - from)]
  return { pcm, ms: msOf(pcm.length), span, cut: msOf(all.length - pcm.length), voice: true }
}

export const silence = (ms: number): Prepared => ({
  pcm: new Float32Array(samplesOf(ms)),
  ms,
  span: null,
  cut: 0,
  voice: false,
})

/** Mono, 16 bits. */
export function xvrWavBytes(pcm: Float32Array, rate: number): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(44 + 2 * pcm.length)
  const view = new DataView(bytes.buffer)
  bytes.set(new TextEncoder().encode("RIFF....WAVEfmt ....................data"))
  view.setUint32(4, bytes.length - 8, true)
  view.setUint32(16, 16, true)
  view.setUint16(20, 1, true)
  view.setUint16(22, 1, true)
  view.setUint32(24, rate, true)
  view.setUint32(28, rate * 2, true)
  view.setUint16(32, 2, true)
  view.setUint16(34, 16, true)
  view.setUint32(40, 2 * pcm.length, true)
  for (let i = 0; i < pcm.length; i++) {
    const sample = Math.max(-1, Math.min(1, pcm[i]))
    view.setInt16(44 + 2 * i, sample * (sample < 0 ? 32768 : 32767), true)
  }
  return bytes
}
