import { change } from "../../kit/records.ts"
import { pitchIn, rms, swells, xvrResample } from "./speech.ts"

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

interface Run {
  first: number
  last: number
  /** Of its frames, the loud ones. */
  count: number
}

function runsFrom(threshold: number, levels: Float64Array, from = 0, to = levels.length): Run[] {
  const join = Math.round(XVR.JOIN_MS / XVR.FRAME_MS)
  const runs: Run[] = []
  for (let i = from; i < to; i++) {
    if (levels[i] < threshold) continue
    const run = runs.at(-1)
    if (run && i - run.last - 1 <= join) change(run, { last: i, count: run.count + 1 })
    else runs.push({ first: i, last: i, count: 1 })
  }
  return runs
}

const LEAST = Math.round(XVR.MIN_VOICE_MS / XVR.FRAME_MS)

/** What is louder all the time is no room, but a song without a breath. */
const LOUDEST_ROOM = 0.012

const SOFTEST = 0.0015

/** A knock rings too, but dies away at once. */
const RINGING = 0.3
const SUNG_FRAMES = 8

/** A take that is hardly heard holds at least so much of a voice, or it is one from next door. */
const FAINT_FRAMES = 150

/** So many frames around soft speech, any other sound belongs to it. */
const NEAR = 100

/** In samples; the end is the first one after the voice. */
export function xvrFindVoice(x: Float32Array, rate: number): { start: number; end: number } | null {
  const frame = Math.max(1, Math.round((rate * XVR.FRAME_MS) / 1000))
  const frames = Math.floor(x.length / frame)
  if (frames < 5) return null
  const levels = Float64Array.from({ length: frames }, (_, i) => rms(x, i * frame, (i + 1) * frame))
  const sorted = levels.slice().sort()
  const loud = sorted[Math.max(0, frames - LEAST)]
  const faint = loud < XVR.MIN_LOUD
  const room = Math.min(sorted[Math.floor(frames * 0.2)], LOUDEST_ROOM)

  const runs = faint ? [] : runsFrom(Math.max(3 * room, 0.12 * loud, XVR.MIN_THRESHOLD), levels)
  let voice = runs.filter(run => run.count >= LEAST)
  if (!voice.length)
    voice = runs
      .filter(run => run.count >= SYLLABLE_FRAMES)
      .sort((a, b) => b.count - a.count)
      .slice(0, 1)

  // before and after that, speech may be as soft as the room allows; with nothing louder, a voice is known by its pitch
  const found = voice.length > 0
  const threshold = found || faint ? Math.max(2.5 * room, SOFTEST) : XVR.MIN_LOUD
  const rest = [
    ...runsFrom(threshold, levels, 0, voice[0]?.first),
    ...(found ? runsFrom(threshold, levels, voice.at(-1)!.last + 1) : []),
  ].filter(run => run.count >= LEAST)
  const hasPitch = pitchIn(x, rate)
  const isSpeech = ({ first, last }: Run) => {
    const part = levels.subarray(first, last + 1)
    if (found && swells(part) > 1) return true
    const sung = part.filter((level, i) => level >= threshold && hasPitch((first + i + 0.5) * frame))
    const top = sung.reduce((a, b) => Math.max(a, b), 0)
    return sung.filter(level => level > RINGING * top).length >= SUNG_FRAMES
  }
  const soft = rest.filter(isSpeech)
  const isNear = (run: Run) => soft.some(one => run.first - one.last < NEAR && one.first - run.last < NEAR)
  const all = [...voice, ...rest.filter(isNear)]
  // where so little is heard, nothing is cut
  if (faint)
    return all.reduce((sum, run) => sum + run.count, 0) < FAINT_FRAMES
      ? null
      : { start: 0, end: frames * frame }
  if (!all.length) return null
  const start = Math.min(...all.map(run => run.first))
  const end = Math.max(...all.map(run => run.last)) + 1
  return { start: start * frame, end: end * frame }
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
