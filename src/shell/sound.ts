import { afterPaint } from "../kit/timers.ts"
import { S } from "./settings.ts"

export const SND = {
  ctx: null as AudioContext | null,
  current: null as HTMLAudioElement | null,
  /** Raised by every stop; a word sequence runs only while its own number is the current one. */
  token: 0,
}

let looking = false

/** After a call or a locked screen, Safari may call a context running whose clock stands still until it has been paused. */
function wakeStill(ctx: AudioContext): void {
  const clock = ctx.currentTime
  // one that was never heard yet may be slow to start
  if (looking || !clock) return
  looking = true
  setTimeout(() => {
    looking = false
    if (ctx.state !== "running" || ctx.currentTime !== clock) return
    ctx
      .suspend()
      .then(() => ctx.resume())
      .catch(() => {})
  }, 300)
}

/** The page's one audio context, made and woken by a tap; none where the platform has no audio. */
export function audioCtx(): AudioContext | null {
  try {
    SND.ctx ??= new AudioContext()
    if (SND.ctx.state === "running") wakeStill(SND.ctx)
    else SND.ctx.resume().catch(() => {})
  } catch {
    SND.ctx = null
  }
  return SND.ctx
}

/**
 * In silent mode an iPad mutes the page's own sounds. As "playback" they are heard, but no microphone opens; as
 * "play-and-record" one does. Either ends with the screen.
 */
export function soundPassesFor(type: "auto" | "playback" | "play-and-record"): void {
  const { audioSession } = (globalThis.navigator ?? {}) as { audioSession?: { type: string } }
  if (audioSession) audioSession.type = type
}

/** One synthesised note, in seconds from now. */
export function tone(freq: number, start: number, dur: number, type?: OscillatorType, vol?: number): void {
  if (typeof AudioContext === "undefined") return
  if (!SND.ctx) {
    // the first sound wakes the audio engine, which takes longer than a tap may wait to be answered
    afterPaint(() => {
      if (audioCtx()) tone(freq, start, dur, type, vol)
    })
    return
  }
  const ctx = audioCtx()
  if (!ctx || !S.sfx) return
  const t0 = ctx.currentTime + start
  const voice = ctx.createOscillator()
  const gain = ctx.createGain()
  voice.type = type || "sine"
  voice.frequency.value = freq
  gain.gain.setValueAtTime(0.0001, t0)
  gain.gain.exponentialRampToValueAtTime(vol || 0.25, t0 + 0.02)
  gain.gain.exponentialRampToValueAtTime(0.0001, t0 + dur)
  voice.connect(gain).connect(ctx.destination)
  voice.start(t0)
  voice.stop(t0 + dur + 0.05)
}

/** Frequency, start, duration, wave, volume. */
type Note = [number, number, number, OscillatorType, number]

const run = (notes: number[], step: number, dur: number, type: OscillatorType, vol: number): Note[] =>
  notes.map((freq, k) => [freq, step * k, dur, type, vol])

const effect = (notes: Note[]) => () => {
  for (const note of notes) tone(...note)
}

export const SFX = {
  flip: effect([[520, 0, 0.09, "triangle", 0.18]]),
  match: effect([
    [660, 0, 0.16, "sine", 0.28],
    [880, 0.12, 0.2, "sine", 0.28],
    [1100, 0.26, 0.28, "sine", 0.26],
  ]),
  miss: effect([
    [300, 0, 0.18, "sine", 0.18],
    [240, 0.12, 0.22, "sine", 0.16],
  ]),
  win: effect(run([523, 659, 784, 1047, 784, 1047, 1318], 0.13, 0.3, "triangle", 0.28)),
  click: effect([[700, 0, 0.05, "triangle", 0.15]]),
  tick: effect([[900, 0, 0.03, "square", 0.06]]),
  gulp: effect([
    [220, 0, 0.12, "sawtooth", 0.16],
    [140, 0.1, 0.2, "sawtooth", 0.16],
  ]),
  beach: effect(run([659, 880, 1175], 0.1, 0.25, "triangle", 0.26)),
  wave: effect(run([520, 440, 360, 300], 0.12, 0.3, "sine", 0.2)),
}

export function stopWords(): void {
  SND.token++
  try {
    SND.current?.pause()
  } catch {
    // a recording that can't be paused is forgotten all the same
  }
  SND.current = null
}

/**
 * One player for all that comes. On iPads and in Android's web view it sounds long after a tap only if a tap has loaded
 * it, and a finger's press isn't one yet.
 */
export function lastingPlayer<T extends HTMLMediaElement>(make: () => T): () => T {
  let player: T | undefined
  const get = () => (player ??= make())
  globalThis.addEventListener?.("click", () => get().load(), { once: true, capture: true })
  return get
}

/** For words that a player of their own is refused. */
const wordPlayer = lastingPlayer(() => new Audio())

/** Plays recordings one after another; one that can't be played is passed over. */
export function playWords(paths: (string | null | undefined)[]): void {
  stopWords()
  if (!S.voice) return
  const list = paths.filter(path => !!path) as string[]
  const token = SND.token
  const play = (i: number, refused = false) => {
    if (SND.token !== token || i >= list.length) return
    const recording = refused ? Object.assign(wordPlayer(), { src: list[i] }) : new Audio(list[i])
    SND.current = recording
    // a recording that fails can raise both an error and a refused start
    let moved = false
    const next = (again = false) => {
      if (moved) return
      moved = true
      play(again ? i : i + 1, again)
    }
    recording.onended = recording.onerror = () => next()
    recording.play().catch(({ name }) => next(name === "NotAllowedError" && !refused))
  }
  play(0)
}
